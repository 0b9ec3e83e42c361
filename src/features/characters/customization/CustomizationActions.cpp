/*
 * Two actions that lead to the wardrobe. One carries a character with the looks to point out and
 * leaves the opening to that character; the other supplies the window model for a tapped map
 * object.
 */
#include "features/characters/customization/CustomizationActions.h"
#include "app/base/IUserData.h"
#include "features/characters/customization/CustomizationWindowModels.h"
#include "world/characters/CharacterModel.h"

ShowCharacterCustomizationWindowAction::ShowCharacterCustomizationWindowAction(CharacterModel* character,
                                                                               std::vector<int> appearanceIds,
                                                                               std::vector<int> outfitIds)
    : character(character), appearanceIds(std::move(appearanceIds)), outfitIds(std::move(outfitIds)) {}
ShowCharacterCustomizationWindowAction::~ShowCharacterCustomizationWindowAction() = default;

void ShowCharacterCustomizationWindowAction::Execute() {
    character->ShowCustomizationWindow(appearanceIds, outfitIds, false);
}

Ref<WindowBaseModel> CustomizationObjectAction::CreateWindowParameters() {
    // Makes its own model instead of using the one CustomizationHandler keeps, and passes no
    // target or ids.
    return New<CharacterCustomizationWindowModel>(userData->customizationHandler());
}
