#pragma once

struct RawDailyBonusData {
    int id = 0;
};
