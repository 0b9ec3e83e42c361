#pragma once
#include "engine/scene/Layout.h"

// Follows the height that another rectangle's content asks for.
class VerticalContentFitter : public LayoutGroup {
public:
    LayoutSize MeasureWidth() override { return {-1, -1, -1}; }
    LayoutSize MeasureHeight() override;
    void ApplyHeight() override;
    Ref<SceneObject> targetRectTransform;
    VIEW(VerticalContentFitter)
};
