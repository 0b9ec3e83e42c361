/*
 * Turns the library's product data into models and gives them prices, contents, the purchase call
 * and analytics. Each data class picks its own model in CreateModel; the model reads from that
 * data and goes through ProductsHandler for the store, the purchase and the cost models. Buy only
 * starts a purchase: the outcome comes back from the handler through SetProcessing and
 * SendPurchaseAnalytics, which some subclasses extend. The list items at the end draw a product
 * and send a click on their button to Buy.
 */
#include "features/shop/ProductModel.h"
#include "app/base/IUserData.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "features/shop/ProductsHandler.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "features/shop/piggybank/PiggyBankModel.h"
#include "foundation/Letters.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/buttons/Buttons.h"
#include "ui/lists/BaseRenderableItem.h"

// The plain kinds ignore the offer record, which is null when ProductsHandler creates its products
// at the start.
Ref<ProductModel> AbstractProductData::CreateModel(IUserData* userData, const RawUserSpecialOffer*) {
    return New<ProductModel>(this, userData);
}
Ref<ProductModel> PiggyBankProductData::CreateModel(IUserData* userData, const RawUserSpecialOffer*) {
    return New<PiggyBankProductModel>(this, userData);
}
Ref<ProductModel> QuestWaveSetProductData::CreateModel(IUserData* userData, const RawUserSpecialOffer*) {
    return New<QuestWaveSetProductModel>(this, userData);
}
Ref<ProductModel> QuestChainOfferProductData::CreateModel(IUserData* userData, const RawUserSpecialOffer*) {
    return New<QuestChainOfferProductModel>(this, userData);
}
// From here on the models also take the player's offer record.
Ref<ProductModel> GraphicOfferProductData::CreateModel(IUserData* userData, const RawUserSpecialOffer* offer) {
    return New<GraphicSpecialOfferModel>(this, userData, offer);
}
Ref<ProductModel> GraphicBundleProductData::CreateModel(IUserData* userData, const RawUserSpecialOffer* offer) {
    return New<GraphicBundleSpecialOfferModel>(this, userData, offer);
}
Ref<ProductModel> PerkProductData::CreateModel(IUserData* userData, const RawUserSpecialOffer* offer) {
    return New<PerkSpecialOfferModel>(this, userData, offer);
}
// If the data isn't a special offer, ProductsHandler creates the pass among the plain products,
// and the record is null.
Ref<ProductModel> SeasonPremiumPassProductData::CreateModel(IUserData* userData, const RawUserSpecialOffer* offer) {
    return New<SeasonPremiumPassProductModel>(this, userData, offer);
}

ProductModel::ProductModel(AbstractProductData* productData, IUserData* userData)
    : productData(productData), UserData(userData) {}
ProductModel::~ProductModel() = default;
ProductsHandler* ProductModel::handler() const { return UserData->productsController(); }

AbstractResourceData* ProductModel::resource() const {
    return productData->costs.empty() ? nullptr : Library::Instance().GetResourceData(resourceId());
}
// 0 stands for a product that gives nothing; RenderAsMiniCard relies on it.
int ProductModel::resourceId() const { return productData->costs.empty() ? 0 : productData->costs[0].resourceId; }
int ProductModel::resourceAmount() const { return productData->costs.empty() ? 0 : productData->costs[0].delta; }

// Built on the first call and kept, so later callers share the same cost models. A list that comes
// out empty is asked for again next time.
const ProductModel::Costs& ProductModel::costs() {
    if (_costs.empty()) _costs = handler()->CreateCosts(productData->costs);
    return _costs;
}
const ProductModel::Costs& ProductModel::vipRewards() {
    if (_vipRewards.empty()) _vipRewards = handler()->CreateCosts(productData->vipRewards);
    return _vipRewards;
}

Ref<IStoreProduct> ProductModel::storeProduct() const { return handler()->GetStoreProduct(mobileProductId()); }
bool ProductModel::isAddedToStore() const { return static_cast<bool>(storeProduct()); }

// Rounds to two decimals and drops them if both are zero: 4.99 gives "4.99", 4.5 gives "4.50" and
// 5 gives "5".
std::string ProductModel::FormatPrice(float price) {
    char text[32];
    std::snprintf(text, sizeof text, "%.2f", static_cast<double>(price));
    std::string result = text;
    // The ".00" is cut off before WithDecimalSign, as the test looks for a point and would miss
    // another sign.
    return TextUtils::WithDecimalSign(result.ends_with(".00") ? result.substr(0, result.size() - 3) : result);
}
std::string ProductModel::FormatUsd(float price) { return FormatPrice(price) + " " + CURRENCY; }
std::string ProductModel::UsdLabel(float price) {
    return FormatPrice(price) + " " + Letters::Upper(Translate("ui_usd"));
}
std::string ProductModel::usdPrice() const { return FormatUsd(price()); }
// The store's own price wins. Until the store is ready, or if it doesn't know the id, the
// library's price in USD stands in.
std::string ProductModel::storePrice() const {
    auto product = storeProduct();
    return product ? product->Price() : usdPrice();
}

void ProductModel::Buy() { handler()->BuyProduct(this); }

bool ProductModel::RenderAsMiniCard() const {
    const GameConfig& config = *Library::Instance().config;
    // The test for 0 comes first, so that a product giving nothing isn't matched against the
    // config's ids.
    return resourceId() && (resourceId() == config.premiumResourceId || resourceId() == config.basicResourceId);
}

// Listeners are told on every call, even if the value stays the same.
void ProductModel::SetProcessing(bool value) {
    _isProcessing = value;
    onChangeProcessingSignal.Invoke();
}

// What the analytics hear

Value ProductModel::GetAnalyticsPayload() const {
    Value payload;
    payload["item_id"] = mobileProductId();
    payload["item_name"] = productData->alias;
    payload["currency"] = CURRENCY;
    payload["affiliation"] = type();
    // The library's price, not the store's local one, so that it fits CURRENCY.
    payload["value"] = price();
    return payload;
}

void ProductModel::SendPurchaseAnalytics(const std::string& transactionId) {
    Value payload = GetAnalyticsPayload();
    payload["transaction_id"] = transactionId;
    Analytics().Purchase(payload);
}

std::string QuestChainOfferProductModel::BackgroundUrl() const {
    auto* offer = As<QuestChainOfferProductData>(productData);
    return offer ? offer->BackgroundUrl() : "";
}
// More than analytics: listeners of the signal learn here that the offer was bought, so they
// depend on this call.
void QuestChainOfferProductModel::SendPurchaseAnalytics(const std::string& transactionId) {
    ProductModel::SendPurchaseAnalytics(transactionId);
    PurchaseCompleteSignal.Invoke();
}

// Over when no bank is active, or when the active one's timer no longer runs.
bool PiggyBankProductModel::isOver() const {
    PiggyBankModel* bank = UserData->piggyBankHandler()->GetActivePiggyBank();
    return !bank || !bank->timer()->running();
}

void PiggyBankProductModel::SendPurchaseAnalytics(const std::string& transactionId) {
    auto* banks = UserData->piggyBankHandler();
    // Taken before the base call and held by a Ref, so the id sent below is that of the bank
    // active when the purchase was reported.
    Ref<PiggyBankModel> bank = banks ? banks->GetActivePiggyBank() : nullptr;
    ProductModel::SendPurchaseAnalytics(transactionId);
    if (bank) Analytics().PurchasePiggyBank(bank->Id());
}

void QuestWaveSetProductModel::SendPurchaseAnalytics(const std::string& transactionId) {
    ProductModel::SendPurchaseAnalytics(transactionId);
    // Names the pass by the first resource that it gives, in addition to the general purchase
    // event.
    Analytics().PurchaseQuestWaveSetPremiumPass(resourceId());
}

// Its views in plain lists

namespace {
class ProductItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        // Set before the base Init, because GetTitle and GetIconUrl read it.
        product = As<ProductModel>(renderedModel);
        BaseRenderableItem::Init(renderedModel);
        buyButton->SetLabelText(product->storePrice());
    }
    void OnCreate() override {
        BaseRenderableItem::OnCreate();
        // Subscribed at creation and not in Init. Buy reads product at the click, so it buys the
        // one that Init set last.
        buyButton->OnButtonClickSignal.Add(this, &ProductItem::Buy);
    }
    std::string GetTitle() const override { return std::to_string(product->resourceAmount()); }
    std::string GetIconUrl() const override { return product->iconUrl(); }
    Ref<ButtonSimpleWithLabel> buyButton;

protected:
    Ref<ProductModel> product;

private:
    void Buy() { product->Buy(); }
    VIEW(ProductItem)
};
PARTS(ProductItem, BaseRenderableItem, title, buyButton)
TEMPLATE(ProductItem, "Prefabs/Controls/Item/Premium/ProductItem")

class BigProductItem : public ProductItem {
public:
    using ProductItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        ProductItem::Init(renderedModel);
        resourceDescription->SetText(Translate("ui_shop_window_resource_description"));
    }
    Ref<TextField> resourceDescription;
    VIEW(BigProductItem)
};
PARTS(BigProductItem, ProductItem, resourceDescription)
TEMPLATE(BigProductItem, "Prefabs/Controls/Item/Premium/BigProductItem")
}  // namespace

// Both paths must match the templates registered above. Products for one of the two config
// resources get the small item, the others the big one.
std::string ProductModel::ItemTemplate(const std::string&) {
    return RenderAsMiniCard() ? "Prefabs/Controls/Item/Premium/ProductItem"
                              : "Prefabs/Controls/Item/Premium/BigProductItem";
}
