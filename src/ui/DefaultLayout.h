#pragma once
#include "engine/Layout.h"

// The default look of views whose template doesn't place their parts: each part gets a kind by its class and name, and
// each kind its place in a window, a panel or an item. Ordinary rows, columns and grids do the rest.
void InstallDefaultLayout();

enum class WindowKind { Dialog, Form, Full };
ENUM_NAMES(WindowKind, "Dialog, Form, Full")

// Gives a window's content its size: a dialog and a form are as high as their paper needs.
class WindowShape : public LayoutGroup {
public:
    WindowKind kind = WindowKind::Dialog;
    LayoutSize MeasureWidth() override { return {}; }
    LayoutSize MeasureHeight() override { return {}; }
    void ApplyWidth() override;
    void ApplyHeight() override;

private:
    VIEW(WindowShape)
};

enum class ItemShape { Chip, Card, Row, Page };
ENUM_NAMES(ItemShape, "Chip, Card, Row, Page")

// On the root of a list item: how it wants to stand in a list.
class ItemLook : public Component {
public:
    ItemShape shape = ItemShape::Card;
    bool hasButton = false;
    VIEW(ItemLook)
};

// Arranges list items by their shape: as large as all still fit, else it grows beyond its mask and scrolls.
class ItemBoard : public LayoutGroup {
public:
    float chipSize = 0;    // above 0: one row of chips of this size, as for costs and rewards
    int columns = 0;       // above 0: a fixed board
    LayoutSize MeasureWidth() override;
    LayoutSize MeasureHeight() override;
    void ApplyHeight() override;
    Vec2 contentSize() const { return _content; }

private:
    struct Fit { int columns = 1, rows = 1; Vec2 cell, gap; };
    Fit FitFor(const std::vector<SceneObject*>& items, Vec2 room) const;
    Vec2 _content;
    VIEW(ItemBoard)
};
