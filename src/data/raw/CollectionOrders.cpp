/*
 * Lists the fields of both collection order records for RECORD.
 */
#include "data/raw/CollectionOrders.h"
#include "engine/records/Record.h"

RECORD(COClientLevelData, character_group_id, level, points, costs)
RECORD(COGuestBoosterData, object_id, costs, limit, level, required_quest_ids)
