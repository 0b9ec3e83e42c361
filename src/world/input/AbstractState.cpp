/*
 * Turns pointer positions into the entity under them and supplies the default reactions of an
 * input state. HandleRollCalls stores the grid point, finds the entity and hands it to
 * HandleModelRollOver or OnModelRollOut, which keep rolledModel and the cursor in step. Presses
 * use that state later: PressLongHandler falls back on the stored isoPoint, and
 * HandleAnyPressedView may replace rolledModel with the owner of a bubble. Actions come from the
 * current cursor mode and are either executed at once or given to the avatar as a goal.
 */
#include "world/input/AbstractState.h"
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "data/locations/Areas.h"
#include "foundation/Logger.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/views/PetIsoView.h"
#include "world/entities/ObjectModel.h"
#include "world/grid/LocationIsometricLayout.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputDependenceLinks.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/objects/ObjectsHandler.h"
#include "world/renderers/IMapLoot.h"
#include "world/view/LocationCameraController.h"
#include "world/view/WorldView.h"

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

template<class T>
static T* OnOrAbove(Collider* hit) {
    // The hit node itself is searched first and then its parents, so the nearest match wins.
    for (SceneObject* at = hit->node; at; at = at->parent())
        for (auto& component : at->components())
            if (auto* found = As<T>(component.get())) return found;
    return nullptr;
}

LocationEntityModel* AbstractState::HitTestAtPoint(Vec2 position) {
    LocationEntityView* best = nullptr;
    for (Collider* hit : Collider::HitWorld(position)) {
        auto* view = On<LocationEntityView>(hit);
        if (auto* pet = view ? As<IRewardingPet>(view->entity()) : nullptr; pet && pet->isRewardState())
            return view->entity();  // even behind the avatar
        // The highest sorting order wins, and on a tie the later hit replaces the earlier one.
        if (view && (!best || view->sortingOrder() >= best->sortingOrder())) best = view;
    }
    return best ? best->entity() : nullptr;
}

LocationEntityModel* AbstractState::GetEntityAt(Vec2 iso) const {
    // Takes absolute values to match IsOutGrid, which cuts towards zero: an x of -0.4 counts as
    // inside there and is looked up as 0.4 here.
    return dependenceLinks->locationModel()->GetRolledEntityAt(std::abs(iso.x), std::abs(iso.y));
}
Vec2 AbstractState::GetIsometricPoint(Vec2 position) { return IsometricUtil::ScreenToIsoVector(position); }
bool AbstractState::IsOutGrid(Vec2 iso) const {
    return !dependenceLinks->locationModel()->IsInGridBounds(std::trunc(iso.x), std::trunc(iso.y));
}
bool AbstractState::IsLockedArea(Vec2 iso) const {
    return !dependenceLinks->locationModel()->IsAreaUnlockedAtPoint(iso.x, iso.y);
}

// Tries the sources in order: a view under the pointer, an object outside the grid, the entity on
// an unlocked cell, and last the locked area itself. A view therefore wins even over a locked
// cell. Returns the model that is rolled over afterwards, or null.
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
        // Only an area next to the unlocked ones by IsAdjacentArea, and with highlight data,
        // lights up; for other locked ground an earlier highlight is removed.
        if (area && area->highlightData && locations && locations->IsAdjacentArea(area)) {
            highlight.SetIsometricLayout(location->isometricLayout());
            highlight.SetContainer(dependenceLinks->worldView()->GetAreaBoundsLayer());
            highlight.HighlightArea(*area);
        } else {
            highlight.ResetHighlightedArea();
        }
        // Entities in a locked area are not rolled over through their cell, so the previous one is
        // let go.
        OnModelRollOut(false);
    }
    return rolledModel;
}

void AbstractState::HandleModelRollOver(IInteractiveEntity* model) {
    if (!model) return OnModelRollOut(false);
    // Staying on the same model must not repeat OnRollOver.
    if (model == rolledModel) return;
    // The old model is left first, so its OnRollOut comes before the new one's OnRollOver. If the
    // new model is then refused, rolledModel stays null and the next call tries it again.
    OnModelRollOut(false);
    // Without an action, a model can still be rolled over if the mode allows it.
    if (!GetEntityAction(model) && !dependenceLinks->cursorModesController->mode()->AllowEntityRollOver(model)) return;
    rolledModel = model;
    model->OnRollOver();
}

// With isOnInterface set, the model is left as usual but the modes are not told, so
// OnEntityRollOut is not called.
void AbstractState::OnModelRollOut(bool isOnInterface) {
    WorldView* view = dependenceLinks->worldView();
    auto* modes = dependenceLinks->cursorModesController.get();
    if (!rolledModel && modes->cursorModel->iconVisible() && !isOnInterface)
        modes->OnEntityRollOut();  // what was there has gone
    // Without a view the model stays rolled, since its cursor cannot be hidden yet.
    if (!rolledModel || !view) return;
    rolledModel->OnRollOut();
    rolledModel = nullptr;
    // In move mode the iso cursor stays visible and the modes are not told, although the model has
    // already been left.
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
        // A failing entity is logged and treated as having no action, so the exception does not
        // stop the input handling that asked.
        auto* model = As<LocationEntityModel>(ObjectOf(entity));
        Logger::LogError(std::string(error.what()) + " Entity: " + (model ? model->GetDebugInfo() : ""));
    }
    return {};
}

void AbstractState::ExecuteEntityAction(Ref<IEntityAction> action) {
    if (!action) return;
    // An action with a worker goal is not executed here: the avatar receives the goal instead.
    if (action->hasWorkerGoal()) dependenceLinks->locationModel()->AddAvatarGoal(action->workerGoal());
    else action->Execute();
}

bool AbstractState::isVisiting() const { return dependenceLinks->cursorModesController->isVisiting(); }

bool AbstractState::CanMoveObject(LocationEntityModel* entity) const {
    auto* object = As<ObjectModel>(entity);
    // Being movable is not enough: nothing moves during a visit, and the move mode must have an
    // action for the object.
    return object && object->movable() && !isVisiting() && GetEntityAction<CursorModeMove>(object);
}

// Returns true only when loot was collected, which ends the search at once. A bubble is merely
// remembered in RolledBubble and rolledModel, and the false result lets the caller go on with the
// press.
bool AbstractState::HandleAnyPressedView(Vec2 position) {
    IBubbleInteractive* bubble = nullptr;
    LocationEntityView* top = nullptr;
    for (Collider* hit : Collider::HitWorld(position)) {
        if (auto* loot = On<IMapLoot>(hit)) {
            loot->CollectLootInRadius(50);
            return true;
        }
        // Bubbles are also looked for on parent nodes, while loot and entity views must sit on the
        // hit node itself.
        if (auto* found = OnOrAbove<IBubbleInteractive>(hit);
            found && (!bubble || found->SortingOrder() > bubble->SortingOrder()))
            RolledBubble = bubble = found;
        if (auto* view = On<LocationEntityView>(hit); view && (!top || view->sortingOrder() > top->sortingOrder()))
            top = view;
    }
    if (!bubble) return false;
    // A tie goes to the view: a bubble of order 10 is dropped under a view of order 10 but wins
    // over one of 9, and then its related entity becomes rolledModel without an OnRollOver call.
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
    if (isVisiting()) return;
    LocationEntityModel* entity = HitTestAtPoint(position);
    // isoPoint is the one stored by the last HandleRollCalls and is not computed from position, so
    // that call must have come first for the same spot.
    if (!entity) entity = GetEntityAt(isoPoint);
    auto action = entity ? entity->GetLongPressAction() : Ref<IEntityAction>();
    // Executed directly, so a worker goal is not considered here as it is in ExecuteEntityAction.
    if (action) action->Execute();
}

// Finds the entity as PressLongHandler does, but also during a visit, and only logs it.
void AbstractState::PressLongHandlerDebug(Vec2 position) {
    LocationEntityModel* entity = HitTestAtPoint(position);
    if (!entity) entity = GetEntityAt(isoPoint);
    if (entity) Logger::LogWarn("[debug] " + entity->GetDebugInfo());
}
