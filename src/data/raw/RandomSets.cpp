/*
 * Names the members of a random set and its choices.
 */
#include "data/raw/RandomSets.h"
#include "engine/records/Record.h"

RECORD(RawRandomSetChoice, max, min, chance, resource_id)
RECORD(RawRandomSet, id, choices, comment)
