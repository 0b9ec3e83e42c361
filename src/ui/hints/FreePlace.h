#pragma once
#include <vector>
#include "engine/core/Matrix.h"

class SceneObject;

// What can be read or pressed on the interface now, and where a text that passes would cover none of it.
class FreePlace {
public:
    explicit FreePlace(const SceneObject* without);
    bool isWindowMoving() const { return _isWindowMoving; }  // in or out: its parts have no lasting places yet
    // The way from the text's own place to the nearest one where it can rise, or sink, by so much. All in pixels.
    Vec2 WayToFreePlace(const Rect& text, float rise) const;

private:
    void Look(const SceneObject& object, const SceneObject* without, Rect clip);
    float Cover(const Rect& text, float rise) const;  // the share of the text that lies on something

    std::vector<Rect> _parts;
    bool _isWindowMoving = false;
};
