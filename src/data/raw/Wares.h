#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"
#include "engine/core/Dictionary.h"

struct RawWareLevelLimit {
    std::vector<Cost> costs;
    std::optional<int> level, limit, old_price;
};

struct RawWareAttribute {
    std::optional<int> object_id, character_id, temporary_worker_cycle;
    std::optional<std::vector<Cost>> resource_costs;
    int location_id = 0;
    std::string collect_type, harvest_count_alias;
};

struct RawWareData {
    int id = 0;
    std::optional<int> event_id, episode_id, season_id, season_stage_index;
    int character_id = 0;
    std::string type, description_alias, action_alias, alias;
    std::vector<std::string> categories;
    std::optional<int> vip_level;
    std::vector<RawWareLevelLimit> level_limits;
    Dictionary<std::string, int> index;
    std::optional<int> file_id;
    std::string place_mode;
    int enabled = 0;
    std::string cursor;
    RawWareAttribute attributes;
    std::vector<int> required_quest_ids;
    std::optional<int> research_id;
    std::vector<int> tags;
    std::optional<int> level_up_disabled;
};
