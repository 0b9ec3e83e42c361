#include "world/objects/SpawnObjectsHandler.h"
#include <fmt/format.h>
#include "app/IUserData.h"
#include "data/Library.h"
#include "data/objects/SpawnObjects.h"
#include "foundation/Logger.h"
#include "net/Command.h"
#include "net/UserObjectData.h"
#include "world/LocationIsometricLayout.h"
#include "world/objects/ObjectsHandler.h"

struct SpawnObjectParams { int x = 0, y = 0; };  // both 0: it found no place

namespace {
class SpawnedObjectsPlaceCommand : public BaseCommand {
public:
    explicit SpawnedObjectsPlaceCommand(std::vector<SpawnObjectParams> places) : BaseCommand("spawned-objects-place"), places(std::move(places)) {}

protected:
    void GetParams() override {
        auto& list = payload["spawn_objects"].MakeList();
        for (auto& place : places) {
            Value one;
            one["x"] = place.x, one["y"] = place.y;
            list.push_back(one);
        }
    }
    void OnUpdateObjects(const UserObjects& objects) override {
        if (objects.empty()) Logger::LogWarn("[spawn objects] update objects data is null. " + ToString());
        else userData->UpdateSpawnObject(objects);
    }

private:
    const std::vector<SpawnObjectParams> places;
};
}

SpawnObjectsHandler::SpawnObjectsHandler(ObjectsHandler* objectHandler, LocationIsometricLayout* isometricLayout, IUserData* userData)
    : objectHandler(objectHandler), isometricLayout(isometricLayout), userData(userData) {}

void SpawnObjectsHandler::PlaceSpawnObjects(std::vector<int>& data, int locationId) {
    if (data.empty()) return;
    std::vector<SpawnObjectParams> places;
    for (int id : data) {
        auto& place = places.emplace_back();  // one for each id, whatever comes of it
        try {
            Place(id, locationId, place);
        } catch (const DataError& error) {
            Logger::LogError(fmt::format("[spawn objects] place object {} error. {}", id, error.what()));
        }
    }
    userData->SendCommand(New<SpawnedObjectsPlaceCommand>(std::move(places)));
    data.clear();
}

void SpawnObjectsHandler::Place(int id, int locationId, SpawnObjectParams& place) {
    auto* spawn = Library::Instance().GetSpawnObject(id);
    if (!spawn) throw DataError("Library spawn object not found");
    auto model = objectHandler->CreateObjectModelWithDefaultData(spawn->objectId, {}, {});
    if (!model) throw DataError("Unable to create object model");
    auto refuse = [&](const std::string& reason) {
        model->Remove(true);
        throw DataError(reason);
    };
    if (model->locationId() > 0 && model->locationId() != locationId) refuse(fmt::format("Spawn object ( library id {}) can'be placed on location {}", model->libraryId(), locationId));
    const auto point = isometricLayout->GetFreeRandomPoint(static_cast<int>(model->isoWidth()), static_cast<int>(model->isoHeight()), model->waterObject, spawn->areaIds);
    if (!point) refuse(fmt::format("Spawn point for object (object id {}) not found", model->libraryId()));
    model->Move(point->x, point->y);
    place = {static_cast<int>(point->x), static_cast<int>(point->y)};
    spawnSignal.Invoke(model);
}
