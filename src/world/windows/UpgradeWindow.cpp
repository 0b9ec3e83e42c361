#include "world/windows/UpgradeWindow.h"
#include "app/IUserData.h"
#include "app/StringUtils.h"
#include "app/Timers.h"
#include "app/Translator.h"
#include "engine/Layout.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/quests/LockedQuestView.h"
#include "features/resources/Purchases.h"
#include "features/resources/ResourcesHandler.h"
#include "ui/ArrowPointer.h"
#include "ui/ButtonKinds.h"
#include "ui/ImageLoader.h"
#include "ui/ItemLoaders.h"
#include "ui/ProgressBars.h"
#include "ui/TimerViews.h"
#include "ui/UserInterfaceModel.h"
#include "world/ObjectModel.h"
#include "world/actions/IEntityAction.h"
#include "world/characters/WorkersController.h"
#include "world/locations/ILocationHandler.h"
#include "world/windows/WorkerSlots.h"

PARTS(UpgradeWindow, ObjectWindow, objectPreview, description, levelRequirementView, costsLoader, characterSelector, timerView, timeLeftView, lockedQuestView, skipButton, buildButton)
PARTS(UpgradableObjectWindow, ObjectWindow, upgradeButton)
TEMPLATE(UpgradeWindow, "Prefabs/Windows/ObjectWindow/UpgradeWindow/UpgradeWindow")

void UpgradeWindow::Init() {
    ObjectWindow::Init();
    levelRequirementView->node->Need<Row>()->align = {0.5f, 0.5f};
    costsLoader->Init("cost-item");
    skipButton->labelRepeatableText = Translate("ui_button_skip");
    skipButton->OnButtonClickSignal.Add(this, &UpgradeWindow::OnSkipClick);
    buildButton->SetPlate(Plate::MainButton);
    buildButton->OnButtonClickSignal.Add(this, &UpgradeWindow::BuildButtonClickHandler);
    buildButton->onNonActiveButtonClick.Add(this, &UpgradeWindow::OnInactiveBuildButtonClick);
    characterSelector->changeSignal.Add(this, &UpgradeWindow::DrawBuildButton);
    characterSelector->showNotificationSignal.Add(this, &UpgradeWindow::ExecuteSlotHelper);
    costsLoader->refreshSignal.Add(this, &UpgradeWindow::CostChangeHandler);
}

// What is worked on

IUpgradable* UpgradeWindow::unlockTarget() const { return target; }
std::string UpgradeWindow::GetConstructionTimeLeftDescription() const { return Translate("ui_upgrade_time_left_description"); }
bool UpgradeWindow::IsEnableToDraw() const { return target && target->HasUpgrade(); }
int UpgradeWindow::GetRequiredConstructionLevel() const { return target->GetUpgradeLevel(); }
int UpgradeWindow::GetRequiredWorkerCount() const { return target->GetUpgradeWorkerCount(); }
UpgradeWindow::Costs UpgradeWindow::GetConstructionCosts() const { return target->GetUpgradeCosts(); }
bool UpgradeWindow::IsEnoughResourceToConstruction() const { return target->IsEnoughResourcesToUpgrade(); }
bool UpgradeWindow::IsLevelReachedToConstruction() const { return target->IsLevelReachedToUpgrade(); }
int UpgradeWindow::GetConstructionTime() const { return target->GetUpgradeTime(); }
std::string UpgradeWindow::GetIconUrl() const { return target->GetUpgradeIconUrl(); }
std::string UpgradeWindow::GetDescription() const { return Translate(target->GetUpgradeDescriptionAlias()); }

std::string UpgradeWindow::GetBuildButtonLabel() const {
    const std::string alias = unlockTarget()->GetUpgradeButtonAlias();
    return Translate(alias.empty() ? "ui_btn_upgrade" : alias);
}

// Coming and going

void UpgradeWindow::InitParameters() {
    refreshBlocked = false;
    upgradeTimer = unlockTarget()->GetUpgradeTimer();
    if (upgradeTimer) upgradeTimer->tickSignal.Add(this, &UpgradeWindow::UpdateTimeLeft);
    unlockTarget()->SkipUpgradeCompleteSignal().Add(this, &UpgradeWindow::SkipComplete);
}

void UpgradeWindow::AfterAddedToStage() {
    ObjectWindow::AfterAddedToStage();
    if (IsEnableToDraw()) DrawBuildButton();
    TrySelectWorkers();
}

void UpgradeWindow::AfterRemovedFromStage() {
    if (auto timer = std::exchange(upgradeTimer, nullptr)) timer->tickSignal.Remove(this, &UpgradeWindow::UpdateTimeLeft);
    if (unlockTarget()) unlockTarget()->SkipUpgradeCompleteSignal().Remove(this, &UpgradeWindow::SkipComplete);
    characterSelector->Clear();
    costsLoader->Clear();
    ObjectWindow::AfterRemovedFromStage();
}

// Drawing

void UpgradeWindow::DrawContent() {
    if (!IsEnableToDraw()) return Close();
    objectPreview->LoadImage(GetIconUrl()).Forget();
    description->SetText(GetDescription());
    description->SetVisible(!description->text().empty());
    DrawWorkers();
    const bool busy = unlockTarget()->isUnderConstruction();
    timeLeftView->SetVisible(busy);
    busy ? DrawBusyView() : DrawIdleView();
}

void UpgradeWindow::Redraw() {
    if (IsEnableToDraw()) DrawWindow();
    else Close();
}

void UpgradeWindow::DrawWorkers() {
    auto* work = unlockTarget();
    const bool needed = GetRequiredWorkerCount() > 0 && IsLevelReachedToConstruction() && !work->IsLockedByQuest();
    characterSelector->SetVisible(needed);
    characterSelector->selectCharacterEnabled = work->CanUpgrade();
    characterSelector->DrawSlotLoader(work->isUnderConstruction() ? work->GetWorkingCharacters() : std::vector<Ref<CharacterModel>>(), needed ? GetRequiredWorkerCount() : 0);
}

void UpgradeWindow::DrawCosts(const Costs& costs) {
    costsLoader->SetVisible(!costs.empty());
    costsLoader->SetData(costs);
    costsLoader->DrawLoader();
}

void UpgradeWindow::DrawBusyView() {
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
    if (!upgradeTimer || !work || !work->isUnderConstruction()) return;
    timeLeftView->DrawView(GetConstructionTimeLeftDescription(), upgradeTimer->GetTimeUSFormat(), true);
    skipButton->SetVisible(upgradeTimer->canSkip());
    skipButton->SetInteractable(!work->isProcessing());
    skipButton->SetPrice(work->GetConstructionSkipPrice());
}

void UpgradeWindow::DrawIdleView() {
    const bool reached = IsLevelReachedToConstruction();
    const auto quest = reached ? unlockTarget()->GetLockedQuest() : std::nullopt;
    levelRequirementView->SetVisible(!reached);
    if (!reached) levelRequirementView->DrawView(GetRequiredConstructionLevel());
    lockedQuestView->SetVisible(quest.has_value());
    if (quest) {
        lockedQuestView->SetQuest(quest);
        lockedQuestView->DrawDescription(Translate(unlockTarget()->GetQuestDescriptionAlias()));
    }
    DrawCosts(reached && !quest ? GetConstructionCosts() : Costs());
    const int time = quest ? 0 : GetConstructionTime();
    timerView->SetVisible(time > 0);
    if (time > 0) timerView->DrawView(Translate("ui_object_working_time") + ":", StringUtils::TimeInUSFormat(time), true);
    DrawBuildButton();
}

void UpgradeWindow::DrawBuildButton() {
    auto* work = unlockTarget();
    if (work->isUnderConstruction()) return;
    skipButton->SetVisible(false);
    buildButton->SetVisible(true);
    buildButton->SetLabelText(GetBuildButtonLabel());
    if (work->isProcessing()) buildButton->SetStateWait();
    buildButton->SetInteractable(!work->isProcessing() && work->CanUpgrade() && IsLevelReachedToConstruction() && !work->IsLockedByQuest());
}

void UpgradeWindow::CostChangeHandler() {
    if (refreshBlocked || !IsEnableToDraw() || unlockTarget()->isUnderConstruction()) return;
    DrawBuildButton();
    TrySelectWorkers();
}

// Workers

bool UpgradeWindow::IsEnoughWorkers() const { return GetRequiredWorkerCount() == 0 || characterSelector->GetSelectedWorkerCount() == GetRequiredWorkerCount(); }

void UpgradeWindow::TrySelectWorkers() {
    if (characterSelector->visible() && IsEnableToDraw() && !unlockTarget()->isUnderConstruction() && IsEnoughResourceToConstruction()) characterSelector->TrySelectWorkers();
}

void UpgradeWindow::ExecuteSlotHelper() {
    auto* workers = IUserData::current->locationHandler()->workerController();
    if (!unlockTarget()->CanUpgrade() || !workers) return ShowDisableWorkNotification();
    auto *object = As<ObjectModel>(target);
    workers->ExecuteSlotWorkerHelper(object ? std::optional(object->GetRandomBottomInnerBorderPoint()) : std::nullopt, [self = Weak(this)](auto&) {
        if (!self) return;
        self->characterSelector->TrySelectWorkers();
        self->DrawBuildButton();
    });
}

void UpgradeWindow::ShowDisableWorkNotification() {
    auto* object = As<ObjectModel>(target);
    ShowNotification(!object || object->isOnActiveLocation() ? "ui_btn_upgrade_hint_disabled" : "ui_btn_upgrade_on_other_location");
}

void UpgradeWindow::ShowNotification(const std::string& alias) const { IUserData::current->uiModel()->ShowErrorNotification(Translate(alias)); }

void UpgradeWindow::OnInactiveBuildButtonClick() {
    auto* work = unlockTarget();
    if (!work->CanUpgrade()) return ShowDisableWorkNotification();
    if (IsLevelReachedToConstruction() && !work->IsLockedByQuest() && !IsEnoughWorkers()) ShowNotification("ui_error_select_worker_first");
}

// The work begins

void UpgradeWindow::BuildButtonClickHandler() {
    const bool enough = IsEnoughResourceToConstruction();
    if (!IsEnoughWorkers() && (enough || !WorkerSlots::HasFreeWorkers(IUserData::current)))
        return ShowNotification(enough && WorkerSlots::HasFreeWorkers(IUserData::current) ? "ui_error_select_worker_first" : "not_available_workers_alias");
    if (!unlockTarget()->CanUpgrade()) return ShowDisableWorkNotification();
    if (!enough) return OpenPurchaseWindow(GetConstructionCosts());
    UpgradeObject(true);
}

void UpgradeWindow::OpenPurchaseWindow(const Costs& costs) {
    auto* resources = IUserData::current->resourcesHandler();
    resources->OpenPurchaseWindow(New<PurchaseResourceDefaultImpl>(CostModel::GetNotEnoughCosts(costs), Translate("ui_buy_resource_construction")));
}

void UpgradeWindow::UpgradeObject(bool closeWindowRequired) {
    auto start = [self = Weak<UpgradeWindow>(this), closeWindowRequired] {
        if (!self || !self->unlockTarget()) return;
        self->refreshBlocked = true;
        self->buildButton->SetStateWait();
        self->unlockTarget()->Upgrade(self->characterSelector->GetSelectedWorkerIds(), closeWindowRequired);
    };
    if (unlockTarget()->IsEnoughTimeForWork(GetConstructionTime())) start();
    else IUserData::current->uiModel()->ShowConfirmWindow(New<ConfirmEntityActivationData>(unlockTarget()->GetName(), start));
}

void UpgradeWindow::OnSkipClick() {
    if (upgradeTimer && upgradeTimer->canSkip()) unlockTarget()->UpgradeSkip();
}

void UpgradeWindow::SkipComplete() {
    skipButton->SetInteractable(false);
    AfterSkip();
}

std::string ConfirmEntityActivationData::descriptionText() const { return Translate("ui_confirm_event_entity_activation", {{"target_name", entityName}}); }
std::string ConfirmEntityActivationData::confirmButtonDescription() const { return Translate("ui_btn_ok"); }
std::string ConfirmEntityActivationData::cancelButtonDescription() const { return Translate("ui_button_cancel"); }

// Windows that lead here

void UpgradableObjectWindow::Init() {
    ObjectWindow::Init();
    upgradeButton->SetStateEnabled();
    upgradeButton->mouseClickSignal.Add(this, &UpgradableObjectWindow::ShowUpgradeWindow);
}

void UpgradableObjectWindow::DrawUpgradeButton(bool hasUpgrade) { upgradeButton->SetVisible(hasUpgrade); }
void UpgradableObjectWindow::UpdateUpgradeButtonEnabled(bool enable) { upgradeButton->SetEnable(enable); }
void UpgradableObjectWindow::ShowUpgradeWindow() {
    if (auto action = target->GetShowUpgradeWindowAction()) action->Execute();
}

void UpgradableObjectWindow::OnAnimationEnd() {
    auto* own = As<UpgradableObjectWindowModel>(model);
    if (own && std::exchange(own->showUpgradeButton, false)) PanelArrowPointer::ShowArrowPointerAt(upgradeButton.get(), 0, 0, 6);  // once
}
