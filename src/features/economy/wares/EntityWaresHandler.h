/*
 * Holds the player's wares in one list with lookup tables beside it, and offers them by tab, id,
 * resource, cost or level. Init must fill it before the searches are of use; UpdateWaresByLevel
 * and UpdateResourceWares then refresh the models in place, and SetLocationId moves the filter.
 * Queries that return Wares hand out new vectors of shared models, while the object and character
 * lookups point into the tables.
 */
#pragma once
#include "engine/core/Dictionary.h"
#include "engine/core/Signal.h"
#include "features/economy/wares/IEntityWaresHandler.h"
#include "features/economy/wares/WareCategories.h"

class CropWarePanelModel;
class IUserData;
class ResourceWareModel;
struct RawUserWareData;

// The one owner of the player's wares: made once from the library, then asked by the build menu and everybody who sends
// the player there.
class EntityWaresHandler : public Object, public IEntityWaresHandler {
public:
    explicit EntityWaresHandler(IUserData* userData);
    ~EntityWaresHandler() override;
    void Init();
    void UpdateWaresByLevel(int level);
    void UpdateResourceWares(const Dictionary<std::string, RawUserWareData>& data);  // how often each was bought

    int locationId() const override { return _locationId; }
    void SetLocationId(int value) override;
    Wares GetWares(bool ignoreLocation) const;
    Wares GetWaresByCategory(const WareCategoryStrategy& strategy, bool ignoreLocation) const {
        return strategy.GetItems(GetWares(ignoreLocation));
    }
    // The location filter is on here whatever the ids say, so a listed ware of another location
    // isn't passed to the strategy.
    Wares GetSpecifiedResourcesByCategory(const WareCategoryStrategy& strategy, const std::vector<int>& wareIds) const {
        return strategy.GetConcreteItems(GetWares(false), wareIds);
    }
    Categories GetCategories() const override;
    Categories GetSocialCategories() const;
    const ObjectWares* GetObjectWares(int objectId, const std::vector<int>& evolutionParentIds) override;
    // Points into characterWares, so it is null for an unknown character and shouldn't be kept
    // past a change of the table.
    const CharacterWares* GetCharacterWares(int characterId) const override { return characterWares.Find(characterId); }
    Wares GetConcreteEnabledWares(const std::vector<int>& wareIds) const;
    Wares GetConcreteActiveWares(const std::vector<int>& wareIds, bool ignoreLocation) const;
    Wares GetConcreteStoredResourceWares(const std::vector<int>& resourceIds) const;
    // packs that contain it
    std::vector<Ref<ResourceWareModel>> GetWaresForResource(int resourceId, bool ignoreAccessLevel) const;
    ResourceWareModel* GetResourceWare(int wareId) const;
    Wares GetSpendWares(const std::vector<GameResource*>& resources) const override;
    // what this level opens, and then what it allows more of
    Wares GetUnlockedWares(int level) const;

    void ShowWaresPanel(const Categories& categories, const std::vector<int>& wareIds, const Wares& concreteWares,
                        bool ignoreLocation) override;
    void ShowWaresStaticCategories(const std::vector<int>& wareIds, const Wares& concreteWares,
                                   bool ignoreLocation) override;
    void ShowSocialWaresWindow(const Categories& categories, const std::vector<int>& wareIds,
                               const Wares& concreteWares, bool ignoreLocation) override;
    void ShowSocialWaresStaticCategories(const std::vector<int>& wareIds, const Wares& concreteWares,
                                         bool ignoreLocation) override;
    bool OnSocialBuildMenuRequest() override;
    void SaveAnonymousGiftsFlag(bool value);
    bool GetAnonymousGiftsFlag() const;
    void OnShowBuildPanelRequest() override;
    void ShowCropPanel(ObjectModel* plot) override;
    static Wares RemovePlantsFromConcreteWares(Wares wares);  // they are sown on a field, from its own panel

private:
    void InitResourcesWares();
    void AddResourceWaresNotifications();
    void UpdateWaresCategoryNotifications();  // the build button's badge

    // A plain pointer: the user data is not owned and has to outlive the handler.
    IUserData* const userData;
    // Library wares come first, in the library's order, then those of stored resources; this order
    // carries over to what GetWares returns.
    Wares wares;
    // Library wares by record id; the wares made from stored resources have no entry here.
    Dictionary<int, Ref<WareModel>> wareById;
    Dictionary<int, ObjectWares> objectWares;        // by object
    Dictionary<int, CharacterWares> characterWares;  // by character
    // Empty until ShowCropPanel is first called, then kept for later plots.
    Ref<CropWarePanelModel> cropWarePanelModel;
    int _locationId = 0;
};
