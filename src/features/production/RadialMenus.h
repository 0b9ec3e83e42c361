/*
 * Pairs each ring menu of a farm or production object with the items that can be dragged from it.
 * A menu makes or keeps the items and may react when one leaves the ring; an item gives its view a
 * prefab and texts, and acts on the target when the drag starts and ends. Menus hold their items
 * by Ref, and items hold the target in the same way, so an item stays usable after the list it
 * came from is gone.
 */
#pragma once
#include "features/production/RadialPanelModel.h"

class FarmModel;
class FertilizerResource;
class GameResource;
class GeneratorModel;
class PlanModelBase;

// What the menu of an object holds: one thing to drag.
class RadialItemModel : public Object, public IRenderableItem {
public:
    explicit RadialItemModel(ObjectModel* target) : target(target) {}
    virtual const char* GetItemPrefab() const = 0;
    // The empty texts suit items without a label, such as those for collecting, which override
    // none of the three.
    virtual std::string iconUrl() const { return ""; }
    virtual std::string name() const { return ""; }
    virtual std::string description() const { return ""; }
    virtual void HandleStart() = 0;  // it is on its way to the object
    // An override has to call this one too, as GeneratorItemModel does, or the main mode is not
    // asked for.
    virtual void HandleEnd();

    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override;

    // The Ref keeps the object alive as long as the item is, and const ties the item to that one
    // object.
    const Ref<ObjectModel> target;

protected:
    void StartDrag();  // from now on the map's input has it
};

// The finger collects whatever it passes.
class GeneratorItemModel : public RadialItemModel {
public:
    using RadialItemModel::RadialItemModel;
    const char* GetItemPrefab() const override { return "Prefabs/Items/GeneratorMenuItem"; }
    void HandleStart() override;
    void HandleEnd() override;
};
// Differs from its base in the prefab alone; the drag collects in the same way.
class CropItemModel : public GeneratorItemModel {
public:
    using GeneratorItemModel::GeneratorItemModel;
    const char* GetItemPrefab() const override { return "Prefabs/Items/CropMenuItem"; }
};

class FertilizerItemModel : public RadialItemModel {
public:
    FertilizerItemModel(FertilizerResource* resource, ObjectModel* target);
    // Defined in the .cpp, because FertilizerResource is just declared here and releasing the Ref
    // needs the whole type.
    ~FertilizerItemModel() override;
    const char* GetItemPrefab() const override { return "Prefabs/Items/FertilizerMenuItem"; }
    std::string iconUrl() const override;
    std::string name() const override;
    std::string description() const override;
    void HandleStart() override;

private:
    const Ref<FertilizerResource> resource;
};

// Pays for the next cycle.
class GeneratorRecycleMenuItemModel : public RadialItemModel {
public:
    GeneratorRecycleMenuItemModel(GeneratorModel* target, GameResource* resource);
    ~GeneratorRecycleMenuItemModel() override;
    const char* GetItemPrefab() const override { return "Prefabs/Items/GeneratorRecycleMenuItem"; }
    std::string iconUrl() const override;
    std::string name() const override;
    std::string description() const override;
    void HandleStart() override;

private:
    // Gives the item its texts, and its amount decides in HandleStart between recycling and the
    // action.
    const Ref<GameResource> resource;
};

// The plans of the farm are the items themselves, without a RadialItemModel around them. The
// constructor fills the list, and GetItems returns the same plans each time.
class FarmFeedMenuModel : public RadialPanelModel {
public:
    explicit FarmFeedMenuModel(FarmModel* farm);
    Items GetItems() const override { return items; }
    std::string GetItemType() const override { return "farm-radial-menu-item"; }
    void HandleItemDrag(BaseRenderableItem* item) override;

private:
    Items items;
};

// There is no more use for it once the growing has ended.
class FertilizerMenuModel : public RadialPanelModel, public ISubject {
public:
    FertilizerMenuModel(std::string type, ObjectModel* target, std::vector<int> resourceIds);
    Items GetItems() const override;
    // Over as soon as the target is not busy, so the menu has to be made for an object that is
    // busy already.
    bool isOver() const override { return !target->isBusy(); }

private:
    std::vector<FertilizerResource*> GetFertilizers() const;
    const std::vector<int> resourceIds;  // none: every fertilizer
};

class GeneratorMenuModel : public RadialPanelModel {
public:
    GeneratorMenuModel(std::string type, ObjectModel* target);
    // Makes a new item at each call; whoever needs the same one again has to keep the returned
    // list.
    Items GetItems() const override { return {New<GeneratorItemModel>(target).get()}; }
};

// Works like GeneratorMenuModel, with the crop's prefab and a helper id of its own.
class CropMenuModel : public RadialPanelModel {
public:
    CropMenuModel(std::string type, ObjectModel* target);
    Items GetItems() const override { return {New<CropItemModel>(target).get()}; }
};

// Offers at most one item, for the first of the resources, and none when the target is not a
// generator.
class ResourcesMenuModel : public RadialPanelModel {
public:
    ResourcesMenuModel(std::string type, ObjectModel* target, std::vector<Ref<GameResource>> resources);
    ~ResourcesMenuModel() override;
    Items GetItems() const override;
    std::string GetItemType() const override { return "collect-special-resource-item"; }
    void HandleItemDrag(BaseRenderableItem* item) override;

private:
    const std::vector<Ref<GameResource>> resources;
};
