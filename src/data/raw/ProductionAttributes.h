/*
 * Describes objects that produce things. The factory, the local worker and the queue factory
 * extend the farm attributes and so share its usage costs, its busy, full and idle states and its
 * commentators. The generator and the research center stand apart, with states of their own. A
 * change to a farm member therefore reaches three more structs.
 */
#pragma once
#include <vector>
#include "data/economy/Cost.h"
#include "data/raw/Commentators.h"
#include "data/raw/ObjectAttributes.h"
#include "data/raw/Plans.h"

struct RawRechargeConfig {
    std::string action_alias;
    int worker_count = 0, recharge_time = 0, state_ready_to_recharge = 0, state_cycle_recharge_busy = 0;
    std::vector<IActionPointDataObject> action_points;
    std::optional<int> full_after_unlock, background_image_file_id;
};

struct RawGeneratorAttributes : RawBaseObjectAttributes {
    std::optional<int> capacity;
    std::string animation;
    std::vector<Cost> costs, start_costs;
    std::string start_cycle_state_alias;
    std::optional<int> resource_id, delta, cycle_time, cycle_count;
    std::optional<int> full_state_id, empty_state_id, intermediate_state_id, state_ready_to_start_cycle;
    std::string fertilizer_group_id;
    std::optional<int> social_bonus_chance;
    /* Whether recharge is configured shows here and not in the ints of the config, which start at
       zero either way. */
    std::optional<RawRechargeConfig> recharge_config;
    std::optional<int> full_after_last_buildup;
    int need_show_bubble = 0, show_bubble_max_icon = 0;
};

struct RawFarmObjectAttributes : RawBaseObjectAttributes {
    std::string action, animation;
    std::optional<int> cycle_count;
    std::vector<Cost> usage_costs;
    std::optional<int> state_busy_id, state_full_id, state_idle_id;
    std::vector<IRawCommentatorData> commentators;
    std::optional<int> commentators_change_target_count, use_feed_menu;
};

struct RawFactoryObjectAttributes : RawFarmObjectAttributes {
    std::optional<int> capacity;
    std::optional<float> plan_ratio;
    /* Declared again in the local worker and the queue factory and not in the farm base, so code
       that holds a farm reference cannot reach it without a cast. */
    std::optional<RawWorkersConfigData> workers_config;
};

struct RawLocalWorkerObjectAttributes : RawFarmObjectAttributes {
    int character_id = 0;
    std::optional<RawWorkersConfigData> workers_config;
    int character_status_board_file_id = 0;
};

struct RawQueueFactoryAttributes : RawFarmObjectAttributes {
    int state_result_id = 0, state_result_busy_id = 0, character_count = 0;
    /* An inner list can be empty: {{a, b}, {}} has two entries, the second without costs. */
    std::vector<std::vector<Cost>> slot_costs;
    std::vector<int> plan_ids;
    std::optional<RawWorkersConfigData> workers_config;
    int locked_slot_image_id = 0, discarded_queue = 0;
    std::optional<int> interface_zoom, zoom_offset_x, zoom_offset_y;
};

struct RawResearchCenterObjectAttributes : RawObjectAttributes {
    /* These states start at 0, unlike the farm's optional ones, so a missing value reads as 0. */
    int state_full_stage_id = 0, state_full_complete_id = 0, state_busy_id = 0, state_idle_id = 0;
    std::string action_alias, use_state_alias;
    std::vector<IRawCommentatorData> commentators;
    std::optional<RawWorkersConfigData> workers_config;
};
