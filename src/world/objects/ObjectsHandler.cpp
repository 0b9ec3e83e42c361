/*
 * Keeps the player's placed objects in step with the server's records and tells the rest of the
 * game, through signals, what to draw, remove or update. Init registers models from the records,
 * InitLocationObjects picks and binds those of the shown location, and Clear undoes that binding
 * while the registered models stay. Later replies update, add or delete models by id, or find them
 * by position when the player or the game has put them down before the server named them. Objects,
 * objectsByType and locationObjects share the same models and must change together.
 */
#include "world/objects/ObjectsHandler.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/locations/Areas.h"
#include "data/objects/AbstractObjectData.h"
#include "features/characters/pets/PetHouseModel.h"
#include "features/characters/pets/PetModel.h"
#include "features/production/LocalWorkerObject.h"
#include "foundation/Logger.h"
#include "foundation/MathUtils.h"
#include "foundation/Ticker.h"
#include "net/ExternalLogger.h"
#include "net/UserObjectData.h"
#include "world/characters/CharacterKinds.h"
#include "world/grid/LocationIsometricLayout.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/ObjectStrategies.h"
#include "world/objects/SpawnObjectsHandler.h"
#include "world/objects/VisitStartPointModel.h"
#include "world/renderers/StateEffects.h"

// The spawn handler gets this object while it is still being constructed. That member is declared
// last, so the other members already exist by then.
ObjectsHandler::ObjectsHandler(IUserData* userData, LocationIsometricLayout* isometricLayout)
    : userData(userData),
      isometricLayout(isometricLayout),
      spawnObjects(New<SpawnObjectsHandler>(this, isometricLayout, userData)) {
    spawnObjects->spawnSignal.Add(this, &ObjectsHandler::OnObjectSpawn);
}
// Defined here because the header only forward declares SpawnObjectsHandler, and releasing the
// reference to it needs the full type.
ObjectsHandler::~ObjectsHandler() = default;

template<class T>
static void Erase(std::vector<Ref<T>>& list, T* model) {
    // Compares by identity, not by id, and does nothing if the model isn't in the list. Callers
    // can therefore try lists that may not hold it.
    std::erase_if(list, [=](auto& other) { return other.get() == model; });
}

// New models

Ref<ObjectModel> ObjectsHandler::CreateObjectModel(const RawUserObjectData& record) {
    // A record without an object id is looked up as 0 and, if the library has no such entry, ends
    // in the error below.
    const int objectId = record.object_id.value_or(0);
    auto* definition = Library::Instance().GetObjectData(objectId);
    if (!definition) {
        ExternalLogger::LogError(
            fmt::format("Create object error. Library object not found {} (object {})", objectId, record.id));
        Logger::LogError(fmt::format("[objects] create object model error. Library data {} not found", objectId));
        return {};
    }
    // The exception stops here, so one bad record costs only its own object and the loops in Init
    // and UpdateObjects go on with the next.
    try {
        return definition->CreateObjectModel(record, userData);
    } catch (const std::exception& error) {
        Logger::LogError(fmt::format("[objects] create object model error. Instance id {}, object id {}. {}", record.id,
                                     objectId, error.what()));
        return {};
    }
}

Ref<ObjectModel> ObjectsHandler::CreateObjectModelWithDefaultData(int objectId, std::optional<bool> flipped,
                                                                  std::optional<Point> iso) {
    auto* definition = Library::Instance().GetObjectData(objectId);
    if (!definition) {
        Logger::LogError(
            fmt::format("[objects] unable to create object {} with default data. Library data not found", objectId));
        return {};
    }
    // Without a wish for flipping the object isn't flipped, and without a position it starts at 0,
    // 0.
    auto record = definition->GetDefaultUserObjectData(flipped.value_or(false));
    record->x = iso ? iso->x : 0;
    record->y = iso ? iso->y : 0;
    auto model = CreateObjectModel(*record);
    // The model is bound but not registered: GetObjectInstance can't find it yet.
    // UpdatePlacedObject registers it once a record with its position arrives.
    if (model) BindObject(model, true);
    return model;
}

Ref<DefaultObjectModel> ObjectsHandler::CreateDefaultObjectModel(DefaultObjectData* data) {
    auto* definition = Library::Instance().GetObjectData(data->objectId);
    if (!definition) {
        Logger::LogError(
            fmt::format("[objects] create default object model error. Library data {} not found", data->objectId));
        return {};
    }
    try {
        auto* locations = userData->locationHandler();
        auto model = definition->CreateDefaultObjectModel(data, userData->userPreferences(),
                                                          locations ? locations->areasHandler() : nullptr);
        // These models don't go through BindObject and aren't in boundObjects. Clear disposes of
        // them instead of unbinding them.
        model->releaseNodesSignal.Add(this, &ObjectsHandler::OnObjectReleaseNodes);
        model->satelliteCharactersSpawnSignal.Add(this, &ObjectsHandler::OnStateCharacterSpawn);
        model->satelliteCharactersRemoveSignal.Add(this, &ObjectsHandler::OnStateCharacterRemove);
        return model;
    } catch (const std::exception& error) {
        Logger::LogError(
            fmt::format("[objects] create default object model error. Lib id {} {}", definition->id, error.what()));
        return {};
    }
}

// The lists

void ObjectsHandler::Init(const UserObjects& records, const std::vector<int>& ignoreLocationIds) {
    // Only registers the models. Nothing is bound or drawn until InitLocationObjects picks a
    // location. A record without a location id counts as location 0 when the ignored ones are
    // skipped.
    for (auto& [id, record] : records) {
        if (!record || std::ranges::count(ignoreLocationIds, record->location_id.value_or(0))) continue;
        auto model = CreateObjectModel(*record);
        if (!model) continue;
        model->IncreaseBuildCount();
        AddObject(model);
    }
}

void ObjectsHandler::AddObject(ObjectModel* model) {
    objects.push_back(model);
    // DeleteObject looks for the model under the type it has at that time, so the type must stay
    // the same while the model is registered.
    objectsByType[model->type()].push_back(model);
}

void ObjectsHandler::InitLocationObjects(int locationId) {
    // Empties the list but unbinds nothing. Clear has to come first when another location was
    // shown, or its models would stay connected.
    locationObjects.clear();
    for (auto& model : objects) {
        if (model->locationId() != locationId) continue;
        if (!isometricLayout->IsInGridBounds(model->isoX(), model->isoY())) {
            Logger::LogError(fmt::format("[objects] object {} stands outside the map at {}, {}", model->instanceId(),
                                         model->isoX(), model->isoY()));
            // The object remains registered and can still be found by id, but it is neither bound
            // nor listed for this location.
            continue;
        }
        BindObject(model, true);
        locationObjects.push_back(model);
    }
}

void ObjectsHandler::AfterLocationFirstInit() {
    // Location 0 stands for all, so finished quest objects elsewhere get their quests too, not
    // just those in view.
    for (auto* type : {ObjectType::TYPE_QUEST_UNLOCKER, ObjectType::TYPE_QUEST_SET, ObjectType::TYPE_QUEST_MAP,
                       ObjectType::TYPE_PHASE_QUEST_SET})
        for (auto& model : GetObjectsByType(type, true, 0)) model->InitQuests();
}

void ObjectsHandler::PlaceSpawnObjects(std::vector<int>& ids, int locationId) {
    try {
        spawnObjects->PlaceSpawnObjects(ids, locationId);
    } catch (const std::exception& error) {
        Logger::LogError(std::string("[objects] place spawn objects error. ") + error.what());
    }
}

void ObjectsHandler::OnObjectSpawn(ObjectModel* model) {
    Logger::LogInfo(
        fmt::format("[objects] spawned object {} at {}, {}", model->instanceId(), model->isoX(), model->isoY()));
    // Held weakly and not yet registered. It stays here until UpdateObjectsByPosition matches it
    // with a record.
    spawnedObjects.emplace_back(model);
    objectAddedSignal.Invoke(model, false);
}

// Connects or disconnects one model. Both directions run through the same list of signals, so a
// signal added below is also removed again. Unbinding doesn't take the model out of boundObjects;
// Clear empties that list before it calls this.
void ObjectsHandler::BindObject(ObjectModel* model, bool bind) {
    if (bind) boundObjects.emplace_back(model);
    auto each = [&](auto& signal, auto method) {
        if (bind) signal.Add(this, method);
        else signal.Remove(this, method);
    };
    each(model->releaseNodesSignal, &ObjectsHandler::OnObjectReleaseNodes);
    each(model->cameraEffectSignal, &ObjectsHandler::OnCameraEffectShow);
    each(model->satelliteCharactersSpawnSignal, &ObjectsHandler::OnStateCharacterSpawn);
    each(model->satelliteCharactersRemoveSignal, &ObjectsHandler::OnStateCharacterRemove);
    each(model->stateEffectHandler->addStateEffectSignal, &ObjectsHandler::AddStateEffect);
    each(model->stateEffectHandler->removeStateEffectSignal, &ObjectsHandler::RemoveStateEffect);
    each(model->showObjectSignal, &ObjectsHandler::OnObjectShow);
    each(model->entityEffectSignal, &ObjectsHandler::OnObjectVisualEffect);
    each(model->engageNodesSignal, &ObjectsHandler::OnObjectEngageNodes);
    each(model->addOutOfGridObjectSignal, &ObjectsHandler::AddOutOfGridObject);
    each(model->removeOutOfGridObjectSignal, &ObjectsHandler::RemoveOutOfGridObject);
    each(model->showHintSignal, &ObjectsHandler::OnShowHint);
}

void ObjectsHandler::OnObjectReleaseNodes(BaseObjectModel* model) { isometricLayout->EngageNodes(model, false); }

void ObjectsHandler::OnObjectEngageNodes(BaseObjectModel* model) {
    // The grid is updated first, so those who listen to the two signals below already find the
    // cells taken.
    isometricLayout->EngageNodes(model, true);
    satelliteCharacterUpdate.Invoke(model);
    objectEngageNodes.Invoke(model->bounds, model->waterObject);
}

// State effects use the same signals as objects, so whoever draws objects also gets to draw and
// remove these.
void ObjectsHandler::AddStateEffect(StateEffectModel* effect) { objectAddedSignal.Invoke(effect, false); }
void ObjectsHandler::RemoveStateEffect(StateEffectModel* effect) { objectRemovedSignal.Invoke(effect); }

// What stays registered waits for its location to be shown again.
void ObjectsHandler::Clear() {
    // The list is emptied before the models are disposed of, so code called back meanwhile can't
    // meet one that is half gone.
    for (auto& model : std::exchange(defaultObjects, {})) model->Dispose();
    locationObjects.clear();
    // Comes before the unbinding below, so the portal's signals are still connected while it is
    // removed.
    RemoveVisitPortal();
    outOfGridObjects.clear();
    // The references are weak, so a model deleted since it was bound is simply skipped.
    for (auto& model : std::exchange(boundObjects, {}))
        if (model) BindObject(model, false);
}

void ObjectsHandler::Dispose() {
    // Takes the whole list out first, so a callback during Remove can neither find these models
    // nor disturb the loop.
    for (auto& model : std::exchange(objects, {})) model->Remove(true);
    objectsByType.clear();
    locationObjects.clear();
}

// Replies

void ObjectsHandler::UpdateObjects(const UserObjects& records) {
    for (auto& [id, record] : records) {
        // An id with no record means that the object is gone. A known id is updated and an unknown
        // one added. The strong reference keeps the model alive should its own update lead to its
        // removal.
        if (!record) DeleteObject(id);
        else if (Ref<ObjectModel> model = GetObjectInstance(record->id)) {
            try {
                model->Update(*record);
            } catch (const std::exception& error) {
                Logger::LogError(
                    fmt::format("[objects] update object {} error. {}", model->instanceId(), error.what()));
            }
        } else AddNewObject(*record);
    }
}

void ObjectsHandler::AddNewObject(const RawUserObjectData& record) {
    auto model = CreateObjectModel(record);
    if (!model) return;
    model->IncreaseBuildCount();
    AddObject(model);
    // Waits a frame so that the rest of the reply is handled first. The reference is weak, as the
    // object may be deleted in between.
    Ticker::CallOnNextFrame([added = Weak<ObjectModel>(model.get())] {  // the same answer brings its quests
        if (added) added->InitQuests();
    });
    auto* locations = userData->locationHandler();
    // An object of another location stays registered only, and InitLocationObjects binds it when
    // that location is shown. With no location handler or no active location it is treated as
    // belonging here.
    if (locations && locations->GetActiveLocationModel() && !locations->IsActiveLocation(model->locationId()))
        return;  // no tap here may hit it
    BindObject(model, true);
    locationObjects.push_back(model);
    objectAddedSignal.Invoke(model, false);
}

void ObjectsHandler::DeleteObject(int id) {
    // The lists below may hold the last other references, so this one keeps the model alive
    // through Remove and the signal.
    Ref<ObjectModel> model = GetObjectInstance(id);
    if (!model) return Logger::LogError(fmt::format("[objects] unable to remove object {}. Object not found", id));
    // Leaves every list before Remove runs, so lookups made during the removal no longer return
    // it.
    Erase(objects, model.get());
    Erase(objectsByType[model->type()], model.get());
    Erase(locationObjects, model.get());
    model->Remove(true);
    objectRemovedSignal.Invoke(model);
}

// Matches by position and not by id, since the model was placed before the server gave it one.
// Records without both coordinates, or for other cells, are passed over.
void ObjectsHandler::UpdatePlacedObject(ObjectModel* placed, const UserObjects& records) {
    for (auto& [id, record] : records) {
        if (!record || !record->x || !record->y || !MathUtils::Equal(*record->x, placed->isoX()) ||
            !MathUtils::Equal(*record->y, placed->isoY()))
            continue;
        try {
            placed->Update(*record);
        } catch (const std::exception& error) {
            // After a failed update the model isn't registered, and the remaining records aren't
            // tried.
            return Logger::LogError(
                fmt::format("[objects] update placed object {} error. {}", record->id, error.what()));
        }
        if (std::ranges::count(objects, placed, &Ref<ObjectModel>::get)) continue;  // two records of one place
        AddObject(placed);
        locationObjects.push_back(placed);
    }
}

// Each record is expected to match a spawned object at its position, with a missing coordinate
// read as 0. The first record without a match, or whose update fails, ends the whole pass; those
// handled before it stay registered.
void ObjectsHandler::UpdateObjectsByPosition(const UserObjects& records) {
    for (auto& [id, record] : records) {
        if (!record) continue;
        const float x = record->x.value_or(0), y = record->y.value_or(0);
        auto* model = GetSpawnedObject(x, y);
        if (!model)
            return Logger::LogError(
                fmt::format("[objects] update spawn object {} error. Object not found (x:{}, y:{})", id, x, y));
        try {
            model->Update(*record);
        } catch (const std::exception& error) {
            return Logger::LogError(fmt::format("[objects] update spawn object {} error {}", id, error.what()));
        }
        // The object is no longer waiting for an answer. References to objects that have died
        // meanwhile are dropped on the same occasion.
        std::erase_if(spawnedObjects, [=](ObjectModel* other) { return !other || other == model; });
        AddObject(model);
        locationObjects.push_back(model);
    }
}

// Its location may have been left since, and the grid with it.
ObjectModel* ObjectsHandler::GetSpawnedObject(float x, float y) const {
    for (ObjectModel* model : spawnedObjects)
        if (model && MathUtils::Equal(model->isoX(), x) && MathUtils::Equal(model->isoY(), y)) return model;
    return nullptr;
}

void ObjectsHandler::HandleObjectsAfterAreaUnlock(const UserObjects& records) {
    // Goes by the key alone, so a null record does no harm here, and ids that aren't registered
    // are skipped.
    for (auto& [id, record] : records)
        if (auto* model = GetObjectInstance(id)) model->AfterAreaUnlock();
}

// Default objects

void ObjectsHandler::AddDefaultObjects(const std::vector<Ref<DefaultObjectData>>& data) {
    for (auto& one : data)
        if (auto model = CreateDefaultObjectModel(one)) defaultObjects.push_back(model);
}

void ObjectsHandler::PlaceDefaultObjects(const std::vector<Ref<DefaultObjectData>>& data) {
    for (auto& one : data) {
        auto model = CreateDefaultObjectModel(one);
        if (!model) continue;
        defaultObjects.push_back(model);
        // This signal is the one difference from AddDefaultObjects: the location is already on
        // screen and must be told of each newcomer.
        objectAddedSignal.Invoke(model, false);
    }
}

void ObjectsHandler::DeleteDefaultObjects(int areaId) {
    // Loops over a copy because Erase changes the member list. The copy also keeps each model
    // alive until its Remove is done.
    for (auto& model : DefaultObjects(defaultObjects)) {
        if (model->areaId != areaId) continue;
        Erase(defaultObjects, model.get());
        model->Remove(true);
    }
}

// Finding one

static ObjectModel* FindById(const ObjectsHandler::Objects& objects, int id) {
    return ConcreteObjectStrategy(id).GetObject(objects);
}
ObjectModel* ObjectsHandler::GetObjectInstance(int id) const { return FindById(objects, id); }
ObjectModel* ObjectsHandler::GetLocationObjectInstance(int id) const { return FindById(locationObjects, id); }

ObjectsHandler::Objects ObjectsHandler::GetObjectsByType(const std::string& objectType, bool onlyConstructed,
                                                         int locationId) const {
    Objects found;
    // Find is used because the method is const and must not add an empty list for an unknown type.
    // Such a type gives an empty result.
    if (auto* all = objectsByType.Find(objectType))
        for (auto& model : *all)
            if ((!onlyConstructed || model->isConstructed()) && (locationId == 0 || model->locationId() == locationId))
                found.push_back(model);
    return found;
}

ObjectModel* ObjectsHandler::GetObjectAtCords(float gridX, float gridY) const {
    // The grid may hold something other than an ObjectModel, and the cast then gives null.
    return As<ObjectModel>(isometricLayout->GetPlacedObject(gridX, gridY));
}

ObjectModel* ObjectsHandler::GetOutOfGridObjectAtCords(Vec2 point) const {
    // Where several overlap, the one added first wins.
    for (auto& model : outOfGridObjects)
        if (model->IsPointInBounds(point)) return model;
    return nullptr;
}

// Runs a search and turns an exception into a log line and an empty result: null for one object,
// an empty list for many. FilteringStrategy relies on this, as its GetObject throws when nothing
// fits.
template<class F>
static auto Search(F search) -> decltype(search()) {
    try {
        return search();
    } catch (const std::exception& error) {
        Logger::LogError(error);
        return {};
    }
}
ObjectModel* ObjectsHandler::GetObjectByStrategy(const IObjectStrategy<ObjectModel>& strategy) const {
    return Search([&] { return strategy.GetObject(objects); });
}
ObjectsHandler::Objects ObjectsHandler::GetObjectsByStrategy(const IObjectStrategy<ObjectModel>& strategy) const {
    return Search([&] { return strategy.GetObjects(objects); });
}

ObjectModel* ObjectsHandler::GetRandomObject() const {
    // Needed before the subtraction below: the size is unsigned, so 0 - 1 would become a huge
    // index.
    if (locationObjects.empty()) return nullptr;
    return locationObjects[static_cast<size_t>(
        MathUtils::CorrectMathRandom(0, static_cast<float>(locationObjects.size() - 1), false, true))];
}

// Draws by weight, using running totals. Weights 2, 3 and 5 are stored as 2, 5 and 10 with a total
// of 10; a draw of 4.2 passes over 2 and stops at 5, the second object. With no candidates the
// result is null.
ObjectModel* ObjectsHandler::GetRandomVisitObjects() const {
    auto& weights = Library::Instance().config->randomMoveObjects;
    std::vector<std::pair<ObjectModel*, int>> upTo;
    int total = 0;
    for (auto& model : objects)
        if (auto* config = weights.Find(model->libraryId()); config && model->isOnActiveLocation())
            upTo.emplace_back(model, total += config->weight);
    const double drawn = MathUtils::Random.NextDouble() * total;
    for (auto& [model, weight] : upTo)
        if (weight >= drawn) return model;
    return nullptr;
}

// Looks through every location, not just the shown one.
ObjectsHandler::Objects ObjectsHandler::GetMovableObjects() const {
    Objects found;
    std::ranges::copy_if(objects, std::back_inserter(found),
                         [](auto& model) { return model->movable() && model->isConstructed(); });
    return found;
}

VisitStartPointModel* ObjectsHandler::GetVisitStartPointObject(int locationId) const {
    // Only finished points count. One of them is drawn at random, by an index from 0 to size - 1.
    auto points = GetObjectsByType(ObjectType::TYPE_VISIT_START_POINT, true, locationId);
    return points.empty() ? nullptr
                          : As<VisitStartPointModel>(
                                points[static_cast<size_t>(MathUtils::Random.Next(static_cast<int>(points.size())))]);
}

// What stands outside the player's own list

void ObjectsHandler::InitVisitPortal(float isoX, float isoY, int locationId) {
    const int portalId = Library::Instance().config->visitPortalId;
    if (portalId < 1) return;
    // A portal that is still there is reused and just moved. A new one starts at 0, 0 and is bound
    // on creation, but it never enters the player's list, so lookups by id don't return it.
    if (!portal) portal = As<VisitPortalModel>(CreateObjectModelWithDefaultData(portalId, {}, {}));
    if (!portal) return;
    portal->SetLocationId(locationId);
    portal->Move(isoX, isoY);
    objectAddedSignal.Invoke(portal, false);
}

void ObjectsHandler::AttachLocalWorkerToObject(LocalWorkerModel* worker) {
    // The first workshop with the worker's id takes him. If none has it, nothing happens, so the
    // objects must be registered before this call.
    for (auto& object : objects)
        if (auto* workshop = As<LocalWorkerObjectModel>(object);
            workshop && workshop->characterId == worker->instanceId())
            return workshop->AttachLocalWorker(worker);
}

void ObjectsHandler::AttachPetToHouse(PetModel* pet) {
    for (auto& object : objects)
        if (auto* house = As<PetHouseModel>(object); house && house->characterId == pet->instanceId())
            return house->AttachPet(pet);
}

void ObjectsHandler::RemoveVisitPortal() {
    if (!portal) return;
    // The member is cleared first, so a second call made during the removal finds no portal and
    // returns.
    auto removed = std::exchange(portal, nullptr);
    removed->Remove(true);
    objectRemovedSignal.Invoke(removed);
}

void ObjectsHandler::AddOutOfGridObject(ObjectModel* model, bool addViewRequired) {
    // A model is listed once at most, so a repeated call neither binds nor announces it again.
    if (std::ranges::count(outOfGridObjects, model, &Ref<ObjectModel>::get)) return;
    outOfGridObjects.push_back(model);
    // Without a view the object is only listed, which is enough for GetOutOfGridObjectAtCords to
    // find it.
    if (!addViewRequired) return;
    BindObject(model, true);
    objectAddedSignal.Invoke(model, false);
}

void ObjectsHandler::RemoveOutOfGridObject(ObjectModel* model) {
    Erase(outOfGridObjects, model);
    objectRemovedSignal.Invoke(model);
    model->Remove(true);
}
