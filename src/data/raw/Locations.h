/*
 * Describes a location as one tree: RawLocation owns its areas, and an area owns the objects and
 * characters placed in it, its attributes and what it unlocks. These parts are held by value, so
 * they live and move with the location. Links to quests, files, events and other areas are ids
 * that have to be looked up elsewhere.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"
#include "data/raw/LocationEntourage.h"
#include "data/raw/ObjectAttributes.h"
#include "data/raw/Particles.h"
#include "data/raw/SatelliteCharacters.h"
#include "data/raw/Shared.h"

struct RawIcon {
    int file_id = 0, x = 0, y = 0;
};
struct LocationCameraConfig {
    int x = 0, y = 0, width = 0, height = 0;
};
struct RawHighlight {
    // Optional because 0 is a real value, meaning fully transparent, and must differ from no value
    // given.
    std::optional<float> alpha;
    std::string color;
};

struct RawLocationSound : RawSound {
    int x = 0, y = 0, event_id = 0;
};

struct RawLocationBackgroundData {
    int id = 0, location_id = 0;
    std::string texture;
    int atlas_id = 0;
    float x = 0, y = 0;
};

// What opening an area brings.
struct AreaUnlockedEntities {
    std::vector<int> object_ids, character_ids, resource_ids;
};

// An object that an area places by itself.
struct RawDefaultObjectData {
    int id = 0;
    // An entry may come without an object, so check this before looking one up.
    std::optional<int> object_id;
    float x = 0, y = 0;
    std::optional<int> event_id, area_id, flipped, upgrade_index;
    int visible = 0;
};

// A stage of an area's opening, with its own price, time and workers. It resembles
// RawUpgradesObjectData for objects but is a separate type.
struct RawBuildup {
    std::optional<int> time;
    std::vector<Cost> costs;
    std::optional<int> index;
    std::string animation;
    std::optional<RawFrameRect> work_bounds;
    std::optional<int> worker_count;
    std::vector<IActionPointDataObject> action_points;
};

struct RawAreaAttributes {
    std::string unlock_button_alias;
    int unlock_icon_file_id = 0;
    std::string unlock_description_alias;
    // An area may have attributes and still no buildups, so both optionals need a test on the way
    // to the first stage.
    std::optional<std::vector<RawBuildup>> buildups;
    std::optional<RawHighlight> highlight;
    std::optional<RawPosition> helper_arrow_point;
};

struct RawAreaData {
    int id = 0;
    std::vector<RawDefaultObjectData> default_objects;
    std::vector<RawSatelliteCharacterParams> default_characters;
    std::string alias;
    int index = 0;
    std::string description_alias;
    int icon_file_id = 0, location_id = 0;
    std::optional<RawAreaAttributes> attributes;
    std::optional<int> level;
    // Conditions given as ids of other areas and of quests; an empty list names none.
    std::vector<int> parent_area_ids, required_quest_ids;
    std::optional<AreaUnlockedEntities> unlock_entities_config;
};

// One playable map. The two decoded maps hold layout_size x layout_size cells; the cell (x, y) is at x * layout_size +
// y.
struct RawLocation {
    int id = 0;
    std::string alias;
    int layout_size = 0;
    std::optional<std::vector<int>> atlas_ids;
    int bgr_sound_file_id = 0;
    std::optional<RawIcon> icon;
    std::optional<std::vector<RawPoint>> start_points;
    std::vector<RawSatelliteCharacterParams> animals;
    std::optional<std::vector<RawParticleData>> particles;
    int land_image_file_id = 0, water_image_file_id = 0;
    std::vector<RawLocationSound> sounds;
    std::string description_alias;
    std::optional<int> change_location_image_file_id, recruits_image_file_id, event_id, ui_navigation_enabled,
        episode_id, season_id;
    std::optional<int> pet_location_image_file_id;
    std::optional<std::vector<RawLocationBackgroundData>> backgrounds;
    std::vector<RawAreaData> areas;
    // With a layout_size of 50 each map has 2500 cells, and the cell (3, 7) is at 3 * 50 + 7 =
    // 157. Steps in y are neighbours in memory and a step in x skips 50, so swapping the two reads
    // another cell without any error. Both x and y must stay below layout_size.
    std::vector<int> decoded_map, decoded_areas_map;
    std::optional<LocationCameraConfig> camera_config;
    std::vector<IRawLocationEntourageConfig> entourage_config;
};
