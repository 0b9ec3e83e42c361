#pragma once
#include "foundation/Action.h"
#include "world/actions/ObjectActions.h"

class CharacterModel;

// Opens a character's wardrobe and points out these looks.
class ShowCharacterCustomizationWindowAction : public Object, public IAction {
public:
    ShowCharacterCustomizationWindowAction(CharacterModel* character, std::vector<int> appearanceIds,
                                           std::vector<int> outfitIds);
    ~ShowCharacterCustomizationWindowAction() override;
    void Execute() override;

private:
    const Ref<CharacterModel> character;
    const std::vector<int> appearanceIds, outfitIds;
};

// The tap on an object of the map that stands for the wardrobe.
class CustomizationObjectAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;
};
