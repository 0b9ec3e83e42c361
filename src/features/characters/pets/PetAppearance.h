/*
 * Extends the character customization classes with a lock by pet level. PetAppearanceBehavior
 * receives the level and hands it to the handler, which passes it on to the appearances and their
 * outfits. SetPetLevel has to run before an outfit can count as reached, as its flag starts false
 * even where the needed level is 0.
 */
#pragma once
#include "features/characters/customization/AppearanceBehavior.h"
#include "features/characters/customization/AppearanceModel.h"

class PetData;

// A pet's outfits may also wait for a level of the pet.
class PetSkinModel : public SkinModel {
public:
    PetSkinModel(const PetData& character, SkinData* skinData, IUserData* userData);
    bool isEnableForPetLevel() const { return _isEnableForPetLevel; }
    void UpdateByPetLevel(int level);
    // Being unlocked isn't enough here: the base's level lock has to be open too.
    bool isEnableToApply() const override { return SkinModel::isEnableToApply() && isEnableForLevel(); }
    // An outfit that needs pet level 5 is out of reach at 4 even if only its price is left, but
    // one already unlocked passes at any level.
    bool isWithinReach() const override { return unlocked() || (SkinModel::isWithinReach() && _isEnableForPetLevel); }
    std::string GetLockedPetLevelAlias() const { return "ui_pet_level"; }
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    const int outfitUnlockLevel;  // 0: no level names it

private:
    bool _isEnableForPetLevel = false;
};

class PetAppearanceModel : public AppearanceModel {
public:
    PetAppearanceModel(const PetData& character, AppearanceData* appearanceData, IUserData* userData)
        : AppearanceModel(appearanceData, userData), character(character) {}
    void UpdateByPetLevel(int level);
    bool isEnableForLevel() const override;  // only what is on offer counts
    bool isEnabledForPetLevel() const;
    int unlockedPetLevel() const;  // the lowest of its plain outfits; INT_MAX without any

protected:
    Ref<SkinModel> CreateSkinModel(SkinData* skinData) override {
        // Gives the outfits the type that the casts in UpdateByPetLevel and GetPlainSkins rely on.
        return New<PetSkinModel>(character, skinData, userData);
    }

private:
    std::vector<PetSkinModel*> GetPlainSkins() const;
    // Held by reference, so the pet data must outlive the model.
    const PetData& character;
};

class PetAppearanceHandler : public CharacterAppearanceHandler {
public:
    using CharacterAppearanceHandler::CharacterAppearanceHandler;
    void SetPetLevel(int level);

protected:
    Ref<AppearanceModel> CreateAppearanceModel(AppearanceData* libAppearance) override;
};

class PetAppearanceBehavior : public AppearanceBehavior {
public:
    using AppearanceBehavior::AppearanceBehavior;
    void SetPetLevel(int level) { dynamic_cast<PetAppearanceHandler&>(*appearance).SetPetLevel(level); }
    // A single appearance leaves nothing to choose.
    bool canChangeAppearance() const override { return appearance->AppearancesCount() > 1; }
    bool canChangeSkin() const override { return true; }
    bool canChangeName() const override { return true; }
};
