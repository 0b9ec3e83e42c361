#pragma once
#include "ui/buttons/NotificationButtons.h"
#include "ui/controls/ProgressBars.h"

class PetModel;
class PetPanelModel;

void DrawPetProgress(PetExperienceProgressBar* bar, const PetModel& pet);

// The way to the pets, at the top of the screen; it shows the one that follows.
class PetPanelView : public InteractiveUIComponent {
public:
    void SetModel(PetPanelModel* value);
    void SetNotificationNumber(int count) { notificationButton->SetNotificationVisible(count > 0); }
    SceneObject* GetAnimationPoint() const { return notificationButton->node; }

protected:
    void OnMouseClickHandler() override { OnButtonClick(); }  // on the bar, too

private:
    void ChangeHasAnyPets();
    void OnPetSet();
    void DrawItem();
    void OnButtonClick();

    Ref<NotificationButton> notificationButton;
    Ref<PetExperienceProgressBar> progressBar;
    Ref<ImageLoader> petIcon;
    Ref<SceneObject> emptyIcon;
    Ref<TextField> emptyName;
    Ref<PetPanelModel> model;
    Ref<PetModel> pet;
    VIEW(PetPanelView)
};
