/*
 * Lists the fields of an avatar icon for the RECORD macro.
 */
#include "data/raw/AvatarIcons.h"
#include "engine/records/Record.h"

RECORD(RawAvatarIconData, id, file_id, index, costs, required_resource_id, event_id, episode_id, season_id,
       description_alias, enabled, visible, is_new)
