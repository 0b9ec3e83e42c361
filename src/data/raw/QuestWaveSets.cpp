/*
 * Names the members of waves, milestones and the ui part, then those of the wave set that holds
 * them; a new header field needs its name here too.
 */
#include "data/raw/QuestWaveSets.h"
#include "engine/records/Record.h"

RECORD(RawQuestWaveSetWaveData, index, quest_ids)
RECORD(RawQuestWaveSetMilestoneData, points, rewards, premium_rewards, premium_rewards_unique)
RECORD(RawQuestWaveSetUiData, buy_premium_pass_remind_start_level, buy_premium_pass_remind_level_delta,
       final_reward_description_alias)
RECORD(RawQuestWaveSetData, id, alias, duration, wave_duration, point_resource_id, premium_pass_resource_id, object_id,
       waves, milestones, inbox_reward_caption_alias, inbox_reward_message_alias, final_reward, ui)
