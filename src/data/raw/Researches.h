/*
 * Describes researches made of stages with a time and costs, and the groups they refer to through
 * group_id.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"

struct RawStageData {
    int time = 0;
    std::vector<Cost> costs;
    int index = 0, worker_count = 0;
};
struct RawResearchUnlockedEntities {
    std::vector<int> ware_ids, outfit_ids, plan_ids;
};

struct RawResearchData {
    int id = 0;
    std::string alias;
    int resource_id = 0, object_id = 0;
    std::vector<RawStageData> stages;
    int group_id = 0;
    std::string title, type;
    /* Held directly and not as an optional, so it is there from the start, with three empty lists
       until something is filled in. */
    RawResearchUnlockedEntities unlocked_entities;
    int image_file_id = 0, index = 0;
};

struct RawResearchGroupData {
    int id = 0;
    std::string alias;
    std::vector<Cost> rewards;
    std::optional<int> object_id, index;
};
