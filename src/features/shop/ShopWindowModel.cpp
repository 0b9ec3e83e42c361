/*
 * Chooses what the shop window offers and packs it into columns. ShopWindowModel leaves the work
 * to ShopColumnProductsController, whose GetProducts gathers the entries in display order and
 * whose InColumns groups them. Each ShopColumn then tells the scroller which template draws it.
 * The two strategies are the filters that the controller hands to ProductsHandler.
 */
#include "features/shop/ShopWindowModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/shop/ProductsHandler.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "foundation/PrefabUtil.h"

ProductStrategy::List ProductStrategy::GetItems(const List& data) const {
    // An empty list is refused with an exception, while a list without this category simply gives
    // an empty result. Matches keep their order.
    if (data.empty()) throw std::invalid_argument("Products data must be not null");
    List found;
    for (auto& product : data)
        if (product->category() == category) found.push_back(product);
    return found;
}

SeasonPassProductStrategy::List SeasonPassProductStrategy::GetItems(const List& data) const {
    List found;
    for (auto& product : data)
        if (auto* pass = As<SeasonPremiumPassProductModel>(product); pass && pass->CanBeAddedToShop())
            found.push_back(product);
    return found;
}

VipLevelPremiumShopCardModel::VipLevelPremiumShopCardModel(VipLevelHandler* vipLevelHandler)
    : _vipLevelHandler(vipLevelHandler) {
    vipLevelHandler->OnLevelChangeSignal.Add(this, &VipLevelPremiumShopCardModel::OnLevelChange);
}

EnhancedScrollerCellView* ShopColumn::GetItemPrefab(const std::string&) {
    // The first entry decides the template for the whole column, so a column must not be empty.
    // The path also becomes the cell's identifier, which keeps cells of different templates apart
    // when the scroller reuses them.
    const std::string path = entries[0]->GetColumnItemPrefab();
    auto* cell = PrefabUtil::GetPrefab<EnhancedScrollerCellView>(path);
    if (cell) cell->cellIdentifier = path;
    return cell;
}

bool ShopColumn::isOver() const {
    return std::ranges::any_of(entries, [](auto& entry) {
        auto* offer = As<ISubject>(entry);
        return offer && offer->isOver();
    });
}

ShopColumnProductsController::ShopColumnProductsController(ProductsHandler* productsHandler, IUserData* userData)
    : _productsHandler(productsHandler) {
    // Whether these two cards exist is settled once, here. Ranks need a handler that has levels;
    // the daily bonus needs only its handler.
    if (auto* vip = productsHandler->vipLevelHandler(); vip && !vip->LevelModels.empty())
        _vipLevelPremiumShopCardModel = New<VipLevelPremiumShopCardModel>(vip);
    if (auto* dailyBonus = userData->dailyBonusHandler())
        _dailyBonusPremiumShopCardModel = New<DailyBonusPremiumShopCardModel>(dailyBonus);
}

ShopColumnProductsController::Entries ShopColumnProductsController::GetProducts() const {
    // The order of these steps is the order on screen, and InColumns relies on it to decide which
    // cards become neighbours.
    Entries entries;
    if (_vipLevelPremiumShopCardModel) entries.emplace_back(_vipLevelPremiumShopCardModel.get());
    for (auto& pass : _productsHandler->GetProductsByStrategy(_seasonPassStrategy)) entries.emplace_back(pass.get());
    for (auto& offer : _productsHandler->GetSpecialOffers()) entries.emplace_back(offer.get());
    // The level is asked at each call, so this card can appear later without a new controller.
    if (_dailyBonusPremiumShopCardModel && _dailyBonusPremiumShopCardModel->IsLevelReached())
        entries.emplace_back(_dailyBonusPremiumShopCardModel.get());
    for (auto& product : _productsHandler->GetProductsByStrategy(_currencyStrategy))
        entries.emplace_back(product.get());
    return entries;
}

// A small card shares its column with whatever comes next.
std::vector<Ref<ShopColumn>> ShopColumnProductsController::InColumns(const Entries& entries) {
    std::vector<Ref<ShopColumn>> columns;
    // A large card closes its column, and so does the second card. With L for large and s for
    // small, the entries L, s, L, s, s, s become [L], [s, L], [s, s], [s]. The inner loop takes at
    // least one entry each time, so no column is empty and the outer loop moves on.
    for (size_t i = 0; i < entries.size();) {
        Entries column;
        bool open = true;
        while (open && column.size() < ProductsPerColumn && i < entries.size()) {
            open = entries[i]->RenderAsMiniCard();
            column.push_back(entries[i++]);
        }
        columns.push_back(New<ShopColumn>(std::move(column)));
    }
    return columns;
}

ShopWindowModel::ShopWindowModel(ProductsHandler* productsController, IUserData* userData)
    : WindowBaseModel("shop_vertical"),
      userData(userData),
      _shopColumnProductsController(New<ShopColumnProductsController>(productsController, userData)) {
    _headerText = Translate("ui_shop_window_header");
}
GameResource* ShopWindowModel::basicResource() const { return userData->resourcesHandler()->basicResource(); }
GameResource* ShopWindowModel::premiumResource() const { return userData->resourcesHandler()->premiumResource(); }
