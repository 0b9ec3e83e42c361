/*
 * Keeps a quest map in step with the server and sends the operations on it. Records arrive in
 * UpdateDomainProperties, which stores the time, chain and status before it settles the active
 * phase. In the other direction a method such as StartPhase runs an action, the action sends a
 * command, and the finished command calls a method of the map, such as AfterStartPhase. These
 * follow-ups may begin the next operation, so phases whose chain the server chooses can follow
 * each other without the player.
 */
#include "features/quests/map/QuestMapObjectModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/graphics/GraphicStates.h"
#include "data/objects/QuestObjects.h"
#include "features/economy/costs/CostModel.h"
#include "foundation/Logger.h"
#include "net/Command.h"
#include "net/CommandTypes.h"
#include "net/UserObjectData.h"
#include "net/commands/WindowCollectLootCommand.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/windows/WindowModels.h"
#include "world/actions/WindowActions.h"
#include "world/entities/ObjectTimers.h"
#include "world/locations/ILocationHandler.h"
#include "world/windows/ObjectWindowModels.h"

namespace {
// The cast is not checked, so the target must be a quest map. The actions in this file that lead
// here are created by the map with itself as the target.
QuestMapObjectModel* MapOf(const Ref<ObjectModel>& target) { return static_cast<QuestMapObjectModel*>(target.get()); }

// An operation on the map. What follows from it happens once the whole reply is in.
template<class Base>
class MapCommand : public Base {
public:
    using Then = void (QuestMapObjectModel::*)();
    MapCommand(const char* name, const Ref<ObjectModel>& target, Then then)
        : Base(name, {{"user_object_id", target->instanceId()}}), target(target), then(then) {}

protected:
    void OnHandleComplete() override { (MapOf(target)->*then)(); }

    // Held as a reference of its own, because the follow-up is called on the map when the reply
    // arrives, after the sending action is done.
    const Ref<ObjectModel> target;

private:
    const Then then;
};
using QuestMapCommand = MapCommand<BaseCommand>;
using QuestMapGetChainRewardCommand = MapCommand<WindowCollectLootCommand>;

class QuestMapStartPhaseCommand : public QuestMapCommand {
public:
    QuestMapStartPhaseCommand(const Ref<ObjectModel>& target, int phaseIndex, int startQuestId,
                              bool removeQuestsRequired)
        : QuestMapCommand(CommonCommandTypes::QUEST_MAP_START_PHASE, target, &QuestMapObjectModel::AfterStartPhase),
          removeQuestsRequired(removeQuestsRequired) {
        payload["phase_index"] = phaseIndex;
        payload["start_quest_id"] = startQuestId;
    }

protected:
    void OnUpdateObjects(const UserObjects& objects) override {
        // RemoveQuestChain acts only while the map is failed, and the update may bring a new
        // status. The old chain therefore has to go before the objects are taken in.
        if (removeQuestsRequired) MapOf(target)->RemoveQuestChain();
        QuestMapCommand::OnUpdateObjects(objects);
    }

private:
    const bool removeQuestsRequired;
};
}  // namespace

// The player's operations

class QuestMapStartPhaseAction : public AbstractObjectAction {
public:
    QuestMapStartPhaseAction(int questPhaseIndex, int chainIndex, QuestMapObjectModel* target, IUserData* userData,
                             bool removeQuestsRequired)
        : AbstractObjectAction(target, userData),
          questPhaseIndex(questPhaseIndex),
          chainIndex(chainIndex),
          removeQuestsRequired(removeQuestsRequired) {}

protected:
    void AfterExecute() override {
        // The chain index travels as the start quest id. The starts that the map makes by itself
        // pass 0 here.
        Send(New<QuestMapStartPhaseCommand>(target, questPhaseIndex, chainIndex, removeQuestsRequired));
    }

private:
    const int questPhaseIndex, chainIndex;
    const bool removeQuestsRequired;
};

// Command, name and follow-up are fixed at compile time, so an operation without data of its own
// needs only an alias.
template<class Command, const char* Name, void (QuestMapObjectModel::*Then)()>
class MapAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;

protected:
    void AfterExecute() override { Send(New<Command>(Name, target, Then)); }
};
using QuestMapCompleteAction =
    MapAction<QuestMapCommand, CommonCommandTypes::QUEST_MAP_COMPLETE, &QuestMapObjectModel::AfterCompletePhase>;
using QuestMapFailAction =
    MapAction<QuestMapCommand, CommonCommandTypes::QUEST_MAP_FAIL, &QuestMapObjectModel::AfterCommand>;
using QuestMapGetChainRewardAction =
    MapAction<QuestMapGetChainRewardCommand, CommonCommandTypes::QUEST_MAP_GET_CHAIN_REWARDS,
              &QuestMapObjectModel::StartNextPhase>;

// More time, for premium currency
class QuestMapProlongAction : public AbstractObjectSkipAction {
public:
    QuestMapProlongAction(QuestMapObjectModel* target, QuestMapPhaseModel* phase, IUserData* userData)
        : AbstractObjectSkipAction(target, userData), phase(phase) {}
    int confirmAmount() const override {
        // Only the first cost is charged for display and analytics; a phase without costs gives 0.
        return phase->prolongCosts.empty() ? 0 : phase->prolongCosts.front()->GetAbsoluteDelta();
    }
    bool confirmationRequired() const override { return true; }
    Signal<>* skipCompleteSignal() const override { return nullptr; }
    std::string descriptionText() const override {
        return Translate("ui_window_confirm_prolong_phase", {{"phase_name", phase->name()}});
    }
    void ConfirmAction() override {
        // The time can run out while the player is being asked, so the phase is checked at the
        // moment of confirming. If it is too late, a notification appears and the base is not
        // called.
        if (phase->canProlong()) AbstractObjectSkipAction::ConfirmAction();
        else target->ShowObjectNotification(Translate("ui_quest_chain_expired_timer_label"));
    }

protected:
    void AfterExecute() override {
        Send(New<QuestMapCommand>(CommonCommandTypes::QUEST_MAP_PROLONG, target, &QuestMapObjectModel::AfterCommand));
        Analytics().ProlongQuestMap(target->libraryId(), phase->index(), confirmAmount());
    }

private:
    const Ref<QuestMapPhaseModel> phase;
};

// Another try at a phase whose time is up
class QuestMapReactivateAction : public AbstractObjectSkipAction {
public:
    QuestMapReactivateAction(QuestMapObjectModel* target, QuestMapPhaseModel* phase, IUserData* userData)
        : AbstractObjectSkipAction(target, userData), phase(phase) {}
    int confirmAmount() const override {
        // The costs are asked for anew on each call, so the amount follows the phase's present
        // state.
        auto costs = phase->GetReactivateCosts();
        return costs.empty() ? 0 : costs.front()->GetAbsoluteDelta();
    }
    Signal<>* skipCompleteSignal() const override { return nullptr; }
    std::string descriptionText() const override { return phase->reactivateDescription(); }

protected:
    void AfterExecute() override {
        Send(
            New<QuestMapCommand>(CommonCommandTypes::QUEST_MAP_REACTIVATE, target, &QuestMapObjectModel::AfterCommand));
        Analytics().ReactivateQuestMap(target->libraryId(), phase->index(), confirmAmount());
    }

private:
    const Ref<QuestMapPhaseModel> phase;
};

class QuestMapShowWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override { return New<ObjectWindowModel>(target.get(), "quest_map"); }
    void ShowWindow() override {
        ShowWindowAction::ShowWindow();
        // Opening the window is also the occasion to send a completion or start that is still due.
        MapOf(target)->CatchUp();
    }
};

// What is told when all phases are over
class QuestMapInfoWindowData : public Object, public IInfoWindowData {
public:
    // The text is copied, so the window data doesn't need the map afterwards.
    explicit QuestMapInfoWindowData(const QuestMapObjectModel* map)
        : message(map->questMapAttributes().finishedStateTextAlias) {}
    std::string headerAlias() const override { return "ui_quest_map_finish_header_alias"; }
    std::string messageAlias() const override { return message; }
    std::string windowType() const override { return "simple_info"; }

private:
    const std::string message;
};

// The object

QuestMapObjectModel::QuestMapObjectModel(const RawUserObjectData& record, AbstractObjectData* staticModel,
                                         IUserData* userData)
    : FakeWorkTargetModel(record, staticModel, userData) {
    // Without user data or a timer controller there is no timer, which is why each later use
    // checks for it.
    if (userData && userData->timerController())
        timerBehavior = New<ObjectTimerBehavior>(this, userData->timerController());
    // Built once, in the order of the static data. GetNextPhase relies on this order for what
    // comes next.
    for (auto& phase : StaticAs<QuestMapObjectData>().phases())
        questPhaseModels.push_back(New<QuestMapPhaseModel>(phase, this, userData));
}
QuestMapObjectModel::~QuestMapObjectModel() = default;

const QuestMapObjectAttributes& QuestMapObjectModel::questMapAttributes() const {
    // Casting to a reference throws if the attributes are of another type, so callers need no null
    // check.
    return dynamic_cast<const QuestMapObjectAttributes&>(*objectAttributes);
}
const std::string& QuestMapObjectModel::questBackgroundTexture() const {
    return questMapAttributes().questBackgroundTexture;
}

bool QuestMapObjectModel::isFinishedState() const {
    // Finished alone is not enough: it must be the last phase of a map that doesn't start over.
    // Testing activePhase first also ensures that there is a last phase to compare with.
    return isFinished() && activePhase && activePhase == questPhaseModels.back() && !questMapAttributes().cyclical;
}

bool QuestMapObjectModel::isReadyToStart() const {
    // Waiting means that the phase has no chain yet and that the player, not the server, has to
    // choose one. The next phase is considered only once the present one is finished.
    auto waits = [](QuestMapPhaseModel* phase) {
        return phase && !phase->activeQuestChainModel && !phase->randomizeQuestChain();
    };
    return waits(activePhase) || (isFinished() && waits(GetNextPhase()));
}

QuestMapPhaseModel* QuestMapObjectModel::GetNextPhase() const {
    auto now = std::ranges::find(questPhaseModels, activePhase);
    // Wraps round: with phases A, B and C, B gives C, C gives A, and no active phase gives A. The
    // list must not be empty. The wrap ignores whether the map is cyclical, so callers for whom
    // that matters check isFinishedState first.
    return now == questPhaseModels.end() || now + 1 == questPhaseModels.end() ? questPhaseModels.front() : *(now + 1);
}
QuestMapPhaseModel* QuestMapObjectModel::GetActivePhase() const {
    // Once a phase is finished the next one already counts as active here, although activePhase
    // itself changes only with the server's record.
    return isFinished() ? GetNextPhase() : activePhase.get();
}

std::string QuestMapObjectModel::GetTitLeForActiveState() const {
    auto& attributes = questMapAttributes();
    if (!activePhase) return GetName();
    if (!attributes.showStageProgress) return activePhase->name();
    // If the alias translates to "Stage", the second of five phases gives "Stage 2/5".
    return Translate(attributes.stageAlias) + " " + std::to_string(activePhase->index()) + "/" +
           std::to_string(attributes.questPhases.size());
}

GraphicStateData* QuestMapObjectModel::GetConstructedState() {
    // Has to come before the plain finished case, where GetNextPhase would wrap round to the first
    // phase's look.
    if (isFinishedState()) return questMapAttributes().finishedState;
    if (isFinished()) return GetNextPhase()->GetConstructedState();
    if (activePhase) return isFailed() ? activePhase->GetFailedState() : activePhase->GetConstructedState();
    return FakeWorkTargetModel::GetConstructedState();
}

void QuestMapObjectModel::UpdateDomainProperties(const RawUserObjectData& record) {
    // Other methods take the first or last phase without a check, so a map without phases is
    // refused here.
    if (questPhaseModels.empty()) throw DataError("A quest map needs phases");
    FakeWorkTargetModel::UpdateDomainProperties(record);
    auto* own = dynamic_cast<const RawQuestMapUserObjectData*>(&record);
    // By now the base has taken in its part of the record; time, chain, status and phase keep
    // their earlier values.
    if (!own || !own->quest_map) return Logger::LogWarn("Quest_map data not found!");
    const RawQuestMapResponse& block = *own->quest_map;
    if (timerBehavior) timerBehavior->UpdateTime(block.time_left);
    // Needed before UpdateActivePhase, which reads the chain index to decide whether to start. The
    // status likewise has to be new for the checks that follow.
    currentChainIndex = block.current_chain;
    status = block.status;
    UpdateActivePhase(block);
    // Prepares the phase that comes next. A map that is over for good is left out, as its next
    // phase would be the first one again.
    if (isFinished() && !isFinishedState()) GetNextPhase()->Forget();
    // The last reward may have been taken while the end of the time was being told.
    if ((isFailed() || isActiveStatus()) && activePhase && activePhase->isCompleted()) CompletePhase();
}

// A phase whose chain the server chooses begins by itself, but not a neighbour's.
void QuestMapObjectModel::UpdateActivePhase(const RawQuestMapResponse& block) {
    // A missing phase counts as 0, which means that none has begun: the first phase becomes the
    // active one, but its chain may still have to be started.
    const int index = block.current_phase.value_or(0);
    if (index == 0) {
        activePhase = questPhaseModels.empty() ? nullptr : questPhaseModels.front().get();
        auto* locations = userData ? userData->locationHandler() : nullptr;
        // Without a location handler the map is taken to be the player's own.
        const bool isOwn = !locations || !locations->isVisiting();
        // A start is sent only for a constructed map whose chain index is still 0, so a record
        // that already names a chain doesn't cause another start.
        if (activePhase && isOwn && isConstructed() && currentChainIndex == 0 && activePhase->randomizeQuestChain())
            StartPhase(0, activePhase->index());
        return;
    }
    // Phases are matched by their own index, not by their position in the list. An unknown index
    // leaves the active phase as it was.
    auto found = std::ranges::find_if(questPhaseModels, [=](auto& phase) { return phase->index() == index; });
    if (found == questPhaseModels.end()) return;
    activePhase = *found;
    activePhase->Update(block.prolong_count);
}

void QuestMapObjectModel::InitQuests() {
    if (activePhase && userData->questsHandler()) activePhase->Init(currentChainIndex);
    // Sent even if there was nothing to initialize, so listeners hear of the new state either way.
    changeStateSignal.Invoke();
}

void QuestMapObjectModel::ClearBehaviors() {
    FakeWorkTargetModel::ClearBehaviors();
    if (timerBehavior) timerBehavior->Clear();
    // Dropped so that a later record no longer updates the time. The phases are cleared but stay
    // in the list.
    timerBehavior = nullptr;
    for (auto& phase : questPhaseModels) phase->Clear();
}

// What the player does

void QuestMapObjectModel::StartPhase(int chainIndex, int phaseIndex, bool removeQuestsRequired) {
    // A request during a running operation is dropped, not queued; the other operations below do
    // the same. CatchUp can later repeat a completion or an automatic start that was lost this
    // way.
    if (isProcessing()) return;
    New<QuestMapStartPhaseAction>(phaseIndex, chainIndex, this, userData, removeQuestsRequired)->Execute();
}

void QuestMapObjectModel::RemoveQuestChain() {
    // In any other state the chain is kept, even if its removal was requested with the start.
    if (isFailed() && activePhase) activePhase->RemoveQuestChain();
}

void QuestMapObjectModel::CompletePhase() {
    if (!isProcessing()) New<QuestMapCompleteAction>(this, userData)->Execute();
}
void QuestMapObjectModel::ProlongPhase(QuestMapPhaseModel* phase) {
    if (!isProcessing()) New<QuestMapProlongAction>(this, phase, userData)->Execute();
}
void QuestMapObjectModel::ReactivatePhase(QuestMapPhaseModel* phase) {
    if (!isProcessing()) New<QuestMapReactivateAction>(this, phase, userData)->Execute();
}
void QuestMapObjectModel::FailPhase() {
    if (!isProcessing()) New<QuestMapFailAction>(this, userData)->Execute();
}
void QuestMapObjectModel::GetChainReward() {
    if (!isProcessing()) New<QuestMapGetChainRewardAction>(this, userData)->Execute();
}

void QuestMapObjectModel::CatchUp() {
    // On a finished map this is the next phase. If phase 2 of 3 is finished, the start below is
    // meant for phase 3.
    QuestMapPhaseModel* phase = GetActivePhase();
    if (!phase || isFinishedState()) return;
    // Completion goes first, and only for an active map. Otherwise a phase without a chain is
    // started, provided that the server picks the chain; a choice that is the player's is left to
    // him.
    if (isActiveStatus() && phase->isCompleted()) CompletePhase();
    else if (!phase->activeQuestChainModel && phase->randomizeQuestChain()) StartPhase(0, phase->index());
}

void QuestMapObjectModel::AfterStartPhase() {
    if (!isFinished()) InitQuests();  // a start that was refused is not asked for again and again
    AfterCommand();
}

// A chain without a reward of its own is finished at once.
void QuestMapObjectModel::AfterCompletePhase() {
    // The reply has already updated the status. If the map is not finished, the phase must have a
    // reward waiting for AfterCommand to be called.
    if (isFinished()) StartNextPhase();
    else if (activePhase && activePhase->isReadyToGetReward()) AfterCommand();
}

void QuestMapObjectModel::StartNextPhase() {
    // Checked first, because GetNextPhase would lead a map that is over back to its first phase.
    if (isFinishedState()) {
        // Listeners are told in any case; the window needs a user interface model.
        onFinishStateSignal.Invoke();
        if (userData->uiModel()) GetShowFinishWindowAction()->Execute();
    } else if (auto* next = GetNextPhase(); next->randomizeQuestChain()) {
        StartPhase(0, next->index());
    } else {
        // The next chain is for the player to choose, so no start is sent.
        AfterCommand();
    }
}

Ref<IEntityAction> QuestMapObjectModel::GetShowFinishWindowAction() {
    return New<ShowInfoWindowAction>(this, userData, New<QuestMapInfoWindowData>(this));
}

Ref<IEntityAction> QuestMapObjectModel::GetMainAction() {
    // A map that is over shows only its closing message, so the quest map window and its CatchUp
    // are not reached from here.
    if (isFinishedState()) return GetShowFinishWindowAction();
    return New<QuestMapShowWindowAction>(this, userData);
}
