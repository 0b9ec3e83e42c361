/*
 * Keeps one playtime reward as it was read. The background URL is the one field not const, since
 * it is set in the constructor's body.
 */
#pragma once
#include <string>
#include <vector>
#include "data/raw/PlaytimeRewards.h"
#include "engine/core/Object.h"

// Rewards for the time spent in the game.
class PlaytimeRewardData : public Object {
public:
    explicit PlaytimeRewardData(const RawPlaytimeRewardData& raw);

    const int Id, CycleTime;
    std::string BackgroundImageUrl;
    const std::vector<RawRewardScaleData> RewardScales;
    const std::string InboxRewardCaptionAlias, InboxRewardMessageAlias;
};
