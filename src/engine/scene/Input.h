#pragma once
#include <functional>
#include <string>
#include <vector>
#include "engine/scene/Scene.h"

struct PointerEvent {
    Vec2 position;  // screen pixels from the lower left
    Vec2 pressPosition;
    Vec2 delta;       // since the frame before; of a release that a drag brings: since the press
    int button = 0;   // 0 the primary one and fingers
    int pointer = 0;  // which finger
    SceneObject* dragged = nullptr;
    SceneObject* tapped = nullptr;  // the button that has answered this release
};

// What a component takes of the pointer. An event goes to the nearest object upwards from the topmost hit that takes
// it.
class IPointerDown {
public:
    virtual void OnPointerDown(PointerEvent& event) = 0;
};
// to who got the press, wherever the pointer is
class IPointerUp {
public:
    virtual void OnPointerUp(PointerEvent& event) = 0;
};
// pressed and released on it, without a drag
class IPointerClick {
public:
    virtual void OnPointerClick(PointerEvent& event) = 0;
};
class IPointerExit {
public:
    virtual void OnPointerExit(PointerEvent& event) = 0;
};  // the pressing pointer left it
class IDrop {
public:
    virtual void OnDrop(PointerEvent& event) = 0;
};
class IDrag {
public:
    virtual void OnInitDrag(PointerEvent&) {}  // on the press already
    virtual void OnBeginDrag(PointerEvent& event) = 0;
    virtual void OnDrag(PointerEvent& event) = 0;
    virtual void OnEndDrag(PointerEvent& event) = 0;
};
// What can be the selected object: an input field has the keyboard then.
class ISelectable {
public:
    virtual void OnSelect() {}
    virtual void OnDeselect() {}
    virtual void OnText(const std::string&) {}       // typed
    virtual void OnKey(const std::string&, bool) {}  // "Backspace", "Left", "Return"...; with Control held
};

enum class TouchPhase { Began, Moved, Stationary, Ended };
struct Touch {
    int id;
    Vec2 position, delta;
    TouchPhase phase;
};

class Input {
public:
    // Polled, for this frame.
    static Vec2 mousePosition;  // follows the first touch
    static bool buttonDown, buttonHeld, buttonUp;
    static float wheel;  // a forward notch is 40
    static bool escape;
    static std::vector<Touch> touches;  // a touch still counts in the frame in which it ends

    // The interface under a point: the objects of all graphics that take presses, front to back.
    static std::vector<SceneObject*> HitAll(Vec2 point, const SceneObject* onlyBelow = nullptr);
    static bool overInterface(Vec2 point);

    // What takes a press there. Else it was meant for what stood there before: it chooses nothing, but may drag a list.
    static bool HasBeenSeen(Vec2 point);

    static SceneObject* selected();
    static void Select(SceneObject* object);  // or none
    static void CancelDrag(int pointer = 0);  // neither a drop nor an end of the drag will come
    static SceneObject* dragged(int pointer = 0);

    // Leaves a step of a drag, such as &IDrag::OnDrag, to what lies around an object: a list behind a card still
    // scrolls. False if nothing there takes it.
    static bool PassOn(const SceneObject* object, void (IDrag::*step)(PointerEvent&), PointerEvent& event);

    // The road of every press: the window's events and scripts alike.
    static void Press(Vec2 point, int pointer = 0, bool finger = false, int button = 0);
    static void Move(Vec2 point, int pointer = 0);
    static void Release(Vec2 point, int pointer = 0, int button = 0);
    static void Wheel(float notches);
    static void Key(const std::string& name, bool control = false);  // "Escape" too
    static void Text(const std::string& typed);

    // Each touch of a view is told within this, which the interface may replace.
    static std::function<void(SceneObject* touched, const std::function<void()>& tell)> aroundTouch;

    // The frame loop's.
    static void BeginFrame();
    static void Deliver();
    static void Reset();
};
