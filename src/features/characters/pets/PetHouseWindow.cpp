/*
 * The window that lists the player's pets next to a detailed view of the chosen one. A choice in
 * the list comes back through OnSelectPet, which stores it in shownPet and draws it. Sorting, the
 * removal of a pet and a viewed outfit all lead to DrawPetsLoader, which refills the list and
 * selects shownPet again, so the choice outlives a redraw. AfterModelSet has to set shownPet
 * before DrawContent uses it.
 */
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/characters/customization/CustomizationHandler.h"
#include "features/characters/pets/PetDetailedView.h"
#include "features/characters/pets/PetHouseModel.h"
#include "features/characters/pets/PetModel.h"
#include "features/characters/pets/PetWindowModels.h"
#include "features/characters/pets/PetsLoader.h"
#include "ui/controls/Checkboxes.h"
#include "ui/hints/ArrowPointer.h"
#include "world/windows/ObjectWindow.h"

namespace {
// All pets, beside the one that is chosen.
class PetHouseWindow : public ObjectWindow {
public:
    void Init() override {
        ObjectWindow::Init();
        petDetailedView->Init();
        petDetailedView->closeSignal.Add(this, [this] { Close(); });
        petsLoader->Init();
        petsLoader->changeSignal.Add(this, &PetHouseWindow::OnSelectPet);
        // Each id does three jobs: it ends the translation key of the label, identifies the
        // button, and becomes sortingParams once the button is chosen.
        InitSortingButton(modeAlphabet, PetSorting::ALPHABET);
        InitSortingButton(modeLevel, PetSorting::LEVEL);
        InitSortingButton(modeLocation, PetSorting::LOCATION);
        sortingGroup->changeSignal.Add(this, &PetHouseWindow::OnChangeSortingParams);
    }

    void OnAnimationEnd() override {
        ObjectWindow::OnAnimationEnd();
        // Taken out of the model with exchange, so the jump to this pet happens once and a later
        // animation end doesn't override the player's own choice.
        if (auto pet = std::exchange(pets()->HelperPetModel, nullptr)) petsLoader->SelectPetByModel(pet);
        // The arrow is put up through a static call, so AfterRemovedFromStage has to take it down
        // again.
        if (pets()->showActionButtonHelperArrow)
            PanelArrowPointer::ShowArrowPointerAt(petDetailedView->GetActionButton(), 0, 0, 6);
    }

protected:
    void AfterModelSet() override {
        ObjectWindow::AfterModelSet();
        model->about.Forget();  // it shows all pets, not only that of one house
        // The window opens on the pet of the house that was clicked; null if that house has none.
        shownPet = As<PetHouseModel>(target)->GetPetModel();
        Hear(pets()->petsHandler->removePetSingal, &PetHouseWindow::DrawPetsLoader);
        Hear(outfitViewedSignal(), &PetHouseWindow::DrawPetsLoader);
    }

    void AfterRemovedFromStage() override {
        petDetailedView->ClearData();
        petsLoader->Clear();
        PanelArrowPointer::RemoveArrow();
        ObjectWindow::AfterRemovedFromStage();
    }

    void DrawContent() override {
        // Sorting by location tells pets apart only when more than one location is unlocked.
        modeLocation->SetVisible(pets()->UnlockedLocationsCount() > 1);
        sortingGroup->SetActiveButton(pets()->sortingParams);
        sortingGroup->SelectActiveButton();
        DrawPetsLoader();
    }

    void OnObjectStateChange() override {}  // its parts follow their pets themselves

private:
    PetHouseWindowModel* pets() const { return &dynamic_cast<PetHouseWindowModel&>(*model); }
    static Signal<>& outfitViewedSignal() {
        return IUserData::current->customizationHandler()->notificationHandler->OnOutfitViewedSignal;
    }

    void InitSortingButton(RadioButton* button, const std::string& id) {
        button->Init(Translate("ui_pet_sorting_label_" + id));
        button->checkId = id;
        sortingGroup->AddRadioButton(button);
    }

    void DrawPetsLoader() {
        petsLoader->SetData(pets()->petModels());
        // Filling the list doesn't restore the choice, so it is made again from shownPet each
        // time.
        petsLoader->SelectPetByModel(shownPet);
    }

    void OnChangeSortingParams() {
        pets()->sortingParams = sortingGroup->GetActiveButtonId();
        DrawPetsLoader();
    }

    // Runs for clicks and for selections made by code alike. No selected pet means there is
    // nothing to show, and the window closes.
    void OnSelectPet() {
        shownPet = petsLoader->selectedPetModel();
        if (shownPet) petDetailedView->DrawView(shownPet);
        else Close();
    }

    Ref<PetDetailedView> petDetailedView;
    Ref<PetsLoader> petsLoader;
    Ref<RadioButtonGroup> sortingGroup;
    Ref<RadioButton> modeAlphabet, modeLevel, modeLocation;
    Ref<SceneObject> petsContent;
    // Weak, since a pet can be removed while the window is open.
    Weak<PetModel> shownPet;
    VIEW(PetHouseWindow)
};
PARTS(PetHouseWindow, ObjectWindow, petsContent, sortingGroup, modeAlphabet, modeLevel, modeLocation, petsLoader,
      petDetailedView)
WINDOW(PetHouseWindow, "pet_house", "ObjectWindow/PetHouseWindow")
}  // namespace
