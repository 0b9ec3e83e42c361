/*
 * Holds the entities of the shown location and passes their changes on to the view as signals. The
 * handlers for objects, characters, particles and passing entities do the work; this class
 * connects them, filters by location and answers questions from the input. InitEntities loads the
 * models, then SetStaticModel and InitLayout choose the location, Init fills it, and
 * OnDrawViewComplete marks it as shown. Clear empties the same handlers when the location is left.
 */
#include "world/locations/BaseLocationModel.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "app/base/SoundManager.h"
#include "data/library/Library.h"
#include "data/locations/Areas.h"
#include "data/locations/Locations.h"
#include "foundation/Logger.h"
#include "net/Command.h"
#include "net/CommandTypes.h"
#include "net/ServerResponse.h"
#include "world/characters/AvatarModel.h"
#include "world/characters/CharacterModelBase.h"
#include "world/characters/CharactersHandler.h"
#include "world/characters/work/PopulationHandler.h"
#include "world/characters/work/WorkerBehavior.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/characters/work/WorkersController.h"
#include "world/entities/Entourage.h"
#include "world/grid/LocationIsometricLayout.h"
#include "world/locations/ILocationHandler.h"
#include "world/locations/InitStep.h"
#include "world/objects/ObjectsHandler.h"
#include "world/renderers/LocationParticlesHandler.h"

namespace {
// Tells the server where an object has found room.
class CommitObjectPositionCommand : public BaseCommand {
public:
    // Reads the position once, here, so the object must have been moved before the command is
    // made. Fractions are cut off: 12.7 is sent as 12.
    explicit CommitObjectPositionCommand(ObjectModel* target)
        : BaseCommand(CommonCommandTypes::OBJECT_COMMIT_POSITION, {{"user_object_id", target->instanceId()},
                                                                   {"x", static_cast<int>(target->isoX())},
                                                                   {"y", static_cast<int>(target->isoY())}}),
          target(target) {}

protected:
    // The object counts as unplaced until the server has confirmed its cell.
    void OnHandleComplete() override { target->isNullPosition = false; }
    // A refused object is taken away, since otherwise it would stand in a place that the server
    // doesn't accept.
    void ProcessErrorResponse() override { target->Remove(true); }

private:
    // Keeps the object alive until the answer arrives, even if it has left the map by then.
    Ref<ObjectModel> target;
};
}  // namespace

// Members are built in the order in which the header declares them, so objectsHandler already
// exists when charactersHandler takes it. Keep that order in the header. Inside the list,
// populationHandler means the parameter, not the member that is still to be set.
BaseLocationModel::BaseLocationModel(IUserData* userData, LocationIsometricLayout* isometricLayout,
                                     PopulationHandler* populationHandler)
    : objectsHandler(New<ObjectsHandler>(userData, isometricLayout)),
      charactersHandler(New<CharactersHandler>(userData, objectsHandler, isometricLayout, populationHandler)),
      particlesHandler(New<LocationParticlesHandler>()),
      locationEntourageHandler(New<LocationEntourageHandler>(userData)),
      userData(userData),
      populationHandler(populationHandler),
      _isometricLayout(isometricLayout) {
    // Objects and characters report through the same methods where they can, so adding, removing
    // and effects follow one path to the view, whatever the entity is.
    objectsHandler->showObjectSignal.Add(this, &BaseLocationModel::OnMoveCameraToEntity);
    objectsHandler->cameraEffectSignal.Add(this, &BaseLocationModel::OnShowCameraEffect);
    objectsHandler->effectSignal.Add(this, &BaseLocationModel::OnEntityEffect);
    objectsHandler->objectAddedSignal.Add(this, &BaseLocationModel::AddEntityToLocation);
    objectsHandler->objectRemovedSignal.Add(this, &BaseLocationModel::RemoveEntityFromLocation);
    objectsHandler->showHintSignal.Add(this, &BaseLocationModel::OnEntityHint);
    objectsHandler->townHallConstructedSignal.Add(this, &BaseLocationModel::OnTownHallConstructed);
    locationEntourageHandler->addEntitySignal.Add(this, &BaseLocationModel::OnEntourageEntity);
    charactersHandler->effectSignal.Add(this, &BaseLocationModel::OnEntityEffect);
    charactersHandler->characterAddedSignal.Add(this, &BaseLocationModel::AddEntityToLocation);
    charactersHandler->characterRemovedSignal.Add(this, &BaseLocationModel::RemoveEntityFromLocation);
    charactersHandler->showCharacterSignal.Add(this, &BaseLocationModel::OnShowCharacter);
}

BaseLocationModel::~BaseLocationModel() = default;

// Objects come first, because charactersHandler was given objectsHandler and can look things up in
// it.
void BaseLocationModel::InitEntities(const ILocationData& data, const std::vector<int>& ignoreLocationIds) {
    InitStep("Init entities error ", [&] { objectsHandler->Init(data.objects, ignoreLocationIds); });
    charactersHandler->Init(data);
}

// Needs SetStaticModel before it, as staticModel is used without a check.
void BaseLocationModel::InitLayout() {
    _isometricLayout->worldSize = staticModel->layoutSize;
    _isometricLayout->SetLayout(staticModel->isometricLayout, staticModel->areasLayout);
    _isometricLayout->SetStartPoints(staticModel->startPoints);
}

void BaseLocationModel::Init() {
    // A failure in the hiring plans is only logged: the location can be entered without them.
    try {
        charactersHandler->workerController->UpdateHiringPlans(id());
    } catch (const std::exception& error) {
        Logger::LogError(std::string("Init hire plans error. ") + error.what());
    }
    // One try covers all areas and the location's own satellites. An error in one area skips what
    // is left of this block, but the steps after it still run.
    try {
        for (auto& area : staticModel->areas) {
            // Only a locked area that isn't the event's gets the defaults below. An unlocked area
            // is skipped before the event is even asked; for a locked one, AddEventDefaultObjects
            // returns true if it has dealt with the area.
            if (_isometricLayout->IsAreaUnlocked(area->id) || AddEventDefaultObjects(*area)) continue;
            objectsHandler->AddDefaultObjects(area->defaultObjects);
            charactersHandler->CreateLocationSatelliteCharacters(area->satelliteCharacters);
        }
        if (auto* satellites = staticModel->GetSatelliteCharacters())
            charactersHandler->CreateLocationSatelliteCharacters(*satellites);
    } catch (const std::exception& error) {
        Logger::LogError(error);
    }
    InitStep("Init location objects error. ", [&] { objectsHandler->InitLocationObjects(id()); });
    // Must be set before the Init below, which takes no arguments and has no other source for the
    // location here.
    particlesHandler->locationData = staticModel;
    InitStep("Init location particles error. ", [&] { particlesHandler->Init(); });
    InitStep("Init location sound points error. ", [&] {
        if (auto* sounds = staticModel->GetSounds())
            for (auto& sound : *sounds) SoundManager::AddLocationSoundPoint(sound);
    });
    AddEventSounds();
    InitStep("Init characters error. ", [&] { charactersHandler->InitLocationCharacters(id(), avatar); });
    // Comes after the characters, because it is given their handler. There is no population
    // handler on a visit, hence the check.
    if (populationHandler) populationHandler->InitPopulation(id(), charactersHandler);
    InitStep("Init location entourage entities error. ",
             [&] { locationEntourageHandler->Init(staticModel->entourageConfig); });
}

void BaseLocationModel::AfterFirstInit() {
    objectsHandler->AfterLocationFirstInit();
    isFirstInit = false;
}

void BaseLocationModel::Clear() {
    // Dropped first, so that whoever reacts to the steps below already sees the location as left.
    isShown = false;
    // The view lets go while the models still exist; only then are the handlers emptied.
    clearViewSignal.Invoke(true);
    SoundManager::StopBackgroundSound();
    userData->ClearGiftObjectHandler();
    if (populationHandler) populationHandler->Clear();
    charactersHandler->Clear();
    objectsHandler->Clear();
    particlesHandler->Clear();
    _isometricLayout->Clear();
    locationEntourageHandler->Clear();
}

void BaseLocationModel::Dispose() {
    charactersHandler->Dispose();
    objectsHandler->Dispose();
}

// For the view

int BaseLocationModel::id() const { return staticModel ? staticModel->id : 0; }
// The result points into staticModel, so don't keep it after the location changes. Null means that
// the location has no camera settings of its own.
const LocationCameraConfig* BaseLocationModel::cameraConfig() const {
    return staticModel->cameraConfig ? &*staticModel->cameraConfig : nullptr;
}
std::vector<BackgroundData> BaseLocationModel::GetBackgroundTextures() const { return staticModel->backgrounds; }
std::string BaseLocationModel::GetLocationContextImageUrl(bool isWaterObject) const {
    // The missing model is tested first, so a call before any location is set gives an empty
    // address rather than a crash.
    return !staticModel ? "" : isWaterObject ? staticModel->waterImageUrl : staticModel->landImageUrl;
}

DrawnLocation::Particles BaseLocationModel::GetLocationParticles() { return particlesHandler->GetLocationParticles(); }
DrawnLocation::Particles BaseLocationModel::GetEventParticles(int eventId) {
    return particlesHandler->GetEventParticles(eventId);
}

template<class T>
static DrawnLocation::Entities Entities(const std::vector<Ref<T>>& models) {
    // Converts each Ref to the base type that the view expects. The list is new, but the models in
    // it are the same ones.
    return {models.begin(), models.end()};
}
DrawnLocation::Entities BaseLocationModel::GetDefaultObjects() {
    // The leading :: picks the function above; inside the class, plain Entities names the type
    // from DrawnLocation.
    return ::Entities(objectsHandler->GetDefaultObjects());
}
DrawnLocation::Entities BaseLocationModel::GetLocationObjects() {
    return ::Entities(objectsHandler->GetLocationObjects());
}
DrawnLocation::Entities BaseLocationModel::GetSatelliteCharacters() {
    return ::Entities(charactersHandler->GetSatelliteCharacters());
}
DrawnLocation::Entities BaseLocationModel::GetLocationCharacters() {
    return ::Entities(charactersHandler->GetLocationCharacters());
}
void BaseLocationModel::InitCharactersBeforeDraw() { charactersHandler->InitCharactersBeforeDraw(); }
void BaseLocationModel::UpdateCharacterPositions(float frames) { charactersHandler->UpdateCharacterPositions(frames); }
void BaseLocationModel::MoveCharactersToRandomPosition() { charactersHandler->MoveCharactersToRandomPosition(); }

void BaseLocationModel::OnStageClick() { charactersHandler->ClearFollowTargetSignals(); }

void BaseLocationModel::OnDrawViewComplete() {
    // Set before the camera moves, so listeners to that signal already find the location shown.
    isShown = true;
    MoveCameraToAvatar();
    SoundManager::PlayBackgroundSound(staticModel->bgrSoundFileId);
    SoundManager::SetEnable(true);
}

void BaseLocationModel::FixObjectPosition(LocationEntityModel* entity) {
    auto* object = As<ObjectModel>(entity);
    // Characters and objects that already have a place end here, so the call is harmless for any
    // entity.
    if (!object || !object->isNullPosition) return;
    // The search works in whole cells, so the size is cut to integers. It also respects land or
    // water and the areas that the object prefers.
    const auto point = _isometricLayout->GetFreeRandomPoint(static_cast<int>(object->isoWidth()),
                                                            static_cast<int>(object->isoHeight()), object->waterObject,
                                                            object->preferredAreaIds());
    // With no free room the object keeps its flag, and a later call can try again.
    if (!point) return;
    // Has to come before the command, which copies the position when it is made.
    object->Move(point->x, point->y);
    if (userData->locationHandler()->isVisiting()) return;  // a guest's eyes only
    userData->SendCommand(New<CommitObjectPositionCommand>(object));
}

void BaseLocationModel::AddEntityToLocation(LocationEntityModel* model, bool force) {
    // A location id of 0 or less fits everywhere. With location 5 shown, entities of 0 and 5 pass,
    // while one of 3 is dropped unless force is set.
    if (model->locationId() > 0 && model->locationId() != id() && !force) return;
    Logger::LogInfo("Add entity to location " + std::to_string(model->instanceId()));
    entityAddSignal.Invoke(model);
}

void BaseLocationModel::RemoveEntityFromLocation(LocationEntityModel* model) {
    if (model->locationId() == id()) entityRemoveSignal.Invoke(model);
}

void BaseLocationModel::OnEntityEffect(const std::string& effectId, LocationEntityModel* target) {
    auto* effect = Library::Instance().GetVisualEffect(effectId);
    // An unknown effect or a missing target shows nothing, and the target is read only after this
    // check.
    if (effect && target) entityEffectSignal.Invoke(effect, target->screenPosition, target->bounds);
}

void BaseLocationModel::OnWaterClick(Vec2 point) {
    // A tap on water has no entity to take bounds from, so fixed ones are passed instead.
    if (auto* effect = Library::Instance().GetVisualEffect(LocationData::WATER_CLICK_EFFECT_ID))
        entityEffectSignal.Invoke(effect, point, {0, 0, 1, 1});
}

// Areas

bool BaseLocationModel::containsArea(int areaId) const { return staticModel && staticModel->containsArea(areaId); }

void BaseLocationModel::AddDefaultObjectsFromArea(int areaId) {
    if (containsArea(areaId)) objectsHandler->PlaceDefaultObjects(staticModel->GetAreaDefaultObjects(areaId));
}

// Takes away both things that Init gives to a locked area: its default objects and its satellites.
void BaseLocationModel::RemoveDefaultEntitiesFromArea(int areaId) {
    if (!containsArea(areaId)) return;
    objectsHandler->DeleteDefaultObjects(areaId);
    charactersHandler->RemoveSatellitesFromArea(areaId);
}

// The player's input

ObjectModel* BaseLocationModel::GetObjectAtCords(float gridX, float gridY) const {
    return objectsHandler->GetObjectAtCords(gridX, gridY);
}

LocationEntityModel* BaseLocationModel::GetRolledEntityAt(float gridX, float gridY) const {
    // Characters are asked first, so one that stands in front of an object can still be tapped.
    if (auto* character = charactersHandler->GetCharacterAtCords(gridX, gridY)) return character;
    return GetObjectAtCords(gridX, gridY);
}

bool BaseLocationModel::IsInGridBounds(float isoX, float isoY) const {
    return _isometricLayout->IsInGridBounds(isoX, isoY);
}
bool BaseLocationModel::IsAreaUnlockedAtPoint(float isoX, float isoY) const {
    return _isometricLayout->IsAreaUnlockedAtPoint(isoX, isoY);
}

std::string BaseLocationModel::GetGridNodeDebugInfo(float isoX, float isoY) const {
    return _isometricLayout->GetNodeDebugInfo(isoX, isoY);
}

bool BaseLocationModel::IsOutfitLocked(int outfitId) const { return charactersHandler->IsOutfitLocked(outfitId); }

// Only makes the model; nothing here adds it to the map, and it lives as long as someone holds the
// returned reference.
Ref<ObjectModel> BaseLocationModel::CreateObjectInstance(int objectId, std::optional<bool> flipped, Point iso) const {
    return objectsHandler->CreateObjectModelWithDefaultData(objectId, flipped, iso);
}

void BaseLocationModel::AddAvatarGoal(AvatarGoal* goal) {
    // Without an avatar the goal is dropped, not kept for later.
    if (avatar) avatar->goals().AddGoal(goal);
}

void BaseLocationModel::SetActiveCharacter(LocationEntityModel* entity) {
    // The cast gives null for an entity that is no character, so the handler is then passed null.
    charactersHandler->SetActiveCharacter(As<CharacterModelBase>(entity));
}

void BaseLocationModel::MoveActiveCharacter(float x, float y) {
    // The avatar becomes the active character here and isn't just moved once, so later moves go to
    // it as well until another one is chosen.
    if (!charactersHandler->activeCharacter) charactersHandler->SetActiveCharacter(avatar);
    charactersHandler->MoveActiveCharacter(x, y);
}

void BaseLocationModel::OnMoveCameraToEntity(ObjectModel* entity, Vec2 offset, bool showPointer, IAction* onComplete) {
    moveCameraToEntitySignal.Invoke(entity, offset, showPointer, onComplete);
}

void BaseLocationModel::MoveCameraToAvatar() {
    // The null action means that nothing waits for the camera to arrive.
    if (avatar) moveCameraToEntitySignal.Invoke(avatar, {}, false, nullptr);
}
