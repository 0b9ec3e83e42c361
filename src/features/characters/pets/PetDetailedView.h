/*
 * The panel that shows a single pet and offers the action button for it. The window that holds it
 * calls Init once, then DrawView for each pet the player picks, and ClearData when it leaves the
 * stage. It can't close that window itself, so it raises closeSignal and leaves the closing to its
 * owner.
 */
#pragma once
#include "ui/buttons/NotificationButtons.h"

class Button;
class FeedCostsView;
class ObjectPreview;
class ObjectTimerView;
class PetExperienceProgressBar;
class PetModel;

// One pet: how it is, and the one thing that the player can do for it now.
class PetDetailedView : public InteractiveUIComponent {
public:
    void Init() override;
    void DrawView(PetModel* pet);
    void ClearData();
    SceneObject* GetActionButton() const { return actionButton->node; }

    Signal<> closeSignal;

protected:
    IHintView* CreateHint() override;
    void InitHint() override;
    // Deliberately empty: a click on the panel's own surface does nothing, and the buttons have
    // handlers of their own.
    void OnMouseClickHandler() override {}
    SceneObject* gameObject() const override { return petResourceIconButton->node; }  // where the hint stands

private:
    void Listen(bool on);
    void DrawPetPreview();
    void DrawStateView();
    void DrawFedView();
    void DrawHungryView();
    void DrawTimeLeftView();
    void DrawReshuffleTimer();
    void UpdateButtonState();

    void OnActionButtonClick();
    void OnInactiveActionButtonClick();
    void OnFollowingTimeOver() { closeSignal.Invoke(); }
    // A plain function pointer, so a lambda passed here can't capture anything; the pet reaches it
    // as the argument.
    void ShowOnMap(void (*show)(PetModel& pet));

    Ref<ObjectPreview> petPreview;
    Ref<TextField> petNameTB, afterBuyText, timeLeftView, timerView;
    Ref<TextField> aboutCaption, skinCaption, homeCaption, workCaption;  // of the round buttons
    Ref<PetExperienceProgressBar> progressBar;
    Ref<ImageLoader> modifierIcon;
    Ref<ButtonSimpleWithLabel> actionButton;
    Ref<BaseButtonSimple> showWorkerButton, showHomeButton, petResourceIconButton;
    Ref<Button> petIconButton;
    Ref<NotificationButton> skinButton;
    Ref<FeedCostsView> feedCosts;
    Ref<SceneObject> fedView;
    Ref<PetModel> petModel;
    VIEW(PetDetailedView)
};
