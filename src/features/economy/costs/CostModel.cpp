/*
 * Turns costs into texts, total prices and item views. Texts are put together from the stock and
 * the scaled amount without its sign. For views, an item type is looked up in one table that names
 * the prefab to build and, where a view may be reused, the class it must have. Render builds and
 * binds a new view, while ReRender binds an existing one to this cost. Loot boxes depart from the
 * table, and both paths have to agree on that.
 */
#include "features/economy/costs/CostModel.h"
#include <stdexcept>
#include "app/base/StringUtils.h"
#include "features/economy/costs/CostItems.h"
#include "features/economy/resources/LootBoxResource.h"
#include "foundation/PrefabUtil.h"
#include "ui/scrollers/EnhancedScroller.h"

// Signals even if the value is the same, unlike SetDeltaMultiplier.
void CostModel::SetDelta(int value) {
    costData.delta = value;
    changeDeltaSignal.Invoke();
}

void CostModel::SetDeltaMultiplier(float value) {
    if (value == _deltaMultiplier) return;
    _deltaMultiplier = value;
    // The signal carries the multiplier cut to an int, so 1.5 arrives as 1; read deltaMultiplier()
    // for the exact value.
    multiplierChangeSignal.Invoke(static_cast<int>(value));
}

// Stock first, then price without its sign: 3 in stock and a delta of -5 read as "3/5". The
// resource must not be null.
std::string CostModel::GetRequirementsWithAbbreviation() const {
    return TextUtils::AbbreviateNumber(resource->amount()) + "/" + GetAbstractDeltaWithAbbreviation();
}
std::string CostModel::GetRequirementsWithFullAmount() const {
    return TextUtils::ShrinkNumber(resource->amount()) + "/" + TextUtils::ShrinkNumber(GetAbsoluteDelta());
}
std::string CostModel::GetAbstractDeltaWithAbbreviation() const {
    return TextUtils::AbbreviateNumber(GetAbsoluteDelta());
}
// The difference isn't clamped, so this is meant for costs that aren't met: with 8 in stock and a
// price of 5 it would be -3.
std::string CostModel::GetNotEnoughAmountWithAbbreviation() const {
    return TextUtils::AbbreviateNumber(GetNotEnoughAmount());
}

// What the player has but holds back elsewhere isn't bought a second time.
std::vector<Ref<CostModel>> CostModel::GetNotEnoughCosts(const std::vector<Ref<CostModel>>& costs) {
    std::vector<Ref<CostModel>> missing;
    // The order of the tests matters: a cost without a resource counts as enough and stops there,
    // before canBePurchased would use the null resource.
    for (auto& cost : costs)
        if (!cost->isEnough() && cost->canBePurchased() && cost->GetNotEnoughAmount() > 0) missing.push_back(cost);
    return missing;
}

int CostModel::GetSummaryPrice(const std::vector<Ref<CostModel>>& costs) {
    int sum = 0;
    // A cost that is met adds 0, and a negative price can't lower the sum: 30, 0 and -10 make 30.
    for (auto& cost : costs) sum += std::max(0, cost->GetPurchasePrice());
    return sum;
}

// Views

namespace {
// A null viewType marks views that are not reused; GetViewType throws for them.
struct CostView {
    const char *itemType, *prefab, *viewType;
};  // the class: of views that can serve another cost
constexpr const char* folder = "Prefabs/Items/";
// Item types must be unique, since the search takes the first match, but several may share a
// prefab. Prefab paths are relative to the folder above.
constexpr CostView views[] = {
    {"cost-item", "Resource/Cost/CostItem", nullptr},
    {"cost-item-big", "Resource/Cost/CostItemBig", nullptr},
    {"cost-card-3", "Resource/Cost/CostCard3", "CostCard3"},
    {"resource-reward-with-x", "Resource/ResourceRewardWithX", "ResourceRewardWithX"},
    {"resource-reward-small-with-x", "Resource/Cost/ResourceRewardSmallWithX", nullptr},
    {"cost-item-with-amount", "Resource/Cost/CostItemWithAmount", "CostItemWithAmount"},
    {"cost-item-give", "Resource/Cost/CostItemGive", nullptr},
    {"cost-item-with-outline", "Resource/Cost/CostItemWithOutline", nullptr},
    {"small-cost-item-vertical", "Resource/Cost/SmallCostItemVertical", nullptr},
    {"small-cost-item", "Resource/Cost/SmallCostItem", "SmallCostItem"},
    {"small-cost-item-white", "Resource/Cost/SmallCostItemWhite", nullptr},
    {"ingredient-cost-item", "Resource/Cost/IngredientCostItemHint", nullptr},
    {"wish-tiny-reward-item", "Resource/Cost/ResourceRewardSmall", nullptr},
    {"resource_reward_small_reversed", "Resource/Cost/ResourceRewardSmallReversed", nullptr},
    {"quest-set-reward-item", "Resource/Cost/ResourceRewardSmallReversed", nullptr},
    {"resource-reward-without-text", "Resource/ResourceRewardWithoutText", nullptr},
    {"user-random-reward-small", "Resource/ResourceRewardWithoutText", nullptr},
    {"resource-reward-big", "Resource/ResourceRewardBig", "ResourceRewardBig"},
    {"resource-reward-LARGE", "Resource/ResourceRewardBig", "ResourceRewardBig"},
    {"purchase-cost-item", "Resource/Cost/PurchaseCostItem", "PurchaseCostItem"},
    {"graphic-bundle-resource-reward", "Resource/ResourceGraphicBundleReward", "ResourceGraphicBundleReward"},
    {"graphic-offer-product-resource-reward", "Resource/ResourceGraphicOfferProductReward", nullptr},
    {"purchase-chain-item-reward", "Resource/PurchaseChainRewardItem", nullptr},
    {"quest-wave-set-task-reward", "Resource/Cost/QuestWaveSetConditionReward", nullptr},
    {"vip-level-reward", "Resource/Cost/VipLevelItemReward", nullptr},
    {"resource-reward-big-without-text", "Resource/ResourceRewardBigWithoutText", nullptr},
    {"order_set_next_order_item", "OrderSet/OrderSetNextOrderItem", "OrderSetNextOrderItem"},
};
// The reference points into the constant table, so it stays valid. An unknown type throws.
const CostView& ViewOf(const std::string& itemType) {
    for (auto& view : views)
        if (itemType == view.itemType) return view;
    throw std::invalid_argument("CostModel. Item renderer type " + itemType + " is not supported");
}

bool IsBoxToOpen(const CostView& view, GameResource* resource) {
    // The string_view makes this a comparison of the text; two plain char pointers would be
    // compared by address.
    return view.prefab == std::string_view("Resource/ResourceRewardBig") && As<LootBoxResource>(resource);
}
}  // namespace

BaseRenderableItem* CostModel::Render(const std::string& itemType) {
    if (!resource) throw std::invalid_argument("CostModel. User resource model must be not null");
    const CostView& view = ViewOf(itemType);
    // A loot box gets its own prefab wherever the table says ResourceRewardBig, which covers both
    // the big and the LARGE type.
    const std::string prefab = IsBoxToOpen(view, resource) ? "Resource/RewardLootBoxItem" : view.prefab;
    auto* item = PrefabUtil::GetPrefabInstance<BaseRenderableItem>(folder + prefab);
    // LARGE shares its prefab with the big reward and differs by this size, set before the view is
    // bound.
    if (itemType == "resource-reward-LARGE") item->node->SetSize({180, 180});
    item->Init(this);
    return item;
}

// A null item or one of another class comes back unchanged and still unbound to this cost, so the
// caller has to tell the cases apart. A type whose views aren't reused throws even for a null
// item.
BaseRenderableItem* CostModel::ReRender(const std::string& itemType, BaseRenderableItem* item) {
    const std::string viewType = GetViewType(itemType);
    if (item && static_cast<Component*>(item)->viewClass().Is(viewType)) item->Init(this);
    return item;
}

// Must name the class that Render's prefab has, so it asks the same IsBoxToOpen; if the two
// differed, ReRender would refuse views that fit.
std::string CostModel::GetViewType(const std::string& itemType) {
    const CostView& view = ViewOf(itemType);
    if (!view.viewType) throw std::logic_error("a " + itemType + " serves one cost only");
    return IsBoxToOpen(view, resource) ? "RewardLootBoxItem" : view.viewType;
}

// Null for all types but this one, so check the result.
EnhancedScrollerCellView* CostModel::GetItemPrefab(const std::string& itemType) {
    if (itemType != "quest-chain-offer-reward") return nullptr;
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Items/QuestChainOfferRewardItem");
}
