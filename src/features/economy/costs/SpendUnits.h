#pragma once
#include <string>
#include <vector>
#include "engine/core/Object.h"

class CostModel;
class IAction;
class ObjectModel;

// One way to spend some units of a resource at an object.
class SpendUnit : public Object {
public:
    SpendUnit(int amount, ObjectModel* object) : amount(amount), object(object) {}
    virtual Ref<IAction> GetAction() = 0;  // leads the player to it
    virtual bool IsLevelEnabled() const { return true; }
    ObjectModel* GetObject() const { return object; }
    bool IsConstructed() const;
    bool IsAvailableOnLocation(int locationId) const;
    bool IsFree() const;
    bool IsEnough(int availableAmount) const { return availableAmount >= amount; }
    // what is short counts twice
    int GetOptimalDelta(int spendAmount) const {
        return amount < spendAmount ? 2 * (spendAmount - amount) : amount - spendAmount;
    }
    // what they take for one worker
    static int GetCostAmount(int resourceId, const std::vector<Ref<CostModel>>& costs);

    const int amount;

private:
    const Ref<ObjectModel> object;
};

// An object that takes resources in a way of its own.
class IResourceSpendObject {
public:
    virtual std::vector<Ref<SpendUnit>> GetSpendUnits(int resourceId, int spendAmount) = 0;
};

struct SpendObjectTypes {
    static const std::vector<std::string> COMMON;  // farms and factories of all kinds, and exploring
    static const std::vector<std::string>& SPEND_IN_OBJECT_CONDITION;
};

// Of any object: a farm has one for each plan that needs the resource, a factory one for each number of its workers.
std::vector<Ref<SpendUnit>> GetSpendUnits(ObjectModel* object, int resourceId, int spendAmount);
