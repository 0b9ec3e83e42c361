/*
 * Describes what the shop offers, as a family of classes over one shared base. The base holds ids,
 * prices and rewards; the graphic branch adds pictures and a layout, and bundles, passes, perks
 * and quest chains build on that. ProductFactory picks the class from the raw type, after which
 * CreateModel, overridden in most of the classes, pairs the product with the player's data. Most
 * fields are const, and the rest are filled while constructing or later.
 */
#pragma once
#include <string>
#include <vector>
#include "data/economy/CostData.h"
#include "data/raw/Products.h"
#include "engine/core/Object.h"

class IUserData;
class ProductModel;
struct RawUserSpecialOffer;

struct ProductType {
    static constexpr auto TYPE_BASIC = "basic", TYPE_GRAPHIC_OFFER = "graphic_offer",
                          TYPE_GRAPHIC_BUNDLE = "graphic_bundle", TYPE_CHAIN_ITEM = "chain_item",
                          TYPE_PIGGY_BANK = "piggy_bank",
                          TYPE_QUEST_WAVE_SET_PREMIUM_PASS = "quest_wave_set_premium_pass",
                          TYPE_QUEST_CHAIN_OFFER = "quest_chain_offer",
                          TYPE_SEASON_PREMIUM_PASS = "season_premium_pass", TYPE_PERK = "perk",
                          CATEGORY_CURRENCY = "currency", CATEGORY_ITEMS = "items";
};

// What the shop sells for real money or shows as a special offer.
class AbstractProductData : public Object {
public:
    explicit AbstractProductData(const RawProduct& raw);

    std::string iconUrl() const;
    // The Google id is what callers get; appleStoreId is not consulted.
    const std::string& mobileProductId() const { return googleStoreId; }
    // Goes by the type string, not by the class: a perk derives from GraphicOfferProductData, yet
    // this gives false for it.
    virtual bool isSpecialOffer() const {
        return type == ProductType::TYPE_GRAPHIC_OFFER || type == ProductType::TYPE_GRAPHIC_BUNDLE;
    }

    // what the shop knows of it; ProductModel.cpp has them all
    virtual Ref<ProductModel> CreateModel(IUserData* userData, const RawUserSpecialOffer* offer);

    const int id;
    const std::string googleStoreId, appleStoreId, webStoreId, type;
    const std::vector<CostData> costs;  // what the buyer gets
    const std::string alias;
    // Not set by the constructor, so it is empty until someone fills it in.
    std::string name;
    const float price;
    const std::optional<int> iconFileId;
    const int index;
    const std::string category;
    const std::vector<CostData> vipRewards;
    // These defaults are in place before the constructor's body runs, so what ParseProductUILayout
    // writes there is kept.
    int freeResourceCount = 0;
    std::string bonusText;
    // Declared here so that callers can read them from any product, but filled by
    // GraphicOfferProductData; for basic products they stay 0.
    float OldPrice = 0;
    int Discount = 0;

private:
    void ParseProductUILayout(const RawLayout& layout);
};

// Adds nothing to the base and uses its CreateModel; chain items are built as this class too.
class BasicProductData : public AbstractProductData {
public:
    using AbstractProductData::AbstractProductData;
};
class PiggyBankProductData : public BasicProductData {
public:
    using BasicProductData::BasicProductData;
    Ref<ProductModel> CreateModel(IUserData* userData, const RawUserSpecialOffer* offer) override;
};

// A product with pictures of its own.
class GraphicOfferProductData : public AbstractProductData {
public:
    // Throws DataError when the attributes or the graphic_offer layout are absent. The derived
    // classes pass through here and rely on it.
    explicit GraphicOfferProductData(const RawProduct& raw);
    Ref<ProductModel> CreateModel(IUserData* userData, const RawUserSpecialOffer* offer) override;
    std::string BackgroundUrl() const;
    std::string ShopProductBannerUrl() const;
    std::string animatedIconConfig() const;
    float headerOffsetY() const;

    std::string Description;
    // 0 when the record names no file.
    int animatedIconConfigFileId = 0;
    RawGraphicOfferLayout graphicOfferLayout;
    bool HasRewardQuest = false, HasRewardOutfit = false;
};

class GraphicBundleProductData : public GraphicOfferProductData {
public:
    using GraphicOfferProductData::GraphicOfferProductData;
    Ref<ProductModel> CreateModel(IUserData* userData, const RawUserSpecialOffer* offer) override;
};
class QuestWaveSetProductData : public GraphicBundleProductData {
public:
    using GraphicBundleProductData::GraphicBundleProductData;
    Ref<ProductModel> CreateModel(IUserData* userData, const RawUserSpecialOffer* offer) override;
};
class QuestChainOfferProductData : public GraphicOfferProductData {
public:
    using GraphicOfferProductData::GraphicOfferProductData;
    Ref<ProductModel> CreateModel(IUserData* userData, const RawUserSpecialOffer* offer) override;
};
class PerkProductData : public GraphicOfferProductData {
public:
    using GraphicOfferProductData::GraphicOfferProductData;
    Ref<ProductModel> CreateModel(IUserData* userData, const RawUserSpecialOffer* offer) override;
};

class SeasonPremiumPassProductData : public GraphicBundleProductData {
public:
    // May dereference the attributes without a test, because the base constructor runs first and
    // throws when they are absent.
    explicit SeasonPremiumPassProductData(const RawProduct& raw)
        : GraphicBundleProductData(raw), seasonId(raw.attributes->season_id.value_or(0)) {}
    // The pass is identified by its first reward; with no costs, at() throws std::out_of_range.
    int resourceId() const { return costs.at(0).resourceId; }
    Ref<ProductModel> CreateModel(IUserData* userData, const RawUserSpecialOffer* offer) override;

    // 0 when the record names no season.
    const int seasonId;
};

struct ProductFactory {
    static Ref<AbstractProductData> CreateProductFromData(const RawProduct& raw);
};
