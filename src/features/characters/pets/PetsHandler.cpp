/*
 * Keeps one entry for each kind of pet that has a house in the library and pairs it with the
 * player's pet of that kind, if there is one. Init builds the list and has to run first, since
 * Update and Remove only change entries that exist. Both then tell the user interface whether any
 * pet is left. The panel of the follower takes a separate path, from the player's changePetSignal.
 * The window methods share CreateWindowModel, which settles on a house, and show nothing when it
 * finds none.
 */
#include "features/characters/pets/PetsHandler.h"
#include "app/base/IUserData.h"
#include "data/characters/Pets.h"
#include "data/library/Library.h"
#include "data/objects/Buildings.h"
#include "features/characters/pets/PetHouseModel.h"
#include "features/characters/pets/PetModel.h"
#include "features/characters/pets/PetWindowModels.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/social/PlayerModel.h"
#include "foundation/Letters.h"
#include "foundation/PrefabUtil.h"
#include "ui/UserInterfaceModel.h"
#include "world/locations/ILocationHandler.h"

PetCollectionEntity::PetCollectionEntity(PetData* petData) : petData(petData) {}
PetCollectionEntity::~PetCollectionEntity() = default;
int PetCollectionEntity::libraryId() const { return petData->id; }

EnhancedScrollerCellView* PetCollectionEntity::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Controls/Window/Pet/PetItem");
}

PetsHandler::PetsHandler(IUserData* userData) : userData(userData) {
    if (auto* ui = userData->uiModel()) ui->petCollectionSignal().Add(this, &PetsHandler::ShowPetsWindow);
}

void PetsHandler::Init() {
    petModels.clear();
    for (auto* house : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_PET_HOUSE})) {
        auto* kind = As<PetData>(Library::Instance().GetCharacterData(As<PetHouseObjectData>(house)->characterId()));
        // Skips a house whose character isn't a pet, and a second house for a kind that is already
        // listed, so that FindEntity has one match at most.
        if (!kind || FindEntity(kind->id)) continue;
        petModels.push_back(New<PetCollectionEntity>(kind));
        const auto owned = userData->locationHandler()->GetCharactersByLibraryId(kind->id);
        // An entry has room for one pet, so the first of the kind is taken.
        if (!owned.empty()) petModels.back()->petModel = As<PetModel>(owned.front());
    }
    userData->player()->changePetSignal.Add(this, &PetsHandler::UpdatePetPanelView);
    TellPanel();
}

// The collection

PetCollectionEntity* PetsHandler::FindEntity(int libraryId) const {
    for (auto& entity : petModels)
        if (entity->libraryId() == libraryId) return entity;
    return nullptr;
}

bool PetsHandler::hasPetModels() const {
    return std::ranges::any_of(petModels, [](auto& entity) { return entity->petModel.get() != nullptr; });
}

void PetsHandler::Update(PetModel* petModel) {
    auto* entity = FindEntity(petModel->libraryId());
    // A kind without a house in the library has no entry, and its pet is left out of the
    // collection.
    if (!entity) return;
    entity->petModel = petModel;
    TellPanel();
}

// Its kind stays in the collection: the player may get another one.
void PetsHandler::Remove(PetModel* petModel) {
    auto* entity = FindEntity(petModel->libraryId());
    // Compares the pet itself, not just its kind: if another pet object has taken over the entry,
    // a late removal of the former one must not empty it.
    if (!entity || entity->petModel != petModel) return;
    // Emptied before the signals, so that listeners already find the pet gone. This may drop the
    // last reference to the pet, and nothing below uses the pointer.
    entity->petModel = nullptr;
    TellPanel();
    removePetSingal.Invoke();
}

const PetsHandler::Entities& PetsHandler::GetPetModels(const std::string& sortParams) {
    // Sorts the member list in place by three keys. False sorts before true, so !pet puts the
    // player's own first. Levels are negated: 5 and 2 become -5 and -2, and the higher level
    // leads. Locations go by rising id. Equal ranks, and all kinds the player lacks, go by name
    // regardless of case.
    std::ranges::stable_sort(petModels, {}, [&](auto& entity) {
        const PetModel* pet = entity->petModel;
        const int rank = !pet                                 ? 0
                         : sortParams == PetSorting::LEVEL    ? -pet->level()
                         : sortParams == PetSorting::LOCATION ? pet->locationId()
                                                              : 0;
        return std::tuple(!pet, rank, Letters::Lower(pet ? pet->name : entity->petData->name));
    });
    return petModels;
}

// The panel

void PetsHandler::TellPanel() {
    if (auto* ui = userData->uiModel()) ui->ChangeHasPet(hasPetModels());
}

void PetsHandler::UpdatePetPanelView() {
    auto* ui = userData->uiModel();
    if (!ui) return;
    // No character with the player's petId, or one that isn't a pet, counts as no follower and
    // clears the panel.
    if (auto* follower = As<PetModel>(userData->locationHandler()->GetCharacter(userData->player()->petId)))
        ui->panelModel->SetPet(follower);
    else ui->panelModel->ClearPetPanelView();
}

// The window

Ref<PetHouseWindowModel> PetsHandler::CreateWindowModel(PetHouseModel* house) {
    // A house without a pet is treated as if no house had been given.
    if (house && !house->GetPetModel()) house = nullptr;
    // The check makes sure that the front entry has a pet, since owned ones are sorted first. With
    // "Rex" and "Ada" the house is Ada's. The call also puts the shared list in alphabetical
    // order.
    if (!house && hasPetModels()) house = GetPetModels().front()->petModel->petHouse;
    return house ? New<PetHouseWindowModel>(house, this) : nullptr;
}

Ref<WindowBaseModel> PetsHandler::GetPetWindowModel(PetHouseModel* house) { return CreateWindowModel(house); }

void PetsHandler::ShowPetsWindow(PetHouseModel* house) {
    if (auto model = CreateWindowModel(house)) userData->uiModel()->ShowWindow(model);
}

void PetsHandler::ShowPetsWindowWithActionButtonHelper(PetHouseModel* house, bool isModal,
                                                       bool showActionButtonHelper) {
    auto model = CreateWindowModel(house);
    if (!model) return;
    // Replaces the value that the constructor copied from the house, and does so before the window
    // is shown.
    model->showActionButtonHelperArrow = showActionButtonHelper;
    userData->uiModel()->ShowWindow(model, isModal);
}

void PetsHandler::ShowPetsWindowWithPetLevelHelper(PetHouseModel* house, PetModel* petModel, bool isModal) {
    auto model = CreateWindowModel(house);
    if (!model) return;
    // Set before ShowWindow, so the window can find the pet as soon as it opens.
    model->HelperPetModel = petModel;
    userData->uiModel()->ShowWindow(model, isModal);
}
