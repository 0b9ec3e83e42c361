/*
 * Actions that lead the player to friends: one opens the friends panel, the other offers a choice
 * among a neighbour's locations.
 */
#include "features/social/visit/VisitActions.h"
#include <algorithm>
#include "app/base/IUserData.h"
#include "features/social/LocationListItemModel.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourModel.h"
#include "features/social/visit/VisitHandler.h"
#include "ui/UserInterfaceModel.h"

ShowFriendPanelAction::ShowFriendPanelAction(IUserData* userData, NeighbourModel* neighbourModel)
    : HubAction(userData), neighbourModel(neighbourModel) {}

void ShowFriendPanelAction::Execute() {
    // The callback holds its own references and not this, since the action may be gone by the time
    // the windows have closed.
    userData->uiModel()->CloseAllWindows([handler = Ref(userData->neighboursHandler()), neighbour = neighbourModel] {
        handler->ShowNeighbourPanel(neighbour);
    });
}

// Walks the target locations and not the ids, so their order is kept and a repeated id adds
// nothing: {4, 4, 7} gives location 4 once.
static ShowLocationPopupAction::Locations Opened(const std::vector<int>& ids, IUserData* userData) {
    ShowLocationPopupAction::Locations found;
    for (auto& location : userData->visitHandler()->GetTargetLocations())
        if (std::ranges::count(ids, location->id()) > 0) found.emplace_back(location);
    return found;
}

ShowFriendLocationPopupAction::ShowFriendLocationPopupAction(const std::vector<int>& locationIds, IUserData* userData,
                                                             std::function<void()> onLocationReady)
    : ShowLocationPopupAction(Opened(locationIds, userData), userData, std::move(onLocationReady)) {}
