/*
 * Lists the members of a quest, of its actions and of the characters placed by them for the record
 * macro.
 */
#include "data/raw/Quests.h"
#include "engine/records/Record.h"

RECORD(RawCharacterQuestActionData, character_id, x, y, description)
RECORD(RawQuestActionData, characters)
RECORD(RawQuestData, alias, description_alias, difficulty, enabled, end_time, event_id, episode_id, season_id, hidden,
       icon_file_id, id, object_id, level, parent_id, quest_actions, rewards, sort_major_index, sort_minor_index, type,
       character_id, location_id, position)
