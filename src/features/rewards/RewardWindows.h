#pragma once
#include "features/resources/LootModel.h"
#include "ui/WindowModels.h"

class ResourcesHandler;

// What a reward window says beside its rewards.
struct FramelessRewardContentData {
    std::string HeaderText, MessageText;
};

// The player's gains. Whoever opens it credits Rewards when it closes.
class FramelessRewardWindowModel : public FramelessWindowModel {
public:
    FramelessRewardWindowModel(std::vector<Ref<LootModel>> rewards, const FramelessRewardContentData& content, std::string type = "frameless_reward");

    std::vector<Ref<LootModel>> Rewards;
    const std::string MessageText;
};

// Lets rewards fly once the player has seen them.
class GetRewardsCommand : public Object {
public:
    explicit GetRewardsCommand(ResourcesHandler* receiver) : receiver(receiver) {}
    void GetRewards(const std::vector<Ref<LootModel>>& rewards);

private:
    ResourcesHandler* receiver;
};

class LevelUpWindowModel : public WindowBaseModel {
public:
    LevelUpWindowModel(int level, std::vector<Ref<LootModel>> rewards, std::vector<Ref<IRenderableItem>> unlockedWares, GetRewardsCommand* getRewardsCommand);

    const int level;
    const std::vector<Ref<LootModel>> rewards;
    const std::vector<Ref<IRenderableItem>> unlockedWares;  // what the level opens
    const Ref<GetRewardsCommand> getRewardsCommand;
};
