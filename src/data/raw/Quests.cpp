#include "data/raw/Quests.h"
#include "engine/Record.h"

RECORD(RawQuestData, id)
