#include "data/raw/Episodes.h"
#include "engine/Record.h"

RECORD(RawEpisodeCategoryData, id)
RECORD(RawEpisodeData, id)
