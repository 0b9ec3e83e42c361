/*
 * Greys what is drawn by raising the painter's grey level just before drawing.
 */
#include "ui/images/UIEffect.h"
#include "engine/graphics/Graphics.h"
#include "engine/scene/Parts.h"

PARTS(UIEffect, Component, _effectFactor)

void UIEffect::SetEffectFactor(float value) {
    if (value == _effectFactor) return;
    _effectFactor = value;
    node->MarkChanged();
}

void UIEffect::BeforeDraw(Painter& painter, const Rect&) {
    // The higher level wins, so an effect of 0 can't bring back colours that another has taken.
    painter.grey = std::max(painter.grey, std::clamp(_effectFactor, 0.f, 1.f));
}
