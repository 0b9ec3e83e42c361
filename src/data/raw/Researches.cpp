#include "data/raw/Researches.h"
#include "engine/Record.h"

RECORD(RawResearchData, id)
RECORD(RawResearchGroupData, id)
