#include "features/production/FarmWindows.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/production/LocalWorkerObject.h"
#include "world/characters/CharacterKinds.h"

PARTS(PlansWindow, ObjectWindow, planLoader, _ingredientsBlock)

void PlansWindow::Init() {
    ObjectWindow::Init();
    planLoader->Init("plan-reward-item");
    planLoader->changePlanSignal.Add(this, &PlansWindow::ReloadIngredientsBlock);
    _ingredientsBlock->Init();
    _ingredientsBlock->startSignal.Add(this, &PlansWindow::OnStart);
    _ingredientsBlock->_costLoader->itemClickSignal.Add(this, &PlansWindow::FindProduction);
}

void PlansWindow::DrawContent() {
    const auto plans = farm()->GetPlanModels();
    planLoader->SetPlans(plans);
    planLoader->DrawLoader();
    PlanModelBase* shown = farm()->GetActivePlan();
    if (!shown && !plans.empty()) shown = plans[0];
    if (shown) planLoader->SelectPlan(shown);
    ShowTargetPlan();
}

void PlansWindow::ShowTargetPlan() {
    auto* plans = As<WindowModelWithPlans>(model);
    if (plans && plans->targetPlan) planLoader->ShowPlan(std::exchange(plans->targetPlan, nullptr));
}

void PlansWindow::ReloadIngredientsBlock(PlanModelBase* plan) { _ingredientsBlock->ReloadDataWithAnimation(plan); }

void PlansWindow::AfterRemovedFromStage() {
    ObjectWindow::AfterRemovedFromStage();
    planLoader->selectedPlan = nullptr;
    _ingredientsBlock->Clear();
}

namespace {
// Its plan begins, or is done: there is nothing more to choose.
class FarmWindow : public PlansWindow {
protected:
    void InitParameters() override { farm()->GetTimer()->triggerSignal.Add(this, &FarmWindow::Close); }
    void RemoveTargetListeners() override {
        if (!farm() || !farm()->planController) return;
        farm()->GetTimer()->triggerSignal.Remove(this, &FarmWindow::Close);
        for (auto& plan : farm()->planController->planModels) plan->closeWindowSignal.Remove(this, &FarmWindow::Close);
    }
    void DrawContent() override {
        PlansWindow::DrawContent();
        for (auto& plan : farm()->planController->planModels) plan->closeWindowSignal.Add(this, &FarmWindow::Close);
    }

private:
    VIEW(FarmWindow)
};
PARTS(FarmWindow, PlansWindow)
TEMPLATE(FarmWindow, "Prefabs/Windows/ObjectWindow/UpgradableObjectWindow/FarmWindow")

// Its worker is chosen while he is free.
class LocalWorkerObjectWindow : public FarmWindow {
protected:
    LocalWorkerObjectModel* workshop() const { return As<LocalWorkerObjectModel>(target); }
    void DrawContent() override {
        if (workshop()->localWorker && workshop()->localWorker->canWork()) workshop()->AfterWorkerSelect();
        FarmWindow::DrawContent();
    }
    void RemoveTargetListeners() override {
        FarmWindow::RemoveTargetListeners();
        if (workshop()) workshop()->ResetSelectedWorker();
    }

private:
    VIEW(LocalWorkerObjectWindow)
};
PARTS(LocalWorkerObjectWindow, FarmWindow)
TEMPLATE(LocalWorkerObjectWindow, "Prefabs/Windows/ObjectWindow/UpgradableObjectWindow/LocalWorkerObjectWindow")
}
