#pragma once
#include "ui/UIComponent.h"

class ActionButtonMiddle;
class ImageLoader;
class ShineEffectView;

// The picture of a pass, on a background if it has one.
class SeasonPassIconView : public UIComponent {
public:
    void DrawView(const std::string& bgrIconUrl, const std::string& resourceIconUrl);

private:
    Ref<ImageLoader> backgroundIcon, resourceIcon;
    VIEW(SeasonPassIconView)
};

// It shines behind its lock until it is bought.
class SeasonPremiumPassIconView : public SeasonPassIconView {
public:
    void DrawLockedView() { SetLocked(true); }
    void DrawUnlockedView() { SetLocked(false); }

private:
    void SetLocked(bool locked);

    Ref<SceneObject> lockedView;
    Ref<ShineEffectView> shine;
    VIEW(SeasonPremiumPassIconView)
};

// The picture of the pass beside a button that sells it.
class SeasonPremiumPassBuyButton : public UIComponent {
public:
    void OnCreate() override;
    void DrawView(const std::string& bgrIconUrl, const std::string& resourceIconUrl);
    void DrawInactiveView(const std::string& bgrIconUrl, const std::string& resourceIconUrl);

    Signal<> onClick;

private:
    void SetOffered(bool offered);

    Ref<ShineEffectView> shine;
    Ref<SeasonPassIconView> seasonIcon;
    Ref<ActionButtonMiddle> buyButton;
    VIEW(SeasonPremiumPassBuyButton)
};
