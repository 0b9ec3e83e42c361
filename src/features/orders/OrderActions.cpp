/*
 * Turns operations on order boards and order sets into window models and commands. An action on
 * one slot keeps that slot's index; AfterExecute builds the matching command and passes it to
 * Send, for deliveries together with the order's costs. Skip actions take their timer and price
 * from the cooling order in the slot, looked up anew at each call, or from the set itself. Skips
 * and the use of a set are also reported to analytics.
 */
#include "features/orders/OrderActions.h"
#include "app/base/IUserData.h"
#include "features/orders/OrderCommands.h"
#include "features/orders/OrderModel.h"
#include "features/orders/OrderSetModel.h"
#include "features/orders/OrderWindowModels.h"
#include "features/orders/PhaseOrderboardModel.h"
#include "services/analytics/AnalyticsHandler.h"

Ref<WindowBaseModel> OrderboardLayout::CreateWindowModel(OrderboardModel* board) const {
    return New<OrderWindowModel>(board, GetWindowType());
}
Ref<WindowBaseModel> OrderboardShowWindowAction::CreateWindowParameters() {
    // The cast is to a reference, so a target of another type throws std::bad_cast instead of
    // giving null.
    auto& board = dynamic_cast<OrderboardModel&>(*target);
    return board.layout()->CreateWindowModel(&board);
}
Ref<WindowBaseModel> PhaseOrderboardShowWindowAction::CreateWindowParameters() {
    return New<PhaseOrderboardWindowModel>(&dynamic_cast<PhaseOrderboardModel&>(*target));
}

// The bonus comes after the rewards have been seen.
static std::vector<Ref<CostModel>> CostsOf(BaseOrderboardModel* board, int slotIndex) {
    // The slot index is compared with each order's own index(), not with its position in the list.
    // A slot without an order gives an empty list of costs.
    for (auto& order : board->orderController()->orders())
        if (order->index() == slotIndex) return order->costs();
    return {};
}

static OrderCompleteCommand* WithBonus(BaseOrderboardModel* board, OrderCompleteCommand* command) {
    // Connected before the command is sent, so the board already listens when the command invokes
    // the signal after the reward window.
    command->bonusSignal.Add(board, &BaseOrderboardModel::BonusProcess, 0, true);
    return command;
}

OrderCompleteAction::OrderCompleteAction(OrderboardModel* target, IUserData* userData, int slotIndex,
                                         Vec2 notificationPosition)
    : AbstractObjectAction(target, userData), slotIndex(slotIndex), notificationPosition(notificationPosition) {
    soundType = "complete";
}
void OrderCompleteAction::AfterExecute() {
    auto* board = As<BaseOrderboardModel>(target);
    Send(WithBonus(board, New<OrderCompleteCommand>(board, slotIndex, notificationPosition)),
         CostsOf(board, slotIndex));
}

PhaseOrderCompleteAction::PhaseOrderCompleteAction(PhaseOrderboardModel* target, IUserData* userData, int slotIndex,
                                                   Vec2 interfacePoint)
    : AbstractObjectAction(target, userData), slotIndex(slotIndex), interfacePoint(interfacePoint) {
    soundType = "complete";
}
void PhaseOrderCompleteAction::AfterExecute() {
    auto* board = As<BaseOrderboardModel>(target);
    // Differs from the plain delivery in the command's class, which looks for the bonus under
    // another name.
    Send(WithBonus(board, New<PhaseOrderCompleteCommand>(board, slotIndex, interfacePoint)), CostsOf(board, slotIndex));
}

// Finds the timer of the order in this slot, but only while that order is cooling down. Otherwise
// it gives null, which TimerOf and SkipPriceOf turn into no timer and a price of 0.
static TimerBehavior* CooldownOf(ObjectModel* board, int slotIndex) {
    for (auto& order : As<BaseOrderboardModel>(board)->orderController()->orders())
        if (order->index() == slotIndex && order->isCooldownState()) return order->timerBehavior();
    return nullptr;
}
static BaseTimer* TimerOf(TimerBehavior* wait) { return wait ? wait->GetTimer() : nullptr; }
static int SkipPriceOf(TimerBehavior* wait) { return wait ? wait->GetSkipPrice() : 0; }

OrderSkipAction::OrderSkipAction(OrderboardModel* target, IUserData* userData, int slotIndex)
    : AbstractObjectSkipAction(target, userData), slotIndex(slotIndex) {}
BaseTimer* OrderSkipAction::wait() const { return TimerOf(CooldownOf(target, slotIndex)); }
// Nothing is cached: each call searches the slot again, so the amount follows the timer's current
// skip price.
int OrderSkipAction::confirmAmount() const { return SkipPriceOf(CooldownOf(target, slotIndex)); }
Signal<>* OrderSkipAction::skipCompleteSignal() const { return &As<BaseOrderboardModel>(target)->skipCompleteSignal; }

void OrderSkipAction::AfterExecute() {
    Send(New<OrderSkipCommand>(As<BaseOrderboardModel>(target), slotIndex));
    Analytics().SkipCooldown(target->libraryId(), confirmAmount());
}

PhaseOrderSkipAction::PhaseOrderSkipAction(PhaseOrderboardModel* target, IUserData* userData, int slotIndex)
    : AbstractObjectSkipAction(target, userData), slotIndex(slotIndex) {}
BaseTimer* PhaseOrderSkipAction::wait() const { return TimerOf(CooldownOf(target, slotIndex)); }
int PhaseOrderSkipAction::confirmAmount() const { return SkipPriceOf(CooldownOf(target, slotIndex)); }

void PhaseOrderSkipAction::AfterExecute() {
    // Phase boards have no skip command of their own; the shared one works on the base board
    // model.
    Send(New<OrderSkipCommand>(As<BaseOrderboardModel>(target), slotIndex));
    Analytics().SkipCooldown(target->libraryId(), confirmAmount());
}

void OrderCancelAction::AfterExecute() {
    Send(New<OrderCancelCommand>(&dynamic_cast<BaseOrderboardModel&>(*target), slotIndex));
}

// Order sets

Ref<WindowBaseModel> OrderSetShowWindowAction::CreateWindowParameters() {
    return New<OrderSetWindowModel>(target.get());
}
// This command needs only the instance id, so the target is not cast to a set.
void OrderSetCompleteAction::AfterExecute() { Send(New<OrderSetCompleteCommand>(target->instanceId())); }

// A set has one timer and one price for the whole, hence no slot to search as on the boards.
BaseTimer* OrderSetSkipAction::wait() const { return As<OrderSetObjectModel>(target)->GetTimer(); }
int OrderSetSkipAction::confirmAmount() const { return As<OrderSetObjectModel>(target)->skipPrice(); }

void OrderSetSkipAction::AfterExecute() {
    Send(New<OrderSetSkip>(As<OrderSetObjectModel>(target)));
    Analytics().SkipCooldown(target->libraryId(), confirmAmount());
}

OrderSetUseAction::OrderSetUseAction(OrderSetObjectModel* target, IUserData* userData, std::vector<CostData> useCosts)
    : ObjectUseAction(target, userData, std::move(useCosts)) {}

void OrderSetUseAction::SendUseCommand() {
    auto* set = As<OrderSetObjectModel>(target);
    // The counts are read before the command is sent, so nothing it does to the set can change the
    // reported figures.
    Analytics().OrderSetGetBonus(set->libraryId(), set->completeOrdersCount, set->ordersCount);
    Send(New<OrderSetUseCommand>(target));
}
