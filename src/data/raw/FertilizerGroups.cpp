/*
 * Lists the members of a fertilizer group for the record code.
 */
#include "data/raw/FertilizerGroups.h"
#include "engine/records/Record.h"

RECORD(RawFertilizerGroup, id, alias, resource_ids, fertilizer_type)
