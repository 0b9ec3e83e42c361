/*
 * Lists the members of a local rating, its reward ranges and its interface settings, with the
 * nested records ahead of the rating that holds them.
 */
#include "data/raw/LocalRatings.h"
#include "engine/records/Record.h"

RECORD(RawLocalRatingRewardConfig, from, to, costs, name)
RECORD(RawLocalRatingUIConfig, name, qualification_progress_bar_config, rating_icon_file_id, reward_block_file_id,
       button_icon_file_id)
RECORD(RawLocalRatingData, id, start_time, end_time, goal_quest_id, unlock_complete_quest_id, reward_config,
       group_limit, ui_config, level, event_id)
