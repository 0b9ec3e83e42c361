/*
 * Describes a quest with its links, rewards and actions; an action maps a string key to a list of
 * characters with coordinates and texts.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"
#include "data/raw/Shared.h"
#include "engine/core/Dictionary.h"

struct RawCharacterQuestActionData {
    int character_id = 0;
    /* Fractions are possible here, unlike in RawPosition, which the quest itself uses and which
       holds whole numbers. */
    float x = 0, y = 0;
    std::string description;
};
struct RawQuestActionData {
    Dictionary<std::string, std::vector<RawCharacterQuestActionData>> characters;
};

struct RawQuestData {
    std::string alias, description_alias;
    std::optional<int> difficulty;
    int enabled = 0;
    std::optional<int> end_time, event_id, episode_id, season_id;
    int hidden = 0, icon_file_id = 0, id = 0;
    std::optional<int> object_id, level;
    /* Starts at 0, so a missing parent and a parent id of 0 look alike. */
    int parent_id = 0;
    std::vector<RawQuestActionData> quest_actions;
    std::vector<Cost> rewards;
    std::optional<int> sort_major_index, sort_minor_index;
    std::string type;
    std::optional<int> character_id, location_id;
    std::optional<RawPosition> position;
};
