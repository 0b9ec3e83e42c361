/*
 * Adds a skip button with a price to the production hint and places the hint in each late frame.
 * Without SetRightPosition, or without an object to follow, the base class does the placing;
 * otherwise PlaceBeside works out side, height and arrow from the object's points on the screen.
 */
#include "features/production/crops/CropHint.h"
#include "app/base/Translator.h"
#include "engine/platform/Device.h"
#include "engine/scene/Parts.h"
#include "engine/scene/World.h"
#include "ui/buttons/Buttons.h"
#include "world/entities/ObjectModel.h"

PARTS(CropHint, ResultProductionHint, MINOR, skipButton)

void CropHint::OnCreate() {
    ResultProductionHint::OnCreate();
    skipButton->labelRepeatableText = Translate("ui_button_skip");
    skipButton->OnButtonClickSignal.Add(this, &CropHint::OnSkip);
}

void CropHint::SetPrice(int price) { skipButton->SetPrice(price); }
void CropHint::SetButtonVisibility(bool value) { skipButton->SetVisible(value); }

void CropHint::OnLateFrame() {
    ObjectModel* object = target;
    // Asked in each frame, so the button goes dead as soon as the object is processing or gone.
    skipButton->SetInteractable(object && !object->isProcessing());
    if (!isBeside || !object || !object->HasObjectTarget()) return ResultProductionHint::OnLateFrame();
    if (Camera::main()) PlaceBeside(*object);
}

// On the right of the object, or on its left near the screen's edge; below the menu's things and their names, or else
// beside them.
void CropHint::PlaceBeside(ObjectModel& object) {
    const float scale = node->worldMatrix().scale();
    const float margin = 12 * scale;
    const Vec2 size = node->size() * scale;
    const Vec2 top = Camera::main()->worldToScreen(object.GetTopCenterObjectPoint());
    const Vec2 middle = Camera::main()->worldToScreen(object.GetCenterObjectPoint());
    const float lowest = size.y / 2 + margin;
    const float wanted = std::min(middle.y, top.y + 36 * scale - size.y / 2);
    const float aside = (wanted < lowest ? 220 : 150) * scale;
    // At scale 1 and a size of 200 by 100, lowest is 62. A top at {600, 60} wants a height of at
    // most 46, so aside is 220; 600 + 220 + 200 + 12 = 1032 does not fit a width of 1000, and the
    // hint goes left, to x = 380.
    const bool right = top.x + aside + size.x + margin < Device::screenSize.x;
    // The pivot tells which side was drawn last, so the drawing is skipped while the side stays
    // the same.
    if (node->pivot() != Vec2{right ? 0.f : 1.f, 0.5f}) right ? DrawRight() : DrawLeft();
    // The inner max keeps the upper bound from falling below the lower one on a low screen, which
    // std::clamp does not allow.
    const float y = std::clamp(wanted, lowest, std::max(lowest, Device::screenSize.y - lowest));
    node->SetWorldPosition({top.x + (right ? aside : -aside), y});
    const float reach = std::max(0.f, node->size().y / 2 - 50);
    // Divided by scale to get back to the node's own units. The arrow follows the object's middle,
    // but no further than reach: 20 for a height of 140, 0 for 100 or less.
    const float tip = std::clamp((middle.y - y) / scale, -reach, reach);
    arrow->node->SetAnchoredPosition({arrow->node->anchoredPosition().x, tip});
    SetAlpha(1);
}
