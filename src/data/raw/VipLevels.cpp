#include "data/raw/VipLevels.h"
#include "engine/Record.h"

RECORD(RawVipLevel, id)
