/*
 * Turns a list of spawn ids into objects on the location and reports their positions to the server
 * in one command. For each id, Place looks up the definition, creates the model, checks the
 * location, finds a free point, moves the model there and announces it. A failure at any step is
 * logged and yields the position 0, 0 instead of stopping the rest. The command holds on to the
 * placed models until the answer, and then removes those that are still fake.
 */
#include "world/objects/SpawnObjectsHandler.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "data/objects/SpawnObjects.h"
#include "foundation/Logger.h"
#include "net/Command.h"
#include "net/CommandTypes.h"
#include "net/UserObjectData.h"
#include "world/grid/LocationIsometricLayout.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/ObjectsHandler.h"

struct SpawnObjectParams {
    int x = 0, y = 0;
};  // both 0: it found no place

namespace {
class SpawnedObjectsPlaceCommand : public BaseCommand {
public:
    // The positions are written into the payload at once, so the caller's list need not outlive
    // this call. The models are kept for the clean-up after the answer.
    SpawnedObjectsPlaceCommand(const std::vector<SpawnObjectParams>& places, std::vector<Ref<ObjectModel>> placed)
        : BaseCommand(CommonCommandTypes::SPAWNED_OBJECTS_PLACE), placed(std::move(placed)) {
        auto& list = payload["spawn_objects"].MakeList();
        // No id is sent along, so the order of the entries is what ties a position to its spawn
        // id. Ids 7, 8, 9 with no room for 8 may give 3, 4 then 0, 0 then 6, 2.
        for (auto& place : places) list.emplace_back().MakeMap() = {{"x", place.x}, {"y", place.y}};
    }

protected:
    void OnUpdateObjects(const UserObjects& objects) override {
        if (objects.empty()) Logger::LogWarn("[spawn objects] update objects data is null. " + ToString());
        else userData->locationHandler()->UpdateSpawnObject(objects);
    }
    // Completion and error both lead to the same clean-up, so a refused command does not leave its
    // objects standing.
    void OnHandleComplete() override { RemoveUnknown(); }
    void ProcessErrorResponse() override { RemoveUnknown(); }

private:
    // What the server has not taken up would only stand in the way.
    void RemoveUnknown() {
        for (auto& object : placed)
            if (object->isFakeObject()) object->Remove(true);
    }

    // Holding references keeps the models valid while the answer is on its way.
    const std::vector<Ref<ObjectModel>> placed;
};
}  // namespace

SpawnObjectsHandler::SpawnObjectsHandler(ObjectsHandler* objectHandler, LocationIsometricLayout* isometricLayout,
                                         IUserData* userData)
    : objectHandler(objectHandler), isometricLayout(isometricLayout), userData(userData) {}

void SpawnObjectsHandler::PlaceSpawnObjects(std::vector<int>& data, int locationId) {
    if (data.empty()) return;
    std::vector<SpawnObjectParams> places;
    std::vector<Ref<ObjectModel>> placed;
    for (int id : data) places.push_back(Place(id, locationId, placed));  // one for each id, whatever comes of it
    userData->SendCommand(New<SpawnedObjectsPlaceCommand>(places, std::move(placed)));
    // Emptied after sending, so a second call with the same list does not spawn everything again.
    data.clear();
}

static SpawnObjectParams OnSpawnObjectError(int id, const std::string& message) {
    Logger::LogError(fmt::format("[spawn objects] place object {} error. {}", id, message));
    return {};
}

// Every early return after the build count was raised must remove the model first, or it would
// stay counted.
SpawnObjectParams SpawnObjectsHandler::Place(int id, int locationId, std::vector<Ref<ObjectModel>>& placed) {
    auto* spawn = Library::Instance().GetSpawnObject(id);
    if (!spawn) return OnSpawnObjectError(id, "Library spawn object not found");
    Ref<ObjectModel> model;
    // One object that cannot be created must not end the loop over the ids, so the exception
    // becomes a logged error and an empty place.
    try {
        model = objectHandler->CreateObjectModelWithDefaultData(spawn->objectId, {}, {});
    } catch (const std::exception& error) {
        return OnSpawnObjectError(id, std::string("Create object model error") + error.what());
    }
    if (!model) return OnSpawnObjectError(id, "Unable to create object model");
    model->IncreaseBuildCount();  // each removal counts it out, also those below
    const int libraryId = model->libraryId();
    // A location id of 0 or less binds the object to no location. One bound to 3 is refused on 5,
    // while one with 0 passes on both.
    if (model->locationId() > 0 && model->locationId() != locationId) {
        model->Remove(true);
        const auto message =
            fmt::format("Spawn object ( library id {}) can'be placed on location {}", libraryId, locationId);
        Logger::LogError(message);
        return OnSpawnObjectError(id, message);
    }
    // The search takes the object's size, whether it belongs on water, and the areas the
    // definition allows.
    const auto point = isometricLayout->GetFreeRandomPoint(
        static_cast<int>(model->isoWidth()), static_cast<int>(model->isoHeight()), model->waterObject, spawn->areaIds);
    if (!point) {
        model->Remove(true);
        return OnSpawnObjectError(id, fmt::format("Spawn point for object (object id {}) not found", libraryId));
    }
    // Moved before the signal, so listeners find the object at its final position.
    model->Move(point->x, point->y);
    placed.push_back(model);
    spawnSignal.Invoke(model);
    return {static_cast<int>(point->x), static_cast<int>(point->y)};
}
