/*
 * Shared state between the code that knows the pets and the panel that draws them. Change the pet
 * through SetPet or Clear: writing to the field fires no signal.
 */
#pragma once
#include "engine/core/Signal.h"

class PetHouseModel;
class PetModel;

// The pet that follows the player.
class PetPanelModel : public Object {
public:
    void SetPet(PetModel* value);
    void Clear();
    void ChangeHasPets(bool value);
    bool hasAnyPets() const { return _hasAnyPet; }

    Signal<> petSetSignal, clearSignal, changeHasAnyPetsSignal;
    Signal<PetHouseModel*> openCollectionWindow;  // none: any
    Ref<PetModel> pet;

private:
    bool _hasAnyPet = false;
};
