/*
 * Declares wares backed by a resource the player holds, each as a pair of data and model.
 * CreateWareModel of the data makes the matching model, and both share one resource, from which
 * the model reads its amount.
 */
#pragma once
#include "data/economy/Wares.h"
#include "features/economy/wares/WareModel.h"

// Declared by name alone, so code that needs the full types, such as the casts from GameResource,
// stays in the source file.
class LootBoxResource;
class StoredObjectResource;

// A ware that the player has already.
class IStorableWareModel {
public:
    virtual int Amount() const = 0;
    virtual std::string AmountText() const = 0;
};

// Made from a resource, not from the library's list.
class StorableWareData : public AbstractWareData {
public:
    explicit StorableWareData(GameResource* resource);
    // Holds the resource for as long as the data lives; the model takes a second reference of its
    // own.
    const Ref<GameResource> resource;
};

class StoredResourceWareData : public StorableWareData {
public:
    explicit StoredResourceWareData(StoredObjectResource* resource);
    int locationId() const override;
    Ref<WareModel> CreateWareModel(IUserData* userData) override;
};

class LootBoxWareData : public StorableWareData {
public:
    explicit LootBoxWareData(LootBoxResource* resource);
    int locationId() const override { return 0; }
    Ref<WareModel> CreateWareModel(IUserData* userData) override;
};

// Common ground of both kinds. The amount comes straight from the resource, so nothing here has to
// be updated when it changes.
class StorableWareModel : public WareModel, public IStorableWareModel, public INotificationCounter {
public:
    StorableWareModel(StorableWareData* data, IUserData* userData)
        : WareModel(data, userData), resource(data->resource) {}
    int Amount() const override;
    // A ware drops out of the offer when its amount reaches 0, and WareCategoryStrategy::GetItems
    // then leaves it out of the tab.
    bool isOffered() const override { return WareModel::isOffered() && Amount() > 0; }
    std::string AmountText() const override { return std::to_string(Amount()); }
    int instanceId() const override { return libraryId(); }
    int GetNotificationCount() const override;
    void ClearNotifications();

    Signal<> OnClearNotificationsSignal;

protected:
    const Ref<GameResource> resource;
};

// Objects that were put away: building takes one out again.
class StoredResourceWareModel : public StorableWareModel {
public:
    using StorableWareModel::StorableWareModel;
    int objectId() const;
    int GetBuildObjectCount() const override;
    void BuildWare(bool flipped, bool activatedDrag, std::optional<Point> iso) override;
    std::string wareItemType() const override { return "StoredResourceWareItem"; }

private:
    // Casts the shared resource back to the type that the constructor of StoredResourceWareData
    // asks for.
    StoredObjectResource* stored() const;
};

// Boxes to open.
class LootBoxWareModel : public StorableWareModel {
public:
    using StorableWareModel::StorableWareModel;
    std::string AmountText() const override { return "x" + std::to_string(Amount()); }
    // For boxes the count is the amount held, unlike stored objects, which are counted by the
    // entity counter.
    int GetBuildObjectCount() const override { return Amount(); }
    bool NeedAnimation() const;
    const std::string& AnimationPath() const;
    void Open();
    std::string wareItemType() const override { return "LootBoxWareItem"; }
};
