#pragma once
#include <cstdint>
#include <functional>
#include <vector>
#include "engine/Value.h"

// The ground of a location, as large as its camera rectangle; one pixel for a unit.
struct GroundPicture {
    int width = 0, height = 0;
    std::vector<uint32_t> pixels;
};

// Gives the jobs that paint it, each a part of its own; they may run at once.
std::vector<std::function<void()>> PaintGround(const Value& location, GroundPicture& picture);
