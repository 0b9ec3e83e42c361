#include "data/raw/QuestWaveSets.h"
#include "engine/Record.h"

RECORD(RawQuestWaveSetData, id)
