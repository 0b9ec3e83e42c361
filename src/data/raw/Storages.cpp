#include "data/raw/Storages.h"
#include "engine/Record.h"

RECORD(RawStorageData, id)
