/*
 * Shows the crop list in a panel that slides in and out. SetModel has to come before the panel is
 * shown, since ShowHandler reads the crops from the model. The list then reports new cards, which
 * are tied to the panel and the target plot, and the end of its drawing, upon which the width is
 * fitted and the wanted crop is turned to.
 */
#include "features/production/crops/CropWarePanelView.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/production/crops/CropItemLoader.h"
#include "features/production/crops/CropLoaderItem.h"
#include "features/production/crops/CropWarePanelModel.h"
#include "foundation/Ticker.h"

PARTS(CropWarePanelView, BasePanel, _cropItemLoader)
TEMPLATE(CropWarePanelView, "Prefabs/Panels/CropWarePanelView")

static constexpr float CropPanelDefaultWidth = 1044, listMargin = 24;

void CropWarePanelView::OnCreate() {
    BasePanel::OnCreate();
    // The listeners are added before Init, so that no signal sent during it is missed.
    _cropItemLoader->OnItemAddedSignal.Add(this, &CropWarePanelView::AddedToLoaderHandler);
    _cropItemLoader->CloseSignal.Add(this, &CropWarePanelView::OnCloseSignal);
    _cropItemLoader->OnDrawCompletedSignal.Add(this, &CropWarePanelView::OnScrollDrawCompleted);
    _cropItemLoader->Init();
    showPosition = 34;
    // A panel 200 high gets -260: its own height and 60 more.
    hidePosition = -node->size().y - 60;
    Hide(true);
}

void CropWarePanelView::SetModel(CropWarePanelModel* model) {
    if (isShow) Hide(true);  // it was open for another field
    _model = model;
}

void CropWarePanelView::ShowHandler() {
    SetVisible(true);  // before the crops are made on it
    _cropItemLoader->SetData(_model->GetData());
    _model->OnPanelOpen();
}

void CropWarePanelView::HideHandler() {
    // The field is empty before OnPanelClose runs, so a second hide finds no model to close.
    if (_model) std::exchange(_model, nullptr)->OnPanelClose();
}

void CropWarePanelView::AddedToLoaderHandler(CropLoaderItem* item) {
    item->SetIconContainer(node->parent());
    item->SetupTrigger(node);
    item->goal = _model ? _model->targetPlot.get() : nullptr;  // a hidden panel may still draw its list
}

void CropWarePanelView::OnScrollDrawCompleted() {
    AdjustPanelSize();
    Ticker::SetTimeout(this, [this] { TryShowCropWareHelper(); }, 150);
}

// As wide as its crops; with more of them they scroll.
void CropWarePanelView::AdjustPanelSize() {
    // Content of 500 gives a width of 524. From 1020 on the width stays at 1044.
    const float width = std::min(_cropItemLoader->ContentWidth() + listMargin, CropPanelDefaultWidth);
    node->SetSizeDelta({width, node->sizeDelta().y});
}

// Brings the crop into view that the player came for.
void CropWarePanelView::TryShowCropWareHelper() {
    // The panel may have been hidden during the timeout, so the model is tested again.
    CropWareModel* crop = _model ? _model->GetHelperTarget() : nullptr;
    if (!crop) return;
    // The mark is used up here, or the next opening would turn to this crop again.
    crop->isCropHelperEnabled = false;
    _cropItemLoader->ShowItem(crop);
}

void CropWarePanelView::OnCloseSignal() {
    // A move still under way would pull against the new one. Hide isn't called here, so the model
    // stays set while the panel slides off.
    Tween::KillAll(node);
    Animate::Move(node, GetShowPosition(hidePosition), toggleDuration, Space::Anchored)->SetEase(Ease::InSine);
}
