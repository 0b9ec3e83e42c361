/*
 * Models behind the pet windows. Each holds its pet or handler by a constant Ref, which keeps it
 * alive as long as the window model exists. The window id and the header come from the source
 * file.
 */
#pragma once
#include "features/characters/pets/PetsHandler.h"
#include "world/windows/ObjectWindowModels.h"

class PetHouseWindowModel : public ObjectWindowModel {
public:
    PetHouseWindowModel(PetHouseModel* house, PetsHandler* petsHandler);
    ~PetHouseWindowModel() override;
    std::string headerText() const override;
    // Each call sorts the handler's own list by sortingParams and returns a reference to it, so a
    // reference taken earlier sees the new order too.
    const PetsHandler::Entities& petModels() const { return petsHandler->GetPetModels(sortingParams); }
    int UnlockedLocationsCount() const;

    const Ref<PetsHandler> petsHandler;
    std::string sortingParams = PetSorting::ALPHABET;
    bool showActionButtonHelperArrow = false;
    Ref<PetModel> HelperPetModel;  // chosen once the window is open
};

class PetLevelUpWindowModel : public WindowBaseModel {
public:
    explicit PetLevelUpWindowModel(PetModel* model);
    ~PetLevelUpWindowModel() override;
    std::string headerText() const override;
    std::string petIconUrl() const;
    std::string contextImageUrl() const;

    const Ref<PetModel> model;
};

class PetRenameWindowModel : public WindowBaseModel {
public:
    explicit PetRenameWindowModel(PetModel* petModel);
    ~PetRenameWindowModel() override;
    const Ref<PetModel> petModel;
};
