/*
 * Lays out the active children in a centred row, first measuring the whole row and then placing
 * each child by its middle.
 */
#include "features/characters/customization/SimpleHorizontalAligner.h"
#include "engine/scene/Parts.h"

PARTS(SimpleHorizontalAligner, UIComponent, spacing)

static float WidthOf(const SceneObject* element) { return element->size().x * element->scale().x; }

float SimpleHorizontalAligner::CalculateContainerWidth() const {
    // Starting at minus one spacing cancels the gap after the last child: widths 40 and 60 with
    // spacing 10 give 110, and the middles land at -35 and 25.
    float width = -spacing;
    for (auto& element : node->children()) {
        if (element->activeSelf()) width += WidthOf(element) + spacing;
    }
    return std::max(0.f, width);
}

void SimpleHorizontalAligner::AlignElements() {
    float x = -CalculateContainerWidth() / 2;
    for (auto& element : node->children()) {
        if (!element->activeSelf()) continue;
        element->SetAnchoredPosition({x + WidthOf(element) / 2, element->anchoredPosition().y});
        x += WidthOf(element) + spacing;
    }
}
