#pragma once

struct RawPiggyBankData {
    int id = 0;
};
