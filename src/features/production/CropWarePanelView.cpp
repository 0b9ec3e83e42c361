/*
 * Fills a panel at the foot of the screen with a sideways row of crop cells. SetModel has to come
 * before showing, because ShowHandler draws from the model and HideHandler gives it up again. The
 * cells are made anew on each showing and report back by signal: a click toggles the selection,
 * and a crop carried off slides the panel away. Shortly after drawing, the row scrolls to the crop
 * the model names as its target, if there is one.
 */
#include "features/production/CropWarePanelView.h"
#include "engine/Layout.h"
#include "engine/NodeTweens.h"
#include "engine/Parts.h"
#include "engine/ScrollArea.h"
#include "engine/Templates.h"
#include "features/production/CropLoaderItem.h"
#include "features/production/CropWarePanelModel.h"
#include "features/wares/ObjectWareModel.h"
#include "foundation/Ticker.h"

PARTS(CropWarePanelView, BasePanel)
TEMPLATE(CropWarePanelView, "Prefabs/Panels/CropWarePanelView")

static constexpr float chipWidth = 168, chipHeight = 196, gap = 18, edge = 20, rim = 8, raised = 30;
static constexpr float CropPanelDefaultWidth = 1044;

void CropWarePanelView::OnCreate() {
    BasePanel::OnCreate();
    node->SetAnchors({0.5f, 0}, {0.5f, 0});
    node->SetPivot({0.5f, 0});
    auto* plate = node->Need<PlateView>();
    plate->plate = Plate::Paper;
    background = plate;
    scroll = SceneObject::Make("scroll", node)->Add<ScrollArea>();
    // The last inset matches the 30 by which CropLoaderItem::OnItemSelect lifts a cell. Change
    // both together, or the clip mask cuts the lifted cell.
    scroll->node->Fill(edge - rim, 0, edge - rim, -raised);  // a chosen one stands above the panel
    scroll->node->Add<ClipMask>();
    scroll->horizontal = true;
    scroll->vertical = false;
    scroll->content = SceneObject::Make("content", scroll->node);
    auto* row = scroll->content->Add<Row>();
    row->spacing = {gap, 0};
    row->align = {0, 0.5f};
    row->padding = {rim, 0, rim, 0};
    showPosition = 34;
    hidePosition = -chipHeight - 100;
    Hide(true);
}

void CropWarePanelView::SetModel(CropWarePanelModel* model) {
    if (isShow) Hide(true);  // it was open for another field
    _model = model;
}

void CropWarePanelView::ShowHandler() {
    SetVisible(true);  // before the crops are made on it
    DrawWares();
    _model->OnPanelOpen();
}

void CropWarePanelView::HideHandler() {
    // Taken out before the call, so a second hide finds null and does not close the model twice.
    if (_model) std::exchange(_model, nullptr)->OnPanelClose();
}

void CropWarePanelView::DrawWares() {
    scroll->content->DestroyChildren();
    const auto crops = _model->GetData();
    for (auto& crop : crops) {
        auto* item = Templates::Create<CropLoaderItem>("Prefabs/Items/CropLoaderItem", scroll->content);
        item->Init(crop.get(), node->parent(), node);
        item->OnClickSignal.Add(this, &CropWarePanelView::SelectItem);
        item->closeSignal.Add(this, &CropWarePanelView::OnCloseSignal);
    }
    AdjustPanelSize(static_cast<int>(crops.size()));
    Ticker::SetTimeout([self = Weak<CropWarePanelView>(this)] { if (self) self->TryShowCropWareHelper(); }, 150);
}

// Brings the crop into view that the player came for.
void CropWarePanelView::TryShowCropWareHelper() {
    CropWareModel* crop = _model ? _model->GetHelperTarget() : nullptr;
    if (!crop) return;
    // Reset before the search, so the crop is not pointed out again even if no cell shows it.
    crop->isCropHelperEnabled = false;
    for (auto* item : scroll->content->GetAllBelow<CropLoaderItem>()) {
        if (item->Model != crop) continue;
        // The way from the middle of the view to the cell, held between 0 and the room left: 300
        // to the right with room for 200 gives 200, and a cell left of the middle gives 0. It is
        // measured in world units, so the move below divides it by the scale.
        const float way = std::clamp(item->node->worldRect().center().x - scroll->node->worldRect().center().x, 0.f, scroll->room().x);
        Animate::MoveX(scroll->content, scroll->content->position().x - way / scroll->node->worldMatrix().scale(), 0.25f)->OnComplete([self = Weak<CropWarePanelView>(this), item = Weak<CropLoaderItem>(item)] {
            if (!self || !item) return;
            self->SelectItem(item);
            item->ShowHint();
        });
        return;
    }
}

void CropWarePanelView::AdjustPanelSize(int count) {
    // Four crops take 4 * 186 - 18 = 726, which makes the panel 766 wide and the content 742, just
    // what the scroll area shows. Six take 1098; the panel stops at 1044 and the row scrolls.
    const float width = static_cast<float>(count) * (chipWidth + gap) - gap;
    node->SetSizeDelta({std::min(width + 2 * edge, CropPanelDefaultWidth), chipHeight + 2 * edge});
    auto* content = scroll->content.get();
    content->SetAnchors({0, 0}, {0, 0});
    content->SetPivot({0, 0});
    content->SetAnchoredPosition({0, edge});
    content->SetSizeDelta({width + 2 * rim, chipHeight});
}

void CropWarePanelView::SelectItem(CropLoaderItem* item) {
    CropLoaderItem* before = _selectedItem;
    if (before) before->OnItemDeselect();
    // A second click on the selected cell leaves nothing selected.
    _selectedItem = before == item ? nullptr : item;
    if (_selectedItem) item->OnItemSelect();
}

void CropWarePanelView::OnCloseSignal() {
    Tween::KillAll(node);
    // The panel is moved but not hidden: the dragged cell is still its child, and disabling it
    // would run CropLoaderItem::OnDisable, which drops the icon in mid-drag.
    Animate::Move(node, GetShowPosition(hidePosition), toggleDuration, Space::Anchored)->SetEase(Ease::InSine);
}
