#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/Scene.h"
#include "foundation/Point.h"

class Tween;

// Makes taps, long presses, drags and zooms of the raw pointer over the map. Positions in its signals are points of the
// drawing plane.
class LocationInputController : public Component {
public:
    void SetEnabled(bool value);
    void SetPointerEnabled(bool value);  // off under a window; Escape is still read
    static Vec2 GetCursorPosition();     // in pixels
    static Vec2 ToLocationPosition(Vec2 screenPoint);
    static Point GetCursorIsoPosition();  // the cell under it
    static SceneObject* GetSelectedObject();
    static bool isInterfaceHovered();
    void ClearState();
    void StopLongPressTimeout();

    void OnFrame() override;
    void OnDestroy() override { StopLongPressTimeout(); }

    static constexpr float MoveTolerance = 30, LongPressDelay = 0.7f;  // pixels, seconds

    Signal<Vec2> OnPressStart, OnPress, OnLongPress, OnPressEnd;  // OnPress: a tap
    // whether it is a drag; OnPositionUpdate comes with every frame
    Signal<Vec2, bool> OnMove, OnPositionUpdate;
    Signal<float> OnZoom;  // above 0: to see more
    Signal<Vec2> OnClick;
    Signal<> OnEscape;

private:
    void ReadPointer();
    void ForgetPress();
    bool IsDragNow(bool isDown) const;
    void Moved(Vec2 position, bool isDown);
    void Down(Vec2 position, bool& isRealDown, bool& isDown);
    void EndPress(bool wasFollowed, Vec2 pressPosition, Vec2 position);
    void ZoomByTouches();

    Vec2 cursorStartPoint, cursorStartScreenPoint, cursorPrevScreenPoint, touch2PrevPosition;
    bool _enable = false, _pointerEnabled = true;
    bool isTouchStart = false, isMouseDown = false;          // a press on the map
    bool isRealTouchStart = false, isRealMouseDown = false;  // a press, wherever it began
    bool isDrag = false, isLongPress = false, isZoom = false;
    Ref<Tween> longPressTimeout;
    VIEW(LocationInputController)
};
