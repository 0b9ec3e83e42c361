/*
 * Describes a modifier as a type, an effect mode and an optional set of attributes, which names
 * the objects, resources and tasks it concerns and the bonuses.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>

struct RawModifierDataResource {
    int capacity_bonus = 0;
    float probability_bonus = 0;
    int resource_id = 0;
};

struct RawModifierDataAttributes {
    int bonus_capacity = 0;
    std::optional<float> bonus_percentage;
    int character_count_bonus = 0, hidden = 0;
    std::vector<int> object_ids;
    std::optional<int> resource_id;
    std::vector<RawModifierDataResource> resources;
    int speed_up = 0;
    std::optional<std::vector<std::string>> task_types;
    /* An optional whole number, unlike the float of the same name in RawModifierDataResource, so
       the two cannot be handled alike. */
    std::optional<int> probability_bonus;
};

struct RawModifierData {
    std::optional<RawModifierDataAttributes> attributes;
    std::string effect_mode;
    int id = 0;
    std::string type;
};
