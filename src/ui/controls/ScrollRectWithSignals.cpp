/*
 * Passes drags to the base area first and then signals listeners; with turnPage set, nonzero wheel
 * notches go to it and the free scroll is skipped.
 */
#include "ui/controls/ScrollRectWithSignals.h"
#include "engine/scene/Parts.h"

PARTS(ScrollRectWithSignals, ScrollArea)

void ScrollRectWithSignals::OnBeginDrag(PointerEvent& event) {
    ScrollArea::OnBeginDrag(event);
    onBeginDragSignal.Invoke();
}
void ScrollRectWithSignals::OnEndDrag(PointerEvent& event) {
    ScrollArea::OnEndDrag(event);
    onEndDragSignal.Invoke();
}

void ScrollRectWithSignals::OnWheel() {
    if (!turnPage) ScrollArea::OnWheel();
    else if (const int notches = wheel.Take()) turnPage(static_cast<float>(notches));
}
