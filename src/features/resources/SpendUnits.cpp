/*
 * Names the object types that resources are spent on, and asks an object for the units that can
 * take a given amount.
 */
#include "features/resources/SpendUnits.h"
#include "data/objects/AbstractObjectData.h"
#include "foundation/Action.h"
#include "world/ObjectModel.h"

const std::vector<std::string> SpendObjectTypes::COMMON{ObjectType::TYPE_FARM, ObjectType::TYPE_FACTORY, ObjectType::TYPE_QUEUE_FACTORY, ObjectType::TYPE_EXPLORING};
const std::vector<std::string>& SpendObjectTypes::SPEND_IN_OBJECT_CONDITION = COMMON;

bool SpendUnit::IsFree() const { return !object->isBusy() && !object->isFull(); }

std::vector<Ref<SpendUnit>> GetSpendUnits(ObjectModel* object, int resourceId, int spendAmount) {
    auto* own = As<IResourceSpendObject>(object);
    // An object that does not implement IResourceSpendObject gives an empty list.
    return own ? own->GetSpendUnits(resourceId, spendAmount) : std::vector<Ref<SpendUnit>>();
}
