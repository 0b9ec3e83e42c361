/*
 * Records for a local rating: RawLocalRatingData holds the times, quests and group limit, and
 * carries the rewards and the interface settings as optional parts.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"
#include "data/raw/EventMilestones.h"

struct RawLocalRatingRewardConfig {
    int from = 0, to = 0;
    std::vector<Cost> costs;
    std::string name;
};

struct RawLocalRatingUIConfig {
    std::string name;
    std::optional<IQualificationProgressBarConfig> qualification_progress_bar_config;
    int rating_icon_file_id = 0, reward_block_file_id = 0, button_icon_file_id = 0;
};

struct RawLocalRatingData {
    int id = 0, start_time = 0, end_time = 0, goal_quest_id = 0, unlock_complete_quest_id = 0;
    /* An absent list differs from an empty one: test the optional first, then walk the ranges. */
    std::optional<std::vector<RawLocalRatingRewardConfig>> reward_config;
    int group_limit = 0;
    std::optional<RawLocalRatingUIConfig> ui_config;
    int level = 0;
    std::optional<int> event_id;
};
