#include "data/raw/Atlases.h"
#include "engine/Record.h"

RECORD(AtlasData, id)
