#pragma once
#include <functional>
#include "features/economy/resources/LootModel.h"
#include "ui/windows/WindowModels.h"

class AdsHandler;
class ResourcesHandler;

// Waits for what a watched video brings.
class IAdsRewardReceiver {
public:
    virtual void ReceiveAsdReward(const std::vector<Ref<LootModel>>& loot) = 0;
    virtual void OnAdsRewardReceiveError() = 0;
};

// A reward that comes in a box.
class IAnimatedRewardData {
public:
    virtual std::string GetCloseStateImageUrl() const = 0;
    virtual std::string GetOpenStateImageUrl() const = 0;
};

// What a reward window says beside its rewards.
struct FramelessRewardContentData {
    std::string HeaderText, MessageText;
    bool ShowRewardedAdsButton = false;                             // a video doubles the rewards
    std::function<void(IAdsRewardReceiver*)> RequestDoubleRewards;  // asks the server for them
};

// The player's gains. Whoever opens it credits Rewards when it closes.
// They are right as soon as a reply is here: only the numbers on the screen wait for an animation.
class FramelessRewardWindowModel : public FramelessWindowModel, public IAdsRewardReceiver {
public:
    FramelessRewardWindowModel(std::vector<Ref<LootModel>> rewards, const FramelessRewardContentData& content,
                               std::string type = "frameless_reward");
    bool ShowRewardedAdsButton() const;
    void ShowRewardedAds();
    void ReceiveAsdReward(const std::vector<Ref<LootModel>>& loot) override;
    void OnAdsRewardReceiveError() override { canClose = true; }

    Signal<const std::vector<Ref<LootModel>>&> OnDoubleRewardReceivedSignal;
    std::vector<Ref<LootModel>> Rewards;  // boxes that are opened in the window change them
    const std::string MessageText;

private:
    void RequestAdsReward();
    void OnAdsFailed();
    AdsHandler* ads() const;
    const FramelessRewardContentData _contentData;
};

// The rewards wait in a box that the player taps open.
class FramelessInteractiveRewardWindowModel : public FramelessRewardWindowModel {
public:
    FramelessInteractiveRewardWindowModel(std::vector<Ref<LootModel>> rewards, IAnimatedRewardData* rewardData,
                                          const FramelessRewardContentData& content)
        : FramelessRewardWindowModel(std::move(rewards), content, "interactive_frameless_reward"),
          RewardData(rewardData) {}

    const Ref<IAnimatedRewardData> RewardData;
};

class FramelessVipLevelUpWindowModel : public FramelessRewardWindowModel {
public:
    FramelessVipLevelUpWindowModel(int level, std::vector<Ref<LootModel>> rewards,
                                   const FramelessRewardContentData& content)
        : FramelessRewardWindowModel(std::move(rewards), content, "vip_level_up"), LevelNumber(level) {}

    const int LevelNumber;
};

// Lets rewards fly once the player has seen them, and only once.
class GetRewardsCommand : public Object {
public:
    explicit GetRewardsCommand(ResourcesHandler* receiver) : receiver(receiver) {}
    void GetRewards(const std::vector<Ref<LootModel>>& rewards);

private:
    ResourcesHandler* receiver;
    bool given = false;
};

class LevelUpWindowModel : public WindowBaseModel {
public:
    LevelUpWindowModel(int level, std::vector<Ref<LootModel>> rewards, std::vector<Ref<IRenderableItem>> unlockedWares,
                       GetRewardsCommand* getRewardsCommand);

    const int level;
    const std::vector<Ref<LootModel>> rewards;
    const std::vector<Ref<IRenderableItem>> unlockedWares;  // what the level opens
    const Ref<GetRewardsCommand> getRewardsCommand;
};
