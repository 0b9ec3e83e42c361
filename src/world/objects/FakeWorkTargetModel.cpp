/*
 * Lets a character work at an object for a quest condition, with a timer that the user data
 * updates. GetStartWorkAction checks the object and the condition, and its action sends the start
 * command. Later records bring the condition id and the time left, from which
 * UpdateDomainProperties sets the timer and links object and condition. While engaged, the object
 * refuses removal and a second start, and SpeedUp can end the wait through the skip action.
 */
#include "world/objects/FakeWorkTargetModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/conditions/StateConditions.h"
#include "net/UserObjectData.h"
#include "services/analytics/AnalyticsHandler.h"
#include "world/characters/CharacterCommands.h"
#include "world/characters/work/CharacterTimers.h"
#include "world/characters/work/WorkerGoals.h"

FakeWorkTargetModel::FakeWorkTargetModel(const RawUserObjectData& record, AbstractObjectData* staticModel,
                                         IUserData* userData)
    : ObjectModel(record, staticModel, userData) {}
// Placed here because the header only forward-declares the timer behavior that the Ref must
// release.
FakeWorkTargetModel::~FakeWorkTargetModel() = default;

// Both parts are needed. Condition 7 with a stopped timer is not engaged, and neither is a running
// timer with condition 0.
bool FakeWorkTargetModel::engaged() const {
    return _conditionId > 0 && fakeWorkTimerBehavior && fakeWorkTimerBehavior->running();
}
bool FakeWorkTargetModel::IsConditionExecuted(int id) const { return engaged() && id == _conditionId; }
BaseTimer* FakeWorkTargetModel::GetFakeWorkTimer() const {
    return fakeWorkTimerBehavior ? fakeWorkTimerBehavior->GetTimer() : nullptr;
}
int FakeWorkTargetModel::GetSpeedUpPrice() const {
    return fakeWorkTimerBehavior ? fakeWorkTimerBehavior->GetSkipPrice() : 0;
}
void FakeWorkTargetModel::SpeedUp() { New<FakeWorkSkipAction>(this, condition, userData)->Execute(); }

void FakeWorkTargetModel::SetCondition(ConditionCharacterFakeWorkModel* value) { condition = value; }

// Null without user data or a quests handler, and also when the id belongs to a condition of
// another kind.
ConditionCharacterFakeWorkModel* FakeWorkTargetModel::FindCondition(int id) const {
    auto* quests = userData ? userData->questsHandler() : nullptr;
    return quests ? As<ConditionCharacterFakeWorkModel>(quests->GetConditionModel(id)) : nullptr;
}

void FakeWorkTargetModel::UpdateDomainProperties(const RawUserObjectData& record) {
    auto* own = dynamic_cast<const RawFakeWorkUserObjectData*>(&record);
    if (own && own->fake_work) {
        // The behavior is created on the first record with fake work and reused afterwards.
        // Without a timer controller there is none, and the object cannot become engaged.
        if (!fakeWorkTimerBehavior && userData && userData->timerController())
            fakeWorkTimerBehavior = New<FakeWorkTimerBehavior>(this, userData->timerController());
        // A record without a condition id sets 0, which ends the engagement even if the timer
        // still runs.
        _conditionId = own->fake_work->condition_id.value_or(0);
        if (fakeWorkTimerBehavior) fakeWorkTimerBehavior->UpdateTime(own->fake_work->time_left);
    }
    // Must follow the timer update, because engaged reads both the new id and the running state. A
    // record with no fake_work block skips the update but still renews the link for work in
    // progress.
    if (!engaged()) return;
    condition = FindCondition(_conditionId);
    if (condition) condition->SetFakeWorkObject(this);
}

// The timer is cleared before it is let go. The condition id stays, but without a timer engaged is
// false, the timer getter gives null and the price is 0.
void FakeWorkTargetModel::ClearBehaviors() {
    ObjectModel::ClearBehaviors();
    if (fakeWorkTimerBehavior) fakeWorkTimerBehavior->Clear();
    fakeWorkTimerBehavior = nullptr;
}

// Asking has a visible effect: a busy object tells the player why it cannot be removed.
bool FakeWorkTargetModel::internalRemovable() const {
    if (engaged()) ShowObjectNotification(Translate("ui_notification_remove_is_busy"));
    return !engaged();
}

Ref<WorkerGoal> FakeWorkTargetModel::GetSpecifiedWorkerGoal() {
    if (!engaged()) return {};
    return New<FakeWorkGoal>(this, condition);
}

// Work can start only at a finished, idle object, with at least one character and a known
// condition. An empty result means that there is nothing to execute.
Ref<IEntityAction> FakeWorkTargetModel::GetStartWorkAction(const std::vector<int>& characterIds, int id) {
    if (characterIds.empty() || engaged() || isUnderConstruction() || !isConstructed()) return {};
    auto* wanted = FindCondition(id);
    if (!wanted) return {};
    return New<FakeWorkStartAction>(wanted, characterIds, this, userData);
}

FakeWorkStartAction::FakeWorkStartAction(ConditionCharacterFakeWorkModel* condition, std::vector<int> characterIds,
                                         FakeWorkTargetModel* target, IUserData* userData)
    : AbstractObjectAction(target, userData), condition(condition), characterIds(std::move(characterIds)) {}
void FakeWorkStartAction::AfterExecute() {
    auto* place = static_cast<FakeWorkTargetModel*>(target.get());
    // Only the first id is sent: from characters 4 and 9 it takes 4. The list is not empty because
    // GetStartWorkAction refuses an empty one.
    auto command = New<FakeWorkStartCommand>(condition->id(), characterIds.front(), place);
    command->Use(condition);
    Send(command);
}

FakeWorkSkipAction::FakeWorkSkipAction(FakeWorkTargetModel* target, ConditionCharacterFakeWorkModel* condition,
                                       IUserData* userData)
    : AbstractObjectSkipAction(target, userData), condition(condition) {}
// Timer and price are read from the object on each call, so they follow the current state and not
// that of the moment when the action was made.
BaseTimer* FakeWorkSkipAction::wait() const { return static_cast<FakeWorkTargetModel&>(*target).GetFakeWorkTimer(); }
int FakeWorkSkipAction::confirmAmount() const { return static_cast<FakeWorkTargetModel&>(*target).GetSpeedUpPrice(); }
void FakeWorkSkipAction::AfterExecute() {
    auto command = New<FakeWorkSkipCommand>(target->instanceId());
    command->Use(condition);
    Send(command);
    // The command goes out with or without a condition, but analytics needs its id and is skipped
    // when there is none.
    if (condition) Analytics().SkipTimerFakeWork(condition->id(), confirmAmount());
}
