#include "data/raw/SpawnObjects.h"
#include "engine/Record.h"

RECORD(RawSpawnObject, id, object_id, area_ids)
