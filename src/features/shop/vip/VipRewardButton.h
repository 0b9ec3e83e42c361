#pragma once
#include "ui/buttons/Buttons.h"

// The honour that a purchase brings. A tap explains the ranks.
class VipRewardButton : public BaseButtonSimple {
public:
    template<class Reward>
    void ShowRewards(const std::vector<Ref<Reward>>& rewards) {
        ShowPoints(rewards.empty() ? 0 : rewards[0]->delta());
    }
    void OnCreate() override;

private:
    void ShowPoints(int points);
    void ShowVipLevelsTutorial();

    Ref<TextField> _vipRewards;
    VIEW(VipRewardButton)
};
