/*
 * Sends pets instead of workers to explore. A strategy filters and sorts the characters for the
 * selector, and the window keeps its own list of them to count how many can go, which sets the
 * number of places. Changes of a pet redraw list, slots and button while the target is idle. When
 * no pet can go, a panel appears and a helper hand can point at the button that leads to their
 * houses.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/characters/pets/PetModel.h"
#include "features/production/exploring/ExploringKinds.h"
#include "features/production/exploring/ExploringWindow.h"
#include "ui/buttons/Buttons.h"
#include "ui/hints/HelperController.h"
#include "world/characters/CharacterStrategies.h"
#include "world/characters/work/WorkersController.h"

namespace {
// The pets of this location: who can go comes first.
class PetCharacterStrategy : public ICharacterStrategy {
public:
    Characters GetCharacters(const Characters& characters) const override {
        Characters pets = characters;
        std::erase_if(pets, [](auto& one) {
            // Everything that is not a pet must go here, because the sort below uses the cast
            // without a check.
            return !As<PetModel>(one) || !one->isWorker() || !one->IsOnActiveLocation() || one->IsDeactivatedStatus();
        });
        std::ranges::sort(pets, {}, [](auto& one) {
            auto* pet = As<PetModel>(one);
            // Tuples compare from left to right and false comes before true, so a free, fed pet
            // with id 7 precedes a hungry one with id 3. The id settles ties, which keeps the
            // order the same between redraws.
            return std::tuple(pet->isWorking(), pet->isHungry(), pet->isFollower(), pet->instanceId());
        });
        return pets;
    }
};

// One place for each pet that can go. When none can, it shows the way to their houses.
class PetExploringWindow : public ExploringWindow {
public:
    void Init() override {
        ExploringWindow::Init();
        showPetHouseButton->SetLabelText(Translate("ui_button_show"));
        showPetHouseButton->OnButtonClickSignal.Add(this, &PetExploringWindow::OnShowPetHouseButtonClick);
        warningTB->SetText(Translate("ui_feed_pets_first"));
        rewardLoader->SetGuaranteedRewardLoaderLabel(Translate("ui_pet_exploring_guaranteed_rewards_label"));
    }

protected:
    int availablePets() const {
        return static_cast<int>(std::ranges::count_if(pets, [](auto& pet) { return pet->canWork(); }));
    }
    // Also true when there are no pets at all, since the count is then 0 as well.
    bool needsFeeding() const { return availablePets() == 0 && !target->isBusy(); }
    std::string startExploringErrorAlias() const override { return "ui_error_pet_exploring_select_worker_first"; }
    Characters GetWorkers() const override {
        return workerController()->GetCharactersByStrategy(PetCharacterStrategy());
    }
    int GetWorkerSlotsCount() const override {
        // During a run there is one place for each pet that is away, as those may no longer count
        // as available.
        return target->isBusy() ? static_cast<int>(target->GetWorkingCharacters().size()) : availablePets();
    }

    void InitParameters() override {
        ExploringWindow::InitParameters();
        // Has to follow the base call, which sets this button from the workers controller.
        characterSelector->SetRecruitButtonVisibility(false);
        // Taken once per target. availablePets counts in this list, so it must be filled before
        // the slots are drawn.
        pets = GetWorkers();
        if (target->isBusy()) return;
        for (auto& one : pets) {
            auto* pet = As<PetModel>(one);
            Hear(pet->afterUpdateSignal, &PetExploringWindow::AfterPetUpdate);
            Hear(pet->changeSignal, &PetExploringWindow::AfterPetUpdate);  // its time is up
        }
    }

    // Who was chosen stays so while it is free.
    void DrawSlots() override {
        feedPetsPanel->SetActive(needsFeeding());
        if (target->isBusy()) return ExploringWindow::DrawSlots();
        Characters chosen = characterSelector->selectedWorkers;
        // Works on a copy, so the selector's own list is not changed while it is being read.
        std::erase_if(chosen, [](auto& pet) { return !As<PetModel>(pet)->isFree(); });
        characterSelector->DrawSlotLoader(chosen, GetWorkerSlotsCount());
    }

    void OnNonActiveStartExploringButtonClick() override {
        ExploringWindow::OnNonActiveStartExploringButtonClick();
        if (needsFeeding()) ShowHelper();
    }

private:
    void AfterPetUpdate() {
        if (target->isBusy()) return;
        // The slots come before UpdateIdleView: they drop pets that are no longer free, and the
        // count handed to the model should be taken after that.
        DrawWorkerLoader();
        DrawSlots();
        UpdateIdleView();
    }

    void ShowHelper() {
        auto hand = New<HelperData>(showPetHouseButton->node);
        hand->Id = "petHouseButtonHelper";
        hand->HasRestart = true;
        // Lets the hand come back after it was hidden, but only while the window lives, has a
        // target and still no pet can go.
        hand->ShowHelper = [self = Weak(this)] {
            if (self && self->target && self->needsFeeding()) self->ShowHelper();
        };
        HelperController::ShowHelper(hand);
    }

    void OnShowPetHouseButtonClick() {
        HelperController::HideHelper(true);
        As<PetExploringModel>(target)->ShowPetHouseWindowWithHelper();
    }

    Ref<SceneObject> feedPetsPanel;
    Ref<ButtonSimpleWithLabel> showPetHouseButton;
    Ref<TextField> warningTB;
    Characters pets;
    VIEW(PetExploringWindow)
};
PARTS(PetExploringWindow, ExploringWindow, feedPetsPanel, showPetHouseButton, warningTB)
WINDOW(PetExploringWindow, "pet_exploring", "ObjectWindow/UpgradableObjectWindow/PetExploringWindow")
}  // namespace
