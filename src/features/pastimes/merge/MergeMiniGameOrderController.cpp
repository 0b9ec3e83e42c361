/*
 * Keeps the mini game's orders in step with the raw data and sends off those the player hands in.
 * Update stores the data and merges it into the order models by index, unless a response is being
 * processed; the stored data then waits for a call to UpdateOrders. Init must come first, since
 * the timer and the owner are used without a check. CompleteOrder only sends a command, and
 * OnOrderComplete is what marks an order done.
 */
#include "features/pastimes/merge/MergeMiniGameOrderController.h"
#include "app/base/IUserData.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/pastimes/merge/MergeCommands.h"
#include "features/pastimes/merge/MergeMiniGameModel.h"
#include "foundation/VibrationController.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/lists/BaseRenderableItem.h"

static constexpr int secretOrderIndex = 2;

MergeMiniGameOrderModel::MergeMiniGameOrderModel(const RawMergeMiniGameOrderData& record,
                                                 MergeMiniGameModel* objectModel)
    : objectModel(objectModel) {
    Update(record);
}

bool MergeMiniGameOrderModel::isHidden() const {
    // Only index 2 can be hidden, and only in the cooldown: with orders 0, 1 and 2, the first two
    // show their chips through the pause and the third waits for its end.
    return index == secretOrderIndex && objectModel->isOrdersInCooldown();
}
int MergeMiniGameOrderModel::amountOfUserResource() const { return objectModel->GetAmountOfResourceById(resourceId); }
std::vector<Ref<GameResource>> MergeMiniGameOrderModel::GetChipSet() const {
    return objectModel->GetSetContainsResourceId(resourceId);
}

std::string MergeMiniGameOrderModel::resourceIconUrl() const {
    GameResource* resource = objectModel->userData->resourcesHandler()->GetResource(resourceId);
    return resource ? resource->iconUrl() : "";
}

void MergeMiniGameOrderModel::Update(const RawMergeMiniGameOrderData& record) {
    index = record.index;
    resourceId = record.resource_id;
    resourceAmount = record.resource_amount;
    completed = record.completed;
}

void MergeMiniGameOrderModel::CompleteOrder() {
    VibrationController::Instance()->VibratePeek();
    objectModel->CompleteOrder(this);
}

void MergeMiniGameOrderModel::Complete() {
    // The flag goes first because listeners read it while onUpdate runs: MergeOrderItem redraws
    // from isCompleted.
    completed = 1;
    onUpdate.Invoke();
}

std::string MergeMiniGameOrderModel::ItemTemplate(const std::string& itemType) {
    if (itemType == ORDER_ITEM) return "Prefabs/Windows/MergeMiniGame/MergeOrderItem";
    return itemType == NEXT_ORDER_ITEM ? "Prefabs/Windows/MergeMiniGame/MergeNextOrderItem" : "";
}

// All of them

void MergeMiniGameOrderController::Init(MergeMiniGameModel* owner, IUserData* hub) {
    objectModel = owner;
    userData = hub;
    timerBehavior = New<MergeMiniGameOrdersTimeBehavior>(owner, hub->timerController());
}

bool MergeMiniGameOrderController::isCooldown() const { return timerBehavior->running(); }
BaseTimer* MergeMiniGameOrderController::GetTimer() const { return timerBehavior->GetTimer(); }
void MergeMiniGameOrderController::Clear() { timerBehavior->Clear(); }

int MergeMiniGameOrderController::completedCount() const {
    return static_cast<int>(std::ranges::count_if(_orders, [](auto& order) { return order->isCompleted(); }));
}

bool MergeMiniGameOrderController::IsResourceReadyToOrder(int resourceId) const {
    // Says only that an open, visible order wants this chip; the amount on the field is not
    // compared.
    return std::ranges::any_of(_orders, [=](auto& order) {
        return order->resourceId == resourceId && !order->isCompleted() && !order->isHidden();
    });
}

void MergeMiniGameOrderController::Update(const RawMergeMiniGameData& value) {
    data = value;
    if (!objectModel->isResponseProcessing()) UpdateOrders();
}

void MergeMiniGameOrderController::UpdateOrders() {
    // Empty data keeps the orders already known; emptying the list is left to ClearOrders.
    if (data.orders.empty()) return;
    auto indexOf = [](auto& order) { return order->index; };
    for (auto& record : data.orders) {
        const auto known = std::ranges::find(_orders, record.index, indexOf);
        // A known order is changed in place, so items bound to it keep a live model. With 0 and 1
        // known and records 1 and 2 coming in, 1 is overwritten and 2 is added.
        if (known != _orders.end()) (*known)->Update(record);
        else _orders.push_back(New<MergeMiniGameOrderModel>(record, objectModel));
    }
    // New orders are appended as their records come, so the list has to be sorted to run by index.
    std::ranges::sort(_orders, {}, indexOf);
}

void MergeMiniGameOrderController::UpdateTimer() {
    if (!data.orders.empty() && !objectModel->isResponseProcessing()) timerBehavior->UpdateTime(data.time_left);
}

void MergeMiniGameOrderController::CompleteOrder(MergeMiniGameOrderModel* order) {
    userData->SendCommand(New<MergeMiniGameCompleteOrderCommand>(this, objectModel, order));
}

void MergeMiniGameOrderController::OnOrderComplete(MergeMiniGameOrderModel* order) {
    order->Complete();
    objectModel->OnOrderComplete();
    // The order just completed is already counted here, so with three orders the event goes out on
    // the third.
    if (completedCount() == std::ssize(_orders)) Analytics().MergeMiniGameOrderCompleted(objectModel->libraryId());
}
