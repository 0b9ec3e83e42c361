/*
 * Names the members of research stages, unlocked entities, researches and groups; a member missing
 * from its list is not part of the record.
 */
#include "data/raw/Researches.h"
#include "engine/records/Record.h"

RECORD(RawStageData, time, costs, index, worker_count)
RECORD(RawResearchUnlockedEntities, ware_ids, outfit_ids, plan_ids)
RECORD(RawResearchData, id, alias, resource_id, object_id, stages, group_id, title, type, unlocked_entities,
       image_file_id, index)
RECORD(RawResearchGroupData, id, alias, rewards, object_id, index)
