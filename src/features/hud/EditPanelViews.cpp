/*
 * Builds the button rows for editing and moving an object and ties each button to a model call.
 * The shared base lays out cancel, flip and apply in OnCreate; SetModel then connects clicks to
 * the model and the model's signals back to the view, so it needs the buttons already made. Edit
 * clicks go straight to the model, while the move panel's apply and cancel pass through the view,
 * which also switches the apply button or closes the panel.
 */
#include "features/hud/EditPanelViews.h"
#include "engine/Device.h"
#include "engine/Layout.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "world/ObjectModel.h"
#include "world/actions/ObjectOperations.h"

PARTS(ObjectPanelView, BasePanel, OPTIONAL, cancelModeButton, flipModeButton, applyModeButton)
PARTS(EditPanelView, ObjectPanelView, OPTIONAL, removeModeButton, storageModeButton)
PARTS(MovePanelView, ObjectPanelView)

static constexpr float buttonSize = 124, gap = 28;

void ObjectPanelView::OnCreate() {
    BasePanel::OnCreate();
    node->SetAnchors({0.5f, 0}, {0.5f, 0});
    node->SetPivot({0.5f, 0});
    auto* row = node->Need<Row>();
    row->spacing = {gap, 0};
    row->align = {0.5f, 0.5f};
    // Wide enough for the edit panel's five buttons: 5 * 124 + 4 * 28 = 732, within 6 * 124 = 744.
    node->SetSizeDelta({6 * buttonSize, buttonSize});
    cancelModeButton = MakeButton("cancelModeButton", Plate::CloseButton, "Cross");
    flipModeButton = MakeButton("flipModeButton", Plate::PlainButton, "🔄");
    // Called between flip and apply, so that a subclass's extra buttons stand between them and
    // apply ends the row.
    MakeMore();
    applyModeButton = MakeButton("applyModeButton", Plate::MainButton, "Tick");
    // The pivot is on the lower edge, so -124 - 40 = -164 leaves the row's top 40 below the
    // screen's edge.
    showPosition = 34, hidePosition = -buttonSize - 40;
    Hide(true);
}

BaseButtonSimple* ObjectPanelView::MakeButton(const char* name, Plate plate, const char* symbol) {
    auto* button = Templates::Make<BaseButtonSimple>(name, node);
    button->node->SetSizeDelta({buttonSize, buttonSize});
    auto* hint = button->node->Need<SizeHint>();
    hint->preferred = {buttonSize, buttonSize};
    button->SetPlate(plate);
    button->SetSymbol(symbol);
    return button;
}

void EditPanelView::MakeMore() {
    removeModeButton = MakeButton("removeModeButton", Plate::PlainButton, "🗑️");
    storageModeButton = MakeButton("storageModeButton", Plate::PlainButton, "📦");
}

void EditPanelView::SetModel(EditPanelModel* value) {
    model = value;
    model->onTargetChange.Add(this, &EditPanelView::OnTargetChange);
    model->canPlaceObjectSignal.Add(this, &EditPanelView::SetCanPlace);
    cancelModeButton->onButtonClick.Add(value, &EditPanelModel::Cancel);
    flipModeButton->onButtonClick.Add(value, &EditPanelModel::Flip);
    removeModeButton->onButtonClick.Add(value, &EditPanelModel::Remove);
    storageModeButton->onButtonClick.Add(value, &EditPanelModel::Storage);
    applyModeButton->onButtonClick.Add(value, &EditPanelModel::Apply);
    // A disabled apply button still reports taps; they lead to the notice about a locked location.
    applyModeButton->onNonActiveButtonClick.Add(value, &EditPanelModel::ShowLockedLocationError);
}

void EditPanelView::OnTargetChange() {
    // A null target hides all three buttons. Apply starts enabled and stays so until
    // canPlaceObjectSignal says otherwise.
    ObjectModel* target = model->target();
    flipModeButton->SetVisible(target && target->flippable());
    removeModeButton->SetVisible(target && target->canBeRemoved());
    storageModeButton->SetVisible(target && target->storable());
    applyModeButton->SetInteractable(true);
}

void MovePanelView::SetModel(MovePanelModel* value) {
    model = value;
    model->canPlaceObjectSignal.Add(this, &MovePanelView::SetCanPlace);
    flipModeButton->onButtonClick.Add(value, &MovePanelModel::FlipTarget);
    applyModeButton->onButtonClick.Add(this, &MovePanelView::OnApply);
    applyModeButton->onNonActiveButtonClick.Add(value->panelModel->editPanelModel.get(), &EditPanelModel::ShowLockedLocationError);
    cancelModeButton->onButtonClick.Add(this, &MovePanelView::OnCancel);
}

void MovePanelView::OnApply() {
    // A build that fails CheckWareCosts is cancelled and the panel closed; other actions skip the
    // check.
    if (auto* build = As<ObjectBuildAction>(model->targetAction()); build && !build->CheckWareCosts()) return OnCancel();
    // Disabled before the changes are applied, so that a placement signal raised during that call
    // has the last word.
    applyModeButton->SetInteractable(false);
    model->ApplyTargetChanges();
}

void MovePanelView::OnCancel() {
    model->CancelTargetChanges();
    closePanelSignal.Invoke();
}

void MovePanelView::ShowHandler() {
    // Enabled before OnPanelOpen for the same reason: the model may report there that the object
    // can't be placed.
    applyModeButton->SetInteractable(true);
    model->OnPanelOpen();
    flipModeButton->SetVisible(model->target() && model->target()->canRotate());
}

void MovePanelView::HideHandler() {
    applyModeButton->SetInteractable(false);
    // OnCreate hides the panel before SetModel has run, so there may be no model yet.
    if (model) model->OnPanelClose();
}
