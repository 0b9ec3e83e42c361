#include "data/raw/LocationEntourage.h"
#include "engine/Record.h"

RECORD(IRawLocationEntourageData, id)
