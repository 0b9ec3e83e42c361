/*
 * Places characters on the map, moves them and lets the camera follow one. SetStartPoint tries the
 * workplace, then a place that suits the kind of character, then a free point, and adds an area to
 * stroll in where one is needed. OnCharacterPathRequest hands path requests to the queue, and
 * UpdateCharacterPositions advances the four lists of walkers along their paths. Following the
 * camera's target rests on followTarget and three signal listeners that are added and removed as a
 * set.
 */
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "data/characters/AbstractCharacterData.h"
#include "features/characters/pets/PetModel.h"
#include "foundation/Logger.h"
#include "foundation/MathUtils.h"
#include "world/characters/CharacterKinds.h"
#include "world/characters/CharactersHandler.h"
#include "world/characters/MoveBehavior.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/grid/LocationIsometricLayout.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/locations/UserAreaModel.h"
#include "world/objects/DwellingModel.h"
#include "world/objects/ObjectsHandler.h"
#include "world/objects/VisitStartPointModel.h"

// Where they start. Nobody starts on another one's feet, as long as there is room.

bool CharactersHandler::SetWorkStartPoint(CharacterModel* character) {
    // GetWorkTarget also notes the workplace on the character. If target, goal or action point is
    // missing, this returns false with the start point untouched, and SetStartPoint looks
    // elsewhere.
    auto* target = GetWorkTarget(character);
    Ref<WorkerGoal> goal = target ? target->GetWorkerGoal() : nullptr;
    auto place = goal ? goal->GetGoalActionPoint({}) : std::nullopt;
    if (!place) return false;
    character->SetInitWorkGoal(goal);
    character->SetStartPoint(place->position(), isometricLayout->IsWaterAtPoint(place->position()));
    SetDefaultAreaIfNone(character);  // for when the work is over
    return true;
}

// No value means that the caller has to find a free point. The order of the checks counts: work is
// tested before the dwelling, so a settled character who is working doesn't start at home.
std::optional<Point> CharactersHandler::GetOwnStartPoint(CharacterModel* character, bool& needsDefaultArea) const {
    if (auto* avatar = As<AvatarModel>(character); avatar && avatar->randomizeStartPoint) {
        auto* shown = userData ? userData->locationHandler()->GetActiveLocationModel() : nullptr;
        auto* object = shown ? objectsHandler->GetVisitStartPointObject(shown->id()) : nullptr;
        // The flag is set exactly when the shown location has no start point object; the avatar
        // then takes a free 1 by 1 place instead.
        avatar->RequireVisitPortal = !object;
        if (object) return object->GetCharacterStartPoint();
        return isometricLayout->GetFreeStartPoint(1, 1, false);
    }
    if (auto* pet = As<PetModel>(character)) return pet->GetPetHouseStartPoint();
    if (character->isWorking()) return {};
    if (character->isSettled()) {
        auto* dwelling = As<DwellingModel>(objectsHandler->GetLocationObjectInstance(character->dwellingId()));
        // A settler whose dwelling isn't found gets no value here and so ends up on a free point.
        return dwelling ? std::optional(dwelling->GetDwellerStartPoint()) : std::nullopt;
    }
    if (auto* worker = As<LocalWorkerModel>(character)) return worker->GetLocalWorkerObjectStartPoint();
    if (auto* npc = As<NeutralNPCModel>(character)) {
        needsDefaultArea = npc->staticModel->NpcCanWalk;
        return npc->GetDefaultStartPoint();
    }
    return {};
}

void CharactersHandler::SetStartPoint(CharacterModel* character) {
    // With randomizeStartPoint set, even a working character skips his workplace.
    if (!character->randomizeStartPoint && character->isWorking() && SetWorkStartPoint(character)) return;
    std::optional<Point> point;
    bool needsDefaultArea = false;
    // Reads point by reference, so it may run only after the check for a missing point below.
    auto standsThere = [&](auto& other) {
        return MathUtils::Equal(other->isoX(), point->x) && MathUtils::Equal(other->isoY(), point->y);
    };
    // Makes up to 11 tries, 0 to 10, for a point where nobody stands. The last point is used even
    // if it is taken; the limit matters for places that may give the same point on every try.
    for (int attempt = 0; attempt < 11; ++attempt) {
        // Reset for each try, because GetOwnStartPoint writes it only for a NeutralNPCModel and an
        // earlier try may have left it true.
        needsDefaultArea = false;
        point = GetOwnStartPoint(character, needsDefaultArea);
        if (!point) {
            point = isometricLayout->GetFreeStartPoint(static_cast<int>(character->isoWidth()),
                                                       static_cast<int>(character->isoHeight()), false);
            needsDefaultArea = true;
        }
        if (!point) throw std::runtime_error("there is no free point");
        if (std::ranges::none_of(characters, standsThere)) break;
    }
    character->SetStartPoint(*point, isometricLayout->IsWaterAtPoint(*point));
    if (needsDefaultArea) SetDefaultAreaToCharacter(character);
}

// It strolls around its home, or around something else.
void CharactersHandler::SetDefaultAreaToCharacter(CharacterModel* character) {
    if (!character->requiredDefaultArea() || isometricLayout->isCleared()) return;
    // The surroundings of a random object come first, with 5 as the move distance. A map without
    // objects falls back on a single free point, and only when that is missing too is the error
    // logged.
    if (auto* place = objectsHandler->GetRandomObject()) return character->SetMovementArea(place->bounds, 5, false);
    if (auto point = isometricLayout->GetFreeStartPoint(1, 1, false))
        return character->SetDefaultArea(point->x, point->y);
    Logger::LogError("Error [CharacterHandler] unable to set default area to character " +
                     std::to_string(character->instanceId()));
}

void CharactersHandler::SetDefaultAreaIfNone(CharacterModel* character) {
    // An area that is already set stays as it is, so this can be called after any placement.
    if (!character->moveBehavior->hasMoveArea() && Strolls(character)) SetDefaultAreaToCharacter(character);
}

// Walking

void CharactersHandler::UpdateCharacterPositions(float enterFrameMultiplier) {
    auto* preferences = userData ? userData->userPreferences() : nullptr;
    const float speed = preferences ? preferences->GetCharacterSpeedMultiplier() : 1;
    auto advance = [&](auto& list) {
        // Goes by index and reads the size anew each turn, because listeners for the end of a walk
        // erase from fakeCharacters and marketSaleCustomers, and iterators wouldn't survive that.
        // The Ref keeps the current walker alive even if he is taken off his list.
        for (size_t i = 0; i < list.size(); ++i) {
            Ref<CharacterModelBase> character = list[i];
            // Comes before the step, so that a walker who got off the grid is brought back first.
            if (!isometricLayout->IsInGridBounds(character->isoX(), character->isoY()))
                isometricLayout->MoveEntityToGridBounds(character);
            // Whoever has no next path point is standing still and is skipped. Water is looked up
            // at the point ahead, not under the feet.
            if (auto* next = character->GetNextPathPoint())
                character->UpdatePosition(enterFrameMultiplier, isometricLayout->IsWaterAtPoint(*next), 1, speed);
        }
    };
    advance(locationCharacters);
    advance(satelliteCharacters);
    advance(fakeCharacters);
    advance(marketSaleCustomers);
}

void CharactersHandler::MoveCharactersToRandomPosition() {
    // Works on copies, so a move may change the real lists. Fake characters are left out: they are
    // removed when their walk completes, so a detour could end their visit early.
    for (auto& character : Satellites(satelliteCharacters)) character->MoveToRandomPosition(false);
    for (auto& character : Characters(locationCharacters)) character->MoveToRandomPosition(false);
    for (auto& character : Customers(marketSaleCustomers)) character->MoveToRandomPosition(false);
}

void CharactersHandler::MoveActiveCharacter(float x, float y) {
    CharacterModelBase* character = activeCharacter;
    if (!character) return;
    // Cleared before the move, so one selection gives one order and a second call does nothing
    // until somebody is selected again.
    activeCharacter = nullptr;
    character->DisableRandomMovement();
    character->MoveToPosition(x, y, false);
}

void CharactersHandler::OnCharacterPathRequest(CharacterModelBase* character, Vec2 point, bool ignorePassableTile,
                                               PathRequestPriority priority, int ignoreLockedAreaId) {
    // Only a CharacterModel has to be in locationCharacters; a walker of another kind passes
    // without this check.
    const bool isElsewhere = As<CharacterModel>(character) &&
                             std::ranges::none_of(locationCharacters, [=](auto& one) { return one == character; });
    if (isElsewhere) return;  // his work has ended in a place that isn't shown
    // RequestPath takes the locked area id before the priority, the reverse of the order in this
    // method's signature.
    pathRequestQueueController->RequestPath(character, point, ignorePassableTile, ignoreLockedAreaId, priority);
}

void CharactersHandler::MoveCharactersAwayBounds(const Rect& bounds, bool water) {
    auto free = isometricLayout->GetFreePointsAroundBounds(bounds, water);
    for (auto& character : Characters(locationCharacters)) {
        if (!bounds.Contains(character->GetPosition())) continue;
        std::optional<Point> to;
        if (!free.empty()) {
            // A used point is taken out, so that characters are sent to different spots. With 2
            // free points and 3 characters inside the bounds, the third gets a random point from
            // the branch below.
            auto chosen = free.begin() + MathUtils::Random.Next(static_cast<int>(free.size()));
            to = *chosen;
            free.erase(chosen);
        } else
            to = isometricLayout->GetFreeRandomPoint(1 + MathUtils::Random.Next(8), 1 + MathUtils::Random.Next(8),
                                                     water);
        if (!to) return character->MoveToRandomPosition(true);
        character->MoveToPosition(to->x, to->y, true);
    }
}

// The camera follows one

void CharactersHandler::OnShowCharacterOnLocation(CharacterModel* character, Vec2 offset, bool showArrowPointer,
                                                  bool followCamera) {
    // Without following, the signal is sent once, right now. With following, nothing is sent until
    // the character next changes position.
    if (!followCamera) return showCharacterSignal.Invoke(character, offset, showArrowPointer);
    // Must run before followTarget is overwritten, or the listeners on the former target could no
    // longer be found and removed.
    ClearFollowTargetSignals();
    followTarget = character;
    character->moveCompleteSignal.Add(this, &CharactersHandler::OnFollowTargetMoveComplete);
    character->changePositionSignal.Add(this, &CharactersHandler::UpdateFollowCameraPosition);
    character->removeEntitySignal.Add(this, &CharactersHandler::OnFollowTargetMoveComplete);
}

void CharactersHandler::UpdateFollowCameraPosition() { showCharacterSignal.Invoke(followTarget, {}, false); }

// Serves both the end of the walk and the removal of the character. If the target has a
// workObject, the view passes on to that object.
void CharactersHandler::OnFollowTargetMoveComplete() {
    ClearFollowTargetSignals();
    CharacterModel* target = followTarget;
    if (!target || !target->workObject) return;
    target->workObject->ShowObjectOnMap();
    followTarget = nullptr;
}

// Leaves followTarget set, because OnFollowTargetMoveComplete still reads it afterwards. The
// removals mirror the additions in OnShowCharacterOnLocation, so a listener added there needs its
// counterpart here.
void CharactersHandler::ClearFollowTargetSignals() {
    CharacterModel* target = followTarget;
    if (!target) return;
    target->moveCompleteSignal.Remove(this, &CharactersHandler::OnFollowTargetMoveComplete);
    target->changePositionSignal.Remove(this, &CharactersHandler::UpdateFollowCameraPosition);
    target->removeEntitySignal.Remove(this, &CharactersHandler::OnFollowTargetMoveComplete);
}

void CharactersHandler::StopCameraFollow() {
    // Needs followTarget to reach the signals, so the pointer is cleared only afterwards.
    ClearFollowTargetSignals();
    followTarget = nullptr;
}
