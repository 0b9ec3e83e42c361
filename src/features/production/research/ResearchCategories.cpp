/*
 * Supplies the tabs of the research window with their lists and views. A strategy filters the
 * handler's researches or groups down to one object id and sorts them; the tab models give it that
 * id and pass on the result. SetObject with a centre has to come before the lists are asked for,
 * as it writes the id into the strategy, which otherwise filters by 0. The lists are built anew at
 * each request, so they follow the handler's data.
 */
#include "features/production/research/ResearchCategories.h"
#include "features/production/research/ResearchCategoryItem.h"
#include "features/production/research/ResearchCenterObjectModel.h"
#include "features/production/research/ResearchHandler.h"
#include "foundation/PrefabUtil.h"

// Sorts a copy, so the order in data stays as it was. The sort is stable: elements for which
// SortByParams gives 0 keep the order they had in data.
template<class T, class Fits>
static std::vector<Ref<T>> Listed(const CategoryStrategyBase<T>& strategy, const std::vector<Ref<T>>& data, Fits fits) {
    std::vector<Ref<T>> listed;
    std::ranges::copy_if(data, std::back_inserter(listed), fits);
    std::ranges::stable_sort(listed, [&](auto& one, auto& other) { return strategy.SortByParams(*one, *other) < 0; });
    return listed;
}

ResearchCategoryStrategy::List ResearchCategoryStrategy::GetItems(const List& data) const {
    return Listed(*this, data, [this](auto& one) { return !one->isLocked() && one->objectId() == researchObjectId; });
}

// A negative result puts one first. Given groupIndex 5 under way, 2 not yet started and 1
// completed, the order is 5, 2, 1: groupIndex decides only between researches in the same state.
int ResearchCategoryStrategy::SortByParams(const ResearchModel& one, const ResearchModel& other) const {
    if (one.completed != other.completed) return one.completed ? 1 : -1;
    if (one.isResearchStarted() != other.isResearchStarted()) return one.isResearchStarted() ? -1 : 1;
    return one.groupIndex - other.groupIndex;
}

ResearchGroupCategoryStrategy::List ResearchGroupCategoryStrategy::GetItems(const List& data) const {
    return Listed(*this, data, [this](auto& one) { return one->staticModel->objectId == researchObjectId; });
}

int ResearchGroupCategoryStrategy::SortByParams(const ResearchGroupModel& one, const ResearchGroupModel& other) const {
    return one.staticModel->index - other.staticModel->index;
}

// A tab

void ResearchCenterWindowCategoryModel::SetObject(ResearchCenterObjectModel* centre) {
    researchObject = centre;
    // Null only detaches the tab; the strategy then keeps the id of the last centre.
    if (centre) SetObjectIdToStrategy(centre->libraryId());
}

void ResearchCenterWindowCategoryModel::RefreshNotificationCount() {
    // The new count is stored before the signal goes out, so a listener that reads
    // notificationCount gets the current value.
    const int before = std::exchange(notificationCount, GetNotificationsCount());
    if (notificationCount != before) notificationCountChangeSignal.Invoke();
}

BaseRenderableItem* ResearchCenterWindowCategoryModel::Render(const std::string&) {
    // The view is held weakly: the tab reuses it while it exists, and makes another once it is
    // gone.
    if (!item) item = CreateRenderableItem();
    return item;
}
BaseRenderableItem* ResearchCenterWindowCategoryModel::ReRender(const std::string&, BaseRenderableItem*) {
    throw std::logic_error("a tab's view shows no other tab");
}
std::string ResearchCenterWindowCategoryModel::GetViewType(const std::string&) {
    throw std::logic_error("a tab's view stands in no list");
}

// Its kinds

ResearchCategoryModel::Researches ResearchCategoryModel::GetResearchModels() const {
    return As<ResearchCategoryStrategy>(strategy())->GetItems(handler->researchModels());
}

void ResearchCategoryModel::SetObjectIdToStrategy(int objectId) {
    As<ResearchCategoryStrategy>(strategy())->researchObjectId = objectId;
}

ResearchCategoryItemBase* ResearchCategoryModel::CreateRenderableItem() {
    return PrefabUtil::CreateItem<ResearchCategoryItemBase>(static_cast<IRenderableItem*>(this),
                                                            "Prefabs/Items/ResearchCenter/ResearchCategoryItem");
}

ResearchGroupCategoryModel::Groups ResearchGroupCategoryModel::GetResearchGroups() const {
    return As<ResearchGroupCategoryStrategy>(strategy())->GetItems(handler->researchGroups());
}

void ResearchGroupCategoryModel::SetObjectIdToStrategy(int objectId) {
    As<ResearchGroupCategoryStrategy>(strategy())->researchObjectId = objectId;
}

ResearchCategoryItemBase* ResearchGroupCategoryModel::CreateRenderableItem() {
    return PrefabUtil::CreateItem<ResearchCategoryItemBase>(static_cast<IRenderableItem*>(this),
                                                            "Prefabs/Items/ResearchCenter/ResearchGroupCategoryItem");
}

int ResearchGroupCategoryModel::GetNotificationsCount() const {
    // Counts over the handler's whole list, not the strategy's, so the number does not depend on
    // SetObject.
    const auto& all = handler->researchModels();
    return static_cast<int>(
        std::ranges::count_if(all, [](auto& research) { return research->IsNotificationNeeded(); }));
}
