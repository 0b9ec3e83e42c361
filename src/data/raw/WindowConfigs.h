#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/raw/Shared.h"
#include "engine/core/Dictionary.h"

struct RawWindowConfigDataAttributes {
    std::optional<int> background_image_file_id, extra_reward_active_image_file_id, extra_reward_waiting_image_file_id,
        header_image_file_id, map_image_file_id;
    std::string message_alias;
    Dictionary<std::string, RawSound> sounds;
    std::optional<int> vip_icon_file_id, use_random_view_enabled;
};

struct RawWindowConfigData {
    std::optional<RawWindowConfigDataAttributes> attributes;
    std::string type;
    std::optional<std::vector<int>> tutorial_slide_ids;
};
