#pragma once
#include <optional>
#include <vector>
#include "data/economy/CostData.h"
#include "engine/core/Object.h"

struct RawVipLevel;

struct VipLevelUIConfig {
    int lockFileId = 0, unlockFileId = 0, emptyLockFileId = 0;
};

// A level that the player reaches by collecting VIP points.
class VipLevelData : public Object {
public:
    explicit VipLevelData(const RawVipLevel& raw);

    const int level, amount;
    const std::vector<CostData> rewards, additionalRewards;
    const int energyBonus, followingBonus, socialEnergyBonus;
    std::optional<VipLevelUIConfig> uiConfig;
};

// Before the first level.
class ZeroVipLevelData : public VipLevelData {
public:
    ZeroVipLevelData();
};
