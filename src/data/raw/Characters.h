/*
 * Describes characters as nested plain data. RawCharacterData is the root: it owns its
 * appearances, each appearance owns its skins, and hiring plans, pet levels and phrases hang
 * beside them. Outfits stand apart, and character groups name character, outfit and appearance by
 * id instead of holding them. The nested records are held by value, so copying a character copies
 * the whole tree.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"
#include "data/raw/Layers.h"
#include "data/raw/Plans.h"
#include "data/raw/Shared.h"

// The particle effect of a skin.
struct EffectConfig {
    float offset_x = 0, offset_y = 0;
    int particle_id = 0;
    std::vector<std::string> ignore_state_names;
};

struct RawSkins {
    int id = 0;
    std::string developer_alias, alias;
    int appearance_id = 0;
    // enabled can be unset here, while in RawAppearance it is a plain int that starts at 0.
    std::optional<int> preview_file_id, index, outfit_id, enabled;
    std::optional<EffectConfig> effect_config;
    std::vector<RawSound> sounds;
    std::vector<RawState> states;
    // Unset is distinct from a stored 0, so check for a value or supply a default before reading
    // one of these.
    std::optional<int> state_idle, state_go_s, state_go_se, state_go_e, state_go_ne, state_go_n, state_collect,
        state_cut, state_pick;
    std::optional<int> state_swim_se, state_swim_ne, state_water_idle, state_water_work, state_build, state_talk,
        state_hungry;
};

struct RawAppearance {
    int id = 0, character_id = 0;
    std::string alias;
    std::optional<int> icon_file_id;
    std::string gender;
    std::optional<int> miniature_file_id;
    int index = 0;
    std::optional<int> panel_icon_file_id;
    int enabled = 0;
    std::vector<RawSkins> skins;
    std::vector<Cost> costs;
};

struct RawOutfitData {
    int id = 0;
    std::vector<Cost> costs;
    std::vector<int> required_quest_ids;
    std::string description;
    std::optional<int> level, event_id, required_resource_id, episode_id, season_id, research_id, vip_level,
        research_icon_file_id;
    std::string research_title;
};

struct RawCharacterPhrase {
    std::string alias;
    float chance = 0, hangs_seconds = 0;
};

struct RawHitAreaConfig {
    std::vector<RawPoint> walk_hit_polygon, swim_hit_polygon;
};

// Adds title styling to the shared plan. It is a sibling of RawProlongEntityData, so a pointer to
// one does not convert to the other.
struct RawHiringPlan : RawProlongPlanData {
    std::optional<int> title_bgr_image;
    std::string title_text_color;
};

struct RawProlongEntityData : RawProlongPlanData {
    int icon_file_id = 0;
    // None when there is no old price, as opposed to a price of 0.
    std::optional<int> old_price;
};

struct RawPetModifierData {
    // eventType keeps its camel case because the field list in Characters.cpp uses the same
    // spelling.
    std::string type, eventType;
    int index = 0, count = 0;
    std::optional<int> resource_id;
    std::vector<int> object_ids;
    std::vector<std::string> random_sets;
    std::string reward_mode;
    int chance = 0, amount = 0;
};

struct RawPetLevel {
    int id = 0, pet_id = 0, resource_id = 0, level = 0, petcoin = 0, petcoin_step = 0, cycle = 0;
    std::vector<RawRandomCostData> reward;
    std::vector<int> unlocked_outfits;
    int on_use_petcoin_reward = 0;
    std::string modifier_type;
    int modifier_bonus = 0;
    std::optional<int> icon_file_id;
    // Both lists share one element type, so only the list that holds a modifier tells social from
    // basic.
    std::vector<RawPetModifierData> social_modifiers, basic_modifiers;
};

// One kind of character.
struct RawCharacterData {
    int id = 0;
    std::string alias;
    int location_id = 0;
    float speed = 0;
    int prolong_limit = 0;
    std::string type, description;
    std::optional<int> event_id;
    std::vector<RawHiringPlan> hiring_plans;
    bool event_recruit = false;
    int prolong_preview_file_id = 0;
    std::string prolong_description;
    std::vector<RawProlongEntityData> prolong_hiring_plans;
    std::vector<RawPetLevel> pet_levels;
    std::vector<RawAppearance> appearances;
    int change_skin_enabled = 0, change_appearance_enabled = 0, change_name_enabled = 0, change_gender_enabled = 0,
        quest_icon_file_id = 0;
    // None is distinct from a start at 0, 0.
    std::optional<RawPoint> start_point;
    std::vector<RawCharacterPhrase> interval_phrases;
    std::optional<float> secs_between_phrases;
    std::vector<RawCharacterPhrase> on_tap_phrases;
    std::optional<RawHitAreaConfig> hit_area_config;
    // Three cases are possible: unset, 0 and nonzero. Testing the optional itself checks presence,
    // so a stored 0 would count as true.
    std::optional<int> npc_can_walk, can_be_selected;
};

struct CharacterGroupAttributes {
    std::string rarity_type;
    int required_card_amount = 0;
};
struct CharacterConfiguration {
    int character_id = 0, outfit_id = 0, appearance_id = 0;
};
struct CharacterGroupData {
    int id = 0;
    std::string alias, description_alias;
    int object_id = 0, enabled = 0;
    // Check for presence first; the default of 0 cards exists only inside a block that is there.
    std::optional<CharacterGroupAttributes> attributes;
    std::vector<CharacterConfiguration> characters;
};
