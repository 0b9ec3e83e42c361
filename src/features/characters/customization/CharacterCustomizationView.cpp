/*
 * Shows a character's appearances in one loader and the outfits of the chosen appearance in
 * another. Selection runs downwards: a character sets the gender, the gender sets appearance and
 * outfit, and UpdateLoaders draws them. The appearance loader's signal refills the outfits; the
 * skin loader's signal records the outfit and is passed on as changeSignal.
 * ChangeSelectedCharacter must come before UpdateLoaders, which reads the character.
 */
#include "features/characters/customization/CharacterCustomizationView.h"
#include "engine/scene/Parts.h"
#include "features/characters/customization/AppearanceBehavior.h"
#include "features/characters/customization/AppearanceModel.h"
#include "features/characters/customization/OutfitItems.h"
#include "features/characters/customization/SimpleHorizontalAligner.h"
#include "world/characters/CharacterModel.h"

PARTS(CharacterCustomizationView, UIComponent, simpleHorizontalAligner, appearanceLoader, skinLoader)

void CharacterCustomizationView::Init() {
    UIComponent::Init();
    appearanceLoader->Init();
    appearanceLoader->changeSignal().Add(this, &CharacterCustomizationView::OnAppearanceChange);
    skinLoader->Init();
    skinLoader->changeSignal().Add(this, &CharacterCustomizationView::OnSkinChange);
}

void CharacterCustomizationView::Clear() {
    appearanceLoader->Clear();
    skinLoader->Clear();
    character = nullptr;
    selectedAppearance = nullptr;
}

void CharacterCustomizationView::OnLateFrame() {
    // The flag is cleared before the work, so a size change during it is handled next frame, and
    // several changes before one late frame cost one layout.
    if (std::exchange(roomChanged, false)) TryAdaptSkinLoaderToViewport();
}

// The outfits have the room that the appearances leave them, on a tablet less than elsewhere.
void CharacterCustomizationView::TryAdaptSkinLoaderToViewport() {
    // If all parts take 1000 and the outfits 600 of it, the others need 400; a view 900 wide then
    // leaves the outfits 500.
    const float others = simpleHorizontalAligner->CalculateContainerWidth() - skinLoader->width();
    skinLoader->SetWidth(width() - others);
    simpleHorizontalAligner->AlignElements();
}

SkinModel* CharacterCustomizationView::GetSelectedSkin() const { return skinLoader->selectedSkin(); }

void CharacterCustomizationView::ChangeSelectedCharacter(CharacterModel* value) {
    character = value;
    OnChangeSelectedGender(value->appearanceBehavior->gender());
}

// Back at its own gender it has on what it wears.
void CharacterCustomizationView::OnChangeSelectedGender(const std::string& gender) {
    const BaseAppearanceBehavior& looks = *character->appearanceBehavior;
    const bool isOwn = gender == looks.gender();
    selectedGender = gender;
    // Another gender starts with no appearance and with outfit 0, which GetSkinForPreview takes as
    // a wish for the free skin.
    selectedAppearance = isOwn ? looks.GetAppliedAppearance() : nullptr;
    selectedOutfitId = isOwn ? looks.GetAppliedOutfitId() : 0;
}

void CharacterCustomizationView::UpdateLoaders() {
    const BaseAppearanceBehavior& looks = *character->appearanceBehavior;
    appearanceLoader->SetVisible(looks.canChangeAppearance());
    TryAdaptSkinLoaderToViewport();
    // Without a choice of appearance the outfits are drawn directly; otherwise DrawSkinLoader runs
    // from OnAppearanceChange, when the appearance loader signals.
    if (!looks.canChangeAppearance()) return DrawSkinLoader();
    appearanceLoader->SetData(looks.GetAppearancesByGender(selectedGender));
    appearanceLoader->SelectConcreteItem(selectedAppearance);
}

void CharacterCustomizationView::DrawSkinLoader() {
    if (!selectedAppearance) return skinLoader->Clear();
    skinLoader->SetData(selectedAppearance->GetAvailableSkins());
    skinLoader->SelectConcreteItem(selectedAppearance->GetSkinForPreview(selectedOutfitId));
}

void CharacterCustomizationView::OnAppearanceChange() {
    // selectedOutfitId is left alone: if outfit 12 is also available in the new appearance it
    // stays chosen, else GetSkinForPreview falls back to another.
    selectedAppearance = appearanceLoader->selectedAppearance();
    DrawSkinLoader();
}

void CharacterCustomizationView::OnSkinChange() {
    selectedOutfitId = GetSelectedSkin()->outfitId();
    changeSignal.Invoke();
}

// Where another appearance is asked for, its outfits can wait.
void CharacterCustomizationView::AlertAppearanceAndOutfit(const std::vector<int>& appearanceIds,
                                                          const std::vector<int>& outfitIds) {
    const BaseAppearanceBehavior& looks = *character->appearanceBehavior;
    auto* worn = looks.GetAppliedAppearance();
    // With ids {3, 5} and 5 worn this is false; with 4 worn, or nothing worn, it is true.
    const bool wantsAnother = !appearanceIds.empty() && !(worn && std::ranges::count(appearanceIds, worn->id()));
    if ((looks.canChangeAppearance() && wantsAnother) || outfitIds.empty()) return;
    const int outfitId = GetGenderMatchingOutfit(outfitIds);
    AppearanceModel* appearance = looks.GetAppearanceByOutfitId(outfitId);
    if (!appearance) return;
    selectedOutfitId = outfitId;
    selectedAppearance = appearance;
    selectedGender = appearance->gender();
    UpdateLoaders();
    skinLoader->AlertSkins(outfitIds);
}

// The order of outfitIds decides: of {8, 9}, where the character's own gender has just 9, the
// answer is 9; if it has neither, 8. The list must not be empty, which the caller has checked.
int CharacterCustomizationView::GetGenderMatchingOutfit(const std::vector<int>& outfitIds) const {
    const auto appearances =
        character->appearanceBehavior->GetAppearancesByGender(character->appearanceBehavior->gender());
    for (int id : outfitIds)
        if (std::ranges::any_of(appearances,
                                [=](auto& appearance) { return appearance->GetSkinByOutfitId(id) != nullptr; }))
            return id;
    return outfitIds.front();
}
