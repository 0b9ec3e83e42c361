#pragma once
#include "features/economy/storage/StorageModel.h"
#include "net/Forward.h"

class ObjectModel;
class StorageWindowModel;
class UserInterfaceModel;

// The player's storages. The first one is the main storage, which the head-up display and the storage window show.
class StorageHandler : public Object {
public:
    using Resources = StorageModel::Resources;
    explicit StorageHandler(IUserData* userData);
    void InitStorages(const Records<RawUserStorageData>& records, const Resources& all);
    void UpdateStorages(const Records<RawUserStorageData>& records);

    // Whether that much more fits. If not, the player is told, and offered a larger storage while there is one.
    // With canOverflow a storage that isn't full yet takes any amount.
    bool CanCollectResource(const GameResource* resource, int amount, bool canOverflow);
    bool CanCollectRewards(const std::vector<Ref<CostModel>>& rewards);
    bool CanStorageStoreAmount(int storageId, int amount, bool canOverflow);

    StorageModel* GetStorageModel(int storageId) const;
    StorageModel* GetMainStorage() const { return _storages.empty() ? nullptr : _storages.front().get(); }
    ObjectModel* GetMainStorageObject();  // its building on the location, or none
    void SellResource(GameResource* resource, int amount);
    GameResource* GetSaleReward() const;  // one for each thing that is sold
    void ShowMainStorageWindow(int selectedItemId = 0, bool showUpgradeHelper = false);

    const std::vector<Ref<ResourceCategoryModel>>& Categories() const { return categories; }
    ResourceCategoryModel* GetStorageCategoryByName(const std::string& name) const;
    Resources GetResourcesByCategoryModel(const ResourceCategoryModel* category) const;  // of the main storage
    Resources GetAllResources(const std::string& categoryName) const {
        return GetResourcesByCategoryModel(GetStorageCategoryByName(categoryName));
    }
    Resources GetSellableResources(const std::string& categoryName) const;
    Resources GetAllSellableResources() const { return GetSellableResources(ResourceCategory::ALL); }

private:
    void AddNewStorage(const RawUserStorageData& record);
    void RemoveStorage(StorageModel* storage);
    void HandleStorageOverflow(StorageModel* storage);
    void OnAmountChange(int delta);
    void OnCapacityChange();
    void ShowStorageWindowFromHud();

    IUserData* userData;
    std::vector<Ref<StorageModel>> _storages;
    std::vector<Ref<ResourceCategoryModel>> categories;
    Resources resources;  // all of the player's
    Ref<StorageProgressModel> _storageProgressModel;
    Ref<StorageWindowModel> _storageWindowModel;
    Weak<ObjectModel> _storageObjectModel;
};
