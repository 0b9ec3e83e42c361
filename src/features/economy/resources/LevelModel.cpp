/*
 * Finds the current and the next level for an amount of experience; when built at the top level,
 * both are the same record.
 */
#include "features/economy/resources/LevelModel.h"
#include <climits>
#include "data/library/Library.h"

LevelModel::LevelModel(int experienceAmount) {
    Library& library = Library::Instance();
    // Taken as the level still ahead, so the current one is one below it, and not below 0.
    nextLevelData = library.GetLevelData(experienceAmount);
    levelData = IsMaxLevelReached(experienceAmount)
                    ? nextLevelData
                    : library.GetLevelDataByLevel(std::max(0, nextLevelData->level - 1));
}

bool LevelModel::IsMaxLevelReached(int experienceAmount) const {
    return experienceAmount >= Library::Instance().GetLevelData(INT_MAX)->experience;
}

void LevelModel::OnLevelUp(int level, const std::vector<Cost>& costs) {
    // Both records are set before the signal, so listeners read the new levels.
    levelData = Library::Instance().GetLevelDataByLevel(level);
    nextLevelData = Library::Instance().GetLevelDataByLevel(level + 1);
    onLvLChangeSignal.Invoke(costs);
}
