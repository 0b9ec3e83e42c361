/*
 * Tells what can be spent at an object, by asking the object behind a unit and by adding up costs.
 */
#include "features/economy/costs/SpendUnits.h"
#include "data/objects/AbstractObjectData.h"
#include "features/economy/costs/CostModel.h"
#include "world/entities/ObjectModel.h"

const std::vector<std::string> SpendObjectTypes::COMMON{ObjectType::TYPE_FARM, ObjectType::TYPE_FACTORY,
                                                        ObjectType::TYPE_QUEUE_FACTORY, ObjectType::TYPE_EXPLORING};
const std::vector<std::string>& SpendObjectTypes::SPEND_IN_OBJECT_CONDITION = COMMON;

bool SpendUnit::IsConstructed() const { return object->isConstructed(); }
bool SpendUnit::IsAvailableOnLocation(int locationId) const { return object->locationId() == locationId; }
bool SpendUnit::IsFree() const { return !object->isBusy() && !object->isFull(); }

// A cost that takes has a negative delta, so subtracting makes the sum positive: deltas of -3 and
// -2 for the resource give 5. With no cost for it the result is 0.
int SpendUnit::GetCostAmount(int resourceId, const std::vector<Ref<CostModel>>& costs) {
    int amount = 0;
    for (auto& cost : costs) {
        if (cost->resourceId() == resourceId) amount -= cost->delta();
    }
    return amount;
}

std::vector<Ref<SpendUnit>> GetSpendUnits(ObjectModel* object, int resourceId, int spendAmount) {
    // An object without the interface has no units, and the caller gets an empty list.
    auto* own = As<IResourceSpendObject>(object);
    return own ? own->GetSpendUnits(resourceId, spendAmount) : std::vector<Ref<SpendUnit>>();
}
