/*
 * Builds the rows of round buttons for editing a placed object and for placing or moving one, and
 * ties them to their models. The shared base makes the common buttons and lets each panel add its
 * own through MakeMore. While an action is under way the panel "rests": its buttons don't react,
 * and a tap on the inactive apply button gives no error. The edit panel rests by its target's
 * state, whereas the move panel rests from apply until it hears again whether the object can be
 * placed. The price card above the move panel is renewed when resources change.
 */
#include "features/hud/panels/EditPanelViews.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "engine/platform/Device.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/StoredResourceWareModel.h"
#include "features/hud/hints/HintIcons.h"
#include "ui/controls/TextField.h"
#include "ui/hints/ArrowPointer.h"
#include "world/actions/ObjectOperations.h"
#include "world/entities/ObjectModel.h"

PARTS(ObjectPanelView, BasePanel, OPTIONAL, invisibleModeButton, cancelModeButton, flipModeButton, applyModeButton)
PARTS(EditPanelView, ObjectPanelView, OPTIONAL, removeModeButton, storageModeButton)
PARTS(ModeBuildView, UIComponent, costs)
PARTS(MovePanelView, ObjectPanelView, OPTIONAL, modeBuildView)

static constexpr float buttonSize = 124, gap = 60;

void ObjectPanelView::OnCreate() {
    BasePanel::OnCreate();
    node->SetAnchors({0.5f, 0}, {0.5f, 0});
    node->SetPivot({0.5f, 0});
    auto* row = node->Need<Row>();
    row->spacing = {gap, 0};
    row->align = {0.5f, 0.5f};
    // This leaves room for seven buttons with their gaps: 7 * (124 + 60) = 1288.
    node->SetSizeDelta({7 * (buttonSize + gap), buttonSize});
    invisibleModeButton = MakeButton("invisibleModeButton", Plate::QuietButton, "👁️", "ui_hud_edit_hide");
    cancelModeButton = MakeButton("cancelModeButton", Plate::CloseButton, "Cross", "ui_hud_edit_cancel");
    flipModeButton = MakeButton("flipModeButton", Plate::PlainButton, "🔄", "ui_hud_edit_flip");
    // The place of this call sets the order in the row: what a subclass adds stands between flip
    // and apply. The override is reached because OnCreate runs after construction.
    MakeMore();
    applyModeButton = MakeButton("applyModeButton", Plate::MainButton, "Tick", "ui_hud_edit_apply");
    showPosition = 62;
    // With the pivot at the bottom, -164 puts the upper edge of the row 40 below the edge it is
    // anchored to.
    hidePosition = -buttonSize - 40;
    Hide(true);
}

BaseButtonSimple* ObjectPanelView::MakeButton(const char* name, Plate plate, const char* symbol,
                                              const char* captionAlias) {
    // The name given here is also the name of the node; the caption gets a fixed name, by which
    // SetCaption finds it later.
    auto* button = Templates::Make<BaseButtonSimple>(name, node);
    button->node->SetSizeDelta({buttonSize, buttonSize});
    auto* hint = button->node->Need<SizeHint>();
    hint->preferred = {buttonSize, buttonSize};
    button->SetPlate(plate);
    button->SetSymbol(symbol);
    SceneObject* caption = Templates::Copy(Templates::Load("Prefabs/Buttons/RoundButtonCaption"), button->node);
    caption->name = "caption";
    caption->Get<TextField>()->textComponent()->hitTarget = true;  // else a tap on the word moves the object there
    SetCaption(button, captionAlias);
    return button;
}

void ObjectPanelView::SetCaption(BaseButtonSimple* button, const char* alias) {
    button->node->FindChild("caption")->Get<TextField>()->SetText(Translate(alias));
}

// Sets every button that is a direct child, apply included, so Rest(false) also forgets an earlier
// "can't place" until SetCanPlace is called again.
void ObjectPanelView::Rest(bool value) {
    _rests = value;
    for (auto& child : node->children())
        if (auto* button = child->Get<BaseButtonSimple>()) button->SetInteractable(!value);
}

void ObjectPanelView::TellWhyNot() {
    // A resting panel has an inactive apply button too, but then the place isn't at fault and no
    // error is shown.
    if (!_rests) EditPanelModel::ShowLockedLocationError();
}

void EditPanelView::MakeMore() {
    removeModeButton = MakeButton("removeModeButton", Plate::PlainButton, "🪙", "ui_hud_edit_remove");
    storageModeButton = MakeButton("storageModeButton", Plate::PlainButton, "📥", "ui_hud_edit_store");
}

void EditPanelView::SetModel(EditPanelModel* value) {
    model = value;
    model->onTargetChange.Add(this, &EditPanelView::OnTargetChange);
    model->canPlaceObjectSignal.Add(this, &EditPanelView::SetCanPlace);
    cancelModeButton->onButtonClick.Add(value, &EditPanelModel::Cancel);
    flipModeButton->onButtonClick.Add(this, &EditPanelView::OnFlip);
    invisibleModeButton->onButtonClick.Add(value->panelModel, &PanelModelController::OnInvisibleModeButtonClick);
    removeModeButton->onButtonClick.Add(value, &EditPanelModel::Remove);
    storageModeButton->onButtonClick.Add(value, &EditPanelModel::Storage);
    applyModeButton->onButtonClick.Add(value, &EditPanelModel::Apply);
    applyModeButton->onButtonClick.Add(this, &EditPanelView::UpdateRest);  // a trigger on its way makes it wait unseen
    applyModeButton->onNonActiveButtonClick.Add(this, &EditPanelView::TellWhyNot);
}

// Follows the target's processing state and touches the buttons only on a change, so that a
// repeated signal doesn't undo what SetCanPlace has set. No target counts as not waiting.
void EditPanelView::UpdateRest() {
    ObjectModel* target = model->target();
    const bool waits = target && target->isProcessing();
    if (waits != _rests) Rest(waits);
}

void EditPanelView::SetCanPlace(bool value) {
    // While the panel rests the answer is ignored, or it would wake the apply button in the middle
    // of an action.
    if (!_rests) applyModeButton->SetInteractable(value);
}

// Fits the row to the new target: a button shows only if the object allows its action, and without
// a target flip, remove and store are all hidden. The rest of the previous target is lifted before
// the new one is listened to.
void EditPanelView::OnTargetChange() {
    ObjectModel* target = model->target();
    flipModeButton->SetVisible(target && target->flippable());
    removeModeButton->SetVisible(target && target->canBeRemoved());
    storageModeButton->SetVisible(target && target->storable());
    Rest(false);
    if (target) Hear(target->changeStateSignal, &EditPanelView::UpdateRest);
    // This comes after the visibility is set, since the arrow goes only to a button that shows.
    PointOutButton();
}

void EditPanelView::OnFlip() {
    if (arrowTipPointer) arrowTipPointer->RemoveArrow();
    model->Flip();
}

void EditPanelView::PointOutButton() {
    if (!arrowTipPointer) arrowTipPointer = New<ArrowTipPointer>();
    arrowTipPointer->RemoveArrow();
    BaseButtonSimple* wanted = nullptr;
    // Flip comes before store. The store request is cleared only when its button is visible and
    // flip wasn't chosen, so until then it waits for a later target; the flip request isn't
    // cleared here.
    if (model->requireShowFlipButton && flipModeButton->visible()) wanted = flipModeButton;
    else if (storageModeButton->visible() && std::exchange(model->requireShowStoreButton, false))
        wanted = storageModeButton;
    if (wanted) arrowTipPointer->Show(wanted->node, ArrowTipDirection::BOTTOM, {}, 5);
}

void ModeBuildView::OnCreate() {
    UIComponent::OnCreate();
    // A node that already has a graphic keeps its own look and padding; only a bare one gets the
    // tooltip plate.
    if (node->Get<Graphic>()) return;
    node->Add<PlateView>()->plate = Plate::Tooltip;
    costs->node->Fill(24, 8, 24, 8);
}

void ModeBuildView::UpdateState(IEntityAction*) {
    // The card shows for a ware from the store, where it tells the amount left, or for something
    // with a price. Moving an object that has neither leaves it hidden.
    SetVisible(As<StoredResourceWareModel>(modeBuildModel->wareModel) || modeBuildModel->hasCosts());
    UpdateCosts();
}

// What is being put back has left the store already.
void ModeBuildView::UpdateCosts() {
    if (auto* stored = As<StoredResourceWareModel>(modeBuildModel->wareModel))
        costs->Show(Translate("ui_storage_amount"), {{stored->iconUrl(), std::to_string(stored->Amount())}});
    else costs->ShowCosts(Translate("ui_price"), modeBuildModel->costs());
}

void MovePanelView::MakeMore() {
    modeBuildView = Templates::Make<ModeBuildView>("modeBuildView", node);
    // The card floats above the row, so it must not take up a place among the buttons.
    modeBuildView->node->Need<SizeHint>()->ignore = true;
    modeBuildView->node->SetAnchors({0.5f, 1}, {0.5f, 1});
    modeBuildView->node->SetPivot({0.5f, 0});
    modeBuildView->node->SetAnchoredPosition({0, 22});
    modeBuildView->node->SetSizeDelta({400, 96});
}

// Apply and cancel go through the panel's own methods, which also rest or close it, while flip
// goes straight to the model. The price card is renewed by the model's apply signal.
void MovePanelView::SetModel(MovePanelModel* value) {
    model = value;
    model->canPlaceObjectSignal.Add(this, &MovePanelView::SetCanPlace);
    model->applySignal.Add(modeBuildView.get(), &ModeBuildView::UpdateState);
    modeBuildView->SetModel(value->modeBuildModel);
    invisibleModeButton->onButtonClick.Add(value->panelModel, &PanelModelController::OnInvisibleModeButtonClick);
    flipModeButton->onButtonClick.Add(value, &MovePanelModel::FlipTarget);
    applyModeButton->onButtonClick.Add(this, &MovePanelView::OnApply);
    applyModeButton->onNonActiveButtonClick.Add(this, &MovePanelView::TellWhyNot);
    cancelModeButton->onButtonClick.Add(this, &MovePanelView::OnCancel);
}

void MovePanelView::OnFrame() {
    if (!isShow || !model || !model->target()) return;
    // The ware may end while its object is still in hand; then the placing is called off as if
    // cancel had been tapped.
    if (const WareModel* ware = model->modeBuildModel->wareModel; ware && ware->isOver()) OnCancel();
}

void MovePanelView::SetCanPlace(bool value) {
    // Unlike in the edit panel, an answer ends the rest: it means that the next object waits to be
    // placed. Rest(false) must come first, because it turns on all the buttons, apply too.
    if (_rests) Rest(false);  // there is something in the player's hand again
    applyModeButton->SetInteractable(value);
}

void MovePanelView::OnApply() {
    // The costs are checked before anything is applied. If they don't suffice, the model deals
    // with that and the placing is cancelled, without the panel ever resting.
    if (!model->CheckBuildCosts()) {
        model->HandleNotEnoughCosts();
        return OnCancel();
    }
    // The rest begins before the changes are applied, so that an answer to SetCanPlace during that
    // call can end it; set afterwards, it would lock the buttons again.
    Rest(true);
    model->ApplyTargetChanges();
    applyModeButton->node->MarkAppeared();  // in a row it places the next one now
}

void MovePanelView::OnCancel() {
    // The changes are taken back first, then the panel is asked to close, and only then does the
    // model return to the build panel.
    model->CancelTargetChanges();
    closePanelSignal.Invoke();
    model->BackToBuildPanel();
}

static Signal<>& Payments() { return IUserData::current->resourcesHandler()->changeResourcesSignal; }

void MovePanelView::ShowHandler() {
    auto* stored = As<StoredResourceWareModel>(model->modeBuildModel->wareModel);
    // Captions tell whether more will follow: a multi-build action, or a stored ware with at least
    // two left, gives "place" and "finish". With one left they are "apply" and "cancel".
    const bool goesOn = As<ObjectMultiBuildAction>(model->targetAction()) || (stored && stored->Amount() > 1);
    SetCaption(applyModeButton, goesOn ? "ui_hud_edit_place" : "ui_hud_edit_apply");
    SetCaption(cancelModeButton, goesOn ? "ui_hud_edit_finish" : "ui_hud_edit_cancel");
    // A rest left over from the last apply must not outlast a new opening.
    Rest(false);
    modeBuildView->UpdateState();
    // Prices follow the player's resources only while the panel is open; HideHandler removes this
    // same handler.
    Payments().Add(modeBuildView.get(), &ModeBuildView::UpdateCosts);
    model->OnPanelOpen();
    // Asked after OnPanelOpen, so that it goes by the target the model has by then.
    flipModeButton->SetVisible(model->target() && model->target()->canRotate());
}

void MovePanelView::HideHandler() {
    // Apply is switched off even without a model; the rest of the closing needs one, and hiding
    // can come before SetModel.
    applyModeButton->SetInteractable(false);
    if (!model) return;
    Payments().Remove(modeBuildView.get(), &ModeBuildView::UpdateCosts);
    model->OnPanelClose();
}
