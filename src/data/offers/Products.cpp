/*
 * Turns raw shop records into products of the class that fits their type. ProductFactory looks the
 * type up in a table of makers, and the maker runs the constructors: the shared part first and
 * then, for the graphic kinds, the offer part, which demands attributes and a graphic layout. A
 * record that fails these checks ends in a DataError, not in a half-filled product. URLs are not
 * stored but asked of the library at each call.
 */
#include "data/offers/Products.h"
#include "data/library/Library.h"
#include "engine/core/Failure.h"

AbstractProductData::AbstractProductData(const RawProduct& raw)
    : id(raw.id),
      googleStoreId(raw.google_store_id),
      appleStoreId(raw.apple_store_id),
      webStoreId(raw.web_store_id),
      type(raw.type),
      costs(CostData::CreateRewards(raw.costs)),
      alias(raw.title),
      price(raw.price),
      iconFileId(raw.image_file_id),
      index(raw.item_index),
      category(raw.shop_category),
      vipRewards(CostData::CreateRewards(raw.vip_rewards)) {
    // Both attributes and layout may be absent here; then freeResourceCount stays 0 and bonusText
    // empty.
    if (raw.attributes && raw.attributes->layout) ParseProductUILayout(*raw.attributes->layout);
}

std::string AbstractProductData::iconUrl() const { return Library::Instance().GetFileUrl(iconFileId); }

void AbstractProductData::ParseProductUILayout(const RawLayout& layout) {
    freeResourceCount = layout.free_resource_count.value_or(0);
    bonusText = layout.bonus_text;
}

GraphicOfferProductData::GraphicOfferProductData(const RawProduct& raw) : AbstractProductData(raw) {
    // The base part accepts a record without attributes, but the lines below dereference them, so
    // this check must come first.
    if (!raw.attributes) throw DataError("Special offer attributes must be not null");
    Description = raw.attributes->description;
    animatedIconConfigFileId = raw.attributes->animated_icon_config_file_id.value_or(0);
    OldPrice = raw.attributes->old_price.value_or(0);
    Discount = raw.attributes->discount.value_or(0);
    auto& layout = raw.attributes->layout;
    if (!layout || !layout->graphic_offer) throw DataError("Graphic offer layout is not configured");
    graphicOfferLayout = *layout->graphic_offer;
    // Being present is what counts for these two flags; the value isn't looked at.
    HasRewardQuest = graphicOfferLayout.has_reward_quest.has_value();
    HasRewardOutfit = graphicOfferLayout.has_reward_outfit.has_value();
}

std::string GraphicOfferProductData::BackgroundUrl() const {
    return Library::Instance().GetFileUrl(graphicOfferLayout.background_image_file_id);
}
std::string GraphicOfferProductData::ShopProductBannerUrl() const {
    return Library::Instance().GetFileUrl(graphicOfferLayout.shop_product_banner_file_id);
}
std::string GraphicOfferProductData::animatedIconConfig() const {
    return Library::Instance().GetFileUrl(animatedIconConfigFileId);
}
// The header is asked for at the call, not in the constructor, so a product can be built without
// this check.
float GraphicOfferProductData::headerOffsetY() const { return Need(graphicOfferLayout.header, "header").offset_y; }

// Gives each class a plain function of the same signature, because a constructor's address can't
// be stored in the table.
template<class T>
static Ref<AbstractProductData> NewKind(const RawProduct& raw) {
    return New<T>(raw);
}

Ref<AbstractProductData> ProductFactory::CreateProductFromData(const RawProduct& raw) {
    // Built once, at the first call. Basic and chain items share a maker but keep their own type
    // strings. A new type needs a row here.
    static const Dictionary<std::string, Ref<AbstractProductData> (*)(const RawProduct&)> kinds{
        {ProductType::TYPE_BASIC, NewKind<BasicProductData>},
        {ProductType::TYPE_CHAIN_ITEM, NewKind<BasicProductData>},
        {ProductType::TYPE_GRAPHIC_BUNDLE, NewKind<GraphicBundleProductData>},
        {ProductType::TYPE_GRAPHIC_OFFER, NewKind<GraphicOfferProductData>},
        {ProductType::TYPE_PERK, NewKind<PerkProductData>},
        {ProductType::TYPE_PIGGY_BANK, NewKind<PiggyBankProductData>},
        {ProductType::TYPE_QUEST_CHAIN_OFFER, NewKind<QuestChainOfferProductData>},
        {ProductType::TYPE_QUEST_WAVE_SET_PREMIUM_PASS, NewKind<QuestWaveSetProductData>},
        {ProductType::TYPE_SEASON_PREMIUM_PASS, NewKind<SeasonPremiumPassProductData>},
    };
    if (raw.type.empty()) throw DataError("Create product data error. Type must be not '' or null");
    auto* make = kinds.Find(raw.type);
    if (!make) throw DataError("Create product data error. Type `" + raw.type + "` is not supported");
    return (*make)(raw);
}
