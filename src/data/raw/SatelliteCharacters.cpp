/*
 * Names the members of walking characters; the state variant adds count to its base.
 */
#include "data/raw/SatelliteCharacters.h"
#include "engine/records/Record.h"

RECORD(MoveAreaParam, x, y, width, height)
RECORD(RawSatelliteCharacterParams, x, y, character_id, move_distance, event_id, move_area)
DERIVED_RECORD(RawStateCharacterParams, RawSatelliteCharacterParams, count)
