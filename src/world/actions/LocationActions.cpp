/*
 * Opens the popup with a choice of locations. The locations are either given directly or looked up
 * from ids, and the lookup happens while the action is built, not when it is executed.
 */
#include "world/actions/LocationActions.h"
#include "app/base/IUserData.h"
#include "ui/UserInterfaceModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/locations/UserLocationModel.h"

ShowLocationPopupAction::ShowLocationPopupAction(Locations locations, IUserData* userData,
                                                 std::function<void()> onLocationReady, bool isAboveClick)
    : locations(std::move(locations)),
      userData(userData),
      onLocationReady(std::move(onLocationReady)),
      isAboveClick(isAboveClick) {}

void ShowLocationPopupAction::Execute() {
    // When canExecute says no, nothing opens and onLocationReady isn't passed on.
    if (canExecute()) userData->uiModel()->ShowLocationsPopup(locations, onLocationReady, isAboveClick);
}

// Ids without a location or with one that isn't alive are left out; the rest keep their order, and
// the result may be empty.
static ShowLocationPopupAction::Locations Alive(const std::vector<int>& ids, IUserData* userData) {
    ShowLocationPopupAction::Locations found;
    for (int id : ids)
        if (auto* location = userData->locationHandler()->GetUserLocation(id, true); location && location->alive())
            found.emplace_back(location);
    return found;
}

ShowUserLocationPopupAction::ShowUserLocationPopupAction(const std::vector<int>& locationIds, IUserData* userData,
                                                         std::function<void()> onLocationReady, bool isAboveClick)
    : ShowLocationPopupAction(Alive(locationIds, userData), userData, std::move(onLocationReady), isAboveClick),
      locationIds(locationIds) {}
