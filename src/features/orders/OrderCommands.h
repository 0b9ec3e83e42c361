/*
 * Declares the server commands of orders. OrderCommand holds what concerns one slot: the request's
 * fields, the board and the default handling of costs. Deliveries add a reward queue and a bonus;
 * triggers and order sets derive from other bases, as they handle costs differently or not at all.
 */
#pragma once
#include "data/economy/Cost.h"
#include "engine/core/Signal.h"
#include "engine/core/Task.h"
#include "world/actions/ObjectCommands.h"

class BaseOrderboardModel;
class OrderSetObjectModel;

// About one slot of an order board.
class OrderCommand : public BaseCommand {
public:
    OrderCommand(std::string name, BaseOrderboardModel* target, int slotIndex);
    ~OrderCommand() override;

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override;
    // A Ref, so the board lives at least as long as the command that waits for its reply.
    const Ref<BaseOrderboardModel> target;
};

class OrderCancelCommand : public OrderCommand {
public:
    OrderCancelCommand(BaseOrderboardModel* target, int slotIndex);
};
class OrderSkipCommand : public OrderCommand {
public:
    OrderSkipCommand(BaseOrderboardModel* target, int slotIndex);
};

// Its rewards are shown after those of the orders before it.
class OrderCompleteCommand : public OrderCommand {
public:
    OrderCompleteCommand(BaseOrderboardModel* target, int slotIndex, Vec2 notificationPosition);

    Signal<const std::vector<Cost>&> bonusSignal;  // when all rewards have been seen; the bonus has yet to be credited

protected:
    // Key under which the bonus stands among the positive costs; it decides what UpdateResources
    // splits off.
    virtual std::string GetOrderboardBonusName() const { return "orderboard_bonus"; }
    void UpdateResources(AppliedCostData* appliedCosts) override;
    void OnUpdateObjects(const UserObjects& objects) override;

private:
    // Takes its arguments by value, since a coroutine goes on after the caller's variables are
    // gone.
    Task<> ShowRewards(std::optional<Task<>> before, Dictionary<std::string, std::vector<Cost>> positiveCosts);
    Task<> ShowBonus(Task<> rewardsShown, std::vector<Cost> bonus);
    // Written in UpdateResources and read in OnUpdateObjects, which relies on that order.
    bool hasBonus = false;
    const Vec2 notificationPosition;
};

class PhaseOrderCompleteCommand : public OrderCompleteCommand {
public:
    using OrderCompleteCommand::OrderCompleteCommand;

protected:
    // The only difference from a plain delivery: the rest of the queue and bonus handling is
    // inherited.
    std::string GetOrderboardBonusName() const override { return "orderboard_milestone_rewards"; }
};

// A slot's next order is due.
class OrderTriggerCommand : public BaseCommand {
public:
    OrderTriggerCommand(BaseOrderboardModel* target, int slotIndex);
    ~OrderTriggerCommand() override;

protected:
    void OnUpdateObjects(const UserObjects& objects) override;
    const Ref<BaseOrderboardModel> target;
    // Kept besides the request's field, because the reply is filtered by it.
    const int slotIndex;
};

// Order sets

class OrderSetCompleteCommand : public BaseCommand {
public:
    explicit OrderSetCompleteCommand(int instanceId);
};

class OrderSetOrderCompleteCommand : public BaseCommand {
public:
    OrderSetOrderCompleteCommand(OrderSetObjectModel* model, int orderIndex);
    // Out of line, as the set's model is only forward-declared here.
    ~OrderSetOrderCompleteCommand() override;

protected:
    void OnHandleComplete() override;
    // Needed after the reply too, to announce whether the order or the whole set is complete.
    const Ref<OrderSetObjectModel> model;
};

class OrderSetSkip : public BaseCommand {
public:
    explicit OrderSetSkip(OrderSetObjectModel* target);
};

class OrderSetUseCommand : public ObjectUseCommand {
public:
    explicit OrderSetUseCommand(ObjectModel* orderSet) : ObjectUseCommand(orderSet, 1) {}

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override;
};
