#pragma once
#include "engine/core/Geometry.h"
#include "engine/core/Object.h"
#include "world/Forward.h"

class IUserData;
class LocationInputController;
class LocationInputStateHandler;

// Joins the player's hand to the drawn location: input begins when it is ready, and ends when it is cleared.
class LocationInput : public Object {
public:
    LocationInput(LocationViewController* view, IUserData* userData);
    ~LocationInput() override;

    Ref<LocationInputController> controller;
    Ref<LocationInputStateHandler> stateHandler;

private:
    void OnLocationReady();
    void OnLocationCleared();
    void OnMoveMode(LocationEntityModel* entity, IEntityAction* action);
    void OnTouchEnabledChange(bool value);
    void OnDropInputState();
    void OnCameraMove(Vec2 delta);
    void OnOpenWindow();
    void OnShowAreaUnlock(UserAreaModel* area);

    LocationViewController* const view;
    IUserData* const userData;
};
