#include "data/raw/Plans.h"
#include "engine/Record.h"

RECORD(RawPlanData, id)
