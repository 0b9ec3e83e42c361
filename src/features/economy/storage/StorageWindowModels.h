#pragma once
#include "app/base/Forward.h"
#include "features/economy/storage/StorageHandler.h"
#include "ui/windows/WindowBaseModel.h"

class PerkGameResource;

class StorageWindowModel : public WindowBaseModel {
public:
    StorageWindowModel(StorageHandler* storageHandler, IUserData* userData);
    const std::vector<Ref<ResourceCategoryModel>>& GetCategories() const { return _storageHandler->Categories(); }
    // the most of it first
    StorageModel::Resources GetResourcesByCategoryModel(const ResourceCategoryModel* category) const;
    std::vector<Ref<PerkGameResource>> GetStoragePerks() const;  // that make it larger
    IModifiersHandler* modifiersHandler() const;
    ProductsHandler* productsHandler() const;

    Ref<StorageModel> Storage;
    int SelectResourceId = 0;        // is brought into view; 0: none
    bool ShowUpgradeHelper = false;  // a hand points at the upgrade

private:
    StorageHandler* _storageHandler;  // which keeps this
    IUserData* userData;
};

// Something didn't fit, and the storage can grow.
class StorageUpgradeAlertWindowModel : public WindowBaseModel {
public:
    explicit StorageUpgradeAlertWindowModel(StorageModel* storageModel);
    std::string TextMessage() const;
    std::string TextButtonUpgrade() const;
    void OnButtonUpgradeClick() {
        if (storageModel->hasNextUpgrade()) storageModel->ShowUpgradeWindow(true);
    }

    const Ref<StorageModel> storageModel;
};
