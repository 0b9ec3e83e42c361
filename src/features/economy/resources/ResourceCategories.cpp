/*
 * Filters and orders the resources of a tab. GetItems keeps what CheckResource accepts, then sorts
 * it by SortByParams; since these are virtual, a subclass can change its tab by replacing a single
 * check. The end of the file fills the library's list of booster categories and looks them up by
 * name.
 */
#include "features/economy/resources/ResourceCategories.h"
#include "data/economy/BoosterCategories.h"
#include "data/economy/Modifiers.h"
#include "data/library/Library.h"
#include "features/economy/resources/LootBoxResource.h"
#include "features/economy/resources/PerkGameResource.h"
#include "features/economy/resources/ResourceKinds.h"

ResourceCategoryStrategy::List ResourceCategoryStrategy::GetItems(const List& data) const {
    List items;
    std::ranges::copy_if(data, std::back_inserter(items), [this](auto& resource) { return CheckResource(*resource); });
    // The sort is stable, so resources that compare as equal stay in the order of the data.
    std::ranges::stable_sort(items, [this](auto& a, auto& b) { return SortByParams(*a, *b) < 0; });
    return items;
}

ResourceCategoryStrategy::List ResourceCategoryStrategy::GetConcreteItems(const List& data,
                                                                          const std::vector<int>& ids) const {
    // The ids only narrow the tab: a resource that fails its checks stays out even when its id is
    // listed, and the order is that of the tab, not of the ids.
    List items = GetItems(data);
    std::erase_if(items, [&](auto& resource) { return !std::ranges::count(ids, resource->instanceId()); });
    return items;
}

template<class T>
static bool Is(const GameResource& resource) {
    return dynamic_cast<const T*>(&resource);
}

int ResourceCategoryStrategy::SortByParams(const GameResource& a, const GameResource& b) const {
    auto order = [](const GameResource& resource) {
        auto* stored = dynamic_cast<const StoredObjectResource*>(&resource);
        // False sorts before true, so each negated test puts those that pass it first, and an
        // earlier test outweighs all later ones. A temporary perk (false, true, ...) comes before
        // a permanent energy booster (true, false, ...). The last test puts stored objects that
        // fit the location before those that do not.
        return std::tuple(!resource.temporaryModel(), !Is<EnergeticResource>(resource), !Is<LootBoxResource>(resource),
                          !Is<FertilizerResource>(resource), !stored,
                          !(stored && stored->IsAvailableOnLocation(false)));
    };
    const auto left = order(a), right = order(b);
    // Only resources equal in all these tests are compared by their own kind's rule.
    return left < right ? -1 : right < left ? 1 : a.SortInsideCategory(b);
}

bool ResourceCategoryStrategy::CheckResource(const GameResource& resource) const {
    return resource.amount() > 0 && CheckCategory(resource) && resource.alive();
}
bool ResourceCategoryStrategy::CheckCategory(const GameResource& resource) const {
    return resource.category() == category;
}

bool AllCategoryStrategy::CheckCategory(const GameResource& resource) const {
    return resource.category() != ResourceCategory::SPECIAL && resource.category() != ResourceCategory::COLLECTION;
}

bool BoosterCategoryStrategy::CheckResource(const GameResource& resource) const {
    // Here the category holds a booster type, so it is compared with type(); the amount is not
    // asked for.
    return resource.type() == category && CheckCategory(resource) && resource.alive();
}
bool BoosterCategoryStrategy::CheckCategory(const GameResource& resource) const {
    return resource.category() == ResourceCategory::BOOSTER;
}

bool GiftableResourcesStrategy::CheckResource(const GameResource& resource) const {
    // Neither category nor amount matters here.
    return resource.staticModel->giftable && resource.alive();
}

ResourceCategoryStrategy::List EquipmentCategoryStrategy::GetItems(const List& data) const {
    List items = ResourceCategoryStrategy::GetItems(data);
    std::erase_if(items, [](auto& one) { return !Is<LootBoxResource>(*one) && !Is<StoredObjectResource>(*one); });
    // Needed after the sort, which puts temporary resources first even if they belong elsewhere.
    // Loot boxes count as available, and both groups keep their order.
    std::ranges::stable_partition(items, [](auto& one) {
        auto* stored = As<StoredObjectResource>(one);
        return !stored || stored->IsAvailableOnLocation(false);
    });
    return items;
}

bool MarketSaleStorageStrategy::CheckResource(const GameResource& resource) const {
    // Counts fakeAmount() where the base class counts amount().
    return resource.fakeAmount() > 0 && CheckCategory(resource) && resource.sellable();
}

bool MarketSaleStorageStrategy::CheckCategory(const GameResource& resource) const {
    if (category == ResourceCategory::ALL) return AllCategoryStrategy::CheckCategory(resource);
    return resource.category() == category;
}

bool OutfitResourceStrategy::CheckCategory(const GameResource& resource) const { return resource.type() == "outfit"; }

bool SeasonPerksStrategy::CheckResource(const GameResource& resource) const {
    return resource.staticModel->seasonId == seasonId && CheckCategory(resource) && resource.alive() &&
           !IsHidden(resource);
}
bool SeasonPerksStrategy::CheckCategory(const GameResource& resource) const { return resource.type() == "perk"; }
bool SeasonPerksStrategy::IsHidden(const GameResource& resource) {
    auto* perk = dynamic_cast<const PerkGameResource*>(&resource);
    // A resource that is not a PerkGameResource is never hidden.
    return perk && perk->GetModifierData()->hidden;
}

void Library::InitBoosterCategories(RawLibrary&) {
    // Without this a second call would list each category twice.
    boosterCategories.clear();
    for (auto* type : BoosterTypes::BOOSTER_TYPES) boosterCategories.push_back(New<BoosterCategoryModel>(type));
}

std::vector<Ref<BoosterCategoryModel>> Library::GetBoosterCategory(const std::vector<std::string>& names) const {
    std::vector<Ref<BoosterCategoryModel>> found;
    // The result follows the order of BOOSTER_TYPES, not of the names; unknown names are passed
    // over and repeated ones give one entry.
    for (auto& category : boosterCategories)
        if (std::ranges::count(names, category->name())) found.push_back(category);
    return found;
}
