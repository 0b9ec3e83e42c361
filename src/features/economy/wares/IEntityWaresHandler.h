#pragma once
#include <string>
#include <vector>
#include "engine/core/Object.h"

class CharacterWareModel;
class CostModel;
class GameResource;
class ObjectModel;
class ObjectWareModel;
class WareCategoryModel;
class WareModel;

// What everybody asks of the build menu's wares.
class IEntityWaresHandler {
public:
    using Wares = std::vector<Ref<WareModel>>;
    using ObjectWares = std::vector<Ref<ObjectWareModel>>;
    using CharacterWares = std::vector<Ref<CharacterWareModel>>;
    using Categories = std::vector<Ref<WareCategoryModel>>;

    virtual int locationId() const = 0;  // wares of this location are offered, and those of none
    virtual void SetLocationId(int value) = 0;
    virtual Categories GetCategories() const = 0;  // the tabs with something in them
    virtual void ShowWaresPanel(const Categories& categories, const std::vector<int>& wareIds,
                                const Wares& concreteWares, bool ignoreLocation) = 0;
    virtual void ShowWaresStaticCategories(const std::vector<int>& wareIds, const Wares& concreteWares,
                                           bool ignoreLocation) = 0;
    virtual void ShowSocialWaresWindow(const Categories& categories, const std::vector<int>& wareIds,
                                       const Wares& concreteWares, bool ignoreLocation) = 0;
    virtual void ShowSocialWaresStaticCategories(const std::vector<int>& wareIds, const Wares& concreteWares,
                                                 bool ignoreLocation) = 0;
    virtual bool OnSocialBuildMenuRequest() = 0;  // presents for the visited location; false when there are none
    virtual void OnShowBuildPanelRequest() = 0;
    virtual void ShowCropPanel(ObjectModel* plot) = 0;  // what can be sown there
    // its own, else those of what it has grown from
    virtual const ObjectWares* GetObjectWares(int objectId, const std::vector<int>& evolutionParentIds) = 0;
    virtual const CharacterWares* GetCharacterWares(int characterId) const = 0;  // none: nobody can invite him
    // that can be built for one of them
    virtual Wares GetSpendWares(const std::vector<GameResource*>& resources) const = 0;
};
