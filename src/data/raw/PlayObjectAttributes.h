/*
 * Describes three kinds of play objects as plain data: a reward wheel, an advertisement cinema and
 * a chip merging game. Each has a root attributes struct that extends an object base and holds its
 * smaller records by value. An unset optional stays apart from a stored zero, so a reader can tell
 * a missing number from 0.
 */
#pragma once
#include <vector>
#include "data/economy/Cost.h"
#include "data/raw/ObjectAttributes.h"

// A wheel that is spun for rewards.
struct RawFortuneWheelReward : Cost {
    // Kept beside the inherited Cost members; a copy into a plain Cost loses it.
    std::string type;
};
struct RawFortuneWheelAttributesUi {
    std::string win_icon;
    std::optional<int> respin_icon_id, bg_image_id, arrow_image_id, wheel_image_id, center_image_id;
};
struct RawFortuneWheelAttributes : RawObjectAttributes {
    std::optional<int> state_idle_id, state_busy_id;
    std::vector<RawFortuneWheelReward> rewards;
    std::optional<Cost> jackpot;
    std::optional<int> cycle_time;
    // An empty entry still takes its place: with {none, cost} the size is 2 and the cost stays at
    // index 1.
    std::vector<std::optional<Cost>> spin_costs;  // none: a free spin
    std::vector<Cost> extra_rewards;
    std::optional<RawFortuneWheelAttributesUi> ui;
};

// Rewards for watching advertisements. The tiers stand under the player's level.
struct RawCinemaRewardsSet {
    std::optional<int> delta, index, resource_id;
};
struct RawCinemaExtraReward {
    std::optional<int> index, delta, resource_id;
};
struct RawCinemaRewards {
    std::optional<int> delta, index, resource_id;
    std::optional<float> level_multiplier;
    std::optional<int> base_player_level;
    std::vector<RawCinemaRewardsSet> rewards_set;
};
struct RawCinemaObjectAttributes : RawSingleStateAttributes {
    // One key can hold several tiers, each with its own rewards_set.
    Dictionary<std::string, std::vector<RawCinemaRewards>> rewards;
    Dictionary<std::string, std::vector<RawCinemaExtraReward>> extra_reward;
    std::optional<int> close_state_file_id, open_state_file_id, ads_time, cycle_time, state_ads_available_id;
};

// A small game of merging chips.
struct RawChipSet {
    int set_id = 0;
    std::vector<int> resource_ids;
};
struct RawMergeMiniGameLayoutConfig {
    int open_deck_image_file_id = 0, close_deck_image_file_id = 0, main_reward_image_file_id = 0,
        bubble_ready_image_file_id = 0, bubble_wait_image_file_id = 0;
    int deck_animation_file_id = 0;
    std::string bubble_wait_image_name, bubble_ready_image_name;
};
struct RawMergeMiniGameAttributes : RawSingleStateAttributes {
    std::vector<RawChipSet> chip_sets;
    std::vector<Cost> rewards;
    std::optional<RawMergeMiniGameLayoutConfig> layout_config;
};
