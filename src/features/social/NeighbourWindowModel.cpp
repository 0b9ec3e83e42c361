/*
 * Supplies the tabs of the neighbours' book with their texts, lists and notification counts. The
 * lists aren't stored: the neighbours tab hands the filter of a category to the handler each time
 * it is asked. When the handler reports a change, that tab passes the news on to those who show
 * its count.
 */
#include "features/social/NeighbourWindowModel.h"
#include "app/base/Translator.h"
#include "features/social/NeighbourPanelModel.h"

using namespace NeighbourCategoryType;

NeighboursCategoryModel::NeighboursCategoryModel(NeighbourHandler* handler)
    : NeighbourWindowCategoryBase(CATEGORY_NEIGHBOUR, handler),
      neighbours(New<NeighbourCategoryModel>(CATEGORY_NEIGHBOUR)),
      followers(New<NeighbourCategoryModel>(CATEGORY_FOLLOWER)) {
    handler->changeNeighboursSignal.Add(this, &NeighboursCategoryModel::UpdateRequestCount);
}

NeighbourHandler::Neighbours NeighboursCategoryModel::GetNeighbours() const {
    return handler->GetNeighboursByStrategy(neighbours->neighbourStrategy());
}
NeighbourHandler::Neighbours NeighboursCategoryModel::GetFollowers() const {
    return handler->GetNeighboursByStrategy(followers->neighbourStrategy());
}
std::string NeighboursCategoryModel::GetNeighbourListTitle() const {
    return Translate("ui_neighbours_list_title_neighbours");
}
std::string NeighboursCategoryModel::GetFollowerListTitle() const { return followers->GetButtonName(); }
// Filters the followers anew at each call: three waiting requests give 3, and none gives 0, which
// also takes away the tab's priority.
int NeighboursCategoryModel::GetFilteredNotificationCount() const { return static_cast<int>(GetFollowers().size()); }

std::string SuggestedNeighboursCategory::GetSuggestListTitle() const {
    return Translate("ui_neighbours_list_title_suggested");
}

std::string BlacklistCategory::GetListTitle() const { return Translate("ui_neighbours_list_title_blacklist"); }
std::string BlacklistCategory::GetListDescription() const {
    // For the name "blacklist" the key is "ui_category_blacklist_description", so the text depends
    // on the name given in the constructor.
    return Translate("ui_category_" + name() + "_description");
}

// The suggestions tab is made first and then put into the list, so the member and the second tab
// are the same object.
NeighbourWindowModel::NeighbourWindowModel(NeighbourHandler* handler)
    : WindowBaseModel("neighbour"),
      suggestedFriendsCategory(New<SuggestedNeighboursCategory>(handler)),
      categories{New<NeighboursCategoryModel>(handler), suggestedFriendsCategory, New<BlacklistCategory>(handler)} {
    _headerText = Translate("ui_window_header_neighbours");
}

// The first tab with priority wins, in the order of the tabs. With one follower waiting that is
// the neighbours tab; with none the suggestions are returned, so the result is never null.
NeighbourWindowCategoryBase* NeighbourWindowModel::GetPriorityCategory() const {
    for (auto& category : categories)
        if (category->hasPriorityToShow()) return category;
    return suggestedFriendsCategory;
}
