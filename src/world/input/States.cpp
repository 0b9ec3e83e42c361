/*
 * Turns pointer input on the map into roll-overs, clicks, camera moves and actions. AbstractState
 * finds what lies under the pointer and keeps it in rolledModel, with the last grid point in
 * isoPoint. DefaultState adds ordinary play: a press rolls over, a drag moves the camera, and a
 * click runs the rolled entity's action or falls through to the ground. The multi-use states start
 * one action on a target and repeat it on similar objects the pointer passes. Roll-over must run
 * before a click, since the click acts on what it stored.
 */
#include "world/input/States.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "data/locations/Areas.h"
#include "foundation/Logger.h"
#include "net/UserRecords.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharacterView.h"
#include "world/entities/ObjectModel.h"
#include "world/input/CursorModeController.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/locations/UserAreaModel.h"
#include "world/objects/ObjectsHandler.h"
#include "world/renderers/AnimationArrow.h"
#include "world/view/LocationViewController.h"

// The links

BaseLocationModel* LocationInputDependenceLinks::locationModel() const {
    auto* locations = userData->locationHandler();
    return locations ? locations->GetActiveLocationModel() : nullptr;
}
// Null when the active handler is of another kind, so callers test it before asking about areas.
LocationsHandler* LocationInputDependenceLinks::locationsHandler() const {
    return As<LocationsHandler>(userData->locationHandler());
}
WorldView* LocationInputDependenceLinks::worldView() const { return LocationViewController::worldView; }
LocationCameraController* LocationInputDependenceLinks::cameraController() const {
    return locationViewController->cameraController;
}

AbstractState::AbstractState(LocationInputDependenceLinks* links, IInteractiveEntity* rolledModel)
    : rolledModel(rolledModel), dependenceLinks(links) {}
AbstractState::~AbstractState() = default;

// What is there

template<class T>
static T* On(Collider* hit) {
    for (auto& component : hit->node->components())
        if (auto* found = As<T>(component.get())) return found;
    return nullptr;
}

// Also climbs through the parents, so a hit on a child part finds its owner. The nearest node
// wins.
template<class T>
static T* OnOrAbove(Collider* hit) {
    for (SceneObject* at = hit->node; at; at = at->parent())
        for (auto& component : at->components())
            if (auto* found = As<T>(component.get())) return found;
    return nullptr;
}

// Returns the entity of the topmost view, or null. On equal sorting order the later hit wins:
// orders 5, 8 and 8 give the third.
LocationEntityModel* AbstractState::HitTestAtPoint(Vec2 position) {
    LocationEntityView* best = nullptr;
    for (Collider* hit : Collider::HitWorld(position)) {
        auto* view = On<LocationEntityView>(hit);
        // A pet with a reward waiting ends the search at once, whatever its sorting order.
        if (auto* pet = view ? As<IRewardingPet>(view->entity()) : nullptr; pet && pet->isRewardState())
            return view->entity();  // even behind the avatar
        if (view && (!best || view->sortingOrder() >= best->sortingOrder())) best = view;
    }
    return best ? best->entity() : nullptr;
}

LocationEntityModel* AbstractState::GetEntityAt(Vec2 iso) const {
    // The signs are dropped before the lookup, so -0.3 is looked up as 0.3.
    return dependenceLinks->locationModel()->GetRolledEntityAt(std::abs(iso.x), std::abs(iso.y));
}
Vec2 AbstractState::GetIsometricPoint(Vec2 position) { return IsometricUtil::ScreenToIsoVector(position); }
bool AbstractState::IsOutGrid(Vec2 iso) const {
    // Truncation goes towards zero, so -0.4 is tested as 0 and 12.9 as 12.
    return !dependenceLinks->locationModel()->IsInGridBounds(std::trunc(iso.x), std::trunc(iso.y));
}
bool AbstractState::IsLockedArea(Vec2 iso) const {
    return !dependenceLinks->locationModel()->IsAreaUnlockedAtPoint(iso.x, iso.y);
}

// Updates isoPoint, the rolled model and the area highlight, then returns what is rolled now.
// Views that were hit come first, then objects outside the grid, then the grid cell; a locked area
// gives no entity and at most a highlight.
IInteractiveEntity* AbstractState::HandleRollCalls(Vec2 position) {
    isoPoint = GetIsometricPoint(position);
    auto* location = dependenceLinks->locationModel();
    auto& highlight = *dependenceLinks->areaHighlightController;
    if (auto* model = HitTestAtPoint(position)) HandleModelRollOver(As<IInteractiveEntity>(model));
    else if (IsOutGrid(isoPoint)) {
        highlight.ResetHighlightedArea();
        if (auto* object = location->objectsHandler->GetOutOfGridObjectAtCords(isoPoint)) HandleModelRollOver(object);
        else OnModelRollOut(false);
    } else if (!IsLockedArea(isoPoint)) {
        highlight.ResetHighlightedArea();
        HandleModelRollOver(As<IInteractiveEntity>(GetEntityAt(isoPoint)));
    } else {
        AreaData* area =
            Library::Instance().GetAreaData(location->isometricLayout()->GetNodeAreaId(isoPoint.x, isoPoint.y));
        auto* locations = dependenceLinks->locationsHandler();
        // A locked area lights up only if it has highlight data and borders on what is already
        // open.
        if (area && area->highlightData && locations && locations->IsAdjacentArea(area)) {
            highlight.SetIsometricLayout(location->isometricLayout());
            highlight.SetContainer(dependenceLinks->worldView()->GetAreaBoundsLayer());
            highlight.HighlightArea(*area);
        } else {
            highlight.ResetHighlightedArea();
        }
        OnModelRollOut(false);
    }
    return rolledModel;
}

// Makes the model the rolled one. Null clears it, and the same model again changes nothing, so
// roll-over is not repeated on each pointer move.
void AbstractState::HandleModelRollOver(IInteractiveEntity* model) {
    if (!model) return OnModelRollOut(false);
    if (model == rolledModel) return;
    // The old model is let go before the new one is judged, so a refused model leaves nothing
    // rolled.
    OnModelRollOut(false);
    if (!GetEntityAction(model) && !dependenceLinks->cursorModesController->mode()->AllowEntityRollOver(model)) return;
    rolledModel = model;
    model->OnRollOver();
}

// Lets go of the rolled model. isOnInterface means the pointer went onto the interface; the cursor
// modes are then not told.
void AbstractState::OnModelRollOut(bool isOnInterface) {
    WorldView* view = dependenceLinks->worldView();
    auto* modes = dependenceLinks->cursorModesController.get();
    if (!rolledModel && modes->cursorModel->iconVisible() && !isOnInterface)
        modes->OnEntityRollOut();  // what was there has gone
    // With no world view the model is kept, as the rest of the work needs the view.
    if (!rolledModel || !view) return;
    rolledModel->OnRollOut();
    // Cleared before the modes are told, so a call back into this state finds nothing rolled.
    rolledModel = nullptr;
    // In move mode the grid cursor belongs to the carried object and must stay visible.
    if (modes->mode() && modes->mode()->name == AbstractCursorMode::MOVE) return;
    view->HideIsoCursor();
    if (!isOnInterface) modes->OnEntityRollOut();
}

void AbstractState::Clear() {
    if (rolledModel) rolledModel->OnRollOut();
}

// What it does

Ref<IEntityAction> AbstractState::GetEntityAction(IInteractiveEntity* entity) const {
    try {
        return dependenceLinks->cursorModesController->GetEntityAction(entity);
    } catch (const std::exception& error) {
        auto* model = As<LocationEntityModel>(ObjectOf(entity));
        Logger::LogError(std::string(error.what()) + " Entity: " + (model ? model->GetDebugInfo() : ""));
    }
    return {};
}

// An action with a worker goal is queued for the avatar, which has to get there first; any other
// runs at once. Null is allowed.
void AbstractState::ExecuteEntityAction(Ref<IEntityAction> action) {
    if (!action) return;
    if (action->hasWorkerGoal()) dependenceLinks->locationModel()->AddAvatarGoal(action->workerGoal());
    else action->Execute();
}

bool AbstractState::isVisiting() const { return dependenceLinks->cursorModesController->isVisiting(); }

bool AbstractState::CanMoveObject(LocationEntityModel* entity) const {
    auto* object = As<ObjectModel>(entity);
    return object && object->movable() && !isVisiting() && GetEntityAction<CursorModeMove>(object);
}

// Returns true only when loot was collected, which ends the press. A bubble instead sets
// RolledBubble and rolledModel and returns false, so PressHandler goes on and clicks the bubble's
// entity.
bool AbstractState::HandleAnyPressedView(Vec2 position) {
    IBubbleInteractive* bubble = nullptr;
    LocationEntityView* top = nullptr;
    for (Collider* hit : Collider::HitWorld(position)) {
        if (auto* loot = On<IMapLoot>(hit)) {
            loot->CollectLootInRadius(50);
            return true;
        }
        if (auto* found = OnOrAbove<IBubbleInteractive>(hit);
            found && (!bubble || found->SortingOrder() > bubble->SortingOrder()))
            RolledBubble = bubble = found;
        if (auto* view = On<LocationEntityView>(hit); view && (!top || view->sortingOrder() > top->sortingOrder()))
            top = view;
    }
    if (!bubble) return false;
    // An entity with the same order counts as in front: view 12 hides bubble 12 but not bubble 13.
    if (top && top->sortingOrder() >= bubble->SortingOrder()) RolledBubble = nullptr;  // it is behind something
    else rolledModel = bubble->relatedEntity();
    return false;
}

void AbstractState::HideHintView() { dependenceLinks->userData->uiModel()->HideHintView(); }
void AbstractState::HideRadialMenu() { dependenceLinks->userData->uiModel()->HideRadialMenu(); }

void AbstractState::SetMainModeAndCloseAllWindows() {
    dependenceLinks->cursorModesController->SetModeMain();
    dependenceLinks->userData->uiModel()->CloseAllWindowsAndPanels();
}

// What a state does unless it has its own mind

void AbstractState::OnMouseLeave() { dependenceLinks->areaHighlightController->ResetHighlightedArea(); }
void AbstractState::PressStartHandler(Vec2 position, bool) {
    dependenceLinks->cameraController()->StartMoveCameraByInput(position);
}
void AbstractState::MoveHandler(Vec2 position, bool) {
    dependenceLinks->cameraController()->MoveCameraByInput(position);
}
void AbstractState::MoveCameraByInputAndDispatch(Vec2 position, bool) {
    dependenceLinks->cameraController()->MoveCameraByInputAndDispatch(position, true);
}
void AbstractState::ZoomHandler(float delta) { dependenceLinks->cameraController()->SetZoom(delta); }

void AbstractState::PressLongHandler(Vec2 position) {
    auto* mode = dependenceLinks->cursorModesController->mode();
    if (mode && mode->name == AbstractCursorMode::SOCIAL_USE) return;
    LocationEntityModel* entity = HitTestAtPoint(position);
    // Uses the grid point of the last roll-over, not the position given here.
    if (!entity) entity = GetEntityAt(isoPoint);
    auto action = entity ? entity->GetLongPressAction() : Ref<IEntityAction>();
    if (action) action->Execute();
}

void AbstractState::PressLongHandlerDebug(Vec2 position) {
    LocationEntityModel* entity = HitTestAtPoint(position);
    if (!entity) entity = GetEntityAt(isoPoint);
    if (entity) Logger::LogWarn("[debug] " + entity->GetDebugInfo());
}

// Ordinary play

void DefaultState::PressStartHandler(Vec2 position, bool regularPress) {
    // A second press while one is held, such as another finger, must not restart the camera move.
    if (isPressed) return;
    isDragged = false;
    isPressed = true;
    AbstractState::PressStartHandler(position, regularPress);
    // Sets isoPoint, which the water test below reads, so it has to come first.
    HandleRollCalls(position);
    auto* location = dependenceLinks->locationModel();
    if (location->isometricLayout()->IsWaterAtPoint(isoPoint)) location->OnWaterClick(position);
}

void DefaultState::MoveHandler(Vec2 position, bool isDrag) {
    // Movement counts as a drag only if the press began in this state; otherwise it is plain
    // hovering.
    isDragged = isPressed && isDrag;
    if (isDragged) MoveCameraByInputAndDispatch(position, isDrag);
    else HandleRollCalls(position);
}

bool DefaultState::PressEndHandler(Vec2) {
    // Must be read before the flags are cleared. Only a drag leaves the camera gliding.
    if (isDragged) dependenceLinks->cameraController()->InertiaMoveCamera();
    if (isPressed) AnimationArrow::Instance()->StopAnimation();
    isDragged = isPressed = false;
    if (dependenceLinks->cursorModesController->mode()->AllowSelectCharacter(rolledModel)) OnModelRollOut(false);
    return false;
}

// Handles a finished click in order: loot and bubbles, then the rolled entity, then the ground.
void DefaultState::PressHandler(Vec2 position) {
    if (HandleAnyPressedView(position)) return;
    if (rolledModel) return HandleEntityClick(rolledModel);
    const Vec2 iso = GetIsometricPoint(position);
    auto* location = dependenceLinks->locationModel();
    // Windows are closed before the area unlocker runs, or the window it opens would be closed at
    // once.
    SetMainModeAndCloseAllWindows();
    // The grid test comes first, so the area is not looked up for a point outside the grid.
    const bool isLocked = !IsOutGrid(iso) && IsLockedArea(iso);
    if (isLocked) HandleShowAreaUnlocker(location->isometricLayout()->GetNodeAreaId(iso.x, iso.y));
    HideHintView();
    // The character does not walk into a locked area, and the mode is not told of a map click.
    if (isLocked) return;
    location->MoveActiveCharacter(iso.x, iso.y);
    dependenceLinks->cursorModesController->OnMapClicked();
}

// Holds its own reference, because the calls below may change rolledModel while the entity is
// still needed.
void DefaultState::HandleEntityClick(Ref<IInteractiveEntity> entity) {
    auto* modes = dependenceLinks->cursorModesController.get();
    if (modes->mode()->AllowSelectCharacter(entity))
        dependenceLinks->locationModel()->SetActiveCharacter(As<LocationEntityModel>(entity));
    // The bubble is served and forgotten before the action is asked for, so it does not answer the
    // next click even if there is no action.
    if (RolledBubble) {
        entity->OnBubbleClick();
        RolledBubble = nullptr;
    }
    auto action = GetEntityAction(entity);
    if (!action) return;
    HideRadialMenu();
    // An object that is showing a hint itself keeps it.
    if (auto* object = As<ObjectModel>(entity); !object || !object->isShowHint) HideHintView();
    ExecuteEntityAction(action);
}

void DefaultState::ZoomHandler(float delta) {
    AbstractState::ZoomHandler(delta);
    HideHintView();
    HideRadialMenu();
}

void DefaultState::HandleShowAreaUnlocker(int areaId) {
    // On a visit the areas belong to someone else, so nothing is offered.
    if (isVisiting()) return;
    if (Library::Instance().IsEventArea(areaId)) return dependenceLinks->eventAreaClickSignal.Invoke(areaId);
    ShowAreaUnlocker(areaId);
    UserInterfaceModel* ui = dependenceLinks->userData->uiModel();
    auto* preferences = dependenceLinks->userData->userPreferences();
    const bool tips = preferences && preferences->developerTipsVisible();
    // With developer tips on, the message appears even over a window and ends with the id, as in
    // "[area id:7]".
    if (ui->HasAnyWindow() && !tips) return;  // the window says so itself, and the text would lie over it
    std::string message = Translator::Translate("ui_notification_area_locked");
    if (tips) message += "\n[area id:" + std::to_string(areaId) + "]";
    ui->ShowErrorNotification(message);
}

// Guides the player to what opens the area. It tries in turn an unlocker object to show, a parent
// area that has to be opened first, and last the unlock signal for the area itself.
void DefaultState::ShowAreaUnlocker(int areaId) {
    AreaData* area = Library::Instance().GetAreaData(areaId);
    auto* locations = dependenceLinks->locationsHandler();
    if (!area || !locations) return;
    if (auto* unlocker = locations->GetOptimalAreaUnlocker(areaId))
        return dependenceLinks->locationViewController->MoveCameraToEntity(unlocker, {}, true, nullptr);
    if (!area->unlockData) return;
    auto& parents = area->unlockData->parentAreaIds;
    // One open parent is enough. With parents 3 and 5, an open 5 lets the area be offered; if both
    // are locked, the map points to 3, the first in the list.
    if (!parents.empty() &&
        std::ranges::none_of(parents, [&](int id) { return locations->areasHandler()->IsAreaUnlocked(id); })) {
        AreaData* parent = Library::Instance().GetAreaData(parents[0]);
        if (!parent) return;
        const auto point = parent->helperArrowPoint ? parent->helperArrowPoint : locations->GetAreaAvgPoint(parents[0]);
        if (point) locations->ShowPointOnMap(*point, true);
        return;
    }
    UserAreaModel* model = locations->areasHandler()->GetArea(areaId);
    // An area the user has no record of gets one holding only its id, so listeners always receive
    // a model.
    if (!model) {
        RawUserAreaData record;
        record.id = areaId;
        model = locations->areasHandler()->InitArea(record)->Update(record);
    }
    dependenceLinks->showAreaUnlockSignal.Invoke(model);
}

// Many at once

AbstractMultiUseObjectState::AbstractMultiUseObjectState(ObjectModel* target, LocationInputDependenceLinks* links,
                                                         IInteractiveEntity* rolledModel)
    : DefaultState(links, rolledModel), target(target) {}
AbstractMultiUseObjectState::~AbstractMultiUseObjectState() = default;

void AbstractMultiUseObjectState::AfterStateSet() {
    DefaultState::AfterStateSet();
    // The target shows its roll-over from the start, before the pointer has moved.
    target->rollOverSignal.Invoke();
}

void AbstractMultiUseObjectState::PressStartHandler(Vec2 position, bool regularPress) {
    // Needed here as well, because the base returns early when a press is already held.
    isDragged = false;
    DefaultState::PressStartHandler(position, regularPress);
}

// Does not move the camera: a drag sweeps over objects and uses each one the pointer newly enters.
void AbstractMultiUseObjectState::MoveHandler(Vec2 position, bool isDrag) {
    isDragged = isPressed && isDrag;
    IInteractiveEntity* before = rolledModel;
    IInteractiveEntity* now = HandleRollCalls(position);
    // Resting on the same object must not use it again.
    if (now == before || !now || !useAction) return;
    auto action = GetEntityAction(now);
    // Only an action of the same drag group as the first may join the sweep, so passing over
    // something else does not set off another kind of work.
    if (action && action->mouseDragGroup() == useAction->mouseDragGroup()) ExecuteEntityAction(action);
}

// Until the target has given its first action, everything else is ignored. After that, only ready
// objects of the target's type are accepted.
void AbstractMultiUseObjectState::HandleModelRollOver(IInteractiveEntity* model) {
    if (!useAction) {
        if (As<ObjectModel>(model) != target) return;
        useAction = GetEntityAction(model);
        if (!useAction) return;
        ExecuteEntityAction(useAction);
    }
    auto* object = As<ObjectModel>(model);
    // A refused or null model leaves the last one rolled, so going over it and back does not use
    // that object twice.
    if (object && object->type() == target->type() && IsObjectReadyToUse(object))
        DefaultState::HandleModelRollOver(model);
}

void AbstractMultiUseObjectState::OnModelRollOut(bool isOnInterface) {
    DefaultState::OnModelRollOut(isOnInterface);
    // AfterStateSet signals a roll-over for the target even when it is not the rolled model, so it
    // is rolled out separately.
    target->OnRollOut();
}

bool AbstractMultiUseObjectState::PressEndHandler(Vec2 position) {
    // Taken first, since the calls below can change the flags.
    const bool wasTap = isPressed && !isDragged;
    dependenceLinks->cursorModesController->SetModeMain();
    OnModelRollOut(false);
    if (!wasTap) return DefaultState::PressEndHandler(position);
    // A tap that started no action ends like a click on empty ground.
    if (!useAction) SetMainModeAndCloseAllWindows();
    return false;
}

bool CollectState::IsObjectReadyToUse(ObjectModel* object) const { return object->canUse(); }
// The sweep takes objects that are busy, the opposite of waiting for a finished one.
bool FertilizerState::IsObjectReadyToUse(ObjectModel* object) const { return object->isBusy(); }
// Makes the same test as CursorModeGeneratorRecycle; an object that cannot recycle is simply not
// ready.
bool GeneratorRecycleState::IsObjectReadyToUse(ObjectModel* object) const {
    auto* generator = As<IRecyclingObject>(object);
    return generator && generator->isReadyToStartCycle();
}
