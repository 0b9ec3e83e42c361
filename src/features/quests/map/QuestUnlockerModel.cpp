/*
 * Runs the quest chain of an unlocker object, from its first quest to the reward for the whole
 * chain. Init builds the chain and InitActiveQuest listens to the first quest in it that is active
 * or completed. Each claimed reward moves on to the next quest, or sends the reward command after
 * the last one. The object's look and bubble are derived from the same chain, so both depend on it
 * being built. Which reward command and which window are used is decided by the unlocker's config
 * and layout.
 */
#include "features/quests/map/QuestUnlockerModel.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "data/objects/QuestObjects.h"
#include "data/quests/Quests.h"
#include "features/hud/panels/PanelActions.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/map/QuestUnlockerWindowModels.h"
#include "foundation/Logger.h"
#include "net/Command.h"
#include "net/CommandTypes.h"
#include "net/ServerResponse.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/CharacterModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/renderers/ObjectBubble.h"
#include "world/windows/ObjectWindowModels.h"

// Commands

namespace {
class QuestUnlockerSaveState : public BaseCommand {
public:
    QuestUnlockerSaveState(int userObjectId, int stateId)
        : BaseCommand(CommonCommandTypes::QUEST_SAVE_STATE, {{"user_object_id", userObjectId}, {"state_id", stateId}}) {
    }
};

class QuestUnlockerRewardCommand : public BaseCommand {
public:
    explicit QuestUnlockerRewardCommand(QuestUnlockerModel* unlocker)
        : BaseCommand(CommonCommandTypes::QUEST_UNLOCKER_GET_REWARD, {{"user_object_id", unlocker->instanceId()}}),
          unlocker(unlocker) {
        once = true;
    }

protected:
    // A strong reference, so the unlocker lives at least as long as the command that waits for its
    // answer.
    const Ref<QuestUnlockerModel> unlocker;
};

// The character comes out of the unlocker.
class QuestUnlockerGetCharacterReward : public QuestUnlockerRewardCommand {
public:
    using QuestUnlockerRewardCommand::QuestUnlockerRewardCommand;

protected:
    void OnUpdateCharacters(const Records<RawCharacterLocationData>& characters) override {
        // Without characters newCharacters stays empty, and OnHandleComplete then announces
        // nobody.
        if (characters.empty()) {
            Logger::LogWarn("QuestUnlockerGetCharacterReward. Update characters data is null. " + ToString());
            return;
        }
        // One point is picked for the whole group, so all the characters come out at the same
        // spot.
        const Point start = unlocker->GetRandomBottomInnerBorderPoint();
        newCharacters = userData->locationHandler()->AddNewCharacters(characters, start);
    }
    // The characters are added while the answer is processed, but announced only once the command
    // is complete.
    void OnHandleComplete() override {
        for (auto& character : newCharacters) character->AnnounceUnlock();
    }

private:
    std::vector<Ref<CharacterModel>> newCharacters;
};

class QuestUnlockerGetResources : public QuestUnlockerRewardCommand {
public:
    using QuestUnlockerRewardCommand::QuestUnlockerRewardCommand;

protected:
    void ProcessUpdate(ServerResponse& response) override {
        QuestUnlockerRewardCommand::ProcessUpdate(response);
        userData->UpdateInboxResources(response.inbox_resources);
    }
    void OnHandleComplete() override { unlocker->OnQuestChainComplete(); }
};
}  // namespace

Ref<BaseCommand> CharacterUnlockerConfig::CreateUnlockRewardCommand(QuestUnlockerModel* unlocker) {
    return New<QuestUnlockerGetCharacterReward>(unlocker);
}
Ref<BaseCommand> ResourceUnlockerConfig::CreateUnlockRewardCommand(QuestUnlockerModel* unlocker) {
    return New<QuestUnlockerGetResources>(unlocker);
}

// Its window

Ref<WindowBaseModel> QuestUnlockerConfig::CreateWindowModel(QuestUnlockerModel* target) const {
    return layout->CreateWindowModel(target);
}
Ref<WindowBaseModel> CharacterUnlockerBasicLayout::CreateWindowModel(QuestUnlockerModel* target) {
    return New<QuestUnlockerCharacterWindowModel>(target, this);
}
Ref<WindowBaseModel> CharacterUnlockerEventLayout::CreateWindowModel(QuestUnlockerModel* target) {
    return New<EventQuestUnlockerCharacterWindowModel>(target, this);
}

class QuestUnlockerShowWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override {
        return unlocker()->unlockerData().CreateWindowModel(unlocker());
    }
    void ShowWindow() override {
        ShowWindowAction::ShowWindow();
        unlocker()->CheckFinalQuest();  // the last reward may have been refused
    }

private:
    // The unchecked cast holds because GetMainAction creates this action with a QuestUnlockerModel
    // as its target.
    QuestUnlockerModel* unlocker() const { return static_cast<QuestUnlockerModel*>(target.get()); }
};

// Only the festive window has a last page.
Ref<IEntityAction> QuestUnlockerModel::GetMainAction() {
    if (isChainCompleted() && !unlockerData().isEventLayout()) return New<ShowObjectHintAction>(this, userData);
    return New<QuestUnlockerShowWindowAction>(this, userData);
}

// The chain

QuestUnlockerModel::~QuestUnlockerModel() = default;
QuestUnlockerData& QuestUnlockerModel::unlockerData() const { return StaticAs<QuestUnlockerData>(); }

// Gives null if there is no user data, no quest handler or no matching quest. Callers treat that
// differently: progress and look skip such a quest, while InitActiveQuest throws.
QuestUnlockerQuestModel* QuestUnlockerModel::QuestOf(const QuestData& data) const {
    auto* quests = userData ? userData->questsHandler() : nullptr;
    return quests ? As<QuestUnlockerQuestModel>(quests->GetQuestModel(data.id)) : nullptr;
}

// Counts from one: with two of five quests archived it gives 3. An empty chain gives 1, and a
// chain with all quests archived gives one more than its length.
int QuestUnlockerModel::GetQuestChainProgress() const {
    return 1 + static_cast<int>(std::ranges::count_if(questChainData, [this](auto& data) {
               auto* quest = QuestOf(*data);
               return quest && quest->isArchived();
           }));
}

// A fault of one unlocker's data leaves that one without quests, and the others alone.
void QuestUnlockerModel::Init() {
    if (isChainCompleted() || !userData->questsHandler()) return;
    try {
        InitQuestChain(unlockerData().GetStartQuestId());
        InitActiveQuest();
    } catch (const std::exception& failure) {
        Logger::LogError(fmt::format("[quest unlocker] init active quest error. Instance id ={}. Lib id ={}. {}",
                                     instanceId(), libraryId(), failure.what()));
        // If all quests are archived, the search for an active one throws and ends up here, so
        // this is also where an outstanding final reward is asked for. If the chain couldn't be
        // built it is empty, and the call does nothing.
        CheckFinalQuest();
    }
    // Also sent after a failure, so listeners redraw with whatever state is left.
    changeStateSignal.Invoke();
}

void QuestUnlockerModel::InitQuestChain(int startQuestId) {
    // Cleared before the lookup, so a missing start quest leaves an empty chain and not the
    // previous one.
    questChainData.clear();
    auto* start = Library::Instance().GetQuest(startQuestId);
    if (!start) throw std::invalid_argument("Start quest " + std::to_string(startQuestId) + " not found");
    std::vector<Ref<QuestData>> chain;
    questChainData = Library::Instance().CreateQuestChain(start, chain, QuestType::QUEST_UNLOCKER);
}

// Takes the first quest in chain order that is active, or completed with its reward still to be
// claimed. It throws if a quest before that one has no model, or if none qualifies; activeQuest
// then keeps its old value.
void QuestUnlockerModel::InitActiveQuest() {
    if (isChainCompleted()) return;
    for (auto& data : questChainData) {
        QuestUnlockerQuestModel* quest = QuestOf(*data);
        if (!quest)
            throw std::runtime_error("Quest unlocker active stage quest " + std::to_string(data->id) + " not found");
        if (!quest->isActive() && !quest->isCompleted()) continue;
        // The old quest must be let go before activeQuest is replaced, or its changes would still
        // move the bubble. It also prevents a second subscription when the same quest is found
        // again.
        if (activeQuest) activeQuest->changeStateSignal.Remove(this, &QuestUnlockerModel::OnActiveQuestStateChange);
        quest->target = this;
        activeQuest = quest;
        activeQuest->changeStateSignal.Add(this, &QuestUnlockerModel::OnActiveQuestStateChange);
        return UpdateBubble();
    }
    throw std::runtime_error("Active quest not found");
}

void QuestUnlockerModel::OnActiveQuestStateChange() {
    ActiveQuestUpdateSignal.Invoke();
    UpdateBubble();
}

// The last reward was taken, but what it opens was not.
void QuestUnlockerModel::CheckFinalQuest() {
    // An empty chain is ruled out before back() is called, and a completed one needs no further
    // command.
    auto* last = questChainData.empty() || isChainCompleted() ? nullptr : QuestOf(*questChainData.back());
    // An archived last quest in a chain that isn't completed means the reward for the chain is
    // still owed.
    if (last && last->isArchived()) SendGetRewardCommand();
}

void QuestUnlockerModel::OnQuestRewardClaimed(QuestModel* quest) {
    // Comes first because the quest just claimed may change the look, and this has to be saved for
    // the last quest too.
    SaveGraphicState();
    // After the last quest there is no next one to look for, so the method ends with the command
    // and sends no change signal itself.
    if (!questChainData.empty() && quest->instanceId() == questChainData.back()->id) return SendGetRewardCommand();
    try {
        InitActiveQuest();
    } catch (const std::exception& failure) {
        // The error stops here so that the change signal below still goes out.
        Logger::LogError(std::string("[quest unlocker] next quest error. ") + failure.what());
    }
    changeStateSignal.Invoke();
}

void QuestUnlockerModel::SendGetRewardCommand() {
    userData->SendCommand(unlockerData().CreateUnlockRewardCommand(this));
}

void QuestUnlockerModel::SaveGraphicState() {
    GraphicStateData* look = isConstructed() ? GetConstructedState() : nullptr;
    // Sends only a look that differs from the one in the last record. With graphicStateId 2 and a
    // derived look of 3 it sends 3; once a record brings back 3, nothing more is sent.
    if (look && look->id != graphicStateId) userData->SendCommand(New<QuestUnlockerSaveState>(instanceId(), look->id));
}

void QuestUnlockerModel::AfterBuildCommandUpdate() {
    FakeWorkTargetModel::AfterBuildCommandUpdate();
    // The chain starts only when the object stands, so an earlier build update leaves it alone.
    if (isConstructed()) Init();
}

void QuestUnlockerModel::UpdateDomainProperties(const RawUserObjectData& record) {
    FakeWorkTargetModel::UpdateDomainProperties(record);
    // A record of another type, or one without unlocker data, keeps the former look and status.
    if (auto* own = dynamic_cast<const RawQuestUnlockerUserData*>(&record); own && own->quest_unlocker) {
        // A missing id becomes 0, which GetConstructedState takes as the default look.
        graphicStateId = own->quest_unlocker->state_id.value_or(0);
        status = own->quest_unlocker->status;
    }
    UpdateBubble();
}

void QuestUnlockerModel::ClearBehaviors() {
    FakeWorkTargetModel::ClearBehaviors();
    // Undoes the subscription of InitActiveQuest before the quest is dropped, so the quest can't
    // call into a cleared unlocker.
    if (activeQuest) activeQuest->changeStateSignal.Remove(this, &QuestUnlockerModel::OnActiveQuestStateChange);
    activeQuest = nullptr;
    questChainData.clear();
}

// Its look: that of the last quest that is done and changes it.
GraphicStateData* QuestUnlockerModel::GetConstructedState() {
    // Without a chain to go by, or once it is completed, the saved id decides, and ids below 1
    // mean the default look.
    if (questChainData.empty() || isChainCompleted())
        return graphicStateId < 1 ? unlockerData().GetDefaultConstructedState()
                                  : unlockerData().GetGraphicState(graphicStateId);
    GraphicStateData* look = unlockerData().GetDefaultConstructedState();
    for (auto& data : questChainData) {
        auto* quest = QuestOf(*data);
        GraphicStateData* own =
            quest && quest->isArchived() ? unlockerData().GetGraphicStateForQuest(data->id) : nullptr;
        // A quest without a look of its own leaves the earlier one in place. If the first three
        // quests are done and only the first two have looks, the second one's stays.
        if (own) look = own;
    }
    return look;
}

void QuestUnlockerModel::UpdateConstructedBubbleState() {
    if (NeedToShowConstructedBubble() || NeedToShowBuildupOrUpgradeBubble()) ShowBubble();
    else HideBubble();
}

void QuestUnlockerModel::UpdateConstructedBubbleParams() {
    auto& icons = AssetsBase::GetSupportedBubbleIcons();
    auto* bubble = As<ObjectBubbleWithIcon>(static_cast<ObjectBubble*>(bubbleView));
    // The bubble may be absent or of a kind without an icon, and there may be no active quest.
    // Otherwise a checkmark tells that a reward is waiting, and the exclamation mark that the
    // quest is still open.
    if (bubble && activeQuest)
        bubble->SetIcon(activeQuest->isCompleted() ? icons.IconCheckmark : icons.IconExclamationBlue);
}

Sprite* QuestUnlockerModel::GetBubbleRequirementsNotMetIcon() const {
    return AssetsBase::GetSupportedBubbleIcons().IconExclamationBlue;
}
