/*
 * Lists the fields of a daily bonus for RECORD.
 */
#include "data/raw/DailyBonuses.h"
#include "engine/records/Record.h"

RECORD(RawDailyBonusData, day, resource_id, delta)
