/*
 * Describes what a quest asks for. RawQuestCondition carries the common part, such as type,
 * capacity and quest_id, and an optional attribute record carries the details. Members that a kind
 * of condition does not use keep their defaults, so a zero or an empty list there says nothing
 * about the condition.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"
#include "data/raw/ObjectAttributes.h"

struct RawConditionDecorationState {
    int object_id = 0;
};
struct RawQuestChooseOption {
    int index = 0;
    std::vector<Cost> costs, rewards;
};

// One record for all conditions; each kind reads its own members.
struct RawQuestConditionAttribute {
    std::string action;
    std::vector<IActionPointDataObject> action_points;
    std::vector<int> appearance_ids, area_ids;
    std::string busy_state_alias, category, character_compare_mode;
    std::vector<int> character_ids;
    std::optional<int> character_id;
    std::vector<int> character_tags;
    int collection_id = 0;
    std::string compareMode;
    std::optional<int> crop_object_id;
    int dialog_id = 0;
    std::optional<int> episode_id;
    // Zero when missing, unlike episode_id above, which can tell a missing id from 0.
    int event_id = 0;
    std::optional<int> location_id;
    std::vector<int> object_ids;
    std::vector<RawQuestChooseOption> options;
    std::vector<int> outfit_ids;
    int plan_id = 0, research_id = 0, resource_id = 0;
    std::vector<int> resource_ids;
    int slide_id = 0;
    std::string status, target;
    std::optional<int> target_quest_id;
    std::vector<int> quest_ids;
    int time = 0;
    // The attributes have a type of their own, beside the type of the enclosing RawQuestCondition.
    std::string type;
    std::optional<int> upgrade_index;
    int ware_id = 0;
    std::vector<int> ware_ids;
    std::string worker_animation;
    std::optional<int> worker_hide;
    std::vector<std::string> object_types;
    std::vector<RawConditionDecorationState> state;
    int phase_index = 0;
};

struct RawQuestCondition {
    std::optional<RawQuestConditionAttribute> attributes;
    int capacity = 0;
    std::string description_alias;
    int icon_file_id = 0;
    std::optional<int> id, level, object_id;
    std::optional<float> premium_skip_rate;
    int quest_id = 0;
    std::optional<int> sort_index;
    // Three cases stay apart: no tags given, an empty list, and a list with entries. Test the
    // optional before reading the vector.
    std::optional<std::vector<int>> tags;
    int time = 0;
    std::string type;
};
