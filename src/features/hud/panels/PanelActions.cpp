/*
 * Opens the panels for editing and for placing an object and puts the map's input into the
 * matching state, and clears the screen before an object's hint. In each case the panel's model
 * gets its target first, then the panel is shown, and the input state is set last. Editing may
 * wait for the lifting arrow, so it does all its work from BeforeExecute or the arrow's callback.
 */
#include "features/hud/panels/PanelActions.h"
#include "app/base/IUserData.h"
#include "features/hud/panels/EditPanels.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/HelperController.h"
#include "world/entities/ObjectModel.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/renderers/AnimationArrow.h"

ShowEditingModePanelAction::ShowEditingModePanelAction(ObjectModel* target, IUserData* userData,
                                                       bool requireLiftingArrow)
    : ShowPanelAction(target, userData), requireLiftingArrow(requireLiftingArrow) {}

Ref<PanelModelBase> ShowEditingModePanelAction::CreatePanelModel() {
    return userData->uiModel()->panelModel->editPanelModel;
}

void ShowEditingModePanelAction::BeforeExecute() {
    // An object that can't be moved or is in the use queue is left alone; no panel opens and no
    // mode changes.
    if (!target->movable() || target->isInUseQueue()) return;
    if (!requireLiftingArrow) return StartEditMode();
    // The callback holds a reference, without which the action could be gone before the arrow is
    // full.
    Ref<ShowEditingModePanelAction> self = this;  // until the arrow is full
    AnimationArrow::Instance()->StartAnimationByPosition(target->screenPosition, [self] { self->StartEditMode(); });
}

void ShowEditingModePanelAction::StartEditMode() {
    auto* modes = userData->cursorModesController();
    modes->SetModeMove();
    EditPanelModel* panel = userData->uiModel()->panelModel->editPanelModel;
    // Reading the wish also clears it, so a true is handed over once and the next edit passes
    // false.
    panel->requireShowFlipButton = std::exchange(showFlipButton, false);
    panel->SetTarget(target);
    ShowPanel();  // before the state, which a panel that closes for it drops
    modes->inputStateHandler()->SetMoveState(target);
}

ShowMoveModePanelAction::ShowMoveModePanelAction(ObjectModel* target, IEntityAction* action, IUserData* userData)
    : ShowPanelAction(target, userData), targetAction(action) {}

Ref<PanelModelBase> ShowMoveModePanelAction::CreatePanelModel() {
    return userData->uiModel()->panelModel->movePanelModel;
}
void ShowMoveModePanelAction::BeforeExecute() {
    userData->uiModel()->panelModel->movePanelModel->SetTarget(target, targetAction);
}

void ShowMoveModePanelAction::AfterExecute() {
    ShowPanel();
    targetAction->OnStartMove();
    userData->cursorModesController()->inputStateHandler()->SetBuildState(target);
}

void ShowObjectHintAction::BeforeExecute() {
    // Old hints and panels go before AfterExecute asks for the new hint, which would otherwise be
    // hidden along with them.
    HelperController::HideHelper(true);
    userData->uiModel()->CloseAllPanels();
    userData->uiModel()->HideHintView();
}
void ShowObjectHintAction::AfterExecute() { target->GetHint(); }
