/*
 * Holds the reward of one bonus day; the constructor copies the resource's id and leaves the
 * reference itself for later.
 */
#pragma once
#include "data/raw/DailyBonuses.h"
#include "engine/core/Object.h"

class AbstractResourceData;

class DailyBonusDayData : public Object {
public:
    explicit DailyBonusDayData(const RawDailyBonusData& raw)
        : day(raw.day), resourceId(raw.resource_id), delta(raw.delta) {}

    const int day, resourceId, delta;
    Ref<AbstractResourceData> resource;
};
