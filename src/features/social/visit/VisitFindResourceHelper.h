#pragma once
#include "features/economy/costs/IFindResourceHelper.h"
#include "features/economy/resources/ObjectsByResource.h"

class IUserData;

// A guest gets resources by helping, and spends them on presents. Nothing else has an answer during a visit.
class VisitFindResourceHelper : public Object, public IFindResourceHelper {
public:
    explicit VisitFindResourceHelper(IUserData* userData) : userData(userData) {}

    void AddUseRandomProduction(ObjectModel* object) override;
    void RemoveUseRandomProduction(ObjectModel* object) override { socialUseRandoms.Remove(object); }
    Ref<IAction> GetProductionAction(GameResource* resource) override;
    Ref<IAction> GetSpendAction(const Resources& resources, int amount) override;

    void AddProduction(ObjectModel*) override {}
    void RemoveProduction(ObjectModel*) override {}
    void OnLevelChange() override {}
    Ref<IAction> GetMultiProductionAction(const Resources&) override { return {}; }
    Ref<IAction> GetProductShowNearestObjectOnMapAction(GameResource*, Vec2) override { return {}; }
    Objects GetStockObjectsOnMap(GameResource*, Vec2) override { return {}; }
    Ref<IAction> GetShowStoredResourceWaresAction(const Resources&) override { return {}; }
    Ref<IAction> GetSpendInObjectsAction(const Resources&, int, const std::vector<std::string>&) override { return {}; }

private:
    IUserData* const userData;           // the player's own
    ObjectsByResource socialUseRandoms;  // whom to help for what
};
