#include "data/raw/Achievements.h"
#include "engine/Record.h"

RECORD(RawAchievement, id)
