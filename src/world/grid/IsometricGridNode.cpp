/*
 * Keeps the state of one cell: its ground flags, set from the tile type, and up to two entities,
 * one on top of the other.
 */
#include "world/grid/IsometricGridNode.h"
#include <fmt/format.h>

// Types 1 and 3 are not available, 2, 3 and 5 are water, 4 and 5 can't be engaged; a type outside
// 0 to 5 leaves all three flags true. It also forgets whatever stood here.
void IsometricGridNode::Update(int tileType, int area) {
    entity = AboveEntity = nullptr;
    areaId = area;
    available = canBeEngaged = land = true;
    if (tileType < 0 || tileType > 5) return;
    available = tileType != 1 && tileType != 3;
    land = tileType < 2 || tileType == 4;
    canBeEngaged = tileType < 4;
}

void IsometricGridNode::Engage(IGridNodeEntity* object) {
    IGridNodeEntity* on = entity;
    // The first comer lies below. A second one goes above only if the lower one allows it;
    // otherwise the call changes nothing.
    if (!on) entity = object;
    else if (on != object && IsAboveEntitySupported()) AboveEntity = object;
}

void IsometricGridNode::Release(IGridNodeEntity* object) {
    // When the lower one leaves, the upper one stays in AboveEntity and doesn't move down.
    if (static_cast<IGridNodeEntity*>(entity) == object) entity = nullptr;
    else if (static_cast<IGridNodeEntity*>(AboveEntity) == object) AboveEntity = nullptr;
}

std::string IsometricGridNode::GetDebugInfo() const {
    auto text = [](bool value) { return value ? "True" : "False"; };
    return fmt::format(
        "{{areaId:{}, available:{}, land:{}, canBeEngaged:{}, engaged:{}, passable:{}, passableCost:{}}}", areaId,
        text(available), text(land), text(canBeEngaged), text(engaged()), text(passable()), passableCost());
}
