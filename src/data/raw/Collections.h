/*
 * Plain data for one collection, with ingredients and rewards both expressed as lists of Cost.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"

struct RawCollection {
    int id = 0;
    std::string alias;
    int resource_id = 0, delta = 0;
    std::optional<int> index;
    std::vector<Cost> ingredients, rewards;
    int enabled = 0;
    std::optional<int> event_id, episode_id, season_id;
};
