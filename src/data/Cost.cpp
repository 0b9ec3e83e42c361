/*
 * Lists the fields of the cost records, the derived one adding three to its base's.
 */
#include "data/Cost.h"
#include "engine/Record.h"

RECORD(Cost, resource_id, delta)
RECORD(RawRandomCostData, resource_id, delta, probability)
DERIVED_RECORD(RawExploringRandomCost, RawRandomCostData, targetable, target_delta, target_probability)
