/*
 * Declares arrows that draw the eye to something and buttons that move something. ArrowPointer is
 * the bouncing arrow; PanelArrowPointer shares one among all callers, while ArrowTipPointer
 * handles one of its own, and both hold it weakly. Callers choose a side, start the bounce and
 * hear of its end through a signal. ObjectMoveArrow is separate from these: it turns a click into
 * a MoveDirection signal.
 */
#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/Controls.h"
#include "ui/UIComponent.h"
#include "ui/hints/ScreenSpace.h"

class Sequence;

// An arrow without art. It points down as it stands.
class ArrowShape : public Graphic {
public:
    // Keeps the arrow from taking touches meant for the control it lies over.
    ArrowShape() { hitTarget = false; }
    void Draw(Painter& painter, const Rect& rect) override;
    VIEW(ArrowShape)
};

// Bounces beside a control, to draw the eye to it.
class ArrowPointer : public UIComponent, public IRotatable {
public:
    static constexpr const char* PrefabPath = "Prefabs/Components/TipArrow";

    SceneObject* gameObject() const override { return node; }
    // Kept in the node's own units and scaled on reading: 10 set at a world scale of 2 reads as
    // 20, so the getter need not return what was set.
    float verticalOffset() const override { return _verticalOffset * node->worldMatrix().scale(); }  // in pixels
    void SetVerticalOffset(float value) override { _verticalOffset = value; }
    float horizontalOffset() const override { return _horizontalOffset * node->worldMatrix().scale(); }
    void SetHorizontalOffset(float value) override { _horizontalOffset = value; }
    void DrawTop() override {
        // Turn clears the flags, so the flag must be set after it.
        Turn(0);
        isTop = true;
    }
    void DrawBottom() override {
        Turn(180);
        isBottom = true;
    }
    // Left is the case without a flag; Animate takes all three being false as left.
    void DrawLeft() override { Turn(90); }
    void DrawRight() override {
        Turn(-90);
        isRight = true;
    }

    Sequence* Animate(int loopsAmount);  // that many bounces, a second each
    void Stop();
    void OnCreate() override;
    void OnDestroy() override;

    Signal<> OnCompleteShowArrow;
    // An arrow animated before any Draw call bounces as a top one.
    bool isTop = true, isRight = false, isBottom = false;

private:
    void Turn(float degrees);
    float _verticalOffset = 0, _horizontalOffset = 0;
    VIEW(ArrowPointer)
};

// The one arrow that everybody shares.
class PanelArrowPointer {
public:
    static void ShowArrowPointerAt(SceneObject* target, float rotation, float radius, int numJumps, float offsetX = 0) {
        ShowArrow(target, rotation, radius, numJumps, offsetX);
    }
    static void ShowArrowPointerAt(UIElementSimple* target, float rotation, float radius, int numJumps,
                                   float offsetX = 0) {
        ShowArrow(target->node, rotation, radius, numJumps, offsetX);
    }
    static ArrowPointer* ShowArrow(SceneObject* target, float rotation, float radius, int numJumps, float offsetX = 0);
    static void RemoveArrow();

private:
    static Weak<ArrowPointer> arrow;
};

enum class ArrowTipDirection { LEFT, RIGHT, TOP, BOTTOM };

// An arrow of one panel, which goes when its bounce ends.
class ArrowTipPointer : public Object {
public:
    static constexpr float AnimationOffset = 70;
    // The arrow sits in the scene, not in this object, so it has to be removed here or it would
    // stay behind.
    ~ArrowTipPointer() override { RemoveArrow(); }
    void Show(SceneObject* at, ArrowTipDirection direction, Vec2 offsets, int numJumps,
              SceneObject* optionalParent = nullptr);
    void RemoveArrow();

    Signal<> OnAnimationCompleteSignal;

private:
    Weak<ArrowPointer> _arrow;
};

// Opposite directions are negatives of each other: left -1 and right 1, top 2 and bottom -2.
enum class MoveDirection { HorizontalLeft = -1, HorizontalRight = 1, VerticalTop = 2, VerticalBottom = -2 };

// One of the four arrows that move an object over the map.
class ObjectMoveArrow : public Component {
public:
    void SetArrowDirection(MoveDirection direction);
    // A separate rectangle, if there is one, decides the size; otherwise the node does.
    Vec2 size() const { return arrowRectTransform ? arrowRectTransform->size() : node->size(); }
    void OnCreate() override;

    Signal<MoveDirection> onUseArrowSignal;
    Ref<Button> button;
    Ref<SceneObject> arrowRectTransform;

private:
    void OnClick() { onUseArrowSignal.Invoke(_arrowDirection); }
    MoveDirection _arrowDirection = MoveDirection::HorizontalLeft;
    VIEW(ObjectMoveArrow)
};
