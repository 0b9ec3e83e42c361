/*
 * Turns the mouse and touch state of each frame into signals for taps, long presses, drags and
 * zooms. OnFrame runs ReadPointer, which reports the position and then follows either the mouse or
 * the fingers; both ways share Down, Moved and EndPress, which work on the flags of their own
 * device. The "real" flags follow a press wherever it began, the other pair only one that began on
 * the map. What happens during the press gathers in isDrag, isLongPress and isZoom, and EndPress
 * reads them to tell whether it was a tap.
 */
#include "world/input/LocationInputController.h"
#include "engine/scene/Input.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Tween.h"
#include "ui/controls/BasePanel.h"
#include "world/grid/IsometricUtil.h"
#include "world/view/CameraController.h"

PARTS(LocationInputController, Component)

static bool Near(Vec2 a, Vec2 b) {
    // The squared distance needs no root: points closer than 0.00001 count as the same.
    const Vec2 way = a - b;
    return way.x * way.x + way.y * way.y < 1e-10f;
}

void LocationInputController::SetEnabled(bool value) {
    _enable = value;
    if (!value) ForgetPress();
}

void LocationInputController::SetPointerEnabled(bool value) {
    _pointerEnabled = value;
    if (!value) ForgetPress();
}

void LocationInputController::ForgetPress() {
    ClearState();
    isRealTouchStart = isRealMouseDown = false;  // its end will not be heard
}

Vec2 LocationInputController::GetCursorPosition() {
    return Input::touches.empty() ? Input::mousePosition : Input::touches[0].position;
}
Vec2 LocationInputController::ToLocationPosition(Vec2 screenPoint) {
    return CameraController::ScreenToWorldPoint(screenPoint);
}
Point LocationInputController::GetCursorIsoPosition() {
    return IsometricUtil::ScreenToIsoPoint(ToLocationPosition(GetCursorPosition()));
}
SceneObject* LocationInputController::GetSelectedObject() { return Input::selected(); }
bool LocationInputController::isInterfaceHovered() { return !Input::HitAll(GetCursorPosition()).empty(); }

// Leaves the two real flags alone, so whoever ends or gives up a press resets them itself.
void LocationInputController::ClearState() {
    isZoom = isDrag = isLongPress = isTouchStart = isMouseDown = false;
    StopLongPressTimeout();
}

void LocationInputController::StopLongPressTimeout() {
    if (longPressTimeout) longPressTimeout->Kill();
    longPressTimeout = nullptr;
}

void LocationInputController::OnFrame() {
    if (!_enable) return;
    if (_pointerEnabled) ReadPointer();
    else if (Input::escape) OnEscape.Invoke();
}

void LocationInputController::ReadPointer() {
    const Vec2 position = ToLocationPosition(GetCursorPosition());
    isDrag = IsDragNow(isRealMouseDown || isRealTouchStart);
    OnPositionUpdate.Invoke(position, isDrag);
    if (!isRealTouchStart && Input::touches.empty()) {
        Moved(position, isRealMouseDown);
        if (Input::buttonDown) {
            OnClick.Invoke(position);
            Down(position, isRealMouseDown, isMouseDown);
            // Button down and up can fall into one frame; then the release below must still be
            // handled, or the press would stay open.
            if (!Input::buttonUp) return;
        }
        if (Input::buttonUp) {
            isRealMouseDown = false;
            return EndPress(isMouseDown, position, position);
        }
    }
    // A mouse press held on the map shuts out the wheel and Escape until it ends.
    if (isMouseDown) return;
    if (std::abs(Input::wheel) > 0.001f) {
        if (!isDrag && !isInterfaceHovered()) OnZoom.Invoke(Input::wheel);
        return;
    }
    if (!Input::touches.empty()) {
        OnClick.Invoke(position);
        Down(position, isRealTouchStart, isTouchStart);
    }
    if (Input::touches.size() == 2) ZoomByTouches();
    else if (Input::touches.size() == 1) Moved(position, isRealTouchStart);
    else if (Input::touches.empty() && isRealTouchStart) {
        // With the last finger gone, GetCursorPosition reads the mouse instead, so the tap is
        // reported where the press began.
        isRealTouchStart = false;
        EndPress(isTouchStart, cursorStartPoint, position);
    }
    if (Input::escape) OnEscape.Invoke();
}

// Once a drag, the press stays one even if the pointer comes back. From (100, 100), a move to
// (130, 100) is exactly 30 pixels and no drag yet; (131, 100) is.
bool LocationInputController::IsDragNow(bool isDown) const {
    return isDown && (isDrag || (GetCursorPosition() - cursorStartScreenPoint).length() > MoveTolerance);
}

void LocationInputController::Moved(Vec2 position, bool isDown) {
    const Vec2 at = GetCursorPosition();
    if (Near(at, cursorPrevScreenPoint)) return;
    cursorPrevScreenPoint = at;
    // After a zoom, the finger that is left moves nothing until the press ends.
    if (isZoom) return;
    isDrag = IsDragNow(isDown);
    if (isDrag) StopLongPressTimeout();
    OnMove.Invoke(position, isDrag);
}

void LocationInputController::Down(Vec2 position, bool& isRealDown, bool& isDown) {
    // Touches call this in every frame they last, so only the first call may set the start points.
    if (isRealDown) return;
    cursorStartPoint = position;
    cursorStartScreenPoint = GetCursorPosition();
    isRealDown = true;
    if (isDown || isInterfaceHovered() || BasePanel::ArrivesAt(GetCursorPosition())) return;
    isDown = true;
    StopLongPressTimeout();
    longPressTimeout = Tween::DelayedCall(
                           [this] {
                               isLongPress = true;
                               longPressTimeout = nullptr;
                               OnLongPress.Invoke(cursorStartPoint);
                           },
                           LongPressDelay)
                           ->SetTarget(this);
    OnPressStart.Invoke(position);
}

void LocationInputController::EndPress(bool wasFollowed, Vec2 pressPosition, Vec2 position) {
    if (wasFollowed && !isDrag && !isLongPress && !isZoom) OnPress.Invoke(pressPosition);
    // The cursor may have jumped from the finger to the mouse position; storing it keeps the next
    // frame from taking that for a move.
    cursorPrevScreenPoint = GetCursorPosition();
    OnPressEnd.Invoke(position);
    // Comes last, because the test for a tap needs the flags it clears.
    ClearState();
}

void LocationInputController::ZoomByTouches() {
    if (!isTouchStart) return;
    const Touch &first = Input::touches[0], &second = Input::touches[1];
    if (Near(first.position, cursorPrevScreenPoint) && Near(second.position, touch2PrevPosition)) return;
    cursorPrevScreenPoint = first.position;
    touch2PrevPosition = second.position;
    isZoom = true;
    StopLongPressTimeout();
    // Takes each finger back by its last step. Fingers that were 200 apart and are now 250 give
    // 200 - 250 = -50, so spreading them sends a negative value.
    const Vec2 before = first.position - first.delta - (second.position - second.delta);
    OnZoom.Invoke(before.length() - (first.position - second.position).length());
}
