/*
 * Shows one pet in a window and turns clicks into calls on its model. DrawView swaps the pet: it
 * stops listening to the old one, starts listening to the new one and draws it in full. From then
 * on the model's signals drive the redraws, so the outcome of a request comes back through them.
 * The pet's state decides what the main button means: feed, call, dismiss, or point out where the
 * pet works.
 */
#include "features/characters/pets/PetDetailedView.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "engine/scene/Controls.h"
#include "engine/scene/Parts.h"
#include "features/characters/pets/FeedCostsView.h"
#include "features/characters/pets/PetHouseModel.h"
#include "features/characters/pets/PetModel.h"
#include "features/characters/pets/PetPanelView.h"
#include "features/economy/costs/CostButtons.h"
#include "foundation/Action.h"
#include "foundation/PrefabUtil.h"
#include "ui/hints/ArrowPointer.h"
#include "ui/hints/Hints.h"
#include "world/windows/ObjectPreview.h"

PARTS(PetDetailedView, InteractiveUIComponent, petPreview, petNameTB, progressBar, modifierIcon, petResourceIconButton,
      skinButton, showHomeButton, showWorkerButton, feedCosts, fedView, afterBuyText, timeLeftView, timerView,
      actionButton, petIconButton, aboutCaption, skinCaption, homeCaption, workCaption)

void PetDetailedView::Init() {
    InteractiveUIComponent::Init();
    petPreview->Init();
    aboutCaption->SetText(Translate("ui_pet_way_about"));
    skinCaption->SetText(Translate("ui_pet_way_skin"));
    homeCaption->SetText(Translate("ui_pet_way_home"));
    workCaption->SetText(Translate("ui_pet_way_work"));
    progressBar->Init();
    feedCosts->Init();
    // The button's plate depends on the costs of the meal, so it is drawn again when their list
    // refreshes.
    feedCosts->RefreshSignal.Add(this, &PetDetailedView::UpdateButtonState);
    feedCosts->reshuffleRequestSignal.Add(this, [this] {
        // A click is dropped while an earlier request is still being processed.
        if (!petModel->isProcessing()) petModel->ReshuffleFeedCosts();
    });
    feedCosts->skipReshuffleSignal.Add(this, [this] {
        if (!petModel->isProcessing()) petModel->SkipReshuffle();
    });
    actionButton->OnButtonClickSignal.Add(this, &PetDetailedView::OnActionButtonClick);
    actionButton->onNonActiveButtonClick.Add(this, &PetDetailedView::OnInactiveActionButtonClick);
    petResourceIconButton->OnButtonClickSignal.Add(this, [this] { ShowHint(); });
    petIconButton->onClick.Add(this, [this] { ShowHint(); });
    skinButton->OnButtonClickSignal.Add(this, [this] { petModel->ShowCustomizationWindow({}, {}, false); });
    showHomeButton->OnButtonClickSignal.Add(this, [this] {
        ShowOnMap([](PetModel& pet) {
            if (pet.petHouse) pet.petHouse->ShowObjectOnMap();
        });
    });
    showWorkerButton->OnButtonClickSignal.Add(this,
                                              [this] { ShowOnMap([](PetModel& pet) { pet.ShowObjectWorkingAt(); }); });
}

void PetDetailedView::DrawView(PetModel* pet) {
    // The old pet has to be detached before petModel changes, and Listen(true) has to come after,
    // because Listen works on whatever petModel holds.
    ClearData();
    petModel = pet;
    Listen(true);
    petPreview->SetContextImage(pet->petHouse ? pet->petHouse->GetLocationContextImageUrl() : "");
    petPreview->SetDescriptionText(pet->petHouse ? pet->petHouse->GetDescription() : "");
    DrawPetPreview();
    DrawStateView();
}

void PetDetailedView::ClearData() {
    // Without a pet there is nothing to detach, so this may run before the first DrawView or twice
    // in a row.
    if (petModel) Listen(false);
    petModel = nullptr;
}

void PetDetailedView::Listen(bool on) {
    // One list serves both directions, so each signal connected for a pet is also disconnected
    // from it. A signal added elsewhere would go on calling this view after the pet was swapped.
    auto each = [&](Signal<>& signal, void (PetDetailedView::*method)()) {
        if (on) signal.Add(this, method);
        else signal.Remove(this, method);
    };
    each(petModel->changeSignal, &PetDetailedView::DrawStateView);
    each(petModel->afterUpdateSignal, &PetDetailedView::DrawStateView);
    each(petModel->nameChangedSignal, &PetDetailedView::DrawStateView);
    each(petModel->changeAppearanceSignal, &PetDetailedView::DrawPetPreview);
    each(petModel->GetFollowingTimer()->tickSignal, &PetDetailedView::DrawTimeLeftView);
    each(petModel->GetFollowingTimer()->triggerSignal, &PetDetailedView::OnFollowingTimeOver);
    each(petModel->GetFeedReshuffleTimer()->tickSignal, &PetDetailedView::DrawReshuffleTimer);
}

// What it shows

void PetDetailedView::DrawPetPreview() {
    petPreview->SetObjectImage(petModel->iconUrl());
    skinButton->SetNotificationVisible(petModel->HasSkinsWithNotification());
}

void PetDetailedView::DrawStateView() {
    DrawPetProgress(progressBar, *petModel);
    petNameTB->SetText(petModel->name);
    modifierIcon->LoadImage(petModel->GetModifierIconUrl()).Forget();
    showWorkerButton->SetVisible(petModel->isWorking());
    // A working pet gets the fed view even when hungry, since it isn't fed while it works.
    // UpdateButtonState repeats this condition, and the two must agree.
    const bool wantsFood = petModel->isHungry() && !petModel->isWorking();
    feedCosts->SetVisible(wantsFood);
    timerView->SetVisible(wantsFood);
    fedView->SetActive(!wantsFood);
    if (wantsFood) DrawHungryView();
    else DrawFedView();
    UpdateButtonState();
}

void PetDetailedView::DrawFedView() {
    // Work comes before following: a pet that does both is described as working.
    const char* alias = petModel->isWorking()    ? "ui_error_pet_is_working"
                        : petModel->isFollower() ? "ui_pet_busy_descr"
                                                 : "ui_pet_free_descr";
    afterBuyText->SetText(Translate(alias, {{"pet_name", petModel->name}}));
    DrawTimeLeftView();
}

void PetDetailedView::DrawHungryView() {
    timerView->SetText(Translate("ui_pet_time") + ": " + StringUtils::TimeInUSFormat(petModel->followDuration()));
    // The rewards are drawn in both states; only the wanted meal gives way to the timer.
    feedCosts->DrawRewards(petModel->GetRewards());
    if (!petModel->isFeedReshuffling()) return feedCosts->DrawCosts(petModel->supplyCosts);
    feedCosts->DrawReshufflingState();
    // Fills in the time and the price at once instead of waiting for the next tick.
    DrawReshuffleTimer();
}

void PetDetailedView::DrawTimeLeftView() {
    const BaseTimer* timer = petModel->GetFollowingTimer();
    timeLeftView->SetVisible(timer->running());  // it may stay at work for longer
    timeLeftView->SetText(timer->GetTimeActiveFormat());
}
void PetDetailedView::DrawReshuffleTimer() {
    feedCosts->DrawTimer(petModel->GetFeedReshuffleTimer(), petModel->reshuffleSkipPrice());
}

void PetDetailedView::UpdateButtonState() {
    // The food list's RefreshSignal stays connected after ClearData and may arrive when there is
    // no pet.
    if (!petModel) return;
    if (petModel->isProcessing()) return actionButton->SetStateWait();
    const bool feeds = petModel->isHungry() && !petModel->isWorking();
    actionButton->SetLabelText(Translate(feeds                    ? "ui_pet_button_feed"
                                         : petModel->isFollower() ? "ui_pet_button_dismiss"
                                                                  : "ui_pet_button_follow"));
    // Plain while the pet works, as a click then only points to the workplace; for a meal the
    // plate follows from its costs.
    actionButton->SetPlate(petModel->isWorking() ? Plate::PlainButton
                           : feeds               ? PlateFor(petModel->supplyCosts)
                                                 : Plate::MainButton);
    // A click on the inactive button goes to OnInactiveActionButtonClick, which points at the
    // timer the player has to wait for.
    actionButton->SetInteractable(!petModel->isFeedReshuffling());
    skinButton->SetNotificationVisible(petModel->HasSkinsWithNotification());
}

IHintView* PetDetailedView::CreateHint() {
    return PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView", node);
}

void PetDetailedView::InitHint() {
    As<HintBaseView>(hint)->Init(petModel->name, petModel->petHouse ? petModel->petHouse->GetDescription() : "");
}

// What the player does

void PetDetailedView::OnActionButtonClick() {
    PanelArrowPointer::RemoveArrow();
    const Ref<PetModel> pet = petModel;  // each answer may close the window
    if (pet->isProcessing()) return;
    if (pet->isWorking()) {
        // The pet can't be asked for anything now, so the house says why and the arrow leads to
        // the button that shows its workplace.
        if (pet->petHouse) pet->petHouse->ShowObjectNotification(Translate("ui_error_pet_is_working"));
        return PanelArrowPointer::ShowArrowPointerAt(showWorkerButton, 0, 0, 6);
    }
    if (pet->isHungry()) {
        pet->Feed();
        UpdateButtonState();
        // exchange clears the house's flag while reading it, so feeding closes the window once for
        // each time the flag was set.
        if (pet->petHouse && std::exchange(pet->petHouse->showActionButtonHelper, false)) closeSignal.Invoke();
        return;
    }
    // Set before the request is made; the redraw on changeSignal or afterUpdateSignal gives the
    // button its label and plate again.
    actionButton->SetStateWait();
    if (pet->isFree()) return pet->Follow();
    pet->Dismiss();
    closeSignal.Invoke();
}

void PetDetailedView::OnInactiveActionButtonClick() {
    if (petModel->isFeedReshuffling()) feedCosts->ShowReshuffleTimerHelper();
}

// What stands elsewhere is shown once the player has gone there.
void PetDetailedView::ShowOnMap(void (*show)(PetModel& pet)) {
    // Captures the pet and not the view, which may be closed by the time the player arrives.
    auto showIt = [pet = petModel, show] { show(*pet); };
    // The popup's action receives showIt to run later, and the window isn't closed from here.
    if (!petModel->IsOnActiveLocation()) return petModel->GetShowLocationPopupAction(showIt)->Execute();
    showIt();
    closeSignal.Invoke();
}
