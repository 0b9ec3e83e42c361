#pragma once
#include "engine/core/Geometry.h"
#include "features/economy/costs/IFindResourceHelper.h"
#include "features/economy/resources/ObjectsByResource.h"

class AbstractObjectData;
class AbstractResourceData;
class Helper;
class IUserData;
class SpendUnit;

// Tries one way after the other; the first that leads anywhere wins.
class FindResourceHelper : public Object, public IFindResourceHelper {
public:
    using Definitions = std::vector<AbstractObjectData*>;

    explicit FindResourceHelper(IUserData* userData) : userData(userData) {}

    void AddProduction(ObjectModel* object) override;
    void RemoveProduction(ObjectModel* object) override;
    void AddUseRandomProduction(ObjectModel* object) override;
    void RemoveUseRandomProduction(ObjectModel* object) override;
    void OnLevelChange() override;
    void UpdateProductions(const std::vector<int>& libraryObjectIds);  // a research has opened plans of theirs

    Ref<IAction> GetProductionAction(GameResource* resource) override;
    Ref<IAction> GetMultiProductionAction(const Resources& resources) override;
    Ref<IAction> GetProductShowNearestObjectOnMapAction(GameResource* resource, Vec2 targetPosition) override;
    Objects GetStockObjectsOnMap(GameResource* resource, Vec2 targetPosition) override;
    Ref<IAction> GetShowStoredResourceWaresAction(const Resources& resources) override;
    Ref<IAction> GetSpendAction(const Resources& resources, int amount) override;
    Ref<IAction> GetSpendInObjectsAction(const Resources& resources, int amount,
                                         const std::vector<std::string>& objectTypes) override;
    Ref<IAction> GetUnreadyCollectionAction(GameResource* resource);  // to the first collection that brings it
    Ref<IAction> GetReadyCollectionAction(GameResource* resource);    // and that can be exchanged
    Ref<IAction> GetShowStorageWindowAction(const Resources& resources);
    Objects FindObjectsOnMap(const Definitions& definitions) const;  // the nearest to the avatar first
    std::vector<Ref<SpendUnit>> GetPlanSpendUnits(GameResource* resource) const;

private:
    // Where it comes from
    Ref<IAction> GetShopAction(GameResource* resource);
    Ref<IAction> GetShowBoosterWindowAction(const Resources& resources);
    Ref<IAction> GetShowFriendPanelAction();
    Ref<IAction> GetProducerAction(const Resources& resources);
    Ref<IAction> GetCropPlantAction(const Definitions& crops);
    Ref<IAction> GetBuildProductionAction(const Definitions& definitions);
    Ref<IAction> GetRandomProductionAction(GameResource* resource);
    Ref<IAction> GetShowResourceWaresAction(GameResource* resource);
    Ref<IAction> GetOtherLocationsAction(GameResource* resource);
    Ref<IAction> GetVipLevelAction(GameResource* resource);
    Ref<IAction> GetLockedAreaAction(GameResource* resource);
    Definitions GetProductionLibObjects(GameResource* resource) const;  // on the active location

    // Where it goes
    Ref<IAction> GetShowFertilizableTargetHelperAction(const Resources& resources);
    Ref<IAction> GetFindStockAction(const Resources& resources);
    Ref<IAction> GetFindGeneratorAction(const Resources& resources);
    Ref<IAction> GetSpendInWaresAction(const Resources& resources, bool checkIsCoin);
    Ref<IAction> GetSpendInOrderboardAction(const Resources& resources);
    Ref<IAction> GetShowMarketSaleWindowAction(const Resources& resources);

    Objects Placed(Objects objects) const;
    Objects GetObjects() const;                                     // of all the player's locations
    Objects GetObjectsOnMap(const Definitions& definitions) const;  // of the active one
    Ref<IAction> CloseWindowsAnd(Ref<IAction> action) const;
    Ref<IAction> GetShowOnMapAction(ObjectModel* object, Ref<IAction> after = {}) const;  // over all windows
    // and search again there
    Ref<IAction> GetTravelAction(std::vector<int> locationIds, std::function<Ref<IAction>()> search) const;

    IUserData* const userData;
    ObjectsByResource productions, useRandomProductions;
    std::vector<Weak<ObjectModel>> productionDependingUserLevel;
    Ref<Helper> cropHelper;     // its way may lead over another location
    std::vector<int> searched;  // so that no search leads back to itself
};
