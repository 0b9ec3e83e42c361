/*
 * Tells a short press from a long one with a timer. A press sets isStart; when holdTime has run
 * out, isStart falls and LongPressHandler is called. InteractiveComponent raises onPress at a
 * release while isStart still stands, so a press gives one signal or the other, or none after
 * Prevent.
 */
#include "ui/controls/LongTap.h"
#include "engine/scene/Parts.h"

PARTS(LongTapUI, Component, holdTime)
PARTS(InteractiveComponent, LongTapUI, dragEventPropagation)

void LongTapUI::OnPointerDown(PointerEvent&) {
    holdCoroutine.Stop();
    isStart = true;
    holdCoroutine = Start(&LongTapUI::HoldCoroutine);
}

Task<> LongTapUI::HoldCoroutine() {
    co_await Seconds(holdTime);
    isStart = false;
    longPressed = true;
    LongPressHandler();
}

void LongTapUI::OnPointerUp(PointerEvent&) {
    if (!longPressed) holdCoroutine.Stop();
    isStart = longPressed = false;
}

void LongTapUI::Prevent() {
    if (!isStart) return;
    holdCoroutine.Stop();
    isStart = false;
}

void LongTapUI::OnDestroy() {
    Prevent();
    onLongTap.Dispose();
}

void InteractiveComponent::OnPointerUp(PointerEvent& event) {
    // Has to come before the base call, which clears isStart.
    if (isStart) onPress.Invoke();
    LongTapUI::OnPointerUp(event);
}

// The list behind gets the drag.
void InteractiveComponent::OnInitDrag(PointerEvent& event) { PassOn(&IDrag::OnInitDrag, event); }
void InteractiveComponent::OnBeginDrag(PointerEvent& event) {
    // A drag is no press: with isStart cleared, the release raises no onPress.
    Prevent();
    PassOn(&IDrag::OnBeginDrag, event);
}
void InteractiveComponent::OnDrag(PointerEvent& event) { PassOn(&IDrag::OnDrag, event); }
void InteractiveComponent::OnEndDrag(PointerEvent& event) { PassOn(&IDrag::OnEndDrag, event); }

void InteractiveComponent::OnDestroy() {
    LongTapUI::OnDestroy();
    onLongPress.Dispose();
}
