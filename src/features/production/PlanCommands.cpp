/*
 * Builds the requests that producing objects send and reacts when a queue request completes.
 * Constructors pick the command name and the payload keys; those with workers then call
 * SendHelpers with the same ids. Queue commands keep a Ref to the factory and, on completion, fire
 * its CommandHandleCompleteSignal with their own name, which is how listeners tell them apart.
 * Some then notify a plan or slot model, in that order.
 */
#include "features/production/PlanCommands.h"
#include "net/CommandTypes.h"
#include "world/characters/work/SendHelpers.h"

FarmStartPlanCommand::FarmStartPlanCommand(ObjectModel* farm, int planId)
    : ProductionCommand(CommonCommandTypes::FARM_PLAN_START, farm, {{"plan_id", planId}}) {}

// Worker ids are used twice: as "bot_ids" in the payload, and for SendHelpers, which gets the
// command itself and so has to wait until the base is constructed.
FactoryStartPlanCommand::FactoryStartPlanCommand(ObjectModel* factory, int planId, const std::vector<int>& workersIds)
    : ProductionCommand(CommonCommandTypes::FACTORY_PLAN_START, factory,
                        {{"bot_ids", workersIds}, {"plan_id", planId}}) {
    SendHelpers(this, workersIds);
}

// Exactly one worker, so the key is the singular "bot_id" with a plain number; SendHelpers still
// wants a list and gets one of a single element. Worker 7 gives bot_id 7 and the list {7}.
LocalWorkerObjectPlanStartCommand::LocalWorkerObjectPlanStartCommand(ObjectModel* object, int planId, int workerId)
    : ProductionCommand(CommonCommandTypes::LOCAL_WORKER_OBJECT_PLAN_START, object,
                        {{"bot_id", workerId}, {"plan_id", planId}}) {
    SendHelpers(this, {workerId});
}

FarmSkipPlanCommand::FarmSkipPlanCommand(int userObjectId, int planId)
    : SkipPlanCommand(CommonCommandTypes::FARM_PLAN_SKIP, userObjectId, planId) {}
FactorySkipPlanCommand::FactorySkipPlanCommand(int userObjectId, int planId)
    : SkipPlanCommand(CommonCommandTypes::FACTORY_PLAN_SKIP, userObjectId, planId) {}
LocalWorkerObjectPlanSkipCommand::LocalWorkerObjectPlanSkipCommand(int userObjectId, int planId)
    : SkipPlanCommand(CommonCommandTypes::LOCAL_WORKER_OBJECT_PLAN_SKIP, userObjectId, planId) {}

GeneratorRechargeCommand::GeneratorRechargeCommand(ObjectModel* generator, const std::vector<int>& workersIds)
    : ProductionCommand(CommonCommandTypes::GENERATOR_RECHARGE, generator, {{"bot_ids", workersIds}}) {
    SendHelpers(this, workersIds);
}

// A queue factory

BaseQueueFactoryCommand::BaseQueueFactoryCommand(std::string name, QueueFactoryObjectModel* factory, Value::Map params)
    : ProductionCommand(std::move(name), factory, std::move(params)), factory(factory) {}
// The name is the one given to the constructor, so a start reports QUEUE_FACTORY_START although
// its class derives from the enqueue command.
void BaseQueueFactoryCommand::OnHandleComplete() { factory->CommandHandleCompleteSignal.Invoke(name); }

// Lets a subclass send the same payload under another name. The plan's id is read at once, so plan
// must not be null.
QueueFactoryEnqueueCommand::QueueFactoryEnqueueCommand(const char* name, QueueFactoryObjectModel* factory,
                                                       QueueFactoryPlanModel* plan)
    : BaseQueueFactoryCommand(name, factory, {{"plan_id", plan->libraryId()}}), plan(plan) {}
QueueFactoryEnqueueCommand::QueueFactoryEnqueueCommand(QueueFactoryObjectModel* factory, QueueFactoryPlanModel* plan)
    : QueueFactoryEnqueueCommand(CommonCommandTypes::QUEUE_FACTORY_ENQUEUE, factory, plan) {}
// Listeners of the factory run first; the plan's animation starts only after they have returned.
void QueueFactoryEnqueueCommand::OnHandleComplete() {
    BaseQueueFactoryCommand::OnHandleComplete();
    plan->StartAnimation();
}

QueueFactoryStartCommand::QueueFactoryStartCommand(QueueFactoryObjectModel* factory, QueueFactoryPlanModel* plan,
                                                   const std::vector<int>& workerIds)
    : QueueFactoryEnqueueCommand(CommonCommandTypes::QUEUE_FACTORY_START, factory, plan) {
    // Added afterwards because the enqueue constructor fills in just the plan id. The key is
    // "worker_ids" here, while the plain factory commands use "bot_ids".
    payload["worker_ids"] = workerIds;
    SendHelpers(this, workerIds);
}

QueueFactoryCancelCommand::QueueFactoryCancelCommand(QueueFactoryObjectModel* factory, int slot)
    : BaseQueueFactoryCommand(CommonCommandTypes::QUEUE_FACTORY_CANCEL, factory, {{"slot", slot}}) {}

QueueFactorySkipCommand::QueueFactorySkipCommand(QueueFactoryObjectModel* factory)
    : BaseQueueFactoryCommand(CommonCommandTypes::QUEUE_FACTORY_SKIP, factory) {}

// The slot isn't named in the parameters; its model is kept only to be told when the purchase is
// complete.
QueueFactoryBuySlotCommand::QueueFactoryBuySlotCommand(QueueFactoryObjectModel* factory,
                                                       QueueFactorySlotModel* slotModel)
    : BaseQueueFactoryCommand(CommonCommandTypes::QUEUE_FACTORY_BUY_SLOT, factory), _slotModel(slotModel) {}
void QueueFactoryBuySlotCommand::OnHandleComplete() {
    BaseQueueFactoryCommand::OnHandleComplete();
    _slotModel->OnBuySlotCompleteSignal.Invoke();
}

// Derives from DropLootCommand and not from the queue base, so it has to put the object id into
// the payload itself, as text, and repeat the completion signal below.
QueueFactoryTakeResultCommand::QueueFactoryTakeResultCommand(QueueFactoryObjectModel* target, int slotIndex)
    : DropLootCommand(CommonCommandTypes::QUEUE_FACTORY_TAKE_RESULT,
                      {{"user_object_id", std::to_string(target->instanceId())}, {"slot", slotIndex}}),
      target(target) {}
QueueFactoryTakeResultCommand::~QueueFactoryTakeResultCommand() = default;
void QueueFactoryTakeResultCommand::OnHandleComplete() { target->CommandHandleCompleteSignal.Invoke(name); }
