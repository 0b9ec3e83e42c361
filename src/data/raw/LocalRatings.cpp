#include "data/raw/LocalRatings.h"
#include "engine/Record.h"

RECORD(RawLocalRatingData, id)
