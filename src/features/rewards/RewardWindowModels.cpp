/*
 * Keeps the state of reward windows while they are open and decides when they may close. For a
 * video, ShowRewardedAds blocks closing and listens for its close or failure; a close requests
 * more rewards, and ReceiveAsdReward merges the reply into Rewards and allows closing again. The
 * level-up model instead hands its rewards to GetRewardsCommand when it closes, and the command's
 * flag lets them through once.
 */
#include "features/rewards/RewardWindowModels.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "foundation/Letters.h"
#include "foundation/Logger.h"
#include "services/ads/AdsHandler.h"
#include "services/analytics/AnalyticsHandler.h"

FramelessRewardWindowModel::FramelessRewardWindowModel(std::vector<Ref<LootModel>> rewards,
                                                       const FramelessRewardContentData& content, std::string type)
    : FramelessWindowModel(std::move(type)),
      Rewards(std::move(rewards)),
      MessageText(content.MessageText),
      _contentData(content) {
    if (!content.HeaderText.empty()) _headerText = content.HeaderText;
    canCloseByParent = false;
}

// Null without a current user, so callers check it before use.
AdsHandler* FramelessRewardWindowModel::ads() const {
    return IUserData::current ? IUserData::current->adsHandler() : nullptr;
}
bool FramelessRewardWindowModel::ShowRewardedAdsButton() const {
    return AdsHandler::IsAdsAvailablePlatform && _contentData.ShowRewardedAdsButton && ads() &&
           ads()->IsRewardedVideoReady();
}

// Until the doubled reward is here, or has failed, the window stays.
void FramelessRewardWindowModel::ShowRewardedAds() {
    if (!ads() || !ads()->IsRewardedVideoReady()) {
        Analytics().AdNotReady();
        return Logger::LogError("[ads] video is not ready");
    }
    // Set before the video starts; a failure, a reply or a missing request function sets it back.
    canClose = false;
    ads()->RewardCloseSignal.AddOnce(this, &FramelessRewardWindowModel::RequestAdsReward);
    ads()->RewardFailedSignal.AddOnce(this, &FramelessRewardWindowModel::OnAdsFailed);
    ads()->ShowRewardedVideo();
}

void FramelessRewardWindowModel::RequestAdsReward() {
    // Just one of the two signals ends a video. The handler that runs removes the other, which
    // would otherwise fire on a later video.
    ads()->RewardFailedSignal.Remove(this, &FramelessRewardWindowModel::OnAdsFailed);
    // The model passes itself as receiver, and canClose stays false until the reply or an error
    // comes back.
    if (_contentData.RequestDoubleRewards) _contentData.RequestDoubleRewards(this);
    else canClose = true;
}

// A video that couldn't be shown never closes.
void FramelessRewardWindowModel::OnAdsFailed() {
    ads()->RewardCloseSignal.Remove(this, &FramelessRewardWindowModel::RequestAdsReward);
    canClose = true;
}

void FramelessRewardWindowModel::ReceiveAsdReward(const std::vector<Ref<LootModel>>& loot) {
    if (!isOpenWindow)
        return IUserData::current->resourcesHandler()->DropInterfaceLoot(loot);  // it has closed meanwhile
    for (auto& more : loot) {
        // Matches by resource, so a resource already listed keeps its single entry with a changed
        // delta, and a new one is appended. Entries added earlier in this loop are matched too.
        auto same = std::ranges::find(Rewards, more->resource(), [](auto& one) { return one->resource(); });
        if (same == Rewards.end()) Rewards.push_back(more);
        else (*same)->ChangeDelta(more->delta());
    }
    canClose = true;
    // Sent last, when Rewards is already up to date; an empty reply only unlocks closing.
    if (!loot.empty()) OnDoubleRewardReceivedSignal.Invoke(loot);
}

void GetRewardsCommand::GetRewards(const std::vector<Ref<LootModel>>& rewards) {
    // The flag is set on the first call even if the list is empty, so later calls give nothing.
    if (!std::exchange(given, true) && !rewards.empty()) receiver->DropInterfaceLoot(rewards);
}

LevelUpWindowModel::LevelUpWindowModel(int level, std::vector<Ref<LootModel>> rewards,
                                       std::vector<Ref<IRenderableItem>> unlockedWares,
                                       GetRewardsCommand* getRewardsCommand)
    : WindowBaseModel("level_up"),
      level(level),
      rewards(std::move(rewards)),
      unlockedWares(std::move(unlockedWares)),
      getRewardsCommand(getRewardsCommand) {
    _headerText = Letters::Upper(Translate("ui_window_header_levelup"));
    // this-> is needed, since the constructor's parameters hide the members of the same names, and
    // rewards has been moved from.
    closeSignal.Add(this, [this] { this->getRewardsCommand->GetRewards(this->rewards); });  // also if it never showed
}
