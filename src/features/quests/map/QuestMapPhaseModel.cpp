/*
 * Builds the quests of a chosen chain, finds the one the player stands at and keeps its phase up
 * to date. The map object's status steers it: Init makes a chain active, the chain turns static
 * data into a row of quests, and changes of the current quest come back through the phase's
 * changeStateSignal. Starting, prolonging, completing and claiming rewards are passed on to the
 * map object. A chain must be set as active before its quests are built, because the check for a
 * waiting reward reads it.
 */
#include "features/quests/map/QuestMapPhaseModel.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "data/objects/QuestObjects.h"
#include "data/quests/Quests.h"
#include "features/economy/resources/ConfirmData.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/map/QuestMapObjectModel.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "net/ExternalLogger.h"
#include "ui/UserInterfaceModel.h"
#include "ui/lists/BaseRenderableItem.h"

using QuestMapPreProlongTimerBehavior = TimerBehaviorOf<TypedTimer<TimerType::TYPE_PRE_PROLONG>>;

// A quest

QuestChainQuestModel::QuestChainQuestModel(QuestData* staticModel, QuestChainQuestModel* parent, std::string background)
    : staticModel(staticModel),
      parent(parent),
      questsBackgroundTexture(background.empty() ? "quest_bg_base" : std::move(background)) {}

// A quest without a position in its data is placed at that of a default RawPosition.
Vec2 QuestChainQuestModel::position() const {
    const RawPosition place = staticModel->position.value_or(RawPosition());
    return {static_cast<float>(place.x), static_cast<float>(place.y)};
}

// The model must not be null, since it is subscribed to at once. Setting the same model again
// returns early, so the handler isn't added twice; a different one is first unhooked from the old
// model.
void QuestChainQuestModel::SetQuestModel(QuestMapQuestModel* model) {
    if (questModel == model) return;
    if (questModel) questModel->changeStateSignal.Remove(this, &QuestChainQuestModel::OnQuestChange);
    questModel = model;
    questModel->changeStateSignal.Add(this, &QuestChainQuestModel::OnQuestChange);
}

// Drops the listeners of this quest's own signal as well as its subscription to the model, so
// whoever watched it has to subscribe again to the quest that takes its place.
void QuestChainQuestModel::Clear() {
    changeStateSignal.RemoveAll();
    if (questModel) questModel->changeStateSignal.Remove(this, &QuestChainQuestModel::OnQuestChange);
    questModel = nullptr;
}

std::string QuestChainQuestModel::ItemTemplate(const std::string& itemType) {
    return itemType == "quest-map-chain-quest-item" ? "Prefabs/Controls/Item/QuestMap/QuestMapChainQuestItem" : "";
}

// A chain

int QuestMapQuestChainModel::index() const { return staticModel.index; }
std::string QuestMapQuestChainModel::name() const { return Translate(staticModel.nameAlias); }
std::string QuestMapQuestChainModel::description() const { return Translate(staticModel.descriptionAlias); }
std::string QuestMapQuestChainModel::iconUrl() const { return staticModel.iconUrl(); }
std::string QuestMapQuestChainModel::backgroundUrl() const { return staticModel.backgroundUrl(); }
std::string QuestMapQuestChainModel::finalRewardImageUrl() const { return staticModel.rewardIconUrl(); }
Vec2 QuestMapQuestChainModel::rewardIconPosition() const { return staticModel.rewardIconPosition; }
bool QuestMapQuestChainModel::hasFinalReward() const { return !staticModel.rewards.empty(); }
// False for an empty chain, because finalQuest() is then null. The comparison is by id: the
// model's instance id against the static id of the last quest.
bool QuestMapQuestChainModel::isFinalQuestActive() const {
    return activeQuest && finalQuest() && activeQuest->instanceId() == finalQuest()->id;
}
// Standing at the last quest isn't enough; that quest must be archived too.
bool QuestMapQuestChainModel::isChainCompleted() const { return isFinalQuestActive() && activeQuest->isArchived(); }
void QuestMapQuestChainModel::Start() { phase->Start(index()); }
void QuestMapQuestChainModel::ActiveQuestChangeState() { phase->changeStateSignal.Invoke(); }

// Built on the first call and kept, so the returned reference stays valid as long as the chain. An
// empty list also counts as not built yet, so a chain without rewards goes through the creation
// each time.
const QuestMapQuestChainModel::Costs& QuestMapQuestChainModel::GetFinalRewards() {
    if (finalRewards.empty()) finalRewards = phase->CreateCostModels(staticModel.rewards);
    return finalRewards;
}

// An unknown start quest returns before Clear, which leaves the former row of quests in place.
// Otherwise the row is rebuilt from nothing, even for a chain that was already active.
void QuestMapQuestChainModel::InitQuestChain() {
    auto* start = Library::Instance().GetQuest(staticModel.startQuestId);
    if (!start) return;
    Clear();
    QuestMapObjectModel* map = phase->objectModel;
    std::vector<Ref<QuestData>> quests;
    for (auto& quest : Library::Instance().CreateQuestChain(start, quests, QuestType::QUEST_MAP))
        questChain.push_back(New<QuestChainQuestModel>(quest, questChain.empty() ? nullptr : questChain.back().get(),
                                                       map->questBackgroundTexture()));
    // While a reward waits or a chain has still to be chosen, the quests are laid out but none is
    // made current, and no models are looked up for them.
    if (phase->isReadyToGetReward() || map->isReadyToStart()) return;
    try {
        // InitActiveQuest throws when a quest on the way has no model. The failure is logged, and
        // CheckFinalQuest then sees whether the chain is simply over.
        InitActiveQuest();
    } catch (const std::exception& failure) {
        const std::string message = fmt::format("[quest map] init active quest error. Instance id = {}. Lib id = {}",
                                                map->instanceId(), map->libraryId());
        Logger::LogError(message + ". " + failure.what());
        ExternalLogger::LogWarning(message, {}, &failure);
        CheckFinalQuest();
    }
}

// The first quest that isn't over, or the last one.
void QuestMapQuestChainModel::InitActiveQuest() {
    // Walks from the start and attaches models as it goes, stopping at the current quest. With
    // quests 10, 11 and 12, where 10 is over and 11 is active, 10 and 11 get their models and 12
    // stays without one.
    auto* quests = phase->userData->questsHandler();
    QuestMapQuestModel* found = nullptr;
    for (auto& quest : questChain) {
        auto* model = quests ? As<QuestMapQuestModel>(quests->GetQuestModel(quest->staticModel->id)) : nullptr;
        if (!model)
            throw std::runtime_error("Quest map active stage quest " + std::to_string(quest->staticModel->id) +
                                     " not found");
        quest->SetQuestModel(model);
        model->phase = phase;
        // The last quest is accepted even if it is no longer active. A chain that has been played
        // through thus still has a current quest, which isChainCompleted needs.
        if (!quest->isActive() && quest->staticModel != finalQuest()) continue;
        found = model;
        break;
    }
    // Only an empty chain gets here, since the loop either stops at the last quest at the latest
    // or throws before it.
    if (!found) throw std::runtime_error("Active quest not found");
    // Unsubscribing first also covers the case where the same quest is found again, which would
    // otherwise notify the phase twice for each change.
    if (activeQuest) activeQuest->changeStateSignal.Remove(this, &QuestMapQuestChainModel::ActiveQuestChangeState);
    activeQuest = found;
    activeQuest->changeStateSignal.Add(this, &QuestMapQuestChainModel::ActiveQuestChangeState);
    // A chain that is over moves the map on: an active map is asked to complete the phase, a
    // finished one to begin the next. Both return without the signal below; with any other status
    // the phase is just redrawn.
    if (isChainCompleted()) {
        if (phase->objectModel->isActiveStatus()) return phase->objectModel->CompletePhase();
        if (phase->objectModel->isFinished()) return phase->TryToStartNewPhase();
    }
    phase->changeStateSignal.Invoke();
}

// A last quest without a model is taken as a sign that the chain is behind the player.
// TryToStartNewPhase still checks the map's status, so a map that isn't finished gets a logged
// error instead of a new phase.
void QuestMapQuestChainModel::CheckFinalQuest() {
    auto* quests = phase->userData->questsHandler();
    if (finalQuest() && quests && !quests->GetQuestModel(finalQuest()->id)) phase->TryToStartNewPhase();
}

// The reward of the last quest completes the phase. After any other, the search for the current
// quest runs again, and a failure there is logged so that it doesn't reach the caller.
void QuestMapQuestChainModel::OnQuestRewardClaimed() {
    if (isFinalQuestActive()) return phase->objectModel->CompletePhase();
    try {
        InitActiveQuest();
    } catch (const std::exception& failure) {
        Logger::LogError(std::string("[quest map] next quest error. ") + failure.what());
    }
}

// The subscription goes before the pointer that it needs. Each quest is cleared before the row
// lets go of it, so one that is still held elsewhere no longer listens to its model.
void QuestMapQuestChainModel::Clear() {
    if (activeQuest) activeQuest->changeStateSignal.Remove(this, &QuestMapQuestChainModel::ActiveQuestChangeState);
    activeQuest = nullptr;
    for (auto& quest : questChain) quest->Clear();
    questChain.clear();
}

std::string QuestMapQuestChainModel::ItemTemplate(const std::string& itemType) {
    if (itemType == "ques-map-chain-item") return "Prefabs/Controls/Item/QuestMap/QuestMapChainItem";
    return itemType == "ques-map-quick-access-chain-item" ? "Prefabs/Controls/Item/QuestMap/QuestMapChainRow" : "";
}

// A phase

QuestMapPhaseModel::QuestMapPhaseModel(const QuestPhaseData& staticModel, QuestMapObjectModel* objectModel,
                                       IUserData* userData)
    : staticModel(staticModel), objectModel(objectModel), userData(userData) {
    // Each chain keeps a pointer to this phase and a reference into the static data, so both have
    // to outlive it.
    for (auto& chain : staticModel.questChains) questChainModels.push_back(New<QuestMapQuestChainModel>(this, chain));
    // Without a timer controller there is no waiting time before prolonging, and canProlong then
    // goes by the map's own timer and the prices.
    if (userData && userData->timerController())
        _timerBehavior = New<QuestMapPreProlongTimerBehavior>(this, userData->timerController());
}
QuestMapPhaseModel::~QuestMapPhaseModel() = default;

int QuestMapPhaseModel::index() const { return staticModel.index; }
bool QuestMapPhaseModel::randomizeQuestChain() const { return staticModel.randomizeQuestChain; }
bool QuestMapPhaseModel::isTimeUnlimited() const { return staticModel.time == 0; }
bool QuestMapPhaseModel::isReadyToStart() const { return objectModel->isReadyToStart(); }
// A chain without a final reward is never ready here, even when the map's status is completed.
bool QuestMapPhaseModel::isReadyToGetReward() const {
    return objectModel->isCompletedStatus() && activeQuestChainModel && activeQuestChainModel->hasFinalReward();
}
bool QuestMapPhaseModel::isFailed() const { return objectModel->isFailed(); }
bool QuestMapPhaseModel::canReactivate() const { return staticModel.reactivateTime > 0; }
bool QuestMapPhaseModel::canProlong() const {
    // Once all is done, the end of the time takes nothing any more.
    if (isCheckmarkNotification() && activeQuestChainModel->isFinalQuestActive()) return false;
    // Prolonging needs a running map timer, a price and a time from the last Update, and the
    // waiting time must be over. An entry with an empty price list can't be prolonged.
    return GetTimer() && GetTimer()->running() && !prolongCosts.empty() && prolongTime > 0 &&
           !(_timerBehavior && _timerBehavior->running());
}
BaseTimer* QuestMapPhaseModel::GetTimer() const { return objectModel->GetTimer(); }

std::string QuestMapPhaseModel::name() const { return Translate(staticModel.nameAlias); }
std::string QuestMapPhaseModel::shortDescription() const { return Translate(staticModel.shortDescription); }
std::string QuestMapPhaseModel::startStateDescription() const { return Translate(staticModel.startStateDescription); }
std::string QuestMapPhaseModel::completeStateDescription() const {
    return Translate(staticModel.completeStateDescription);
}
std::string QuestMapPhaseModel::completeStateShortDescription() const {
    return Translate(staticModel.completeStateShortDescription);
}
std::string QuestMapPhaseModel::reactivateDescription() const { return Translate(staticModel.reactivateDescription); }
// Before a chain runs, the phase shows its own background; from then on the chain's.
std::string QuestMapPhaseModel::backgroundUrl() const {
    return isReadyToStart() || !activeQuestChainModel ? staticModel.backgroundUrl()
                                                      : activeQuestChainModel->backgroundUrl();
}

std::string QuestMapPhaseModel::GetTitLeForActiveState() const {
    const std::string title = objectModel->GetTitLeForActiveState();
    auto* preferences = userData->userPreferences();
    if (!preferences || !preferences->developerTipsVisible() || !activeQuestChainModel ||
        !activeQuestChainModel->activeQuest)
        return title;
    return title + " [quest id " + std::to_string(activeQuestChainModel->activeQuest->instanceId()) + "]";
}

// Units that come to zero are left out, and the plus sign stands before the first one shown. For
// 93600 seconds that is 1 day, 26 % 24 = 2 hours and 0 minutes, so two parts appear. Less than a
// minute gives an empty label.
std::string QuestMapPhaseModel::GetProlongButtonLabel() const {
    const std::pair<int, const char*> units[] = {{prolongTime / 86400, "ui_full_days"},
                                                 {prolongTime / 3600 % 24, "ui_full_hours"},
                                                 {prolongTime / 60 % 60, "ui_full_minutes"}};
    std::string label;
    for (auto& [count, unit] : units)
        if (count) label += (label.empty() ? "+" : " ") + std::to_string(count) + " " + Translate(unit);
    return label;
}

QuestMapPhaseModel::Costs QuestMapPhaseModel::CreateCostModels(const std::vector<CostData>& costs) const {
    return userData->resourcesHandler()->CreateCostModels(costs, "");
}
QuestMapPhaseModel::Costs QuestMapPhaseModel::GetReactivateCosts() const {
    return CreateCostModels(staticModel.reactivateCosts);
}

// The active chain's state comes before the phase's own. The result is null if neither has one.
GraphicStateData* QuestMapPhaseModel::GetConstructedState() const {
    return activeQuestChainModel && activeQuestChainModel->staticModel.state
               ? activeQuestChainModel->staticModel.state.get()
               : staticModel.state.get();
}
// Looks at the chain's failed state, then the phase's, and falls back on the constructed state
// when both are missing.
GraphicStateData* QuestMapPhaseModel::GetFailedState() const {
    GraphicStateData* failed = activeQuestChainModel && activeQuestChainModel->staticModel.failedState
                                   ? activeQuestChainModel->staticModel.failedState.get()
                                   : staticModel.failedState.get();
    return failed ? failed : GetConstructedState();
}

// The count is the index of the next entry to offer. With two entries, 0 and 1 pick one and 2
// leaves no time and no price. A negative count becomes huge in the cast and so ends up past the
// end as well.
void QuestMapPhaseModel::Update(int prolongCount) {
    const bool more = static_cast<size_t>(prolongCount) < staticModel.prolongConfigs.size();
    prolongTime = more ? staticModel.prolongConfigs[static_cast<size_t>(prolongCount)].time : 0;
    prolongCosts =
        more ? CreateCostModels(staticModel.prolongConfigs[static_cast<size_t>(prolongCount)].costs) : Costs();
    // Waits until the remaining time has shrunk to prolongEnabledTime. With 3600 seconds left and
    // a limit of 600 it waits 3000; with 400 left the difference is negative and becomes 0.
    if (prolongTime > 0 && _timerBehavior && GetTimer())
        _timerBehavior->UpdateTime(std::max(0, GetTimer()->secondsLeft - staticModel.prolongEnabledTime));
    if (!objectModel->isFinished()) changeStateSignal.Invoke();
}

// The signal goes through the ticker with no delay rather than being raised inside the trigger
// call.
void QuestMapPhaseModel::OnTrigger() {
    Ticker::SetTimeout(this, [this] { changeStateSignal.Invoke(); }, 0);
}

void QuestMapPhaseModel::Init(int chainIndex) {
    if (objectModel->isFinishedState()) return;
    if (objectModel->isFinished() && objectModel->GetNextPhase() == this) {  // the only phase, which comes round again
        if (randomizeQuestChain()) TryToStartNewPhase();
        return;
    }
    // An index that no chain has leaves the active chain as it was.
    auto chosen = std::ranges::find_if(questChainModels, [=](auto& chain) { return chain->index() == chainIndex; });
    if (chosen == questChainModels.end()) return;
    // The former chain has to let go of its quest, or changes there would go on redrawing this
    // phase.
    if (activeQuestChainModel && activeQuestChainModel != *chosen) activeQuestChainModel->Clear();
    activeQuestChainModel = *chosen;
    activeQuestChainModel->InitQuestChain();
}

// The pointer is emptied before the chain is cleared, while the local reference keeps the chain
// alive until that is done.
void QuestMapPhaseModel::Forget() {
    if (auto chain = std::exchange(activeQuestChainModel, nullptr)) chain->Clear();
}

// Goes on by itself only if the next phase draws its chain at random; otherwise the player has to
// choose, and the call ends in a logged error. GetNextPhase is asked only once the map is
// finished.
void QuestMapPhaseModel::TryToStartNewPhase() {
    if (objectModel->isFinished() && objectModel->GetNextPhase()->randomizeQuestChain())
        return objectModel->StartNextPhase();
    const std::string message = fmt::format(
        "It's impossible to start new phase because object status isn't finished "
        "or you must select a chain to start. Instance is {}",
        objectModel->instanceId());
    Logger::LogError(message);
    ExternalLogger::LogError(message);
}

// The waiting timer is created in the constructor alone, so after this call Update no longer sets
// one.
void QuestMapPhaseModel::Clear() {
    changeStateSignal.RemoveAll();
    if (_timerBehavior) _timerBehavior->Clear();
    _timerBehavior = nullptr;
    for (auto& chain : questChainModels) chain->Clear();
}

void QuestMapPhaseModel::RemoveQuestChain() {
    if (!activeQuestChainModel) {
        const std::string message = "Remove quest chain error. Active quest chain not found. Instance id " +
                                    std::to_string(objectModel->instanceId());
        Logger::LogError(message);
        ExternalLogger::LogError(message);
        return;
    }
    auto* quests = userData->questsHandler();
    // Goes through a copy, so the loop holds even if removing a quest changes the chain. Quests
    // that the player hasn't reached have no model and are skipped.
    for (auto& quest : std::vector(activeQuestChainModel->questChain))
        if (quests->GetQuestModel(quest->staticModel->id)) quests->RemoveQuest(quest->staticModel->id);
}

void QuestMapPhaseModel::Start(int chainIndex, bool removeQuestsRequired) {
    objectModel->StartPhase(chainIndex, index(), removeQuestsRequired);
}

void QuestMapPhaseModel::StartAgain() {
    // The phase may be gone by the time the player confirms, hence the weak reference. Confirming
    // starts chain 0 and asks for the old quests to be removed.
    auto start = New<CustomAction>([self = Weak(this)] {
        if (self) self->Start(0, true);
    });
    userData->uiModel()->ShowConfirmWindow(
        New<ConfirmData>(Translate("ui_confirm_quest_map_chain_start_again"), start));
}

void QuestMapPhaseModel::Prolong() { objectModel->ProlongPhase(this); }
void QuestMapPhaseModel::Reactivate() { objectModel->ReactivatePhase(this); }
void QuestMapPhaseModel::GetChainReward() { objectModel->GetChainReward(); }
void QuestMapPhaseModel::ShowQuest(QuestModel*) { objectModel->ShowObjectWindow(); }
