/*
 * Takes the preferred height of another rectangle and gives it to its own node, leaving the width
 * alone.
 */
#include "ui/controls/VerticalContentFitter.h"
#include "engine/scene/Parts.h"

PARTS(VerticalContentFitter, Component, targetRectTransform)

LayoutSize VerticalContentFitter::MeasureHeight() {
    // Without a target the height becomes 0; it does not stay as it was.
    const float height = targetRectTransform ? Layout::Size(targetRectTransform, Up).preferred : 0;
    return {height, height, -1};
}
void VerticalContentFitter::ApplyHeight() { node->SetSizeDelta({node->sizeDelta().x, MeasureHeight().preferred}); }
