/*
 * Turns the recycling list into a carousel. Side paddings let the end cells reach the middle, and
 * after the base has moved the list in a late frame, ChangeScale sizes and shifts each body by its
 * distance from the middle. When the list comes to rest, Snap compares the watched cell with the
 * last one snapped to and may go one cell further for a short swipe. A separate component scrolls
 * a tapped item into view.
 */
#include "ui/scrollers/CarouselScroller.h"
#include "engine/scene/Controls.h"
#include "engine/scene/Parts.h"
#include "foundation/Ticker.h"
#include "foundation/VibrationController.h"
#include "ui/buttons/Buttons.h"

PARTS(CarouselDrawableItem, DrawableCellView, OPTIONAL, Body, blackoutPanelButton)
PARTS(CarouselEnhancedScroller, RenderableEnhancedScroller, initialWindowScale, swipeMinDistance,
      _alignOffsetMultiplier, _scaleFactor)
PARTS(ItemLoaderScrollPositioner, Component)

void CarouselEnhancedScroller::OnCreate() {
    RenderableEnhancedScroller::OnCreate();
    // Coasting snaps only at a speed above zero and up to this threshold, so with zero it would
    // not snap at all.
    if (snapVelocityThreshold <= 0) snapVelocityThreshold = usualSnapVelocity;
}

void CarouselEnhancedScroller::CalculatePaddings(float cellWidth) {
    if (centredCellWidth) return;
    centredCellWidth = cellWidth;
    FitPaddings();
    // The paddings are part of the content size and of each cell's place, so both are redone
    // before the visible range is worked out again.
    Resize(true);
    for (auto& cell : activeCells()) PlaceCell(cell);
    _RefreshActive();
}

void CarouselEnhancedScroller::FitPaddings() {
    if (!centredCellWidth || ScrollRectSize() <= 0) return;
    // A cell of 100 in a view of 300 gets 100 on either side.
    const float side = std::ceil((ScrollRectSize() - *centredCellWidth) / 2);
    (isHorizontal() ? padding.x : padding.width) = side;
    (isHorizontal() ? padding.y : padding.height) = side;
}

// Every change of its room leads here, also its first layout.
void CarouselEnhancedScroller::ReloadData(float scrollPositionFactor) {
    // The paddings come first, because the base measures the content and places the cells with
    // them.
    FitPaddings();
    RenderableEnhancedScroller::ReloadData(scrollPositionFactor);
}

void CarouselEnhancedScroller::_AddCellView(int cellIndex, ListPosition listPosition) {
    RenderableEnhancedScroller::_AddCellView(cellIndex, listPosition);
    if (activeCells().empty()) return;
    auto* cell = As<CarouselDrawableItem>(
        (listPosition == ListPosition::First ? activeCells().front() : activeCells().back()).get());
    if (!cell) throw std::logic_error("a carousel shows CarouselDrawableItems only");
    cell->SetActive(false);
    cell->isActive = true;  // it is not the chosen one, but it is in view
    cell->SetBodyScale(initialWindowScale.x);
}

void CarouselEnhancedScroller::OnLateFrame() {
    RenderableEnhancedScroller::OnLateFrame();
    ChangeScale();
}

void CarouselEnhancedScroller::ChangeScale() {
    const float width = node->size().x;
    if (width <= 0) return;
    for (auto& active : activeCells()) {
        auto* cell = As<CarouselDrawableItem>(active);
        if (!cell) continue;
        // Measured in widths of the list: 100 to the right of the middle in a list of 400 is 0.25.
        // With the default curve and factors the scale is 0.75 and the shift -30; on the left it
        // is +30, so bodies on both sides are drawn towards the middle.
        const float distance = (node->ToLocal(cell->node->worldPosition()).x - node->rect().center().x) / width;
        const float shift = _aligneOffsetCurve(distance) * _alignOffsetMultiplier;
        cell->SetBodyAlign(IsLeft(distance) ? -shift : shift);
        cell->SetBodyScale(std::clamp(1 - std::abs(distance) / _scaleFactor, 0.f, 1.f));
    }
}

void CarouselEnhancedScroller::OnBeginDrag(PointerEvent& event) {
    RenderableEnhancedScroller::OnBeginDrag(event);
    // A second finger must not reset the start, or the way already swiped would be lost.
    if (_dragFingerCount < 2) startDragPos = ScrollPosition();
}

// A swipe that was too short for the next cell, but long enough to be meant, goes there.
int CarouselEnhancedScroller::AffectSwipeOnIndex(int index) const {
    const float way = ScrollPosition() - startDragPos;
    const int last = static_cast<int>(_cellViewSizeArray.size()) - 1;
    if ((way < 0 && index == 0) || (way > 0 && index == last) || std::abs(way) < swipeMinDistance) return index;
    return index + (way > 0 ? 1 : -1);
}

void CarouselEnhancedScroller::Snap() {
    if (!NumberOfCells()) return;
    const int index = WatchedCell();
    // If the drag has already brought another cell to the watched place, that one is taken.
    // Otherwise, with a minimum of 40, a way of 60 from cell 2 leads to cell 3 and a way of 30
    // back to cell 2.
    SnapTo(index == _snapCellViewIndex ? AffectSwipeOnIndex(index) : index);
    VibrationController::Instance()->VibratePeek();
}

void ItemLoaderScrollPositioner::OnCreate() {
    if (auto* button = node->Get<IBaseButton>())
        button->onButtonClickEvent().Add(this, &ItemLoaderScrollPositioner::OnButtonClick);
    else node->Need<Button>()->onClick.Add(this, &ItemLoaderScrollPositioner::OnButtonClick);
}

// The tap may change the item's size.
void ItemLoaderScrollPositioner::OnButtonClick() {
    // Held weakly, since the item may be gone by the next frame.
    Ticker::CallOnNextFrame([item = Weak<SceneObject>(node)] {
        if (auto* area = item ? item->GetAbove<ScrollArea>() : nullptr) area->Show(item);
    });
}
