/*
 * Supplies the pet windows with their texts, pictures and numbers. The house window works on a
 * house and the pets handler, the other two on a single pet. Values such as the level or the
 * location picture are looked up when asked for, so they reflect the pet at that moment and not at
 * the time the window model was made.
 */
#include "features/characters/pets/PetWindowModels.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/characters/pets/PetHouseModel.h"
#include "features/characters/pets/PetModel.h"
#include "features/events/episodes/EpisodesAccessHandler.h"
#include "world/locations/ILocationHandler.h"
#include "world/locations/UserLocationModel.h"

// The arrow flag is copied from the house once. PetsHandler may still overwrite the copy before it
// shows the window, and the house keeps its own value.
PetHouseWindowModel::PetHouseWindowModel(PetHouseModel* house, PetsHandler* petsHandler)
    : ObjectWindowModel(house, "pet_house"),
      petsHandler(petsHandler),
      showActionButtonHelperArrow(house->showActionButtonHelper) {}
PetHouseWindowModel::~PetHouseWindowModel() = default;

std::string PetHouseWindowModel::headerText() const { return Translate("character_group_pets"); }

int PetHouseWindowModel::UnlockedLocationsCount() const {
    auto* access = target->userData->locationHandler()->episodesAccessHandler();
    // Without an access handler the count is 0, so the caller needs no check of its own.
    return access ? access->UnlockedMainLocationsCount() : 0;
}

PetLevelUpWindowModel::PetLevelUpWindowModel(PetModel* model) : WindowBaseModel("pet_level_up"), model(model) {}
PetLevelUpWindowModel::~PetLevelUpWindowModel() = default;

std::string PetLevelUpWindowModel::headerText() const {
    // For a pet of level 3 this is the translated header, a space and "3".
    return Translate("ui_window_header_levelup") + " " + std::to_string(model->level());
}

std::string PetLevelUpWindowModel::petIconUrl() const { return model->iconUrl(); }

std::string PetLevelUpWindowModel::contextImageUrl() const {
    auto* location = IUserData::current->locationHandler()->GetUserLocation(model->locationId(), true);
    // A location that can't be found gives an empty address instead of a null access.
    return location ? location->GetLocationContextImageUrl(false) : "";
}

PetRenameWindowModel::PetRenameWindowModel(PetModel* petModel) : WindowBaseModel("pet_rename"), petModel(petModel) {
    _headerText = Translate("ui_window_header_pet_rename");
    about.Add(petModel);
}
PetRenameWindowModel::~PetRenameWindowModel() = default;
