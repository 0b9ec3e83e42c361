#include "data/raw/Modifiers.h"
#include "engine/Record.h"

RECORD(RawModifierData, id)
