#include "data/raw/Wares.h"
#include "engine/records/Record.h"

RECORD(RawWareLevelLimit, costs, level, limit, old_price)
RECORD(RawWareAttribute, object_id, character_id, temporary_worker_cycle, resource_costs, location_id, collect_type,
       harvest_count_alias)
RECORD(RawWareData, id, event_id, episode_id, season_id, season_stage_index, character_id, type, description_alias,
       action_alias, alias, categories, vip_level, level_limits, index, file_id, place_mode, enabled, cursor,
       attributes, required_quest_ids, research_id, tags, level_up_disabled)
