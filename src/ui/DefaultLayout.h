#pragma once
#include "engine/scene/Layout.h"

// The default look of views whose template doesn't place their parts: each part gets a kind by its class and name, and
// each kind its place in a window, a panel or an item. Ordinary rows, columns and grids do the rest.
void InstallDefaultLayout();

enum class WindowKind { Dialog, Form, Full };
ENUM_NAMES(WindowKind, "Dialog, Form, Full")

// Gives a window's content its size: a dialog and a form are as high as their paper needs.
class WindowShape : public LayoutGroup {
public:
    static constexpr float widthForCast = 1700;  // a narrower canvas has no room beside the window
    WindowKind kind = WindowKind::Dialog;
    Ref<SceneObject> cast;  // who stands at the lower left, or none
    LayoutSize MeasureWidth() override { return {}; }
    LayoutSize MeasureHeight() override { return {}; }
    void ApplyWidth() override;
    void ApplyHeight() override;
    void DropTitle();  // the content takes its place, too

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
    bool sizedByList = false;  // its template gives it no size
    VIEW(ItemLook)
};

// Whether a list item's template gives it no size, so that its list has to.
bool NeedsSize(SceneObject* item);
Vec2 UsualItemSize(const ItemLook* look, Vec2 room);

// A list that arranges its items itself; it gets a place and a plate.
class IItemList {
public:
    virtual void SetChips(float size) = 0;  // one row of small items of this size, as for costs and rewards
};

// Arranges list items by their shape: as large as all still fit, else it grows beyond its mask and scrolls.
class ItemBoard : public LayoutGroup {
public:
    float chipSize = 0;  // above 0: one row of chips of this size, as for costs and rewards
    int columns = 0;     // above 0: a fixed board
    LayoutSize MeasureWidth() override;
    LayoutSize MeasureHeight() override;
    void ApplyHeight() override;
    Vec2 contentSize() const { return _content; }

    struct Fit {
        int columns = 1, rows = 1;
        Vec2 cell, gap;
    };
    static Fit FitFor(int count, const ItemLook* look, Vec2 room, float chipSize = 0, int columns = 0);

private:
    Vec2 _content;
    VIEW(ItemBoard)
};
