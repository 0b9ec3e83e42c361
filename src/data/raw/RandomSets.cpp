#include "data/raw/RandomSets.h"
#include "engine/Record.h"

RECORD(RawRandomSetChoice, max, min, chance, resource_id)
RECORD(RawRandomSet, id, choices, comment)
