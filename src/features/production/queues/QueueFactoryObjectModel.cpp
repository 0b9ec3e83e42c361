/*
 * Runs a factory whose plans pass through a row of slots. Server records enter through
 * UpdateDomainProperties, which refreshes the slots first, then the plans, the timer and the look.
 * Player wishes go the other way: StartPlan decides whether to refuse, unlock a slot, join the
 * line or start at once, and commands carry the result. slotQueue, planController, timerBehavior
 * and selectedWorkers are the shared state, and the first of these is missing until
 * InitSpecifiedComponents has run. Bubble, graphics and taps all depend on isFull() and
 * hasResult().
 */
#include "features/production/queues/QueueFactoryObjectModel.h"
#include <stdexcept>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/economy/Modifiers.h"
#include "data/economy/Resources.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/economy/resources/PerkGameResource.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/production/PlanActions.h"
#include "features/seasons/SeasonModel.h"
#include "features/seasons/SeasonsHandler.h"
#include "foundation/Action.h"
#include "foundation/VibrationController.h"
#include "net/UserObjectData.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharacterModelBase.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/entities/ObjectTimers.h"
#include "world/renderers/ObjectBubble.h"
#include "world/renderers/StateRendererKinds.h"
#include "world/windows/ObjectNotifications.h"

namespace {
// The end of a slot's time is one more thing that the factory's window follows.
class QueueFactoryObjectTrigger : public ObjectTrigger {
public:
    using ObjectTrigger::ObjectTrigger;

protected:
    void OnHandleComplete() override { As<QueueFactoryObjectModel>(target)->CommandHandleCompleteSignal.Invoke(name); }
};

// These three classes form a chain: the behaviour creates this timer, the timer creates the
// trigger, and the trigger reports its completion through the model's signal.
class QueueFactoryObjectTimer : public ObjectTimer {
public:
    using ObjectTimer::ObjectTimer;
    Ref<AbstractCommand> GetTriggerCommand() override { return New<QueueFactoryObjectTrigger>(object(), type); }
};

class QueueFactoryObjectTimerBehavior : public ObjectTimerBehavior {
public:
    using ObjectTimerBehavior::ObjectTimerBehavior;

protected:
    Ref<BaseTimer> CreateTimer(ITriggerable* target) override { return New<QueueFactoryObjectTimer>(target); }
};
}  // namespace

QueueFactoryObjectModel::~QueueFactoryObjectModel() = default;

// Its parts

void QueueFactoryObjectModel::InitRenderer() { renderer = New<WorkObjectStateRenderer>(); }
Ref<ObjectTimerBehavior> QueueFactoryObjectModel::CreateObjectTimerBehavior() {
    return New<QueueFactoryObjectTimerBehavior>(this, userData->timerController());
}
Ref<PlanControllerBase> QueueFactoryObjectModel::CreatePlanController() {
    return New<QueueFactoryPlanController>(timerBehavior, userData);
}

void QueueFactoryObjectModel::InitSpecifiedComponents() {
    // Has to exist before AfterUpgrade, which would otherwise return before it sets up plans and
    // slots.
    slotQueue = New<SlotsQueueController>(this, userData);
    AfterUpgrade();
}

void QueueFactoryObjectModel::AfterUpgrade() {
    FarmModel::AfterUpgrade();
    // The base class can get here before the queue exists; then only its own part is done.
    if (!slotQueue) return;
    planController->InitPlans(queueAttributes().plans);
    slotQueue->InitSlots();
    // The selection is applied again to the new plans. A copy is passed because
    // UpdatePlansByWorkers assigns its parameter to this very member.
    UpdatePlansByWorkers(Workers(selectedWorkers));
}

void QueueFactoryObjectModel::ClearBehaviors() {
    FarmModel::ClearBehaviors();
    if (slotQueue) slotQueue->Clear();
}

void QueueFactoryObjectModel::ClearSpecifiedSignals() {
    FarmModel::ClearSpecifiedSignals();
    CommandHandleCompleteSignal.RemoveAll();
    SlotClickSignal.RemoveAll();
}

// The server's records

void QueueFactoryObjectModel::UpdateDomainProperties(const RawUserObjectData& record) {
    auto* own = dynamic_cast<const RawQueueFactoryUserObjectData*>(&record);
    // One error covers both a record of another type and a record without its queue part; nothing
    // has been changed at this point.
    if (!own || !own->queue_factory)
        throw std::runtime_error("QueueFactoryObjectModel. Property queue_factory must be not null");
    Prepare();
    if (!slotQueue) return;
    // The slots go first, because isStartEnabled() below asks them. The layers come last, since
    // they depend on the slots and on whether the timer runs.
    slotQueue->Update(*own->queue_factory);
    planController->UpdatePlans(0, isStartEnabled());
    timerBehavior->UpdateTime(own->queue_factory->time_left);
    UpdateWorkPlaceLayers();
    UpdateResultLayers();
}

bool QueueFactoryObjectModel::isStartEnabled() const {
    // The number of workers must match exactly: 3 selected for 2 places is refused, as is 1. A
    // negative requirement counts as 0, so an empty selection then passes.
    return static_cast<int>(selectedWorkers.size()) == std::max(0, requiredCharacterCount()) &&
           slotQueue->IsStartEnabled();
}

void QueueFactoryObjectModel::UpdatePlansByWorkers(const Workers& workers) {
    // Stored before the next line, where isStartEnabled() counts this member.
    selectedWorkers = workers;
    queuePlans()->SetSelectedWorkers(workers, isStartEnabled());
}

std::vector<int> QueueFactoryObjectModel::getSelectedWorkerIds() const {
    std::vector<int> ids;
    for (auto& worker : selectedWorkers) ids.push_back(worker->instanceId());
    return ids;
}

// Its look

GraphicStateData* QueueFactoryObjectModel::GetConstructedState() {
    auto& looks = queueAttributes();
    // The order decides, as the states overlap. A factory that is not full, with a product ready
    // and another plan at work, gets resultBusyState, though it may be busy too.
    return isFull()      ? looks.resultState
           : hasResult() ? looks.resultBusyState
           : isBusy()    ? looks.busyState
                         : looks.idleState;
}

void QueueFactoryObjectModel::UpdateWorkPlaceLayers() {
    auto& looks = queueAttributes();
    if (!isRequireWorkers() || !looks.workersConfigData) return;
    // The cast relies on InitRenderer, which creates this kind of renderer.
    auto& places = static_cast<WorkObjectStateRenderer&>(*renderer);
    if (!slotQueue->HasActiveSlot()) places.ClearWorkerCharacters();
    places.SetWorkPlaceLayerParams(looks.characterCount, looks.workersConfigData->workPlaceLayerParams);
}

Ref<WorkerGoal> QueueFactoryObjectModel::GetSpecifiedWorkerGoal() {
    auto& workers = queueAttributes().workersConfigData;
    // Works without workersConfigData as well; hide is then false.
    return New<FactoryWorkerGoal>(this, workers ? workers->animation : "", workers && workers->hide);
}

void QueueFactoryObjectModel::UpdateResultLayers() {
    // Done before the early return, so that the bubble can also go away once the last product is
    // taken.
    UpdateBubble();
    if (!isFull() && !hasResult()) return renderer->ClearDynamicLayerParams();
    renderer->SetDynamicLayerParams(slotQueue->GetDynamicLayerParams());
    DispatchChangeStateEffectSignal(true);
}

void QueueFactoryObjectModel::UpdateConstructedBubbleState() {
    if (NeedToShowConstructedBubble() || NeedToShowBuildupOrUpgradeBubble()) ShowBubble();
    else if (isConstructed()) HideBubble();
}
ObjectBubble* QueueFactoryObjectModel::CreateConstructedBubbleInstance() {
    return ObjectBubbleFactory::CreateBubbleWithIcons();
}

void QueueFactoryObjectModel::UpdateConstructedBubbleParams() {
    auto* bubble = As<ObjectBubbleWithIcons>(static_cast<ObjectBubble*>(bubbleView));
    if (!bubble) return;
    std::vector<std::string> icons;
    // One icon for each slot, not for each product: two slots with the same product give two equal
    // icons, in slot order.
    for (auto& slot : GetSlots())
        if (slot->hasResult()) icons.push_back(slot->planModel->rewardResource()->iconUrl);
    bubble->SetIconsUrls(icons).Forget();
}

// What a tap does

void QueueFactoryObjectModel::OnBubbleClick() {
    FarmModel::OnBubbleClick();
    _isClickedOnBubble = true;
}

Ref<IEntityAction> QueueFactoryObjectModel::GetMainAction() {
    // The exchange stands first so that the flag is cleared on every call. A bubble tap with a
    // product ready takes it, and the next plain tap opens the window; a bubble tap with nothing
    // ready opens the window too and leaves no flag behind.
    if (!std::exchange(_isClickedOnBubble, false) || !(isFull() || hasResult())) return GetShowWindowAction();
    VibrationController::Instance()->VibratePop();
    return GetTakeResultAction(slotQueue->GetFullSlotIndex());
}

Ref<IEntityAction> QueueFactoryObjectModel::GetShowWindowAction() {
    // A factory that requires 0 characters opens queue_farm, one that requires 2 opens
    // queue_factory.
    return New<QueueFactoryShowWindowAction>(this, userData,
                                             requiredCharacterCount() < 1 ? "queue_farm" : "queue_factory");
}

bool QueueFactoryObjectModel::internalRemovable() const {
    TellWhyItStays(*this, isBusy(), isFull() || hasResult());
    // A product that waits beside a running plan needs no test of its own, because hasResult() is
    // true only while the timer runs.
    return !timerRuns() && !isFull();
}

// Plans and slots

// Nothing is bought for what can't join the queue. A place comes first, since it lasts, then a helper, then the goods.
void QueueFactoryObjectModel::StartPlan(PlanModelBase* one) {
    auto* plan = static_cast<QueueFactoryPlanModel*>(one);
    if (!plan->alive() || isProcessing()) return;
    const bool hasRoom = slotQueue->HasFreeSlot(), joins = slotQueue->HasActiveSlot();
    // The message is for a row with nothing left to open. If one slot is still locked, the plan
    // goes on, and the unlocking below deals with it.
    if (!hasRoom && !HasLockedSlot())
        return userData->uiModel()->ShowErrorNotification(Translate("all_slots_are_busy"));
    // Only a plan that joins others has to pass the queue's own test; with no active slot the
    // workers are counted further down.
    if (joins && !slotQueue->EnqueueEnabled(plan, GetWorkingCharacters())) return;
    // A cost that is short but can be bought does not count here. A single one that is short and
    // can't be bought is enough to stop the plan.
    const auto isUnsold = [](auto& cost) { return !cost->isEnough() && !cost->canBePurchased(); };
    if (std::ranges::any_of(plan->ingredients(), isUnsold))  // it tells which
        return userData->resourcesHandler()->OpenPurchaseWindow(plan);
    // A locked slot is certain here, since the check above has returned otherwise. The references
    // keep the factory and the plan alive until the action runs.
    if (!hasRoom)
        return ExecuteInTime(
            plan, New<CustomAction>([self = Ref(this), plan = Ref(plan)] { self->slotQueue->UnlockSlot(plan); }));
    if (joins) return EnqueuePlan(plan);
    // Nothing starts with too few workers; the listeners of the signal get the plan instead.
    if (std::ssize(selectedWorkers) < requiredCharacterCount()) return OnStartPlanWithoutWorkersSignal.Invoke(plan);
    StartInTime(plan, New<QueueFactoryStartAction>(this, userData, getSelectedWorkerIds(), plan));
}

bool QueueFactoryObjectModel::CanBegin(PlanModelBase* plan) const {
    // With no active slot the plan would start at once, so the base rules apply; otherwise it
    // would join the line and the queue decides.
    if (!slotQueue->HasActiveSlot()) return FarmModel::CanBegin(plan);
    return slotQueue->EnqueueEnabled(static_cast<QueueFactoryPlanModel*>(plan), GetWorkingCharacters(), false);
}

// Tests neither room nor workers. StartPlan has done so before it calls this, and other callers
// must do the same.
void QueueFactoryObjectModel::EnqueuePlan(QueueFactoryPlanModel* plan) {
    StartInTime(plan, New<QueueFactoryEnqueueAction>(this, userData, plan));
}

void QueueFactoryObjectModel::SkipPlan(PlanModelBase* plan) {
    // Ignored unless a slot is active, as there is no running plan to skip.
    if (!isProcessing() && slotQueue->HasActiveSlot())
        New<QueueFactorySkipAction>(this, userData, static_cast<QueueFactoryPlanModel*>(plan))->Execute();
}
void QueueFactoryObjectModel::CancelPlan(int slotIndex) {
    if (!MustWait(isProcessing())) New<QueueFactoryCancelAction>(this, userData, slotIndex)->Execute();
}
void QueueFactoryObjectModel::BuySlot(QueueFactorySlotModel* slot) {
    if (!MustWait(isProcessing())) New<QueueFactoryBuySlotAction>(this, userData, slot)->Execute();
}
Ref<IEntityAction> QueueFactoryObjectModel::GetTakeResultAction(int slotIndex) {
    return isProcessing() ? Ref<IEntityAction>() : New<QueueFactoryTakeResultAction>(this, userData, slotIndex);
}

// Perks

bool QueueFactoryObjectModel::IsModifiedBy(const ModifierModel& modifier) const {
    const std::string& type = modifier.Type();
    return isConstructed() &&
           (type == ModifierType::QUEUE_FACTORY_CANCEL || type == ModifierType::QUEUE_FACTORY_CHARACTER_SLOT);
}

std::vector<Ref<PerkGameResource>> QueueFactoryObjectModel::GetSeasonPerksForObject() const {
    auto* seasons = userData->seasonsHandler();
    auto perks = seasons ? seasons->GetPerksForReminding() : std::vector<Ref<PerkGameResource>>();
    // True means the perk is dropped. A slot perk stays if it is for this libraryId, a cancel perk
    // stays for any queue factory, and a perk with another modifier or none goes.
    std::erase_if(perks, [this](auto& perk) {
        AbstractModifierData* modifier = perk->GetModifierData();
        if (auto* slots = As<QueueFactoryCharacterSlotModifierData>(modifier)) return !slots->IsForObject(libraryId());
        return !modifier || modifier->type() != ModifierType::QUEUE_FACTORY_CANCEL;
    });
    return perks;
}

SeasonModel* QueueFactoryObjectModel::GetActiveSeason() const {
    const auto perks = GetSeasonPerksForObject();
    if (perks.empty()) return nullptr;
    // The handler needs no test here: without it the list of perks is empty and the method has
    // returned. The order of activeSeasons decides, not that of the perks.
    for (auto& season : userData->seasonsHandler()->activeSeasons) {
        const auto isOfSeason = [&](auto& perk) { return perk->staticModel->seasonId == season->instanceId(); };
        if (std::ranges::any_of(perks, isOfSeason)) return season;
    }
    return nullptr;
}

// Leading the player here

Ref<IAction> QueueFactoryObjectModel::GetProductionAction(const std::vector<GameResource*>& resources) {
    // The slots are searched only when something is ready. If none of the wanted resources is
    // among the results, the base class finds the way.
    const bool isThere = (hasResult() || isFull()) && std::ranges::any_of(resources, [this](auto* one) {
                             return slotQueue->HasResourceInResult(one->instanceId());
                         });
    if (!isThere) return FarmModel::GetProductionAction(resources);
    return New<CustomAction>([self = Ref(this)] {
        self->userData->uiModel()->CloseAllWindows();
        self->ShowObjectOnMap();
    });
}

Ref<IEntityAction> QueueFactoryObjectModel::GetConstructedShowPlanAction(const GetPlan& getPlan,
                                                                         Ref<IAction>& closeAllWindowAction) {
    // A full factory gives no action and sets closeAllWindowAction instead. In the other case that
    // parameter is left as it came, and getPlan is called only then.
    if (isFull()) {
        closeAllWindowAction = New<CustomAction>([userData = userData] { userData->uiModel()->CloseAllWindows(); });
        return {};
    }
    auto action = GetShowWindowAction();
    static_cast<FarmShowWindowAction&>(*action).SetTargetPlan(getPlan());
    return action;
}
