/*
 * Contains the level-up and the rename window. Each is registered under the id that its model
 * passes to WindowBaseModel, which is how a model and its window come together, and each casts the
 * general model back to its own type when it draws. Init sets the fixed texts and the button
 * handlers, while DrawContent fills in what depends on the pet. In the rename window the validity
 * of the typed name drives the save button.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/characters/pets/PetModel.h"
#include "features/characters/pets/PetWindowModels.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextInput.h"
#include "ui/images/ImageLoader.h"
#include "ui/windows/BaseWindow.h"
#include "world/windows/ObjectPreview.h"

namespace {
class PetLevelUpWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        descriptionTB->SetText(Translate("ui_pet_level_up_description"));
        okButton->SetLabelText(Translate("ui_pet_level_up_great"));
        okButton->OnButtonClickSignal.Add(this, [this] { Close(); });
    }

protected:
    void DrawContent() override {
        // The cast is to a reference, so a model of another type throws std::bad_cast instead of
        // giving null.
        const auto& levelUp = dynamic_cast<PetLevelUpWindowModel&>(*model);
        petPreview->SetContextImage(levelUp.contextImageUrl());
        petPreview->SetObjectImage(levelUp.petIconUrl());
    }

private:
    Ref<ObjectPreview> petPreview;
    Ref<TextField> descriptionTB;
    Ref<ButtonSimpleWithLabel> okButton;
    VIEW(PetLevelUpWindow)
};
PARTS(PetLevelUpWindow, BaseWindow, petPreview, descriptionTB, okButton)
WINDOW(PetLevelUpWindow, "pet_level_up", "PetLevelUpWindow")

class PetRenameWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        petNameTB->Init();
        messageTB->SetText(Translate("ui_pet_rename_message"));
        saveButton->SetLabelText(Translate("ui_btn_save"));
        saveButton->OnButtonClickSignal.Add(this, &PetRenameWindow::OnActionButtonClick);
    }

protected:
    void AfterAddedToStage() override {
        // The typed text itself isn't needed here: UpdateButtonState reads the field again.
        petNameTB->changeSignal.Add(this, [this](const std::string&) { UpdateButtonState(); });
        petNameTB->focusInSignal.Add(this, [this] { petNameTB->SelectTextAfterTap(); });
    }

    void DrawContent() override {
        petIcon->LoadImage(petModel().iconUrl()).Forget();
        petNameTB->SetText(petModel().name);
        // Comes after SetText because it judges the text in the field; before it, the button would
        // reflect the previous content.
        UpdateButtonState();
    }

private:
    PetModel& petModel() const { return *dynamic_cast<PetRenameWindowModel&>(*model).petModel; }
    void UpdateButtonState() { saveButton->SetInteractable(petNameTB->InputNameIsValid()); }

    void OnActionButtonClick() {
        // The button is already disabled for an invalid name; this check guards the saving itself,
        // however the handler is reached.
        if (!petNameTB->InputNameIsValid()) return;
        // An unchanged name closes the window without saving: opening it for "Rex" and pressing
        // save calls no SaveName.
        if (petNameTB->text() != petModel().name) petModel().SaveName(petNameTB->text());
        Close();
    }

    Ref<ImageLoader> petIcon;
    Ref<TextField> messageTB;
    Ref<CharacterNameTextInput> petNameTB;
    Ref<ButtonSimpleWithLabel> saveButton;
    VIEW(PetRenameWindow)
};
PARTS(PetRenameWindow, BaseWindow, petIcon, messageTB, petNameTB, saveButton)
WINDOW(PetRenameWindow, "pet_rename", "PetRenameWindow")
}  // namespace
