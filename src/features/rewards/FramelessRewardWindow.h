/*
 * Declares the base of the reward windows that have no frame. Derived windows replace DrawContent
 * or OnGetClick, and share the loader, the shine and the buttons held here.
 */
#pragma once
#include "features/economy/resources/LootModel.h"
#include "ui/windows/BaseWindow.h"

class ButtonSimpleWithLabel;
class FramelessRewardLoader;
class FramelessRewardWindowModel;
class RewardShineEffectView;

// Rewards over a shine, without a frame. The windows of its kind derive from it.
class FramelessRewardWindow : public FramelessWindow {
public:
    void Init() override;
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;

    Ref<FramelessRewardLoader> rewardLoader;
    Ref<RewardShineEffectView> shine;
    Ref<ButtonSimpleWithLabel> getButton, _rewardedAdsButton;
    Ref<TextField> messageTB;

protected:
    void AfterModelSet() override;
    void InitHeader() override {}
    void DrawContent() override;
    // Closes at once by default. An override that delays this must see to it that Close is called
    // in the end.
    virtual void OnGetClick() { Close(); }
    // Null when the model is of another type.
    FramelessRewardWindowModel* rewards() const;

private:
    void OnLootAdded(LootModel* loot);
    void OnLootRemoved(LootModel* loot);
    void OnRewardedAdsButtonClick();
    void OnAdsRewardsReceived(const std::vector<Ref<LootModel>>& loot);
    VIEW(FramelessRewardWindow)
};
