/*
 * Passes clicks on to mouseClickSignal by adding its listener when the button is enabled and
 * removing it when it is disabled.
 */
#include "ui/buttons/UpgradeButton.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"

PARTS(UpgradeButton, BaseButton, label)

void UpgradeButton::OnCreate() {
    BaseButton::OnCreate();
    label->SetText(Translate("button_upgrade"));
}

void UpgradeButton::EnabledParams() { onClick().Add(this, &UpgradeButton::TellClick); }
void UpgradeButton::DisabledParams() { onClick().Remove(this, &UpgradeButton::TellClick); }
