/*
 * Connects a location view, the user's interface and the input states. The constructor fills the
 * shared links, builds the state handler on them and subscribes to the view, camera, window and
 * panel signals. From then on, pointer input is enabled when a location is ready and disabled when
 * it is cleared. The remaining handlers pass requests on, to open the area unlock window, show the
 * move panel or drop the current state.
 */
#include "world/input/LocationInput.h"
#include "app/base/IUserData.h"
#include "features/events/EventsHandler.h"
#include "features/hud/actions/GoToActions.h"
#include "features/hud/panels/PanelActions.h"
#include "features/hud/panels/PanelModelController.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/views/CharacterPlacement.h"
#include "world/entities/ObjectModel.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputController.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/locations/UserAreaModel.h"
#include "world/renderers/LootRenderer.h"
#include "world/view/LocationViewController.h"

LocationInput::LocationInput(LocationViewController* view, IUserData* userData)
    : controller(view->node->Add<LocationInputController>()), view(view), userData(userData) {
    auto links = New<LocationInputDependenceLinks>();
    links->cursorModesController = userData->cursorModesController();
    links->locationViewController = view;
    links->userData = userData;
    links->showAreaUnlockSignal.Add(this, &LocationInput::OnShowAreaUnlock);
    // The events handler is optional; without one, nothing is connected here to clicks on event
    // areas.
    if (auto* events = userData->eventsHandler())
        links->eventAreaClickSignal.Add(events, &EventsHandler::HandleEventAreaClick);
    // Created after the links are filled in, so the states it makes find the controller, view and
    // user data in place.
    stateHandler = New<LocationInputStateHandler>(links.get(), controller.get());
    view->locationReadySignal.Add(this, &LocationInput::OnLocationReady);
    view->locationClearedSignal.Add(this, &LocationInput::OnLocationCleared);
    view->moveModeSignal.Add(this, &LocationInput::OnMoveMode);
    view->cameraController->onCameraMove.Add(this, &LocationInput::OnCameraMove);
    userData->uiModel()->onOpenWindowSignal().Add(this, &LocationInput::OnOpenWindow);
    userData->uiModel()->panelModel->dropInputState.Add(this, &LocationInput::OnDropInputState);
    userData->uiModel()->windowObjectService->enableTouchSignal.Add(this, &LocationInput::OnTouchEnabledChange);
}

LocationInput::~LocationInput() = default;

void LocationInput::OnLocationReady() {
    auto* modes = userData->cursorModesController();
    modes->SetModeMain();
    LocationViewController::worldView->placeAvailabilitySignal.Add(
        modes, &CursorModeController::UpdateObjectPlaceAvailabilityFlag);
    LocationViewController::worldView->lootLayer->Need<LootRenderer>()->Init(userData);
    // Enabled last, so input arrives only after the main mode is set and the loot renderer is
    // initialised.
    controller->SetEnabled(true);
}

void LocationInput::OnLocationCleared() {
    // Input is shut off first, so no event can reach the state while it is cancelled and replaced.
    controller->SetEnabled(false);
    stateHandler->Cancel();
    stateHandler->SetDefaultState();
}

void LocationInput::OnTouchEnabledChange(bool value) { controller->SetPointerEnabled(value); }

// Moves the open hint along with the map by the same delta.
void LocationInput::OnCameraMove(Vec2 delta) { userData->uiModel()->MoveHint(delta.x, delta.y); }

void LocationInput::OnOpenWindow() {
    view->OnOpenWindow();
    // The window now covers the map, so the roll-over ends with the flag for the interface set.
    stateHandler->RollOutHandler(true);
}

void LocationInput::OnShowAreaUnlock(UserAreaModel* area) {
    auto action = New<ShowAreaUnlockWindowAction>(userData);
    action->SetAreaModel(area);
    // The area model is set before the check, so canExecute can take it into account.
    if (action->canExecute()) action->Execute();
}

// Resets the state but leaves the controller enabled, unlike clearing the location, so play goes
// on at once.
void LocationInput::OnDropInputState() {
    stateHandler->Cancel();
    stateHandler->SetDefaultState();
}

void LocationInput::OnMoveMode(LocationEntityModel* entity, IEntityAction* action) {
    // Windows close even if the entity turns out to be neither an object nor a character, in which
    // case no panel follows.
    userData->uiModel()->CloseAllWindows();
    Ref<ObjectModel> object = As<ObjectModel>(entity);
    // The move panel works on an ObjectModel, so a character is wrapped in a view model that
    // stands in for one.
    if (auto* character = As<CharacterModel>(entity)) object = CharacterViewModel::Create(character, userData);
    if (object) New<ShowMoveModePanelAction>(object, action, userData)->Execute();
}
