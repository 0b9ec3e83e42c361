#pragma once
#include "ui/UIComponent.h"

class WareCard;
class WareModel;

// One thing that a ware's card may say: its price, or what locks it. The card's template says which of them it has.
class WareStateView : public UIElementSimple {
public:
    virtual void Enter(WareModel*) {}
    virtual void Exit();

protected:
    WareCard& card() const;

private:
    VIEW(WareStateView)
};

class StorageUnlockedView : public WareStateView {
public:
    void Enter(WareModel* ware) override;
    VIEW(StorageUnlockedView)
};

class LevelRequirementsView : public WareStateView {
public:
    void Enter(WareModel* ware) override;
    VIEW(LevelRequirementsView)
};

// Its button leads to the quest.
class LockedByQuestView : public WareStateView {
public:
    void Enter(WareModel* ware) override;
    void Exit() override;
    void ShowHelper();  // a hand on the button, until somebody has looked at the quest
    void HideHelper();
    void OnCreate() override;

    bool shownHelper = false;

private:
    void PointAtButton();
    void OnLogoClick();

    Ref<WareModel> data;
    VIEW(LockedByQuestView)
};

class LockedByResearchView : public WareStateView {
public:
    void Enter(WareModel* ware) override;
    VIEW(LockedByResearchView)
};

class LockedByBuildLimitView : public WareStateView {
public:
    void Enter(WareModel* ware) override;
    VIEW(LockedByBuildLimitView)
};

class LockedByLocationView : public WareStateView {
public:
    void Enter(WareModel* ware) override;
    VIEW(LockedByLocationView)
};

class LockedBySeasonStageView : public WareStateView {
public:
    void Enter(WareModel* ware) override;
    VIEW(LockedBySeasonStageView)
};

class UnlockedView : public WareStateView {
public:
    void Enter(WareModel* ware) override;
    VIEW(UnlockedView)
};
