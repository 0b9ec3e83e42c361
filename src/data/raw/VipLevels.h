#pragma once
#include <optional>
#include <vector>
#include "data/economy/Cost.h"

struct RawVipLevelUIConfig {
    int lock_file_id = 0, unlock_file_id = 0, empty_lock_file_id = 0;
};

struct RawVipLevel {
    int id = 0, amount = 0;
    std::vector<Cost> rewards, additional_rewards;
    int energy_bonus = 0, following_bonus = 0, social_energy_bonus = 0;
    std::optional<RawVipLevelUIConfig> ui;
};
