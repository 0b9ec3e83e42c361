/*
 * Declares the common exploring window and the points where variants differ. The base keeps the
 * flow between idle and busy to itself in private methods, while the virtual ones supply workers,
 * slots, costs, rewards and the condition for starting. A variant that overrides a drawing method
 * is therefore still called at the right moment by DrawContent and UpdateIdleView.
 */
#pragma once
#include "features/characters/selection/WorkerSelector.h"
#include "features/production/exploring/ExploringModel.h"
#include "features/production/exploring/ExploringRewardsView.h"
#include "world/windows/UpgradeWindow.h"

class ContextImagePreview;
class CostItemLoader;

// Who goes, what it costs, how long it takes and what may come of it; while they are away, when they will be back.
class ExploringWindow : public UpgradableObjectWindow {
public:
    void Init() override;

protected:
    using Characters = WorkerSelector::Characters;

    // Callers use the result unchecked, so the target must be set and be an ExploringModel.
    ExploringModel* exploring() const { return As<ExploringModel>(target); }
    WorkersController* workerController() const;
    virtual bool upgradeVisible() const { return target->HasUpgrade(); }
    // Decides whether the start button is active; one selected worker is enough unless a variant
    // asks for more.
    virtual bool canStart() const { return characterSelector->HasSelectedWorkers(); }
    virtual std::string startExploringErrorAlias() const { return "ui_error_select_worker_first"; }
    virtual Characters GetWorkers() const;
    virtual int GetWorkerSlotsCount() const { return exploring()->workerCapacity(); }

    virtual void InitCostContainer();
    virtual void DrawSlots();
    virtual void DrawRewards();
    virtual void DrawCosts();
    virtual void UpdateStartExploringButton();
    virtual void OnNonActiveStartExploringButtonClick();
    // Not virtual: a variant changes the list through GetWorkers.
    void DrawWorkerLoader();
    void UpdateIdleView();

    void InitParameters() override;
    void RemoveTargetListeners() override;
    void DrawContent() override;
    void OnObjectStateChange() override;

    Ref<WorkerSelector> characterSelector;
    Ref<ExploringRewardsView> rewardLoader;
    Ref<CostItemLoader> costsLoader;

private:
    void DrawIdleView();
    void DrawBusyView();
    void UpdateTime();
    void OnCostsChange();
    void OnStartExploringButtonClick();
    void OnSkipButtonClick();
    void ExecuteSlotHelper();

    Ref<SceneObject> exploringContent;
    Ref<ContextImagePreview> contextImagePreview;
    Ref<ObjectTimerView> timerView;
    Ref<ButtonSimpleWithLabel> startExploringButton;
    Ref<ButtonSimplePremium> skipButton;
    VIEW(ExploringWindow)
};
