#include "data/raw/PiggyBanks.h"
#include "engine/Record.h"

RECORD(RawPiggyBankData, id)
