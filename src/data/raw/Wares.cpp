#include "data/raw/Wares.h"
#include "engine/Record.h"

RECORD(RawWareData, id)
