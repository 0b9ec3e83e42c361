#include "data/raw/Layers.h"
#include "engine/Record.h"

RECORD(RawObjectLayer, id)
