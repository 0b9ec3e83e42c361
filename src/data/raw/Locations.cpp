#include "data/raw/Locations.h"
#include "engine/Record.h"

RECORD(RawLocation, id)
