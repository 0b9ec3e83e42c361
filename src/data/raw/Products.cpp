#include "data/raw/Products.h"
#include "engine/Record.h"

RECORD(RawProduct, id)
