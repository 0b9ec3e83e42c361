#pragma once
#include "engine/scene/Canvas.h"

// A line through its points, which lie in the unit square of its rectangle.
class UILine : public Graphic {
public:
    UILine() { hitTarget = false; }
    void Draw(Painter& painter, const Rect& rect) override;
    std::vector<Vec2> Points{{0, 0}, {1, 1}};
    float thickness = 4;
    VIEW(UILine)
};
