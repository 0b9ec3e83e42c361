/*
 * Carries one object over the location grid until it is put down, put back or left for another.
 * The input handlers turn a pointer position into grid coordinates, and MoveTargetByIso hands the
 * clamped result to the world view, which owns the view being moved; handlers that need that view
 * check for it first. AfterNew starts the move action, and whichever of HandleMovableEntityClick
 * and PutBack comes first takes it out of moveAction, so one move is not both applied and undone.
 * Clear reverses what AfterNew set up. The build variant reuses the dragging but listens to other
 * signals.
 */
#include "world/input/ObjectMoveState.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "engine/platform/Device.h"
#include "features/hud/panels/PanelActions.h"
#include "ui/UserInterfaceModel.h"
#include "world/entities/ObjectModel.h"
#include "world/grid/LocationIsometricLayout.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputController.h"
#include "world/input/LocationInputDependenceLinks.h"
#include "world/locations/BaseLocationModel.h"
#include "world/view/LocationCameraController.h"
#include "world/view/WorldView.h"

ObjectMoveState::ObjectMoveState(ObjectModel* object, LocationInputDependenceLinks* links,
                                 IInteractiveEntity* rolledModel)
    : AbstractState(links, rolledModel), targetModel(object) {}
ObjectMoveState::~ObjectMoveState() = default;

void ObjectMoveState::AfterNew() {
    targetModel->SwitchInternalHiddenState(false);
    Subscribe();
    dependenceLinks->cursorModesController->HideHint();
    // An object with an id below 1 only gets its movable view. moveAction stays null for it, so
    // there is nothing to stop or cancel later.
    if (targetModel->instanceId() < 1) return targetModel->SetMovableView();
    dependenceLinks->cursorModesController->mode()->GetModeAction(targetModel);  // its caption follows the object
    moveAction = targetModel->GetMoveAction();
    moveAction->OnStartMove();
}

void ObjectMoveState::Subscribe() {
    auto* modes = dependenceLinks->cursorModesController.get();
    modes->editCancelSignal.Add(this, &ObjectMoveState::CancelObjectEdit);
    modes->editApplySignal.Add(this, &ObjectMoveState::ApplyObjectEdit);
    modes->editFlipSignal.Add(this, &ObjectMoveState::ApplyObjectFlip);
}

// Must mirror Subscribe signal by signal, or a cleared state would still answer the buttons.
void ObjectMoveState::Unsubscribe() {
    auto* modes = dependenceLinks->cursorModesController.get();
    modes->editCancelSignal.Remove(this, &ObjectMoveState::CancelObjectEdit);
    modes->editApplySignal.Remove(this, &ObjectMoveState::ApplyObjectEdit);
    modes->editFlipSignal.Remove(this, &ObjectMoveState::ApplyObjectFlip);
}

// Sets the target as the rolled model directly, past the checks in HandleModelRollOver, so it is
// rolled over even when the current mode has no action for it.
void ObjectMoveState::AfterStateSet() {
    OnModelRollOut(false);
    rolledModel = targetModel.get();
    targetModel->OnRollOver();
}

void ObjectMoveState::Clear() {
    auto* preferences = targetModel->playerPreferences.get();
    // The preferences may be absent, and the handler is called only while the setting is on.
    if (preferences && preferences->hiddenStateEnabled) preferences->SwitchHiddenStateHandler();
    targetModel->SwitchInternalHiddenState(true);
    AbstractState::Clear();
    OnModelRollOut(false);
    Unsubscribe();
}

LocationEntityView* ObjectMoveState::movableEntity() const {
    WorldView* view = dependenceLinks->worldView();
    return view ? view->movableEntity() : nullptr;
}

// Reads the model of the movable view without a check, so callers must know that movableEntity()
// is not null. The offset is counted from where the object is now; zero asks about the current
// place.
bool ObjectMoveState::CanPlaceObject(Vec2 offset) const {
    return dependenceLinks->locationModel()->isometricLayout()->CanPlaceObject(movableEntity()->model, false, offset.x,
                                                                               offset.y);
}

// Moving it

void ObjectMoveState::MoveTargetByIso(Vec2 iso) {
    LocationEntityView* view = movableEntity();
    if (!view || iso == targetModel->worldPosition) return;
    const auto size = static_cast<float>(dependenceLinks->locationModel()->isometricLayout()->worldSize);
    // Keeps the whole footprint on the grid. In a world of 100, an object 4 wide asked to go to 98
    // stops at 96, and one asked to go to -3 stops at 0.
    const float x = std::min(std::max(iso.x, 0.f), size - targetModel->isoWidth()),
                y = std::min(std::max(iso.y, 0.f), size - targetModel->isoHeight());
    // The view is placed by its centre while x and y are a corner, so half the size is added and
    // the sum rounded up: corner 10.2 with width 4 gives 12.2, then 13.
    dependenceLinks->worldView()->UpdateMovableEntityPosition(std::ceil(x + 0.5f * view->isoWidth()),
                                                              std::ceil(y + 0.5f * view->isoHeight()), false);
}

// The pointer holds the object by its centre, so the centre offset is taken off to get the corner.
void ObjectMoveState::MoveTargetByPosition(Vec2 position) {
    MoveTargetByIso(GetIsometricPoint(position) - targetModel->isoCenterPoint());
}

// The nearest one beside it that can be seen.
void ObjectMoveState::FindFreePlace() {
    if (CanPlaceObject()) return;
    // The release of this press must not pull the object back under the pointer after a place was
    // found for it.
    isObjectMovableByClick = false;
    const Rect screen{0, 0, Device::screenSize.x, Device::screenSize.y};
    // Tries all directions at one distance before going farther, so nearer places win. With width
    // 3, gap 2 and direction 1 the offset along x is 5; gap 0 puts the object right beside its old
    // place.
    for (float gap = 0; gap < 12; ++gap) {
        for (Vec2 direction : IsoObjectModel::neighboursOffset) {
            const Vec2 offset{direction.x * (targetModel->isoWidth() + gap),
                              direction.y * (targetModel->isoHeight() + gap)};
            const Vec2 place = targetModel->worldPosition + offset, middle = place + targetModel->isoCenterPoint();
            // Visibility is judged by the centre alone, so part of the object may still lie off
            // screen.
            const bool isSeen =
                screen.Contains(CameraController::WorldToScreenPoint(IsometricUtil::WorldToScreen(middle)));
            if (isSeen && CanPlaceObject(offset)) return MoveTargetByIso(place);
        }
    }
}

// Decides what the coming drag will move: the object if the press is within its bounds, otherwise
// the map. A press that is not regular looks for a free place instead.
void ObjectMoveState::PressStartHandler(Vec2 position, bool regularPress) {
    if (!movableEntity()) return;
    // Assume a tap until a drag, a zoom or a switch to another object clears this.
    isObjectMovableByClick = true;
    if (!regularPress) return FindFreePlace();
    const Vec2 iso = GetIsometricPoint(position);
    if (targetModel->IsPointInBounds(iso)) {
        currentMoveMode = moveMode::Object;
        return;
    }
    currentMoveMode = moveMode::Map;
    AbstractState::PressStartHandler(position, regularPress);
    LocationEntityModel* entity = GetEntityAt(iso);
    // A press on empty ground leaves the tap flag set, so its release brings the object there. A
    // press on another movable object switches to that one instead.
    if (mayTurnToAnother() && CanMoveObject(entity)) EditAnother(entity);
}

// What has been moved so far stays where it fits, or else goes back. So does what is being put away.
void ObjectMoveState::EditAnother(LocationEntityModel* entity) {
    isObjectMovableByClick = false;
    // An object that is still processing is put back even where it would fit.
    if (movableEntity() && CanPlaceObject() && !targetModel->isProcessing()) ApplyObjectEdit();
    else if (movableEntity()) PutBack();
    New<ShowEditingModePanelAction>(As<ObjectModel>(entity), dependenceLinks->userData, true)->Execute();
}

void ObjectMoveState::PutBack() {
    if (WorldView* view = dependenceLinks->worldView()) view->RemoveMovableView();
    // The action is taken out before it is cancelled, so a second call finds null and does not
    // undo twice.
    if (auto action = std::exchange(moveAction, nullptr)) action->OnCancelMove();
}

void ObjectMoveState::MoveHandler(Vec2 position, bool isDrag) {
    if (!isDrag) return;
    isObjectMovableByClick = false;
    if (currentMoveMode == moveMode::Object) MoveTargetByPosition(position);
    else MoveCameraByInputAndDispatch(position, isDrag);
}

bool ObjectMoveState::PressEndHandler(Vec2 position) {
    // The flag is still set only if the press was a tap. Reading and clearing it together keeps a
    // later release from moving the object again.
    if (std::exchange(isObjectMovableByClick, false)) MoveTargetByPosition(position);
    currentMoveMode = moveMode::Object;
    return false;
}

void ObjectMoveState::PositionUpdateHandler(Vec2 position, bool isDrag) {
    // While the map itself is being dragged, the camera must not also be pushed by the pointer
    // nearing the edge.
    if (!isDrag || currentMoveMode == moveMode::Map || !movableEntity()) return;
    auto* camera = dependenceLinks->cameraController();
    const Vec2 before = camera->cameraPosition();
    camera->HoldPositionInsideCenterRect(position);
    // A pointer that rests reports no moves, yet the map passes under it.
    const Vec2 step = camera->cameraPosition() - before;
    // The position was taken before the camera moved, so the camera's step is added: position
    // (100, 40) and a step of (5, 0) give (105, 40).
    if (step != Vec2()) MoveTargetByPosition(position + step);
}

void ObjectMoveState::PressLongHandler(Vec2 position) {
    LocationEntityModel* entity = GetEntityAt(GetIsometricPoint(position));
    // Holding the target itself must not restart its own edit.
    if (entity != targetModel && CanMoveObject(entity)) EditAnother(entity);
}

void ObjectMoveState::ZoomHandler(float delta) {
    // A press that turned into a zoom is no longer a tap.
    isObjectMovableByClick = false;
    AbstractState::ZoomHandler(delta);
}

void ObjectMoveState::OnMouseLeave() {
    AbstractState::OnMouseLeave();
    // While an object is being carried it stays rolled over, even with the pointer outside.
    if (!movableEntity()) OnModelRollOut(true);
}

// The panels' buttons

void ObjectMoveState::ApplyObjectFlip() {
    if (!movableEntity()) return;
    targetModel->FlipHorizontal();
    dependenceLinks->worldView()->RedrawGround();
}

void ObjectMoveState::ApplyObjectEdit() { HandleMovableEntityClick(moveAction); }

// Takes the action as its own reference because moveAction, often the same object, is cleared
// below. If the place is taken, the player is told and everything stays as it was, so the move can
// go on.
void ObjectMoveState::HandleMovableEntityClick(Ref<IEntityAction> action) {
    if (!movableEntity()) return;
    if (!CanPlaceObject()) {
        dependenceLinks->cursorModesController->UpdateObjectPlaceAvailabilityFlag(false);
        return dependenceLinks->userData->uiModel()->ShowErrorNotification(
            Translator::Translate("ui_notification_unable_to_place"));
    }
    moveAction = nullptr;  // nothing is left to be undone
    if (action) {
        action->OnStopMove();
        // The mode is changed before the action runs, so the action already sees the main mode.
        if (action->isMainModeRequired()) dependenceLinks->cursorModesController->SetModeMain();
    }
    OnModelRollOut(false);
    ExecuteEntityAction(action);
}

// The object is back in its old place before listeners hear of the cancel.
void ObjectMoveState::CancelObjectEdit() {
    PutBack();
    OnModelRollOut(false);
    targetModel->editCancelSignal.Invoke();
}

// Unlike CancelObjectEdit, this does not invoke the target's cancel signal.
void ObjectMoveState::Cancel() {
    OnModelRollOut(false);
    PutBack();
}

// A new object

void ObjectBuildState::AfterNew() {
    // Subscribe is virtual, so this call connects the build signals and not the edit ones.
    ObjectMoveState::AfterNew();
    if (rolledModel) rolledModel->OnRollOut();
    rolledModel = targetModel.get();
    targetModel->OnRollOver();
    // A press that is not regular makes the new object look for a free place at once, before the
    // player touches it.
    PressStartHandler(LocationInputController::ToLocationPosition(LocationInputController::GetCursorPosition()), false);
}

// The edit apply and cancel signals are left out, so those buttons do not act on an object that is
// not built yet.
void ObjectBuildState::Subscribe() {
    auto* modes = dependenceLinks->cursorModesController.get();
    modes->editFlipSignal.Add(this, &ObjectBuildState::ApplyObjectFlip);
    modes->buildApplySignal.Add(this, &ObjectBuildState::ApplyObjectBuild);
}

void ObjectBuildState::Unsubscribe() {
    auto* modes = dependenceLinks->cursorModesController.get();
    modes->editFlipSignal.Remove(this, &ObjectBuildState::ApplyObjectFlip);
    modes->buildApplySignal.Remove(this, &ObjectBuildState::ApplyObjectBuild);
}

// A new object has no earlier place to return to, so dropping its view is enough.
void ObjectBuildState::Cancel() {
    OnModelRollOut(false);
    if (WorldView* view = dependenceLinks->worldView()) view->RemoveMovableView();
}
