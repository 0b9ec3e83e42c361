#pragma once
#include "engine/scene/Layout.h"

NAMED_ENUM(WindowKind, Dialog, Form, Full)

// Gives a window's content its size: a dialog and a form are as high as their paper needs.
class WindowShape : public LayoutGroup {
public:
    static constexpr float widthForCast = 1700;  // a narrower canvas has no room beside the window
    static constexpr float paperEdge = 18;       // of the frame around the paper
    WindowKind kind = WindowKind::Dialog;
    Ref<SceneObject> cast;  // who stands at the lower left, or none
    bool keepsRoomForCast = true;
    bool HasRoomForCast() const;
    LayoutSize MeasureWidth() override { return {}; }
    LayoutSize MeasureHeight() override { return {}; }
    void ApplyWidth() override;
    void ApplyHeight() override;
    void DropTitle();  // the content takes its place, too

private:
    void PlaceTitle() const;
    VIEW(WindowShape)
};
