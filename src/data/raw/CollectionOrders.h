/*
 * Holds two flat records, one for client levels and one for guest boosters, each with its costs.
 */
#pragma once
#include <vector>
#include "data/economy/Cost.h"

struct COClientLevelData {
    int character_group_id = 0, level = 0, points = 0;
    std::vector<Cost> costs;
};

struct COGuestBoosterData {
    int object_id = 0;
    std::vector<Cost> costs;
    int limit = 0, level = 0;
    std::vector<int> required_quest_ids;
};
