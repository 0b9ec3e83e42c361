#pragma once

// Loot that lies on the map.
class IMapLoot {
public:
    virtual void CollectLootInRadius(float radius) = 0;  // itself and what lies around it
};
