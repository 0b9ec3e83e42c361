#pragma once
#include "engine/core/Object.h"

class AbstractObjectData;
class IUserData;
class ObjectModel;
struct RawUserObjectData;

// The model of each type of object. A feature adds the line of its kind in app/shell/ObjectKinds.cpp.
struct ObjectKinds {
    static Ref<ObjectModel> Create(const RawUserObjectData& record, AbstractObjectData* definition,
                                   IUserData* userData);
};
