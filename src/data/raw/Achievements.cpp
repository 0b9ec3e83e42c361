/*
 * Lists the fields of RawAchievement for the RECORD macro.
 */
#include "data/raw/Achievements.h"
#include "engine/records/Record.h"

RECORD(RawAchievement, id, alias, index, start_quest_id, icon_file_id, background_file_id, event_id, attributes,
       episode_id)
