#include "world/locations/ILocationHandler.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharactersHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/objects/ObjectStrategies.h"
#include "world/objects/ObjectsHandler.h"

std::string ILocationHandler::GetLocationContextImageUrl(bool isWaterObject) const {
    return GetLocationModel() ? GetLocationModel()->GetLocationContextImageUrl(isWaterObject) : "";
}

// Objects

ObjectModel* ILocationHandler::GetObjectInstance(int id) const {
    return GetLocationModel()->objectsHandler->GetObjectInstance(id);
}
bool ILocationHandler::IsObjectOnLocation(ObjectModel* model) const {
    return GetLocationModel()->objectsHandler->IsObjectOnLocation(model);
}
ObjectModel* ILocationHandler::GetObjectByStrategy(const IObjectStrategy<ObjectModel>& strategy) const {
    return GetLocationModel()->objectsHandler->GetObjectByStrategy(strategy);
}
ILocationHandler::Objects ILocationHandler::GetObjectsByStrategy(const IObjectStrategy<ObjectModel>& strategy) const {
    return GetLocationModel()->objectsHandler->GetObjectsByStrategy(strategy);
}

// Characters

using Characters = ILocationHandler::Characters;

CharacterModel* ILocationHandler::GetCharacter(int id) const {
    return GetLocationModel()->charactersHandler->GetCharacterModel(id);
}
Characters ILocationHandler::GetSettlers() const { return GetLocationModel()->charactersHandler->GetSettlers(); }
Characters ILocationHandler::GetSettledCharactersInDwelling(int id) const {
    return GetLocationModel()->charactersHandler->GetSettledCharactersInDwelling(id);
}
Characters ILocationHandler::GetWorkingCharactersInObject(int id) const {
    return GetLocationModel()->charactersHandler->GetWorkingCharactersInObject(id);
}
Characters ILocationHandler::GetWorkingCharactersInArea(int id) const {
    return GetLocationModel()->charactersHandler->GetWorkingCharactersInArea(id);
}
WorkersController* ILocationHandler::workerController() const {
    return GetLocationModel() ? GetLocationModel()->charactersHandler->workerController.get() : nullptr;
}

void ILocationHandler::UpdateCharacters(const Records<RawCharacterLocationData>& records) {
    GetLocationModel()->charactersHandler->UpdateCharacters(records);
}
Characters ILocationHandler::AddNewCharacters(const Records<RawCharacterLocationData>& records,
                                              std::optional<Point> startPoint) {
    return GetLocationModel()->charactersHandler->AddNewCharacters(records, startPoint);
}
void ILocationHandler::UpdatePlacedCharacter(CharacterModel* placed, const Records<RawCharacterLocationData>& records) {
    GetLocationModel()->charactersHandler->UpdatePlacedCharacter(placed, records);
}
void ILocationHandler::UpdateCharacterAppearances(const Records<RawAppearancesLocationData>& records) {
    GetLocationModel()->charactersHandler->UpdateCharacterAppearances(records);
}
