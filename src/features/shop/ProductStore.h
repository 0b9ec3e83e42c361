/*
 * Defines two layers between the shop and a device's store. PurchasingService is the platform's
 * side: it takes requests and answers through signals. IProductStore is what the shop talks to;
 * MobileProductStore builds it on a PurchasingService, and WebProductStore does without a store. A
 * caller subscribes to the signals, calls Init, and waits for its callback or for IsReady before
 * buying.
 */
#pragma once
#include <functional>
#include <string>
#include <vector>
#include "engine/core/Signal.h"

class IUserData;
class ProductModel;

// The device's store. This one is a device's without any: it never gets ready.
class PurchasingService : public Object {
public:
    struct Product {
        // The price is the store's finished text and is passed on unchanged.
        std::string id, price;
        bool availableToPurchase = true;
    };
    struct Receipt {
        std::string productId, transactionId;
    };
    struct Failure {
        std::string productId, reason;
    };
    // A service has to give exactly this reason when the player backs out; with another text the
    // purchase is logged as failed.
    static constexpr auto UserCancelled = "UserCancelled";

    static Ref<PurchasingService> Create(IUserData* userData);  // this device's
    // Answers inside the call, so listeners must be subscribed before Start.
    virtual void Start(const std::vector<std::string>& /*productIds*/) {
        initializeFailed.Invoke("PurchasingUnavailable", "There is no store on this device.");
    }
    virtual void Fetch(const std::vector<std::string>& /*productIds*/) {}
    virtual void Purchase(const std::string& /*productId*/) {}
    // Null means that the store doesn't know the id. The caller doesn't own the result.
    virtual const Product* Find(const std::string& /*productId*/) const { return nullptr; }

    // The good answers to Start and to Fetch; each has its failure signal below.
    Signal<> initialized, fetched;
    Signal<const std::string&, const std::string&> initializeFailed;  // the reason, and more about it
    Signal<const std::string&> fetchFailed;                           // the reason
    // This and purchaseFailed answer Purchase, and name the product by its store id.
    Signal<const Receipt&> purchased;
    Signal<const Failure&> purchaseFailed;
};

class IStoreProduct {
public:
    virtual std::string Price() const = 0;  // as the player pays it: "4,99 €"
};
class StoreProductWrapper : public Object, public IStoreProduct {
public:
    explicit StoreProductWrapper(std::string price) : price(std::move(price)) {}
    std::string Price() const override { return price; }
    std::string price;
};

struct ProductPurchaseSuccessResponse {
    std::string ProductId, TransactionID;
};
struct ProductPurchaseErrorResponse {
    std::string ProductId;
    // Tells a change of mind from a failure: only the former is reported as a declined checkout.
    bool IsCancelled = false;
};

// The shop's side of the store.
class IProductStore : public Object {
public:
    // The callback runs only on success; a failed start doesn't call it.
    virtual void Init(const std::vector<std::string>& productIds, std::function<void()> onInitialized) = 0;
    virtual bool IsReady() const = 0;
    virtual bool Purchase(ProductModel* product) = 0;  // false: it could not begin, and the player knows why
    // Empty if the store isn't ready or doesn't know the id.
    virtual Ref<IStoreProduct> GetProduct(const std::string& productId) const = 0;
    // For products that weren't named in Init. An answer comes through one of the two
    // OnAdditionProductGet signals.
    virtual void FetchAdditionalProducts(const std::vector<std::string>& productIds) = 0;

    Signal<const ProductPurchaseSuccessResponse&> OnPurchaseSuccess;
    Signal<const ProductPurchaseErrorResponse&> OnPurchaseError;
    Signal<> OnAdditionProductGetSuccess, OnAdditionProductGetError;
};

class MobileProductStore : public IProductStore {
public:
    explicit MobileProductStore(IUserData* userData);
    void Init(const std::vector<std::string>& productIds, std::function<void()> onInitialized) override;
    bool IsReady() const override { return _isInitialized; }
    bool Purchase(ProductModel* product) override;
    Ref<IStoreProduct> GetProduct(const std::string& productId) const override;
    void FetchAdditionalProducts(const std::vector<std::string>& productIds) override { service->Fetch(productIds); }

private:
    void OnInitialized();
    void OnInitializeFailed(const std::string& reason, const std::string& message);
    void OnPurchased(const PurchasingService::Receipt& receipt) {
        OnPurchaseSuccess.Invoke({receipt.productId, receipt.transactionId});
    }
    void OnPurchaseFailed(const PurchasingService::Failure& failure);
    void OnAdditionalProductsInitSuccess() { OnAdditionProductGetSuccess.Invoke(); }
    void OnAdditionalProductsInitFailure(const std::string& reason);
    static void SendErrorLogReport(const std::string& text);
    void ShowErrorNotification(const std::string& text) const;

    // Not owned, and used for alerts and notifications, so it has to outlive the store.
    IUserData* const _userData;
    Ref<PurchasingService> service;
    bool _isInitialized = false;
    // Waits for OnInitialized, which empties it.
    std::function<void()> _onInitializeCallback;
};

// Where nothing is sold.
class WebProductStore : public IProductStore {
public:
    // The callback is dropped, as this store never becomes ready.
    void Init(const std::vector<std::string>&, std::function<void()>) override {}
    bool IsReady() const override { return false; }
    bool Purchase(ProductModel*) override { return false; }
    // Empty, so ProductModel::storePrice shows the USD price.
    Ref<IStoreProduct> GetProduct(const std::string&) const override { return {}; }
    void FetchAdditionalProducts(const std::vector<std::string>&) override {}
};
