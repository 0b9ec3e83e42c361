/*
 * Presents one location of a neighbour as a list item and starts the visit when it is chosen.
 */
#include "features/social/LocationListItemModel.h"
#include "data/locations/Locations.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourModel.h"
#include "ui/lists/BaseRenderableItem.h"

LocationListItemModel::LocationListItemModel(LocationData* staticModel, NeighbourModel* neighbourModel, bool unlocked)
    : staticModel(staticModel), neighbourModel(neighbourModel), _unlocked(unlocked) {}

int LocationListItemModel::id() const { return staticModel->id; }
std::string LocationListItemModel::iconUrl() const { return staticModel->iconUrl(); }
std::string LocationListItemModel::name() const { return staticModel->name; }

void LocationListItemModel::ChangeLocation(const std::function<void()>& onLocationReady) {
    // The neighbour is held weakly and may be gone, in which case nothing happens. For a locked
    // location a notification appears instead of a visit. In both cases onLocationReady isn't
    // called.
    if (!neighbourModel) return;
    if (_unlocked) neighbourModel->HandleVisit(id(), onLocationReady);
    else neighbourModel->handler->ShowLocationLockedNotification();
}

std::string LocationListItemModel::ItemTemplate(const std::string& itemType) {
    // Other item types get an empty template name, not an error.
    return itemType == "location-popup-item" ? "Prefabs/Items/LocationListItem" : "";
}
