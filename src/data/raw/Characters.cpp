/*
 * Gives the record system the field lists of the character structs: skins, appearances, outfits,
 * phrases, pets, hiring plans and character groups. The names are the struct members themselves,
 * so a renamed or removed member has to change here as well. Smaller records stand before the
 * larger ones that hold them, from EffectConfig through RawSkins and RawAppearance up to
 * RawCharacterData.
 */
#include "data/raw/Characters.h"
#include "engine/records/Record.h"

// A new struct member needs its name added to the matching list too. The DERIVED_RECORD entries
// name RawProlongPlanData as their base and list just what the derived struct adds: for
// RawProlongEntityData that is icon_file_id and old_price.
RECORD(EffectConfig, offset_x, offset_y, particle_id, ignore_state_names)
RECORD(RawSkins, id, developer_alias, alias, appearance_id, preview_file_id, index, outfit_id, enabled, effect_config,
       sounds, states, state_idle, state_go_s, state_go_se, state_go_e, state_go_ne, state_go_n, state_collect,
       state_cut, state_pick, state_swim_se, state_swim_ne, state_water_idle, state_water_work, state_build, state_talk,
       state_hungry)
RECORD(RawAppearance, id, character_id, alias, icon_file_id, gender, miniature_file_id, index, panel_icon_file_id,
       enabled, skins, costs)
RECORD(RawOutfitData, id, costs, required_quest_ids, description, level, event_id, required_resource_id, episode_id,
       season_id, research_id, vip_level, research_icon_file_id, research_title)
RECORD(RawCharacterPhrase, alias, chance, hangs_seconds)
RECORD(RawHitAreaConfig, walk_hit_polygon, swim_hit_polygon)
DERIVED_RECORD(RawHiringPlan, RawProlongPlanData, title_bgr_image, title_text_color)
DERIVED_RECORD(RawProlongEntityData, RawProlongPlanData, icon_file_id, old_price)
RECORD(RawPetModifierData, type, eventType, index, count, resource_id, object_ids, random_sets, reward_mode, chance,
       amount)
RECORD(RawPetLevel, id, pet_id, resource_id, level, petcoin, petcoin_step, cycle, reward, unlocked_outfits,
       on_use_petcoin_reward, modifier_type, modifier_bonus, icon_file_id, social_modifiers, basic_modifiers)
RECORD(RawCharacterData, id, alias, location_id, speed, prolong_limit, type, description, event_id, hiring_plans,
       event_recruit, prolong_preview_file_id, prolong_description, prolong_hiring_plans, pet_levels, appearances,
       change_skin_enabled, change_appearance_enabled, change_name_enabled, change_gender_enabled, quest_icon_file_id,
       start_point, interval_phrases, secs_between_phrases, on_tap_phrases, hit_area_config, npc_can_walk,
       can_be_selected)
RECORD(CharacterGroupAttributes, rarity_type, required_card_amount)
RECORD(CharacterConfiguration, character_id, outfit_id, appearance_id)
RECORD(CharacterGroupData, id, alias, description_alias, object_id, enabled, attributes, characters)
