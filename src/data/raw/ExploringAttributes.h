/*
 * Attribute records for objects that the player explores, in a plain, an iterated and a target
 * form. RawExploringAttributes holds the shared looks, costs and rewards; the other two derive
 * from it and add what their kind needs.
 */
#pragma once
#include <vector>
#include "data/economy/Cost.h"
#include "data/raw/ObjectAttributes.h"
#include "data/raw/Plans.h"

// Derives straight from RawObjectAttributes and not from RawBaseObjectAttributes, so it has no
// icon_file_id and declares its own bubble_offset_y.
struct RawExploringAttributes : RawObjectAttributes {
    std::optional<int> state_idle_id, state_busy_id, state_full_id;
    std::vector<Cost> start_costs, usage_costs;
    std::vector<RawExploringRandomCost> rewards;
    std::optional<int> cycle, capacity;
    std::string action, animation;
    std::optional<int> file_id, close_state_file_id, open_state_file_id;
    std::optional<RawWorkersConfigData> workers_config;
    float bubble_offset_y = 0;
};

// How the counter of an object's searches looks.
struct IIteratedCounter {
    int footer_id = 0, active_animation_id = 0, inactive_animation_id = 0, active_head_id = 0, inactive_head_id = 0,
        body_part_id = 0;
    float body_offset_x = 0, body_offset_y = 0, active_animation_offset_x = 0, active_animation_offset_y = 0;
    float inactive_animation_offset_x = 0, inactive_animation_offset_y = 0, text_offset_x = 0;
    std::string active_state_hint_alias, broken_state_hint_alias;
};

struct RawIteratedExploringAttributes : RawExploringAttributes {
    // Both prices are plain Cost members, so they exist in each record even if the data names no
    // price.
    Cost change_repair_costs_price, change_costs_price;
    std::optional<int> state_broken_id, state_broken_under_construction_id, iteration_count;
    std::optional<IIteratedCounter> counter_data;
    std::optional<int> repair_worker_count, repair_time;
    std::string repair_alias, preview_busy_description_alias, preview_description_alias, preview_busy_title_alias,
        preview_title_alias;
    std::optional<int> change_costs_disabled;
    // Separate from the inherited workers_config, so that workers at a broken object can be set up
    // differently from those at a working one.
    std::optional<RawWorkersConfigData> broken_state_workers_config;
    std::vector<IActionPointDataObject> broken_state_action_points;
};

struct RawTargetExploringAttributes : RawExploringAttributes {
    // The iterated record has a member of the same name, but the two structs are siblings: code
    // for both kinds has to ask by name.
    Cost change_costs_price;
};
