#include "data/raw/WindowConfigs.h"
#include "engine/records/Record.h"

RECORD(RawWindowConfigDataAttributes, background_image_file_id, extra_reward_active_image_file_id,
       extra_reward_waiting_image_file_id, header_image_file_id, map_image_file_id, message_alias, sounds,
       vip_icon_file_id, use_random_view_enabled)
RECORD(RawWindowConfigData, attributes, type, tutorial_slide_ids)
