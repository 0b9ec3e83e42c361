/*
 * Lists the fields of RawCollection for the RECORD macro.
 */
#include "data/raw/Collections.h"
#include "engine/records/Record.h"

RECORD(RawCollection, id, alias, resource_id, delta, index, ingredients, rewards, enabled, event_id, episode_id,
       season_id)
