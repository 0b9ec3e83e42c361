/*
 * Runs a timer for each source of event objects and takes over the times that the server sends for
 * them. Init builds the models and hands the same records on to Update. The reply to the spawn
 * command enters by Update as well, so both paths share one map and its keys, and a source unknown
 * at Init isn't added later.
 */
#include "features/events/EventSpawnObjectHandler.h"
#include "app/base/IUserData.h"
#include "foundation/Logger.h"
#include "net/CommandTypes.h"
#include "net/ServerResponse.h"
#include "net/commands/TriggerCommand.h"

namespace {
class EventSpawnObjectCommand : public TriggerCommand {
public:
    explicit EventSpawnObjectCommand(int id)
        : TriggerCommand(CommonCommandTypes::EVENT_SPAWN_OBJECT_COMMAND, id, TimerType::TYPE_EVENT_SPAWN_OBJECT) {}

protected:
    void ProcessUpdate(ServerResponse& response) override {
        TriggerCommand::ProcessUpdate(response);
        userData->eventSpawnObjectHandler()->Update(response.event_spawn_objects);
    }
};

using EventSpawnObjectTimer = CommandTimer<TimerType::TYPE_EVENT_SPAWN_OBJECT, EventSpawnObjectCommand>;
using EventSpawnObjectTimerBehavior = TimerBehaviorOf<EventSpawnObjectTimer>;
}  // namespace

EventSpawnObjectModel::EventSpawnObjectModel(IUserData* userData, int id) : id(id) {
    _timerBehavior = New<EventSpawnObjectTimerBehavior>(this, userData->timerController());
}

void EventSpawnObjectModel::Update(const RawEventSpawnObjectData* data) {
    // A zero id or a zero time counts as missing. The timer then stays as it was.
    if (data && data->id && data->time_left) _timerBehavior->UpdateTime(data->time_left);
    else Logger::LogWarn("[EventSpawnObject] Update data error");
}

void EventSpawnObjectHandler::Init(const Records<RawEventSpawnObjectData>& eventSpawnObjects) {
    // An empty record gets no model here, so the Update below logs its key as missing. A key that
    // comes again replaces its former model.
    for (auto& [key, record] : eventSpawnObjects)
        if (record) _activeSpawners[key] = New<EventSpawnObjectModel>(_userData, record->id);
    Update(eventSpawnObjects);
}

void EventSpawnObjectHandler::Update(const Records<RawEventSpawnObjectData>& eventSpawnObjects) {
    for (auto& [key, record] : eventSpawnObjects) {
        if (auto* spawner = _activeSpawners.Find(key)) (*spawner)->Update(record ? &*record : nullptr);
        else Logger::LogWarn("[EventSpawnObject] Event spawn object data with missing id");
    }
}
