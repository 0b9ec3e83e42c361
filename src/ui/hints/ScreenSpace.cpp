/*
 * Places a pop-up on one side of its target, drawn to suit that side. RotateRelativeToScreen
 * measures the target into the shared static corners and centre, then takes the given direction or
 * picks one by the room on the screen. The Draw methods read that static state, so a direct call
 * to one uses whichever target was measured last.
 */
#include "ui/hints/ScreenSpace.h"
#include "engine/platform/Device.h"

void ScreenSpaceDeterminant::CalculateTargetWorldCorners(const SceneObject* target) {
    target->worldCorners(targetCorners);
    targetCenterX = (targetCorners[1].x + targetCorners[2].x) / 2;
    targetCenterY = (targetCorners[0].y + targetCorners[1].y) / 2;
}

void ScreenSpaceDeterminant::RotateRelativeToScreen(const SceneObject* target, IRotatable* positionedObject,
                                                    const Canvas* canvas, HintDirection direction) {
    if (!canvas) return;
    CalculateTargetWorldCorners(target);
    switch (direction) {
        case HintDirection::Left: return DrawObjectToLeft(positionedObject);
        case HintDirection::Right: return DrawObjectToRight(positionedObject);
        case HintDirection::Top: return DrawObjectToTop(positionedObject);
        case HintDirection::Bottom: return DrawObjectToBottom(positionedObject);
        default: RotateAutomatically(positionedObject, canvas);
    }
}

void ScreenSpaceDeterminant::RotateAutomatically(IRotatable* object, const Canvas* canvas) {
    // Canvas units become pixels to match the corners: at scale 2, a pop-up 100 wide takes 200.
    // With a target centre at 950 on a screen 1000 wide it would reach 1050, so it goes to the
    // left. Below is the last choice and isn't checked for room.
    const Vec2 size = object->gameObject()->size() * canvas->scaleFactor();
    if (targetCenterX - size.x / 2 < 0) DrawObjectToRight(object);
    else if (targetCenterX + size.x / 2 > Device::screenSize.x) DrawObjectToLeft(object);
    else if (targetCorners[1].y + object->verticalOffset() + size.y > Device::screenSize.y) DrawObjectToBottom(object);
    else DrawObjectToTop(object);
}

void ScreenSpaceDeterminant::DrawObjectToRight(IRotatable* object) {
    object->DrawRight();
    object->gameObject()->SetWorldPosition({targetCorners[2].x + object->horizontalOffset(), targetCenterY});
}
void ScreenSpaceDeterminant::DrawObjectToLeft(IRotatable* object) {
    object->DrawLeft();
    object->gameObject()->SetWorldPosition({targetCorners[1].x - object->horizontalOffset(), targetCenterY});
}
void ScreenSpaceDeterminant::DrawObjectToTop(IRotatable* object) {
    object->DrawTop();
    object->gameObject()->SetWorldPosition({targetCenterX, targetCorners[1].y + object->verticalOffset()});
}
void ScreenSpaceDeterminant::DrawObjectToBottom(IRotatable* object) {
    object->DrawBottom();
    object->gameObject()->SetWorldPosition({targetCenterX, targetCorners[0].y - object->verticalOffset()});
}

Vec2 ScreenSpaceDeterminant::GetTargetBoundsOffsetRelativeToScreen(const SceneObject* target) {
    CalculateTargetWorldCorners(target);
    // Positive past the high edge, negative past the low one: on a screen of 1000, 900 to 1040
    // gives 40 and -30 to 200 gives -30. If both edges are passed, the high one counts.
    auto out = [](float low, float high, float screen) { return high > screen ? high - screen : low < 0 ? low : 0; };
    return {out(targetCorners[0].x, targetCorners[2].x, Device::screenSize.x),
            out(targetCorners[0].y, targetCorners[2].y, Device::screenSize.y)};
}
