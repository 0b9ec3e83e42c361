/*
 * Adds the pet's own level to the locks on outfits. A level enters at the handler, passes through
 * each appearance to its outfits and is remembered there; the appearance then answers for its
 * plain, available outfits as a group. The casts hold because the factory methods create the pet
 * types.
 */
#include "features/characters/pets/PetAppearance.h"
#include "data/characters/Appearances.h"
#include "data/characters/Pets.h"
#include "foundation/PrefabUtil.h"

PetSkinModel::PetSkinModel(const PetData& character, SkinData* skinData, IUserData* userData)
    : SkinModel(skinData, userData), outfitUnlockLevel(character.GetOutfitUnlockLevel(skinData->outfitId)) {}

void PetSkinModel::UpdateByPetLevel(int level) {
    // Once open, it stays open: with outfitUnlockLevel 5, level 4 leaves it shut, 5 opens it, and
    // a later 4 doesn't shut it again.
    _isEnableForPetLevel = _isEnableForPetLevel || level >= outfitUnlockLevel;
}

EnhancedScrollerCellView* PetSkinModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Items/PetSkinItem");
}

void PetAppearanceModel::UpdateByPetLevel(int level) {
    for (auto& skin : skins()) As<PetSkinModel>(skin)->UpdateByPetLevel(level);
}

std::vector<PetSkinModel*> PetAppearanceModel::GetPlainSkins() const {
    std::vector<PetSkinModel*> plain;
    for (auto& skin : GetAvailableSkins())
        if (skin->isPlain()) plain.push_back(As<PetSkinModel>(skin));
    return plain;
}

bool PetAppearanceModel::isEnableForLevel() const {
    return unlocked() || std::ranges::any_of(GetPlainSkins(), &PetSkinModel::isEnableForLevel);
}

bool PetAppearanceModel::isEnabledForPetLevel() const {
    // One reached outfit is enough; without plain outfits any_of yields false and only unlocked
    // counts.
    return unlocked() || std::ranges::any_of(GetPlainSkins(), &PetSkinModel::isEnableForPetLevel);
}

int PetAppearanceModel::unlockedPetLevel() const {
    int lowest = INT_MAX;
    // Outfits at levels 5, 3 and 8 give 3.
    for (auto* skin : GetPlainSkins()) lowest = std::min(lowest, skin->outfitUnlockLevel);
    return lowest;
}

Ref<AppearanceModel> PetAppearanceHandler::CreateAppearanceModel(AppearanceData* libAppearance) {
    // The reference cast throws std::bad_cast if the handler's character isn't a pet.
    return New<PetAppearanceModel>(dynamic_cast<PetData&>(*character), libAppearance, userData);
}

void PetAppearanceHandler::SetPetLevel(int level) {
    for (auto& model : appearanceModels) As<PetAppearanceModel>(model)->UpdateByPetLevel(level);
}
