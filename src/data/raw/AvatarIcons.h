/*
 * Plain data for one avatar icon and its costs.
 */
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"

struct RawAvatarIconData {
    int id = 0, file_id = 0, index = 0;
    std::vector<Cost> costs;
    /* Unset differs from 0, which a plain int could not show. */
    std::optional<int> required_resource_id, event_id, episode_id, season_id;
    std::string description_alias;
    int16_t enabled = 0, visible = 0, is_new = 0;
};
