#include "data/raw/DailyBonuses.h"
#include "engine/Record.h"

RECORD(RawDailyBonusData, day, resource_id, delta)
