/*
 * Keeps the client's state of a quest set that runs in rounds and turns the player's choices into
 * actions. Server records enter through UpdateDomainProperties, while points are read from a
 * resource on demand, so the milestone checks follow that resource without a copy to keep in step.
 * Start, Skip, Finish and GetReward do nothing while the set is still processing an earlier
 * request.
 */
#include "features/quests/sets/PhaseQuestSetObjectModel.h"
#include "app/base/IUserData.h"
#include "data/graphics/GraphicStates.h"
#include "data/quests/Quests.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/orders/PhaseOrderboardModel.h"
#include "features/quests/sets/QuestSetActions.h"
#include "net/UserObjectData.h"
#include "world/renderers/LootRenderer.h"

static const QuestKind kind(QuestType::PHASE_QUEST_SET, MakeQuest<PhaseQuestSetModel>);

void PhaseQuestSetModel::ShowCompleteQuestNotification() {
    // Analytics go out for an archived quest even when notifications are switched off; before that
    // neither happens.
    if (!isArchived()) return;
    SendCompleteQuestAnalytics();
    if (notificationsEnabled()) ShowQuestNotification(GetNotificationText());
}

PhaseQuestSetObjectModel::~PhaseQuestSetObjectModel() = default;

void PhaseQuestSetObjectModel::UpdateDomainProperties(const RawUserObjectData& record) {
    FakeWorkTargetModel::UpdateDomainProperties(record);
    auto* own = dynamic_cast<const RawPhaseQuestSetUserObjectData*>(&record);
    // A record of another kind, or one without the phase part, leaves the round's fields as they
    // were.
    if (!own || !own->phase_quest_set) return;
    const RawPhaseQuestSetData& data = *own->phase_quest_set;
    UpdateQuestsAndTimer(data);
    status = data.status;
    generationsLeft = data.generations_left;
    // Replaces the whole list, so an empty one clears the claims of the round before.
    issuedRewards = data.issued_rewards;
}

bool PhaseQuestSetObjectModel::isFinished() const {
    if (phaseQuestSetAttributes().isUnlimited()) return false;
    return !isTimerRunning() && generationsLeft == 0 && status == QuestSetStatus::STATUS_END_GENERATIONS;
}

GraphicStateData* PhaseQuestSetObjectModel::GetConstructedState() {
    return isOnCooldown() ? baseQuestSetAttributes().busyState : baseQuestSetAttributes().idleState;
}

GameResource* PhaseQuestSetObjectModel::GetTargetResource() const {
    return userData->resourcesHandler()->GetResource(phaseQuestSetAttributes().milestoneResourceId);
}

int PhaseQuestSetObjectModel::points() const {
    const GameResource* resource = GetTargetResource();
    return resource ? resource->amount() + LootRenderer::AmountOf(resource) : 0;  // the server counts both
}

const std::vector<Ref<PhaseMilestone>>& PhaseQuestSetObjectModel::GetMilestones() {
    // Built on the first call and kept, in the order of the attributes, so a position here is also
    // the index of the reward.
    if (milestones.empty())
        for (auto& data : phaseQuestSetAttributes().milestones)
            milestones.push_back(New<PhaseMilestone>(data.get(), userData));
    return milestones;
}

int PhaseQuestSetObjectModel::maxMilestoneAmount() const {
    auto& all = phaseQuestSetAttributes().milestones;
    return all.empty() ? 0 : all.back()->amount;
}

bool PhaseQuestSetObjectModel::IsAllMilestoneRewardCollected() const {
    int index = 0;
    for (auto& milestone : phaseQuestSetAttributes().milestones) {
        // Stopping here relies on amounts that rise. With amounts 10, 20, 30 and 25 points,
        // rewards 0 and 1 must be issued and 30 ends the loop; with no milestone reached the
        // answer is true.
        if (milestone->amount > points()) break;
        if (!IsMilestoneRewarded(index++)) return false;
    }
    return true;
}

void PhaseQuestSetObjectModel::Start() {
    if (!isProcessing()) New<PhaseQuestSetStartAction>(this, userData)->Execute();
}

void PhaseQuestSetObjectModel::Skip() {
    if (!isProcessing()) New<PhaseQuestSetSkipAction>(this, userData)->Execute();
}

void PhaseQuestSetObjectModel::Finish() {
    if (!isProcessing()) New<PhaseQuestSetFinishAction>(this, userData)->Execute();
}

void PhaseQuestSetObjectModel::GetReward(int index) {
    if (isProcessing()) return;
    New<PhaseQuestSetGetRewardAction>(this, userData, index)->Execute();
    // Sent once the action has been executed, so the window can comment on it; a call refused
    // above sends nothing.
    messageSignal.Invoke(QuestSetAction::ACTION_MILESTONE_GET_REWARD);
}

Ref<IEntityAction> PhaseQuestSetObjectModel::GetShowWindowAction() {
    return New<ShowPhaseQuestSetWindowAction>(this, userData);
}
