/*
 * Builds the requests for order boards and order sets and applies their replies. Slot commands
 * send the board's ids with the slot index and mark the slot's order as used. A delivery splits
 * the bonus from the rewards in UpdateResources, queues its reward window behind those of earlier
 * deliveries, and invokes bonusSignal once the window is closed. The queue's tail is kept on the
 * board, so separate commands share it. Some commands also edit the board's block of a reply
 * before the base class processes it.
 */
#include "features/orders/OrderCommands.h"
#include "app/base/IUserData.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/orders/OrderModel.h"
#include "features/orders/OrderSetModel.h"
#include "features/orders/OrderboardModel.h"
#include "net/AppliedCostData.h"
#include "net/CommandTypes.h"
#include "net/UserObjectData.h"
#include "ui/windows/WindowBaseModel.h"

static Value::Map SlotOf(BaseOrderboardModel* board, int slotIndex) {
    return {{"user_object_id", board->instanceId()}, {"library_id", board->libraryId()}, {"slot_index", slotIndex}};
}

OrderCommand::OrderCommand(std::string name, BaseOrderboardModel* target, int slotIndex)
    : BaseCommand(std::move(name), SlotOf(target, slotIndex)), target(target) {
    // Every order whose index matches is used; for an empty slot the command is still built, just
    // without one.
    for (auto& order : target->orderController()->orders())
        if (order->index() == slotIndex) Use(order);
}
// Defined here because the header only forward-declares the board, while destroying the Ref may
// need its full type.
OrderCommand::~OrderCommand() = default;

void OrderCommand::UpdateResources(AppliedCostData* appliedCosts) {
    // Gains go through the loot filter into a loot window; what was paid is applied directly.
    userData->ProcessDropWindowLoot(ResourcesHandler::FilterResourcesForLoot(appliedCosts->positiveCosts), "");
    userData->UpdateResourceCosts(appliedCosts->negativeCosts);
}

OrderCancelCommand::OrderCancelCommand(BaseOrderboardModel* target, int slotIndex)
    : OrderCommand(CommonCommandTypes::ORDER_CANCEL, target, slotIndex) {}
OrderSkipCommand::OrderSkipCommand(BaseOrderboardModel* target, int slotIndex)
    : OrderCommand(CommonCommandTypes::ORDER_SKIP, target, slotIndex) {}

// A delivery

OrderCompleteCommand::OrderCompleteCommand(BaseOrderboardModel* target, int slotIndex, Vec2 notificationPosition)
    : OrderCommand(CommonCommandTypes::ORDER_COMPLETE, target, slotIndex), notificationPosition(notificationPosition) {}

void OrderCompleteCommand::UpdateResources(AppliedCostData* appliedCosts) {
    userData->UpdateResourceCosts(appliedCosts->negativeCosts);
    // The bonus is split off before the rewards are shown, because it is announced separately and
    // later.
    auto bonus = appliedCosts->SplitPositiveCosts(GetOrderboardBonusName());
    hasBonus = !bonus.empty();
    auto& tail = target->dropOrderLootWindowPromise;
    // The new task waits for the old tail and then becomes the tail itself. It is shared because
    // both the next delivery and ShowBonus may await it. With deliveries A, B and C, B waits for
    // A's window and C for B's.
    tail = ShowRewards(tail, appliedCosts->positiveCosts).Shared();
    if (hasBonus) ShowBonus(*tail, std::move(bonus)).Forget();
}

Task<> OrderCompleteCommand::ShowRewards(std::optional<Task<>> before,
                                         Dictionary<std::string, std::vector<Cost>> positiveCosts) {
    // Empty for the first delivery in the queue, which starts at once.
    if (before) co_await *before;
    auto window = co_await userData->resourcesHandler()->ProcessDropOrderLoot(target->rareRewardResourceId(),
                                                                              positiveCosts, notificationPosition);
    // Without a window there is nothing to wait for, so the next in the queue may go on.
    if (!window) co_return;
    auto closed = std::make_shared<Completion<void>>();
    window->closeSignal.Add(this, [closed] { closed->Set(); }, 0, true);
    // The task is taken before the local pointer is dropped; afterwards only the signal's handler
    // keeps the completion alive.
    Task<> closing = closed->task();
    closed = nullptr;  // only the window has it: once a restart drops that, nobody waits any longer
    window = nullptr;
    co_await closing;
    co_await NextFrame();
}

Task<> OrderCompleteCommand::ShowBonus(Task<> rewardsShown, std::vector<Cost> bonus) {
    co_await rewardsShown;
    co_await NextFrame();  // the reply's objects come first: they say that there is a bonus
    // Clears the board's tail, so a delivery after the bonus starts without a predecessor.
    target->dropOrderLootWindowPromise.reset();
    bonusSignal.Invoke(bonus);
}

// The board's own block of a reply, or none.
static RawOrderboardLocationData* BlockOf(const UserObjects& objects, BaseOrderboardModel* board) {
    // Gives null when the reply has no record of this board, when the record is of another type,
    // or when its block is absent, so callers need a single check. The board's type decides which
    // record class and which block are read.
    auto* record = objects.Find(board->instanceId());
    if (!record) return nullptr;
    if (board->type() == ObjectType::TYPE_PHASE_ORDERBOARD) {
        auto* phased = dynamic_cast<RawPhaseOrderboardUserObjectData*>(record->get());
        return phased && phased->phase_orderboard ? &*phased->phase_orderboard : nullptr;
    }
    auto* plain = dynamic_cast<RawOrderboardUserObjectData*>(record->get());
    return plain && plain->orderboard ? &*plain->orderboard : nullptr;
}

void OrderCompleteCommand::OnUpdateObjects(const UserObjects& objects) {
    // UpdateResources sets hasBonus, so it has to run first. The flag is written into the block
    // before the base class passes the objects on; without a bonus the block is not even looked
    // up.
    if (auto* block = hasBonus ? BlockOf(objects, target) : nullptr) block->hasBonus = true;
    OrderCommand::OnUpdateObjects(objects);
}

// A new order

OrderTriggerCommand::OrderTriggerCommand(BaseOrderboardModel* target, int slotIndex)
    : BaseCommand(CommonCommandTypes::ORDERBOARD_TRIGGER_SLOT, SlotOf(target, slotIndex)),
      target(target),
      slotIndex(slotIndex) {}
OrderTriggerCommand::~OrderTriggerCommand() = default;

void OrderTriggerCommand::OnUpdateObjects(const UserObjects& objects) {
    auto* block = target->type() == ObjectType::TYPE_ORDERBOARD ? BlockOf(objects, target) : nullptr;
    // Keeps only the triggered slot, so the reply cannot redraw the others. With slots 0, 1, 2 and
    // slotIndex 1, only 1 remains. Phase boards keep their full block, as the type check above
    // gives null for them.
    if (block) std::erase_if(block->slots, [this](auto& slot) { return slot.index != slotIndex; });
    BaseCommand::OnUpdateObjects(objects);
}

// Order sets

OrderSetCompleteCommand::OrderSetCompleteCommand(int instanceId)
    : BaseCommand(CommonCommandTypes::ORDER_SET_FULL_COMPLETE, {{"user_object_id", instanceId}}) {}

OrderSetOrderCompleteCommand::OrderSetOrderCompleteCommand(OrderSetObjectModel* model, int orderIndex)
    : BaseCommand(CommonCommandTypes::ORDER_SET_ORDER_COMPLETE,
                  {{"user_object_id", model->instanceId()}, {"order_index", orderIndex}}),
      model(model) {
    // An unknown index leaves the order unmarked and pays nothing, though the command still
    // carries the index.
    if (auto* order = model->GetOrderByIndex(orderIndex)) {
        Use(order);
        ResourcesHandler::Pay(this, order->costs());
    }
}
OrderSetOrderCompleteCommand::~OrderSetOrderCompleteCommand() = default;

void OrderSetOrderCompleteCommand::OnHandleComplete() {
    // Asked on completion, so the last order of a set announces the whole set instead of itself.
    model->messageSignal.Invoke(model->isAllOrdersComplete() ? OrderSetMessageTypes::ORDER_SET_COMPLETE
                                                             : OrderSetMessageTypes::ORDER_COMPLETE);
}

OrderSetSkip::OrderSetSkip(OrderSetObjectModel* target)
    : BaseCommand(CommonCommandTypes::ORDER_SET_SKIP, {{"user_object_id", target->instanceId()}}) {}

void OrderSetUseCommand::UpdateResources(AppliedCostData* appliedCosts) {
    // All gains are merged and shown without the filter that slot commands use.
    userData->ProcessDropWindowLoot(appliedCosts->MergePositiveCosts(), "");
    userData->UpdateResourceCosts(appliedCosts->negativeCosts);
}
