#pragma once
#include "data/economy/Cost.h"
#include "data/economy/Levels.h"
#include "engine/core/Signal.h"

// The player's level, by experience.
class LevelModel : public Object {
public:
    explicit LevelModel(int experienceAmount);
    int level() const { return levelData->level; }
    int GetLevelExperience() const { return levelData->experience; }
    int GetNextLevelExperience() const { return nextLevelData->experience; }
    bool IsMaxLevelReached(int experienceAmount) const;
    void OnLevelUp(int level, const std::vector<Cost>& costs);

    Signal<const std::vector<Cost>&> onLvLChangeSignal;  // with the level's rewards
    Ref<LevelData> levelData, nextLevelData;             // at the top, both are the last one
};
