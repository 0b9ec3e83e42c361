#include "data/raw/PlaytimeRewards.h"
#include "engine/Record.h"

RECORD(RawPlaytimeRewardData, id)
