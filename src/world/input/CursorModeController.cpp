/*
 * Switches the map between cursor modes and keeps the cursor's model in step with the choice.
 * Panels, windows and features call in, parameters are stored in the chosen mode, and ChangeMode
 * then leaves the old mode and tells the listeners. Going back to main leads to fallbackMode,
 * which a visit replaces. Entity actions are asked for with the current mode, and the cursor's
 * icon is refreshed from the result.
 */
#include "world/input/CursorModeController.h"
#include "data/economy/Wares.h"
#include "features/hud/panels/EditPanels.h"
#include "features/hud/panels/PanelModelController.h"
#include "foundation/Logger.h"
#include "ui/hints/HintServices.h"
#include "ui/windows/WindowQueues.h"
#include "world/entities/IInteractiveEntity.h"
#include "world/input/LocationInputStateHandler.h"

// Signals even when the mode is the same; the test for a repeat is in ChangeMode.
void CursorModel::SetMode(AbstractCursorMode* value) {
    _mode = value;
    changeModeSignal.Invoke();
}

void CursorModel::SetIconVisible(bool value) {
    // Listeners hear of real changes only, so a caller who altered the icon itself must use
    // RefreshIcon.
    if (value == _iconVisible) return;
    _iconVisible = value;
    changeIconSignal.Invoke();
}

// fallbackMode can be read from cursorModes here because cursorModes is declared first and so is
// already built.
CursorModeController::CursorModeController(PanelModelController* panels, WindowObjectService* windows,
                                           HintService* hintService)
    : fallbackMode(cursorModes->modeMain), panelModelController(panels), hintService(hintService) {
    EditPanelModel* edit = panels->editPanelModel;
    edit->SetCursorModes(cursorModes);
    // Cancel and apply of the edit panel are just passed on and leave the mode alone. Its close,
    // like the move panel's cancel, goes back to the main mode.
    edit->cancelSignal.Add(this, &CursorModeController::OnCancelEdit);
    edit->changeModeSignal.Add(this, &CursorModeController::OnPanelChangeMode);
    edit->flipSignal.Add(this, &CursorModeController::OnFlipObject);
    edit->applySignal.Add(this, &CursorModeController::OnApplyChangesObject);
    edit->closeSignal.Add(this, &CursorModeController::SetModeMain);
    MovePanelModel* move = panels->movePanelModel;
    move->changeModeSignal.Add(this, &CursorModeController::OnPanelChangeMode);
    move->applySignal.Add(this, &CursorModeController::OnApplyBuildObject);
    move->flipSignal.Add(this, &CursorModeController::OnFlipObject);
    move->cancelSignal.Add(this, &CursorModeController::SetModeMain);
    windows->setMainCursorModeSignal.Add(this, &CursorModeController::OnWindowMainModeSet);
}

CursorModeController::~CursorModeController() = default;

void CursorModeController::SetInputStateHandler(LocationInputStateHandler* handler) { _inputStateHandler = handler; }
LocationInputStateHandler* CursorModeController::inputStateHandler() const { return _inputStateHandler; }

void CursorModeController::ChangeMode(AbstractCursorMode* mode) {
    // A repeated mode ends here: its parameters are not cleared and no signal goes out. The mode
    // must not be null, as its name is logged below.
    if (mode == _mode) return;
    Logger::LogInfo("<color=#000000><b>Cursor Mode Controller</b></color> Change mode from " +
                    (_mode ? _mode->ToString() : "") + " to " + mode->ToString());
    // Clears the mode being left, not the new one. That is why the setters below can store
    // parameters in a mode before they change to it.
    if (_mode) _mode->ClearParams();
    _mode = mode;
    // Both signals go out after _mode is set, so a listener of either finds the new mode in
    // mode().
    cursorModel->SetMode(mode);
    HideHint();
    changeModeSignal.Invoke();
}

void CursorModeController::SetModeMain() {
    ChangeMode(fallbackMode);
    // Runs even if the mode was main already, so an icon left from the last entity is still put
    // away.
    OnEntityRollOut();
}

void CursorModeController::CancelMode() {
    SetModeMain();
    // Sent last, so listeners find the fallback mode in place.
    cancelModeSignal.Invoke();
}

void CursorModeController::OnPanelChangeMode(AbstractCursorMode* mode) {
    // The panel knows just modeMain. With fallbackMode at modeVisit, its choice of modeMain
    // therefore ends in modeVisit.
    if (mode == cursorModes->modeMain) SetModeMain();
    else ChangeMode(mode);
}

void CursorModeController::OnWindowMainModeSet() {
    if (LocationInputStateHandler* handler = _inputStateHandler) {
        // The input state is cancelled while the old mode is still set, and the mode changes
        // afterwards.
        handler->Cancel();
        handler->SetDefaultState();
    }
    SetModeMain();
}

void CursorModeController::SetBuildMode(AbstractCursorMode* mode, const std::string& textureName) {
    // Set before the change, so that listeners of the mode signals can read the name. Modes
    // derived from CursorModeStatic ignore it.
    mode->SetIconTextureName(textureName);
    ChangeMode(mode);
    // Needed because an earlier roll-out may have hidden the icon, and ChangeMode does not show it
    // again.
    cursorModel->SetIconVisible(true);
}

void CursorModeController::SetModeBuild(const std::string& placeMode, const std::string& textureName) {
    // Whatever is not PLACE_MODE_MULTI counts as single placing.
    const bool multi = placeMode == AbstractWareData::PLACE_MODE_MULTI;
    SetBuildMode(multi ? cursorModes->modeMultiBuild.get() : cursorModes->modeBuild.get(), textureName);
}

void CursorModeController::SetModeSocialGiftObjectBuild(const std::string& placeMode, const std::string& textureName) {
    const bool multi = placeMode == AbstractWareData::PLACE_MODE_MULTI;
    SetBuildMode(multi ? cursorModes->modeSocialMultiBuild.get() : cursorModes->modeSocialBuild.get(), textureName);
}

void CursorModeController::SetModeRestore(StoredObjectResource* resource) {
    cursorModes->modeRestore->SetRestoreParams(resource);
    ChangeMode(cursorModes->modeRestore);
}

void CursorModeController::SetModeFertilize(const FertilizeCursorParams& params) {
    cursorModes->modeFertilize->SetFertilizeParams(params);
    ChangeMode(cursorModes->modeFertilize);
}

void CursorModeController::SetModePlant(PlantCursorParams* params) {
    cursorModes->modePlant->parameters = params;
    ChangeMode(cursorModes->modePlant);
    // Comes after the change, so the drag starts with the plant mode in force. Without parameters
    // or an action no drag is started.
    if (params && params->action) activateDragModeSignal.Invoke(params->action);
}

void CursorModeController::SetModeFarmFeed(PlanModelBase* plan) {
    cursorModes->modeFarmFeed->plan = plan;
    ChangeMode(cursorModes->modeFarmFeed);
}

void CursorModeController::OnVisitStart(bool enableSocialUse) {
    // The cast gives both branches one type; two sibling mode pointers would not compile here.
    fallbackMode = enableSocialUse ? static_cast<AbstractCursorMode*>(cursorModes->modeSocialUse.get())
                                   : cursorModes->modeVisit.get();
    // The fallback is replaced first, since SetModeMain reads it. With enableSocialUse false the
    // map thus goes to modeVisit.
    SetModeMain();
}

void CursorModeController::OnVisitEnd() {
    fallbackMode = cursorModes->modeMain;
    SetModeMain();
}

void CursorModeController::OnMapClicked() {
    if (_mode && _mode->returnToMainModeOnMapClicked()) SetModeMain();
}

Ref<IEntityAction> CursorModeController::GetEntityAction(IInteractiveEntity* entity) {
    auto action = entity ? entity->GetAction(_mode) : Ref<IEntityAction>();
    if (!action) return {};
    // A mode changes its icon name without a signal. When the pointer goes straight from one
    // entity to another the icon is visible already, so this call alone tells the cursor to
    // redraw.
    cursorModel->RefreshIcon();
    cursorModel->SetIconVisible(true);
    return action;
}

void CursorModeController::OnEntityRollOut() {
    if (!_mode) return;
    // Modes that keep their icon between entities answer false here.
    if (_mode->hideIconOnRollOver()) cursorModel->SetIconVisible(false);
    _mode->ClearIcon();
}

void CursorModeController::UpdateObjectPlaceAvailabilityFlag(bool canPlace) {
    // Both panels are told, as the controller does not track which of them is in use.
    panelModelController->editPanelModel->UpdateObjectPlaceAvailabilityFlag(canPlace);
    panelModelController->movePanelModel->UpdateObjectPlaceAvailabilityFlag(canPlace);
}

void CursorModeController::HideHint() { hintService->HideHintView(); }
