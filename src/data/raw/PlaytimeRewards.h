/*
 * Nests playtime rewards in three levels: the reward data holds scales, a scale holds milestones,
 * and a milestone pairs a Cost with a playtime.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"

struct RawPlaytimeRewardMilestoneData {
    /* Either half of a milestone can be missing, so test both before use. */
    std::optional<Cost> reward;
    std::optional<int> playtime;
};

struct RawRewardScaleData {
    int index = 0;
    std::vector<RawPlaytimeRewardMilestoneData> milestones;
};

struct RawPlaytimeRewardUiData {
    std::optional<int> background_image_file_id;
};

struct RawPlaytimeRewardData {
    int id = 0;
    std::optional<int> level, cycle_time, iteration_count;
    std::vector<RawRewardScaleData> reward_scales;
    std::string inbox_reward_caption_alias, inbox_reward_message_alias;
    std::optional<RawPlaytimeRewardUiData> ui;
};
