/*
 * Changes the grid's columns and spacing, and marks the node as changed only when a value really
 * differs.
 */
#include "ui/controls/GridLayoutGroupEx.h"
#include "engine/scene/Parts.h"

PARTS(GridLayoutGroupEx, Grid)

void GridLayoutGroupEx::SetConstraintCount(int value) {
    if (value == columns) return;
    columns = value;
    node->MarkChanged(true);
}
void GridLayoutGroupEx::SetSpacing(Vec2 value) {
    if (value == spacing) return;
    spacing = value;
    node->MarkChanged(true);
}
