/*
 * Lists the members of a location and of the parts nested in it, down to areas, their default
 * objects and their buildup stages. RawLocationSound builds on RawSound, so its list adds just the
 * position and the event. Parts shared with other records, such as action points and particles,
 * have their lists elsewhere.
 */
#include "data/raw/Locations.h"
#include "engine/records/Record.h"

// Nested parts come first and RawLocation last, in the order in which the header declares them.
RECORD(RawIcon, file_id, x, y)
RECORD(LocationCameraConfig, x, y, width, height)
RECORD(RawHighlight, alpha, color)
DERIVED_RECORD(RawLocationSound, RawSound, x, y, event_id)
RECORD(RawLocationBackgroundData, id, location_id, texture, atlas_id, x, y)
RECORD(AreaUnlockedEntities, object_ids, character_ids, resource_ids)
RECORD(RawDefaultObjectData, id, object_id, x, y, event_id, area_id, flipped, upgrade_index, visible)
RECORD(RawBuildup, time, costs, index, animation, work_bounds, worker_count, action_points)
RECORD(RawAreaAttributes, unlock_button_alias, unlock_icon_file_id, unlock_description_alias, buildups, highlight,
       helper_arrow_point)
RECORD(RawAreaData, id, default_objects, default_characters, alias, index, description_alias, icon_file_id, location_id,
       attributes, level, parent_area_ids, required_quest_ids, unlock_entities_config)
RECORD(RawLocation, id, alias, layout_size, atlas_ids, bgr_sound_file_id, icon, start_points, animals, particles,
       land_image_file_id, water_image_file_id, sounds, description_alias, change_location_image_file_id,
       recruits_image_file_id, event_id, ui_navigation_enabled, episode_id, season_id, pet_location_image_file_id,
       backgrounds, areas, decoded_map, decoded_areas_map, camera_config, entourage_config)
