#include "data/raw/WindowConfigs.h"
#include "engine/Record.h"

RECORD(RawWindowConfigData, id)
