/*
 * These commands ask the server for a reward and then divide its reply between the resource
 * balance and whatever presents the gains. Costs paid go to the balance, while gains go to a loot
 * window, a receiver, a signal or a model, depending on the command. Where gains are handed to a
 * receiver, signal or model, the command doesn't credit them itself, so the feature behind it has
 * to. The cooldown skip only sends its request. Models whose ids are read in a constructor must
 * not be null.
 */
#include "features/rewards/bonus/RewardCommands.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/rewards/RewardWindowModels.h"
#include "features/rewards/bonus/CinemaObjectModel.h"
#include "features/rewards/bonus/PlaytimeRewards.h"
#include "net/AppliedCostData.h"
#include "net/CommandTypes.h"

// Picks the gains that count as loot. Costs paid aren't included, so each caller books
// negativeCosts separately.
static std::vector<Cost> AllGains(const AppliedCostData& costs) {
    return ResourcesHandler::FilterResourcesForLoot(costs.positiveCosts);
}

CinemaGetRewardCommand::CinemaGetRewardCommand(CinemaObjectModel* cinema, int rewardIndex,
                                               std::vector<Cost> extraRewardCosts, std::function<void()> action,
                                               bool isForPayingUser)
    : BaseCommand(CommonCommandTypes::CINEMA_GET_REWARD,
                  {{"user_object_id", cinema->instanceId()}, {"index", rewardIndex}}),
      cinema(cinema),
      extraRewardCosts(std::move(extraRewardCosts)),
      action(std::move(action)),
      isForPayingUser(isForPayingUser) {
    // Claims the cinema for as long as the request runs; HandleError gives it back if the server
    // refuses.
    Use(cinema);
}
CinemaGetRewardCommand::~CinemaGetRewardCommand() = default;

// The video can be watched again.
void CinemaGetRewardCommand::HandleError(const SocketCommandError&) {
    // Comes before the signal, so that a listener looking at the cinema finds it released already.
    GiveBack();
    errorSignal.Invoke();
}

void CinemaGetRewardCommand::OnHandleComplete() {
    // The action is optional, and calling an empty std::function would throw.
    if (action) action();
}

void CinemaGetRewardCommand::UpdateResources(AppliedCostData* appliedCosts) {
    ResourcesHandler* resources = userData->resourcesHandler();
    resources->UpdateResourceCosts(appliedCosts->negativeCosts);
    const FramelessRewardContentData content{"", Translate(isForPayingUser ? "ui_window_rewarded_ads_paying_message"
                                                                           : "ui_window_rewarded_ads_regular_message")};
    // Without extra rewards there is nothing to split off, and one loot window shows all the
    // gains.
    if (extraRewardCosts.empty()) {
        resources->DropWindowLoot(AllGains(*appliedCosts), content);
        return;
    }
    resources->ShowInteractiveRewardWindow(New<CinemaAnimatedRewardData>(cinema->GetInitialAttributes()),
                                           extraRewardCosts, content, true);
    // Works on a copy, so the reply keeps its full list. The extra reward is removed because the
    // interactive window above already presents it; left in, it would appear again as ordinary
    // loot.
    auto others = appliedCosts->positiveCosts;
    others.Remove("extra_reward_ads");
    resources->DropWindowLoot(ResourcesHandler::FilterResourcesForLoot(others), FramelessRewardContentData());
}

DailyBonusGetRewardAdsCommand::DailyBonusGetRewardAdsCommand(int dayOffset, IAdsRewardReceiver* receiver)
    : BaseCommand(CommonCommandTypes::DAILY_BONUS_GET_REWARD_ADS, {{"day_offset", dayOffset}}),
      adsRewardReceiver(receiver) {}
DailyBonusGetRewardAdsCommand::~DailyBonusGetRewardAdsCommand() = default;

void DailyBonusGetRewardAdsCommand::ProcessErrorResponse() { adsRewardReceiver->OnAdsRewardReceiveError(); }

// The window counts its rewards up, and credits them all when it closes.
void DailyBonusGetRewardAdsCommand::OnUpdateResources(AppliedCostData* appliedCosts) {
    ResourcesHandler* resources = userData->resourcesHandler();
    // The receiver gets loot models, and positiveCosts are deliberately not booked below: the
    // window credits them on closing, so booking them here would count them twice.
    adsRewardReceiver->ReceiveAsdReward(resources->GetLootModelsForLoot(AllGains(*appliedCosts), true));
    resources->UpdateResourceCosts(appliedCosts->negativeCosts);
}

FortuneWheelSpinCommand::FortuneWheelSpinCommand(int instanceId)
    : DropLootCommand(CommonCommandTypes::FORTUNE_WHEEL_SPIN, {{"user_object_id", instanceId}}) {}

void FortuneWheelSpinCommand::UpdateResources(AppliedCostData* appliedCosts) {
    userData->UpdateResourceCosts(appliedCosts->negativeCosts);
    // The order of these two matters: the jackpot is split off before the rest is merged. With 100
    // coins under the jackpot key and 20 elsewhere, listeners get 20 as rewards and 100 as
    // jackpot.
    const std::vector<Cost> jackpot = appliedCosts->SplitPositiveCosts("fortune_wheel_jackpot"),
                            rewards = appliedCosts->MergePositiveCosts();
    // A reply without gains raises no signal, so listeners can't wait for a call after every spin.
    if (!rewards.empty() || !jackpot.empty()) rewardSignal.Invoke(rewards, jackpot);
}

FortuneWheelSkipCommand::FortuneWheelSkipCommand(int instanceId)
    : BaseCommand(CommonCommandTypes::FORTUNE_WHEEL_SKIP_COOLDOWN, {{"user_object_id", instanceId}}) {}

PlaytimeGetRewardCommand::PlaytimeGetRewardCommand(PlaytimeRewardsModel* target, int milestoneIndex)
    : BaseCommand(CommonCommandTypes::PLAYTIME_REWARD_GET_REWARD,
                  {{"id", target->instanceId()}, {"milestone_index", milestoneIndex}}),
      target(target) {
    once = true;
}
PlaytimeGetRewardCommand::~PlaytimeGetRewardCommand() = default;

void PlaytimeGetRewardCommand::OnUpdateResources(AppliedCostData* appliedCosts) {
    userData->resourcesHandler()->UpdateResourceCosts(appliedCosts->negativeCosts);
    // Splitting comes before the last update, which then credits only what is left. In the reverse
    // order the milestone's gains would be credited there and handed to the model too.
    target->OnGetReward(appliedCosts->SplitPositiveCosts("playtime_reward_milestone_get_reward"));
    userData->resourcesHandler()->UpdateResourceCosts(appliedCosts->positiveCosts);
}
