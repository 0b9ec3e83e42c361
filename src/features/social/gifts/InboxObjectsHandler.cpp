/*
 * Inbox objects are collected from server records and put on the map once their location has been
 * drawn. Init fills the waiting list; the draw signal starts PlaceObjects, which creates,
 * positions and announces the objects of this location and reports them together in one command.
 * Models of other locations, and those that couldn't be placed, stay in the list for the next
 * call.
 */
#include "features/social/gifts/InboxObjectsHandler.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "foundation/Logger.h"
#include "net/UserRecords.h"
#include "world/entities/ObjectModel.h"
#include "world/grid/LocationIsometricLayout.h"
#include "world/locations/BaseLocationModel.h"
#include "world/objects/ObjectsHandler.h"

InboxObjectsHandler::InboxObjectsHandler(BaseLocationModel* locationModel, IUserData* userData)
    : locationModel(locationModel), userData(userData) {
    locationModel->drawCompleteSignal.Add(this, &InboxObjectsHandler::PlaceObjects);
}

InboxObjectsHandler::~InboxObjectsHandler() = default;

// Init dereferences both ids without a further test, so a record may get past this check only if
// it has them.
static const char* FaultOf(const RawInboxObject& record) {
    if (record.id.empty()) return "Id must be not null";
    if (!record.location_id) return "Location id must be not null";
    return record.object_id ? nullptr : "Object id must be not null";
}

void InboxObjectsHandler::Init(const Block& data) {
    for (auto& [key, record] : data) {
        if (const char* fault = FaultOf(record))
            Logger::LogError(fmt::format("[inbox objects] create model error. {} {}", fault, key));
        else if (std::ranges::count(models, record.id, &InboxObjectModel::id) == 0)
            models.push_back({record.id, *record.location_id, *record.object_id, record.x.value_or(-1),
                              record.y.value_or(-1), record.flipped == 1});
    }
}

void InboxObjectsHandler::PlaceObjects() {
    std::vector<Placed> placed;
    // The loop runs over the old list while the member starts out empty, so models can be put back
    // without disturbing the iteration.
    for (InboxObjectModel& model : std::exchange(models, {})) {
        const Ref<ObjectModel> object = model.locationId == locationModel->id() ? Place(model) : nullptr;
        if (object) placed.push_back({model.id, object});
        else models.push_back(std::move(model));
    }
    if (!placed.empty()) SendPlaceCommand(std::move(placed));
}

// It is mirrored before its ground is sought: the ground turns with it.
Ref<ObjectModel> InboxObjectsHandler::Place(const InboxObjectModel& model) {
    Ref<ObjectModel> object = locationModel->CreateObjectInstance(model.objectId, model.flipped, {});
    if (!object) {
        OnPlaceObjectError(model, "Unable to create object model");
        return {};
    }
    object->IncreaseBuildCount();  // each removal counts it out
    LocationIsometricLayout& layout = *locationModel->isometricLayout();
    const int width = static_cast<int>(object->isoWidth()), height = static_cast<int>(object->isoHeight());
    const auto point = model.needToRandomizePosition()
                           ? layout.GetFreeRandomPoint(width, height, object->waterObject)
                           : layout.GetFreePoint(model.x, model.y, width, height, object->waterObject);
    if (!point) {
        // The object exists by now and has to be taken away again, or it would remain without a
        // place while its model goes back to waiting.
        object->Remove(true);
        OnPlaceObjectError(model, "Spawn point not found");
        return {};
    }
    object->Move(point->x, point->y);
    // It is announced only after the move, so that listeners find it where it will stand.
    locationModel->objectsHandler->objectAddedSignal.Invoke(object, false);
    Logger::LogInfo(fmt::format("[inbox objects] placed inbox object {} at {}, {}", model.id, point->x, point->y));
    return object;
}

// PlaceObjects leaves the sending to this virtual method, so a subclass can show the objects on
// the map and yet report nothing.
void InboxObjectsHandler::SendPlaceCommand(std::vector<Placed> placed) {
    userData->SendCommand(New<SocialObjectsPlaceCommand>(std::move(placed)));
}

void InboxObjectsHandler::OnPlaceObjectError(const InboxObjectModel& model, const char* message) {
    Logger::LogError(fmt::format("[inbox objects] place inbox object {} (object id {}) error + {}", model.id,
                                 model.objectId, message));
}
