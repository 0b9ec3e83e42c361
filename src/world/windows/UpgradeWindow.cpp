/*
 * Runs the window in which work on an object is prepared, started, watched and skipped.
 * DrawContent chooses between the busy view with the time left and the idle view with
 * requirements, costs and build button. Both read the work through unlockTarget() and the getters,
 * so a subclass can change the content and keep the drawing. A click on the build button passes
 * GetRefusal and CanUpgrade before it leads to Upgrade or a purchase. refreshBlocked holds back
 * refreshes while a request is under way. UpgradableObjectWindow, at the end, gives other windows
 * a button that leads to an upgrade window.
 */
#include "world/windows/UpgradeWindow.h"
#include "app/base/IUserData.h"
#include "app/base/StringUtils.h"
#include "app/base/Timers.h"
#include "app/base/Translator.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/characters/selection/WorkerSelector.h"
#include "features/economy/costs/CostButtons.h"
#include "features/economy/costs/Purchases.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/quests/book/LockedQuestView.h"
#include "ui/UserInterfaceModel.h"
#include "ui/buttons/UpgradeButton.h"
#include "ui/controls/TimerViews.h"
#include "ui/hints/ArrowPointer.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/CostItemLoader.h"
#include "world/actions/IEntityAction.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/work/WorkersController.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/windows/ObjectPreview.h"
#include "world/windows/ObjectWindowModels.h"

PARTS(UpgradeWindow, ObjectWindow, objectPreview, levelRequirementView, costsLoader, characterSelector, timerView,
      timeLeftView, lockedQuestView, skipButton, buildButton)
PARTS(UpgradableObjectWindow, ObjectWindow, upgradeButton)
WINDOW(UpgradeWindow, "upgrade", "ObjectWindow/UpgradeWindow/UpgradeWindow")

void UpgradeWindow::Init() {
    ObjectWindow::Init();
    objectPreview->Init();
    costsLoader->Init();
    skipButton->labelRepeatableText = Translate("ui_button_skip");
    skipButton->OnButtonClickSignal.Add(this, &UpgradeWindow::OnSkipClick);
    buildButton->OnButtonClickSignal.Add(this, &UpgradeWindow::BuildButtonClickHandler);
    // Clicks on the inactive button are heard too, so that the player can be told what is missing.
    buildButton->onNonActiveButtonClick.Add(this, &UpgradeWindow::OnInactiveBuildButtonClick);
    characterSelector->selectSignal.Add(this, &UpgradeWindow::DrawBuildButton);
    characterSelector->removeCharacterSignal.Add(this, &UpgradeWindow::DrawBuildButton);
    characterSelector->executeSlotWorkerHelperSignal.Add(this, &UpgradeWindow::ExecuteSlotHelper);
    characterSelector->refreshSignal.Add(this, &UpgradeWindow::ReloadWorkerLoader);
    characterSelector->showNotificationSignal.Add(this, &UpgradeWindow::ShowDisableWorkNotification);
    costsLoader->refreshSignal.Add(this, &UpgradeWindow::CostChangeHandler);
}

// What is worked on

IUpgradable* UpgradeWindow::unlockTarget() const { return target; }
std::string UpgradeWindow::GetConstructionTimeLeftDescription() const {
    return Translate("ui_upgrade_time_left_description");
}
bool UpgradeWindow::IsEnableToDraw() const { return target && target->HasUpgrade(); }
int UpgradeWindow::GetRequiredConstructionLevel() const { return target->GetUpgradeLevel(); }
int UpgradeWindow::GetRequiredWorkerCount() const { return target->GetUpgradeWorkerCount(); }
UpgradeWindow::Costs UpgradeWindow::GetConstructionCosts() const { return target->GetUpgradeCosts(); }
bool UpgradeWindow::IsEnoughResourceToConstruction() const { return target->IsEnoughResourcesToUpgrade(); }
bool UpgradeWindow::IsLevelReachedToConstruction() const { return target->IsLevelReachedToUpgrade(); }
int UpgradeWindow::GetConstructionTime() const { return target->GetUpgradeTime(); }
std::string UpgradeWindow::GetIconUrl() const { return target->GetUpgradeIconUrl(); }
std::string UpgradeWindow::GetDescription() const { return Translate(target->GetUpgradeDescriptionAlias()); }

std::optional<Point> UpgradeWindow::GetWorkerStartPoint() const { return target->GetRandomBottomInnerBorderPoint(); }

std::string UpgradeWindow::GetBuildButtonLabel() const {
    const std::string alias = unlockTarget()->GetUpgradeButtonAlias();
    return Translate(alias.empty() ? "ui_btn_upgrade" : alias);
}

// Coming and going

void UpgradeWindow::InitParameters() {
    // AfterModelSet calls this after StopHearing, so a window that turns to another object doesn't
    // go on hearing the timer of the one before.
    workerController = IUserData::current->locationHandler()->workerController();
    Hear(workerController->characterCountChangeSignal, &UpgradeWindow::ReloadWorkerLoader);
    upgradeTimer = unlockTarget()->GetUpgradeTimer();
    // Work without a timer has no ticks to hear, and UpdateTimeLeft then returns at once.
    if (upgradeTimer) Hear(upgradeTimer->tickSignal, &UpgradeWindow::UpdateTimeLeft);
    Hear(unlockTarget()->SkipUpgradeCompleteSignal(), &UpgradeWindow::SkipComplete);
}

void UpgradeWindow::AfterAddedToStage() {
    ObjectWindow::AfterAddedToStage();
    if (IsEnableToDraw()) DrawBuildButton();
}

void UpgradeWindow::AfterRemovedFromStage() {
    // Callbacks that may come late test workerController, so null also tells them that the window
    // has left the stage.
    upgradeTimer = nullptr;
    workerController = nullptr;
    characterSelector->Clear();
    costsLoader->Clear();
    ObjectWindow::AfterRemovedFromStage();
}

// Drawing

void UpgradeWindow::DrawContent() {
    if (!IsEnableToDraw()) return Close();
    // A drawing lifts the block unless a request is still under way for this object.
    refreshBlocked = unlockTarget()->isProcessing();
    objectPreview->SetContextImage(unlockTarget()->GetLocationContextImageUrl());
    objectPreview->SetObjectImage(GetIconUrl());
    objectPreview->SetDescriptionText(GetDescription());
    objectPreview->description->SetVisible(!GetDescription().empty());
    DrawWorkers();
    const bool busy = unlockTarget()->isUnderConstruction();
    timeLeftView->SetVisible(busy);
    busy ? DrawBusyView() : DrawIdleView();
}

void UpgradeWindow::Redraw() {
    if (!IsEnableToDraw()) return Close();
    // Read before DrawWindow, because DrawWorkers sets it anew. Workers are picked automatically
    // only if choosing was impossible until now; a choice the player could already make is left
    // alone.
    const bool couldChoose = characterSelector->selectCharacterEnabled;
    DrawWindow();
    if (!couldChoose) TrySelectWorkers();  // what else went on here is over
}

void UpgradeWindow::DrawWorkers() {
    auto* work = unlockTarget();
    // Workers come last: while the level or a quest still stands in the way, the selector is
    // hidden and its choice cleared.
    const bool needed = GetRequiredWorkerCount() > 0 && IsLevelReachedToConstruction() && !work->IsLockedByQuest();
    characterSelector->SetVisible(needed);
    if (!needed) {
        characterSelector->Clear();
        return;
    }
    const bool busy = work->isUnderConstruction();
    // Work in progress shows the workers it really has, idle work the ones chosen so far.
    auto engaged = busy ? work->GetWorkingCharacters() : characterSelector->selectedWorkers;
    // A chosen worker may have become unable to work since. During a request the list stays whole,
    // since those are the workers that were sent with it.
    if (!busy && !work->isProcessing()) std::erase_if(engaged, [](auto& worker) { return !worker->canWork(); });
    characterSelector->selectCharacterEnabled = work->CanUpgrade();
    characterSelector->DisableNativeHelper();
    characterSelector->SetWorkCycleTime(GetConstructionTime());
    characterSelector->SetCharacterLoaderVisible(!busy && work->CanUpgrade());
    characterSelector->DrawSlotLoader(engaged, GetRequiredWorkerCount());
    if (busy) characterSelector->Lock();
    else characterSelector->Unlock();
    ReloadWorkerLoader();
}

void UpgradeWindow::ReloadWorkerLoader() {
    // Several signals lead here, also while no workers are needed; a hidden selector is not
    // filled.
    if (characterSelector->visible()) characterSelector->DrawCharacterLoader(workerController);
}

void UpgradeWindow::DrawCosts(const Costs& costs) {
    costsLoader->SetVisible(!costs.empty());
    costsLoader->SetData(costs);
    costsLoader->DrawLoader();
}

void UpgradeWindow::DrawBusyView() {
    // An empty list also hides the costs that the idle view may have left.
    DrawCosts({});
    levelRequirementView->SetVisible(false);
    lockedQuestView->SetVisible(false);
    timerView->SetVisible(false);
    buildButton->SetVisible(false);
    skipButton->SetVisible(true);
    UpdateTimeLeft();
}

void UpgradeWindow::UpdateTimeLeft() {
    auto* work = unlockTarget();
    // Ticks call this as well as DrawBusyView. One that comes when the work is over must not bring
    // the skip button back.
    if (!upgradeTimer || !work || !work->isUnderConstruction()) return;
    timeLeftView->DrawView(GetConstructionTimeLeftDescription(), upgradeTimer->GetTimeUSFormat(), true);
    skipButton->SetVisible(upgradeTimer->canSkip());
    skipButton->SetInteractable(!work->isProcessing());
    skipButton->SetPrice(work->GetConstructionSkipPrice());
}

void UpgradeWindow::DrawIdleView() {
    // Kept so that CostChangeHandler can tell when the resources become sufficient.
    isAffordable = IsEnoughResourceToConstruction();
    const bool reached = IsLevelReachedToConstruction();
    // One obstacle is shown at a time. If the level is too low and a quest locks the work too,
    // only the level appears; the costs follow when neither is left.
    const auto quest = reached ? unlockTarget()->GetLockedQuest() : std::nullopt;
    levelRequirementView->SetVisible(!reached);
    if (!reached) levelRequirementView->DrawView(GetRequiredConstructionLevel());
    lockedQuestView->SetVisible(quest.has_value());
    if (quest) {
        lockedQuestView->SetQuest(quest);
        lockedQuestView->DrawDescription(Translate(unlockTarget()->GetQuestDescriptionAlias()));
    }
    DrawCosts(reached && !quest ? GetConstructionCosts() : Costs());
    // Unlike the costs, the time is still shown when only the level is missing; a quest sets it to
    // 0 and so hides it.
    const int time = quest ? 0 : GetConstructionTime();
    timerView->SetVisible(time > 0);
    if (time > 0)
        timerView->DrawView(Translate("ui_object_working_time") + ":", StringUtils::TimeInUSFormat(time, 3, " "), true);
    DrawBuildButton();
}

// A level, a quest's late reward, or the answer's word of who works here may come while it is open.
void UpgradeWindow::OnFrame() {
    if (!IsEnableToDraw()) return;
    if (unlockTarget()->isUnderConstruction()) {
        // The work can be under way before its workers are known. The slots are drawn again when
        // the list has arrived, and once they are filled isEmpty keeps this from running each
        // frame.
        const bool isEmpty = characterSelector->visible() && !characterSelector->HasSelectedWorkers();
        if (isEmpty && !unlockTarget()->GetWorkingCharacters().empty()) DrawWorkers();
        return;
    }
    if (refreshBlocked) return;
    const bool reached = IsLevelReachedToConstruction(), isQuestShown = lockedQuestView->visible();
    // The requirement should be visible exactly when the level is not reached, so equal values
    // mean an outdated view: reached is true and the requirement still shows. The second half
    // compares the quest view in the same way, and counts a quest only once the level is reached.
    if (reached == levelRequirementView->visible() || isQuestShown != (reached && unlockTarget()->IsLockedByQuest())) {
        Redraw();
        TrySelectWorkers();
    }
}

void UpgradeWindow::DrawBuildButton() {
    auto* work = unlockTarget();
    // The selector's signals may also come during construction, when the skip button has taken
    // this button's place.
    if (!work || work->isUnderConstruction()) return;
    skipButton->SetVisible(false);
    buildButton->SetVisible(true);
    buildButton->SetLabelText(GetBuildButtonLabel());
    buildButton->SetPlate(PlateFor(GetConstructionCosts()));
    if (work->isProcessing()) buildButton->SetStateWait();
    buildButton->SetInteractable(!work->isProcessing() && work->CanUpgrade() && IsLevelReachedToConstruction() &&
                                 !work->IsLockedByQuest());
}

void UpgradeWindow::CostChangeHandler() {
    if (refreshBlocked || !IsEnableToDraw() || unlockTarget()->isUnderConstruction()) return;
    DrawBuildButton();
    // exchange stores the new answer and returns the old one. With 5 coins of 10 it was false; at
    // 12 the old false lets workers be picked. If it was true already, the player's choice stays.
    if (!std::exchange(isAffordable, IsEnoughResourceToConstruction())) TrySelectWorkers();
}

// Workers

bool UpgradeWindow::IsEnoughWorkers() const {
    // The count must match exactly; where none are required, there are always enough.
    return GetRequiredWorkerCount() == 0 || characterSelector->GetSelectedWorkerCount() == GetRequiredWorkerCount();
}

// Who lacks the resources is sent to buy them first, provided that the work could begin then.
const char* UpgradeWindow::GetRefusal() const {
    // The answer is an alias still to be translated, or null when nothing stands in the way.
    static constexpr auto leavesTooSoon = "ui_notification_can_not_start_work";
    const auto time = static_cast<float>(GetConstructionTime());
    const int count = GetRequiredWorkerCount();
    const WorkersController& workers = *workerController;
    // A complete choice is judged by its own workers alone: can they start work of this length?
    if (IsEnoughWorkers())
        return workers.IsCharactersCanStartWork(characterSelector->selectedWorkers, time, false) ? nullptr
                                                                                                 : leavesTooSoon;
    // Missing workers are passed over only while resources are missing as well. The checks then
    // grow stricter: any worker, enough of them, enough for the whole time. The first to fail
    // gives the message, so if 3 are needed and only the check for 3 fails, the player is asked to
    // select workers.
    return IsEnoughResourceToConstruction()                            ? "ui_error_select_worker_first"
           : !workers.CheckAvailableCharactersToStartWork()            ? "not_available_workers_alias"
           : !workers.CheckAvailableCharactersToStartWork(count)       ? "ui_error_select_worker_first"
           : !workers.CheckAvailableCharactersToStartWork(count, time) ? leavesTooSoon
                                                                       : nullptr;
}

void UpgradeWindow::TrySelectWorkers() {
    // Called after redraws and cost changes in any state, so each condition is tested here and not
    // by the callers.
    if (!workerController || !characterSelector->visible() || !IsEnableToDraw()) return;
    if (!characterSelector->selectCharacterEnabled || unlockTarget()->isUnderConstruction()) return;
    if (!IsEnoughResourceToConstruction()) return;
    // One pick for each required worker: 3 required make 3 calls, whatever is chosen already.
    for (int i = 0; i < GetRequiredWorkerCount(); ++i) characterSelector->SelectWorkerByPriority(false);
}

void UpgradeWindow::ExecuteSlotHelper() {
    // The answer may come after the window has closed or left the stage, hence the weak pointer
    // and the test of the controller.
    const auto select = [self = Weak(this)](auto& hired) {
        if (self && self->workerController) self->characterSelector->TrySelectWorkers(hired);
    };
    workerController->ExecuteSlotWorkerHelper(GetWorkerStartPoint(), characterSelector->GetWorkCycleTime(), select);
}

void UpgradeWindow::ShowDisableWorkNotification() {
    auto* object = As<ObjectModel>(target);
    // Only an object of the map that lies outside the active location gets the other text.
    ShowNotification(!object || object->isOnActiveLocation() ? "ui_btn_upgrade_hint_disabled"
                                                             : "ui_btn_upgrade_on_other_location");
}

void UpgradeWindow::ShowNotification(const std::string& alias) const {
    IUserData::current->uiModel()->ShowErrorNotification(Translate(alias));
}

void UpgradeWindow::OnInactiveBuildButtonClick() {
    auto* work = unlockTarget();
    if (!work->CanUpgrade()) return ShowDisableWorkNotification();
    // A missing level or a locking quest gets no notice, since the idle view already shows it.
    if (IsLevelReachedToConstruction() && !work->IsLockedByQuest() && !IsEnoughWorkers())
        ShowNotification("ui_error_select_worker_first");
}

// The work begins

void UpgradeWindow::BuildButtonClickHandler() { Build(true); }

// Whatever may keep it from beginning comes before the player buys what is missing.
void UpgradeWindow::Build(bool closeWindowRequired) {
    if (const char* refusal = GetRefusal()) return ShowNotification(refusal);
    if (!unlockTarget()->CanUpgrade()) return ShowDisableWorkNotification();
    // May run only after the player has confirmed. By then the window can be gone or the resources
    // spent, so both are checked again inside.
    auto start = [self = Weak<UpgradeWindow>(this), closeWindowRequired] {
        if (!self || !self->unlockTarget()) return;
        if (!self->IsEnoughResourceToConstruction()) return self->OpenPurchaseWindow(self->GetConstructionCosts());
        // Both come before Upgrade, so that changes it causes don't refresh the button while the
        // request is under way.
        self->refreshBlocked = true;
        self->buildButton->SetStateWait();
        self->unlockTarget()->Upgrade(self->characterSelector->GetSelectedWorkerIds(), closeWindowRequired);
    };
    // With too little time the same start is handed to the confirmation, so both ways begin the
    // work alike.
    if (unlockTarget()->IsEnoughTimeForWork(GetConstructionTime())) start();
    else unlockTarget()->ConfirmActivation(start);
}

void UpgradeWindow::OpenPurchaseWindow(const Costs& costs) {
    // Tests everything anew whenever it is asked: the window still exists and is on the stage, the
    // work can be drawn, and nothing refuses it.
    auto canBegin = [self = Weak(this)] {
        return self && self->workerController && self->IsEnableToDraw() && !self->GetRefusal();
    };
    const auto missing = New<PurchaseResourceDefaultImpl>(costs, Translate("ui_buy_resource_construction"));
    unlockTarget()->OpenPurchaseWindow(New<WorkPurchase>(missing, canBegin));
}

void UpgradeWindow::OnSkipClick() {
    // The button's state dates from the last tick or drawing, so the timer is asked again at the
    // click.
    if (upgradeTimer && upgradeTimer->canSkip()) unlockTarget()->UpgradeSkip();
}

void UpgradeWindow::SkipComplete() {
    // Keeps the button from being pressed again after the skip has gone through.
    skipButton->SetInteractable(false);
    AfterSkip();
}

// Windows that lead here

void UpgradableObjectWindow::Init() {
    ObjectWindow::Init();
    upgradeButton->SetStateEnabled();
    upgradeButton->mouseClickSignal.Add(this, &UpgradableObjectWindow::ShowUpgradeWindow);
}

void UpgradableObjectWindow::DrawUpgradeButton(bool hasUpgrade) { upgradeButton->SetVisible(hasUpgrade); }
void UpgradableObjectWindow::UpdateUpgradeButtonEnabled(bool enable) { upgradeButton->SetEnable(enable); }
void UpgradableObjectWindow::ShowUpgradeWindow() {
    // An object may have no such action; the click then does nothing.
    if (auto action = target->GetShowUpgradeWindowAction()) action->Execute();
}

void UpgradableObjectWindow::OnAnimationEnd() {
    auto* own = As<UpgradableObjectWindowModel>(model);
    // The flag is cleared in the model as it is read, so a later animation shows no arrow unless
    // UpdateBy brings the flag in again.
    if (own && std::exchange(own->showUpgradeButton, false))
        PanelArrowPointer::ShowArrowPointerAt(upgradeButton.get(), 0, 0, 6);  // once
}
