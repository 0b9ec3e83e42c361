/*
 * Declares the view that draws an area's shape and the controller that keeps at most one such view
 * on the map.
 */
#pragma once
#include "data/Forward.h"
#include "engine/scene/World.h"

class LocationIsometricLayout;

// The ground of an area, with its outline.
class AreaBoundsView : public WorldGraphic {
public:
    void Init(LocationIsometricLayout* layout, int areaId);
    Rect localBounds() const override { return bounds; }
    void Draw(Painter& painter, const Rect& rect) override;

    // The alpha holds for the ground; Draw makes the outline four times as strong, up to 1.
    Color color;

private:
    std::vector<Vec2> ground, outline;  // triangles
    Rect bounds;
    VIEW(AreaBoundsView)
};

// Shows the locked area under the pointer.
class AreaHighlightController : public Object {
public:
    void SetIsometricLayout(LocationIsometricLayout* layout) { isometricLayout = layout; }
    void SetContainer(SceneObject* areaBoundsLayer) { container = areaBoundsLayer; }
    void HighlightArea(const AreaData& area);
    void ResetHighlightedArea();

    // 0 when none is highlighted.
    int highlightedAreaId = 0;

private:
    Ref<LocationIsometricLayout> isometricLayout;
    Weak<SceneObject> container;
    // The scene holds the view, so this may become null.
    Weak<AreaBoundsView> highlightedAreaBounds;
};
