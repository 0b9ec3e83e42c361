/*
 * Describes an event with point milestones: the root record owns the milestones, their rewards and
 * an optional UI block. That block has optional parts of its own, so reaching a progress bar's
 * file id takes two presence checks.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"

struct IRawMilestone {
    int points = 0;
    std::vector<Cost> rewards;
    int icon_file_id = 0;
};

struct IEventMilestoneRelation {
    int id = 0;
    std::string type;
};

struct IQualificationProgressBarConfig {
    int fill_file_id = 0, delimiter_file_id = 0, completed_delimiter_file_id = 0;
    std::string base_color;
};

struct IRawMilestoneProgressBarConfig {
    int fill_file_id = 0, background_file_id = 0, icon_file_id = 0;
};

struct IRawEventMilestoneUIConfig {
    std::optional<IEventMilestoneRelation> relation;
    std::optional<IQualificationProgressBarConfig> qualification_progress_bar_config;
    std::optional<IRawMilestoneProgressBarConfig> milestone_progress_bar_config;
    std::string name, description;
    int button_icon_file_id = 0, background_file_id = 0, target_reward_file_id = 0;
};

struct IRawEventMilestoneData {
    int id = 0;
    float start_time = 0, end_time = 0;
    int min_level = 0, unlock_quest_id = 0, goal_quest_id = 0;
    /* Kept in the order given; nothing here sorts by points. */
    std::vector<IRawMilestone> milestones;
    /* Unset and 0 are separate cases for both. */
    std::optional<int> cyclical, event_id;
    std::optional<IRawEventMilestoneUIConfig> ui;
};
