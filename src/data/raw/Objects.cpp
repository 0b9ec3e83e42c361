#include "data/raw/Objects.h"
#include "engine/Record.h"

RECORD(RawObjectData, id)
