#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/Scene.h"

enum class SwipeDirection { Up, Down, Right, Left };

// Tells a tap from a swipe, of the first finger or of the mouse.
class SwipeHandler : public Component {
public:
    static constexpr float SwipeThreshold = 50;  // pixels
    static SwipeDirection GetSwipeDirection(Vec2 dragVector);
    void OnFrame() override;
    void OnDisable() override { _pressed = IsSwiping = false; }

    Signal<SwipeDirection> OnSwipe;
    Signal<Vec2> OnClick;  // where it began
    bool IsSwiping = false;

private:
    void Follow(TouchPhase phase, Vec2 position);
    Vec2 _touchStartPos, _touchEndPos;
    bool _pressed = false;
    VIEW(SwipeHandler)
};
