/*
 * Each frame fits the target's width to the reference plus padding, within the limits.
 */
#include "ui/controls/RectRefResizer.h"
#include "engine/scene/Parts.h"

PARTS(RectRefResizer, Component, target, refer, minMaxWidth, paddingWidth, OPTIONAL, maxWidthToggled)

float RectRefResizer::GetWidth() const {
    return std::min(std::max(refer->size().x + padding(), minMaxWidth.x), minMaxWidth.y);
}

void RectRefResizer::OnFrame() {
    const float width = GetWidth();
    if (std::abs(width - target->sizeDelta().x) < 0.01f) return;
    target->SetSizeDelta({width, target->sizeDelta().y});
    const bool capped = refer->size().x + padding() > minMaxWidth.y;
    // Objects are switched only when the capped state changes, not at each new width.
    if (capped == std::exchange(prevToggle, capped)) return;
    for (auto& object : maxWidthToggled) object->SetActive(capped);
}
