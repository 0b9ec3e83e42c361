/*
 * Draws a crop with its price and turns a drag on it into either a scroll of the list or a
 * planting. OnBeginDrag decides by the direction of the first move; OnDrag can still change from
 * scrolling to carrying a copy of the icon, and starts the build once that copy has left the
 * panel. Ending the drag, clearing or disabling the cell puts the icon back. SetupTrigger has to
 * run before a drag, as it supplies both the parent of the copy and the panel whose bounds are
 * tested.
 */
#include "features/production/CropLoaderItem.h"
#include "app/SoundManager.h"
#include "app/StringUtils.h"
#include "app/Translator.h"
#include "data/objects/Generators.h"
#include "engine/Layout.h"
#include "engine/Parts.h"
#include "engine/ScrollArea.h"
#include "engine/Templates.h"
#include "features/events/EventMarkView.h"
#include "features/hud/HelperController.h"
#include "features/hud/InterfaceHints.h"
#include "features/resources/GameResource.h"
#include "ui/ImageLoader.h"
#include "ui/TextField.h"

PARTS(CropLoaderItem, DrawableCellView, content, background, price, _supportResearchView)
TEMPLATE(CropLoaderItem, "Prefabs/Items/CropLoaderItem")

CropLoaderItem::~CropLoaderItem() = default;

// A drag that leaves the panel is on its way to the fields.
void CropLoaderItem::SetupTrigger(SceneObject* container, const SceneObject* panel) {
    iconContainer = container;
    trigger = panel;
}

void CropLoaderItem::DrawItem() {
    DrawableCellViewWithHint::DrawItem();
    if (auto* crop = model->GetResourceModel()) EventMarkView::Mark(content, crop->staticModel);
    _supportResearchView->SetActive(model->isLockedByResearch());
    background->SetState(model->isLockedByResearch() ? PlateState::Locked : PlateState::Rest);
    DrawPrice();
}

void CropLoaderItem::Clear() {
    OnItemDeselect();
    DropIcon();
}

void CropLoaderItem::DrawPrice() {
    // The old entries go first, or each redraw would add the price once more.
    price->DestroyChildren();
    for (auto& cost : model->GetBuildCostModels()) {
        auto* picture = Templates::Make<ImageLoader>("picture", price);
        picture->node->Need<SizeHint>()->preferred = {44, 44};
        picture->LoadImage(cost->iconURL()).Forget();
        auto* amount = Templates::Make<TextField>("amount", price);
        amount->SetStyle("heading");
        amount->SetText(std::to_string(cost->GetAbsoluteDelta()));
        if (!cost->isEnough()) amount->SetColor(Color::Hex(0xE1603F));
    }
}

void CropLoaderItem::OnItemSelect() {
    isSelected = true;
    content->SetAnchoredPosition({0, 30});
    ShowHelper();
}

void CropLoaderItem::OnItemDeselect() {
    content->SetAnchoredPosition({});
    // The helper is hidden only by a cell that was selected, so clearing the others does not take
    // down a helper they did not show.
    if (std::exchange(isSelected, false)) HelperController::HideHelper(true);
}

void CropLoaderItem::ShowHelper() {
    if (!isSelected || model->isLockedByResearch()) return;
    const Vec2 middle = HelperController::GetScreenCenterPoint();
    auto help = New<HelperData>(icon->node->worldRect().center() + Vec2{20, 10});
    help->SetPositionB(Vec2{middle.x, 1.2f * middle.y});
    help->Type = HelperData::Swipe;
    help->Id = "wareItemHelper";
    // Held weakly, since the helper data may outlive the cell. When called back, ShowHelper tests
    // the selection and the lock again.
    help->ShowHelper = [self = Weak<CropLoaderItem>(this)] {
        if (self) self->ShowHelper();
    };
    HelperController::ShowHelper(help);
}

IHintView* CropLoaderItem::CreateHint() {
    return Templates::Create<GeneratorWareHint>("Prefabs/Hints/GeneratorWareHint");
}

void CropLoaderItem::InitHint() {
    auto* view = As<GeneratorWareHint>(hint);
    auto* resource = model->GetResourceModel();
    view->Init(model->GetName(), model->isLockedByResearch() ? Translate("ui_research_complete_to_unlock") : "");
    view->SetTimerText(StringUtils::TimeInUSFormat(model->ObjectData()->cycleTime()));
    const std::string caption = Translate("ui_hint_storage_resource_amount") + ": ";
    view->SetResourceAmount(resource ? caption + std::to_string(resource->amount()) : "");
    view->DrawCosts(model->GetBuildCostModels());
}

void CropLoaderItem::OnClick() {
    SoundManager::PlayClickSound();
    DrawableCellViewWithHint::OnClick();
    OnClickSignal.Invoke(this);
}

void CropLoaderItem::OnBeginDrag(PointerEvent& event) {
    const Vec2 way = event.position - event.pressPosition;
    pressed = model;
    auto* area = node->GetAbove<ScrollArea>();
    // The list takes the drag only if it has room to scroll sideways and the pointer went more
    // sideways than up or down: a way of (30, 10) scrolls, while (10, 30) or an even (20, 20)
    // picks the crop up.
    scrolled = area && area->room().x > 0 && std::abs(way.x) > std::abs(way.y) ? area : nullptr;
    if (scrolled) scrolled->OnBeginDrag(event);
    else PickUp(event);
}

void CropLoaderItem::PickUp(PointerEvent& event) {
    HintController::Instance()->RemoveHint(true);
    OnItemDeselect();
    draggedIcon = icon->Clone(iconContainer);
    draggedIcon->SetHitAreaEnabled(false);
    icon->SetVisible(false);
    // Places the copy under the pointer within the same event; a pointer already off the panel
    // plants at once.
    OnDrag(event);
}

void CropLoaderItem::OnDrag(PointerEvent& event) {
    const Rect panel = trigger->worldRect();
    const bool isOverPanel = panel.Contains(event.position);
    if (scrolled) {
        // The list keeps the drag while the pointer is below the panel's top edge, and also when
        // the cell has come to show another crop, which would otherwise be planted in place of the
        // pressed one.
        if (event.position.y < panel.top() || model != pressed) return scrolled->OnDrag(event);
        EndScroll(event);  // it was on its way to the fields after all
        return PickUp(event);
    }
    if (!draggedIcon) return;
    draggedIcon->node->SetWorldPosition(event.position);
    // The flag limits a drag to one build, however many moves follow. A model that cannot be used
    // leaves it false and is asked again on the next move.
    if (isPlanting || isOverPanel || !model->canUse()) return;
    isPlanting = true;
    closeSignal.Invoke();
    model->HandleBuild(false, true, {});
}

void CropLoaderItem::EndScroll(PointerEvent& event) {
    scrolled->OnEndDrag(event);
    scrolled = nullptr;
}

void CropLoaderItem::OnEndDrag(PointerEvent& event) {
    if (scrolled) return EndScroll(event);
    DropIcon();
}

void CropLoaderItem::OnDisable() {
    DrawableCellViewWithHint::OnDisable();
    // The copy hangs on iconContainer and not on this cell, so it would stay on the screen if the
    // cell went away in the middle of a drag.
    Clear();
}

// Also runs when nothing is dragged: it then only resets the flag and shows the icon.
void CropLoaderItem::DropIcon() {
    if (draggedIcon) draggedIcon->node->Destroy();
    draggedIcon = nullptr;
    isPlanting = false;
    icon->SetVisible(true);
}
