/*
 * Describes a set of quest waves with milestones measured in points, where a milestone keeps
 * ordinary and premium rewards in separate lists.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/Cost.h"

struct RawQuestWaveSetWaveData {
    int index = 0;
    std::vector<int> quest_ids;
};

struct RawQuestWaveSetMilestoneData {
    int points = 0;
    std::vector<Cost> rewards, premium_rewards;
    /* Set for the milestone as a whole, not for each premium reward. */
    std::optional<int> premium_rewards_unique;
};

struct RawQuestWaveSetUiData {
    std::optional<int> buy_premium_pass_remind_start_level, buy_premium_pass_remind_level_delta;
    std::string final_reward_description_alias;
};

struct RawQuestWaveSetData {
    int id = 0;
    std::string alias;
    /* The duration of the set and that of a wave are independent optionals, and neither is derived
       from the other here. */
    std::optional<int> duration, wave_duration, point_resource_id, premium_pass_resource_id, object_id;
    std::vector<RawQuestWaveSetWaveData> waves;
    std::vector<RawQuestWaveSetMilestoneData> milestones;
    std::string inbox_reward_caption_alias, inbox_reward_message_alias;
    std::optional<Cost> final_reward;
    std::optional<RawQuestWaveSetUiData> ui;
};
