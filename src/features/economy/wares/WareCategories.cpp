/*
 * Decides which wares a tab shows and in which order, and builds the tabs themselves. GetItems
 * filters by category, adds a few wares of higher levels as a preview and sorts the result with
 * the virtual SortByParams, which plants and storage replace. Library creates each list of tabs on
 * first use and hands out the same models from then on.
 */
#include "features/economy/wares/WareCategories.h"
#include "data/library/Library.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "features/economy/wares/StoredResourceWareModel.h"
#include "ui/buttons/CategoryButton.h"

WareCategoryStrategy::Wares WareCategoryStrategy::GetItems(const Wares& wares) const {
    Wares shown, locked;
    for (auto& ware : wares) {
        if (!ware->IsBelongToCategory(category) || !ware->isOffered()) continue;
        (ware->isEnabledForLevel() ? shown : locked).push_back(ware);
    }
    std::ranges::stable_sort(locked, {}, [this](auto& ware) { return ware->GetIndex(category); });
    // Fills up to ten: 7 open wares allow 3 locked ones. With ten or more open, one locked ware is
    // still shown.
    const size_t wanted = std::min(shown.size() < 10 ? 10 - shown.size() : 1, locked.size());
    // Goes past the wanted number while the level stays the same: with levels 4, 5, 5, 6 and 2
    // wanted, the second 5 comes along and 6 does not. If any are locked, wanted is at least 1, so
    // the look at i - 1 never happens for the first.
    for (size_t i = 0; i < locked.size() && (i < wanted || locked[i]->level() == locked[i - 1]->level()); ++i)
        shown.push_back(locked[i]);
    std::ranges::stable_sort(shown, [this](auto& a, auto& b) { return SortByParams(*a, *b); });
    return shown;
}

WareCategoryStrategy::Wares WareCategoryStrategy::GetConcreteItems(const Wares& wares,
                                                                   const std::vector<int>& ids) const {
    Wares items = GetItems(wares);
    // Filters the finished list, so a locked ware beyond the preview stays out even if its id is
    // asked for.
    std::erase_if(items, [&](auto& ware) { return !std::ranges::count(ids, ware->libraryId()); });
    return items;
}

bool WareCategoryStrategy::SortByParams(WareModel& a, WareModel& b) const {
    // Compares the fields from left to right, and false sorts before true, hence the negations.
    // Wares that can be built here lead, then open ones, then limited ones with the smallest time
    // first. Among those not open, wares above the player's level precede the ones blocked
    // otherwise; the index settles the rest.
    auto order = [this](WareModel& ware) {
        const bool open = ware.isEnabledToBuild() && ware.isEnabledForLevel();
        return std::tuple(!ware.isCanBuildHere(), !open, !ware.isTimeLimited(),
                          ware.isTimeLimited() ? ware.GetTime() : 0, ware.isEnabledForLevel(), ware.GetIndex(category));
    };
    return order(a) < order(b);
}

bool WarePlantsCategoryStrategy::SortByParams(WareModel& a, WareModel& b) const {
    auto isPlot = [](WareModel& ware) {
        auto* object = As<ObjectWareModel>(&ware);
        return object && object->IsPlot();
    };
    // The normal order applies between two plots or two other wares; a ware that is no
    // ObjectWareModel counts as no plot.
    return isPlot(a) != isPlot(b) ? isPlot(a) : WareCategoryStrategy::SortByParams(a, b);
}

bool StorageWareCategoryStrategy::SortByParams(WareModel& a, WareModel& b) const {
    // Two of the same kind compare as equal, and the stable sort in GetItems then keeps the order
    // they came in.
    return As<LootBoxWareModel>(&a) && !As<LootBoxWareModel>(&b);
}

Ref<WareCategoryModel> WareCategoryModel::CreateStorageCategory(const std::string& name) {
    return New<StorageWareCategoryModel>(name);
}
Ref<WareCategoryModel> WareCategoryModel::Create(const std::string& name) {
    return name == WareCategory::PLANTS ? New<WarePlantsCategoryModel>(name) : New<WareCategoryModel>(name);
}

CategoryButton* WareCategoryModel::GetButton() {
    CategoryButton* button = CategoryModelBase::GetButton();
    if (isLocked) button->ApplyLockStateFilter();
    return button;
}

// The tabs of the build menu, made once.

const std::vector<Ref<WareCategoryModel>>& Library::GetBuildMenuCategories() {
    // An empty list means not made yet. Later calls return the same models, so a change such as
    // isLocked is seen by all who use them.
    if (_buildMenuCategories.empty())
        for (const char* name : WareCategory::BUILD_MENU_CATEGORIES)
            _buildMenuCategories.push_back(WareCategoryModel::Create(name));
    return _buildMenuCategories;
}

const std::vector<Ref<WareCategoryModel>>& Library::GetStorageBuildMenuCategories() {
    if (_storageBuildMenuCategories.empty())
        for (const char* name : WareCategory::STORAGE_BUILD_MENU_CATEGORIES)
            _storageBuildMenuCategories.push_back(WareCategoryModel::CreateStorageCategory(name));
    return _storageBuildMenuCategories;
}

const std::vector<Ref<WareCategoryModel>>& Library::GetSocialBuildMenuCategories() {
    if (_socialBuildMenuCategories.empty())
        for (const char* name : WareCategory::SOCIAL_BUILD_MENU_CATEGORIES)
            _socialBuildMenuCategories.push_back(WareCategoryModel::CreateSocialCategory(name));
    return _socialBuildMenuCategories;
}

// Follows the order of the tabs, not that of the names. Names without a tab are passed over, and
// NEW is left out even when it is asked for.
static std::vector<Ref<WareCategoryModel>> Named(const std::vector<Ref<WareCategoryModel>>& categories,
                                                 const std::vector<std::string>& names) {
    std::vector<Ref<WareCategoryModel>> found;
    for (auto& category : categories)
        if (category->name() != WareCategory::NEW && std::ranges::count(names, category->name()))
            found.push_back(category);
    return found;
}

std::vector<Ref<WareCategoryModel>> Library::GetBuildMenuCategoriesByNames(const std::vector<std::string>& names) {
    return Named(GetBuildMenuCategories(), names);
}
std::vector<Ref<WareCategoryModel>> Library::GetStorageBuildMenuCategoriesByNames(
    const std::vector<std::string>& names) {
    return Named(GetStorageBuildMenuCategories(), names);
}
std::vector<Ref<WareCategoryModel>> Library::GetSocialBuildMenuCategoriesByNames(
    const std::vector<std::string>& names) {
    return Named(GetSocialBuildMenuCategories(), names);
}
