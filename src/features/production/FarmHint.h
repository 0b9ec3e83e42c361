#pragma once
#include "features/production/crops/CropHint.h"

class ButtonSimpleWithLabel;
class PlayerPreferences;

// Its list of chances rolls up under a small button, and stays so in every farm's hint.
class FarmHint : public CropHint {
public:
    enum class Chances { Open, RollUp };
    using CropHint::SetUseRandoms;
    void SetUseRandoms(const std::vector<Ref<RandomSetChoice>>& choices, Chances chances);
    void OnCreate() override;

    PlayerPreferences* preferences = nullptr;  // none at a neighbour's
    Ref<ButtonSimpleWithLabel> hintHelp;
    Ref<UIContainer> randomWrapper;

private:
    void SetRollUp(bool animate);
    void SetWrapperHeight(float height);
    void OnHelpClick();

    float randomWrapperLayoutPreferredHeight = 0;
    VIEW(FarmHint)
};

class FactoryHint : public FarmHint {
public:
    void SetCharacters(const std::vector<Ref<CharacterModel>>& characters);

    Ref<CharacterIconHintDecorator> characterIcons;

private:
    VIEW(FactoryHint)
};
