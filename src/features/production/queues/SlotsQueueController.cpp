/*
 * Keeps a row of production places in step with the server's reply and answers questions about it.
 * InitSlots builds or reprices the places from the object's cost list and must run before Update,
 * which only fills places that exist: it assigns plans, unlocks places and flags the next one to
 * buy. What a place can do then follows from its unlocked flag, its plan and its position relative
 * to activeSlotIndex. Purchases go through ResourcesHandler, which gets either the slot itself or
 * a ConfirmUnlockSlotModel, and their ConfirmAction ends in BuySlot on the object model.
 */
#include "features/production/queues/SlotsQueueController.h"
#include <fmt/format.h>
#include <stdexcept>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/economy/Resources.h"
#include "data/library/Library.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/production/queues/QueueFactoryObjectModel.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "net/UserObjectData.h"
#include "ui/lists/BaseRenderableItem.h"
#include "world/characters/work/WorkersController.h"
#include "world/locations/ILocationHandler.h"

// One slot

QueueFactorySlotModel::QueueFactorySlotModel(SlotsQueueController* controller, int index,
                                             std::vector<Ref<CostModel>> costModels)
    : index(index), costModels(std::move(costModels)), controller(controller) {}
QueueFactorySlotModel::~QueueFactorySlotModel() = default;

void QueueFactorySlotModel::Update(QueueFactoryPlanModel* plan, int activeIndex) {
    planModel = plan;
    // Being listed in the reply is what opens a place. Nothing here locks it again, and places
    // past the end of the list are not updated.
    unlocked = true;
    active = index == activeIndex;
    // Reads planModel, so it has to follow the assignment above.
    UpdateResultState(activeIndex);
}

void QueueFactorySlotModel::UpdateResultState(int activeIndex) {
    // Places are worked in order, so plans before the active one are done. With activeIndex 2,
    // plans at 0 and 1 have results, 2 is at work and 3 waits; with -1 every plan counts as
    // finished.
    _hasResult = planModel && (activeIndex == -1 || index < activeIndex);
}
void QueueFactorySlotModel::Unlock() { controller->userData->resourcesHandler()->Purchase(this, false); }
void QueueFactorySlotModel::Discard() {
    // The place at work is left alone; for the others the object model gets the index.
    if (!active) controller->objectModel->CancelPlan(index);
}
void QueueFactorySlotModel::SlotClickHandler() {
    // A tap counts only on an unlocked place without a plan.
    if (CanBeEngaged()) controller->objectModel->SlotClickSignal.Invoke();
}

void QueueFactorySlotModel::TakeResult() {
    if (auto action = controller->objectModel->GetTakeResultAction(index)) action->Execute();
}

std::string QueueFactorySlotModel::descriptionText() const { return Translate("ui_queue_factory_confirm_unlock_slot"); }
std::string QueueFactorySlotModel::confirmButtonDescription() const {
    return Translate(confirmAmount() ? "ui_button_confirm_buy_for" : "ui_button_buy");
}
std::vector<std::string> QueueFactorySlotModel::iconUrls() const { return {controller->GetLockedSlotImageUrl()}; }
int QueueFactorySlotModel::confirmAmount() const { return ResourcesHandler::GetPremiumAmountFromCosts(confirmCosts()); }
// The server opens the next place, and that is another one when an earlier purchase is answered.
std::vector<Ref<CostModel>> QueueFactorySlotModel::confirmCosts() const {
    return isLocked() ? costModels : std::vector<Ref<CostModel>>();
}

void QueueFactorySlotModel::ConfirmAction() {
    OnBuySlotCompleteSignal.RemoveAll();  // a plan that waited for an earlier, refused purchase
    controller->objectModel->BuySlot(this);
}

std::string QueueFactorySlotModel::ItemTemplate(const std::string& itemType) {
    return itemType == "queue-factory-slot-item" ? "Prefabs/Items/QueueFactory/QueueFactorySlotItem" : "";
}

std::string ConfirmUnlockSlotModel::descriptionText() const {
    return Translate("ui_queue_factory_confirm_unlock_slot_before_start");
}

void ConfirmUnlockSlotModel::ConfirmAction() {
    // Must come before the Add below: the slot's ConfirmAction empties the signal, so a handler
    // added earlier would be lost. The plan therefore starts only if the signal fires after this
    // call has returned.
    slotModel->ConfirmAction();
    // The handler has its own Ref to the plan, so it does not depend on this confirmation model
    // staying alive.
    slotModel->OnBuySlotCompleteSignal.Add(controller, [plan = plan] { plan->StartPlan(); }, 0, true);
}

// The row

SlotsQueueController::~SlotsQueueController() = default;

void SlotsQueueController::InitSlots() {
    // Engaged returns a copy of the list, but its Refs point to the same slots, so the new plan
    // reaches the row. If no plan with that id is found, the slot keeps its old one.
    for (auto& slot : Engaged()) {  // the plans have been made anew
        PlanModelBase* plan = objectModel->planController->GetPlanByPlanId(slot->planModel->libraryId());
        if (plan) slot->planModel = static_cast<QueueFactoryPlanModel*>(plan);
    }
    auto& costs = objectModel->queueAttributes().slotCosts;
    try {
        for (size_t i = 0; i < costs.size(); ++i) {
            // The price is made before the slot is touched. A failure at index 2 leaves places 0
            // and 1 repriced and any existing ones from 2 on as they were.
            auto price = userData->resourcesHandler()->CreateCostModels(costs[i], CostTarget::QUEUE_FACTORY_SLOT);
            if (i < slotModels.size()) slotModels[i]->costModels = std::move(price);  // an upgrade changes it
            else slotModels.push_back(New<QueueFactorySlotModel>(this, static_cast<int>(i), std::move(price)));
        }
    } catch (const std::exception& fault) {  // a place without a sound price ends the row
        Logger::LogError(fmt::format("[queue] object {}: {}", objectModel->libraryId(), fault.what()));
    }
}

void SlotsQueueController::Update(const RawQueueFactoryResponse& data) {
    // A missing active_slot becomes -1, which matches no index.
    activeSlotIndex = data.active_slot.value_or(-1);
    // Both lists are matched by index, and an id below 1 means an empty place. With slots {12, 0},
    // four models and no active_slot, place 0 holds the finished plan 12, place 1 is free, place 2
    // is the next to buy and place 3 stays locked.
    const size_t count = std::min(data.slots.size(), slotModels.size());
    for (size_t i = 0; i < count; ++i)
        slotModels[i]->Update(
            static_cast<QueueFactoryPlanModel*>(
                data.slots[i] < 1 ? nullptr : objectModel->planController->GetPlanByPlanId(data.slots[i])),
            activeSlotIndex);
    // When the reply covers the whole row there is nothing left to buy, and this index would run
    // past the end.
    if (count < slotModels.size()) slotModels[count]->buyAvailable = true;
}

void SlotsQueueController::Clear() {
    // Others can still hold a Ref to a slot, as ConfirmUnlockSlotModel does, so each slot lets go
    // of its plan before the row is emptied.
    for (auto& slot : slotModels) slot->Clear();
    slotModels.clear();
}

SlotsQueueController::Slots SlotsQueueController::Engaged() const {
    // Stops at the first place without a plan: plans at 0, 1 and 3 give only 0 and 1. Without a
    // gap the whole row comes back.
    return Slots(slotModels.begin(),
                 std::ranges::find(slotModels, nullptr, [](auto& slot) { return slot->planModel.get(); }));
}

bool SlotsQueueController::HasEngagedSlot() const {
    // Scans the whole row, so a plan behind a gap counts here, unlike in Engaged.
    return std::ranges::any_of(slotModels, [](auto& slot) { return slot->planModel.get(); });
}
QueueFactorySlotModel* SlotsQueueController::GetSlot(int index) const {
    return index >= 0 && index < static_cast<int>(slotModels.size()) ? slotModels[static_cast<size_t>(index)].get()
                                                                     : nullptr;
}
int SlotsQueueController::GetFreeSlotCount() const {
    return static_cast<int>(std::ranges::count_if(slotModels, [](auto& slot) { return slot->CanBeEngaged(); }));
}
int SlotsQueueController::GetUnlockedSlotCount() const {
    return static_cast<int>(std::ranges::count_if(slotModels, [](auto& slot) { return slot->unlocked; }));
}

QueueFactorySlotModel* SlotsQueueController::GetLockedSlot() const {
    auto found = std::ranges::find_if(slotModels, [](auto& slot) { return slot->isLocked(); });
    return found == slotModels.end() ? nullptr : found->get();
}

QueueFactorySlotModel* SlotsQueueController::GetLastEngagedSlot() const {
    const Slots engaged = Engaged();
    return engaged.empty() ? nullptr : engaged.back().get();
}

int SlotsQueueController::GetFullSlotIndex() const {
    for (auto& slot : Engaged())
        if (slot->hasResult()) return slot->index;
    // 0 stands both for the first place and for no finished place.
    return 0;
}

SlotsQueueController::Slots SlotsQueueController::GetSlots() const {
    Slots shown;
    for (auto& slot : slotModels)
        if (slot->unlocked) shown.push_back(slot);
    bool hasLocked = false;
    // Locked places fill up the last row of five, and at least one is taken if there is any. 3
    // unlocked places are topped up to 5, while 5 unlocked ones lead to 10, because the first
    // locked place is added even to a full row.
    for (auto& slot : slotModels)
        if (slot->isLocked() && !(hasLocked && shown.size() % 5 == 0)) {
            shown.push_back(slot);
            hasLocked = true;
        }
    return shown;
}

bool SlotsQueueController::HasResourceInResult(int resourceId) const {
    // Looks at plans, finished or not: one that waits or is at work counts as well.
    return std::ranges::any_of(Engaged(),
                               [=](auto& slot) { return slot->planModel->reward()->resourceId() == resourceId; });
}

std::vector<int> SlotsQueueController::FilledWithResourceIds() const {
    std::vector<int> ids;
    // Keeps the order and drops repeats: finished rewards 7, 7 and 9 give 7, 9.
    for (auto& slot : Engaged())
        if (const int id = slot->planModel->reward()->resourceId(); slot->hasResult() && !std::ranges::count(ids, id))
            ids.push_back(id);
    return ids;
}

std::vector<std::optional<AtlasParams>> SlotsQueueController::GetDynamicLayerParams() const {
    std::vector<std::optional<AtlasParams>> params;
    // One entry for each finished place, so equal rewards repeat here, unlike in
    // FilledWithResourceIds.
    for (auto& slot : Engaged())
        if (slot->hasResult()) params.emplace_back(slot->planModel->rewardResource()->atlasParams());
    return params;
}

std::string SlotsQueueController::GetLockedSlotImageUrl() const {
    return Library::Instance().GetFileUrl(objectModel->queueAttributes().lockedSlotImageId);
}

// Whoever joins a queue at work must stay until all of it is done.
bool SlotsQueueController::EnqueueEnabled(QueueFactoryPlanModel* plan, const PlanModelBase::Workers& workers,
                                          bool withNotify) const {
    if (!HasActiveSlot()) return false;
    auto* controller = userData->locationHandler()->workerController();
    // Adds the new plan's time to that of each place with a plan: 60 joining 30 and 45 gives 135.
    int workTime = plan->cycleTime();
    for (auto& slot : slotModels)
        if (slot->planModel) workTime += slot->planModel->cycleTime();
    // Without workers or a controller there is nobody to check, and the plan may join.
    return workers.empty() || !controller ||
           controller->IsCharactersCanStartWork(workers, static_cast<float>(workTime), withNotify);
}

void SlotsQueueController::UnlockSlot(QueueFactoryPlanModel* plan) {
    auto* slot = GetLockedSlot();
    if (!slot) return Logger::LogError("[queue factory]. Locked slot not found");
    userData->resourcesHandler()->Purchase(New<ConfirmUnlockSlotModel>(this, slot, plan), false);
}
