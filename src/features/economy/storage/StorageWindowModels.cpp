/*
 * Supplies the storage window with goods sorted by amount and with the perks that add capacity,
 * and the upgrade alert with its texts. Goods and perks are fetched anew at each call, from the
 * storage handler and the user's modifiers handler, so a caller has to ask again to see a change.
 */
#include "features/economy/storage/StorageWindowModels.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/economy/Modifiers.h"
#include "features/economy/resources/PerkGameResource.h"

StorageWindowModel::StorageWindowModel(StorageHandler* storageHandler, IUserData* userData)
    : WindowBaseModel("storage"), _storageHandler(storageHandler), userData(userData) {
    _headerText = Translate("ui_storage_window_header");
}

StorageModel::Resources StorageWindowModel::GetResourcesByCategoryModel(const ResourceCategoryModel* category) const {
    StorageModel::Resources resources = _storageHandler->GetResourcesByCategoryModel(category);
    // The sort is stable, so equal amounts keep the handler's order: 3, 9, 3 becomes 9 and then
    // the two 3s as they came.
    std::ranges::stable_sort(resources, std::greater(), [](auto& resource) { return resource->amount(); });
    return resources;
}

std::vector<Ref<PerkGameResource>> StorageWindowModel::GetStoragePerks() const {
    auto* handler = modifiersHandler();
    // Without a modifiers handler the list is empty, so callers can loop over it unchecked.
    return handler ? handler->GetModifierResourcesByType(ModifierType::STORAGE_ADDITIONAL_CAPACITY)
                   : std::vector<Ref<PerkGameResource>>();
}
IModifiersHandler* StorageWindowModel::modifiersHandler() const { return userData->modifiersHandler(); }
ProductsHandler* StorageWindowModel::productsHandler() const { return userData->productsController(); }

StorageUpgradeAlertWindowModel::StorageUpgradeAlertWindowModel(StorageModel* storageModel)
    : WindowBaseModel("storage_upgrade_alert"), storageModel(storageModel) {
    _headerText = Translate("storage_upgrade_window_header");
}
std::string StorageUpgradeAlertWindowModel::TextMessage() const { return Translate("storage_upgrade_window_message"); }
std::string StorageUpgradeAlertWindowModel::TextButtonUpgrade() const { return Translate("button_upgrade"); }
