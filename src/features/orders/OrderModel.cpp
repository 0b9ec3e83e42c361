/*
 * Runs the slots of an orderboard, where a slot holds either an order with costs and rewards or a
 * timer for the next one. Server data enters through OrderController::UpdateSlots, which hands
 * each record to the OrderModel of that index; the model rebuilds its costs, works out its
 * readiness, notifies the board and redraws its cards. Between updates, a change in an amount
 * takes the same readiness path. Player choices go the other way, from the Handle methods through
 * signals to the controller and on to its listeners.
 */
#include "features/orders/OrderModel.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/orders/OrderCommands.h"
#include "features/orders/OrderItems.h"
#include "features/orders/OrderboardModel.h"
#include "features/orders/OrderboardQuickAccessItem.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "foundation/VibrationController.h"
#include "net/UserObjectData.h"

namespace {
class OrderTimer : public BaseTimer {
public:
    OrderTimer(BaseOrderboardModel* board, int slotIndex) : BaseTimer(board), board(board), slotIndex(slotIndex) {
        type = TimerType::TYPE_ORDER;
    }
    std::string id() const override {
        // The slot index keeps the timers of one board apart: board 12, slot 3 gives "12_3_"
        // followed by the type.
        return std::to_string(board->instanceId()) + "_" + std::to_string(slotIndex) + "_" + type;
    }
    Ref<AbstractCommand> GetTriggerCommand() override { return New<OrderTriggerCommand>(board, slotIndex); }

private:
    BaseOrderboardModel* const board;
    const int slotIndex;
};
}  // namespace

OrderTimerBehavior::OrderTimerBehavior(BaseOrderboardModel* orderboard, int slotIndex, TimerController* timerController)
    : TimerBehavior(orderboard, timerController), slotIndex(slotIndex), orderboard(orderboard) {}
Ref<BaseTimer> OrderTimerBehavior::CreateTimer(ITriggerable*) { return New<OrderTimer>(orderboard, slotIndex); }

// An order

OrderModel::OrderModel(int index, IUserData* userData, BaseOrderboardModel* orderboardModel, UpgradeLabel upgradeData)
    : _index(index),
      userData(userData),
      orderboardModel(orderboardModel),
      upgradeData(upgradeData),
      _timerBehavior(New<OrderTimerBehavior>(orderboardModel, index, userData->timerController())) {}
OrderModel::~OrderModel() = default;
void OrderModel::Clear() {
    _timerBehavior->Clear();
    _isReadyToComplete = false;
    ClearCosts();
}

void OrderModel::Update(const RawSlotLocationData& data, int upgradeIndex) {
    // UpdateSlots picks the model by this same index, so a mismatch means a wrong caller, and it
    // throws before any state has changed.
    if (data.index != _index)
        throw std::invalid_argument("OrderModel update data index " + std::to_string(data.index) +
                                    " isn't equal model index");
    _upgradeIndex = upgradeIndex;
    // Taken before readiness is worked out again, so that isMustNotify compares old with new:
    // false then true notifies, true then true stays quiet.
    wasReadyToComplete = _isReadyToComplete;
    difficulty = data.difficulty.value_or(0);
    _timerBehavior->UpdateTime(data.time_left);
    // The presence of a time is what counts, not its value: a time_left of 0 still puts the slot
    // in cooldown.
    _isCooldownState = data.time_left.has_value();
    if (isActiveState()) UpdateCosts(data);
    else ClearCosts();
    UpdateCompleteReadiness();
    UpdateViews();
}

void OrderModel::UpdateCosts(const RawSlotLocationData& data) {
    // The old costs must lose their listener before the list is replaced, or one that is still
    // held elsewhere would go on calling this model.
    ClearCosts();
    auto* resources = userData->resourcesHandler();
    _costs = resources->CreateCostModels(CostData::CreateCosts(data.costs), CostTarget::ORDERBOARD_ORDER);
    for (auto& cost : _costs) cost->changeAmountSignal().Add(this, &OrderModel::OnChangeAmount);
    _rewards = resources->CreateCostModels(CostData::CreateRewards(data.rewards), "");
}

void OrderModel::ClearCosts() {
    for (auto& cost : std::exchange(_costs, {})) cost->changeAmountSignal().Remove(this, &OrderModel::OnChangeAmount);
}

void OrderModel::UpdateCompleteReadiness() {
    _isReadyToComplete = isActiveState() && userData->resourcesHandler()->CheckCostModels(_costs);
    if (isMustNotify()) Notify();
}

void OrderModel::Notify() {
    auto* preferences = userData->userPreferences();
    // Leaving here keeps wasReadyToComplete false, so the next change of an amount tries again
    // while the order is still ready.
    if (!preferences || !preferences->orderNotificationEnabled || orderboardModel->isUnderConstruction()) return;
    // Stops a repeat: if the amount drops and rises again, no second notice comes until an Update
    // has taken a not ready state into this flag.
    wasReadyToComplete = true;
    orderboardModel->NotifyReadyToComplete();
}

void OrderModel::OnChangeAmount(int) {
    UpdateCompleteReadiness();
    orderboardModel->UpdateBubble();
    orderboardModel->UpdateNotification();
    _changeAmountSignal.Invoke();
}

int OrderModel::customer() const {
    int sum = 0;
    // A sum, so the same costs give the same number in whatever order they come: id 5 with a delta
    // of 2 gives 5 + 62 = 67, and id 7 with 1 adds 38, making 105. Without costs it is 0.
    for (auto& cost : _costs) sum += cost->resourceId() + 31 * cost->GetAbsoluteDelta();
    return sum;
}

// The player's choices, one at a time

bool OrderModel::isWaiting() const { return IsInUse(this); }

void OrderModel::HandleComplete(Vec2 notificationPosition) {
    if (isWaiting()) return;
    // Not ready is no error: the order passes itself as the IPurchaseResource, which supplies the
    // costs and the description.
    if (!_isReadyToComplete) return userData->resourcesHandler()->OpenPurchaseWindow(this);
    completeSignal.Invoke(_index, notificationPosition);
    UnselectOrderItem();
}

void OrderModel::HandleSkip() {
    if (!isWaiting() && _timerBehavior->GetTimer()->canSkip()) skipSignal.Invoke(_index);
}

void OrderModel::HandleCancel() {
    if (isWaiting()) return;
    cancelSignal.Invoke(_index);
    UnselectOrderItem();
}

std::string OrderModel::purchaseDescription() const { return Translate("ui_buy_resource_order"); }
std::string OrderModel::iconUrl() const { return orderboardModel->iconUrl(); }

// Its views

void OrderModel::UpdateViews() {
    // The views are weak, so a card that was never made or is gone is passed over. phaseOrderItem
    // is left out here and is drawn by UpdateWaiting.
    for (BaseRenderableItem* item :
         {static_cast<BaseRenderableItem*>(orderItem), static_cast<BaseRenderableItem*>(orderInfoItem)})
        if (item) item->DrawItem();
}

void OrderModel::UpdateWaiting() {
    UpdateViews();
    if (phaseOrderItem) phaseOrderItem->DrawItem();  // else its window draws it
}

void OrderModel::SetEnabled(bool value) {
    for (BaseRenderableItem* item :
         {static_cast<BaseRenderableItem*>(orderItem), static_cast<BaseRenderableItem*>(orderInfoItem)})
        if (item) item->SetHitAreaEnabled(value);
}

void OrderModel::UnselectOrderItem() {
    if (auto* item = As<OrderItem>(static_cast<BaseRenderableItem*>(orderItem))) item->SetUnselectedView();
}

BaseRenderableItem* OrderModel::Render(const std::string& itemType) {
    auto make = [this](const char* path) {
        auto* item = PrefabUtil::GetPrefabInstance<BaseRenderableItem>(path);
        item->Init(this);
        return item;
    };
    if (itemType == "order-item") orderItem = make("Prefabs/Controls/Item/Orderboard/OrderItem");
    else if (itemType == "phase-order-item") phaseOrderItem = make("Prefabs/Controls/Item/Orderboard/PhaseOrderItem");
    else if (itemType == "order-info-item") {
        // The info card is made once and handed out again until its node is doomed; the other two
        // types get a new instance at each call.
        if (!orderInfoItem || orderInfoItem->node->doomed())
            orderInfoItem = make("Prefabs/Items/Orderboard/OrderInfoItem");
        return orderInfoItem;
    } else return nullptr;
    return itemType == "order-item" ? orderItem : phaseOrderItem;
}

BaseRenderableItem* OrderModel::ReRender(const std::string& itemType, BaseRenderableItem* item) {
    if (itemType != "phase-order-item") return nullptr;
    // A recycled card is pointed at this order; a card of another class makes the reference cast
    // throw std::bad_cast.
    dynamic_cast<PhaseOrderItem&>(*item).Init(this);
    phaseOrderItem = item;
    return item;
}

std::string OrderModel::GetViewType(const std::string& itemType) {
    return itemType == "phase-order-item" ? "PhaseOrderItem" : "";
}

// The slots

void OrderController::InitSlots(const std::vector<UpgradeLabel>& lockSlotList) {
    _orders.clear();
    for (const UpgradeLabel& label : lockSlotList) {
        // The index is the position in _orders, which UpdateSlots relies on. _objectModel is read
        // here, so SetObjectModel has to come before InitSlots.
        auto order = New<OrderModel>(static_cast<int>(_orders.size()), _userData, _objectModel, label);
        order->completeSignal.Add(this, &OrderController::OnComplete);
        order->skipSignal.Add(this, &OrderController::OnSkip);
        order->cancelSignal.Add(this, &OrderController::OnCancel);
        _orders.push_back(order);
    }
}

void OrderController::UpdateSlots(const std::vector<RawSlotLocationData>& slots, int upgradeIndex) {
    for (auto& slot : slots) {
        // Checked before the cast to size_t, where -1 would turn into a huge index. With three
        // slots, 0 to 2 pass; 3 is logged and skipped, and the rest of the reply still applies.
        if (slot.index < 0 || slot.index >= static_cast<int>(_orders.size())) {
            Logger::LogWarn("[orderboard] update slot " + std::to_string(slot.index) + " does not exist");
            continue;
        }
        _orders[static_cast<size_t>(slot.index)]->Update(slot, upgradeIndex);
    }
    // A reply may tell of one slot only.
    const auto count = std::ranges::count_if(_orders, [](auto& order) { return order->isActiveState(); });
    ActiveSlotsCount = static_cast<int>(count);
}

bool OrderController::hasReadyToCompleteOrder() const {
    return std::ranges::any_of(_orders, [](auto& order) { return order->isReadyToComplete(); });
}
void OrderController::SetEnabled(bool value) {
    for (auto& order : _orders) order->SetEnabled(value);
}
void OrderController::Clear() {
    for (auto& order : _orders) order->Clear();
}

void OrderController::OnComplete(int slotIndex, Vec2 notificationPosition) {
    VibrationController::Instance()->VibratePeek();
    listeners.complete(slotIndex, notificationPosition);
}
