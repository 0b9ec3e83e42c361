#pragma once
#include "engine/scene/Layout.h"

NAMED_ENUM(ItemShape, Chip, Card, Row, Page)

// On the root of a list item: how it wants to stand in a list.
class ItemLook : public Component {
public:
    ItemShape shape = ItemShape::Card;
    bool hasButton = false;
    bool sizedByList = false;  // its template gives it no size
    float foldedHeight = 0;    // of a row that takes two lines where it is narrow; 0: it never does
    bool isFolded() const { return foldedHeight > 0 && node->size().y >= foldedHeight; }
    VIEW(ItemLook)
};

// Whether a list item's template gives it no size, so that its list has to.
bool NeedsSize(SceneObject* item);
Vec2 UsualItemSize(const ItemLook* look, Vec2 room);
// The largest that still looks well in this room, whose height may be open (0). Sideways, others stand beside it.
Vec2 LargestItemSize(const ItemLook* look, Vec2 room, bool sideways = false);

// A list that arranges its items itself; it gets a place and a plate.
class IItemList {
public:
    virtual void SetChips(float size) = 0;  // one row of small items of this size, as for costs and rewards
};

// Arranges list items by their shape: as large as all still fit, else it grows beyond its mask and scrolls.
class ItemBoard : public LayoutGroup {
public:
    float chipSize = 0;  // above 0: chips of this size, as for costs and rewards, in one row if that can be read
    int columns = 0;     // above 0: a fixed board
    LayoutSize MeasureWidth() override;
    LayoutSize MeasureHeight() override;
    void ApplyHeight() override;
    Vec2 contentSize() const { return _content; }

    struct Fit {
        int columns = 1, rows = 1;
        Vec2 cell, gap;
    };
    static Fit FitFor(int count, const ItemLook* look, Vec2 room, int columns = 0);
    static Fit RowOfChips(int count, float size, float room);

private:
    int RowsFor(const std::vector<SceneObject*>& items) const;
    Fit FitChips(const std::vector<SceneObject*>& items, Vec2 room) const;
    Vec2 _content;
    VIEW(ItemBoard)
};
