#pragma once
#include <string>
#include <vector>
#include "engine/core/Signal.h"

class AvatarNameInputWindowModel;
class CharacterCustomizationWindowModel;
class CharacterModel;
class IUserData;
class PetModel;
class SkinModel;
struct CustomizationChangeParameters;

// Remembers on the device which new outfits the player has looked at, and counts the others for the badges.
class CustomizationNotificationHandler : public Object {
public:
    static constexpr auto viewedOutfitIdsKey = "viewed_outfit_ids";
    explicit CustomizationNotificationHandler(IUserData* userData);

    bool WasOutfitViewed(int outfitId) const;
    void OnOutfitViewed(int outfitId);
    void UpdateNotifications();

    Signal<> OnOutfitViewedSignal;

private:
    void LoadViewedOutfitIds();
    void SaveOutfitAsViewed(int outfitId);

    IUserData* const userData;
    std::vector<int> viewedOutfitIds;
};

// Opens the wardrobe and the windows around it.
class CustomizationHandler : public Object {
public:
    using Ids = std::vector<int>;
    explicit CustomizationHandler(IUserData* userData);
    ~CustomizationHandler() override;
    void OnLocationInit();

    std::vector<Ref<CharacterModel>> GetCustomizationCharacters() const;
    bool WasOutfitViewed(int outfitId) const { return notificationHandler->WasOutfitViewed(outfitId); }
    void OnOutfitViewed(int outfitId) { notificationHandler->OnOutfitViewed(outfitId); }

    // The ids are pointed out. Without a target it shows whom it showed last.
    void ShowCharactersCustomization(CharacterModel* target, Ids appearanceIds, Ids outfitIds, bool isModal);
    void ShowPetCustomization(PetModel* target, Ids appearanceIds, Ids outfitIds);
    void ShowCustomizationChangeConfirmWindow(const CustomizationChangeParameters& parameters);
    void ShowAvatarNameInputWindow();
    void OnCustomizationWindowRequest() { ShowCharactersCustomization(nullptr, {}, {}, false); }
    void OnCharacterCustomizationWindowClose();

    Signal<> characterCustomizationWindowClosedSignal;
    std::map<int, Signal<>> outfitUnlockSignals;  // by the outfit, which all bodies share
    std::map<int, Ref<SkinModel>> lastChoices;    // by the character, what it was to wear last
    const Ref<CustomizationNotificationHandler> notificationHandler;

private:
    void OnProfileRequest() { ShowCharactersCustomization(nullptr, {}, {}, true); }
    void OnShowNameInputErrorNotification(const std::string& alias);

    IUserData* const userData;
    Ref<CharacterCustomizationWindowModel> characterWindowBaseModel;
    Ref<AvatarNameInputWindowModel> avatarNameInputWindowModel;
};
