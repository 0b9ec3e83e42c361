#include "data/raw/CollectionOrders.h"
#include "engine/Record.h"

RECORD(COClientLevelData, id)
RECORD(COGuestBoosterData, id)
