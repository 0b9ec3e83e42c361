/*
 * Marks one area of the map with a tinted ground and a stronger outline. HighlightArea replaces
 * the view shown before, and the new one turns the area's cells into triangles once, in Init. Draw
 * then only adds the colour, so that can change without building the shape again.
 */
#include "world/view/AreaHighlightController.h"
#include "data/locations/Areas.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "world/grid/IsometricUtil.h"
#include "world/grid/LocationIsometricLayout.h"

PARTS(AreaBoundsView, WorldGraphic)

void AreaBoundsView::Init(LocationIsometricLayout* layout, int areaId) {
    layer = DrawLayer::AboveObjects;
    auto* nodes = layout->GetAreaNodes(areaId);
    if (!nodes) return;
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    auto quad = [](std::vector<Vec2>& into, Vec2 a, Vec2 b, Vec2 c, Vec2 d) {
        // Splits the quad along a to c, so the corners must be given in order around it.
        into.insert(into.end(), {a, b, c, a, c, d});
    };
    for (const IsometricGridNode* cell : *nodes) {
        const auto x = static_cast<float>(cell->x), y = static_cast<float>(cell->y);
        const Vec2 corners[] = {IsometricUtil::WorldToScreen(x, y), IsometricUtil::WorldToScreen(x + 1, y),
                                IsometricUtil::WorldToScreen(x + 1, y + 1), IsometricUtil::WorldToScreen(x, y + 1)};
        quad(ground, corners[0], corners[1], corners[2], corners[3]);
        // Neighbour number side lies across the edge from corner side to the next one. Both lists
        // must keep this order, or the outline appears on the wrong edges.
        const Vec2 beyond[] = {{x, y - 1}, {x + 1, y}, {x, y + 1}, {x - 1, y}};
        for (size_t side = 0; side < 4; ++side) {
            low = {std::min(low.x, corners[side].x), std::min(low.y, corners[side].y)};
            high = {std::max(high.x, corners[side].x), std::max(high.y, corners[side].y)};
            // An edge between two cells of the area gets no strip; a lone cell gets four.
            if (layout->GetNodeAreaId(beyond[side].x, beyond[side].y) == areaId) continue;
            const Vec2 from = corners[side], to = corners[(side + 1) % 4], middle = (corners[0] + corners[2]) / 2;
            // Goes a quarter of the way to the middle, so the strip stays inside its cell and
            // within the bounds.
            auto inside = [&](Vec2 corner) { return corner + (middle - corner) * 0.25f; };
            quad(outline, from, to, inside(to), inside(from));
        }
    }
    bounds = {low.x, low.y, high.x - low.x, high.y - low.y};
}

void AreaBoundsView::Draw(Painter& painter, const Rect&) {
    auto draw = [&](const std::vector<Vec2>& places, float alpha) {
        std::vector<Vertex> vertices;
        for (const Vec2& place : places) vertices.push_back({place, {}, color.WithAlpha(alpha)});
        painter.DrawTriangles(nullptr, vertices.data(), static_cast<int>(vertices.size()));
    };
    draw(ground, color.a);
    // An alpha of 0.2 gives the outline 0.8; from 0.25 up it is opaque.
    draw(outline, std::min(1.f, color.a * 4));
}

void AreaHighlightController::HighlightArea(const AreaData& area) {
    if (area.id == highlightedAreaId) return;
    ResetHighlightedArea();
    // Kept even if nothing can be shown, so repeated calls for this area end at the first test.
    highlightedAreaId = area.id;
    if (!container || !isometricLayout || !area.highlightData) return;
    highlightedAreaBounds = SceneObject::Make("AreaBounds", container)->Add<AreaBoundsView>();
    highlightedAreaBounds->Init(isometricLayout, area.id);
    Color::Parse(area.highlightData->color, &highlightedAreaBounds->color);
    // Set after Parse, so that the area's own alpha is the one that counts.
    highlightedAreaBounds->color.a = area.highlightData->alpha;
}

void AreaHighlightController::ResetHighlightedArea() {
    highlightedAreaId = 0;
    // The view may already have gone with its container.
    if (AreaBoundsView* shown = highlightedAreaBounds) shown->node->Destroy();
    highlightedAreaBounds = nullptr;
}
