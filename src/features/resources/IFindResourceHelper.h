#pragma once
#include <string>
#include <vector>
#include "engine/Object.h"
#include "engine/graphics/Matrix.h"

class GameResource;
class IAction;
class ObjectModel;

// Knows where a resource comes from and where it can be spent: one action that leads the player there, or none.
// It looks at the player's objects as they are: whatever is an IProduction or an IResourceSpendObject is found.
class IFindResourceHelper {
public:
    using Objects = std::vector<Ref<ObjectModel>>;
    using Resources = std::vector<Ref<GameResource>>;

    virtual Ref<IAction> GetProductionAction(GameResource* resource) = 0;
    virtual Ref<IAction> GetMultiProductionAction(const Resources& resources) = 0;
    virtual Ref<IAction> GetProductShowNearestObjectOnMapAction(GameResource* resource, Vec2 targetPosition) = 0;
    virtual Objects GetStockObjectsOnMap(GameResource* resource, Vec2 targetPosition) = 0;  // the nearest first
    virtual Ref<IAction> GetShowStoredResourceWaresAction(const Resources& resources) = 0;

    virtual Ref<IAction> GetSpendAction(const Resources& resources, int amount) = 0;
    virtual Ref<IAction> GetSpendInObjectsAction(const Resources& resources, int amount, const std::vector<std::string>& objectTypes) = 0;
};
