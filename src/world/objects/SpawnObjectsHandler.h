#pragma once
#include <vector>
#include "engine/core/Signal.h"
#include "world/Forward.h"

class IUserData;

// Places what the server wants to appear on a location, wherever there is room.
class SpawnObjectsHandler : public Object {
public:
    SpawnObjectsHandler(ObjectsHandler* objectHandler, LocationIsometricLayout* isometricLayout, IUserData* userData);
    void PlaceSpawnObjects(std::vector<int>& data, int locationId);  // uses up the ids

    Signal<ObjectModel*> spawnSignal;

private:
    struct SpawnObjectParams Place(int id, int locationId, std::vector<Ref<ObjectModel>>& placed);

    ObjectsHandler* const objectHandler;
    LocationIsometricLayout* const isometricLayout;
    IUserData* const userData;
};
