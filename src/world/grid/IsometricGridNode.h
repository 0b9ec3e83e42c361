#pragma once
#include "engine/core/Object.h"

// What stands on a cell.
class IGridNodeEntity {
public:
    virtual bool passable() const = 0;
    virtual int passableCost() const = 0;             // the weight of its cells for paths; 0: nobody walks there
    virtual bool SupportDecorationAbove() const = 0;  // it is flat: one more may stand on it
};

// One cell of a location.
struct IsometricGridNode {
    static constexpr int WALKABLE_COST = 14, UNWALKABLE_COST = 0;

    bool isWater() const { return !land; }
    bool engaged() const { return entity; }
    bool passable() const {
        IGridNodeEntity* on = entity;
        return available && (!on || on->passable());
    }
    int passableCost() const {
        IGridNodeEntity* on = entity;
        return on ? on->passableCost() : WALKABLE_COST;
    }
    int GetDefaultPassableCost() const { return available ? WALKABLE_COST : UNWALKABLE_COST; }
    bool CanPlaceBelow() const { return !entity; }
    bool IsAboveEntitySupported() const {
        IGridNodeEntity* on = entity;
        return on && on->SupportDecorationAbove() && !AboveEntity;
    }

    void Update(int tileType, int area);
    void Engage(IGridNodeEntity* object);
    void Release(IGridNodeEntity* object);
    std::string GetDebugInfo() const;

    int x = 0, y = 0;
    int areaId = 0;  // 0: of no area
    bool land = true;
    bool available = true;     // something may stand and walk there
    bool canBeEngaged = true;  // otherwise only by what is allowed on action areas of quests
    Weak<IGridNodeEntity> entity, AboveEntity;
};
