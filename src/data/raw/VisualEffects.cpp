#include "data/raw/VisualEffects.h"
#include "engine/Record.h"

RECORD(RawVisualEffectData, id)
