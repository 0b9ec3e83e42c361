#pragma once
#include "features/characters/selection/CharacterNotificationItem.h"

class PetModel;

// All kinds of pets; only those that the player has can be chosen.
class PetsLoader : public CharacterItemGrid {
public:
    void Init() override;
    PetModel* selectedPetModel() const;
    void SelectPetByModel(const PetModel* pet);

protected:
    void OnItemClick(CharacterNotificationCell* item) override;

private:
    VIEW(PetsLoader)
};
