/*
 * Describes the shop window's data: entries that can be shown as cards, the columns that hold
 * them, and the controller that collects both. An entry says through RenderAsMiniCard whether it
 * leaves room for a neighbour and through GetColumnItemPrefab which template its column uses. The
 * window's model owns the controller, which keeps the rank and daily bonus cards between calls,
 * while the columns are made anew for each request. Handlers are held as plain pointers, so they
 * must outlive these models.
 */
#pragma once
#include "features/shop/ProductModel.h"
#include "features/shop/vip/VipLevelHandler.h"
#include "ui/lists/CategoryModel.h"
#include "ui/scrollers/Scroller.h"
#include "ui/windows/WindowBaseModel.h"

class BaseTimer;
class DailyBonusHandler;

// The products of one category of the shop.
class ProductStrategy : public CategoryStrategyBase<ProductModel> {
public:
    using CategoryStrategyBase::CategoryStrategyBase;
    // Throws std::invalid_argument when data is empty, unlike the season pass strategy, which
    // returns an empty list.
    List GetItems(const List& data) const override;
};

// The season's pass, while it is sold.
class SeasonPassProductStrategy : public CategoryStrategyBase<ProductModel> {
public:
    // The category plays no part here: GetItems goes by the type of the product and by
    // CanBeAddedToShop().
    SeasonPassProductStrategy() : CategoryStrategyBase("") {}
    List GetItems(const List& data) const override;
};

// The player's rank of honour, with the way to its window.
class VipLevelPremiumShopCardModel : public Object, public IPremiumShopEntity {
public:
    explicit VipLevelPremiumShopCardModel(VipLevelHandler* vipLevelHandler);
    // This and the two getters below read the handler at each call and keep no copy, so after a
    // change of rank a card must ask again instead of holding on to a former level.
    GameResource* VipResource() const { return _vipLevelHandler->VipResource; }
    VipLevelModel* CurrentVipLevel() const { return _vipLevelHandler->VipLevel; }
    VipLevelModel* NextVipLevel() const { return _vipLevelHandler->NextVipLevel; }
    void ShowVipLevelsWindow() { _vipLevelHandler->ShowVipLevelsWindow(); }
    // A large card: InColumns adds nothing after it in the same column.
    bool RenderAsMiniCard() const override { return false; }
    std::string GetColumnItemPrefab() const override {
        return "Prefabs/Controls/Item/Premium/VipLevelPremiumShopCardColumnItem";
    }

    Signal<VipLevelModel*, const std::vector<Cost>&> OnLevelChangeSignal;

private:
    // Passes the handler's signal on, so a card listens to its model and needn't know the handler.
    void OnLevelChange(VipLevelModel* level, const std::vector<Cost>& costs) {
        OnLevelChangeSignal.Invoke(level, costs);
    }
    VipLevelHandler* const _vipLevelHandler;
};

// Today's present, or the wait for the next one.
class DailyBonusPremiumShopCardModel : public Object, public IPremiumShopEntity {
public:
    explicit DailyBonusPremiumShopCardModel(DailyBonusHandler* dailyBonusHandler)
        : _dailyBonusHandler(dailyBonusHandler) {}
    bool IsLevelReached() const;
    bool CanGetReward() const;
    Signal<>& OnUpdateActiveDaySignal() const;
    BaseTimer* GetActiveDayTimer() const;
    void OnGetReward();
    // A small card: one more entry, small or large, may follow it in its column.
    bool RenderAsMiniCard() const override { return true; }
    std::string GetColumnItemPrefab() const override {
        return "Prefabs/Controls/Item/Premium/DailyBonusPremiumShopCardColumnItem";
    }

private:
    DailyBonusHandler* const _dailyBonusHandler;
};

// One column of the shop: a large card, or up to two small ones.
class ShopColumn : public Object, public IRenderableEnhancedModel, public ISubject {
public:
    // Needs at least one entry, because GetItemPrefab reads the first without a check. The list is
    // const, so a change in the shop's contents calls for new columns.
    explicit ShopColumn(std::vector<Ref<IPremiumShopEntity>> entries) : entries(std::move(entries)) {}
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;
    bool isOver() const override;  // with an offer that it shows
    const std::vector<Ref<IPremiumShopEntity>> entries;
};

// What the shop shows, in its order.
class ShopColumnProductsController : public Object {
public:
    static constexpr size_t ProductsPerColumn = 2;
    using Entries = std::vector<Ref<IPremiumShopEntity>>;

    ShopColumnProductsController(ProductsHandler* productsHandler, IUserData* userData);
    Entries GetProducts() const;
    std::vector<Ref<ShopColumn>> GetProductColumns() const { return InColumns(GetProducts()); }
    // Static and free of any handler: the result depends only on the entries and their order.
    static std::vector<Ref<ShopColumn>> InColumns(const Entries& entries);

private:
    // Both strategies hold only their criteria, so the same two objects serve every call of
    // GetProducts.
    const ProductStrategy _currencyStrategy{ProductType::CATEGORY_CURRENCY};
    const SeasonPassProductStrategy _seasonPassStrategy;
    ProductsHandler* const _productsHandler;
    Ref<VipLevelPremiumShopCardModel> _vipLevelPremiumShopCardModel;  // none without ranks
    Ref<DailyBonusPremiumShopCardModel> _dailyBonusPremiumShopCardModel;
};

class ShopWindowModel : public WindowBaseModel {
public:
    ShopWindowModel(ProductsHandler* productsController, IUserData* userData);
    GameResource* basicResource() const;
    GameResource* premiumResource() const;
    std::vector<Ref<ShopColumn>> ProductItemColumns() const {
        return _shopColumnProductsController->GetProductColumns();
    }

private:
    IUserData* const userData;
    const Ref<ShopColumnProductsController> _shopColumnProductsController;
};
