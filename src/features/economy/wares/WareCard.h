#pragma once
#include "ui/UIComponent.h"

class LifetimeTimerView;
class LockedResearchView;
class SmallCostLoader;
class WareModel;

// How many of a ware there are, of how many there may be: "2/5".
class BuildLimit : public UIComponent {
public:
    using UIComponent::Init;
    void Init(WareModel* ware);
    void SetText(const std::string& text);

    Ref<TextField> _textField;

private:
    VIEW(BuildLimit)
};

// The face that all kinds of ware items share. Its state views, on the same node, fill it.
class WareCard : public UIComponent {
public:
    void ClearState();
    void SetDimmed(bool dimmed);
    void ShowText(const std::string& text);
    void DrawCosts(WareModel* ware);

    Ref<TextField> title, description;
    Ref<BuildLimit> buildLimit;
    Ref<ImageLoader> icon;
    Ref<SceneObject> shineBackground, lockIcon, supportResearchView;
    Ref<BaseButtonSimple> logoButton;  // to the quest that locks it
    Ref<LockedResearchView> researchView;
    Ref<SmallCostLoader> costLoader;
    Ref<LifetimeTimerView> temporaryView;

private:
    VIEW(WareCard)
};
