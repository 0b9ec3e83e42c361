/*
 * Stores the pet to show and whether there are any pets, and fires a signal so that views can
 * follow.
 */
#include "features/characters/pets/PetPanelModel.h"

void PetPanelModel::SetPet(PetModel* value) {
    if (pet == value) return;
    pet = value;
    petSetSignal.Invoke();
}
void PetPanelModel::Clear() {
    pet = nullptr;
    clearSignal.Invoke();
}
void PetPanelModel::ChangeHasPets(bool value) {
    // The new value is stored before the signal fires, so listeners already read it; an equal
    // value fires nothing.
    if (std::exchange(_hasAnyPet, value) != value) changeHasAnyPetsSignal.Invoke();
}
