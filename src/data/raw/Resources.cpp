#include "data/raw/Resources.h"
#include "engine/Record.h"

RECORD(RawBaseResourceData, id)
