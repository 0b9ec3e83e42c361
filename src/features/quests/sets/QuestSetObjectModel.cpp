/*
 * Connects the set's object with its timer, its quest controller, its window and the server.
 * AfterNew creates the timer and the controller before the base reads the first record, and each
 * record then updates time, quests, status and bonus. Start, Skip, Finish and GetBonus hand their
 * work to actions and do nothing while another is being processed. The rest picks the views and
 * graphics that fit the present state.
 */
#include "features/quests/sets/QuestSetObjectModel.h"
#include "app/base/IUserData.h"
#include "data/economy/RandomSets.h"
#include "data/graphics/GraphicStates.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/ObjectCards.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/quests/sets/QuestSetActions.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "net/UserObjectData.h"
#include "ui/UserInterfaceModel.h"
#include "world/entities/ObjectTimers.h"

// Defined here because the header only declares ObjectTimerBehavior, which the Ref member may have
// to destroy.
BaseQuestSetObjectModel::~BaseQuestSetObjectModel() = default;

// The base reads the first record, which needs both.
void BaseQuestSetObjectModel::AfterNew() {
    if (userData) {
        timerBehavior = New<ObjectTimerBehavior>(this, userData->timerController());
        questSetController = userData->CreateQuestSetController();
    }
    // The timer has to exist by now, as GetTimer reads it. If no controller was made, the idle one
    // takes its place, so the methods that forward to questSetController need no null check.
    if (questSetController) questSetController->Init(this, userData->questsHandler(), GetTimer());
    else questSetController = New<VisitQuestSetController>();
    FakeWorkTargetModel::AfterNew();
}

void BaseQuestSetObjectModel::ClearBehaviors() {
    FakeWorkTargetModel::ClearBehaviors();
    // The behaviour is cleared but not released, so GetTimer still works afterwards.
    if (timerBehavior) timerBehavior->Clear();
}

void BaseQuestSetObjectModel::UpdateQuestsAndTimer(const RawQuestSetData& data) {
    // The time goes first, so that listeners who hear of new quests from Update already find the
    // new time.
    if (timerBehavior) timerBehavior->UpdateTime(data.time_left);
    questSetController->Update(data);
}

BaseQuestSetAttributes& BaseQuestSetObjectModel::baseQuestSetAttributes() const {
    // The attributes of the object itself win if they are of the right type; otherwise those of
    // the static model serve.
    auto* reached = As<BaseQuestSetAttributes>(objectAttributes);
    return reached ? *reached : staticModel->AttributesAs<BaseQuestSetAttributes>();
}

// Without a user there is no timer, and the set then counts as not running. skipAmount and
// GetTimer make no such check and need the timer.
bool BaseQuestSetObjectModel::isTimerRunning() const { return timerBehavior && timerBehavior->running(); }
int BaseQuestSetObjectModel::skipAmount() const { return timerBehavior->GetSkipPrice(); }
BaseTimer* BaseQuestSetObjectModel::GetTimer() const { return timerBehavior->GetTimer(); }

bool BaseQuestSetObjectModel::canFinish() const {
    // The server's status alone is not enough: the timer must have stopped and no quest may still
    // be open. A set whose quests were never built passes the controller's test.
    return !isTimerRunning() && questSetController->CanFinish() && status == QuestSetStatus::STATUS_FINISHED &&
           !isProcessing();
}

GraphicStateData* BaseQuestSetObjectModel::GetConstructedState() {
    // An active set whose timer has stopped gets busyState, just like one that rests.
    return isActiveState() && isTimerRunning() ? baseQuestSetAttributes().idleState
                                               : baseQuestSetAttributes().busyState;
}

void BaseQuestSetObjectModel::ShowWindow() {
    userData->uiModel()->CloseAllWindows();
    GetShowWindowAction()->Execute();
}

std::string BaseQuestSetObjectModel::GetViewType(const std::string& itemType) {
    if (itemType == QuickAccessItemType) return "QuestSetQuickAccessItem";
    if (itemType == "object-card-item") return "ObjectCardItem";
    // Render and ReRender both rely on this name, so a new item type has to be added here first.
    throw std::invalid_argument("a quest set has no item of the type " + itemType);
}

BaseRenderableItem* BaseQuestSetObjectModel::Render(const std::string& itemType) {
    // The quick access item comes from Prefabs/Items/QuestSet/QuestSetQuickAccessItem, the card
    // from Prefabs/Items/ObjectCardItem.
    const std::string folder = itemType == QuickAccessItemType ? "Prefabs/Items/QuestSet/" : "Prefabs/Items/";
    return ReRender(itemType, PrefabUtil::GetPrefabInstance<BaseRenderableItem>(folder + GetViewType(itemType)));
}

BaseRenderableItem* BaseQuestSetObjectModel::ReRender(const std::string& itemType, BaseRenderableItem* item) {
    // An item of another class, or none, is handed back untouched.
    if (!item || !static_cast<Component*>(item)->viewClass().Is(GetViewType(itemType))) return item;
    // A card needs the user's data as well, which the general Init does not take.
    if (auto* card = As<ObjectCardItem>(item)) card->Init(this, userData);
    else item->Init(this);
    return item;
}

// The plain set

QuestSetObjectModel::~QuestSetObjectModel() = default;

void QuestSetObjectModel::UpdateDomainProperties(const RawUserObjectData& record) {
    FakeWorkTargetModel::UpdateDomainProperties(record);
    auto* own = dynamic_cast<const RawQuestSetUserObjectData*>(&record);
    // A record without its set is refused before anything of the set has changed, though the base
    // has already taken its part.
    if (!own || !own->quest_set) throw std::runtime_error("QuestSetObjectModel. Property quest_set must be not null");
    const RawQuestSetData& data = *own->quest_set;
    UpdateQuestsAndTimer(data);
    // A status outside these three, end_generations among them, leaves the former one in place.
    for (const char* known :
         {QuestSetStatus::STATUS_ACTIVE, QuestSetStatus::STATUS_FINISHED, QuestSetStatus::STATUS_RECHARGED})
        if (data.status == known) status = known;
    isBonusApplied = data.bonus_applied == 1;
}

// Checks only that nothing is being processed; whether the set may start is told by canStart,
// which the caller has to ask. The message goes out right after the action is executed.
void QuestSetObjectModel::Start() {
    if (isProcessing()) return;
    New<QuestSetStartAction>(this, userData)->Execute();
    messageSignal.Invoke(QuestSetAction::ACTION_QUEST_SET_START);
}

void QuestSetObjectModel::Skip() {
    if (!isProcessing()) New<QuestSetSkipAction>(this, userData)->Execute();
}

void QuestSetObjectModel::Finish() {
    if (!isProcessing()) New<QuestSetFinishAction>(this, userData)->Execute();
}

void QuestSetObjectModel::GetBonus() {
    // This guards against taking the bonus twice. That all quests are done is tested in
    // canGetBonus, not here.
    if (isBonusApplied || isProcessing()) return;
    New<QuestSetGetBonusAction>(this, userData)->Execute();
    messageSignal.Invoke(QuestSetAction::ACTION_QUEST_SET_GET_BONUS);
}

void QuestSetObjectModel::ShowQuest(QuestModel* quest) {
    // The target is stored before the window opens, so that the window can find it.
    targetQuestModel = quest;
    ShowWindow();
}

Ref<IEntityAction> QuestSetObjectModel::GetShowWindowAction() { return New<QuestSetShowWindowAction>(this, userData); }

const std::vector<int>& QuestSetObjectModel::randomResourceIds() const {
    // The cast is to a reference, so attributes of another type throw std::bad_cast.
    return dynamic_cast<QuestSetAttributes&>(baseQuestSetAttributes()).randomResourceIds;
}

// Looks the resources up on the first call and keeps them. An unknown id is logged and skipped: of
// the ids 5, 7 and 9 with 7 unknown, two resources remain.
const std::vector<Ref<GameResource>>& QuestSetObjectModel::GetRandomResources() {
    if (randoms) return *randoms;
    randoms.emplace();
    for (int id : randomResourceIds()) {
        if (GameResource* resource = userData->resourcesHandler()->GetResource(id)) randoms->emplace_back(resource);
        else Logger::LogError("[quest set] Random resource not found. Id " + std::to_string(id));
    }
    return *randoms;
}

const std::vector<Ref<RandomSetChoice>>& QuestSetObjectModel::useRandom() const {
    // The choices are made from the ids alone, without a lookup, so there is one for each id,
    // known or not.
    if (randomChoices.empty())
        for (int id : randomResourceIds()) randomChoices.push_back(New<RandomSetChoice>(id));
    return randomChoices;
}

void QuestSetObjectModel::OnLastBuildupComplete() {
    // The base finishes first, so the button is checked against the new state of the object;
    // AfterRemove keeps the same order.
    BaseQuestSetObjectModel::OnLastBuildupComplete();
    CheckQuickAccessButton();
}

void QuestSetObjectModel::AfterRemove() {
    BaseQuestSetObjectModel::AfterRemove();
    CheckQuickAccessButton();
}

void QuestSetObjectModel::CheckQuickAccessButton() const {
    // Without a user or an interface there is no button to check.
    if (auto* ui = userData ? userData->uiModel() : nullptr) ui->panelModel->CheckQuickAccessButtonVisibility();
}
