#include "features/production/FarmWindows.h"
#include "app/IUserData.h"
#include "app/Translator.h"
#include "engine/Layout.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/production/LocalWorkerObject.h"
#include "features/characters/WorkerSelector.h"
#include "features/resources/ResourcesHandler.h"
#include "ui/Commentators.h"
#include "world/characters/CharacterKinds.h"
#include "world/characters/WorkersController.h"
#include "world/locations/ILocationHandler.h"

PARTS(PlansWindow, UpgradableObjectWindow, planLoader, _ingredientsBlock)

void PlansWindow::Init() {
    UpgradableObjectWindow::Init();
    planLoader->Init(planItemType());
    planLoader->changePlanSignal.Add(this, &PlansWindow::ReloadIngredientsBlock);
    _ingredientsBlock->Init();
    _ingredientsBlock->startSignal.Add(this, &PlansWindow::OnStart);
    _ingredientsBlock->_costLoader->itemClickSignal.Add(this, &PlansWindow::FindProduction);
}

void PlansWindow::OnAnimationEnd() {
    UpgradableObjectWindow::OnAnimationEnd();
    ShowTargetPlan();
}

void PlansWindow::OnObjectStateChange() {
    _ingredientsBlock->UpdateState();
    DrawUpgradeButton(target->HasUpgrade());
}

void PlansWindow::DrawContent() {
    DrawUpgradeButton(target->HasUpgrade());
    const auto plans = farm()->GetPlanModels();
    planLoader->SetData(plans);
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
    UpgradableObjectWindow::AfterRemovedFromStage();
    planLoader->selectedPlan = nullptr;
    _ingredientsBlock->Clear();
}

namespace {
// Its plan begins, or is done: there is nothing more to choose.
class FarmWindow : public PlansWindow {
public:
    void Init() override {
        PlansWindow::Init();
        planLoader->changePlanSignal.Add(this, &FarmWindow::OnTargetItemChange);
        SceneObject* place = commentatorController->node;  // under the plan in full
        place->SetParent(_ingredientsBlock->node->parent());
        place->Need<SizeHint>()->preferred = {480, 320};
        commentatorController->isNameFieldNeeded = false;
        commentatorController->commentOffset = {95, -10};
    }
    Ref<CommentatorViewController> commentatorController;

protected:
    void InitParameters() override {
        farm()->GetTimer()->triggerSignal.Add(this, &FarmWindow::Close);
        commentatorController->SetVisible(!farm()->commentatorsData().empty());
        commentatorController->SetCommentatorsData(farm()->commentatorsData());
        commentatorController->DrawCommentators(false);
        for (auto& commentator : commentatorController->commentators) {
            commentator->node->SetAnchors({0.5f, 0}, {0.5f, 0});
            commentator->node->SetPivot({0.5f, 0});
            commentator->node->SetSizeDelta({150, 165});
        }
    }
    void RemoveTargetListeners() override {
        if (!farm() || !farm()->planController) return;
        farm()->GetTimer()->triggerSignal.Remove(this, &FarmWindow::Close);
        for (auto& plan : farm()->planController->planModels) plan->closeWindowSignal.Remove(this, &FarmWindow::Close);
    }
    void DrawContent() override {
        PlansWindow::DrawContent();
        for (auto& plan : farm()->planController->planModels) plan->closeWindowSignal.Add(this, &FarmWindow::Close);
        targetItemChangeCount = 0;
        Comment("farm_model_open");
    }
    void AfterRemovedFromStage() override {
        PlansWindow::AfterRemovedFromStage();
        commentatorController->ClearCommentators();
    }

private:
    void Comment(const char* action) { commentatorController->ShowActionComment(action); }
    void OnTargetItemChange(PlanModelBase*) {
        if (!farm() || ++targetItemChangeCount <= farm()->commentatorsChangeTargetCount()) return;
        targetItemChangeCount = 1;
        Comment("farm_model_wheel");
    }
    int targetItemChangeCount = 0;
    VIEW(FarmWindow)
};
PARTS(FarmWindow, PlansWindow, commentatorController)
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

// With the workers: how many are chosen decides what a plan takes and gives.
class FactoryWindow : public FarmWindow {
public:
    void Init() override {
        FarmWindow::Init();
        characterSelector->selectSignal.Add(this, &FactoryWindow::UpdatePlans);
        characterSelector->removeCharacterSignal.Add(this, &FactoryWindow::UpdatePlans);
        characterSelector->executeSlotWorkerHelperSignal.Add(this, &FactoryWindow::ExecuteSlotHelper);
        planLoader->changePlanSignal.Add(this, &FactoryWindow::OnChangePlan);
    }
    Ref<WorkerSelector> characterSelector;

protected:
    FactoryModel* factory() const { return As<FactoryModel>(target); }
    WorkersController* workerController() const { return target->userData->locationHandler()->workerController(); }
    void InitParameters() override {
        FarmWindow::InitParameters();
        workerController()->characterCountChangeSignal.Add(this, &FactoryWindow::ReloadWorkerLoader);
    }
    void RemoveTargetListeners() override {
        if (!target) return;
        if (auto* workers = workerController()) workers->characterCountChangeSignal.Remove(this, &FactoryWindow::ReloadWorkerLoader);
        factory()->ResetPlansUpdate();
        characterSelector->Clear();
        FarmWindow::RemoveTargetListeners();
    }
    void DrawContent() override {
        const bool busy = factory()->isBusy();
        ReloadWorkerLoader();
        characterSelector->DrawSlotLoader(busy ? factory()->GetWorkingCharacters() : WorkerSelector::Characters(), factory()->workerCapacity());
        busy ? characterSelector->Lock() : characterSelector->Unlock();
        if (!busy) factory()->UpdatePlansReward({});
        FarmWindow::DrawContent();
        PointOut();
    }
    void UpdateUI() override {
        FarmWindow::UpdateUI();
        PointOut();
    }
    void StartPlan(PlanModelBase* plan) override {
        if (plan->IsEnoughResourceToStart()) return FarmWindow::StartPlan(plan);
        target->userData->resourcesHandler()->OpenPurchaseWindow(New<PurchaseResourceDefaultImpl>(plan->ingredients(), Translate("ui_buy_resource_farm_supply")));
    }

private:
    void PointOut() {
        auto* people = As<CharacterWindowModel>(model);
        characterSelector->ShowLibCharacters(people->charactersLibIds);
        characterSelector->ShowConcreteCharacters(people->charactersIds);
    }
    void ReloadWorkerLoader() { characterSelector->DrawCharacterLoader(workerController()); }
    void OnChangePlan(PlanModelBase* plan) { characterSelector->SetWorkCycleTime(plan->cycleTime()); }
    void ExecuteSlotHelper() {
        workerController()->ExecuteSlotWorkerHelper(target->GetRandomBottomInnerBorderPoint(), [self = Weak<FactoryWindow>(this)](auto& hired) { if (self && self->target) self->characterSelector->TrySelectWorkers(hired); });
    }
    void UpdatePlans() {
        factory()->UpdatePlansReward(characterSelector->selectedWorkers);
        planLoader->DrawLoader();
        if (planLoader->selectedPlan) _ingredientsBlock->ReloadData(planLoader->selectedPlan);
    }
    VIEW(FactoryWindow)
};
PARTS(FactoryWindow, FarmWindow, characterSelector)
TEMPLATE(FactoryWindow, "Prefabs/Windows/ObjectWindow/UpgradableObjectWindow/FactoryWindow")
}
