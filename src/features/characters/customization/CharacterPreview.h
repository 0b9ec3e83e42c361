#pragma once
#include "ui/buttons/Buttons.h"

class CharacterModel;
class CharacterNameTextInput;
class RadioButton;
class RadioButtonGroup;
class SkinModel;

// A character's name. It is sent as soon as the player has finished a new and valid one.
class CharacterNameEditor : public UIComponent {
public:
    void Init() override;
    void SetCharacter(CharacterModel* value);
    void Clear();
    bool InputNameIsValid() const;
    std::string GetErrorNotificationAlias() const;
    void OnEndEditName();
    void ShowNameEditHelper();
    void AfterRemovedFromStage() override;
    void AfterAddedToStage() override;
    static std::string FilterName(const std::string& name);

private:
    void DrawEditNameView();
    void OnNameChange();
    void PlayInputAnimation(bool isCorrect);

    Ref<TextField> headerTextField;
    Ref<CharacterNameTextInput> nameInput;
    Ref<SceneObject> pencilAnimation;
    Ref<BaseButtonSimple> errorButton;
    Ref<CharacterModel> character;
    VIEW(CharacterNameEditor)
};

class CharacterGenderSelector : public UIComponent {
public:
    void Init() override;
    void DrawSelector(CharacterModel* avatar);
    void UpdateSelectorByGender(const std::string& gender);  // without a signal
    void FollowAvatar(bool value);  // while somebody else is shown: a confirmed outfit may still be on its way

    Signal<const std::string&> OnChangeGenderSignal;

private:
    void InitButton(RadioButton* button, const std::string& gender);
    void ShowOwnGender();

    Ref<TextField> chooseCharacterTextField;
    Ref<ImageLoader> characterPreview;
    Weak<CharacterModel> characterModel;
    Ref<RadioButtonGroup> buttonsGroup;
    Ref<RadioButton> femaleGenderButton, maleGenderButton;
    VIEW(CharacterGenderSelector)
};

// A character in what it is trying on.
class CharacterPreview : public UIComponent {
public:
    void Init() override;
    void UpdatePreviewByCharacter(CharacterModel* character);
    void SetSelectedSkin(const SkinModel* skin);
    void Clear();

    Ref<CharacterGenderSelector> characterGenderSelector;

private:
    Ref<ImageLoader> characterSkinPreview;
    Ref<SceneObject> descriptionBubble;
    Ref<TextField> characterDescriptionTextField;
    Ref<CharacterNameEditor> nameEditor;
    VIEW(CharacterPreview)
};
