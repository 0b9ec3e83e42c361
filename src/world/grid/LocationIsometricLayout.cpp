/*
 * Holds the cells of a location and keeps the path finder in step with them. SetLayout fills the
 * matrix, groups the cells by area and writes the first path weights; afterwards EngageNodes
 * rewrites the cells under an object, and the area signals rewrite the free ones. worldSize must
 * be set first, and the areas handler decides which areas count as open, so without one all are
 * locked.
 */
#include "world/grid/LocationIsometricLayout.h"

LocationIsometricLayout::LocationIsometricLayout() = default;

void LocationIsometricLayout::InitAreasHandler(AreaStates* areas) {
    // The old handler is disconnected first, so passing the same one twice doesn't connect it
    // twice, and null only disconnects.
    if (_areasHandler) {
        _areasHandler->areaLockedSignal.Remove(this, &LocationIsometricLayout::OnAreaLocked);
        _areasHandler->areaUnlockedSignal.Remove(this, &LocationIsometricLayout::OnAreaUnlockedLocked);
    }
    _areasHandler = areas;
    if (!areas) return;
    areas->areaLockedSignal.Add(this, &LocationIsometricLayout::OnAreaLocked);
    areas->areaUnlockedSignal.Add(this, &LocationIsometricLayout::OnAreaUnlockedLocked);
}

void LocationIsometricLayout::SetLayout(const std::vector<int>& tileTypes, const std::vector<int>& areaIds) {
    // Widened before multiplying, so the product isn't computed in int.
    const size_t count = static_cast<size_t>(worldSize) * worldSize;
    if (tileTypes.size() != count || areaIds.size() != count)
        throw DataError("the location's cells don't fit its size");
    // areaNodes holds pointers into layoutMatrix, so it is emptied before the matrix is replaced,
    // and the matrix gets its full size at once because growing it later would move the cells.
    areaNodes.clear();
    layoutMatrix.assign(count, {});
    pathFinder.InitGrid(worldSize, worldSize, IsometricGridNode::WALKABLE_COST);
    for (size_t i = 0; i < count; ++i) {
        IsometricGridNode& node = layoutMatrix[i];
        // With worldSize 4, entry 6 is the cell (1, 2); GetLayoutNode reverses this.
        node.x = static_cast<int>(i) / worldSize;
        node.y = static_cast<int>(i) % worldSize;
        node.Update(tileTypes[i], areaIds[i]);
        areaNodes[node.areaId].push_back(&node);
    }
    for (auto& [area, nodes] : areaNodes)
        for (auto* node : nodes) UpdatePath(*node, node->GetDefaultPassableCost());
}

// The cells stay in memory, but with no handler every area counts as locked.
void LocationIsometricLayout::Clear() {
    InitAreasHandler(nullptr);
    pathFinder.Clear();
}

IsometricGridNode* LocationIsometricLayout::GetLayoutNode(float x, float y) {
    // Fractions are cut off: with worldSize 10, (2.7, 3.2) is entry 23. Nothing is checked, so the
    // point must lie inside the grid.
    return &layoutMatrix[static_cast<size_t>(x) * worldSize + static_cast<size_t>(y)];
}

int LocationIsometricLayout::GetNodeAreaId(float x, float y) {
    return IsInGridBounds(x, y) ? GetLayoutNode(x, y)->areaId : 0;
}

IGridNodeEntity* LocationIsometricLayout::GetPlacedObject(float x, float y) {
    return IsAreaUnlockedAtPoint(x, y) ? GetLayoutNode(x, y)->entity : nullptr;
}

void LocationIsometricLayout::MoveEntityToGridBounds(IsoObjectModel* entity) const {
    // Only the origin is clamped; the entity's size isn't counted in.
    entity->Move(std::clamp(entity->isoX(), 0.f, maxIsoWidth()), std::clamp(entity->isoY(), 0.f, maxIsoHeight()));
}

void LocationIsometricLayout::UpdatePath(const IsometricGridNode& node, int weight) {
    // The last value is 0 for an open area and the area's id for a locked one, so a cell has to be
    // written again when its area changes.
    pathFinder.UpdateNode({static_cast<float>(node.x), static_cast<float>(node.y)}, weight,
                          IsAreaUnlocked(node.areaId) ? 0 : node.areaId);
}

// Cells under objects keep what they have until the object comes or goes.
void LocationIsometricLayout::UpdateAreaPaths() {
    for (auto& [area, nodes] : areaNodes)
        for (auto* node : nodes)
            if (node->available && !node->engaged()) UpdatePath(*node, IsometricGridNode::WALKABLE_COST);
}

void LocationIsometricLayout::EngageNodes(IsoObjectModel* object, bool occupy) {
    auto* entity = As<IGridNodeEntity>(object);
    // An object that is no IGridNodeEntity takes no cells.
    if (!entity) return;
    for (float i = 0; i < object->isoWidth(); ++i)
        for (float j = 0; j < object->isoHeight(); ++j) {
            const float x = object->isoX() + i, y = object->isoY() + j;
            // Cells beyond the edge are skipped, so an object may reach over it.
            if (!IsInGridBounds(x, y)) continue;
            IsometricGridNode& node = *GetLayoutNode(x, y);
            if (occupy) node.Engage(entity);
            else node.Release(entity);
            // Read after the change: a freed cell gets 14 again, a taken one the cost of its lower
            // entity, and an unavailable one stays at 0.
            UpdatePath(node, node.available ? node.passableCost() : IsometricGridNode::UNWALKABLE_COST);
        }
}

std::vector<Point> LocationIsometricLayout::GetPath(float x, float y, float toX, float toY,
                                                    int ignoreLockedAreaId) const {
    // Only the destination is checked here; the start goes to the path finder as it is.
    if (!IsInGridBounds(toX, toY)) throw std::out_of_range("Destination point is out of grid bounds");
    return pathFinder.FindPath({x, y}, {toX, toY}, ignoreLockedAreaId);
}
