#pragma once
#include <cstdint>
#include <functional>
#include <vector>
#include "engine/records/Value.h"

// The ground of a location, as large as its camera rectangle; one pixel for a unit.
struct GroundPicture {
    int width = 0, height = 0;
    std::vector<uint32_t> pixels;
};

// All that the painter reads of a location: a kept picture serves until one of them changes.
inline constexpr const char* groundMembers[] = {"ground", "camera_config", "layout_size", "decoded_areas_map"};

// Gives the jobs that paint it, each a part of its own; they may run at once.
std::vector<std::function<void()>> PaintGround(const Value& location, GroundPicture& picture);
