/*
 * Gathers four components: one tells taps from swipes, one fits a width to another rectangle, one
 * signals drags and page turns, and one runs a repeating shine. Three of them work from OnFrame
 * and read their input anew there, so callers need not notify them of changes.
 */
#include "ui/controls/Swipes.h"
#include "engine/core/Time.h"
#include "engine/scene/Parts.h"

PARTS(SwipeHandler, Component)
PARTS(RectRefResizer, Component, target, refer, minMaxWidth, paddingWidth, OPTIONAL, maxWidthToggled)
PARTS(ScrollRectWithSignals, ScrollArea)
PARTS(ShineUnitedEffect, UIShiny)

SwipeDirection SwipeHandler::GetSwipeDirection(Vec2 way) {
    // An exact diagonal counts as vertical, since only a larger x makes it sideways.
    if (std::abs(way.x) > std::abs(way.y)) return way.x > 0 ? SwipeDirection::Right : SwipeDirection::Left;
    return way.y > 0 ? SwipeDirection::Up : SwipeDirection::Down;
}

void SwipeHandler::OnFrame() {
    if (!Input::touches.empty()) {
        Follow(Input::touches[0].phase, Input::touches[0].position);
        return;
    }
    if (Input::buttonDown) Follow(TouchPhase::Began, Input::mousePosition);
    if (Input::buttonHeld) Follow(TouchPhase::Moved, Input::mousePosition);
    if (Input::buttonUp) Follow(TouchPhase::Ended, Input::mousePosition);
}

void SwipeHandler::Follow(TouchPhase phase, Vec2 position) {
    if (phase == TouchPhase::Began) {
        _pressed = true;
        _touchStartPos = position;
    }
    if (!_pressed) return;  // the press that opened its window is not its own
    const Vec2 way = position - _touchStartPos;
    if (phase == TouchPhase::Moved) IsSwiping = way.length() > SwipeThreshold;
    if (phase == TouchPhase::Ended) {
        // The state is reset before the signals, so their listeners already find the swipe over.
        _pressed = IsSwiping = false;
        _touchEndPos = position;
        if (way.length() < SwipeThreshold) OnClick.Invoke(_touchStartPos);
        else OnSwipe.Invoke(GetSwipeDirection(way));
    }
}

float RectRefResizer::GetWidth() const {
    // With limits of 100 and 300 and a padding of 20, a width of 50 gives 100, 200 gives 220 and
    // 400 gives 300.
    return std::min(std::max(refer->size().x + padding(), minMaxWidth.x), minMaxWidth.y);
}

void RectRefResizer::OnFrame() {
    const float width = GetWidth();
    // Tiny differences are ignored, so the target is not resized on every frame.
    if (std::abs(width - target->sizeDelta().x) < 0.01f) return;
    target->SetSizeDelta({width, target->sizeDelta().y});
    const bool capped = refer->size().x + padding() > minMaxWidth.y;
    // The exchange stores the new state and returns the old one, so the objects are switched only
    // when the cap is reached or left.
    if (capped == std::exchange(prevToggle, capped)) return;
    for (auto& object : maxWidthToggled) object->SetActive(capped);
}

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

void ShineUnitedEffect::OnFrame() {
    const double round = std::max(0.1f, duration + loopDelay);
    // With a duration of 1 and a delay of 2, the factor climbs to 1 in the first second and rests
    // there for two. The shared clock keeps effects with equal times in step.
    SetEffectFactor(std::min(1.f, static_cast<float>(std::fmod(Time::realTime, round)) / duration));
}
