#pragma once
#include "data/objects/AbstractObjectData.h"

struct ObjectFactory {
    // Uses up the record. Throws for one that makes no object.
    static Ref<AbstractObjectData> CreateObjectFromData(RawObjectData& raw, ResourceDataHelper* resources,
                                                        FertilizeGroupHelper* fertilizerGroups, PlanDataHelper* plans,
                                                        GraphicLayerHelper* layers);
};
