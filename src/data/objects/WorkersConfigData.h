#pragma once
#include "data/graphics/GraphicStates.h"
#include "data/raw/Plans.h"

// How workers look at the object where they work.
struct WorkersConfigData {
    explicit WorkersConfigData(const RawWorkersConfigData& raw)
        : hide(raw.hide == 1),
          animation(raw.animation),
          workPlaceLayerParams(raw.work_places_visible == 1, raw.work_place_behavior) {}

    bool hide;
    std::string animation;
    WorkPlaceLayerParams workPlaceLayerParams;
};
