#include "data/raw/RandomSets.h"
#include "engine/Record.h"

RECORD(RawRandomSet, id)
