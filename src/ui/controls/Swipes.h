#pragma once
#include "engine/scene/ScrollArea.h"
#include "ui/images/Effects.h"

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

// Keeps a rectangle as wide as another one, within limits; at the upper one it shows some more objects.
class RectRefResizer : public Component {
public:
    float padding() const { return paddingWidth.x + paddingWidth.y; }
    float GetWidth() const;
    void OnFrame() override;

    Ref<SceneObject> target, refer;
    Vec2 minMaxWidth, paddingWidth;  // left and right
    std::vector<Ref<SceneObject>> maxWidthToggled;

private:
    bool prevToggle = true;
    VIEW(RectRefResizer)
};

class ScrollRectWithSignals : public ScrollArea {
public:
    void OnBeginDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    Signal<> onBeginDragSignal, onEndDragSignal;
    std::function<void(float)> turnPage;  // takes the wheel's notches in place of a free move

protected:
    void OnWheel() override;

private:
    VIEW(ScrollRectWithSignals)
};

// All of them shine at the same moment.
class ShineUnitedEffect : public UIShiny {
public:
    void OnFrame() override;
    VIEW(ShineUnitedEffect)
};
