#pragma once
#include "features/hud/hints/HintIcons.h"
#include "ui/hints/Hints.h"
#include "ui/images/ImageLoader.h"

class ButtonSimpleWithLabel;
class GameResource;

// Hints that controls of windows lend to the hint controller. Their owners make one, fill it and listen to its button.

class HintWithButton : public HintBaseView {
public:
    void SetButtonLabel(const std::string& text);
    void OnCreate() override;

    Signal<> onActionButtonClick;
    Ref<ButtonSimpleWithLabel> actionButton;

private:
    void OnClick() { onActionButtonClick.Invoke(); }
    VIEW(HintWithButton)
};

// "Show": where a season's task leads, a pet's house, a free home for a worker.
class ActionSeasonPassHint : public HintWithButton {
public:
    void OnCreate() override;
    VIEW(ActionSeasonPassHint)
};

class HintTextPlusButton : public HintWithButton {
public:
    void InitButton(const std::string& title, const std::string& buttonLabel);
    VIEW(HintTextPlusButton)
};

// What is inside a box, a chest or an offer: for certain, and perhaps.
class HintRewardWithRandom : public HintBaseView {
public:
    using HintBaseView::Init;
    void Init(const std::string& title, const std::string& description, const HintIcons::Costs& rewards,
              const HintIcons::Choices& randoms = {}, float verticalOffset = 0);

    Ref<HintIcons> rewardsLoader, randomsLoader;

protected:
    virtual bool showsAmounts() const { return true; }

private:
    VIEW(HintRewardWithRandom)
};
class LootBoxHint : public HintRewardWithRandom {
protected:
    bool showsAmounts() const override { return false; }
    VIEW(LootBoxHint)
};
class RewardChestHint : public HintRewardWithRandom {
    VIEW(RewardChestHint)
};

// A card of the build menu: how long it takes, what it gives and what it needs.
class WareHint : public HintBaseView {
public:
    WareHint() { widestText = 390; }  // so that it also fits above the first card, and covers none
    using HintBaseView::Init;
    void Init(const std::string& title, const std::string& description, float verticalOffset = 0,
              float horizontalOffset = 0) override;
    float verticalOffset() const override { return HintBaseView::verticalOffset() + 30; }

protected:
    virtual bool showsTitle() const { return false; }  // its card does
    VIEW(WareHint)
};
class GeneratorWareHint : public WareHint {
public:
    void SetTimerText(const std::string& text);
    void SetResourceAmount(const std::string& text);
    void DrawCosts(const HintIcons::Costs& costs) { costLoader->ShowCosts("", costs); }
    void OnCreate() override;

    Ref<TextField> timerView, resourceAmountLabel;
    Ref<HintIcons> costLoader;

protected:
    bool showsTitle() const override { return true; }
    VIEW(GeneratorWareHint)
};

// A picture that tells on a tap what is inside.
class ImageWithRewardHint : public InteractiveImageLoader {
public:
    enum class HintType { RewardHint, RewardReceivedHint, LootBoxHint };
    using InteractiveImageLoader::Init;
    void Init(HintType hintType);
    void SetHintType(HintType value);
    void SetHintRewards(HintIcons::Costs rewards) { _bonusRewards = std::move(rewards); }
    void SetHintTitle(const std::string& text) { _title = text; }
    void RemoveHint();
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;

protected:
    IHintView* CreateHint() override;
    void InitHint() override;

private:
    HintIcons::Costs _bonusRewards;
    std::string _title;
    HintType _hintType = HintType::RewardHint;
    VIEW(ImageWithRewardHint)
};
