/*
 * Holds the plain data of plans, of prolonging a plan and of the display of workers; ints start at
 * zero and optionals start empty.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"

struct RawPlanData {
    /* An initializer covers a single name, so each int in the row carries its own = 0. */
    int id = 0, object_id = 0, cycle = 0, index = 0, enabled = 0;
    Cost reward;
    std::optional<int> event_id, episode_id, season_id, season_stage_index;
    std::vector<Cost> ingredients, additional_rewards;
    std::optional<int> research_id, quest_action;
};

struct RawProlongPlanData {
    int time = 0;
    std::vector<Cost> costs;
};
struct RawWorkersConfigData {
    std::optional<int> hide;
    std::string animation, work_place_behavior;
    std::optional<int> work_places_visible;
};
