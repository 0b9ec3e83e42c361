/*
 * Lists the members of the entourage records: the timed configuration with its animations, and the
 * entourage itself with its path. The header declares them in the same order.
 */
#include "data/raw/LocationEntourage.h"
#include "engine/records/Record.h"

RECORD(IRawLocationEntourageAnimationConfig, start_time, spawn_min_time, spawn_max_time, repeat, location_entourage_ids)
RECORD(IRawLocationEntourageConfig, total_time, index, animations)
RECORD(IRawLocationEntouragePathPoint, x, y, delay, duration, flipped, use_inverse_state)
RECORD(IRawLocationEntouragePath, points, type, duration, delay)
RECORD(IRawLocationEntourageData, id, location_id, type, entity_ids, path)
