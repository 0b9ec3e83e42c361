/*
 * Links the shop to the device's purchasing service. The constructor subscribes to the service's
 * signals, Init starts it, and its answers go on as the signals of IProductStore, with failures
 * logged or shown to the player on the way. Until the service reports that it is initialized,
 * GetProduct finds nothing. Purchase only starts a purchase; how it ended arrives through
 * OnPurchaseSuccess or OnPurchaseError.
 */
#include "features/shop/ProductStore.h"
#include "app/base/IUserData.h"
#include "features/shop/ProductModel.h"
#include "foundation/Logger.h"
#include "net/ExternalLogger.h"
#include "ui/UserInterfaceModel.h"

MobileProductStore::MobileProductStore(IUserData* userData)
    : _userData(userData), service(PurchasingService::Create(userData)) {
    service->initialized.Add(this, &MobileProductStore::OnInitialized);
    service->initializeFailed.Add(this, &MobileProductStore::OnInitializeFailed);
    service->purchased.Add(this, &MobileProductStore::OnPurchased);
    service->purchaseFailed.Add(this, &MobileProductStore::OnPurchaseFailed);
    service->fetched.Add(this, &MobileProductStore::OnAdditionalProductsInitSuccess);
    service->fetchFailed.Add(this, &MobileProductStore::OnAdditionalProductsInitFailure);
}

void MobileProductStore::Init(const std::vector<std::string>& productIds, std::function<void()> onInitialized) {
    // Stored before Start, because a service may answer within that call, as the base
    // PurchasingService does with its failure.
    _onInitializeCallback = std::move(onInitialized);
    service->Start(productIds);
}

void MobileProductStore::OnInitialized() {
    // Set before the callback runs, since ProductsHandler's callback checks IsReady before it
    // fetches more products.
    _isInitialized = true;
    // Taken out before the call, so a repeated report from the service doesn't run it twice.
    if (auto callback = std::exchange(_onInitializeCallback, {})) callback();
}

// IsReady stays false and the callback isn't run.
void MobileProductStore::OnInitializeFailed(const std::string& reason, const std::string& message) {
    ExternalLogger::LogError("[mobile store] Purchase failed to initialize. Reason: " + reason + ". " + message);
    if (auto* ui = _userData->uiModel())
        ui->ShowSystemAlert("IAP module initialization failed. Reason: " + reason + ".\n" + message);
}

bool MobileProductStore::Purchase(ProductModel* product) {
    const std::string id = product->mobileProductId();
    auto* known = service->Find(id);
    if (!known) {
        SendErrorLogReport("[mobile store] product id:" + id + " not found in catalog");
        ShowErrorNotification("Product id:" + id + " not found in catalog");
        return false;
    }
    if (!known->availableToPurchase) {
        ShowErrorNotification("Product id:" + id + " is not available to purchase");
        return false;
    }
    service->Purchase(id);
    return true;
}

void MobileProductStore::OnPurchaseFailed(const PurchasingService::Failure& failure) {
    const bool cancelled = failure.reason == PurchasingService::UserCancelled;
    // Sent for a cancelled purchase too, so that the product stops counting as processing; only
    // other failures are logged.
    OnPurchaseError.Invoke({failure.productId, cancelled});
    if (!cancelled)
        SendErrorLogReport("[mobile store] product id:" + failure.productId +
                           " purchase failed. Reason: " + failure.reason);
}

Ref<IStoreProduct> MobileProductStore::GetProduct(const std::string& productId) const {
    // Quiet, unlike the empty id below: a price may be asked for before the store is ready, and
    // storePrice then falls back to USD.
    if (!_isInitialized) return {};
    if (productId.empty()) {
        ShowErrorNotification("Failed to find product with null or empty id");
        return nullptr;
    }
    auto* product = service->Find(productId);
    // The wrapper holds its own copy of the price, so it doesn't depend on how long the service
    // keeps its product.
    return product ? Ref<IStoreProduct>(New<StoreProductWrapper>(product->price).get()) : nullptr;
}

void MobileProductStore::OnAdditionalProductsInitFailure(const std::string& reason) {
    OnAdditionProductGetError.Invoke();
    ExternalLogger::LogError("[mobile store] Purchase failed to add additional products. Reason: " + reason);
}

void MobileProductStore::SendErrorLogReport(const std::string& text) {
    Logger::LogError(text);
    ExternalLogger::LogError(text);
}

void MobileProductStore::ShowErrorNotification(const std::string& text) const {
    if (auto* ui = _userData->uiModel()) ui->ShowErrorNotification(text);
}
