/*
 * Hands the slant and its pivot to the SpriteView of the node, which must be there on enabling;
 * later updates without one do nothing.
 */
#include "engine/scene/SpriteSkew.h"
#include <stdexcept>
#include "engine/scene/Parts.h"

PARTS(SpriteSkew, Component, skewX, skewY, offset)

void SpriteSkew::OnEnable() {
    if (!node->Get<SpriteView>()) throw std::logic_error("The sprite renderer of " + node->name + " is missing");
    UpdateParams();
}

void SpriteSkew::UpdateParams() {
    auto* view = node->Get<SpriteView>();
    if (!view) return;
    view->skew = {skewX, skewY};
    view->skewPivot = offset;
}
