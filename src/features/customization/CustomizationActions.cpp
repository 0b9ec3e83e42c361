/*
 * Opens a character's customization window for the appearance and outfit ids given to the action,
 * and builds the window's model from the current user's customization handler.
 */
#include "features/customization/CustomizationActions.h"
#include "app/IUserData.h"
#include "features/customization/CustomizationWindowModels.h"
#include "world/characters/CharacterModel.h"

ShowCharacterCustomizationWindowAction::ShowCharacterCustomizationWindowAction(CharacterModel* character,
                                                                               std::vector<int> appearanceIds,
                                                                               std::vector<int> outfitIds)
    : character(character), appearanceIds(std::move(appearanceIds)), outfitIds(std::move(outfitIds)) {}
ShowCharacterCustomizationWindowAction::~ShowCharacterCustomizationWindowAction() = default;

// The id lists were moved into the action at construction, so the caller's vectors may be gone by
// now.
void ShowCharacterCustomizationWindowAction::Execute() {
    character->ShowCustomizationWindow(appearanceIds, outfitIds, false);
}

Ref<WindowBaseModel> CustomizationObjectAction::CreateWindowParameters() {
    return New<CharacterCustomizationWindowModel>(userData->customizationHandler());
}
