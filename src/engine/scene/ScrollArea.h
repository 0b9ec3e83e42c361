#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/Input.h"

// beyond its ends: it stays there, springs back, never gets there
NAMED_ENUM(ScrollMovement, Free, Elastic, Clamped)

// Counts the wheel's turns in whole notches: a touch pad sends fractions of one.
class WheelNotches {
public:
    static bool Reaches(const SceneObject* list);  // the mouse is over it, and over no area inside that can move
    int Take();                                    // of this frame; above 0 forward

private:
    float _rest = 0;
};

// Moves its content under the finger. What the content hides is cut off if the viewport has a ClipMask.
// A drag that it has no use for (across its way, or with everything in view) goes to the area around it.
class ScrollArea : public Component, public IDrag {
public:
    Vec2 normalizedPosition() const;  // 0 to 1, from the left and from the foot
    void SetNormalizedPosition(Vec2 value);
    void Stop() { velocity = {}; }
    void Show(const SceneObject* item, float margin = 0);  // moves at once, and no further than needed
    bool dragging() const { return _dragging; }
    Vec2 room() const;     // how far the content can move; 0: all of it is in view
    Rect Covered() const;  // by its content, along the way it moves; in its own units
    // code has moved the content by that much during a drag
    void MoveUnderFinger(Vec2 offset) {
        _contentFrom += offset;
        _last += offset;
    }

    void OnInitDrag(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnCreate() override;
    void OnLateFrame() override;
    void OnDisable() override;

    Signal<Vec2> onMoved;  // with the normalized position, whoever moved it
    Ref<SceneObject> content;
    Ref<SceneObject> viewport;  // without one, its own object
    bool horizontal = false, vertical = true;
    ScrollMovement movement = ScrollMovement::Elastic;
    bool inertia = true;
    float deceleration = 0.135f;  // what is left of the speed after a second
    float sensitivity = 1;        // of the wheel
    Vec2 velocity;                // units a second

protected:
    virtual void OnWheel();  // moves freely; a list with pages turns them instead
    WheelNotches wheel;

private:
    const SceneObject* frame() const { return viewport ? static_cast<SceneObject*>(viewport) : node; }
    bool Bounds(Rect* view, Rect* held) const;  // both in the viewport's own units
    Vec2 Beyond(Vec2 moved) const;              // how far the content must come back, once moved by this
    bool ToLocal(Vec2 point, Vec2* local) const;
    void MoveBy(Vec2 delta);

    bool _dragging = false;
    bool _passedOn = false;  // this drag is for what lies around
    Vec2 _dragFrom, _contentFrom, _last, _told{-1, -1};
    VIEW(ScrollArea)
};
