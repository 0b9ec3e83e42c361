#include "data/raw/QuestConditions.h"
#include "engine/Record.h"

RECORD(RawQuestCondition, id)
