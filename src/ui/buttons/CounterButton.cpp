/*
 * Turns a held press into clicks: the pointer events only start and stop a PressLongCounter, and
 * each of its signals becomes a click.
 */
#include "ui/buttons/CounterButton.h"
#include "engine/scene/Parts.h"
#include "foundation/DeviceUtils.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/images/Effects.h"

PARTS(CounterButton, BaseButtonSimple)
PARTS(SpinnerButton, CounterButton, enabledSprite, disabledSprite, OPTIONAL, uiShinyExtended)
PARTS(ButtonExt, Button)

void CounterButton::OnCreate() {
    BaseButtonSimple::OnCreate();
    pressLongCounter = New<PressLongCounter>(this);
    pressLongCounter->counterSignal.Add(this, &CounterButton::OnCounterSignal);
}
void CounterButton::SetEnable(bool value) {
    // Stops a count under way, so a button switched off while it is held doesn't click on.
    if (!value) pressLongCounter->StopCounter();
    _isCounterEnabled = value;
}
// Leaves out the base version, and with it the shrinking and OnPressedDownSignal.
void CounterButton::OnPointerDown(PointerEvent&) {
    if (!_isCounterEnabled) return;
    pressLongCounter->StartCounter();
    if (auto* face = node->Get<ButtonFace>()) face->Press();
}
void CounterButton::OnPointerUp(PointerEvent&) {
    // Stops without asking _isCounterEnabled.
    pressLongCounter->StopCounter();
    if (auto* face = node->Get<ButtonFace>()) face->Release();
}

void SpinnerButton::OnCreate() {
    CounterButton::OnCreate();
    if (!uiShinyExtended) uiShinyExtended = node->Need<UIShinyExtended>();
}
void SpinnerButton::ShowShinyEffect() { uiShinyExtended->Play(true, 0); }
void SpinnerButton::StopShinyEffect() { uiShinyExtended->Stop(true); }
