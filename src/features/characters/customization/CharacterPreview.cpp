/*
 * Shows one character in the wardrobe: its skin picture, name, description and the choice of
 * gender. UpdatePreviewByCharacter hands the character to the name editor, decides whether the
 * description bubble appears, and tells the gender selector to redraw or to follow the avatar. The
 * name editor sends a new name through the character and redraws on its nameChangedSignal. The
 * gender selector reports a choice through OnChangeGenderSignal and changes nothing on the
 * character itself. Clear cuts the subscriptions to the characters.
 */
#include "features/characters/customization/CharacterPreview.h"
#include "app/base/Translator.h"
#include "data/characters/AbstractCharacterData.h"
#include "engine/scene/Parts.h"
#include "features/characters/customization/AppearanceBehavior.h"
#include "features/characters/customization/SkinModel.h"
#include "foundation/AnimationUtil.h"
#include "foundation/Letters.h"
#include "ui/controls/Checkboxes.h"
#include "ui/controls/TextInput.h"
#include "ui/hints/HelperController.h"
#include "ui/images/ImageLoader.h"
#include "world/characters/AvatarModel.h"
#include "world/characters/CharacterModel.h"

PARTS(CharacterNameEditor, UIComponent, headerTextField, nameInput, pencilAnimation, errorButton)
PARTS(CharacterGenderSelector, UIComponent, chooseCharacterTextField, characterPreview, buttonsGroup,
      femaleGenderButton, maleGenderButton)
PARTS(CharacterPreview, UIComponent, characterSkinPreview, descriptionBubble, characterDescriptionTextField, nameEditor,
      characterGenderSelector)

// The name

void CharacterNameEditor::Init() {
    UIComponent::Init();
    nameInput->Init();
    headerTextField->SetText(Translate("ui_character_name_editor_header_alias"));
    nameInput->OnEndEditSignal.Add(this, &CharacterNameEditor::OnEndEditName);
    // The lambda reads the character at the click, so this one subscription serves whomever
    // SetCharacter puts in later.
    errorButton->OnButtonClickSignal.Add(this, [this] { character->ShowChangeNameNotificationError(); });
}

void CharacterNameEditor::AfterAddedToStage() {
    nameInput->focusInSignal.Add(this, [this] {
        HelperController::HideHelper(true);
        nameInput->SelectTextAfterTap();
    });
}

void CharacterNameEditor::AfterRemovedFromStage() { HelperController::HideHelper(true); }

void CharacterNameEditor::ShowNameEditHelper() {
    if (!isAddedToStage) return;
    auto hand = New<HelperData>(nameInput->node);
    hand->Id = "nameEditHelper";
    // The helper holds this callback, so the editor is captured weakly: the callback neither keeps
    // it alive nor touches it once it is gone. An editor that merely left the stage is stopped by
    // the isAddedToStage check.
    hand->ShowHelper = [self = Weak(this)] {
        if (self) self->ShowNameEditHelper();
    };
    HelperController::ShowHelper(hand);
}

void CharacterNameEditor::SetCharacter(CharacterModel* value) {
    // Takes the subscription off the previous character first. Otherwise its name changes would
    // still redraw this editor, and setting the same character twice would subscribe twice.
    Clear();
    character = value;
    character->nameChangedSignal.Add(this, &CharacterNameEditor::OnNameChange);
    DrawEditNameView();
}

void CharacterNameEditor::Clear() {
    if (character) character->nameChangedSignal.Remove(this, &CharacterNameEditor::OnNameChange);
    character = nullptr;
}

void CharacterNameEditor::DrawEditNameView() {
    // One flag drives three controls: the input and the pencil are on when the name may change,
    // and the error button takes their place when it may not.
    const bool canChange = character->appearanceBehavior->canChangeName();
    nameInput->SetText(FilterName(character->name));
    nameInput->DisableErrorMessage();
    nameInput->SetInputFieldDefaultHighlight();
    nameInput->EnabledInput(canChange);
    pencilAnimation->SetActive(canChange);
    errorButton->SetVisible(!canChange);
}

// The answer may be late: what is being typed by then stays.
void CharacterNameEditor::OnNameChange() {
    if (!nameInput->input->focused()) DrawEditNameView();
}

std::string CharacterNameEditor::FilterName(const std::string& name) {
    return TextInput::HEAD_TAIL_SPACES(TextInput::WORD_PATTERN(name));
}
bool CharacterNameEditor::InputNameIsValid() const { return nameInput->InputNameIsValid(); }
std::string CharacterNameEditor::GetErrorNotificationAlias() const { return nameInput->DefineErrorNotificationAlias(); }

void CharacterNameEditor::OnEndEditName() {
    // Nothing is sent without a character, without the right to rename, or when the field still
    // holds the current name.
    if (!character || !character->appearanceBehavior->canChangeName() || character->name == nameInput->text()) return;
    // A bad name shakes the pencil and goes no further; a good one makes it grow and is saved
    // without its outer spaces.
    PlayInputAnimation(InputNameIsValid());
    if (InputNameIsValid()) character->SaveName(Letters::Trim(nameInput->text()));
}

void CharacterNameEditor::PlayInputAnimation(bool isCorrect) {
    if (isCorrect) AnimationUtil::AnimationIncrease(pencilAnimation);
    else AnimationUtil::AnimationShake(pencilAnimation);
}

// The gender

void CharacterGenderSelector::Init() {
    UIComponent::Init();
    chooseCharacterTextField->SetText(Translate("ui_choose_character_alias"));
    InitButton(femaleGenderButton, CharacterAppearanceHandler::FEMALE);
    InitButton(maleGenderButton, CharacterAppearanceHandler::MALE);
    buttonsGroup->changeSignal.Add(
        this, [this] { OnChangeGenderSignal.Invoke(std::string(buttonsGroup->GetActiveButtonId())); });
}

void CharacterGenderSelector::InitButton(RadioButton* button, const std::string& gender) {
    button->Init(Translate("ui_category_" + gender));
    // The gender doubles as the button's id. That is what lets the active id be passed on as a
    // gender, and SetActiveButton find the button from a gender.
    button->checkId = gender;
    buttonsGroup->AddRadioButton(button);
}

void CharacterGenderSelector::DrawSelector(CharacterModel* avatar) {
    characterModel = avatar;
    ShowOwnGender();
}

void CharacterGenderSelector::ShowOwnGender() { UpdateSelectorByGender(characterModel->appearanceBehavior->gender()); }

// Works on the avatar that DrawSelector stored last. The reference is weak, so the check covers
// both a selector not drawn yet and an avatar that is gone.
void CharacterGenderSelector::FollowAvatar(bool value) {
    if (!characterModel) return;
    // Removing before adding keeps a single subscription however often it is called with true.
    characterModel->changeAppearanceSignal.Remove(this, &CharacterGenderSelector::ShowOwnGender);
    if (!value) return;
    characterModel->changeAppearanceSignal.Add(this, &CharacterGenderSelector::ShowOwnGender);
    // Catches up with a change made while nobody was listening.
    ShowOwnGender();
}

void CharacterGenderSelector::UpdateSelectorByGender(const std::string& gender) {
    buttonsGroup->SetActiveButton(gender);
    buttonsGroup->SelectActiveButton();
    // Without a model the buttons still move, but there is nobody to ask for a portrait.
    if (!characterModel) return;
    characterPreview->LoadImage(characterModel->appearanceBehavior->GetPortraitIconByGender(gender)).Forget();
}

// The figure

void CharacterPreview::Init() {
    UIComponent::Init();
    nameEditor->Init();
    characterGenderSelector->Init();
}

void CharacterPreview::UpdatePreviewByCharacter(CharacterModel* character) {
    const BaseAppearanceBehavior& looks = *character->appearanceBehavior;
    nameEditor->SetCharacter(character);
    // The bubble needs all three conditions: with a fixed title but a name that can be changed, it
    // stays hidden even if there is a description.
    const bool isDescribed =
        !looks.canChangeTitle() && !looks.canChangeName() && !character->staticModel->description.empty();
    descriptionBubble->SetActive(isDescribed);
    if (isDescribed) characterDescriptionTextField->SetText(character->GetDescription());
    const bool isAvatar = As<AvatarModel>(character);
    // For the avatar, following stops before the selector is drawn, so a later appearance change
    // doesn't throw the buttons back to its own gender during a try-on. For anybody else the
    // selector keeps the avatar it had and follows it.
    characterGenderSelector->FollowAvatar(!isAvatar);
    if (isAvatar) characterGenderSelector->DrawSelector(character);
}

void CharacterPreview::SetSelectedSkin(const SkinModel* skin) {
    characterSkinPreview->LoadImage(skin->iconUrl()).Forget();
}

void CharacterPreview::Clear() {
    characterGenderSelector->FollowAvatar(false);
    nameEditor->Clear();
    characterSkinPreview->ClearImage();
}
