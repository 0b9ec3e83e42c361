/*
 * Shows a generator's recharge with one of two faces: idle, with costs, duration and a build
 * button, or busy, with the time left and a skip button. Init wires the controls, InitParameters
 * binds the window to its target and the timer's signals, and DrawContent picks the face from
 * isBusy(). A change of workers or costs redraws the build button, a timer tick redraws the time
 * left, and the timer's trigger closes the window. When a recharge or a skip goes ahead, the
 * window closes first.
 */
#include "app/base/IUserData.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/characters/selection/WorkerSelector.h"
#include "features/economy/costs/CostButtons.h"
#include "features/economy/costs/Purchases.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/production/WorkerAssignment.h"
#include "features/production/generators/GeneratorModel.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/SimpleItemLoader.h"
#include "world/windows/ObjectWindow.h"

namespace {
// A generator is spent: so many workers with these things make it work again.
class GeneratorRechargeWindow : public ObjectWindow {
public:
    void Init() override {
        ObjectWindow::Init();
        timeLeftDescription->SetText(Translate("ui_recharge_time_left_description"));
        skipButton->labelRepeatableText = Translate("ui_button_skip");
        costsLoader->Init("ingredient-cost-item");
        costsLoader->refreshSignal.Add(this, &GeneratorRechargeWindow::DrawBuildButton);
        characterSelector->Init();
        workers = New<WorkerAssignment>(characterSelector);
        workers->changeSignal.Add(this, &GeneratorRechargeWindow::DrawBuildButton);
        // Needs workers to exist already, since the signal is given its plain pointer.
        buildButton->onNonActiveButtonClick.Add(workers.get(), &WorkerAssignment::AskForWorker);
        buildButton->OnButtonClickSignal.Add(this, &GeneratorRechargeWindow::OnBuildButtonClick);
        skipButton->OnButtonClickSignal.Add(this, &GeneratorRechargeWindow::OnSkipButtonClick);
    }

    Ref<SceneObject> rechargeContent;
    Ref<ContextImagePreview> objectPreview;
    Ref<ObjectTimerView> timerView;           // how long it will take
    Ref<ConstructionTimerView> timeLeftView;  // and how long it still takes
    Ref<TextField> timeLeftDescription, costsTitle;
    Ref<SimpleItemLoader> costsLoader;
    Ref<WorkerSelector> characterSelector;
    Ref<ButtonSimplePremium> skipButton;
    Ref<ButtonSimpleWithLabel> buildButton;

protected:
    // The target must be a GeneratorModel: the callers use the result of the cast without a test.
    GeneratorModel* generatorModel() const { return As<GeneratorModel>(target); }
    int workerCount() const { return generatorModel()->generatorAttributes().rechargeWorkerCount(); }

    void InitParameters() override {
        workers->Open(target);
        // Without a timer there is nothing to follow, and the window then gets neither ticks nor
        // the closing trigger.
        if (auto* timer = generatorModel()->GetTimer()) {
            Hear(timer->tickSignal, &GeneratorRechargeWindow::UpdateTimeLeft);
            Hear(timer->triggerSignal, &GeneratorRechargeWindow::OnRecharged);
        }
        characterSelector->SetWorkCycleTime(generatorModel()->generatorAttributes().rechargeTime());
    }
    // Ends what workers->Open(target) began in InitParameters.
    void RemoveTargetListeners() override { workers->Close(); }
    // State changes redraw nothing through this hook; while busy, the ticks keep the window up to
    // date.
    void OnObjectStateChange() override {}

    void DrawContent() override {
        const bool busy = generatorModel()->isBusy();
        workers->Draw(workerCount());
        objectPreview->SetContextImage(generatorModel()->GetContextImageUrl());
        buildButton->SetLabelText(Translate(generatorModel()->generatorAttributes().rechargeAlias()));
        // While busy the loader gets an empty list, so no costs of the next recharge remain in it.
        costsLoader->SetData(busy ? std::vector<Ref<CostModel>>() : generatorModel()->generatorBehavior->rechargeCosts);
        costsLoader->DrawLoader();
        costsLoader->SetVisible(!busy);
        costsTitle->SetText(Translate("ui_plan_ingredients"));
        costsTitle->SetVisible(!busy && !generatorModel()->generatorBehavior->rechargeCosts.empty());
        const int time = generatorModel()->generatorAttributes().rechargeTime();
        // A recharge that takes no time shows no duration, even when idle: time 0 hides the view.
        timerView->SetVisible(!busy && time > 0);
        timerView->DrawView(Translate("ui_object_working_time") + ":", StringUtils::TimeInUSFormat(time, 3), false);
        timeLeftView->SetVisible(busy);
        timeLeftDescription->SetVisible(busy);
        buildButton->SetVisible(!busy);
        skipButton->SetVisible(busy);
        // Has to follow the SetVisible calls above, because UpdateTimeLeft does nothing while
        // skipButton is hidden.
        if (busy) UpdateTimeLeft();
        else DrawBuildButton();
    }

private:
    void DrawBuildButton() {
        // The selector and the loader can signal when no target is set.
        if (!target) return;
        buildButton->SetPlate(PlateFor(generatorModel()->generatorBehavior->rechargeCosts));
        // The count must match exactly. With 2 workers required, 1 selected leaves the button
        // inactive; with none required, 0 selected is enough.
        if (target->isProcessing()) buildButton->SetStateWait();
        else buildButton->SetInteractable(characterSelector->GetSelectedWorkerCount() == workerCount());
    }
    void UpdateTimeLeft() {
        // A visible skip button stands for the busy face, so ticks are ignored on the idle one.
        if (!skipButton->visible()) return;
        BaseTimer* timer = generatorModel()->GetTimer();
        timeLeftView->SetTimerText(timer->GetTimeActiveFormat());
        skipButton->SetInteractable(timer->canSkip() && !target->isProcessing());
        skipButton->SetPrice(generatorModel()->generatorBehavior->GetSkipPrice());
    }
    void OnRecharged() { Close(); }
    void OnBuildButtonClick() {
        // Close() comes before the last use of the generator, so a reference of its own keeps it
        // alive without going through target.
        Ref generator = generatorModel();
        // The wait is tested first, so CanFinish is not asked while a command is under way or the
        // timer is due.
        if (MustWait(generator->isProcessing() || generator->GetTimer()->due) || !workers->CanFinish()) return;
        const auto workerIds = characterSelector->GetSelectedWorkerIds();
        // With goods missing, the purchase takes along the chosen workers and the work time, and
        // this handler returns without starting the recharge itself.
        if (!generator->isEnoughResourcesToRecharge()) {
            const auto& costs = generator->generatorBehavior->rechargeCosts;
            const auto missing = New<PurchaseResourceDefaultImpl>(costs, Translate("ui_window_confirm_buy_resource"));
            return generator->userData->resourcesHandler()->OpenPurchaseWindow(
                New<WorkPurchase>(missing, workerIds, characterSelector->GetWorkCycleTime()));
        }
        Close();
        generator->StartRecharge(workerIds);
    }
    void OnSkipButtonClick() {
        // Taken before Close() for the same reason as in OnBuildButtonClick: Skip() is called
        // afterwards.
        Ref generator = generatorModel();
        Close();
        generator->generatorBehavior->Skip();
    }

    Ref<WorkerAssignment> workers;
    VIEW(GeneratorRechargeWindow)
};
PARTS(GeneratorRechargeWindow, ObjectWindow, rechargeContent, objectPreview, timerView, timeLeftView,
      timeLeftDescription, costsTitle, costsLoader, characterSelector, skipButton, buildButton)
WINDOW(GeneratorRechargeWindow, "generator_recharge", "GeneratorRechargeWindow")
}  // namespace
