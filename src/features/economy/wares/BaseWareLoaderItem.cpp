/*
 * Lets a ware in a recycled list cell be selected, scrolled or dragged out to be built.
 * OnBeginDrag gives the drag either to the list or to a copy of the icon, and OnDrag can still
 * change from scrolling to carrying. Leaving the panel starts one build, and DropIcon resets the
 * cell for the next drag.
 */
#include "features/economy/wares/BaseWareLoaderItem.h"
#include "engine/scene/Parts.h"
#include "engine/scene/ScrollArea.h"
#include "engine/scene/Templates.h"
#include "features/hud/hints/InterfaceHints.h"
#include "ui/hints/HelperController.h"
#include "ui/images/ImageLoader.h"
#include "world/entities/ObjectModel.h"
#include "world/input/LocationInputController.h"

PARTS(BaseWareLoaderItem, DrawableCellView, content)

BaseWareLoaderItem::~BaseWareLoaderItem() = default;

void BaseWareLoaderItem::Clear() {
    OnItemDeselect();
    DropIcon();
}

// Selecting

void BaseWareLoaderItem::OnItemSelect() {
    _isSelected = true;
    content->SetAnchoredPosition({0, 30});
    ShowHelper();
}

void BaseWareLoaderItem::OnItemDeselect() {
    content->SetAnchoredPosition({});
    // Clear calls this for unselected cells too, and they must not hide another cell's hand.
    if (std::exchange(_isSelected, false)) HelperController::HideHelper(true);
}

void BaseWareLoaderItem::ShowHelper() {
    if (!_isSelected || !CanUse()) return;
    const Vec2 middle = HelperController::GetScreenCenterPoint();
    auto help = New<HelperData>(icon->node->worldRect().center() + Vec2{20, 10});
    // Points at the goal while that object exists, and otherwise near the middle of the screen.
    if (const ObjectModel* field = goal) help->SetPositionB(field);
    else help->SetPositionB(Vec2{middle.x, 1.2f * middle.y});
    help->Type = HelperData::Swipe;
    help->Id = "wareItemHelper";
    help->HasRestart = true;
    help->ShowHelper = [self = Weak<BaseWareLoaderItem>(this)] {
        if (self) self->ShowHelper();
    };
    HelperController::ShowHelper(help);
}

IHintView* BaseWareLoaderItem::CreateHint() { return Templates::Create<WareHint>("Prefabs/Hints/WareHint"); }

void BaseWareLoaderItem::InitHint() {
    As<WareHint>(hint)->Init(model->GetName(), model->GetDescription());
    if (!model->isLockedByQuest()) UpdateHintParams();
}

// Dragging: along the panel it scrolls the list, off the panel it builds

void BaseWareLoaderItem::OnBeginDrag(PointerEvent& event) {
    const Vec2 way = event.position - event.pressPosition;
    pressed = model;
    auto* area = node->GetAbove<ScrollArea>();
    // A movement of (40, 10) scrolls if the list has room; (10, 40), equal distances or a list
    // without room pick the ware up.
    scrolled = area && area->room().x > 0 && std::abs(way.x) > std::abs(way.y) ? area : nullptr;
    if (scrolled) scrolled->OnBeginDrag(event);
    else PickUp(event);
}

void BaseWareLoaderItem::PickUp(PointerEvent& event) {
    HintController::Instance()->RemoveHint(true);
    OnItemDeselect();
    draggedIcon = icon->Clone(iconContainer);
    // The copy lies under the pointer and must not catch its hits.
    draggedIcon->SetHitAreaEnabled(false);
    icon->SetVisible(false);
    // Places the copy at once, and builds at once if the pointer is already off the panel.
    OnDrag(event);
}

void BaseWareLoaderItem::OnDrag(PointerEvent& event) {
    const Rect panel = trigger->worldRect();
    const bool isOverPanel = panel.Contains(event.position);
    if (scrolled) {
        // Once the cell shows another ware, the drag stays a scroll; picking up would build a ware
        // that wasn't pressed.
        if (event.position.y < panel.top() || model != pressed) return scrolled->OnDrag(event);
        // Clears scrolled first, or the OnDrag call inside PickUp would come back to this branch.
        EndScroll(event);  // it was on its way to the map after all
        return PickUp(event);
    }
    if (!draggedIcon) return;
    draggedIcon->node->SetWorldPosition(event.position);
    // isBuilding holds until DropIcon, so crossing the panel's edge again doesn't build twice.
    if (isBuilding || isOverPanel || !CanUse()) return;
    isBuilding = true;
    ExecuteModelBuild();
}

void BaseWareLoaderItem::ExecuteModelBuild() {
    CloseSignal.Invoke();
    model->HandleBuild(false, false, LocationInputController::GetCursorIsoPosition());
}

void BaseWareLoaderItem::EndScroll(PointerEvent& event) {
    scrolled->OnEndDrag(event);
    scrolled = nullptr;
}

void BaseWareLoaderItem::OnEndDrag(PointerEvent& event) {
    if (scrolled) return EndScroll(event);
    DropIcon();
}

void BaseWareLoaderItem::OnDisable() {
    DrawableCellViewWithHint::OnDisable();
    // A cell can be disabled in mid-drag, and the copy in the other container would then stay
    // behind.
    Clear();
}

void BaseWareLoaderItem::DropIcon() {
    if (draggedIcon) draggedIcon->node->Destroy();
    draggedIcon = nullptr;
    isBuilding = false;
    icon->SetVisible(true);
}
