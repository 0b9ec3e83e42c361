/*
 * Names the members of the one wide record that serves every kind of resource, and of the textures
 * it holds. The list is long and goes by name, so a member added to RawBaseResourceData has to be
 * added to it as well.
 */
#include "data/raw/Resources.h"
#include "engine/records/Record.h"

RECORD(RawNominalTexture, atlas_id, icon_texture, amount)
RECORD(RawBaseResourceData, id, type, alias, description_alias, icon_file_id, storage_category, level,
       notification_color, premium_exchange_rate, sellable, giftable, nominal_value, tags, nominal_textures, event_id,
       character_id, outfit_id, episode_id, season_id, storage_id, skip_update_storage_amount, storage_notifications,
       level_up_disabled, sounds, collect_window_required, collect_window_description, fertilizer_effect, sort_index,
       energy_amount, object_id, restorable, storable, splash_image_id, client_group_id, target_resource_id, cycle,
       modifier_id, background_large_file_id, background_small_file_id, show_border, end_time, time, animation_path,
       inactive_modifier_description)
