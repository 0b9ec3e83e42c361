#include "data/raw/EventMilestones.h"
#include "engine/Record.h"

RECORD(IRawEventMilestoneData, id)
