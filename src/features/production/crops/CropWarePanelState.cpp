/*
 * Sows one crop on the plots that the pointer passes during a press. HandleRoll keeps
 * currentAction in step with the plot under the pointer, and MoveHandler runs the field's action
 * if it fits. The end of the press returns the cursor to the main mode.
 */
#include "features/production/crops/CropWarePanelState.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "features/production/crops/PlotModel.h"
#include "world/input/CursorModeController.h"
#include "world/view/LocationCameraController.h"

CropWarePanelState::CropWarePanelState(CropWareModel* crop, LocationInputDependenceLinks* links)
    : AbstractState(links, nullptr), currentCropWareModel(crop) {}
CropWarePanelState::~CropWarePanelState() = default;

// Anything but a plot reaches the base class as null.
void CropWarePanelState::HandleModelRollOver(IInteractiveEntity* model) {
    AbstractState::HandleModelRollOver(As<PlotModel>(model));
}

void CropWarePanelState::HandleRoll(Vec2 position) {
    IInteractiveEntity* before = rolledModel;
    IInteractiveEntity* now = HandleRollCalls(position);
    // Moves within one plot keep the action. It is empty off the plots, and over a plot under
    // construction.
    if (now == before) return;
    auto* plot = As<PlotModel>(now);
    currentAction = plot ? plot->GetPlantAction(currentCropWareModel) : Ref<IEntityAction>();
}

void CropWarePanelState::PressStartHandler(Vec2 position, bool) {
    isPressed = true;
    HandleRoll(position);
}

void CropWarePanelState::MoveHandler(Vec2 position, bool) {
    HandleRoll(position);
    IInteractiveEntity* field = rolledModel;
    if (!field || !currentAction) return;
    auto action = GetEntityAction(field);
    // The field may offer some other action at this moment. The drag groups have to match, or a
    // mere pass over it would set that off.
    if (action && action->mouseDragGroup() == currentAction->mouseDragGroup()) ExecuteEntityAction(action);
}

void CropWarePanelState::PositionUpdateHandler(Vec2 position, bool isDrag) {
    if (!isPressed || !isDrag) dependenceLinks->cameraController()->HoldPositionInsideCenterRect(position);
}

bool CropWarePanelState::PressEndHandler(Vec2) {
    isPressed = false;
    dependenceLinks->cursorModesController->SetModeMain();
    return false;
}

void CropWarePanelState::PressEndOverInterfaceHandler() { PressEndHandler({}); }
