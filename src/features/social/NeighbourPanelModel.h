#pragma once
#include "features/hud/panels/PanelModelController.h"
#include "features/social/NeighbourStrategies.h"

// Some of the neighbours, under one of the names of NeighbourCategoryType.
class NeighbourCategoryModel : public CategoryModelBase {
public:
    using Neighbours = std::vector<Ref<NeighbourModel>>;
    using CategoryModelBase::CategoryModelBase;
    Ref<Object> GetStrategy() override { return New<NeighbourCategoryStrategy>(name()); }
    const NeighbourCategoryStrategy& neighbourStrategy() const {
        return *static_cast<NeighbourCategoryStrategy*>(strategy());
    }
};

class FavoriteNeighbourCategoryModel : public NeighbourCategoryModel {
public:
    FavoriteNeighbourCategoryModel() : NeighbourCategoryModel(NeighbourCategoryType::CATEGORY_FAVORITE) {}
    Ref<Object> GetStrategy() override { return New<FavouriteCategoryStrategy>(name()); }
};

// The strip of friends at the foot of the screen.
class NeighbourPanelModel : public PanelModelBase {
public:
    using Neighbours = NeighbourCategoryModel::Neighbours;

    NeighbourPanelModel();
    void Init();  // until then it tells nobody of changes

    Neighbours GetNeighbours() const { return activeCategory->neighbourStrategy().GetItems(neighbours); }
    Neighbours GetFriends() const { return categories.back()->neighbourStrategy().GetItems(neighbours); }
    int GetFollowersCount() const;                // who waits for an answer
    int giftCount() const { return _giftCount; }  // that wait, or haven't been seen
    void SetGiftCount(int value);
    void SetNeighbours(Neighbours value);
    NeighbourCategoryModel* GetActiveCategory() const { return activeCategory; }
    void SetCategory(const std::string& name);
    void SetNeighbourVisitTarget(NeighbourModel* neighbour);
    void ClearNeighbourVisitTarget() { neighbourVisitTarget = nullptr; }
    void DelegateShowNeighbourWindow() { showNeighbourWindowSignal.Invoke(false); }

    Signal<> categoryChangeSignal, neighboursChangeSignal, showGiftsWindowSignal, showRatingWindowSignal;
    Signal<bool> showNeighbourWindowSignal;  // true: on the tab where there is something to do
    Signal<const NeighbourModel::Locations&, NeighbourPanelItem*> showLocationsListSignal;
    Signal<NeighbourModel*> showConcreteNeighbourSignal;

    const std::vector<Ref<NeighbourCategoryModel>> categories;
    Ref<NeighbourModel> neighbourVisitTarget;  // to whom the player is led

private:
    const Ref<NeighbourCategoryStrategy> followerStrategy =
        New<NeighbourCategoryStrategy>(NeighbourCategoryType::CATEGORY_FOLLOWER);
    Ref<NeighbourCategoryModel> activeCategory;
    Neighbours neighbours;
    int _giftCount = 0;
    bool initialized = false;
};
