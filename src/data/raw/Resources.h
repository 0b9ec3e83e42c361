/*
 * Describes resources in one wide record that has a type string beside the members a kind reads.
 * The plain ints start at 0 while the optionals start empty, so the latter can show that a value
 * was not given. Textures and sounds are held inside the record, while events, characters and
 * other resources are linked by id.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/raw/Shared.h"
#include "engine/core/Dictionary.h"

struct RawNominalTexture {
    int atlas_id = 0;
    std::string icon_texture;
    std::optional<int> amount;
};

// Every kind of resource; each reads its own members.
struct RawBaseResourceData {
    int id = 0;
    std::string type, alias, description_alias;
    int icon_file_id = 0;
    std::string storage_category;
    int level = 0;
    std::string notification_color;
    double premium_exchange_rate = 0;
    int sellable = 0, giftable = 0, nominal_value = 0;
    // No tags and an empty tag list are different states here.
    std::optional<std::vector<int>> tags;
    std::vector<RawNominalTexture> nominal_textures;
    std::optional<int> event_id;
    int character_id = 0, outfit_id = 0;
    std::optional<int> episode_id, season_id, storage_id, skip_update_storage_amount;
    int storage_notifications = 0;
    std::optional<int> level_up_disabled;
    // Looked up by a string key; one RawSound can list several files.
    Dictionary<std::string, RawSound> sounds;
    std::optional<int> collect_window_required;
    std::string collect_window_description;
    int fertilizer_effect = 0, sort_index = 0, energy_amount = 0, object_id = 0, restorable = 0, storable = 0;
    int splash_image_id = 0, client_group_id = 0, target_resource_id = 0;
    std::optional<int> cycle, modifier_id, background_large_file_id, background_small_file_id;
    int show_border = 0;
    std::optional<float> end_time, time;
    std::string animation_path, inactive_modifier_description;
};
