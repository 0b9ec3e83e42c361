/*
 * Lists the members of the attribute records that different kinds of objects carry, and lets
 * callers work on such a record through the common base. A record points to the table of its
 * members, and Get, Has and Merge go through that table by name, so a caller need not know the
 * concrete struct. Start supplies the address of the whole object that goes with the table. The
 * pointer is null in a fresh record, so it must be set before these three methods run.
 */
#include "data/raw/ObjectAttributes.h"
#include "data/raw/ExploringAttributes.h"
#include "data/raw/MapObjectAttributes.h"
#include "data/raw/OrderboardAttributes.h"
#include "data/raw/ProductionAttributes.h"

// RawObjectAttributes has no list of its own, so its table and given marks cannot be asked for by
// name. Records derived straight from it, such as RawDwellingObjectAttributes, therefore use plain
// RECORD, while those further down use DERIVED_RECORD and name their parent, which has to be the
// parent in the struct. RawQueueFactoryAttributes, for example, takes usage_costs from
// RawFarmObjectAttributes, which in turn takes icon_file_id from RawBaseObjectAttributes. Parents
// are listed ahead of the records that name them.
RECORD(IActionPointDataObject, x, y, flip, animation, required)
RECORD(RawCommentsData, duration, text_alias)
RECORD(IRawCommentatorData, comments, image_file_id, name_alias)

RECORD(RawBaseObjectAttributes, icon_file_id, can_be_placed_on_flat_decorations, bubble_offset_y)
DERIVED_RECORD(RawSingleStateAttributes, RawBaseObjectAttributes, state_id)
DERIVED_RECORD(RawComingSoonAttributes, RawSingleStateAttributes, description_alias, image_file_id)
RECORD(RawInteractionConfigData, header, message, image_file_id, type, window_type)
DERIVED_RECORD(RawDecorationAttributes, RawSingleStateAttributes, hint_message_alias, support_decorations_above,
               interaction)
DERIVED_RECORD(RawEntourageObjectAttributes, RawSingleStateAttributes, state_inverse_id, add_above_objects)
DERIVED_RECORD(RawPlaceLockerAttributes, RawSingleStateAttributes, cursor_texture_name, action)
RECORD(RawStockStateData, amount, state_id)
DERIVED_RECORD(RawStockAttributes, RawSingleStateAttributes, resource_id, delta, need_hint, use_extract_animation,
               visual_effect_id, animation, stock_visual_states, costs, is_object_gift)
RECORD(RawDwellingObjectAttributes, bonus, capacity, town_hall_bonus, state_inhabited_id, state_uninhabited_id,
       icon_file_id, fake_work)
RECORD(RawGroupHallAttributes, state_id)
RECORD(RawStateDecoratorData, index, alias, preview_image_file_id, level, unlock_costs, sort_index, state_id)
DERIVED_RECORD(RawLayerDecoratorData, RawStateDecoratorData, layer_ids)
RECORD(RawCustomDecorationAttributes, states, layers, default_state_index, default_layer_index, hint_alias)
RECORD(RawStockDestroyerAttributes, idle_state_id, active_state_id, trigger_layer, size, time, start_costs, animation,
       effect_quality, count)
RECORD(RawPetHouseObjectAttributes, character_id, state_idle_id, state_hungry_id, description_alias)
DERIVED_RECORD(RawAreaUnlockObjectAttributes, RawBaseObjectAttributes, level, costs, area_id, state_id,
               description_alias, required_quest_ids, unlock_button_description, build_button_description)
DERIVED_RECORD(RawCharacterUnlockObjectAttributes, RawBaseObjectAttributes, costs, level, state_id, character_id,
               description_alias, required_quest_ids, unlock_button_description, build_button_description,
               temporary_worker_cycle)
DERIVED_RECORD(RawCOBungalowAttributes, RawSingleStateAttributes, reception_object_id)
RECORD(RawAreaLockAttributes, state_id, area_buildup_states)
RECORD(RawPhaseAreaUnlock, state_id, usage_cost, reward_cost)
DERIVED_RECORD(RawPhaseAreaUnlockObjectAttributes, RawBaseObjectAttributes, area_id, phases, animation_state_alias,
               required_quest_ids)

RECORD(RawRechargeConfig, action_alias, worker_count, recharge_time, state_ready_to_recharge, state_cycle_recharge_busy,
       action_points, full_after_unlock, background_image_file_id)
DERIVED_RECORD(RawGeneratorAttributes, RawBaseObjectAttributes, capacity, animation, costs, start_costs,
               start_cycle_state_alias, resource_id, delta, cycle_time, cycle_count, full_state_id, empty_state_id,
               intermediate_state_id, state_ready_to_start_cycle, fertilizer_group_id, social_bonus_chance,
               recharge_config, full_after_last_buildup, need_show_bubble, show_bubble_max_icon)
DERIVED_RECORD(RawFarmObjectAttributes, RawBaseObjectAttributes, action, animation, cycle_count, usage_costs,
               state_busy_id, state_full_id, state_idle_id, commentators, commentators_change_target_count,
               use_feed_menu)
DERIVED_RECORD(RawFactoryObjectAttributes, RawFarmObjectAttributes, capacity, plan_ratio, workers_config)
DERIVED_RECORD(RawLocalWorkerObjectAttributes, RawFarmObjectAttributes, character_id, workers_config,
               character_status_board_file_id)
DERIVED_RECORD(RawQueueFactoryAttributes, RawFarmObjectAttributes, state_result_id, state_result_busy_id,
               character_count, slot_costs, plan_ids, workers_config, locked_slot_image_id, discarded_queue,
               interface_zoom, zoom_offset_x, zoom_offset_y)
RECORD(RawResearchCenterObjectAttributes, state_full_stage_id, state_full_complete_id, state_busy_id, state_idle_id,
       action_alias, use_state_alias, commentators, workers_config)

RECORD(RawExploringAttributes, state_idle_id, state_busy_id, state_full_id, start_costs, usage_costs, rewards, cycle,
       capacity, action, animation, file_id, close_state_file_id, open_state_file_id, workers_config, bubble_offset_y)
RECORD(IIteratedCounter, footer_id, active_animation_id, inactive_animation_id, active_head_id, inactive_head_id,
       body_part_id, body_offset_x, body_offset_y, active_animation_offset_x, active_animation_offset_y,
       inactive_animation_offset_x, inactive_animation_offset_y, text_offset_x, active_state_hint_alias,
       broken_state_hint_alias)
DERIVED_RECORD(RawIteratedExploringAttributes, RawExploringAttributes, change_repair_costs_price, change_costs_price,
               state_broken_id, state_broken_under_construction_id, iteration_count, counter_data, repair_worker_count,
               repair_time, repair_alias, preview_busy_description_alias, preview_description_alias,
               preview_busy_title_alias, preview_title_alias, change_costs_disabled, broken_state_workers_config,
               broken_state_action_points)
DERIVED_RECORD(RawTargetExploringAttributes, RawExploringAttributes, change_costs_price)

RECORD(RawFakeGoalData, type, character_id, points)
RECORD(RawFakeCharacterGoalsConfigData, goal_limit, object_source_point, goals)
RECORD(RawBaseOrderboarbAttributesLayout, type, image_file_id, letter_text_alias, letter_signature_alias, display_text,
       progress_bar_file_id, default_milestone_box_file_id, background_file_id, amount_bg_color, text_board_title_alias,
       text_board_title_complete_state_alias, text_board_description_alias, text_board_description_complete_state_alias,
       progress_title_alias, milestones_hint_alias)
RECORD(RawBaseOrderboarbAttributes, idle_state_id, slot_count, cooldown_cancel, cooldown_complete, reward_resource_id,
       rare_reward_resource_id, complete_slot_randoms, rare_color, fake_character_goals, layout, reward_holder_file_id,
       commentators)
DERIVED_RECORD(RawOrderboardAttributes, RawBaseOrderboarbAttributes, busy_state_id, bonus_order_count, bonus_rewards)

static void* Start(const RawObjectAttributes* record) { return const_cast<void*>(dynamic_cast<const void*>(record)); }

// Start casts to void with dynamic_cast, which yields the address of the most derived object, the
// one the table describes, and not just of the base part. The cast needs a polymorphic type, which
// the virtual destructor provides. Start also drops const, so that this const method and Merge can
// share it.
Value RawObjectAttributes::Get(std::string_view name) const { return GetMember(*table, Start(this), name); }

// Tells whether this kind of record knows the member at all. The values are not looked at: a
// RawStockAttributes with an empty delta still answers true for that name.
bool RawObjectAttributes::Has(std::string_view name) const {
    // A local variable, so one lookup leaves nothing behind for the next and the method can stay
    // const.
    size_t guess = 0;
    return table->Find(name, guess);
}

// Call it from the earliest stage to the latest, as a later value replaces the one held. With a
// state_id of 5, a stage that gives 8 leaves 8, and a stage that gives none leaves 5. A plain
// number has no empty form: a bubble_offset_y of 12 becomes 0 after a stage that does not mention
// it.
void RawObjectAttributes::Merge(RawObjectAttributes& stage) {
    // Equal table pointers mean that both records are of the same struct, so one table fits both
    // addresses. For different kinds nothing is taken and the caller is not told. The stage's
    // given marks go along because a default value in a member looks the same as one read from the
    // data.
    if (table == stage.table) TakeMembers(*table, Start(this), Start(&stage), stage.given);
}
