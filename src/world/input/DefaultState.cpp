/*
 * Turns presses, moves and zooms on the map into game actions. PressStartHandler opens a press,
 * MoveHandler chooses between dragging the camera and rolling over entities, and the two press-end
 * handlers reset the flags they share. PressHandler serves a tap in a fixed order: a pressed view
 * first, then the rolled-over entity, then the ground, where a locked area leads to its unlocking
 * steps and other ground moves the active character.
 */
#include "world/input/DefaultState.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "data/locations/Areas.h"
#include "engine/scene/Input.h"
#include "net/UserRecords.h"
#include "ui/UserInterfaceModel.h"
#include "world/entities/ObjectModel.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputDependenceLinks.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/locations/UserAreaModel.h"
#include "world/renderers/AnimationArrow.h"
#include "world/view/LocationCameraController.h"
#include "world/view/LocationViewController.h"

void DefaultState::PressStartHandler(Vec2 position, bool regularPress) {
    // A second press start before the release is ignored, so the press in progress keeps its
    // state. Both end handlers must therefore clear isPressed, or later presses would be dropped
    // here.
    if (isPressed) return;
    isDragged = false;
    isPressed = true;
    AbstractState::PressStartHandler(position, regularPress);
    HandleRollCalls(position);
    auto* location = dependenceLinks->locationModel();
    if (location->isometricLayout()->IsWaterAtPoint(isoPoint)) location->OnWaterClick(position);
}

void DefaultState::MoveHandler(Vec2 position, bool isDrag) {
    // Worked out anew on each move: a drag without an open press counts as hovering, and a last
    // move with isDrag false leaves the release without inertia.
    isDragged = isPressed && isDrag;
    if (isDragged) MoveCameraByInputAndDispatch(position, isDrag);
    else HandleRollCalls(position);
}

bool DefaultState::PressEndHandler(Vec2) {
    if (isDragged) dependenceLinks->cameraController()->InertiaMoveCamera();
    if (isPressed) AnimationArrow::Instance()->StopAnimation();
    if (isPressed && !Input::buttonUp) OnMouseLeave();  // a finger that has lifted points at nothing
    isDragged = isPressed = false;
    // OnMouseLeave above may just have cleared rolledModel, so the mode can be asked about null
    // here.
    if (dependenceLinks->cursorModesController->mode()->AllowSelectCharacter(rolledModel)) OnModelRollOut(false);
    return false;
}

// A release over the interface gives the camera no inertia and leaves rolledModel as it is.
void DefaultState::PressEndOverInterfaceHandler() {
    AnimationArrow::Instance()->StopAnimation();
    isDragged = isPressed = false;
}

void DefaultState::OnMouseLeave() {
    AbstractState::OnMouseLeave();
    if (rolledModel) rolledModel->OnRollOut();
    rolledModel = nullptr;
}

void DefaultState::PressHandler(Vec2 position) {
    if (HandleAnyPressedView(position)) return;
    if (rolledModel) return HandleEntityClick(rolledModel);
    const Vec2 iso = GetIsometricPoint(position);
    auto* location = dependenceLinks->locationModel();
    // Windows close before the locked area is handled, since that step may open a window that this
    // call would otherwise shut again.
    SetMainModeAndCloseAllWindows();
    // The grid test comes first, so IsLockedArea is not asked about a point outside the grid. Such
    // a point counts as unlocked and still reaches MoveActiveCharacter.
    const bool isLocked = !IsOutGrid(iso) && IsLockedArea(iso);
    if (isLocked) HandleShowAreaUnlocker(location->isometricLayout()->GetNodeAreaId(iso.x, iso.y));
    HideHintView();
    if (isLocked) return;
    location->MoveActiveCharacter(iso.x, iso.y);
    dependenceLinks->cursorModesController->OnMapClicked();
}

void DefaultState::HandleEntityClick(Ref<IInteractiveEntity> entity) {
    auto* modes = dependenceLinks->cursorModesController.get();
    if (modes->mode()->AllowSelectCharacter(entity))
        dependenceLinks->locationModel()->SetActiveCharacter(As<LocationEntityModel>(entity));
    // A bubble click does not use up the tap: the entity's own action is still looked up and run
    // below.
    if (RolledBubble) {
        entity->OnBubbleClick();
        RolledBubble = nullptr;
    }
    auto action = GetEntityAction(entity);
    if (!action) return;
    HideRadialMenu();
    // An object that is showing its hint keeps it. With any other entity, including one that is no
    // ObjectModel, the current hint is hidden.
    if (auto* object = As<ObjectModel>(entity); !object || !object->isShowHint) HideHintView();
    ExecuteEntityAction(action);
}

void DefaultState::ZoomHandler(float delta) {
    AbstractState::ZoomHandler(delta);
    HideHintView();
    HideRadialMenu();
}

void DefaultState::HandleShowAreaUnlocker(int areaId) {
    if (isVisiting()) return;
    if (Library::Instance().IsEventArea(areaId)) return dependenceLinks->eventAreaClickSignal.Invoke(areaId);
    // Must run before isCovered is read, so that a window opened by this call is counted.
    ShowAreaUnlocker(areaId);
    UserInterfaceModel* ui = dependenceLinks->userData->uiModel();
    auto* preferences = dependenceLinks->userData->userPreferences();
    const bool tips = preferences && preferences->developerTipsVisible();
    if (ui->isCovered() && !tips) return;  // the window says so itself, and the text would lie over it
    std::string message = Translator::Translate("ui_notification_area_locked");
    // For area 12 the message gains a second line, "[area id:12]".
    if (tips) message += "\n[area id:" + std::to_string(areaId) + "]";
    ui->ShowErrorNotification(message);
}

void DefaultState::ShowAreaUnlocker(int areaId) {
    AreaData* area = Library::Instance().GetAreaData(areaId);
    auto* locations = dependenceLinks->locationsHandler();
    if (!area || !locations) return;
    // An unlocker found for the area wins over its unlockData: the camera goes there and nothing
    // below runs.
    if (auto* unlocker = locations->GetOptimalAreaUnlocker(areaId))
        return dependenceLinks->locationViewController->MoveCameraToEntity(unlocker, {}, true, nullptr);
    if (!area->unlockData) return;
    auto& parents = area->unlockData->parentAreaIds;
    // One unlocked parent is enough to go on, and so is an empty list. With parents {3, 5} both
    // locked, the point comes from area 3, the first entry, and no unlock signal is sent.
    if (!parents.empty() &&
        std::ranges::none_of(parents, [&](int id) { return locations->areasHandler()->IsAreaUnlocked(id); })) {
        AreaData* parent = Library::Instance().GetAreaData(parents[0]);
        if (!parent) return;
        const auto point = UserAreaModel::GetHelperArrowPoint(*parent, *locations);
        if (point) locations->ShowPointOnMap(*point, true);
        return;
    }
    dependenceLinks->showAreaUnlockSignal.Invoke(locations->areasHandler()->GetOrInitArea(areaId));
}
