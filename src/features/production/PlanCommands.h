/*
 * Declares the commands for plans and factory queues in three families: production commands that
 * start or recharge, skip commands that need only ids, and queue commands that report back to
 * their factory. The queue family shares BaseQueueFactoryCommand, whose completion handler
 * subclasses extend by calling it first. Taking a result stands apart, since it drops loot, but it
 * sends the same signal.
 */
#pragma once
#include "features/production/ProductionCommands.h"
#include "features/production/queues/QueueFactoryObjectModel.h"

class FarmStartPlanCommand : public ProductionCommand {
public:
    FarmStartPlanCommand(ObjectModel* farm, int planId);
};

class FactoryStartPlanCommand : public ProductionCommand {
public:
    FactoryStartPlanCommand(ObjectModel* factory, int planId, const std::vector<int>& workersIds);
};

class LocalWorkerObjectPlanStartCommand : public ProductionCommand {
public:
    LocalWorkerObjectPlanStartCommand(ObjectModel* object, int planId, int workerId);
};

// Ends a plan's time; its marks are its sender's.
class SkipPlanCommand : public BaseCommand {
public:
    // Works from bare ids, so unlike the queue commands it holds no model and has nobody to notify
    // on completion. The subclasses differ only in the name they pass.
    SkipPlanCommand(std::string name, int userObjectId, int planId)
        : BaseCommand(std::move(name), {{"user_object_id", userObjectId}, {"plan_id", planId}}) {}
};
struct FarmSkipPlanCommand : SkipPlanCommand {
    FarmSkipPlanCommand(int userObjectId, int planId);
};
struct FactorySkipPlanCommand : SkipPlanCommand {
    FactorySkipPlanCommand(int userObjectId, int planId);
};
struct LocalWorkerObjectPlanSkipCommand : SkipPlanCommand {
    LocalWorkerObjectPlanSkipCommand(int userObjectId, int planId);
};

class GeneratorRechargeCommand : public ProductionCommand {
public:
    GeneratorRechargeCommand(ObjectModel* generator, const std::vector<int>& workersIds);
};

// The queue of a factory. Its window follows the commands by their names.
class BaseQueueFactoryCommand : public ProductionCommand {
public:
    // With no params given, the command adds none of its own to what ProductionCommand sends;
    // skipping and buying a slot rely on this.
    BaseQueueFactoryCommand(std::string name, QueueFactoryObjectModel* factory, Value::Map params = {});

protected:
    void OnHandleComplete() override;
    // A Ref, because completion comes later than construction and the signal is fired on this
    // object.
    const Ref<QueueFactoryObjectModel> factory;
};

class QueueFactoryEnqueueCommand : public BaseQueueFactoryCommand {
public:
    QueueFactoryEnqueueCommand(QueueFactoryObjectModel* factory, QueueFactoryPlanModel* plan);

protected:
    // For subclasses that send a plan under their own name; the public constructor delegates to it
    // as well.
    QueueFactoryEnqueueCommand(const char* name, QueueFactoryObjectModel* factory, QueueFactoryPlanModel* plan);
    void OnHandleComplete() override;
    const Ref<QueueFactoryPlanModel> plan;
};

// An enqueue that brings workers along. It inherits the completion handling, so the plan's
// animation starts here too.
class QueueFactoryStartCommand : public QueueFactoryEnqueueCommand {
public:
    QueueFactoryStartCommand(QueueFactoryObjectModel* factory, QueueFactoryPlanModel* plan,
                             const std::vector<int>& workerIds);
};

class QueueFactoryCancelCommand : public BaseQueueFactoryCommand {
public:
    QueueFactoryCancelCommand(QueueFactoryObjectModel* factory, int slot);
};

class QueueFactorySkipCommand : public BaseQueueFactoryCommand {
public:
    explicit QueueFactorySkipCommand(QueueFactoryObjectModel* factory);
};

class QueueFactoryBuySlotCommand : public BaseQueueFactoryCommand {
public:
    QueueFactoryBuySlotCommand(QueueFactoryObjectModel* factory, QueueFactorySlotModel* slotModel);

protected:
    // Signals the factory first and the slot model second; an override that left out the base call
    // would silence the factory's listeners.
    void OnHandleComplete() override;

private:
    const Ref<QueueFactorySlotModel> _slotModel;
};

class QueueFactoryTakeResultCommand : public DropLootCommand {
public:
    QueueFactoryTakeResultCommand(QueueFactoryObjectModel* target, int slotIndex);
    ~QueueFactoryTakeResultCommand() override;

protected:
    void OnHandleComplete() override;

private:
    const Ref<QueueFactoryObjectModel> target;
};
