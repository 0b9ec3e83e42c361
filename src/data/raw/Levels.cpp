/*
 * Lists the members of a player level for the record code.
 */
#include "data/raw/Levels.h"
#include "engine/records/Record.h"

RECORD(RawLevel, id, experience, show_rate_app)
