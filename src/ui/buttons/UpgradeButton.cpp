#include "ui/buttons/UpgradeButton.h"
#include "engine/scene/Parts.h"

PARTS(UpgradeButton, BaseButton)

void UpgradeButton::EnabledParams() { onClick().Add(this, &UpgradeButton::TellClick); }
void UpgradeButton::DisabledParams() { onClick().Remove(this, &UpgradeButton::TellClick); }
