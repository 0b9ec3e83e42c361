/*
 * Keeps the player's storages in step with the user records and decides whether gains still fit.
 * InitStorages must run before UpdateStorages, because storages added later are given the resource
 * list saved there. Checks for room end in CanStorageStoreAmount, which also tells the player when
 * something doesn't fit. Changes of amount, capacity or the set of storages are passed on to the
 * progress gauge, which follows the first storage in the list. The same first storage feeds the
 * category lists and the storage window.
 */
#include "features/economy/storage/StorageHandler.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "features/economy/costs/CostModel.h"
#include "features/economy/resources/LevelModel.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/storage/StorageObjectModel.h"
#include "features/economy/storage/StorageWindowModels.h"
#include "features/hud/panels/PanelModelController.h"
#include "foundation/Logger.h"
#include "net/UserRecords.h"
#include "ui/UserInterfaceModel.h"
#include "world/actions/IEntityAction.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/ObjectStrategies.h"

StorageHandler::StorageHandler(IUserData* userData) : userData(userData) {
    // Without a user interface there is no gauge, so later uses of the progress model check for
    // null.
    if (auto* ui = userData->uiModel()) {
        _storageProgressModel = ui->panelModel->RightBottomPanel->storageProgressModel;
        _storageProgressModel->showStorageSignal.Add(this, &StorageHandler::ShowStorageWindowFromHud);
    }
    for (std::string name : ResourceCategory::STORAGE_CATEGORIES)
        categories.push_back(name == ResourceCategory::ALL ? New<AllCategoryModel>(name)
                                                           : New<ResourceCategoryModel>(name));
}

void StorageHandler::InitStorages(const Records<RawUserStorageData>& records, const Resources& all) {
    // Saved before the records are read, since AddNewStorage registers this list with each storage
    // it creates.
    resources = all;
    // The subscription is made once per resource here and not in AddNewStorage, where a second
    // storage would subscribe the same resource again and count its changes twice.
    for (auto& resource : resources)
        if (resource->impactsStorageLimit()) resource->changeAmountSignal.Add(this, &StorageHandler::OnAmountChange);
    for (auto& [id, record] : records) {
        // An empty record is skipped here, while in UpdateStorages it means that the storage is
        // gone.
        if (record) AddNewStorage(*record);
    }
}

void StorageHandler::AddNewStorage(const RawUserStorageData& record) {
    const RawStorageData* definition = Library::Instance().GetStorageData(record.id);
    // A storage without a library definition is logged and left out, and the remaining records are
    // still processed.
    if (!definition)
        return Logger::LogError("[storage] create storage error. Storage id:" + std::to_string(record.id) +
                                ". Library data not found");
    auto storage = New<StorageModel>(record, definition, userData);
    storage->RegisterResources(resources);
    storage->upgradeCompleteSignal.Add(this, &StorageHandler::OnCapacityChange);
    storage->capacityChangeSignal.Add(this, &StorageHandler::OnCapacityChange);
    _storages.push_back(storage);
    // This has to follow the push: for the first storage, GetMainStorage would still return null
    // before it.
    if (_storageProgressModel) _storageProgressModel->SetProgressDataProvider(GetMainStorage());
}

void StorageHandler::UpdateStorages(const Records<RawUserStorageData>& records) {
    for (auto& [id, record] : records) {
        // Holding a reference here keeps the storage alive while RemoveStorage erases it from the
        // list. An empty record for an unknown id gives null, which RemoveStorage ignores.
        Ref<StorageModel> storage = GetStorageModel(id);
        if (!record) {
            RemoveStorage(storage);
        } else if (storage) {
            storage->UpdateData(*record);
        } else {
            AddNewStorage(*record);
        }
    }
}

void StorageHandler::OnAmountChange(int delta) {
    if (_storageProgressModel) _storageProgressModel->UpdateStorageProgress(delta);
}
void StorageHandler::OnCapacityChange() {
    // A delta of zero, because the capacity has changed and not the amount stored.
    if (_storageProgressModel) _storageProgressModel->UpdateStorageProgress(0);
}

// The gauge goes on with the one that is the main storage now.
void StorageHandler::RemoveStorage(StorageModel* storage) {
    if (!storage) return;
    storage->Dispose();
    std::erase(_storages, storage);
    // If the first storage was removed, the next in the list becomes the main one. If none is
    // left, the gauge is given null.
    if (_storageProgressModel) _storageProgressModel->SetProgressDataProvider(GetMainStorage());
}

StorageModel* StorageHandler::GetStorageModel(int storageId) const {
    auto found = std::ranges::find(_storages, storageId, [](auto& storage) { return storage->id; });
    return found == _storages.end() ? nullptr : found->get();
}

// Room

bool StorageHandler::CanCollectResource(const GameResource* resource, int amount, bool canOverflow) {
    return !resource->impactsStorageLimit() ||
           CanStorageStoreAmount(resource->staticModel->storageId, amount, canOverflow);
}

bool StorageHandler::CanCollectRewards(const std::vector<Ref<CostModel>>& rewards) {
    // Rewards are added up per storage before the check. With room for 8, rewards of 6 and 5 would
    // each fit alone, but together they make 11 and are refused.
    Dictionary<int, int> together;
    for (auto& reward : rewards)
        if (reward->resource->impactsStorageLimit())
            together[reward->resource->staticModel->storageId] += reward->GetAbsoluteDelta();
    // The check stops at the first storage that lacks room, so the player is told about one
    // storage and not about several at once.
    return std::ranges::all_of(together,
                               [this](auto& entry) { return CanStorageStoreAmount(entry.first, entry.second, false); });
}

bool StorageHandler::CanStorageStoreAmount(int storageId, int amount, bool canOverflow) {
    // An id of zero or less, or one that matches no storage, sets no limit, and the amount is
    // accepted.
    StorageModel* storage = storageId > 0 ? GetStorageModel(storageId) : nullptr;
    // With one place left and an amount of 5, CanStore refuses, but canOverflow lets it through
    // because the storage isn't full yet. When the storage is full, canOverflow no longer helps.
    if (!storage || storage->CanStore(amount) || (canOverflow && !storage->IsFull())) return true;
    HandleStorageOverflow(storage);
    return false;
}

void StorageHandler::HandleStorageOverflow(StorageModel* storage) {
    // While an upgrade exists, its alert replaces the error text and the gauge animation, which
    // appear only at the last step.
    if (storage->hasNextUpgrade()) return storage->ShowUpgradeWindowAlert();
    userData->uiModel()->ShowErrorNotification(Translate("ui_storage_overflow"));
    if (_storageProgressModel) _storageProgressModel->ShowStorageOverflowAnimation();
}

// What is in it

void StorageHandler::SellResource(GameResource* resource, int amount) {
    if (auto* storage = GetStorageModel(resource->staticModel->storageId)) storage->SellResource(resource, amount);
}

// A star, or a coin where stars lead nowhere.
GameResource* StorageHandler::GetSaleReward() const {
    ResourcesHandler* resources = userData->resourcesHandler();
    const bool isTop = resources->GetLevelModel()->IsMaxLevelReached(resources->GetExperience());
    return isTop ? resources->basicResource() : resources->experienceResource();
}

ResourceCategoryModel* StorageHandler::GetStorageCategoryByName(const std::string& name) const {
    auto found = std::ranges::find(categories, name, [](auto& category) { return category->name(); });
    return found == categories.end() ? nullptr : found->get();
}

StorageHandler::Resources StorageHandler::GetResourcesByCategoryModel(const ResourceCategoryModel* category) const {
    StorageModel* storage = GetMainStorage();
    // No storage or an unknown category gives an empty list, so GetAllResources can pass on the
    // result of a name lookup unchecked.
    return storage && category ? storage->GetResourcesByParams(*category->resourceStrategy()) : Resources();
}

StorageHandler::Resources StorageHandler::GetSellableResources(const std::string& categoryName) const {
    // This list is a copy, so erasing from it leaves the storage's own contents untouched.
    Resources sellable = GetAllResources(categoryName);
    std::erase_if(sellable, [](auto& resource) { return !resource->sellable(); });
    return sellable;
}

// Where it is seen

void StorageHandler::ShowMainStorageWindow(int selectedItemId, bool showUpgradeHelper) {
    if (!GetMainStorage()) return;
    // The window model is created on first use and then reused. All three fields are therefore set
    // on each call, or a selection or upgrade hint from the previous opening would remain.
    if (!_storageWindowModel) _storageWindowModel = New<StorageWindowModel>(this, userData);
    _storageWindowModel->Storage = GetMainStorage();
    _storageWindowModel->SelectResourceId = selectedItemId;
    _storageWindowModel->ShowUpgradeHelper = showUpgradeHelper;
    userData->uiModel()->ShowWindow(_storageWindowModel);
}

// As a tap on its building does, where there is one.
void StorageHandler::ShowStorageWindowFromHud() {
    if (ObjectModel* building = GetMainStorageObject()) {
        building->GetMainAction()->Execute();
        return;
    }
    ShowMainStorageWindow();
}

ObjectModel* StorageHandler::GetMainStorageObject() {
    // A building found earlier is returned without a new search. While none is held, each call
    // looks through the location again, so a building placed later is still found.
    if (_storageObjectModel || !GetMainStorage()) return _storageObjectModel;
    const auto found =
        userData->locationHandler()->GetObjectsByStrategy(ObjectStaticIdsStrategy({GetMainStorage()->GetObjectId()}));
    // Null as well if the first object with that id is not a StorageObjectModel. The display then
    // opens the window directly.
    _storageObjectModel = found.empty() ? nullptr : As<StorageObjectModel>(found.front());
    return _storageObjectModel;
}
