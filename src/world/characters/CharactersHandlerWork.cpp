/*
 * Ties characters to their dwelling and to their work. Settling and evicting look up the dwelling
 * first, so a failed lookup is logged before anything has changed. When work starts, GetWorkTarget
 * finds the object or area, bystanders leave the place and the worker gets a goal. When it ends,
 * the workplace is forgotten, the working count is updated and the character may be sent off the
 * site.
 */
#include "app/base/IUserData.h"
#include "foundation/Logger.h"
#include "world/characters/AvatarModel.h"
#include "world/characters/CharacterKinds.h"
#include "world/characters/CharactersHandler.h"
#include "world/characters/MoveBehavior.h"
#include "world/characters/work/PopulationHandler.h"
#include "world/characters/work/WorkerBehavior.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/grid/LocationIsometricLayout.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/ILocationHandler.h"
#include "world/locations/UserAreaModel.h"
#include "world/objects/DwellingModel.h"
#include "world/objects/ObjectsHandler.h"

DwellingModel& CharactersHandler::GetDwelling(int dwellingId) const {
    auto* dwelling = As<DwellingModel>(objectsHandler->GetObjectInstance(dwellingId));
    if (!dwelling)
        throw DataError("Character dwelling object not found. Dwelling instance id " + std::to_string(dwellingId));
    return *dwelling;
}

void CharactersHandler::CharacterSettleHandler(CharacterModel* character, int dwellingId) {
    try {
        auto& dwelling = GetDwelling(dwellingId);
        character->SetMovementArea(dwelling.bounds, DwellingModel::settlerMoveDistance, true);
        character->homeObject = &dwelling;
        dwelling.SettleCharacter(character);
        // Comes last, so that listeners find the home, the dweller and the movement area already
        // set.
        character->settleCompleteSignal.Invoke();
    } catch (const std::exception& error) {
        Logger::LogError(error);
    }
}

void CharactersHandler::CharacterEvictHandler(CharacterModel* character, int dwellingId) {
    try {
        auto& dwelling = GetDwelling(dwellingId);
        character->homeObject = nullptr;
        dwelling.EvictCharacter(character);
        // The new area is taken from the objects and free points of the map, so a character who
        // isn't on the active location gets none here.
        if (character->IsOnActiveLocation()) SetDefaultAreaToCharacter(character);
    } catch (const std::exception& error) {
        Logger::LogError(error);
    }
}

// Work

IWorkerTarget* CharactersHandler::GetWorkTarget(CharacterModel* character) const {
    // This lookup also writes: what it finds is stored as workObject or workArea, which the camera
    // and OnCharacterWorkComplete read later. If nothing is found it returns null and stores
    // nothing.
    const int id = character->GetWorkTargetId();
    if (character->IsWorkingInObject(id)) {
        auto* object = objectsHandler->GetObjectInstance(id);
        // An object can name another one as the real workplace. If object 12 names 30, the result
        // is object 30, or 12 itself when 30 can't be found.
        const int otherId = object ? object->GetWorkObjectId() : id;
        auto* other = otherId != id ? objectsHandler->GetObjectInstance(otherId) : nullptr;
        if (other) object = other;
        if (object) character->workObject = object;
        return object;
    }
    auto* locations = userData ? userData->locationHandler() : nullptr;
    auto* areas = locations ? locations->areasHandler() : nullptr;
    auto* area = areas && character->IsWorkingInArea(id) ? areas->GetArea(id) : nullptr;
    if (area) character->workArea = area;
    return area;
}

void CharactersHandler::OnCharacterWorkStart(CharacterModel* character, int, const std::string&) {
    auto* target = GetWorkTarget(character);
    if (!target) return;
    // The place is emptied before the goal is added, so the worker isn't sent away from a goal he
    // already has. He is moved as well if he stands inside the bounds.
    if (auto bounds = target->GetWorkBounds()) MoveCharactersAwayBounds(*bounds, target->IsWaterWork());
    try {
        if (auto goal = target->GetWorkerGoal()) character->AddGoal(goal);
    } catch (const std::exception& error) {
        Logger::LogError(std::string("[characters] unable to add goal to character. ") + error.what());
    }
    // Reached even when adding the goal failed and was logged, but not when there is no target.
    if (populationController) populationController->ChangeWorkingCharacterCount(character);
}

void CharactersHandler::OnCharacterWorkComplete(CharacterModel* character) {
    // Keeps hold of the workplace, which is still needed at the end, after workObject has been
    // cleared.
    Ref<ObjectModel> workplace = character->workObject;
    character->workArea = nullptr;
    character->workObject = nullptr;
    // The avatar goes on wherever he is. For others away from the active location, clearing the
    // two fields is all that happens.
    if (!As<AvatarModel>(character) && !character->IsOnActiveLocation()) return;
    if (populationController) populationController->ChangeWorkingCharacterCount(character);
    if (character->moveBehavior->hasMovePath()) return;  // it is on its way home
    Ref<BaseObjectModel> place = workplace;
    // After work in an area there is no object to go by, so whatever is placed under the
    // character's feet decides. On empty ground he just wanders off.
    if (!place) place = As<BaseObjectModel>(isometricLayout->GetPlacedObject(character->isoX(), character->isoY()));
    if (!place) character->MoveToRandomPosition(true);
    else if (place->needMoveAwayCharacterAfterWork()) MoveCharactersAwayBounds(place->bounds, place->waterObject);
}

void CharactersHandler::OnCharacterNeedVisit(CharacterModel* character) {
    if (auto* object = objectsHandler->GetRandomVisitObjects()) character->AddVirtualGoal(New<VirtualGoal>(object));
}
