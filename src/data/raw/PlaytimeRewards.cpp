/*
 * Lists the members of the playtime reward records, inner ones first; a field left out here stays
 * unknown to its record.
 */
#include "data/raw/PlaytimeRewards.h"
#include "engine/records/Record.h"

RECORD(RawPlaytimeRewardMilestoneData, reward, playtime)
RECORD(RawRewardScaleData, index, milestones)
RECORD(RawPlaytimeRewardUiData, background_image_file_id)
RECORD(RawPlaytimeRewardData, id, level, cycle_time, iteration_count, reward_scales, inbox_reward_caption_alias,
       inbox_reward_message_alias, ui)
