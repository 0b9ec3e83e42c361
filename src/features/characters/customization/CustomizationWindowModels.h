#pragma once
#include <functional>
#include "ui/windows/WindowModels.h"

class CharacterModel;
class CustomizationHandler;
class SkinModel;

// An outfit that the player has tried on, and what follows on either answer.
struct CustomizationChangeParameters {
    int CharacterId = 0;  // of the library
    Ref<SkinModel> CustomizationTarget;
    std::function<void()> ConfirmCallback, CancelCallback;
};

class CharacterCustomizationWindowModel : public WindowBaseModel {
public:
    explicit CharacterCustomizationWindowModel(CustomizationHandler* handler);
    ~CharacterCustomizationWindowModel() override;
    std::string headerText() const override;
    virtual bool ClearSelectedCharacter() const { return false; }  // when the window goes
    virtual bool ShowCharactersLoader() const { return true; }
    void Aim(CharacterModel* character, std::vector<int> appearances, std::vector<int> outfits);

    const Weak<CustomizationHandler> handler;
    Ref<CharacterModel> target;                 // none: whom the window showed last
    std::vector<int> appearanceIds, outfitIds;  // to point out

protected:
    void AfterWindowClosed() override;
};

class PetCustomizationWindowModel : public CharacterCustomizationWindowModel {
public:
    using CharacterCustomizationWindowModel::CharacterCustomizationWindowModel;
    std::string headerText() const override;
    bool ClearSelectedCharacter() const override { return true; }
    bool ShowCharactersLoader() const override { return false; }
};

// Puts on what was tried on, and buys it first where it must.
class ConfirmCharacterCustomizationChangeModel : public Object, public IConfirmData, public ISubject {
public:
    ConfirmCharacterCustomizationChangeModel(IUserData* userData, CustomizationChangeParameters parameters);
    ~ConfirmCharacterCustomizationChangeModel() override;

    bool IsLockedChangeByCosts() const;
    const std::vector<Ref<CostModel>>& GetCosts() const;
    std::string IconUrl() const;
    std::string descriptionText() const override;
    void ConfirmAction() override;
    void CancelAction() override;
    bool isOver() const override;

private:
    void UnlockCustomizationTarget();

    IUserData* const userData;
    const CustomizationChangeParameters change;
};

class ConfirmCustomizationChangesWindowModel : public ConfirmWindowBaseModel {
public:
    explicit ConfirmCustomizationChangesWindowModel(ConfirmCharacterCustomizationChangeModel* change);
    const Ref<ConfirmCharacterCustomizationChangeModel> confirmCharacterCustomizationModel;
};

// Asks a new player for a name; it stays until there is one.
class AvatarNameInputWindowModel : public WindowBaseModel {
public:
    AvatarNameInputWindowModel();
    ~AvatarNameInputWindowModel() override;

    Signal<const std::string&> OnShowNameInputErrorNotification;  // with an alias
    Signal<> OnSaveAvatarNameSignal;
    Ref<CharacterModel> avatarCharacter;
};
