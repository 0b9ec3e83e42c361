/*
 * Keeps the neighbours and the active category behind the panel, and tells listeners by signals
 * when something they draw has changed. Lists are filtered on request by a category's strategy, so
 * the stored one stays whole. Until Init is called, new neighbours and gift counts are stored
 * silently; Init then announces them once.
 */
#include "features/social/NeighbourPanelModel.h"
#include <algorithm>

NeighbourPanelModel::NeighbourPanelModel()
    : PanelModelBase("neighbours"),
      categories{New<FavoriteNeighbourCategoryModel>(),
                 New<NeighbourCategoryModel>(NeighbourCategoryType::CATEGORY_FRIEND)},
      activeCategory(categories.back()) {
    activeCategory->SetNamePrefix("ui_category_panel_");
}

void NeighbourPanelModel::Init() {
    if (!std::exchange(initialized, true)) neighboursChangeSignal.Invoke();
}

int NeighbourPanelModel::GetFollowersCount() const {
    return static_cast<int>(followerStrategy->GetItems(neighbours).size());
}

void NeighbourPanelModel::SetNeighbours(Neighbours value) {
    neighbours = std::move(value);
    if (initialized) neighboursChangeSignal.Invoke();
}

void NeighbourPanelModel::SetCategory(const std::string& name) {
    auto found = std::ranges::find(categories, name, [](auto& category) { return category->name(); });
    if (found == categories.end() || *found == activeCategory) return;
    activeCategory = *found;
    categoryChangeSignal.Invoke();
}

void NeighbourPanelModel::SetNeighbourVisitTarget(NeighbourModel* neighbour) {
    // The target is tried alone against the active filter. A friend who isn't a favourite gives an
    // empty result there, so the panel goes to all friends first and there can be a card to scroll
    // to.
    if (activeCategory->neighbourStrategy().GetItems({Ref(neighbour)}).empty())
        SetCategory(NeighbourCategoryType::CATEGORY_FRIEND);
    neighbourVisitTarget = neighbour;
    showConcreteNeighbourSignal.Invoke(neighbour);
}

void NeighbourPanelModel::SetGiftCount(int value) {
    if (std::exchange(_giftCount, value) != value && initialized) neighboursChangeSignal.Invoke();
}
