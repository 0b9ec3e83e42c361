#pragma once
#include "features/economy/resources/GameResource.h"
#include "features/economy/resources/LevelModel.h"
#include "ui/buttons/SignButtons.h"
#include "ui/controls/ProgressBars.h"
#include "ui/controls/TimerViews.h"
#include "ui/hints/Hints.h"

class EnergyModifierIconView;

// A title and one button.
class ResourceProgressBarHint : public HintBaseView {
public:
    using HintBaseView::Init;
    void Init(const std::string& title, const std::string& description, float verticalOffset = 0,
              float horizontalOffset = 0) override;
    void SubscribeToActionButton(std::function<void()> action);  // the button runs this one alone
    void UnsubscribeFromActionButton() { actionButton->OnButtonClickSignal.RemoveAll(); }
    void SetButtonLabel(const std::string& label) { actionButton->SetLabelText(label); }
    void SetResource(GameResource& resource);  // names it, and tells what it is for
    void OnCreate() override;
    Ref<TextField> caption;
    Ref<ButtonSimpleWithLabel> actionButton;
    VIEW(ResourceProgressBarHint)
};

// Ends with "0s": the server sends the unit in a moment.
class EnergyTimerView : public LifetimeTimerView {
public:
    void DrawStaticText() override;
    VIEW(EnergyTimerView)
};

// When the next unit comes, and what it costs to have all at once.
class EnergyBarHintView : public ResourceProgressBarHint {
public:
    using ResourceProgressBarHint::Init;
    void Init(const std::string& title, const std::string& description, RenewableResource* energy, bool isFull,
              float verticalOffset = 0, float horizontalOffset = 0);
    void SetTimer(BaseTimer* timer);
    void AfterAddedToStage() override;

    Ref<EnergyTimerView> textTimer;
    Ref<ButtonSimplePremium> _premiumButton;
    Ref<RenewableResource> resource;

private:
    void OnTimerTick();
    void OnPremiumButtonClick();
    VIEW(EnergyBarHintView)
};

// What the player has of a resource: its picture, the number, and a button to buy more.
class ResourceProgressBar : public BaseProgressBar {
public:
    static constexpr float S_HINT_PADDING = -10;

    ResourceProgressBar() { _useValueAbbreviation = true; }
    using BaseProgressBar::Init;
    virtual void Init(GameResource* resource);
    void AddIcon(const std::string& url);
    SceneObject* GetAnimationPoint() const { return animationPointRectTransform; }  // rewards fly there
    void UseResourceBuyButton(bool value);
    void OnHintActionButtonClick() { resourceBuyButton->OnButtonClickSignal.Invoke(); }
    IHintView* GetHintInstance() override;
    void ShowHint() override;
    void HideHint(IHintView* hintView) override;
    void OnCreate() override;

    Signal<ResourceProgressBar*, const std::string&> notificationSignal;  // with a text about the change
    Ref<ButtonSimpleWithLabel> hintButton;
    Ref<ResourceBuyButton> resourceBuyButton;
    Ref<SceneObject> animationPointRectTransform;
    Ref<ImageLoader> icon;
    std::string categoryName;
    Ref<GameResource> resource;
    bool useResourceBuyButton = true;
    bool followsResource = true;  // off, before Init: it shows only what its owner sets

protected:
    virtual void InitCapacity();
    virtual void OnAmountChange(int delta);
    virtual void OnHintOutdated() { InitHint(); }  // it is open, and says what was
    void ShowHintAt(SceneObject* place);
    virtual void DrawHintButton();
    IHintView* CreateHint() override;
    void InitHint() override;
    void DrawText(std::optional<int> originalValue) override;
    void OnMouseClickHandler() override {
        if (!hintButton) ShowHint();
    }
    int shownValue() const { return _shownValue.value_or(value()); }  // on its way to the value, after a change
    Ref<HintBaseView> hintBase;

private:
    bool isPurse() const;  // a number on the sky, and no bar
    void CountTo(int from);
    std::optional<int> _shownValue;
    VIEW(ResourceProgressBar)
};

class ExperienceProgressBar : public ResourceProgressBar {
public:
    using ResourceProgressBar::Init;
    void Init(GameResource* experience, LevelModel* levelModel);
    void OnLevelChange(const std::vector<Cost>& rewards);
    void CapacityChange();
    void SetLevelText(const std::string& text) { levelTB->SetText(text); }
    bool isMaxLevelReached() const { return levelModel->IsMaxLevelReached(value()); }
    void HideHint(IHintView* hintView) override { InteractiveUIComponent::HideHint(hintView); }
    void OnCreate() override;

    Ref<TextField> levelTB;
    Ref<LevelModel> levelModel;

protected:
    IHintView* CreateHint() override;
    void InitHint() override;
    void DrawText(std::optional<int> originalValue) override;
    void InitCapacity() override {}
    void DrawHintButton() override {}

private:
    VIEW(ExperienceProgressBar)
};

// May hold more than its capacity.
class EnergyProgressBar : public ResourceProgressBar {
public:
    using ResourceProgressBar::Init;
    void Init(RenewableResource* energy);
    void OnCreate() override;
    void OnCapacityChange();
    bool IsFull() const { return resource->amount() >= resource->capacity(); }
    void ShowHint() override;

    Ref<BaseButtonSimple> _textBackground;
    Ref<EnergyModifierIconView> modifierView;  // while a perk helps

protected:
    IHintView* CreateHint() override;
    void InitHint() override;
    void DrawText(std::optional<int> originalValue) override;
    void DrawHintButton() override {}
    void OnHintOutdated() override;

private:
    VIEW(EnergyProgressBar)
};

class SocialEnergyProgressBar : public ResourceProgressBar {
public:
    using ResourceProgressBar::Init;
    void Init(GameResource* resource) override;

private:
    void OnCapacityChange() { SetMaximum(resource->capacity()); }
    VIEW(SocialEnergyProgressBar)
};
