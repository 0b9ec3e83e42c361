/*
 * Draws a line as a separate quad of two triangles for each pair of neighbouring points.
 */
#include "ui/images/UILine.h"
#include "engine/scene/Parts.h"

PARTS(UILine, Graphic, thickness)

void UILine::Draw(Painter& painter, const Rect& rect) {
    for (size_t i = 1; i < Points.size(); ++i) {
        const Vec2 from{rect.x + Points[i - 1].x * rect.width, rect.y + Points[i - 1].y * rect.height},
            to{rect.x + Points[i].x * rect.width, rect.y + Points[i].y * rect.height};
        const Vec2 way = to - from;
        // Two equal points give no direction, and the next step would divide by 0.
        if (way.length() <= 0) continue;
        // The way turned by a right angle and cut to half the thickness: a way of (10, 0) and a
        // thickness of 4 give (0, 2).
        const Vec2 side = Vec2{-way.y, way.x} * (thickness / 2 / way.length());
        const Vertex quad[] = {{from - side, {}, color()}, {from + side, {}, color()}, {to + side, {}, color()},
                               {from - side, {}, color()}, {to + side, {}, color()},   {to - side, {}, color()}};
        painter.DrawTriangles(nullptr, quad, 6);
    }
}
