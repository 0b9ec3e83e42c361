/*
 * Holds the state behind the edit and move panels and decides when they open and close. ShowPanel
 * turns a model's type into signals for the views. Each model listens to its current target and
 * raises closeSignal when the object is removed or the work on it ends, which brings the
 * controller to CloseAllAndDropInputState. New targets come in through SetTarget, so that the
 * subscriptions move along with them.
 */
#include "features/hud/EditPanels.h"
#include "app/IUserData.h"
#include "app/Translator.h"
#include "ui/UserInterfaceModel.h"
#include "world/ObjectModel.h"
#include "world/actions/ObjectOperations.h"

PanelModelController::PanelModelController() : editPanelModel(New<EditPanelModel>(this)), movePanelModel(New<MovePanelModel>(this)) {
    editPanelModel->closeSignal.Add(this, &PanelModelController::CloseAllAndDropInputState);
    movePanelModel->closeSignal.Add(this, &PanelModelController::CloseAllAndDropInputState);
    topPanelModel->OpenPerkWindowSignal.Add(this, &PanelModelController::DispatchOpenPerkWindowSignal);
}

PanelModelController::~PanelModelController() = default;

void PanelModelController::ShowPanel(PanelModelBase* model, bool) {
    showPanelSignal.Invoke(model);
    // Closing comes before the open signals, or it would also hit the panel just opened. A move
    // model whose panel is already open skips the closing and only has its open signal raised
    // again.
    if (model->type == "edit_mode" || (model->type == "move" && !model->isOpenPanel)) closeAllActivePanelSignal.Invoke();
    if (model->type == "edit_mode") openEditModePanelSignal.Invoke(true);
    if (model->type == "move") openMoveModePanelSignal.Invoke(true);
}

EditPanelModel::~EditPanelModel() = default;
ObjectModel* EditPanelModel::target() const { return _target; }

// Adds or removes one handler on all three signals, so whichever comes first ends the edit.
// Without a target it does nothing.
void EditPanelModel::Listen(bool on) {
    ObjectModel* object = _target;
    if (!object) return;
    for (auto* signal : {&object->editCancelSignal, &object->removeEntitySignal, &object->afterPositionChange}) {
        if (on) signal->Add(this, &EditPanelModel::OnTargetDone);
        else signal->Remove(this, &EditPanelModel::OnTargetDone);
    }
}

void EditPanelModel::SetTarget(ObjectModel* objectModel) {
    // The old target has to be released while _target still points to it, since Listen works on
    // that field.
    Listen(false);
    _target = objectModel;
    Listen(true);
    onTargetChange.Invoke();
}

void EditPanelModel::OnTargetDone() {
    // Unsubscribes before the target is cleared. Only closeSignal tells of the end; onTargetChange
    // is not raised here.
    Listen(false);
    _target = nullptr;
    closeSignal.Invoke();
}

void EditPanelModel::Remove() { if (ObjectModel* object = _target) object->GetRemoveAction()->Execute(); }
void EditPanelModel::Storage() { if (ObjectModel* object = _target) object->GetStoreAction()->Execute(); }
void EditPanelModel::ShowLockedLocationError() {
    IUserData::current->uiModel()->ShowTextNotification(Translator::Translate("ui_error_location_locked"), Color{1, 0, 0, 1});
}

MovePanelModel::~MovePanelModel() = default;
ObjectModel* MovePanelModel::target() const { return _target; }
IEntityAction* MovePanelModel::targetAction() const { return _targetAction.get(); }

void MovePanelModel::Listen(bool on) {
    ObjectModel* object = _target;
    if (!object) return;
    if (on) object->removeEntitySignal.Add(this, &MovePanelModel::Close), object->afterBuildSignal.Add(this, &MovePanelModel::OnBuilt);
    else object->removeEntitySignal.Remove(this, &MovePanelModel::Close), object->afterBuildSignal.Remove(this, &MovePanelModel::OnBuilt);
}

void MovePanelModel::SetTarget(ObjectModel* targetModel, IEntityAction* action) {
    Listen(false);
    _target = targetModel, _targetAction = action;
    Listen(true);
}

void MovePanelModel::OnBuilt() {
    // A missing action also counts as not being a multi-build, and closes the panel.
    if (!As<ObjectMultiBuildAction>(_targetAction.get())) Close();  // the next one comes
}

void MovePanelModel::Close() {
    // Target and action are dropped first, so closeSignal's listeners find neither of them.
    SetTarget(nullptr, nullptr);
    closeSignal.Invoke();
}
