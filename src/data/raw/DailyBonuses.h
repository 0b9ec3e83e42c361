/*
 * Plain data for one day's bonus, all zero until filled.
 */
#pragma once

struct RawDailyBonusData {
    int day = 0, resource_id = 0, delta = 0;
};
