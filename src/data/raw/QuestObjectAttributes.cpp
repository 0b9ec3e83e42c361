/*
 * Names the members of four families of quest objects to the record macros: unlockers, quest sets,
 * wave sets and quest maps. Within a family the small records come before the ones that hold them.
 * DERIVED_RECORD also takes the base and then lists what the derived struct adds: the phase
 * milestone lists state_busy_id, while amount, rewards, state_id and box_file_id stand in the
 * entry of RawPhaseMilestoneData. Members are not found by themselves, so a field added in the
 * header has to be added to its list as well.
 */
#include "data/raw/QuestObjectAttributes.h"

// The entries lead up to the unlocker step by step: RawStageRewardData goes into ProgressConfig,
// that into RawUnlockLayoutConfig, and that into RawUnlockConfig. StateProgress is held by the
// unlocker directly.
RECORD(StateProgress, quest_id, state_id)
RECORD(RawStageRewardData, stage, complete_icon_file_id, active_icon_file_id, hint_alias)
RECORD(ProgressConfig, progress_fill_file_id, progress_glow_file_id, progress_reward_file_id,
       progress_background_file_id, delimiter_texture, stage_rewards)
RECORD(RawUnlockLayoutConfig, type, goal_image_file_id, goal_title_alias, goal_description_alias, stage_alias,
       stage_reward_alias, background_image_file_id, stage_reward_description_alias, goal_hint_description_alias,
       completed_view_title_alias, completed_view_description_alias, commentators, progress_config)
RECORD(RawUnlockConfig, type, character_id, layout)
DERIVED_RECORD(RawQuestUnlockerAttributes, RawSingleStateAttributes, start_quest_id, unlock_config,
               quest_progress_states)

RECORD(RawQuestSetUI, type, share_title, chest_file_id, decor_file_id, top_bgr_file_id, bonus_image_file_id,
       progress_fill_file_id, share_description_alias, start_description_alias, expired_timer_description_alias,
       progress_delimiter_texture_name, item_bgr_texture_name, item_complete_layout_file_id, item_fail_layout_file_id,
       background_image_file_id, active_timer_description_alias, finish_description_alias, cooldown_description_alias,
       default_milestone_box_file_id, milestones_hint_alias)
RECORD(RawBaseQuestSetAttributes, state_busy_id, state_idle_id, cooldown, time, commentators, ui)
DERIVED_RECORD(RawQuestSetAttributes, RawBaseQuestSetAttributes, max_quests, min_quests, random_resource_ids)
RECORD(RawPhaseMilestoneData, amount, rewards, state_id, box_file_id)
DERIVED_RECORD(RawPhaseQuestSetMilestone, RawPhaseMilestoneData, state_busy_id)
DERIVED_RECORD(RawPhaseQuestSetAttributes, RawBaseQuestSetAttributes, generations_count, milestone_resource_id,
               milestones)

RECORD(RawMilestoneProgressState, points, state_id)
DERIVED_RECORD(RawQuestWaveSetObjectAttributes, RawSingleStateAttributes, milestone_progress_state)

RECORD(RawProlongConfig, time, costs)
RECORD(RawQuestChainData, index, start_quest_id, arrow_color, background_file_id, name, description, icon_file_id,
       reward_icon_file_id, reward_icon_position, rewards, state_id, failed_state_id)
RECORD(RawQuestPhaseData, index, time, prolong_enabled_time, prolong_config, reactivate_time, reactivate_costs,
       randomize_quest_chain, state_id, failed_state_id, background_file_id, quest_chains, name, short_description,
       start_state_description, start_state_short_description, complete_state_description,
       complete_state_short_description, reactivate_description)
RECORD(RawQuestMapObjectAttributes, cyclical, finished_state_id, finished_state_image_file_id,
       finished_state_text_alias, quest_phases, save_passed_chains, show_stage_progress, stage_alias,
       quests_background_texture)
