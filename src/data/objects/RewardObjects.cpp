/*
 * Builds the reward tables of the cinema and the settings of the fortune wheel from raw records.
 * Cinema rewards arrive keyed by level as text; one shared helper turns them into tables with
 * number keys, and a small function per reward type converts the entries. Missing numbers become 0
 * throughout. For the wheel, Apply also resolves the file ids of its pictures into URLs at once,
 * so the library must be ready to answer by then.
 */
#include "data/objects/RewardObjects.h"
#include <cmath>
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"

std::vector<CinemaRewardsSet> CinemaRewardsSet::Create(const std::vector<RawCinemaRewardsSet>& raw) {
    std::vector<CinemaRewardsSet> set;
    for (auto& one : raw) set.push_back({one.delta.value_or(0), one.index.value_or(0), one.resource_id.value_or(0)});
    return set;
}

template<class T, class R, class F>
static Dictionary<int, std::vector<T>> ByLevel(const Dictionary<std::string, std::vector<R>>& raw, F&& make) {
    // Entries keep their order within a level, and a level with an empty list still gets its own
    // empty tier.
    Dictionary<int, std::vector<T>> tiers;
    for (auto& [key, rewards] : raw) {
        const int level = ToInt(key);
        // Different text keys can convert to the same number. Without this check their rewards
        // would silently merge into one tier.
        if (tiers.Find(level)) throw DataError("level " + std::to_string(level) + " stands there twice");
        auto& tier = tiers[level];
        for (auto& reward : rewards) tier.push_back(make(reward));
    }
    return tiers;
}

CinemaExtraReward::Tiers CinemaExtraReward::Create(
    const Dictionary<std::string, std::vector<RawCinemaExtraReward>>& raw) {
    return ByLevel<CinemaExtraReward>(raw, [](auto& one) {
        return CinemaExtraReward{one.delta.value_or(0), one.index.value_or(0), one.resource_id.value_or(0)};
    });
}

CinemaRewardsData::Tiers CinemaRewardsData::Create(const Dictionary<std::string, std::vector<RawCinemaRewards>>& raw) {
    return ByLevel<CinemaRewardsData>(raw, [](auto& one) {
        return CinemaRewardsData{one.delta.value_or(0),
                                 one.index.value_or(0),
                                 one.resource_id.value_or(0),
                                 one.level_multiplier.value_or(0.f),
                                 one.base_player_level.value_or(0),
                                 CinemaRewardsSet::Create(one.rewards_set)};
    });
}

// Starts from Delta and adds LevelMultiplier times Delta for each level above the base. With Delta
// 10, multiplier 0.25 and base level 5, level 8 gives 10 + 0.25 * 30 = 17.5, floored to 17. Below
// the base the growth is negative: level 3 gives 10 - 5 = 5.
int CinemaRewardsData::CalculateFirstSlotDelta(int actualPlayerLevel) const {
    const int growth = (actualPlayerLevel - BasePlayerLevel) * Delta;
    return static_cast<int>(std::floor(static_cast<float>(Delta) + LevelMultiplier * static_cast<float>(growth)));
}

void CinemaObjectAttributes::Apply(const RawObjectAttributes& raw) {
    SingleStateAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawCinemaObjectAttributes&>(raw);
    closeStateImageFileId = record.close_state_file_id.value_or(0);
    openStateImageFileId = record.open_state_file_id.value_or(0);
    AdsTime = record.ads_time.value_or(0);
    CycleTime = record.cycle_time.value_or(0);
    StateAdsAvailable = GetState(record.state_ads_available_id);
    ExtraRewards = CinemaExtraReward::Create(record.extra_reward);
    Rewards = CinemaRewardsData::Create(record.rewards);
}

void FortuneWheelAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawFortuneWheelAttributes&>(raw);
    stateIdle = GetState(record.state_idle_id);
    stateBusy = GetState(record.state_busy_id);
    sectors = record.rewards;
    jackpot = record.jackpot ? CostData(*record.jackpot) : CostData();
    cycleTime = record.cycle_time.value_or(0);
    // A spin without a cost still takes its place in the list, because the position is the number
    // of the spin: costs of 5, none and 10 make the second spin free.
    for (auto& cost : record.spin_costs) spinCosts.push_back(cost ? std::optional(CostData(*cost)) : std::nullopt);
    extraRewards = CostData::CreateRewards(record.extra_rewards);
    // The UI block is optional here. Without it the icon and the image URLs are left as they were,
    // which is empty on fresh attributes.
    if (!record.ui) return;
    winIcon = record.ui->win_icon;
    // Pairs each target string with its file id, so one loop fills them all; a new picture needs
    // only a new row.
    const std::pair<std::string*, std::optional<int>> images[] = {{&respinIcon, record.ui->respin_icon_id},
                                                                  {&bgImageURL, record.ui->bg_image_id},
                                                                  {&arrowImageURL, record.ui->arrow_image_id},
                                                                  {&wheelImageURL, record.ui->wheel_image_id},
                                                                  {&centerImageURL, record.ui->center_image_id}};
    for (auto& [url, fileId] : images) *url = Library::Instance().GetFileUrl(fileId);
}
