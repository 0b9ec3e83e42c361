/*
 * Describes four kinds of quest objects: one that unlocks something through quests, sets of quests
 * with or without milestones, wave sets whose look follows the points, and maps whose phases hold
 * quest chains. Each root struct extends an object base and holds its smaller records by value, so
 * a struct must be complete before another uses it in an optional or as a base. Quests, resources,
 * states and files are linked by plain id numbers that a reader has to look up elsewhere.
 */
#pragma once
#include <vector>
#include "data/economy/Cost.h"
#include "data/raw/Commentators.h"
#include "data/raw/ObjectAttributes.h"
#include "data/raw/Shared.h"

// A chain of quests opens a character or gives a resource.
struct StateProgress {
    int quest_id = 0, state_id = 0;
};
struct RawStageRewardData {
    int stage = 0, complete_icon_file_id = 0, active_icon_file_id = 0;
    std::string hint_alias;
};
struct ProgressConfig {
    int progress_fill_file_id = 0, progress_glow_file_id = 0, progress_reward_file_id = 0,
        progress_background_file_id = 0;
    std::string delimiter_texture;
    // Each entry carries its own stage number, which need not equal its place in the vector.
    std::vector<RawStageRewardData> stage_rewards;
};
struct RawUnlockLayoutConfig {
    std::string type;
    int goal_image_file_id = 0;
    std::string goal_title_alias, goal_description_alias, stage_alias, stage_reward_alias;
    int background_image_file_id = 0;
    std::string stage_reward_description_alias, goal_hint_description_alias, completed_view_title_alias,
        completed_view_description_alias;
    std::vector<IRawCommentatorData> commentators;
    std::optional<ProgressConfig> progress_config;
};
struct RawUnlockConfig {
    std::string type;
    int character_id = 0;
    // A config can exist without a layout, so both unlock_config and layout need a check before
    // the texts are read.
    std::optional<RawUnlockLayoutConfig> layout;
};
struct RawQuestUnlockerAttributes : RawSingleStateAttributes {
    int start_quest_id = 0;
    std::optional<RawUnlockConfig> unlock_config;
    std::vector<StateProgress> quest_progress_states;
};

// Sets of quests.
struct RawQuestSetUI {
    std::string type, share_title;
    int chest_file_id = 0, decor_file_id = 0, top_bgr_file_id = 0, bonus_image_file_id = 0, progress_fill_file_id = 0;
    std::string share_description_alias, start_description_alias, expired_timer_description_alias,
        progress_delimiter_texture_name, item_bgr_texture_name;
    int item_complete_layout_file_id = 0, item_fail_layout_file_id = 0, background_image_file_id = 0;
    std::string active_timer_description_alias, finish_description_alias, cooldown_description_alias;
    int default_milestone_box_file_id = 0;
    std::string milestones_hint_alias;
};
// Common part of the plain quest set and the phase quest set; a member added here reaches both.
struct RawBaseQuestSetAttributes : RawObjectAttributes {
    int state_busy_id = 0, state_idle_id = 0;
    std::optional<int> cooldown, time;
    std::vector<IRawCommentatorData> commentators;
    std::optional<RawQuestSetUI> ui;
};
struct RawQuestSetAttributes : RawBaseQuestSetAttributes {
    std::optional<int> max_quests, min_quests;
    std::vector<int> random_resource_ids;
};
struct RawPhaseMilestoneData {
    int amount = 0;
    std::vector<Cost> rewards;
    int state_id = 0;
    // Empty when the milestone names no box of its own. The default_milestone_box_file_id of the
    // ui is a separate value and is not filled in here.
    std::optional<int> box_file_id;
};
struct RawPhaseQuestSetMilestone : RawPhaseMilestoneData {
    // Added to the inherited state_id; a copy into a RawPhaseMilestoneData would cut it off.
    int state_busy_id = 0;
};
struct RawPhaseQuestSetAttributes : RawBaseQuestSetAttributes {
    std::optional<int> generations_count;
    int milestone_resource_id = 0;
    std::vector<RawPhaseQuestSetMilestone> milestones;
};

// How the object of a wave set looks from these points on.
struct RawMilestoneProgressState {
    int points = 0, state_id = 0;
};
struct RawQuestWaveSetObjectAttributes : RawSingleStateAttributes {
    // With entries at 0 and 100 points, a score of 50 still falls under the first. The vector
    // itself does not keep the entries sorted by points.
    std::vector<RawMilestoneProgressState> milestone_progress_state;
};

// A map of quest chains, opened phase by phase.
struct RawProlongConfig {
    // The struct has the same shape as RawProlongPlanData in Plans.h, yet the two are distinct
    // types and do not convert into each other.
    int time = 0;
    std::vector<Cost> costs;
};
struct RawQuestChainData {
    int index = 0;
    std::optional<int> start_quest_id;
    std::string arrow_color;
    std::optional<int> background_file_id;
    std::string name, description;
    std::optional<int> icon_file_id, reward_icon_file_id;
    std::optional<RawPosition> reward_icon_position;
    std::vector<Cost> rewards;
    int state_id = 0, failed_state_id = 0;
};
struct RawQuestPhaseData {
    int index = 0, time = 0, prolong_enabled_time = 0;
    std::vector<RawProlongConfig> prolong_config;
    int reactivate_time = 0;
    std::vector<Cost> reactivate_costs;
    int randomize_quest_chain = 0, state_id = 0, failed_state_id = 0, background_file_id = 0;
    // Each chain carries its own state_id and failed_state_id beside those of the phase.
    std::vector<RawQuestChainData> quest_chains;
    std::string name, short_description, start_state_description, start_state_short_description,
        complete_state_description, complete_state_short_description;
    std::string reactivate_description;
};
struct RawQuestMapObjectAttributes : RawObjectAttributes {
    int cyclical = 0;
    std::optional<int> finished_state_id, finished_state_image_file_id;
    std::string finished_state_text_alias;
    std::vector<RawQuestPhaseData> quest_phases;
    int save_passed_chains = 0;
    // Unset and 0 are kept apart, unlike in the plain ints cyclical and save_passed_chains.
    std::optional<int> show_stage_progress;
    std::string stage_alias, quests_background_texture;
};
