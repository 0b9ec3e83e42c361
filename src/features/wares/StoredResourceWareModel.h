/*
 * Declares the data and model of wares that come out of storage. The data holds the resource and
 * creates the model, which keeps its own reference to the same resource and answers from it. Views
 * recognise such a ware by IStorableWareModel and show its amount in place of a price.
 */
#pragma once
#include "data/Wares.h"
#include "features/wares/WareModel.h"

class StoredObjectResource;

// A ware that the player has already.
class IStorableWareModel {
public:
    virtual int Amount() const = 0;
    // Built on the virtual Amount(), so the text follows the current number: 7 gives "7".
    std::string AmountText() const { return std::to_string(Amount()); }
};

// Made from a resource, not from the library's list.
class StoredResourceWareData : public AbstractWareData {
public:
    explicit StoredResourceWareData(StoredObjectResource* resource);
    int locationId() const override;
    Ref<WareModel> CreateWareModel(IUserData* userData) override;

    const Ref<StoredObjectResource> resource;
};

// Objects that were put away: building takes one out again.
class StoredResourceWareModel : public WareModel, public IStorableWareModel, public INotificationCounter {
public:
    StoredResourceWareModel(StoredResourceWareData* data, IUserData* userData);
    ~StoredResourceWareModel() override;
    int objectId() const;
    int Amount() const override;
    int instanceId() const override { return libraryId(); }
    int GetNotificationCount() const override;
    void ClearNotifications();
    int GetBuildObjectCount() const override;
    void BuildWare(bool flipped, bool activatedDrag, std::optional<Point> iso) override;
    // ReRenderWareItem compares this with an item's view class, so it has to change together with
    // the prefab that RenderWareItem creates.
    std::string wareItemType() const override { return "StoredResourceWareItem"; }
    BaseRenderableItem* RenderWareItem() override;
    BaseRenderableItem* ReRenderWareItem(BaseRenderableItem* item) override;

    // Fires after the resource's count has been cleared.
    Signal<> OnClearNotificationsSignal;

private:
    const Ref<StoredObjectResource> resource;
};
