#pragma once
#include "world/Forward.h"

// The one view that the pointer highlights: it is drawn on a render layer of its own, with a bright edge.
class HighlightCameraController {
public:
    static constexpr int DefaultLayerIndex = 0, HighlightedLayerIndex = 8;

    static void SetTarget(IsoObjectView* view);  // in place of the one before
    static void UnsetTarget(const IsoObjectView* view);
    static void UnsetCurrentTarget();
    static IsoObjectView* target();
};
