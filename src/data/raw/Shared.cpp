/*
 * Names the members of the small shared records to the record macro.
 */
#include "data/raw/Shared.h"
#include "engine/records/Record.h"

RECORD(RawPoint, x, y)
RECORD(RawPosition, x, y)
RECORD(RawFrameRect, x, y, w, h)
RECORD(RawSound, file_ids, delay)
