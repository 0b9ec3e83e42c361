#pragma once
#include "app/base/Timers.h"
#include "net/UserRecords.h"

class IUserData;

// A source of the event's objects. When its time is up it asks the server for more.
class EventSpawnObjectModel : public Object, public ITriggerable, public ITemporary {
public:
    EventSpawnObjectModel(IUserData* userData, int id);

    int instanceId() const override { return id; }
    BaseTimer* timer() const override { return _timerBehavior->timer; }
    void Update(const RawEventSpawnObjectData* data);
    void OnTrigger() override { _timerBehavior->Stop(); }

private:
    const int id;
    Ref<TimerBehavior> _timerBehavior;
};

// The sources are those that the server names at the start.
class EventSpawnObjectHandler : public Object {
public:
    explicit EventSpawnObjectHandler(IUserData* userData) : _userData(userData) {}

    void Init(const Records<RawEventSpawnObjectData>& eventSpawnObjects);
    void Update(const Records<RawEventSpawnObjectData>& eventSpawnObjects);

private:
    IUserData* const _userData;
    Dictionary<int, Ref<EventSpawnObjectModel>> _activeSpawners;
};
