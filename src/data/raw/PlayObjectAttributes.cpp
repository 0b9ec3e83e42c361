/*
 * Names the members of the wheel, cinema and chip game structs to the record macros. A macro sees
 * just the names it is given, so a field added to a struct takes no part here until it is listed
 * too. The DERIVED_RECORD lines name the base as well.
 */
#include "data/raw/PlayObjectAttributes.h"

// Lists type alone, the one member that the wheel reward adds to Cost.
DERIVED_RECORD(RawFortuneWheelReward, Cost, type)
RECORD(RawFortuneWheelAttributesUi, win_icon, respin_icon_id, bg_image_id, arrow_image_id, wheel_image_id,
       center_image_id)
RECORD(RawFortuneWheelAttributes, state_idle_id, state_busy_id, rewards, jackpot, cycle_time, spin_costs, extra_rewards,
       ui)

RECORD(RawCinemaRewardsSet, delta, index, resource_id)
RECORD(RawCinemaExtraReward, index, delta, resource_id)
RECORD(RawCinemaRewards, delta, index, resource_id, level_multiplier, base_player_level, rewards_set)
DERIVED_RECORD(RawCinemaObjectAttributes, RawSingleStateAttributes, rewards, extra_reward, close_state_file_id,
               open_state_file_id, ads_time, cycle_time, state_ads_available_id)

RECORD(RawChipSet, set_id, resource_ids)
RECORD(RawMergeMiniGameLayoutConfig, open_deck_image_file_id, close_deck_image_file_id, main_reward_image_file_id,
       bubble_ready_image_file_id, bubble_wait_image_file_id, deck_animation_file_id, bubble_wait_image_name,
       bubble_ready_image_name)
DERIVED_RECORD(RawMergeMiniGameAttributes, RawSingleStateAttributes, chip_sets, rewards, layout_config)
