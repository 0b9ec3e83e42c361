#pragma once
#include "ui/UIComponent.h"

class LifetimeTimerView;
class LockedResearchView;
class SmallCostLoader;
class WareModel;

// The face that all kinds of ware items share.
class WareCard : public UIComponent {
public:
    void Enter(WareModel* ware);  // shows the first thing that locks it, or its price
    void ShowCount(const std::string& text);
    void ShowText(const std::string& text);

    Ref<TextField> title, description, buildLimit;
    Ref<ImageLoader> icon;
    Ref<SceneObject> shineBackground, lockIcon, supportResearchView;
    Ref<BaseButtonSimple> logoButton;       // to the quest that locks it
    Ref<LockedResearchView> researchView;
    Ref<SmallCostLoader> costLoader;
    Ref<LifetimeTimerView> temporaryView;
    bool dimmed = false;

private:
    void Exit();
    void EnterLevelRequirements(WareModel* ware);
    void EnterLockedByQuest(WareModel* ware);
    void EnterLockedByResearch(WareModel* ware);
    void EnterLockedByBuildLimit(WareModel* ware);
    void EnterLockedBySeasonStage(WareModel* ware);
    void EnterUnlocked(WareModel* ware);
    void DrawBuildLimit(WareModel* ware);
    void DrawCosts(WareModel* ware);
    VIEW(WareCard)
};
