#pragma once
#include "ui/UIComponent.h"

class CostModel;
class DailyBonusExtraRewardLoader;
class Sequence;

// A chest that hops into view. A tap opens it.
class ExtraRewardView : public UIComponent {
public:
    using UIComponent::Init;
    void Init(const std::string& firstState, const std::string& secondState);  // its pictures, closed and open
    void DrawNotClaimedState();
    void DrawClaimedState();
    void AfterRemovedFromStage() override;
    void OnCreate() override;

    Signal<> getRewardSignal;  // it is open
    float chestSize = 190;     // set before it is drawn
    Ref<ImageLoader> chestView;
    Ref<BaseButtonSimple> chestButton;
    Ref<ButtonSimpleWithLabel> getRewardButton;
    Ref<TextField> chestLabel;

private:
    void ReadyToReward();
    std::string firstState, secondState;
    bool isClaimedState = false, isReady = false;
    VIEW(ExtraRewardView)
};

// The chest, and what was in it.
class ExtraRewardLayout : public UIComponent {
public:
    using UIComponent::Init;
    void Init(const std::string& firstRewardState, const std::string& secondRewardState,
              const std::string& rewardItemsType);
    void DrawLayout(const std::vector<Ref<CostModel>>& loot);

    Signal<> onGetRewardSignal;
    Ref<DailyBonusExtraRewardLoader> extraRewardLoader;
    Ref<ExtraRewardView> extraReward;

private:
    void DrawExtraRewards();
    void OnGetRewardClick() { onGetRewardSignal.Invoke(); }
    VIEW(ExtraRewardLayout)
};
