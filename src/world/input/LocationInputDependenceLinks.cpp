/*
 * Finds the shared objects anew at each call instead of storing them, so a state gets the location
 * that is active at that moment.
 */
#include "world/input/LocationInputDependenceLinks.h"
#include "app/base/IUserData.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/view/LocationCameraController.h"
#include "world/view/LocationViewController.h"
#include "world/view/WorldView.h"

// Null as long as the user data has no location handler.
BaseLocationModel* LocationInputDependenceLinks::locationModel() const {
    auto* locations = userData->locationHandler();
    return locations ? locations->GetActiveLocationModel() : nullptr;
}
LocationsHandler* LocationInputDependenceLinks::locationsHandler() const {
    return As<LocationsHandler>(userData->locationHandler());
}
WorldView* LocationInputDependenceLinks::worldView() const { return LocationViewController::worldView; }
// locationViewController must be set before this is called.
LocationCameraController* LocationInputDependenceLinks::cameraController() const {
    return locationViewController->cameraController;
}
