#pragma once
#include "features/production/PlanViews.h"
#include "features/production/ProductionWindowModels.h"
#include "ui/ObjectWindow.h"

// The plans of an object on one side, one of them in full on the other.
class PlansWindow : public ObjectWindow {
public:
    void Init() override;
    void OnAnimationEnd() override { ShowTargetPlan(); }

    Ref<PlanLoader> planLoader;
    Ref<QueueFactoryIngredientsBlock> _ingredientsBlock;

protected:
    FarmModel* farm() const { return As<FarmModel>(target); }
    void DrawContent() override;
    void AfterRemovedFromStage() override;
    void OnObjectStateChange() override { _ingredientsBlock->UpdateState(); }
    void UpdateUI() override { ShowTargetPlan(); }
    virtual void StartPlan(PlanModelBase* plan) { plan->DispatchStartPlanSignal(); }
    void ShowTargetPlan();

private:
    void ReloadIngredientsBlock(PlanModelBase* plan);
    void OnStart(PlanModelBase* plan) { StartPlan(plan); }
    void FindProduction(int resourceId) { farm()->FindProduction(resourceId); }
    VIEW(PlansWindow)
};
