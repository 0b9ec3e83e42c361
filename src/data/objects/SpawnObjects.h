#pragma once
#include "data/objects/AbstractObjectData.h"
#include "data/raw/SpawnObjects.h"

// An object that the server may let appear on these areas.
class SpawnObjectData : public AbstractObjectData {
public:
    explicit SpawnObjectData(const RawSpawnObject& raw)
        : AbstractObjectData(""), objectId(raw.object_id), areaIds(raw.area_ids) {
        id = raw.id;
    }

    const int objectId;
    const std::vector<int> areaIds;
};
