#pragma once
#include "data/offers/Products.h"
#include "engine/core/Signal.h"
#include "engine/records/Value.h"
#include "foundation/IRenderableItem.h"
#include "ui/About.h"

class AbstractResourceData;
class CostModel;
class IStoreProduct;
class ProductsHandler;

// What has a card in the shop window.
class IPremiumShopEntity {
public:
    virtual bool RenderAsMiniCard() const = 0;            // two of them share a column
    virtual std::string GetColumnItemPrefab() const = 0;  // the template of its column
};

// One thing that is sold for real money: what it costs in the device's store, and what it gives.
class ProductModel : public Object, public TemplatedItem, public IPremiumShopEntity {
public:
    using Costs = std::vector<Ref<CostModel>>;

    ProductModel(AbstractProductData* productData, IUserData* userData);
    ~ProductModel() override;

    int id() const { return productData->id; }
    const std::string& mobileProductId() const { return productData->mobileProductId(); }
    float price() const { return productData->price; }
    const std::string& type() const { return productData->type; }
    const std::string& category() const { return productData->category; }
    float OldPrice() const { return productData->OldPrice; }
    int Discount() const { return productData->Discount; }
    virtual std::string bonusText() const { return productData->bonusText; }
    int freeResourceCount() const { return productData->freeResourceCount; }
    std::string iconUrl() const { return productData->iconUrl(); }
    int index() const { return productData->index; }

    AbstractResourceData* resource() const;  // of the first thing that it gives; none if it gives nothing
    int resourceId() const;
    int resourceAmount() const;
    virtual const Costs& costs();  // all that it gives
    const Costs& vipRewards();
    Ref<IStoreProduct> storeProduct() const;
    std::string storePrice() const;
    std::string usdPrice() const;                               // "4.99 USD", whatever the store says
    std::string usdLabel() const { return UsdLabel(price()); }  // the same in the player's words
    bool isAddedToStore() const;
    bool isProcessing() const { return _isProcessing; }
    void SetProcessing(bool value);

    void Buy();
    Value GetAnalyticsPayload() const;
    virtual void SendPurchaseAnalytics(const std::string& transactionId);
    void AfterAddedToStore() { onAddedToStoreSignal.Invoke(); }

    std::string ItemTemplate(const std::string& itemType) override;
    bool RenderAsMiniCard() const override;
    std::string GetColumnItemPrefab() const override { return "Prefabs/Controls/Item/Premium/BaseProductColumnItem"; }

    static std::string FormatPrice(float price);  // "4.99"
    static std::string FormatUsd(float price);    // "4.99 USD"
    static std::string UsdLabel(float price);

    Signal<> onChangeProcessingSignal;
    Signal<> onAddedToStoreSignal;  // the store has been asked for it after the start
    static constexpr auto CURRENCY = "USD";
    const Ref<AbstractProductData> productData;

protected:
    ProductsHandler* handler() const;
    IUserData* const UserData;

private:
    Costs _costs, _vipRewards;
    bool _isProcessing = false;
};

class QuestChainOfferProductModel : public ProductModel {
public:
    using ProductModel::ProductModel;
    std::string BackgroundUrl() const;
    void SendPurchaseAnalytics(const std::string& transactionId) override;

    Signal<> PurchaseCompleteSignal;
};

class PiggyBankProductModel : public ProductModel, public ISubject {
public:
    using ProductModel::ProductModel;
    bool isOver() const override;  // with its bank
    void SendPurchaseAnalytics(const std::string& transactionId) override;
};

class QuestWaveSetProductModel : public ProductModel {
public:
    using ProductModel::ProductModel;
    void SendPurchaseAnalytics(const std::string& transactionId) override;
};
