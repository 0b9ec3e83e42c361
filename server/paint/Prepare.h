#pragma once
#include <vector>
#include "engine/records/Value.h"

struct Spot {
    double x = 0, y = 0;
};  // in cells

// A soft curve along [[x, y], ...]; a closed one for a shore, an open one for a path.
std::vector<Spot> Curve(const Value& points, bool closed);
std::vector<Spot> Planks(const Value& ends);  // a bridge or a pier, [x, y, x, y, width]: where its boards lie

// Fills out what the world's files say once:
//   "picture" of a state (a name in "pictures", or a list of them) becomes its layers; the painter knows their offsets
//   "ground" of a location marks its cells (water, and paths, on which nothing is built) and gives it its background
//   tiles
void Prepare(Value& library);
