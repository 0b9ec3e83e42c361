/*
 * Builds the windows of objects that run one plan at a time: a common base and three kinds, one
 * with commentators, one for several workers and one with a single worker slot. The base hands the
 * object's plans to the plan loader and closes on the loader's signal or when the object's timer
 * fires. In the two worker windows a change of workers goes to the model first and only then
 * redraws the loader, so that it draws from the model's new state. When the target's listeners are
 * removed, the model is told to reset that choice.
 */
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/economy/RandomSets.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/characters/selection/LocalWorkerSelector.h"
#include "features/characters/selection/WorkerSelector.h"
#include "features/production/LocalWorkerObject.h"
#include "features/production/PlanLoader.h"
#include "features/production/WorkerAssignment.h"
#include "ui/UserInterfaceModel.h"
#include "ui/controls/Commentators.h"
#include "ui/controls/UseRandomView.h"
#include "world/windows/ObjectWindowModels.h"
#include "world/windows/UpgradeWindow.h"

namespace {
// Of an object that runs one plan at a time. It closes when a plan begins, is skipped or is done.
class SinglePlanWindow : public UpgradableObjectWindow {
public:
    void Init() override {
        UpgradableObjectWindow::Init();
        planLoader->closeSignal.Add(this, &SinglePlanWindow::Close);
        planLoader->ingredientClickSignal.Add(this, &SinglePlanWindow::FindProduction);
    }
    void OnAnimationEnd() override {
        UpgradableObjectWindow::OnAnimationEnd();
        // DrawContent has already drawn the wanted plan; it is shown once more when the opening
        // animation is over.
        ShowTargetPlan();
    }

protected:
    FarmModel* farm() const { return As<FarmModel>(target); }

    void InitParameters() override {
        // The timer belongs to the target, so it is hooked up here and not in Init with the
        // loader's signals. An object without a timer has nothing to hear.
        if (auto* timer = farm()->GetTimer()) Hear(timer->triggerSignal, &SinglePlanWindow::OnPlanDone);
        planLoader->SetObjectLibraryId(target->libraryId());
    }
    void DrawContent() override {
        planLoader->SetData(GetPlans());
        // A plan the window was opened for goes before the one at work. With neither, the loader
        // is given null.
        planLoader->DrawLoader(targetPlan() ? targetPlan() : farm()->GetActivePlan());
        const auto chances = target->useRandom();
        useRandomView->Init(AbstractItemLoader::Data(chances.begin(), chances.end()));
        DrawUpgradeButton(target->HasUpgrade());
    }
    void UpdateUI() override {
        DrawUpgradeButton(target->HasUpgrade());
        ShowTargetPlan();
    }
    // A change of the object's state leaves the open window as it is; closing comes from the
    // loader's signal or from the timer.
    void OnObjectStateChange() override {}

    Ref<PlanLoader> planLoader;

private:
    // Null when the window was opened for no plan in particular. The model has to be a
    // WindowModelWithPlans, as the result of the cast is read at once.
    PlanModelBase* targetPlan() const { return As<WindowModelWithPlans>(model)->targetPlan; }
    // The one at work is there even if its event is over by now.
    FarmModel::Plans GetPlans() const {
        FarmModel::Plans plans = farm()->GetPlanModels();
        const Ref<PlanModelBase> active = farm()->GetActivePlan();
        // Goes in at the front, and only when the list lacks it, so that it does not show twice.
        if (active && !std::ranges::count(plans, active)) plans.insert(plans.begin(), active);
        return plans;
    }
    void ShowTargetPlan() {
        // Without a wanted plan nothing is called, so a refresh through UpdateUI leaves the
        // player's own selection alone.
        if (targetPlan()) planLoader->ShowPlan(targetPlan());
    }
    void FindProduction(int resourceId) { farm()->FindProduction(resourceId); }
    void OnPlanDone() { Close(); }

    Ref<SceneObject> planContent;
    Ref<UseRandomView> useRandomView;
    VIEW(SinglePlanWindow)
};
PARTS(SinglePlanWindow, UpgradableObjectWindow, planContent, planLoader, useRandomView)

// Somebody stands by and comments on what the player does.
class FarmWindow : public SinglePlanWindow {
public:
    void Init() override {
        SinglePlanWindow::Init();
        planLoader->targetItemChange.Add(this, &FarmWindow::OnTargetItemChange);
        planLoader->butResourceSignal.Add(this, &FarmWindow::OnBuyIngredient);
    }

protected:
    void InitParameters() override {
        SinglePlanWindow::InitParameters();
        // Only the view is hidden when the object has no commentators; the controller still gets
        // the empty list and is still asked for comments.
        commentatorController->SetVisible(!farm()->commentatorsData().empty());
        commentatorController->SetCommentatorsData(farm()->commentatorsData());
        commentatorController->DrawCommentators(true);
    }
    void DrawContent() override {
        SinglePlanWindow::DrawContent();
        ShowComment("farm_model_open");
    }
    void AfterRemovedFromStage() override {
        SinglePlanWindow::AfterRemovedFromStage();
        // A count left over would bring the first remark too soon if the window is opened again.
        targetItemChangeCount = 0;
        commentatorController->ClearCommentators();
    }

private:
    void ShowComment(const char* actionId) { commentatorController->ShowActionComment(actionId); }
    void OnBuyIngredient() { ShowComment("farm_model_buy_ingredient"); }
    void OnTargetItemChange() {
        // With a limit of 3 the first three changes pass in silence and the fourth gets a remark.
        // The count then restarts at 1, not 0, so the next remark comes three changes later, at
        // the seventh. A limit of 0 gives a remark at every change.
        if (!target || ++targetItemChangeCount <= farm()->commentatorsChangeTargetCount()) return;
        targetItemChangeCount = 1;
        ShowComment("farm_model_wheel");
    }

    Ref<CommentatorViewController> commentatorController;
    int targetItemChangeCount = 0;
    VIEW(FarmWindow)
};
PARTS(FarmWindow, SinglePlanWindow, commentatorController)
WINDOW(FarmWindow, "farm", "ObjectWindow/UpgradableObjectWindow/FarmWindow")

// How many workers are chosen decides what a plan takes and gives.
class FactoryWindow : public SinglePlanWindow {
public:
    void Init() override {
        SinglePlanWindow::Init();
        characterSelector->Init();
        // The assignment is built on the selector, so the selector is initialized before it.
        workers = New<WorkerAssignment>(characterSelector);
        workers->changeSignal.Add(this, &FactoryWindow::UpdatePlans);
        planLoader->changePlanSignal.Add(this, &FactoryWindow::OnChangePlan);
        planLoader->rewardLoader->needWorkerSignal.Add(workers.get(), &WorkerAssignment::AskForWorker);
    }

protected:
    void InitParameters() override {
        SinglePlanWindow::InitParameters();
        workers->Open(target);
        // Gives the selector the cycle time of the plan at work from the start. With no plan at
        // work the time is set when changePlanSignal comes.
        if (PlanModelBase* plan = factory()->GetActivePlan()) OnChangePlan(plan);
    }
    void DrawContent() override {
        // The capacity is that of the stage the object has reached, so it is read anew at each
        // drawing.
        workers->Draw(factory()->workerCapacity());
        SinglePlanWindow::DrawContent();
        PointOutCharacters();
    }
    void UpdateUI() override {
        SinglePlanWindow::UpdateUI();
        PointOutCharacters();
    }
    void RemoveTargetListeners() override {
        workers->Close();
        // UpdatePlans has passed the chosen workers to the model; the reset keeps that choice from
        // outliving the window's hold on the target.
        if (target) factory()->ResetPlansUpdate();
    }

private:
    FactoryModel* factory() const { return As<FactoryModel>(target); }
    void PointOutCharacters() {
        auto* wanted = As<CharacterWindowModel>(model);
        // Characters can be wanted by library id or by their own id; both lists are passed on at
        // each drawing and refresh.
        characterSelector->ShowLibCharacters(wanted->charactersLibIds);
        characterSelector->ShowConcreteCharacters(wanted->charactersIds);
    }
    // The next one has to stay for as long as it takes with him.
    void OnChangePlan(PlanModelBase* plan) {
        // With two workers chosen this asks for the cycle time of three, with none chosen for that
        // of one.
        const int count = static_cast<int>(characterSelector->selectedWorkers.size()) + 1;
        characterSelector->SetWorkCycleTime(static_cast<FactoryPlanModel*>(plan)->CycleTimeOf(count));
    }
    void UpdatePlans() {
        // A plan at work was begun with its own workers, so a new selection must not change its
        // figures while the object is busy.
        if (!target || target->isBusy()) return;
        factory()->UpdatePlansReward(characterSelector->selectedWorkers);
        planLoader->RedrawLoader();
    }

    Ref<WorkerSelector> characterSelector;
    Ref<WorkerAssignment> workers;
    VIEW(FactoryWindow)
};
PARTS(FactoryWindow, SinglePlanWindow, characterSelector)
WINDOW(FactoryWindow, "factory", "ObjectWindow/UpgradableObjectWindow/FactoryWindow")

// Nothing begins before its own worker has been put into his place.
class LocalWorkerObjectWindow : public SinglePlanWindow {
public:
    void Init() override {
        SinglePlanWindow::Init();
        workerSelector->Init();
        workerSelector->slotEngageSignal.Add(this, &LocalWorkerObjectWindow::OnSlotEngage);
        workerSelector->slotReleaseSignal.Add(this, &LocalWorkerObjectWindow::OnSlotRelease);
        planLoader->changePlanSignal.Add(this, &LocalWorkerObjectWindow::OnChangePlan);
        planLoader->rewardLoader->needWorkerSignal.Add(this, &LocalWorkerObjectWindow::AskForWorker);
    }

protected:
    void InitParameters() override {
        SinglePlanWindow::InitParameters();
        if (PlanModelBase* plan = workshop()->GetActivePlan()) OnChangePlan(plan);
    }
    void DrawContent() override {
        workerSelector->DrawView(workshop());
        SinglePlanWindow::DrawContent();
    }
    void RemoveTargetListeners() override {
        // The same reset as on releasing the slot, so a worker left in it does not stay chosen in
        // the model.
        if (target) workshop()->ResetSelectedWorker();
    }

private:
    LocalWorkerObjectModel* workshop() const { return As<LocalWorkerObjectModel>(target); }
    // There is one slot, so the plan's plain cycle time holds and no workers are counted as in
    // FactoryWindow.
    void OnChangePlan(PlanModelBase* plan) { workerSelector->SetWorkCycleTime(plan->cycleTime()); }
    void AskForWorker() {
        // Only tells the player what to do; nobody is put into the slot for him.
        target->userData->uiModel()->ShowErrorNotification(Translate("ui_error_select_worker_first"));
    }
    void OnSlotEngage() {
        // The slot can signal while the window has no target, and then there is no model to tell.
        if (!target) return;
        workshop()->AfterWorkerSelect();
        planLoader->RedrawLoader();
    }
    void OnSlotRelease() {
        if (!target) return;
        workshop()->ResetSelectedWorker();
        planLoader->RedrawLoader();
    }

    Ref<LocalWorkerSelector> workerSelector;
    VIEW(LocalWorkerObjectWindow)
};
PARTS(LocalWorkerObjectWindow, SinglePlanWindow, workerSelector)
WINDOW(LocalWorkerObjectWindow, "local_worker_object", "ObjectWindow/UpgradableObjectWindow/LocalWorkerObjectWindow")
}  // namespace
