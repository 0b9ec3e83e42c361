/*
 * Describes a kind of map object together with its construction stages and its looks. The
 * attributes sit behind a pointer to RawObjectAttributes, since their concrete struct varies with
 * the object's type. A stage holds a record of the same family, which can be merged into the
 * object's own.
 */
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"
#include "data/raw/Layers.h"
#include "data/raw/ObjectAttributes.h"
#include "data/raw/Shared.h"
#include "engine/core/Dictionary.h"

struct ObjectEvolutionData {
    int object_id = 0;
    std::optional<int> affect_ware_limit;
};

// A stage of an object's construction ("buildup") or a later improvement ("upgrade").
struct RawUpgradesObjectData {
    std::string type;
    std::optional<int> index;
    std::string alias;
    std::vector<Cost> costs;
    std::optional<int> worker_count, construction_state_id, time;
    // The stage owns this record, and it may be null. Because of the pointer a stage can be moved
    // but not copied, and the same goes for RawObjectData.
    std::unique_ptr<RawObjectAttributes> upgrade_attributes;
    int buildup_state_id = 0;
    std::optional<int> level;
    std::string description_alias;
    std::vector<IActionPointDataObject> construction_action_points;
    std::vector<int> required_quest_ids;
    std::string build_button_alias;
    std::optional<int> show_bubble, ready_state_id;
};

// One kind of map object. `type` comes before `attributes` and `upgrades`: it decides how those are read.
struct RawObjectData {
    int id = 0;
    std::string type, alias;
    int location_id = 0;
    std::optional<int> icon_file_id;
    int iso_width = 0, iso_height = 0;
    std::optional<int> passable, aquatic, selectable, flippable, hideable;
    // Deleting through the base pointer is well defined because the base has a virtual destructor.
    // Test for null before use.
    std::unique_ptr<RawObjectAttributes> attributes;
    std::vector<IActionPointDataObject> action_points;
    std::vector<std::string> use_randoms, friend_use_randoms;
    std::optional<Cost> sell_cost;
    std::optional<Dictionary<std::string, RawSound>> sounds;
    std::optional<ObjectEvolutionData> evolution;
    std::vector<int> tags;
    std::optional<int> event_id, confirm_remove;
    std::vector<RawUpgradesObjectData> upgrades;
    std::vector<RawState> states;
};
