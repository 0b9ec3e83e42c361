/*
 * Keeps the level table in the order of the raw data and finds levels by experience or number,
 * falling back to FirstLevelData or the last level when nothing matches.
 */
#include "data/economy/Levels.h"
#include "data/library/Library.h"
#include "data/library/RawLibrary.h"

void Library::InitLevels(RawLibrary& raw) {
    // Returning before the clear keeps levels loaded earlier.
    if (!raw.levels || raw.levels->empty()) {
        Log(LogKind::Error, "Can't init experience table. Check the library");
        return;
    }
    _levels.clear();
    for (const RawLevel& level : *raw.levels) _levels.push_back(New<LevelData>(level));
}

// `experience` of a level is the total that completes it.
Ref<LevelData> Library::GetLevelData(int experience) const {
    // The first match wins, so levels must be in rising order of experience. With totals 100 and
    // 250, experience 100 gives the second level and 250 falls through to the last.
    for (auto& level : _levels)
        if (level->experience > experience) return level;
    if (_levels.empty()) return New<FirstLevelData>();
    return _levels.back();
}

Ref<LevelData> Library::GetLevelDataByLevel(int level) const {
    for (auto& data : _levels)
        if (data->level == level) return data;
    // With levels 1 to 50, asking for 60 gives level 50 and asking for 0 gives FirstLevelData.
    if (_levels.empty() || _levels.back()->level >= level) return New<FirstLevelData>();
    return _levels.back();
}

Ref<LevelData> Library::GetPreviousLevelData(const LevelData* level) const {
    if (!level) return New<FirstLevelData>();
    for (auto& data : _levels)
        if (data->level == std::max(level->level - 1, 0)) return data;
    if (_levels.empty() || _levels.back()->level >= level->level) return New<FirstLevelData>();
    return _levels.back();
}

Ref<LevelData> Library::GetMaxLevel() const { return _levels.at(_levels.size() - 1); }
