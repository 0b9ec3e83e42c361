#pragma once
#include "world/entities/IUpgradable.h"
#include "world/windows/ObjectWindow.h"

class ButtonSimplePremium;
class ButtonSimpleWithLabel;
class CostItemLoader;
class LevelRequirementView;
class LockedQuestView;
class ObjectPreview;
class ObjectTimerView;
class WorkerSelector;
class WorkersController;

// Where a work on something of the map begins: what it costs, who does it, how long it takes, and what still locks it.
// Kinds say what they work on.
class UpgradeWindow : public ObjectWindow {
public:
    void Init() override;
    void AfterAddedToStage() override;
    void OnAnimationEnd() override { TrySelectWorkers(); }
    void OnFrame() override;

    Ref<ObjectPreview> objectPreview;
    Ref<LevelRequirementView> levelRequirementView;
    Ref<CostItemLoader> costsLoader;
    Ref<WorkerSelector> characterSelector;
    Ref<ObjectTimerView> timerView, timeLeftView;
    Ref<LockedQuestView> lockedQuestView;
    Ref<ButtonSimplePremium> skipButton;
    Ref<ButtonSimpleWithLabel> buildButton;

protected:
    using Costs = IUpgradable::Costs;
    virtual IUpgradable* unlockTarget() const;
    virtual std::string GetConstructionTimeLeftDescription() const;
    virtual void AfterSkip() { Close(); }
    virtual void DrawBusyView();
    virtual void DrawIdleView();
    virtual void CostChangeHandler();
    virtual bool IsEnableToDraw() const;
    virtual int GetRequiredConstructionLevel() const;
    virtual int GetRequiredWorkerCount() const;
    virtual Costs GetConstructionCosts() const;
    virtual bool IsEnoughResourceToConstruction() const;
    virtual bool IsLevelReachedToConstruction() const;
    virtual int GetConstructionTime() const;
    virtual std::string GetIconUrl() const;
    virtual std::string GetDescription() const;
    virtual std::string GetBuildButtonLabel() const;
    virtual void DrawBuildButton();
    virtual void BuildButtonClickHandler();
    virtual void Redraw();
    virtual std::optional<Point> GetWorkerStartPoint() const;  // where somebody appears who is hired here

    void AfterRemovedFromStage() override;
    void InitParameters() override;
    void DrawContent() override;
    void OnObjectStateChange() override { Redraw(); }

    bool IsEnoughWorkers() const;
    void TrySelectWorkers();
    void Build(bool closeWindowRequired);  // or offers what is missing
    void OpenPurchaseWindow(const Costs& costs);
    void ShowNotification(const std::string& alias) const;
    void ShowDisableWorkNotification();

    bool refreshBlocked = false;  // the costs are being paid

private:
    const char* GetRefusal() const;  // why the work can't begin, or none
    void DrawWorkers();
    void DrawCosts(const Costs& costs);
    void ReloadWorkerLoader();
    void ExecuteSlotHelper();
    void OnInactiveBuildButtonClick();
    void OnSkipClick();
    void SkipComplete();
    void UpdateTimeLeft();

    bool isAffordable = false;  // helpers are chosen when it becomes so
    Ref<BaseTimer> upgradeTimer;
    Ref<WorkersController> workerController;
    VIEW(UpgradeWindow)
};

// The windows of objects that can be extended: a button in their head opens the window above.
class UpgradableObjectWindow : public ObjectWindow {
public:
    void Init() override;
    void OnAnimationEnd() override;

protected:
    void DrawUpgradeButton(bool hasUpgrade);
    void UpdateUpgradeButtonEnabled(bool enable);
    virtual void ShowUpgradeWindow();
    VIEW(UpgradableObjectWindow)
};
