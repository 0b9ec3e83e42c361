#pragma once
#include "foundation/Point.h"

// The cells under an entity.
struct IsoGridHelper {
    Point GetRandomBottomInnerBorderPoint() const;  // on its two front edges; their common corner comes twice as often

    Rect bounds;
};
