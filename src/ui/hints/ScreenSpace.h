#pragma once
#include "engine/scene/Canvas.h"

// A pop-up that can stand on each side of its target.
class IRotatable {
public:
    virtual SceneObject* gameObject() const = 0;
    virtual float verticalOffset() const = 0;  // from the target
    virtual void SetVerticalOffset(float value) = 0;
    virtual float horizontalOffset() const = 0;
    virtual void SetHorizontalOffset(float value) = 0;
    virtual void DrawLeft() = 0;  // as it looks when it stands there
    virtual void DrawRight() = 0;
    virtual void DrawTop() = 0;
    virtual void DrawBottom() = 0;
};

enum class HintDirection { Auto, Left, Right, Top, Bottom };

// Puts a pop-up beside its target: above it if it fits on the screen there.
class ScreenSpaceDeterminant {
public:
    static void RotateRelativeToScreen(const SceneObject* target, IRotatable* positionedObject, const Canvas* canvas,
                                       HintDirection direction);
    static void CalculateTargetWorldCorners(const SceneObject* target);
    static Vec2 GetTargetBoundsOffsetRelativeToScreen(const SceneObject* target);  // how far it sticks out
    static void DrawObjectToRight(IRotatable* object);
    static void DrawObjectToLeft(IRotatable* object);
    static void DrawObjectToTop(IRotatable* object);
    static void DrawObjectToBottom(IRotatable* object);

    // Of the last target, in pixels of the screen.
    static inline float targetCenterX = 0, targetCenterY = 0;
    static inline Vec2 targetCorners[4];  // lower left, upper left, upper right, lower right

private:
    static void RotateAutomatically(IRotatable* object, const Canvas* canvas);
};
