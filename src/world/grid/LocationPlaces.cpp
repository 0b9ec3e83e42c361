/*
 * Answers whether something may stand on given cells and searches for places where it can.
 * CheckNode holds the rules for a single cell, and the tests for whole objects and areas add the
 * grid's bounds and the locks of the areas. The searches build on IsFreeArea: GetFreePoint spirals
 * outwards from a point, and the random search picks an open area, then a cell in it, and starts
 * the spiral there. They read the cells but take none, so a place found is not reserved.
 */
#include "foundation/MathUtils.h"
#include "world/grid/LocationIsometricLayout.h"

bool LocationIsometricLayout::CheckNode(const IsometricGridNode& node, bool ignoreWater, bool isWaterObject,
                                        bool canPlaceOverEntities, bool canBePlacedOnFlatDecorations,
                                        bool canPlaceOnQuestActionArea) {
    if (!node.available || (!node.canBeEngaged && !canPlaceOnQuestActionArea)) return false;
    // A taken cell passes either for an object that may stand over anything, or for one allowed on
    // flat decorations while the upper place is still empty.
    if (node.engaged() && !canPlaceOverEntities && !(canBePlacedOnFlatDecorations && node.IsAboveEntitySupported()))
        return false;
    // ignoreWater helps land objects only; a water object needs water in any case.
    return isWaterObject ? node.isWater() : node.land || ignoreWater;
}

static bool CheckObject(const IsometricGridNode& node, const IsoObjectModel* object, bool ignoreWater) {
    return LocationIsometricLayout::CheckNode(node, ignoreWater, object->waterObject, object->CanPlaceOverEntities(),
                                              object->CanBePlacedOnFlatDecorations(),
                                              object->CanPlaceOnQuestActionArea());
}

// The first column and row stay free.
bool LocationIsometricLayout::IsIsoObjectInWorldBounds(const IsoObjectModel* target, float offsetX,
                                                       float offsetY) const {
    // With worldSize 10 and a width of 2, x may be at most 8, so that the object covers columns 8
    // and 9.
    const float x = target->isoX() + offsetX, y = target->isoY() + offsetY, size = static_cast<float>(worldSize);
    return x > 0 && x + target->isoWidth() - 1 < size && target->isoX() >= 0 && y > 0 &&
           y + target->isoHeight() - 1 < size && target->isoY() >= 0;
}

bool LocationIsometricLayout::CanPlaceObject(const IsoObjectModel* object, bool ignoreWater, float offsetX,
                                             float offsetY) {
    // The bounds come first because GetLayoutNode does not check the points it is given.
    if (!object || !IsIsoObjectInWorldBounds(object, offsetX, offsetY)) return false;
    for (float i = 0; i < object->isoWidth(); ++i)
        for (float j = 0; j < object->isoHeight(); ++j) {
            const auto& node = *GetLayoutNode(object->isoX() + offsetX + i, object->isoY() + offsetY + j);
            // Nobody asks who holds a cell, so an object that still engages its own cells is in
            // its own way, unless its flags let it onto taken ones.
            if (!CheckObject(node, object, ignoreWater) || !IsAreaUnlocked(node.areaId)) return false;
        }
    return true;
}

std::vector<GroundNodeStateData> LocationIsometricLayout::GetIsoGroundCollisionData(const IsoObjectModel* object) {
    std::vector<GroundNodeStateData> cells;
    if (!object) return cells;
    for (float i = 0; i < object->isoWidth(); ++i)
        for (float j = 0; j < object->isoHeight(); ++j) {
            const float x = object->isoX() + i, y = object->isoY() + j;
            // Locked cells get an entry too, so the index stays regular: for a 2 by 3 object the
            // cell (1, 2) is entry 1 * 3 + 2 = 5.
            cells.push_back({IsAreaUnlockedAtPoint(x, y) && CheckObject(*GetLayoutNode(x, y), object, false)});
        }
    return cells;
}

static bool Belongs(const IsometricGridNode& node, const std::vector<int>& areaIds) {
    // An empty list stands for any area.
    return areaIds.empty() || std::ranges::count(areaIds, node.areaId);
}

bool LocationIsometricLayout::IsFreeArea(float isoX, float isoY, int width, int height, bool isWaterObject,
                                         bool ignoreWater, const AreaIds& onlyAreaIds) {
    const float right = isoX + static_cast<float>(width), top = isoY + static_cast<float>(height);
    // Stricter at the far edge than IsIsoObjectInWorldBounds: with worldSize 10 a width of 2 may
    // start at 7 at most, so the last column stays free. The start itself must already lie in the
    // grid.
    if (right > maxIsoWidth() || top > maxIsoHeight() || right < 0 || top < 0) return false;
    for (float x = isoX; x < right; ++x)
        for (float y = isoY; y < top; ++y) {
            const auto& node = *GetLayoutNode(x, y);
            // Flat decorations count as room, other entities and quest action areas don't. The
            // start bounds of the object being moved are kept free too, since it may go back
            // there.
            if (!CheckNode(node, ignoreWater, isWaterObject, false, true, false) || !IsAreaUnlocked(node.areaId) ||
                !Belongs(node, onlyAreaIds) || IsInMovableEntityStartBounds(x, y))
                return false;
        }
    return true;
}

std::optional<Point> LocationIsometricLayout::GetFreePoint(float isoX, float isoY, int width, int height,
                                                           bool isAquatic, const AreaIds& onlyAreaIds) {
    // Lets the spiral stop as soon as every open cell has been tried, instead of using up its
    // whole budget.
    size_t remaining = 0;  // cells of open areas that may still fit
    for (auto& [area, nodes] : areaNodes)
        if (IsAreaUnlocked(area)) remaining += nodes.size();
    // The farthest way to an edge: from (2, 7) in a grid of 10 it is 8, which allows 4 * 64 = 256
    // steps, a square 16 cells wide around the start.
    const float size = static_cast<float>(worldSize), reach = std::max({isoX, isoY, size - isoX, size - isoY});
    int dx = 0, dy = 0, stepX = 0, stepY = -1;
    for (float budget = 4 * reach * reach; remaining > 0 && budget > 0; --budget) {
        const float x = isoX + static_cast<float>(dx), y = isoY + static_cast<float>(dy);
        if (IsAreaUnlockedAtPoint(x, y)) {
            if (IsFreeArea(x, y, width, height, isAquatic, false, onlyAreaIds)) return Point(x, y);
            --remaining;
        }
        // At a corner of the spiral the step turns by a quarter. From the start it goes to (1, 0),
        // (1, 1), (0, 1), (-1, 1), (-1, 0), (-1, -1), (0, -1), (1, -1), (2, -1), so each round
        // encloses the one before.
        if (dx == dy || (dx < 0 && dx == -dy) || (dx > 0 && dx == 1 - dy)) stepX = -std::exchange(stepY, stepX);
        dx += stepX;
        dy += stepY;
    }
    return {};
}

const LocationIsometricLayout::Nodes* LocationIsometricLayout::GetRandomUnlockedAreaNodes(
    const AreaIds& preferredAreaIds) const {
    std::vector<const Nodes*> open;
    size_t total = 0;
    for (auto& [area, nodes] : areaNodes) {
        // The first cell speaks for the whole list, since all cells in it share one area; a list
        // is never empty because SetLayout creates it with its first cell.
        if (!IsAreaUnlocked(area) || !Belongs(*nodes[0], preferredAreaIds)) continue;
        open.push_back(&nodes);
        total += nodes.size();
    }
    // A point on the line of all open cells picks the area. With areas of 30 and 10 cells, 35
    // passes the first, leaving 5, and falls into the second, so the first is picked about three
    // times in four.
    double place = MathUtils::Random.NextDouble() * static_cast<double>(total);
    for (auto* nodes : open)
        if ((place -= static_cast<double>(nodes->size())) <= 0) return nodes;
    // Reached when no area is open or none of the preferred ones is.
    return nullptr;
}

std::optional<Point> LocationIsometricLayout::GetFreeRandomPoint(int width, int height, bool isWater,
                                                                 const AreaIds& areaIds) {
    auto* nodes = GetRandomUnlockedAreaNodes(areaIds);
    if (!nodes) return {};
    // The cell is only where the search begins; the result may lie elsewhere, but still within
    // areaIds.
    auto* node = (*nodes)[static_cast<size_t>(MathUtils::Random.Next(static_cast<int>(nodes->size())))];
    return GetFreePoint(static_cast<float>(node->x), static_cast<float>(node->y), width, height, isWater, areaIds);
}

std::optional<Point> LocationIsometricLayout::GetFreeStartPoint(int width, int height, bool isWater) {
    std::vector<Point> open;
    for (Point point : startPoints)
        if (IsAreaUnlockedAtPoint(point.x, point.y)) open.push_back(point);
    // Size and water matter only in this fallback; an open start point is returned without a test
    // for room.
    if (open.empty()) return GetFreeRandomPoint(width, height, isWater);
    return open[static_cast<size_t>(MathUtils::CorrectMathRandom(0, static_cast<float>(open.size() - 1), false, true))];
}

void LocationIsometricLayout::GetFreePointsFromLine(float x, float y, int length, bool alongAxisX, bool waterObject,
                                                    std::vector<Point>& result) {
    // Locked cells are left out before the cell is looked up. Since water is ignored here, an
    // object of the land kind gets water cells as well. Points are appended, so several lines can
    // share one result.
    for (int i = 0; i < length; ++i, ++(alongAxisX ? x : y))
        if (IsAreaUnlockedAtPoint(x, y) && CheckNode(*GetLayoutNode(x, y), true, waterObject, false, true, false))
            result.emplace_back(x, y);
}

// Two cells off its near sides, three off its far ones.
std::vector<Point> LocationIsometricLayout::GetFreePointsAroundBounds(const Rect& bounds, bool waterObject) {
    // For bounds at (10, 10), 2 wide and 3 high, the lines are y = 15 with x 9 to 12, x = 14 with
    // y 9 to 13, x = 8 with y 8 to 14, and y = 8 with x 9 to 13. They don't cross, so no point
    // comes twice.
    const float x = std::trunc(bounds.x), y = std::trunc(bounds.y);
    const int width = static_cast<int>(bounds.width), height = static_cast<int>(bounds.height);
    std::vector<Point> points;
    GetFreePointsFromLine(x - 1, y + static_cast<float>(height + 2), width + 2, true, waterObject, points);
    GetFreePointsFromLine(x + static_cast<float>(width + 2), y - 1, height + 2, false, waterObject, points);
    GetFreePointsFromLine(x - 2, y - 2, height + 4, false, waterObject, points);
    GetFreePointsFromLine(x - 1, y - 2, width + 3, true, waterObject, points);
    return points;
}

std::optional<Point> LocationIsometricLayout::GetAreaAveragePint(int areaId) const {
    auto* nodes = GetAreaNodes(areaId);
    // An id without cells gives nothing, and a list that exists has at least one cell, so the
    // division below is never by zero.
    if (!nodes) return {};
    double x = 0, y = 0;
    for (auto* node : *nodes) {
        x += node->x;
        y += node->y;
    }
    const auto count = static_cast<double>(nodes->size());
    // Rounded to a whole cell: x values of 3, 4 and 4 give 4. In an area with a bent shape this
    // cell may belong to another area.
    return Point(static_cast<float>(std::nearbyint(x / count)), static_cast<float>(std::nearbyint(y / count)));
}
