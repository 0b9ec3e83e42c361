/*
 * Names the id, object_id and area_ids members of RawSpawnObject.
 */
#include "data/raw/SpawnObjects.h"
#include "engine/records/Record.h"

RECORD(RawSpawnObject, id, object_id, area_ids)
