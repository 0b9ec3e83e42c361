#include "features/production/PlanCommands.h"
#include "net/CommandTypes.h"
#include "world/characters/work/SendHelpers.h"

FarmStartPlanCommand::FarmStartPlanCommand(ObjectModel* farm, int planId)
    : ProductionCommand(CommonCommandTypes::FARM_PLAN_START, farm), planId(planId) {}
void FarmStartPlanCommand::GetParams() {
    ProductionCommand::GetParams();
    payload["plan_id"] = planId;
}

FactoryStartPlanCommand::FactoryStartPlanCommand(ObjectModel* factory, int planId, std::vector<int> workersIds)
    : ProductionCommand(CommonCommandTypes::FACTORY_PLAN_START, factory),
      planId(planId),
      workersIds(std::move(workersIds)) {
    SendHelpers(this, this->workersIds);
}
void FactoryStartPlanCommand::GetParams() {
    payload["bot_ids"] = workersIds;
    ProductionCommand::GetParams();
    payload["plan_id"] = planId;
}

LocalWorkerObjectPlanStartCommand::LocalWorkerObjectPlanStartCommand(ObjectModel* object, int planId, int workerId)
    : ProductionCommand(CommonCommandTypes::LOCAL_WORKER_OBJECT_PLAN_START, object),
      planId(planId),
      workerId(workerId) {
    SendHelpers(this, {workerId});
}
void LocalWorkerObjectPlanStartCommand::GetParams() {
    payload["bot_id"] = workerId;
    ProductionCommand::GetParams();
    payload["plan_id"] = planId;
}

FarmSkipPlanCommand::FarmSkipPlanCommand(int userObjectId, int planId)
    : SkipPlanCommand(CommonCommandTypes::FARM_PLAN_SKIP, userObjectId, planId) {}
FactorySkipPlanCommand::FactorySkipPlanCommand(int userObjectId, int planId)
    : SkipPlanCommand(CommonCommandTypes::FACTORY_PLAN_SKIP, userObjectId, planId) {}
LocalWorkerObjectPlanSkipCommand::LocalWorkerObjectPlanSkipCommand(int userObjectId, int planId)
    : SkipPlanCommand(CommonCommandTypes::LOCAL_WORKER_OBJECT_PLAN_SKIP, userObjectId, planId) {}

GeneratorRechargeCommand::GeneratorRechargeCommand(ObjectModel* generator, std::vector<int> workersIds)
    : ProductionCommand(CommonCommandTypes::GENERATOR_RECHARGE, generator), workersIds(std::move(workersIds)) {
    SendHelpers(this, this->workersIds);
}
void GeneratorRechargeCommand::GetParams() {
    payload["bot_ids"] = workersIds;
    ProductionCommand::GetParams();
}

// A queue factory

BaseQueueFactoryCommand::BaseQueueFactoryCommand(std::string name, QueueFactoryObjectModel* factory)
    : ProductionCommand(std::move(name), factory), factory(factory) {}
void BaseQueueFactoryCommand::OnHandleComplete() { factory->CommandHandleCompleteSignal.Invoke(name); }

QueueFactoryEnqueueCommand::QueueFactoryEnqueueCommand(QueueFactoryObjectModel* factory, QueueFactoryPlanModel* plan)
    : QueueFactoryEnqueueCommand(CommonCommandTypes::QUEUE_FACTORY_ENQUEUE, factory, plan) {}
void QueueFactoryEnqueueCommand::GetParams() {
    ProductionCommand::GetParams();
    payload["plan_id"] = plan->libraryId();
}
void QueueFactoryEnqueueCommand::OnHandleComplete() {
    BaseQueueFactoryCommand::OnHandleComplete();
    plan->StartAnimation();
}

QueueFactoryStartCommand::QueueFactoryStartCommand(QueueFactoryObjectModel* factory, QueueFactoryPlanModel* plan,
                                                   std::vector<int> workerIds)
    : QueueFactoryEnqueueCommand(CommonCommandTypes::QUEUE_FACTORY_START, factory, plan),
      workerIds(std::move(workerIds)) {
    SendHelpers(this, this->workerIds);
}
void QueueFactoryStartCommand::GetParams() {
    QueueFactoryEnqueueCommand::GetParams();
    payload["worker_ids"] = workerIds;
}

QueueFactoryCancelCommand::QueueFactoryCancelCommand(QueueFactoryObjectModel* factory, int slot)
    : BaseQueueFactoryCommand(CommonCommandTypes::QUEUE_FACTORY_CANCEL, factory), slot(slot) {}
void QueueFactoryCancelCommand::GetParams() {
    ProductionCommand::GetParams();
    payload["slot"] = slot;
}

QueueFactorySkipCommand::QueueFactorySkipCommand(QueueFactoryObjectModel* factory)
    : BaseQueueFactoryCommand(CommonCommandTypes::QUEUE_FACTORY_SKIP, factory) {}

QueueFactoryBuySlotCommand::QueueFactoryBuySlotCommand(QueueFactoryObjectModel* factory,
                                                       QueueFactorySlotModel* slotModel)
    : BaseQueueFactoryCommand(CommonCommandTypes::QUEUE_FACTORY_BUY_SLOT, factory), _slotModel(slotModel) {}
void QueueFactoryBuySlotCommand::OnHandleComplete() {
    BaseQueueFactoryCommand::OnHandleComplete();
    _slotModel->OnBuySlotCompleteSignal.Invoke();
}

QueueFactoryTakeResultCommand::QueueFactoryTakeResultCommand(QueueFactoryObjectModel* target, int slotIndex)
    : DropLootCommand(CommonCommandTypes::QUEUE_FACTORY_TAKE_RESULT), target(target), slotIndex(slotIndex) {}
QueueFactoryTakeResultCommand::~QueueFactoryTakeResultCommand() = default;
void QueueFactoryTakeResultCommand::GetParams() {
    payload["user_object_id"] = std::to_string(target->instanceId());
    payload["slot"] = slotIndex;
}
void QueueFactoryTakeResultCommand::OnHandleComplete() { target->CommandHandleCompleteSignal.Invoke(name); }
