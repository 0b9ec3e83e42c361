#pragma once
#include "engine/core/Geometry.h"
#include "foundation/Point.h"

// Between the cells of a location ("world", "iso") and the plane on which it is drawn ("screen"), where y grows
// upwards. The cell (i, j) has its upper corner at WorldToScreen(i, j); what has a larger x + y stands further in
// front.
class IsometricUtil {
public:
    static constexpr int TILE_WIDTH = 32, TILE_HEIGHT = 16;

    static Vec2 WorldToScreen(float isoX, float isoY) {
        return {(isoX - isoY) * TILE_WIDTH * 0.5f, (isoX + isoY) * -TILE_HEIGHT * 0.5f};
    }
    static Vec2 WorldToScreen(Vec2 iso) { return WorldToScreen(iso.x, iso.y); }
    static Vec2 ScreenToIsoVector(Vec2 screen) {  // the whole cell
        const float a = screen.x * 0.03125f, b = screen.y * -0.0625f;
        return {std::floor(a + b), std::floor(b - a)};
    }
    static Point ScreenToIsoPoint(float x, float y) { return ScreenToIsoVector({x, y}); }
    static Point ScreenToIsoPoint(Vec2 screen) { return ScreenToIsoVector(screen); }
    static float CalculationIsoToScreenWidth(float width, float height) { return (width + height) * TILE_WIDTH * 0.5f; }
    static float CalculationIsoToScreenHeight(float width, float height) {
        return (width + height) * TILE_HEIGHT * 0.5f;
    }
    static Point GetScreenCenterIso();  // the cell in the middle of the view
};

class IPositioned {
public:
    virtual Vec2 GetPosition() const = 0;
};

struct PositionComparer {
    // Above 0 when the second one is farther away; differences of up to half a cell count as none.
    static int CompareByDistance(const IPositioned* object1, const IPositioned* object2, Vec2 target);
};
