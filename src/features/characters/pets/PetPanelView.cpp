/*
 * Draws the panel of the pet that follows, or an empty picture and a title when none does, and
 * hides altogether while the player has no pets. SetModel subscribes to the panel model and then
 * calls the handlers itself, so the first state is drawn without waiting for a signal. Later a new
 * pet takes over the changeSignal subscription, and each change of that pet draws the panel again.
 */
#include "features/characters/pets/PetPanelView.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/characters/pets/PetHouseModel.h"
#include "features/characters/pets/PetModel.h"
#include "features/characters/pets/PetPanelModel.h"
#include "ui/images/ImageLoader.h"

PARTS(PetPanelView, InteractiveUIComponent, progressBar, notificationButton, petIcon, emptyIcon, emptyName)
TEMPLATE(PetPanelView, "Prefabs/View/PetPanelView")

void DrawPetProgress(PetExperienceProgressBar* bar, const PetModel& pet) {
    bar->Init(pet.level(), pet.petCoinAmount, pet.GetLevelMinCoins(), pet.GetLevelMaxCoins(), pet.GetMaxLevel());
}

void PetPanelView::SetModel(PetPanelModel* value) {
    model = value;
    model->petSetSignal.Add(this, &PetPanelView::OnPetSet);
    // One handler serves both signals, because it reads model->pet, which is null after Clear.
    model->clearSignal.Add(this, &PetPanelView::OnPetSet);
    model->changeHasAnyPetsSignal.Add(this, &PetPanelView::ChangeHasAnyPets);
    notificationButton->OnButtonClickSignal.Add(this, &PetPanelView::OnButtonClick);
    progressBar->Init();
    emptyName->SetText(Translate("ui_hud_pets"));
    ChangeHasAnyPets();
    OnPetSet();
}

void PetPanelView::ChangeHasAnyPets() { SetVisible(model->hasAnyPets()); }

void PetPanelView::OnPetSet() {
    // Must come before pet is overwritten, or the former pet would go on redrawing this panel.
    if (pet) pet->changeSignal.Remove(this, &PetPanelView::DrawItem);
    pet = model->pet;
    if (pet) pet->changeSignal.Add(this, &PetPanelView::DrawItem);
    DrawItem();
}

void PetPanelView::DrawItem() {
    petIcon->SetVisible(pet);
    progressBar->SetVisible(pet);
    emptyIcon->SetActive(!pet);
    emptyName->SetVisible(!pet);
    if (!pet) return;
    petIcon->LoadImage(pet->panelIconUrl()).Forget();
    DrawPetProgress(progressBar, *pet);
    // At level 4 of 5 the progress text shows; at 5 of 5 it is hidden.
    progressBar->barFill->progressTF->SetVisible(pet->level() < pet->GetMaxLevel());  // "MAX" stands on the heart
}

void PetPanelView::OnButtonClick() {
    // Without a follower the listener gets null and has to choose the house itself.
    model->openCollectionWindow.Invoke(pet ? static_cast<PetHouseModel*>(pet->petHouse) : nullptr);
}
