#pragma once
#include <string>
#include "engine/core/Geometry.h"

// A place on the grid of a location.
struct Point : Vec2 {
    Point() = default;
    Point(float x, float y) : Vec2{x, y} {}
    Point(Vec2 v) : Vec2(v) {}
    static Point FromVector2(Vec2 v) { return v; }
    Vec2 ToVector2() const { return *this; }
    void Set(float newX, float newY) {
        x = newX;
        y = newY;
    }
    std::string ToString() const;
};
