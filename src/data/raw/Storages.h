#pragma once
#include <cstdint>
#include <vector>
#include "data/economy/Cost.h"

struct StorageUpgradeData {
    int index = 0;
    uint32_t capacity = 0;
    int level = 0;
    std::vector<Cost> costs;
    std::vector<int> required_quest_ids;
};

struct RawStorageData {
    bool hasUpgrades() const { return !upgrades.empty(); }
    const StorageUpgradeData* GetUpgradeData(int index) const;
    const StorageUpgradeData* GetNextUpgrade(int index) const;

    int id = 0, object_id = 0;
    uint32_t capacity = 0;
    std::vector<StorageUpgradeData> upgrades;
};
