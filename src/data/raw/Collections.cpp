#include "data/raw/Collections.h"
#include "engine/Record.h"

RECORD(RawCollection, id)
