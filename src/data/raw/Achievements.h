/*
 * Plain data for one achievement, where the optional fields tell a missing value from 0.
 */
#pragma once
#include <optional>
#include <string>
#include "engine/core/Dictionary.h"

struct RawAchievement {
    int id = 0;
    std::string alias;
    int index = 0, start_quest_id = 0, icon_file_id = 0, background_file_id = 0;
    std::optional<int> event_id;
    std::optional<Dictionary<std::string, int>> attributes;
    std::optional<int> episode_id;
};
