/*
 * Shows one window with two faces for a generator that needs recharging. While the generator is
 * idle, the player picks workers, sees the costs and starts the recharge; while it is busy, the
 * same window locks the workers, counts down the time and offers to skip it. Init connects the
 * window's own widgets, InitParameters connects the target's timer and worker controller, and
 * DrawContent chooses the face. From then on signals refresh just the parts they concern.
 */
#include "app/IUserData.h"
#include "app/StringUtils.h"
#include "app/Translator.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/production/GeneratorModel.h"
#include "features/characters/WorkerSelector.h"
#include "features/resources/Purchases.h"
#include "features/resources/ResourcesHandler.h"
#include "ui/Buttons.h"
#include "ui/ImageLoader.h"
#include "ui/ItemLoaders.h"
#include "ui/ObjectWindow.h"
#include "ui/TimerViews.h"
#include "world/characters/WorkersController.h"
#include "world/locations/ILocationHandler.h"

namespace {
// A generator is spent: so many workers with these things make it work again.
class GeneratorRechargeWindow : public ObjectWindow {
public:
    void Init() override {
        ObjectWindow::Init();
        timeLeftView->DrawDescription(Translate("ui_recharge_time_left_description"));
        skipButton->labelRepeatableText = Translate("ui_button_skip");
        costsLoader->Init("ingredient-cost-item");
        // The button depends on the costs and on the chosen workers, so a change in either leads
        // back to DrawBuildButton.
        costsLoader->refreshSignal.Add(this, &GeneratorRechargeWindow::DrawBuildButton);
        characterSelector->selectSignal.Add(this, &GeneratorRechargeWindow::DrawBuildButton);
        characterSelector->removeCharacterSignal.Add(this, &GeneratorRechargeWindow::DrawBuildButton);
        characterSelector->executeSlotWorkerHelperSignal.Add(this, &GeneratorRechargeWindow::ExecuteSlotHelper);
        buildButton->OnButtonClickSignal.Add(this, &GeneratorRechargeWindow::OnBuildButtonClick);
        skipButton->OnButtonClickSignal.Add(this, &GeneratorRechargeWindow::OnSkipButtonClick);
    }

    Ref<ImageLoader> objectPreview;
    Ref<ObjectTimerView> timerView, timeLeftView;  // how long it will take, and how long it still takes
    Ref<SimpleItemLoader> costsLoader;
    Ref<WorkerSelector> characterSelector;
    Ref<ButtonSimplePremium> skipButton;
    Ref<ButtonSimpleWithLabel> buildButton;

protected:
    GeneratorModel* generatorModel() const { return As<GeneratorModel>(target); }
    WorkersController* workerController() const { return target->userData->locationHandler()->workerController(); }
    int workerCount() const { return generatorModel()->generatorAttributes().rechargeWorkerCount(); }

    // These signals belong to the target and its location and not to the window. Whatever is added
    // here has to be removed again in RemoveTargetListeners.
    void InitParameters() override {
        workerController()->characterCountChangeSignal.Add(this, &GeneratorRechargeWindow::OnWorkerCountChange);
        generatorModel()->GetTimer()->tickSignal.Add(this, &GeneratorRechargeWindow::UpdateTimeLeft);
        characterSelector->SetWorkCycleTime(generatorModel()->generatorAttributes().rechargeTime());
    }
    void RemoveTargetListeners() override {
        // May be called with no target set, and then there is nothing to disconnect.
        if (!target) return;
        if (auto* workers = workerController()) workers->characterCountChangeSignal.Remove(this, &GeneratorRechargeWindow::OnWorkerCountChange);
        generatorModel()->GetTimer()->tickSignal.Remove(this, &GeneratorRechargeWindow::UpdateTimeLeft);
        characterSelector->Clear();
    }
    // A change of state redraws nothing here; the timer's ticks and the selector's signals keep
    // the window current.
    void OnObjectStateChange() override {}

    void DrawContent() override {
        const bool busy = generatorModel()->isBusy();
        characterSelector->SetVisible(workerCount() > 0);
        // A generator that needs no workers hides the selector and leaves its lists undrawn.
        if (workerCount() > 0) {
            characterSelector->DrawCharacterLoader(workerController());
            characterSelector->DrawSlotLoader(generatorModel()->GetWorkingCharacters(), workerCount());
            busy ? characterSelector->Lock() : characterSelector->Unlock();
        }
        objectPreview->LoadImage(generatorModel()->GetContextImageUrl()).Forget();
        buildButton->SetLabelText(Translate(generatorModel()->generatorAttributes().rechargeAlias()));
        // A busy generator gets an empty list, and DrawLoader runs in both cases so that costs
        // drawn earlier do not stay on screen.
        costsLoader->SetData(busy ? std::vector<Ref<CostModel>>() : generatorModel()->generatorBehavior->rechargeCosts);
        costsLoader->DrawLoader();
        const int time = generatorModel()->generatorAttributes().rechargeTime();
        // A recharge that takes 0 time shows no duration.
        timerView->SetVisible(!busy && time > 0);
        timerView->DrawView(Translate("ui_object_working_time") + ":", StringUtils::TimeInUSFormat(time, 3), false);
        timeLeftView->SetVisible(busy);
        buildButton->SetVisible(!busy);
        // Has to be set before UpdateTimeLeft below, which returns at once while this button is
        // hidden and would leave the time and the price blank until the next tick.
        skipButton->SetVisible(busy);
        if (busy) UpdateTimeLeft();
        else DrawBuildButton();
    }

private:
    void DrawBuildButton() {
        // The selector and the costs can send their signals while the window has no target.
        if (!target) return;
        // While a request for the object is being processed, the button waits, whatever has been
        // selected.
        if (target->isProcessing()) buildButton->SetStateWait();
        else buildButton->SetInteractable(characterSelector->GetSelectedWorkerCount() == workerCount());
    }
    void UpdateTimeLeft() {
        // The timer's signal is connected whichever face is drawn, so the hidden button serves as
        // the sign that there is no countdown to update.
        if (!skipButton->visible()) return;
        BaseTimer* timer = generatorModel()->GetTimer();
        timeLeftView->UpdateTime(timer->GetTimeActiveFormat());
        skipButton->SetInteractable(timer->canSkip() && !target->isProcessing());
        // Asked again on each tick, so the price shown follows the time that is left.
        skipButton->SetPrice(generatorModel()->generatorBehavior->GetSkipPrice());
    }
    // Only the list of characters is redrawn; the slots keep the workers already chosen.
    void OnWorkerCountChange() { characterSelector->DrawCharacterLoader(workerController()); }
    void ExecuteSlotHelper() {
        // The answer may come after the window has closed or lost its target. The weak pointer and
        // the check of target make it a no-op then.
        workerController()->ExecuteSlotWorkerHelper(target->GetRandomBottomInnerBorderPoint(), [self = Weak<GeneratorRechargeWindow>(this)](auto& hired) { if (self && self->target) self->characterSelector->TrySelectWorkers(hired); });
    }
    void OnBuildButtonClick() {
        Ref generator = generatorModel();
        // When something is missing, the purchase window opens and nothing starts. This method
        // leaves the recharge window open, so the selection is not lost here.
        if (!generator->isEnoughResourcesToRecharge())
            return generator->userData->resourcesHandler()->OpenPurchaseWindow(New<PurchaseResourceDefaultImpl>(generator->generatorBehavior->rechargeCosts, Translate("ui_window_confirm_buy_resource")));
        // Read before Close, because RemoveTargetListeners clears the selector.
        const auto workers = characterSelector->GetSelectedWorkerIds();
        Close();
        generator->StartRecharge(workers);
    }
    void OnSkipButtonClick() {
        // The Ref is taken before Close, since generatorModel() goes through target, and it keeps
        // the generator alive for the call to Skip.
        Ref generator = generatorModel();
        Close();
        generator->generatorBehavior->Skip();
    }
    VIEW(GeneratorRechargeWindow)
};
PARTS(GeneratorRechargeWindow, ObjectWindow, objectPreview, timerView, timeLeftView, costsLoader, characterSelector, skipButton, buildButton)
TEMPLATE(GeneratorRechargeWindow, "Prefabs/Windows/GeneratorRechargeWindow")
}
