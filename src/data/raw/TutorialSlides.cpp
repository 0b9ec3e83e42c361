#include "data/raw/TutorialSlides.h"
#include "engine/records/Record.h"

RECORD(RawTutorialDecorationData, x, y, type, file_id)
RECORD(RawTutorialSlideData, id, image_file_id, decoration, top_description, bottom_description, tags)
