#include "data/raw/TutorialSlides.h"
#include "engine/Record.h"

RECORD(RawTutorialSlideData, id)
