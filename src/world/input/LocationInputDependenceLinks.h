#pragma once
#include "engine/core/Signal.h"
#include "world/Forward.h"
#include "world/view/AreaHighlightController.h"

class CursorModeController;
class IUserData;

// What all states of the input share.
class LocationInputDependenceLinks : public Object {
public:
    BaseLocationModel* locationModel() const;  // the shown one
    LocationsHandler* locationsHandler() const;
    WorldView* worldView() const;
    LocationCameraController* cameraController() const;

    const Ref<AreaHighlightController> areaHighlightController = New<AreaHighlightController>();
    Ref<CursorModeController> cursorModesController;
    Weak<LocationViewController> locationViewController;
    IUserData* userData = nullptr;
    Signal<int> eventAreaClickSignal;             // a tap on a locked area of an event
    Signal<UserAreaModel*> showAreaUnlockSignal;  // the player may open this one
};
