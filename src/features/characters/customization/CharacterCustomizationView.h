/*
 * Works in a small cycle: choose a character or gender, call UpdateLoaders to draw, then read
 * GetSelectedSkin when changeSignal fires. The selection fields are changed by these calls and by
 * the loaders' signals, and Clear lets go of the character.
 */
#pragma once
#include "ui/UIComponent.h"

class AppearanceItemLoader;
class AppearanceModel;
class CharacterModel;
class SimpleHorizontalAligner;
class SkinItemLoader;
class SkinModel;

// The appearances of one gender of a character, beside the outfits of the chosen one.
class CharacterCustomizationView : public UIComponent {
public:
    void Init() override;
    void ChangeSelectedCharacter(CharacterModel* value);  // chooses what it wears
    void OnChangeSelectedGender(const std::string& gender);
    void UpdateLoaders();
    void AlertAppearanceAndOutfit(const std::vector<int>& appearanceIds, const std::vector<int>& outfitIds);
    SkinModel* GetSelectedSkin() const;
    void Clear();
    // Resizing just sets a flag; OnLateFrame does the layout.
    void OnRectChanged() override { roomChanged = true; }
    void OnLateFrame() override;

    Signal<> changeSignal;

private:
    int GetGenderMatchingOutfit(const std::vector<int>& outfitIds) const;
    void DrawSkinLoader();
    void OnAppearanceChange();
    void OnSkinChange();
    void TryAdaptSkinLoaderToViewport();

    Ref<SimpleHorizontalAligner> simpleHorizontalAligner;
    Ref<AppearanceItemLoader> appearanceLoader;
    Ref<SkinItemLoader> skinLoader;
    Ref<CharacterModel> character;
    Ref<AppearanceModel> selectedAppearance;
    std::string selectedGender;
    // 0 stands for no particular outfit.
    int selectedOutfitId = 0;
    // Starts true so that the first late frame does a layout.
    bool roomChanged = true;
    VIEW(CharacterCustomizationView)
};
