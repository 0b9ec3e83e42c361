/*
 * Handles the input while a plot's crop panel is open. In plant mode, reaching the start plot runs
 * its action and keeps it as plantAction, which opens the way to the other plots. MoveHandler then
 * runs the action of an entity just entered if it has the same drag group. The end of a press
 * restores the main cursor mode and, after planting, closes the windows.
 */
#include "features/production/crops/PlotPlantState.h"
#include "app/base/IUserData.h"
#include "world/entities/ObjectModel.h"
#include "world/input/CursorModeController.h"
#include "world/locations/LocationsHandler.h"
#include "world/view/LocationCameraController.h"
#include "world/view/WorldView.h"

static constexpr float PanelShare = 0.3f;  // of the screen's height, from below

PlotPlantState::PlotPlantState(ObjectModel* startPlot, LocationInputDependenceLinks* links)
    : DefaultState(links, nullptr), startPlotModel(startPlot) {
    ignoreCursoreModeChange = true;
}
PlotPlantState::~PlotPlantState() = default;

bool PlotPlantState::isPlantMode() const {
    return dependenceLinks->cursorModesController->mode()->name == AbstractCursorMode::PLANT;
}

void PlotPlantState::AfterStateSet() {
    if (auto* locations = dependenceLinks->userData->locationHandler()) locations->HideLocationPointerArrow();
    if (auto* view = dependenceLinks->worldView()) view->HideHelperIsoCursor();
    auto* camera = dependenceLinks->cameraController();
    const Vec2 pressed = camera->cameraStartDragPosition();  // 0: no press is under way
    const Rect view = camera->GetCameraWorldOrthographicRect();
    // With a view from y = 10 and 20 high the limit is 10 + 20 * 0.3 = 16, so a press at 15 lies
    // under the panel.
    const bool isUnderPanel = pressed.y < view.y + view.height * PanelShare;
    // The camera moves if the pressed plot would be covered or lie too far out. Otherwise the view
    // stays still.
    if (pressed != Vec2() && (isUnderPanel || !camera->GetCameraCenterRect().Contains(pressed)))
        camera->SetPosition(pressed, nullptr, true);
    startPlotModel->rollOverSignal.Invoke();
}

void PlotPlantState::HandleModelRollOver(IInteractiveEntity* model) {
    auto* object = As<ObjectModel>(model);
    // Sowing has to begin at the start plot. This runs once, as plantAction is set from then on.
    if (!plantAction && object == startPlotModel && isPlantMode()) {
        plantAction = GetEntityAction(model);
        ExecuteEntityAction(plantAction);
    }
    // Before the first planting nothing gets through, and later just objects of the start plot's
    // type.
    if (plantAction && object && object->type() == startPlotModel->type()) DefaultState::HandleModelRollOver(model);
}

void PlotPlantState::MoveHandler(Vec2 position, bool isDrag) {
    if (!isPlantMode()) return DefaultState::MoveHandler(position, isDrag);
    isDragged = isPressed && isDrag;
    IInteractiveEntity* before = rolledModel;
    IInteractiveEntity* now = HandleRollCalls(position);
    // Moves within one entity end here, so holding still over a field doesn't repeat its action.
    if (now == before || !now || !plantAction) return;
    auto action = GetEntityAction(now);
    if (action && action->mouseDragGroup() == plantAction->mouseDragGroup()) ExecuteEntityAction(action);
}

void PlotPlantState::OnModelRollOut(bool isOnInterface) {
    // Until the first planting the start plot keeps the roll-over that AfterStateSet gave it.
    if (!plantAction) return;
    DefaultState::OnModelRollOut(isOnInterface);
    startPlotModel->OnRollOut();
}

void PlotPlantState::PositionUpdateHandler(Vec2 position, bool isDrag) {
    if (isPlantMode() && !(isPressed && isDrag))
        dependenceLinks->cameraController()->HoldPositionInsideCenterRect(position);
}

bool PlotPlantState::PressEndHandler(Vec2 position) {
    // Both are read before SetModeMain, after which isPlantMode() would no longer tell how the
    // press was used.
    const bool wasPlantMode = isPlantMode(), wasTap = isPressed && !isDragged;
    dependenceLinks->cursorModesController->SetModeMain();
    if (!wasPlantMode && !wasTap) return DefaultState::PressEndHandler(position);
    // Outside plant mode a tap closes the windows if nothing was planted. A drag there has already
    // gone to the default handler.
    if (wasPlantMode || !plantAction) SetMainModeAndCloseAllWindows();
    return false;
}

// Else a mouse that merely passes over empty fields would go on sowing them.
void PlotPlantState::PressEndOverInterfaceHandler() {
    DefaultState::PressEndOverInterfaceHandler();
    if (isPlantMode()) SetMainModeAndCloseAllWindows();
}
