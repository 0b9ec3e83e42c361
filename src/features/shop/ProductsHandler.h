#pragma once
#include "features/shop/ProductStore.h"
#include "net/Forward.h"

class CostModel;
class GraphicSpecialOfferModel;
class PlayerModel;
class ProductModel;
class ResourcesHandler;
class ShopWindowModel;
class SpecialOfferWindowModel;
class VipLevelHandler;
struct Cost;
struct CostData;
template<class T>
class ICategoryStrategy;

// One thing that the player has paid for.
class UserOrderModel : public Object {
public:
    UserOrderModel(const RawUserOrder& record, PlayerModel* player, ProductModel* product);
    void Update(const RawUserOrder& record);
    bool isDeclined() const;  // a present that came back

    const int id, userId, productId, giftUserId;
    bool completed = false, giftDeclined = false, isProcessing = false;
    PlayerModel* const player;
    const Ref<ProductModel> product;
};

// The shop: what is sold, the offers made to this player, and every purchase from the store to the thanks.
// What was bought is the server's to give; it tells of it by a push.
class ProductsHandler : public Object {
public:
    static constexpr int SHOW_NEW_SPECIAL_OFFERS_LIMIT = 3;
    using Products = std::vector<Ref<ProductModel>>;
    using Offers = std::vector<Ref<GraphicSpecialOfferModel>>;

    explicit ProductsHandler(IUserData* userData, IProductStore* store = nullptr);  // else the device's
    ~ProductsHandler() override;
    void Init();
    void InitUserOrders(const Records<RawUserOrder>& orders, const Records<RawUserSpecialOffer>& offers);
    void UpdateOrders(const Records<RawUserOrder>& orders);
    void UpdateSpecialOffers(const Records<RawUserSpecialOffer>& offers);
    void OnOrderPaid(const std::vector<Cost>& loots, const std::vector<Cost>& vipRewards);
    void OnLocationLoad();

    void BuyProduct(ProductModel* product);
    void ShowShopWindow();
    void ShowSpecialOfferWindow(GraphicSpecialOfferModel* offer = nullptr);
    void ShowIapNotInitializedAlert();

    ProductModel* GetProduct(int id) const;
    Products GetProductsByStrategy(const ICategoryStrategy<ProductModel>& strategy) const;
    const Offers& GetSpecialOffers() const { return specialOffers; }
    Offers GetPerkOffers() const;
    UserOrderModel* GetOrder(int id) const;
    Ref<IStoreProduct> GetStoreProduct(const std::string& storeId) const { return _productStore->GetProduct(storeId); }
    std::vector<Ref<CostModel>> CreateCosts(const std::vector<CostData>& costs) const;
    VipLevelHandler* vipLevelHandler() const;
    bool debugInfoEnabled() const;
    void UpdateSpecialOfferState(int id);  // the player has seen it
    void UpdateSpecialOfferButton();

    Signal<> onRemoveSpecialOffersSignal;

private:
    void CreateProductModels();
    void OnStoreInitialized();
    void ShowNewSpecialOffers();
    void FetchAdditionalProducts();
    void AddToAdditionalProducts(ProductModel* product);
    void OnAdditionalProductsAdded();
    void OnAdditionalProductsFailed();
    void OnProductPurchaseSuccess(const ProductPurchaseSuccessResponse& response);
    void OnProductPurchaseError(const ProductPurchaseErrorResponse& response);
    ProductModel* GetProductByStoreId(const std::string& storeId) const;
    void InitSpecialOfferModel(const RawUserSpecialOffer& record);
    void UpdateSpecialOffer(const RawUserSpecialOffer& record);
    GraphicSpecialOfferModel* GetSpecialOfferModel(int productId) const;
    void RemoveSpecialOffer(GraphicSpecialOfferModel* offer);
    void SpecialOfferChangeHandler(GraphicSpecialOfferModel* offer);
    void SortSpecialOffers();
    void OpenSpecialOffers() { ShowSpecialOfferWindow(); }

    IUserData* const userData;
    ResourcesHandler* const resourcesHandler;
    const Ref<IProductStore> _productStore;
    std::vector<Ref<UserOrderModel>> orderModels;
    Products products;
    Offers specialOffers;         // those that end first come first
    Products additionalProducts;  // the store hasn't been asked for them yet
    Ref<ShopWindowModel> shopWindowModel;
    bool newOffersWait = false;  // for the store
};
