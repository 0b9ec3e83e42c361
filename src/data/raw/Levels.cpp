#include "data/raw/Levels.h"
#include "engine/Record.h"

RECORD(RawLevel, id, experience, show_rate_app)
