/*
 * Lists the fields of the raw cost structs for the record macros.
 */
#include "data/economy/Cost.h"
#include "engine/records/Record.h"

RECORD(Cost, resource_id, delta)
RECORD(RawRandomCostData, resource_id, delta, probability)
DERIVED_RECORD(RawExploringRandomCost, RawRandomCostData, targetable, target_delta, target_probability)
