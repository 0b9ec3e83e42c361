/*
 * Chooses which part of a circle button turns and animates it. OnCreate must run before ArrowUp or
 * ArrowDown, because it sets the part.
 */
#include "ui/buttons/ArrowButton.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ButtonFace.h"

PARTS(ButtonArrow, BaseButton)
PARTS(CircleArrowButton, BaseButton)
PARTS(ArrowButton, BaseButtonSimple)

void CircleArrowButton::OnCreate() {
    BaseButton::OnCreate();
    turning = background->node;
    // With art the background itself turns; on a drawn plate a separate sign does, and the plate
    // stays still.
    if (!HasFace(this)) return;
    auto* sign = SceneObject::Make("arrow", node)->Add<SignView>();
    sign->sign = Sign::Up;
    sign->SetColor(theme.ButtonStyle(plate).color);
    sign->hitTarget = false;
    sign->node->SetSizeDelta({44, 44});
    sign->node->SetAnchoredPosition({0, 6});
    turning = sign->node;
}

void CircleArrowButton::TurnTo(float degrees) {
    const float part = std::sin(turning->worldRotation() * 0.0087266463f);
    Animate::Rotate(turning, degrees, RotationAnimationDuration * std::abs(part - 180));
}
