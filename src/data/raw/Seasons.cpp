/*
 * Names id, the single member of both season records.
 */
#include "data/raw/Seasons.h"
#include "engine/Record.h"

RECORD(RawSeasonLevelData, id)
RECORD(RawSeasonData, id)
