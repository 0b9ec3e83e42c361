/*
 * Attribute records for the map objects that neither produce nor get explored: decorations,
 * stocks, dwellings, locks, unlocks and others. Those with one look derive from
 * RawSingleStateAttributes and inherit its state_id. Those with several looks, or none of the
 * common members, start from a base higher up and name their own state ids. Costs, looks and
 * phases are held by value, while areas, characters and quests are referred to by id.
 */
#pragma once
#include <vector>
#include "data/economy/Cost.h"
#include "data/raw/ObjectAttributes.h"
#include "engine/core/Dictionary.h"

struct RawComingSoonAttributes : RawSingleStateAttributes {
    std::string description_alias;
    std::optional<int> image_file_id;
};

// What a tap on a decoration does.
struct RawInteractionConfigData {
    std::string header, message;
    int image_file_id = 0;
    std::string type, window_type;
};

struct RawDecorationAttributes : RawSingleStateAttributes {
    std::string hint_message_alias;
    std::optional<int> support_decorations_above;
    // Left empty for a decoration that does nothing special on a tap.
    std::optional<RawInteractionConfigData> interaction;
};

struct RawEntourageObjectAttributes : RawSingleStateAttributes {
    // A second look beside the inherited state_id; both are optional, so either may be absent.
    std::optional<int> state_inverse_id, add_above_objects;
};

struct RawPlaceLockerAttributes : RawSingleStateAttributes {
    std::string cursor_texture_name, action;
};

// Ties a look to an amount. The list in RawStockAttributes keeps the order of its data, and
// nothing here sorts it by amount.
struct RawStockStateData {
    int amount = 0, state_id = 0;
};

struct RawStockAttributes : RawSingleStateAttributes {
    std::optional<int> resource_id, delta, need_hint, use_extract_animation;
    std::string visual_effect_id, animation;
    std::vector<RawStockStateData> stock_visual_states;
    std::vector<Cost> costs;
    std::optional<int> is_object_gift;
};

struct RawDwellingObjectAttributes : RawObjectAttributes {
    // Dwellings do not derive from RawBaseObjectAttributes, which is why icon_file_id is declared
    // here again.
    std::optional<int> bonus, capacity, town_hall_bonus, state_inhabited_id, state_uninhabited_id, icon_file_id;
    // Kept as a generic Value, so its shape is not fixed by this struct.
    Value fake_work;
};

struct RawGroupHallAttributes : RawObjectAttributes {
    int state_id = 0;
};

// A look, or a set of layers, that the player may choose for a custom decoration.
struct RawStateDecoratorData {
    int index = 0;
    std::string alias;
    int preview_image_file_id = 0, level = 0;
    std::vector<Cost> unlock_costs;
    int sort_index = 0, state_id = 0;
};
struct RawLayerDecoratorData : RawStateDecoratorData {
    // Comes on top of the inherited members, so a layer choice still has a state_id, which is 0
    // when not given.
    std::vector<int> layer_ids;
};

struct RawCustomDecorationAttributes : RawObjectAttributes {
    std::vector<RawStateDecoratorData> states;
    std::optional<std::vector<RawLayerDecoratorData>> layers;
    // The entries carry an index of their own, which need not equal their place in the list. An
    // entry with index 3 may well stand first.
    std::optional<int> default_state_index, default_layer_index;
    std::string hint_alias;
};

struct RawStockDestroyerAttributes : RawObjectAttributes {
    int idle_state_id = 0, active_state_id = 0;
    std::optional<RawLayerDecoratorData> trigger_layer;
    std::optional<int> size, time;
    std::vector<Cost> start_costs;
    std::string animation, effect_quality;
    std::optional<int> count;
};

struct RawPetHouseObjectAttributes : RawObjectAttributes {
    int character_id = 0, state_idle_id = 0, state_hungry_id = 0;
    std::string description_alias;
};

// Shares many member names with RawAreaUnlockObjectAttributes, but no common struct beyond the
// base. A condition added to one does not appear in the other, and state_id is a plain int here
// but optional there.
struct RawCharacterUnlockObjectAttributes : RawBaseObjectAttributes {
    std::vector<Cost> costs;
    int level = 0, state_id = 0, character_id = 0;
    std::string description_alias;
    std::vector<int> required_quest_ids;
    std::string unlock_button_description, build_button_description;
    int temporary_worker_cycle = 0;
};

struct RawCOBungalowAttributes : RawSingleStateAttributes {
    int reception_object_id = 0;
};

struct RawAreaUnlockObjectAttributes : RawBaseObjectAttributes {
    int level = 0;
    std::vector<Cost> costs;
    std::optional<int> area_id, state_id;
    std::string description_alias;
    std::vector<int> required_quest_ids;
    std::string unlock_button_description, build_button_description;
};

struct RawAreaLockAttributes : RawObjectAttributes {
    std::optional<int> state_id;
    // The keys are text, so a stage's number has to be turned into a string before the lookup.
    std::optional<Dictionary<std::string, int>> area_buildup_states;  // by the area's stage
};

struct RawPhaseAreaUnlock {
    int state_id = 0;
    Cost usage_cost;
    // A phase always has a usage_cost member, while its reward may be missing.
    std::optional<Cost> reward_cost;
};
struct RawPhaseAreaUnlockObjectAttributes : RawBaseObjectAttributes {
    int area_id = 0;
    std::vector<RawPhaseAreaUnlock> phases;
    std::string animation_state_alias;
    std::vector<int> required_quest_ids;
};
