/*
 * Runs the shop: holds the products, the player's special offers and orders, and carries a
 * purchase from the click to the store's answer. Init creates the products and starts the store;
 * InitUserOrders searches those products, so it must follow. Products that the store learns later
 * wait in additionalProducts until it is ready. BuyProduct marks a product as processing, and the
 * store's answer finds it by its store id and clears the mark. Offers leave specialOffers once
 * they can't be bought, and the shop and offer windows open only when the store is ready.
 */
#include "features/shop/ProductsHandler.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/shop/OrderCompletedWindow.h"
#include "features/shop/ShopWindowModel.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "features/social/PlayerModel.h"
#include "foundation/Logger.h"
#include "net/Command.h"
#include "net/CommandTypes.h"
#include "net/ExternalLogger.h"
#include "net/UserRecords.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "ui/lists/CategoryModel.h"

// The product may be null: GetProduct, which supplies it, searches the plain products only, so an
// order for a special offer has none.
UserOrderModel::UserOrderModel(const RawUserOrder& record, PlayerModel* player, ProductModel* product)
    : id(record.id),
      userId(record.user_id),
      productId(record.product_id),
      giftUserId(record.gift_user_id.value_or(0)),
      player(player),
      product(product) {
    Update(record);
}

void UserOrderModel::Update(const RawUserOrder& record) {
    completed = record.completed == 1;
    giftDeclined = record.gift_declined == 1;
    // A fresh record counts as the answer that the order was waiting for.
    isProcessing = false;
}

// Only for the player's own orders: a declined gift in somebody else's order doesn't count.
bool UserOrderModel::isDeclined() const { return giftDeclined && player && userId == player->id; }

// A given store is used as it is; with null, a MobileProductStore is created.
ProductsHandler::ProductsHandler(IUserData* userData, IProductStore* store)
    : userData(userData),
      resourcesHandler(userData->resourcesHandler()),
      _productStore(store ? Ref(store) : Ref<IProductStore>(New<MobileProductStore>(userData).get())) {}
ProductsHandler::~ProductsHandler() = default;

// The start

void ProductsHandler::CreateProductModels() {
    for (auto& [id, data] : Library::Instance().products) {
        if (data->mobileProductId().empty()) {
            const std::string message =
                "[products] init product:" + std::to_string(id) + " error. Mobile product id must be not null";
            ExternalLogger::LogError(message);
            Logger::LogError(message);
        } else if (!data->isSpecialOffer()) {
            // Special offers are left out, as they need the player's record and are created in
            // InitSpecialOfferModel. Here that record is null.
            products.push_back(data->CreateModel(userData, nullptr));
        }
    }
}

void ProductsHandler::Init() {
    CreateProductModels();
    // Only these ids are named at the start; other kinds are fetched once the store is ready.
    std::vector<std::string> atStart;
    for (auto& product : products)
        if (product->category() == ProductType::CATEGORY_CURRENCY ||
            product->category() == ProductType::TYPE_SEASON_PREMIUM_PASS)
            atStart.push_back(product->mobileProductId());
    // Subscribed before the store starts, so that an answer given during the start isn't missed.
    _productStore->OnPurchaseSuccess.Add(this, &ProductsHandler::OnProductPurchaseSuccess);
    _productStore->OnPurchaseError.Add(this, &ProductsHandler::OnProductPurchaseError);
    // Weak, because this handler holds the store and the store keeps the callback: a Ref would
    // close a circle in which neither is freed.
    _productStore->Init(atStart, [self = Weak<ProductsHandler>(this)] {
        if (self) self->OnStoreInitialized();
    });
}

void ProductsHandler::InitUserOrders(const Records<RawUserOrder>& orders, const Records<RawUserSpecialOffer>& offers) {
    if (auto* ui = userData->uiModel()) {
        ui->panelModel->topPanelModel->showShopWindowSignal.Add(this, &ProductsHandler::ShowShopWindow);
        ui->panelModel->openSpecialOfferWindowSignal.Add(this, &ProductsHandler::OpenSpecialOffers);
    }
    // Orders and offers are built anew from the records, so a second call doesn't double them.
    orderModels.clear();
    UpdateOrders(orders);
    specialOffers.clear();
    for (auto& [id, record] : offers) {
        if (!record) continue;
        // Each offer is tried on its own: a bad record is logged and the rest still load.
        try {
            InitSpecialOfferModel(*record);
        } catch (const std::exception& fault) {
            const std::string message =
                "[products] create special offer model error. Product:" + std::to_string(record->product_id);
            ExternalLogger::LogError(message, {}, &fault);
            Logger::LogError(message + ". " + fault.what());
        }
    }
    SortSpecialOffers();
    for (auto& offer : specialOffers) AddToAdditionalProducts(offer);
    for (auto* type :
         {ProductType::TYPE_PIGGY_BANK, ProductType::TYPE_CHAIN_ITEM, ProductType::TYPE_QUEST_WAVE_SET_PREMIUM_PASS,
          ProductType::TYPE_QUEST_CHAIN_OFFER, ProductType::TYPE_SEASON_PREMIUM_PASS})
        for (auto& product : products)
            if (product->type() == type) AddToAdditionalProducts(product);
    // Does nothing while the store isn't ready; OnStoreInitialized then asks again with the same
    // list.
    FetchAdditionalProducts();
}

// What the store learns later

void ProductsHandler::AddToAdditionalProducts(ProductModel* product) {
    // Compares the models themselves and not their ids. Adding a model twice has no effect, so
    // callers needn't check.
    if (!std::ranges::count(additionalProducts, product, &Ref<ProductModel>::get))
        additionalProducts.emplace_back(product);
}

void ProductsHandler::FetchAdditionalProducts() {
    if (!_productStore->IsReady() || additionalProducts.empty()) return;
    _productStore->OnAdditionProductGetSuccess.Add(this, &ProductsHandler::OnAdditionalProductsAdded, 0, true);
    _productStore->OnAdditionProductGetError.Add(this, &ProductsHandler::OnAdditionalProductsFailed, 0, true);
    std::vector<std::string> ids;
    for (auto& product : additionalProducts) ids.push_back(product->mobileProductId());
    // The list is kept until the fetch succeeds, so after a failure the same products go along
    // with the next one.
    _productStore->FetchAdditionalProducts(ids);
}

void ProductsHandler::OnAdditionalProductsAdded() {
    // The list is emptied before listeners run, so a product that one of them adds goes into a new
    // list and waits for the next fetch.
    for (auto& product : std::exchange(additionalProducts, {})) product->AfterAddedToStore();
}

void ProductsHandler::OnAdditionalProductsFailed() {
    if (auto* ui = userData->uiModel()) ui->ShowSystemAlert("IAP module add additional products failed.");
}

// Special offers

void ProductsHandler::InitSpecialOfferModel(const RawUserSpecialOffer& record) {
    // A record that can't become an offer throws. The loops in InitUserOrders and
    // UpdateSpecialOffers catch that, log it and go on.
    auto* data = Library::Instance().GetProduct(record.product_id);
    if (!data) throw std::runtime_error("Library product not found");
    if (data->mobileProductId().empty()) throw std::runtime_error("Mobile product id must be not null");
    if (!data->isSpecialOffer()) throw std::runtime_error("Library product is not special");
    Ref<ProductModel> model;
    try {
        model = data->CreateModel(userData, &record);
    } catch (const std::exception& fault) {
        throw std::runtime_error(std::string("Create special offer model error. ") + fault.what());
    }
    auto* offer = As<GraphicSpecialOfferModel>(model);
    // Not an error: an offer that can't be bought now is just left out of the list, and the caller
    // has to expect that.
    if (!offer->isEnableToBuy()) return;
    offer->changeSignal.Add(this, &ProductsHandler::SpecialOfferChangeHandler);
    specialOffers.emplace_back(offer);
    AddToAdditionalProducts(offer);
}

void ProductsHandler::SortSpecialOffers() {
    // The least time left comes first: 600, 60 and 300 seconds become 60, 300, 600. Ties keep
    // their order. The button in the HUD takes its timer and icon from the first offer.
    std::ranges::stable_sort(specialOffers, {}, [](auto& offer) { return offer->GetTimer()->secondsLeft; });
}

GraphicSpecialOfferModel* ProductsHandler::GetSpecialOfferModel(int productId) const {
    auto found = std::ranges::find(specialOffers, productId, [](auto& offer) { return offer->id(); });
    return found == specialOffers.end() ? nullptr : found->get();
}

void ProductsHandler::UpdateSpecialOffers(const Records<RawUserSpecialOffer>& offers) {
    if (offers.empty()) return;
    for (auto& [id, record] : offers) {
        // A null record means that the offer is gone. The signal is sent even if no such offer was
        // listed.
        if (!record) {
            if (auto* offer = GetSpecialOfferModel(id)) RemoveSpecialOffer(offer);
            onRemoveSpecialOffersSignal.Invoke();
            continue;
        }
        try {
            UpdateSpecialOffer(*record);
        } catch (const std::exception& fault) {
            const std::string message =
                "[products] update special offer model error. Product:" + std::to_string(record->product_id);
            ExternalLogger::LogError(message, {}, &fault);
            Logger::LogError(message + ". " + fault.what());
        }
    }
    // Once for the whole batch, when new offers are already in the list.
    FetchAdditionalProducts();
    UpdateSpecialOfferButton();
}

void ProductsHandler::UpdateSpecialOffer(const RawUserSpecialOffer& record) {
    // Held by a Ref: if Update raises changeSignal, SpecialOfferChangeHandler may take the offer
    // out of the list, and it is still read below.
    Ref<GraphicSpecialOfferModel> offer = GetSpecialOfferModel(record.id);
    if (offer) {
        offer->Update(&record);
    } else {
        InitSpecialOfferModel(record);
        SortSpecialOffers();
        offer = GetSpecialOfferModel(record.id);
    }
    // Null here includes an offer that InitSpecialOfferModel left out. Only an offer that is new
    // and can be bought opens a window.
    if (!offer || !offer->isNew || !offer->isEnableToBuy()) return;
    AddToAdditionalProducts(offer);
    ShowSpecialOfferWindow(offer);
}

void ProductsHandler::RemoveSpecialOffer(GraphicSpecialOfferModel* offer) {
    const auto found = std::ranges::find(specialOffers, offer, &Ref<GraphicSpecialOfferModel>::get);
    if (found == specialOffers.end()) return;
    // Clear comes before erase, which may drop the last Ref; after it the offer must not be
    // touched.
    offer->Clear();
    specialOffers.erase(found);
    UpdateSpecialOfferButton();
}

// The way out for an offer that stops being for sale while it is listed.
void ProductsHandler::SpecialOfferChangeHandler(GraphicSpecialOfferModel* offer) {
    if (!offer->isEnableToBuy()) RemoveSpecialOffer(offer);
}

void ProductsHandler::UpdateSpecialOfferButton() {
    auto* ui = userData->uiModel();
    if (!ui) return;
    HudButtonModel* button = ui->panelModel->rightPanelModel->specialOffersButton;
    if (specialOffers.empty()) return button->Hide();
    button->Show({.timer = specialOffers[0]->GetTimer(), .iconUrl = specialOffers[0]->animatedIconConfig()});
}

void ProductsHandler::OnStoreInitialized() {
    FetchAdditionalProducts();
    // ShowSpecialOfferWindow sets the flag when an offer came before the store was ready. It is
    // reset as it is read, so the wait ends here.
    if (std::exchange(newOffersWait, false)) ShowNewSpecialOffers();
}

void ProductsHandler::OnLocationLoad() {
    UpdateSpecialOfferButton();
    ShowNewSpecialOffers();
}

void ProductsHandler::ShowNewSpecialOffers() {
    int shown = 0;
    // Goes through a copy, because opening a window may change specialOffers. The counter moves
    // only for new offers: were the limit 2, three new ones would meet 0, 1 and 2, and the third
    // would not be shown.
    for (auto& offer : Offers(specialOffers))
        if (offer->isNew && shown++ < SHOW_NEW_SPECIAL_OFFERS_LIMIT) ShowSpecialOfferWindow(offer);
}

// Judged by the first resource that an offer gives; offers that give nothing are passed over.
ProductsHandler::Offers ProductsHandler::GetPerkOffers() const {
    Offers perks;
    for (auto& offer : specialOffers)
        if (auto* resource = offer->resource(); resource && resource->type() == "perk") perks.push_back(offer);
    return perks;
}

// Only sends the command; the offer's own isNew isn't touched here.
void ProductsHandler::UpdateSpecialOfferState(int id) {
    struct SpecialOfferViewCommand : BaseCommand {
        explicit SpecialOfferViewCommand(int id)
            : BaseCommand(CommonCommandTypes::SPECIAL_OFFER_VIEW, {{"product_id", id}}) {
            once = true;
        }
    };
    userData->SendCommand(New<SpecialOfferViewCommand>(id));
}

// Windows

void ProductsHandler::ShowIapNotInitializedAlert() {
    userData->uiModel()->ShowSystemAlert(Translate("ui_error_iap_not_initialized"));
}

void ProductsHandler::ShowShopWindow() {
    if (!_productStore->IsReady()) return ShowIapNotInitializedAlert();
    // Made on the first opening and kept, so that OnOrderPaid can close the same window.
    if (!shopWindowModel) shopWindowModel = New<ShopWindowModel>(this, userData);
    userData->uiModel()->ShowWindow(shopWindowModel, true);
}

void ProductsHandler::ShowSpecialOfferWindow(GraphicSpecialOfferModel* offer) {
    if (!_productStore->IsReady()) {
        // Remembered for OnStoreInitialized, which then shows the new offers. A call without an
        // offer leaves nothing to wait for.
        if (offer) newOffersWait = true;
        return ShowIapNotInitializedAlert();
    }
    auto window = New<SpecialOfferWindowModel>(this, userData);
    if (offer) window->AddNewSpecialOffer(offer);
    userData->uiModel()->ShowWindow(window);
}

// Purchases

void ProductsHandler::BuyProduct(ProductModel* product) {
    if (!_productStore->IsReady()) return ShowIapNotInitializedAlert();
    // The order matters: a product still processing isn't sent to the store again, and one that
    // the store refuses isn't marked, so the player can try again.
    if (product->isProcessing() || !_productStore->Purchase(product)) return;
    product->SetProcessing(true);
    Analytics().BeginCheckout(product->GetAnalyticsPayload());
}

ProductModel* ProductsHandler::GetProductByStoreId(const std::string& storeId) const {
    auto* data = Library::Instance().GetProductByStoreId(storeId);
    if (!data) return nullptr;
    // The library tells which list to search, as offers and plain products are kept apart. An
    // offer already taken out of its list gives null.
    if (data->isSpecialOffer()) {
        auto found = std::ranges::find(specialOffers, storeId, [](auto& offer) { return offer->mobileProductId(); });
        return found == specialOffers.end() ? nullptr : found->get();
    }
    auto found = std::ranges::find(products, storeId, [](auto& product) { return product->mobileProductId(); });
    return found == products.end() ? nullptr : found->get();
}

void ProductsHandler::OnProductPurchaseSuccess(const ProductPurchaseSuccessResponse& response) {
    // A Ref, because listeners may take the offer out of specialOffers while it is still in use
    // here.
    Ref<ProductModel> product = GetProductByStoreId(response.ProductId);
    if (!product) return;
    product->SetProcessing(false);
    // Does more than its name says for some products: QuestChainOfferProductModel also tells its
    // listeners that it was bought.
    product->SendPurchaseAnalytics(response.TransactionID);
}

void ProductsHandler::OnProductPurchaseError(const ProductPurchaseErrorResponse& response) {
    Ref<ProductModel> product = GetProductByStoreId(response.ProductId);
    if (product) product->SetProcessing(false);
    // Only a cancelled purchase counts as declined. If the product isn't found, the event goes out
    // with an empty payload.
    if (response.IsCancelled) Analytics().DeclineCheckout(product ? product->GetAnalyticsPayload() : Value());
}

void ProductsHandler::OnOrderPaid(const std::vector<Cost>& loots, const std::vector<Cost>& vipRewards) {
    // The shop closes before the window with the purchase opens. Nothing is credited at this
    // point.
    if (shopWindowModel) shopWindowModel->CloseWindow();
    userData->uiModel()->ShowWindow(New<OrderCompletedWindowModel>(resourcesHandler, loots, vipRewards), true);
}

void ProductsHandler::UpdateOrders(const Records<RawUserOrder>& orders) {
    for (auto& [id, record] : orders) {
        // Orders are only added or updated here: a null record is skipped, and not taken as a
        // removal as it is for offers.
        if (!record) continue;
        // Searched by the record's key, which has to equal the order's id, or the same order would
        // be added again.
        if (auto* order = GetOrder(id)) order->Update(*record);
        else orderModels.push_back(New<UserOrderModel>(*record, userData->player(), GetProduct(record->product_id)));
    }
}

UserOrderModel* ProductsHandler::GetOrder(int id) const {
    auto found = std::ranges::find(orderModels, id, [](auto& order) { return order->id; });
    return found == orderModels.end() ? nullptr : found->get();
}

ProductModel* ProductsHandler::GetProduct(int id) const {
    auto found = std::ranges::find(products, id, [](auto& product) { return product->id(); });
    return found == products.end() ? nullptr : found->get();
}

ProductsHandler::Products ProductsHandler::GetProductsByStrategy(
    const ICategoryStrategy<ProductModel>& strategy) const {
    try {
        return strategy.GetItems(products);
    } catch (const std::exception& fault) {
        // The caller gets an empty list and can't tell the failure from a category without
        // products; only the log shows it.
        Logger::LogError(std::string("[products] get products error. ") + fault.what());
        return {};
    }
}

std::vector<Ref<CostModel>> ProductsHandler::CreateCosts(const std::vector<CostData>& costs) const {
    return resourcesHandler->CreateCostModels(costs, "");
}
VipLevelHandler* ProductsHandler::vipLevelHandler() const { return resourcesHandler->vipLevelHandler; }
// Also false when there are no preferences.
bool ProductsHandler::debugInfoEnabled() const {
    auto* preferences = userData->userPreferences();
    return preferences && preferences->developerTipsVisible();
}
