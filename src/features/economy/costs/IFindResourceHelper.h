#pragma once
#include <string>
#include <vector>
#include "engine/core/Matrix.h"
#include "engine/core/Object.h"

class GameResource;
class IAction;
class ObjectModel;

// Knows where a resource comes from and where it can be spent: one action that leads the player there, or none.
// Objects tell it what they give once they stand on a location, and again whenever that changes.
class IFindResourceHelper {
public:
    using Objects = std::vector<Ref<ObjectModel>>;
    using Resources = std::vector<Ref<GameResource>>;

    virtual void AddProduction(ObjectModel* object) = 0;
    virtual void RemoveProduction(ObjectModel* object) = 0;
    virtual void AddUseRandomProduction(ObjectModel* object) = 0;  // what it gives is drawn at each use
    virtual void RemoveUseRandomProduction(ObjectModel* object) = 0;
    virtual void OnLevelChange() = 0;

    virtual Ref<IAction> GetProductionAction(GameResource* resource) = 0;
    virtual Ref<IAction> GetMultiProductionAction(const Resources& resources) = 0;
    virtual Ref<IAction> GetProductShowNearestObjectOnMapAction(GameResource* resource, Vec2 targetPosition) = 0;
    virtual Objects GetStockObjectsOnMap(GameResource* resource, Vec2 targetPosition) = 0;  // the nearest first
    virtual Ref<IAction> GetShowStoredResourceWaresAction(const Resources& resources) = 0;

    virtual Ref<IAction> GetSpendAction(const Resources& resources, int amount) = 0;
    virtual Ref<IAction> GetSpendInObjectsAction(const Resources& resources, int amount,
                                                 const std::vector<std::string>& objectTypes) = 0;
};
