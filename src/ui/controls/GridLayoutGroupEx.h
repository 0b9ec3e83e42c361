/*
 * A Grid whose column count and spacing are changed through setters.
 */
#pragma once
#include "engine/scene/Layout.h"

class GridLayoutGroupEx : public Grid {
public:
    void SetConstraintCount(int value);  // columns
    void SetSpacing(Vec2 value);
    VIEW(GridLayoutGroupEx)
};
