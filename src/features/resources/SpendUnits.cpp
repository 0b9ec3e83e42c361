#include "features/resources/SpendUnits.h"
#include "data/objects/AbstractObjectData.h"
#include "features/production/FarmModel.h"
#include "features/production/QueueFactoryObjectModel.h"
#include "foundation/Action.h"

const std::vector<std::string> SpendObjectTypes::COMMON{ObjectType::TYPE_FARM, ObjectType::TYPE_FACTORY, ObjectType::TYPE_QUEUE_FACTORY, ObjectType::TYPE_EXPLORING};
const std::vector<std::string>& SpendObjectTypes::SPEND_IN_OBJECT_CONDITION = COMMON;

bool SpendUnit::IsFree() const { return !object->isBusy() && !object->isFull(); }

namespace {
class FarmSpendUnit : public SpendUnit {
public:
    FarmSpendUnit(int amount, FarmModel* planObject, PlanModelBase* plan) : SpendUnit(amount, planObject), planObject(planObject), plan(plan) {}
    Ref<IAction> GetAction() override { return planObject->GetSpendAction(plan); }
    bool IsLevelEnabled() const override { return plan->isEnabledForLevel(); }

private:
    FarmModel* planObject;
    const Ref<PlanModelBase> plan;
};
}

std::vector<Ref<SpendUnit>> GetSpendUnits(ObjectModel* object, int resourceId, int spendAmount) {
    if (auto* own = As<IResourceSpendObject>(object)) return own->GetSpendUnits(resourceId, spendAmount);
    std::vector<Ref<SpendUnit>> units;
    auto* farm = As<FarmModel>(object);
    if (!farm) return units;
    auto* factory = As<QueueFactoryObjectModel>(object) ? nullptr : As<FactoryModel>(object);
    for (auto& plan : farm->GetPlanModels()) {
        int amount = 0;
        for (auto& cost : plan->ingredients()) if (cost->resourceId() == resourceId) amount += cost->GetAbsoluteDelta();
        for (int workers = 1; amount > 0 && workers <= (factory ? factory->workerCapacity() : 1); ++workers) units.push_back(New<FarmSpendUnit>(workers * amount, farm, plan.get()));
    }
    return units;
}
