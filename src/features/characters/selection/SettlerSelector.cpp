/*
 * Lets the player fill the beds of a house. A tap on an empty slot first opens the character list;
 * with the list already open, it asks the settler loader to settle somebody. A choice is signalled
 * only while a character can be taken.
 */
#include "features/characters/selection/SettlerSelector.h"
#include "engine/scene/Parts.h"
#include "world/characters/CharacterModel.h"

PARTS(SettlerSelector, CharacterSelector)

void SettlerSelector::SetSlotBonusData(int energyBonusAmount) {
    dynamic_cast<DwellingSlotLoader&>(*slotLoader).SetSlotBonusData(energyBonusAmount);
}

void SettlerSelector::OnEmptySlotClick() {
    if (characterLoader->visible()) settlerLoader().SettleCharacter();
    else ShowCharacterLoader();
}

void SettlerSelector::OnCharacterSelect(CharacterModel* character, BaseCharacterItem* item) {
    if (canTakeCharacter()) selectCharacterSignal.Invoke(character);
    FlyToVacantSlot(character, item);
}

void SettlerSelector::OnCharacterResettle(CharacterModel* character, BaseCharacterItem* item) {
    if (canTakeCharacter()) resettleCharacterSignal.Invoke(character);
    FlyToVacantSlot(character, item);
}

// Goes directly to the model, as this class keeps no list of residents to update.
void SettlerSelector::RemoveCharacterHandler(CharacterModel* character) { character->Evict(); }
