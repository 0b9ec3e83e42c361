#pragma once
#include "data/raw/PiggyBanks.h"
#include "engine/core/Object.h"

// A bank that fills while the player plays and can then be bought.
class PiggyBankData : public Object, public RawPiggyBankData {
public:
    explicit PiggyBankData(const RawPiggyBankData& raw) : RawPiggyBankData(raw) {}
};
