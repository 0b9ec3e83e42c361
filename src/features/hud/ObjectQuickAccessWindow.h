#pragma once
#include "ui/lists/CategoryModel.h"
#include "ui/windows/WindowBaseModel.h"

class AbstractObjectData;
class BaseRenderableItem;
class IRenderableItem;
class LocationsHandler;
class ObjectModel;

// A tab: the player's objects of one kind that take orders or tasks, those with the least time first.
class QuickAccessWindowCategoryModel : public CategoryModelBase {
public:
    QuickAccessWindowCategoryModel(const std::string& objectType, LocationsHandler* locationHandler)
        : CategoryModelBase(objectType), locationHandler(locationHandler) {}
    virtual std::vector<Ref<ObjectModel>> GetObjects() const;
    bool enabled() const { return !GetObjects().empty(); }
    virtual BaseRenderableItem* CreateRenderableItem() = 0;  // what the tab shows

protected:
    std::vector<Ref<ObjectModel>> ObjectsOfType(const std::string& type) const;
    virtual std::vector<Ref<ObjectModel>> GetRelatedObjects() const { return {}; }  // of another type, on the same tab

private:
    LocationsHandler* const locationHandler;
};

// Each order set has a tab of its own, under its name.
class OrderSetWindowCategoryModel : public QuickAccessWindowCategoryModel {
public:
    OrderSetWindowCategoryModel(LocationsHandler* locationHandler, const AbstractObjectData* libObject);
    std::vector<Ref<ObjectModel>> GetObjects() const override;
    std::string GetButtonName() override;
    BaseRenderableItem* CreateRenderableItem() override;

private:
    const AbstractObjectData* const libObject;
};

class QuickOrderAccessWindowModel : public WindowBaseModel {
public:
    using Categories = std::vector<Ref<QuickAccessWindowCategoryModel>>;
    explicit QuickOrderAccessWindowModel(Categories categories);
    static Categories CreateCategories(LocationsHandler* locationHandler);
    Categories GetCategories() const;  // with something in them
    void AlertTab(const std::string& tabName);

    std::string alertTabName, preferenceTabName;

private:
    const Categories categories;
};
