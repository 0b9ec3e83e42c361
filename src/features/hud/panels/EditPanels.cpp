/*
 * Keeps the state behind two panels, one for editing a placed object and one for placing a new
 * one, and passes the player's choices on as signals or actions. Both panel models hold their
 * object weakly and listen to it while it is their target, so the end of the edit or the object's
 * removal clears the target and closes a panel that is open. The price comes from the ware of the
 * action under way; without a ware there is nothing to pay.
 */
#include "features/hud/panels/EditPanels.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/economy/wares/IEntityWaresHandler.h"
#include "features/economy/wares/StoredResourceWareModel.h"
#include "ui/UserInterfaceModel.h"
#include "world/actions/ObjectOperations.h"
#include "world/characters/CharacterActions.h"
#include "world/entities/ObjectModel.h"

EditPanelModel::~EditPanelModel() = default;
ObjectModel* EditPanelModel::target() const { return _target; }

// Joining and leaving run through the same list of signals, so a new signal added here is also
// left again. Without a target it does nothing.
void EditPanelModel::Listen(bool on) {
    ObjectModel* object = _target;
    if (!object) return;
    for (auto* signal : {&object->editCancelSignal, &object->removeEntitySignal, &object->afterPositionChange}) {
        if (on) signal->Add(this, &EditPanelModel::OnTargetDone);
        else signal->Remove(this, &EditPanelModel::OnTargetDone);
    }
}

void EditPanelModel::SetTarget(ObjectModel* objectModel) {
    // The old object has to be left while _target still points to it, since Listen works on
    // _target.
    Listen(false);
    _target = objectModel;
    Listen(true);
    onTargetChange.Invoke();
}

void EditPanelModel::OnTargetDone() {
    Listen(false);
    _target = nullptr;
    if (isOpenPanel) closeSignal.Invoke();  // else the player does something else by now
}

void EditPanelModel::Remove() {
    if (ObjectModel* object = _target; object && !object->isProcessing()) object->GetRemoveAction()->Execute();
}
void EditPanelModel::Apply() {
    // Unlike Remove and Storage, this goes through without a target too; only an object that is
    // being processed holds it back.
    if (ObjectModel* object = _target; !object || !object->isProcessing()) applySignal.Invoke();
}
void EditPanelModel::Storage() {
    if (ObjectModel* object = _target; object && !object->isProcessing()) object->GetStoreAction()->Execute();
}
void EditPanelModel::ShowLockedLocationError() {
    IUserData::current->uiModel()->ShowTextNotification(Translator::Translate("ui_error_location_locked"),
                                                        Color{1, 0, 0, 1});
}

void ModeBuildModel::SetWareOf(IEntityAction* action) {
    // A build or a purchase brings its own ware, while a restored object gets one made from what
    // was stored. For another action the ware becomes null, and CheckWareCosts then answers true.
    if (auto* build = As<ObjectBuildAction>(action)) wareModel = dynamic_cast<WareModel*>(build->builtWare());
    else if (auto* restore = As<ObjectRestoreAction>(action))
        wareModel = New<StoredResourceWareData>(restore->restored())->CreateWareModel(IUserData::current);
    else if (auto* buy = As<CharacterBuyAction>(action)) wareModel = dynamic_cast<WareModel*>(buy->boughtWare());
    else wareModel = nullptr;
}

std::vector<Ref<CostModel>> ModeBuildModel::costs() const {
    return wareModel ? wareModel->costs() : std::vector<Ref<CostModel>>();
}
IUserData* ModeBuildModel::userData() const { return wareModel ? wareModel->userData : nullptr; }
bool ModeBuildModel::CheckWareCosts() const { return !wareModel || wareModel->isEnoughResourcesToBuild(); }
void ModeBuildModel::SetTargetPosition(Vec2 iso, bool isFlipped) {
    if (!wareModel) return;
    wareModel->iso = iso;
    wareModel->isFlipped = isFlipped;
}
void ModeBuildModel::ShowPurchaseResourceWindow() {
    if (wareModel) wareModel->ShowPurchaseResourceWindow();
}
void ModeBuildModel::BackToBuildPanel() {
    // The amount still counts the one in hand: with 2 stored the build panel is asked for again,
    // with 1 it isn't.
    if (auto* stored = As<StoredResourceWareModel>(wareModel); stored && stored->Amount() > 1)
        stored->userData->entityWaresHandler()->OnShowBuildPanelRequest();
}

void MovePanelModel::HandleNotEnoughCosts() {
    // The ware learns where the object stands and which way it faces before the window opens.
    if (ObjectModel* object = _target) modeBuildModel->SetTargetPosition(object->worldPosition, object->flipped());
    modeBuildModel->ShowPurchaseResourceWindow();
}

MovePanelModel::~MovePanelModel() = default;
ObjectModel* MovePanelModel::target() const { return _target; }
IEntityAction* MovePanelModel::targetAction() const { return _targetAction.get(); }

void MovePanelModel::Listen(bool on) {
    ObjectModel* object = _target;
    if (!object) return;
    for (auto* signal : {&object->removeEntitySignal, &object->afterBuildSignal}) {
        if (on) signal->Add(this, &MovePanelModel::Close);
        else signal->Remove(this, &MovePanelModel::Close);
    }
}

void MovePanelModel::SetTarget(ObjectModel* targetModel, IEntityAction* action) {
    Listen(false);
    _target = targetModel;
    _targetAction = action;
    // Close passes no action, so the last ware stays in place then instead of being cleared.
    if (action) modeBuildModel->SetWareOf(action);  // the view may still ask after its end
    Listen(true);
}

void MovePanelModel::Close() {
    SetTarget(nullptr, nullptr);
    if (isOpenPanel) closeSignal.Invoke();  // as above
}
