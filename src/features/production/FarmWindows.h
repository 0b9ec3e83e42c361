/*
 * Declares a window for the plans of a FarmModel, in which a start passes through the virtual
 * StartPlan, so that a subclass can put its own step before it.
 */
#pragma once
#include "features/production/PlanViews.h"
#include "features/production/ProductionWindowModels.h"
#include "world/windows/UpgradeWindow.h"

// The plans of an object on one side, one of them in full on the other.
class PlansWindow : public UpgradableObjectWindow {
public:
    void Init() override;
    void OnAnimationEnd() override;

    Ref<PlanLoader> planLoader;
    Ref<QueueFactoryIngredientsBlock> _ingredientsBlock;

protected:
    FarmModel* farm() const { return As<FarmModel>(target); }
    virtual const char* planItemType() const { return "plan-reward-item"; }
    void DrawContent() override;
    void AfterRemovedFromStage() override;
    void OnObjectStateChange() override;
    void UpdateUI() override { ShowTargetPlan(); }
    // By default only the plan's signal is sent; the window itself starts nothing.
    virtual void StartPlan(PlanModelBase* plan) { plan->DispatchStartPlanSignal(); }
    void ShowTargetPlan();

private:
    // Takes the plan whose ingredients the block is to show.
    void ReloadIngredientsBlock(PlanModelBase* plan);
    void OnStart(PlanModelBase* plan) { StartPlan(plan); }
    void FindProduction(int resourceId) { farm()->FindProduction(resourceId); }
    VIEW(PlansWindow)
};
