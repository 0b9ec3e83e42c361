/*
 * Feeds the first touch or, with none present, the mouse into Follow, which keeps the start of a
 * press and fires OnClick or OnSwipe when it ends. Moves and releases without a beginning seen
 * here are dropped.
 */
#include "ui/controls/SwipeHandler.h"
#include "engine/scene/Input.h"
#include "engine/scene/Parts.h"

PARTS(SwipeHandler, Component)

SwipeDirection SwipeHandler::GetSwipeDirection(Vec2 way) {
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
        _pressed = IsSwiping = false;
        _touchEndPos = position;
        // The straight way from start to end counts, not the path: 30 right and 40 up make exactly
        // 50, which is already a swipe, and Up since the vertical part is larger.
        if (way.length() < SwipeThreshold) OnClick.Invoke(_touchStartPos);
        else OnSwipe.Invoke(GetSwipeDirection(way));
    }
}
