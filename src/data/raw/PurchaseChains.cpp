#include "data/raw/PurchaseChains.h"
#include "engine/Record.h"

RECORD(RawPurchaseChainData, id)
