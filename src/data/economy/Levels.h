/*
 * Holds the level records read from raw data; ShowRateApp is set for a raw value of exactly 1.
 */
#pragma once
#include "data/raw/Levels.h"
#include "engine/core/Object.h"

class LevelData : public Object {
public:
    explicit LevelData(const RawLevel& raw)
        : level(raw.id), experience(raw.experience), ShowRateApp(raw.show_rate_app == 1) {}

    const int level, experience;
    const bool ShowRateApp;
};

class FirstLevelData : public LevelData {
public:
    FirstLevelData() : LevelData({1, 0, 0}) {}
};
