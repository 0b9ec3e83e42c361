/*
 * Drives the window of one exploring object, which is either idle, with workers to pick and a
 * start button, or busy, with a countdown and a skip button. InitParameters ties the window to the
 * signals of its target, and DrawContent draws everything for the state found. While idle, a
 * change of selection or costs goes through UpdateIdleView, which hands the worker count to the
 * model before rewards, costs and button are read back from it. The buttons only pass requests to
 * the model; the window closes when signals tell that a run has begun, ended or been skipped.
 */
#include "features/production/exploring/ExploringWindow.h"
#include "app/base/IUserData.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostButtons.h"
#include "features/economy/costs/Purchases.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/production/exploring/ExploringActions.h"
#include "ui/UserInterfaceModel.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/CostItemLoader.h"
#include "world/characters/CharacterModelBase.h"
#include "world/characters/work/WorkersController.h"
#include "world/locations/ILocationHandler.h"

PARTS(ExploringWindow, UpgradableObjectWindow, exploringContent, contextImagePreview, rewardLoader, characterSelector,
      costsLoader, timerView, startExploringButton, skipButton)
WINDOW(ExploringWindow, "exploring", "ObjectWindow/UpgradableObjectWindow/ExploringWindow")

void ExploringWindow::Init() {
    UpgradableObjectWindow::Init();
    contextImagePreview->Init();
    rewardLoader->Init();
    InitCostContainer();
    startExploringButton->OnButtonClickSignal.Add(this, &ExploringWindow::OnStartExploringButtonClick);
    startExploringButton->onNonActiveButtonClick.Add(this, &ExploringWindow::OnNonActiveStartExploringButtonClick);
    skipButton->labelRepeatableText = Translate("ui_button_skip");
    skipButton->OnButtonClickSignal.Add(this, &ExploringWindow::OnSkipButtonClick);
    characterSelector->selectSignal.Add(this, &ExploringWindow::UpdateIdleView);
    characterSelector->removeCharacterSignal.Add(this, &ExploringWindow::UpdateIdleView);
    characterSelector->executeSlotWorkerHelperSignal.Add(this, &ExploringWindow::ExecuteSlotHelper);
}

void ExploringWindow::InitCostContainer() { costsLoader->Init(); }

WorkersController* ExploringWindow::workerController() const {
    return target->userData->locationHandler()->workerController();
}
ExploringWindow::Characters ExploringWindow::GetWorkers() const { return workerController()->GetWorkers(); }

void ExploringWindow::InitParameters() {
    // A skipped or finished run closes the window instead of turning it back to the idle view.
    Hear(exploring()->skipCompleteSignal, &ExploringWindow::Close);
    Hear(exploring()->changeCostsSignal, &ExploringWindow::UpdateIdleView);
    Hear(exploring()->GetTimer()->tickSignal, &ExploringWindow::UpdateTime);
    Hear(exploring()->GetTimer()->triggerSignal, &ExploringWindow::Close);
    Hear(target->userData->resourcesHandler()->changeResourcesSignal, &ExploringWindow::OnCostsChange);
    Hear(workerController()->characterCountChangeSignal, &ExploringWindow::DrawWorkerLoader);
    characterSelector->SetWorkCycleTime(exploring()->cycleTime());
    characterSelector->SetRecruitButtonVisibility(workerController()->GetRecruitButtonEnabled());
}

// Undoes on the model what the UpdateByWorkerAmount calls set for the chosen workers, so that the
// choice does not outlive the window's hold on this target. Without a target there is no model to
// reset.
void ExploringWindow::RemoveTargetListeners() {
    if (!target) return;
    exploring()->ResetUpdateByWorkerAmount();
    characterSelector->Clear();
}

// Drawing

void ExploringWindow::DrawContent() {
    DrawUpgradeButton(upgradeVisible());
    contextImagePreview->SetContextImage(exploring()->GetObjectContextImageUrl());
    DrawWorkerLoader();
    DrawSlots();
    // The model must know the worker count before costs and rewards are read from it below, or
    // they would be drawn for another count.
    exploring()->UpdateByWorkerAmount(characterSelector->GetSelectedWorkerCount());
    DrawCosts();
    DrawRewards();
    exploring()->isBusy() ? DrawBusyView() : DrawIdleView();
    // The cast to a reference throws std::bad_cast if the window was opened with another kind of
    // model.
    auto& wanted = dynamic_cast<ExploringWindowModel&>(*model);
    characterSelector->ShowLibCharacters(wanted.charactersLibIds);
    characterSelector->ShowConcreteCharacters(wanted.charactersIds);
}

// Runs on every change in the number of characters too, busy or not, so the visibility is worked
// out anew each time.
void ExploringWindow::DrawWorkerLoader() {
    characterSelector->SetCharacterLoaderVisible(!exploring()->isBusy());
    characterSelector->DrawCharacterLoader(GetWorkers());
}

void ExploringWindow::DrawSlots() {
    characterSelector->DrawSlotLoader(target->GetWorkingCharacters(), GetWorkerSlotsCount());
}
void ExploringWindow::DrawRewards() { rewardLoader->Init(exploring()->GetRewards(), true); }

// The costs are hidden during a run, and also when there is nothing to pay.
void ExploringWindow::DrawCosts() {
    costsLoader->SetCostsVisibility(!exploring()->isBusy() && !exploring()->GetStartCosts().empty());
    costsLoader->SetData(exploring()->GetStartCosts());
    costsLoader->DrawLoader();
}

void ExploringWindow::DrawIdleView() {
    timerView->DrawView(Translate("ui_exploring_time") + ":", StringUtils::TimeInUSFormat(exploring()->cycleTime(), 3),
                        true);
    skipButton->SetVisible(false);
    startExploringButton->SetVisible(true);
    UpdateStartExploringButton();
}

void ExploringWindow::DrawBusyView() {
    timerView->DrawView(Translate("ui_exploring_time_left") + ":", "", true);
    characterSelector->Lock();
    startExploringButton->SetVisible(false);
    skipButton->SetVisible(true);
    // The timer was drawn with an empty text above. Without this call it would stay blank until
    // the next tick.
    UpdateTime();
}

void ExploringWindow::UpdateTime() {
    if (!exploring()->isBusy()) return;
    timerView->UpdateTime(exploring()->GetTimer()->GetTimeActiveFormat());
    skipButton->SetInteractable(!target->isProcessing());
    // Asked again on each tick, so a price that depends on the time left stays current.
    skipButton->SetPrice(exploring()->GetSkipPrice());
}

void ExploringWindow::UpdateStartExploringButton() {
    const bool isProcessing = target->isProcessing();
    // Lock and Unlock are called only when the selector differs from the target, so this method
    // can run as often as needed.
    if (isProcessing != characterSelector->isLocked())
        isProcessing ? characterSelector->Lock() : characterSelector->Unlock();
    if (isProcessing) return startExploringButton->SetStateWait();
    startExploringButton->SetLabelText(exploring()->actionName());
    startExploringButton->SetPlate(PlateFor(exploring()->GetStartCosts()));
    startExploringButton->SetInteractable(canStart());
}

// The selector's signals are tied in Init and not per target, so one may arrive while there is no
// target. The rows of rewards are updated in place here, while DrawRewards sets them up afresh.
void ExploringWindow::UpdateIdleView() {
    if (!target || exploring()->isBusy()) return;
    exploring()->UpdateByWorkerAmount(characterSelector->GetSelectedWorkerCount());
    rewardLoader->UpdateUi();
    DrawCosts();
    UpdateStartExploringButton();
}

// Resources do not alter the selection, so only the button, whose plate depends on the costs, is
// refreshed.
void ExploringWindow::OnCostsChange() {
    if (!exploring()->isBusy()) UpdateStartExploringButton();
}

// A run that has begun or a full object leaves nothing to choose here. Other changes, such as the
// end of processing, only concern the button.
void ExploringWindow::OnObjectStateChange() {
    if (exploring()->isBusy() || exploring()->isFull()) Close();
    else UpdateStartExploringButton();
}

// The buttons

void ExploringWindow::OnStartExploringButtonClick() {
    if (MustWait(target->isProcessing() || exploring()->GetTimer()->due)) return;
    const int time = exploring()->cycleTime();
    if (!workerController()->IsCharactersCanStartWork(characterSelector->selectedWorkers, static_cast<float>(time),
                                                      true))
        return;
    // The lambda may run later, after a confirmation, so it holds the model and a copy of the ids
    // and does not touch the window or its selection.
    auto start = [object = Ref(exploring()), workerIds = characterSelector->GetSelectedWorkerIds()] {
        object->StartAction(workerIds);
    };
    if (target->IsEnoughTimeForWork(time)) start();
    else target->ConfirmActivation(start);
}

void ExploringWindow::OnNonActiveStartExploringButtonClick() {
    target->ShowObjectNotification(Translate(startExploringErrorAlias()));
}

void ExploringWindow::OnSkipButtonClick() {
    // Asked at the click, because the button's state dates from the last tick.
    if (exploring()->GetTimer()->canSkip()) exploring()->SkipExploring();
}

void ExploringWindow::ExecuteSlotHelper() {
    // The answer may come after the window is gone or has lost its target, so the window is held
    // weakly and both are checked before anyone is selected.
    const auto select = [self = Weak<ExploringWindow>(this)](auto& hired) {
        if (self && self->target) self->characterSelector->TrySelectWorkers(hired);
    };
    workerController()->ExecuteSlotWorkerHelper(target->GetRandomBottomInnerBorderPoint(),
                                                characterSelector->GetWorkCycleTime(), select);
}
