#include "data/raw/Events.h"
#include "engine/Record.h"

RECORD(RawEventData, id)
