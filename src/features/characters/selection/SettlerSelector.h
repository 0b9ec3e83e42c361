#pragma once
#include "features/characters/selection/CharacterSelector.h"

// The beds of a house over the people of the place. It tells of a choice at once, before the portrait flies.
class SettlerSelector : public CharacterSelector {
public:
    void SetDwellingId(int value) { settlerLoader().dwellingId = value; }
    void SetSlotBonusData(int energyBonusAmount);

protected:
    void OnEmptySlotClick() override;
    void OnCharacterSelect(CharacterModel* character, BaseCharacterItem* item) override;
    void OnCharacterResettle(CharacterModel* character, BaseCharacterItem* item) override;
    void SelectCharacterHandler(CharacterModel*) override {}
    void RemoveCharacterHandler(CharacterModel* character) override;

private:
    SettlerLoader& settlerLoader() const { return dynamic_cast<SettlerLoader&>(*characterLoader); }
    VIEW(SettlerSelector)
};
