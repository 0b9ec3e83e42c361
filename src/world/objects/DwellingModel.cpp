#include "world/objects/DwellingModel.h"
#include "app/IUserData.h"
#include "data/objects/Buildings.h"
#include "world/characters/CharacterModel.h"
#include "world/locations/ILocationHandler.h"

static const DwellingAttributes& Attributes(const DwellingModel& dwelling) { return dynamic_cast<DwellingAttributes&>(*dwelling.objectAttributes); }
int DwellingModel::capacity() const { return Attributes(*this).capacity; }
int DwellingModel::settleBonus() const { return Attributes(*this).bonus; }

std::vector<Ref<CharacterModel>> DwellingModel::GetSettledCharacters() const {
    auto* locations = userData ? userData->locationHandler() : nullptr;
    return locations ? locations->GetSettledCharactersInDwelling(instanceId()) : std::vector<Ref<CharacterModel>>();
}

GraphicStateData* DwellingModel::GetConstructedState() { return hasSettlers() ? Attributes(*this).stateInhabited : Attributes(*this).stateUninhabited; }

void DwellingModel::RemoveMovableView() {
    ObjectModel::RemoveMovableView();
    for (auto& settler : GetSettledCharacters()) settler->SetMovementArea(bounds, settlerMoveDistance, false);
}
