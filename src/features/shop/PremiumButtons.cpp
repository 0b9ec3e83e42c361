/*
 * Passes price, label, state and clicks between a container and the price button inside it, and
 * keeps the long button's timer in step with the button's enabled or disabled look.
 */
#include "features/shop/PremiumButtons.h"
#include "engine/scene/Parts.h"
#include "ui/controls/TimerViews.h"

PARTS(PremiumButtonContainer, InteractiveUIComponent, currentButton)
PARTS(PremiumButtonLong, PremiumButtonBig, timerView)

void PremiumButtonContainer::Init() {
    InteractiveUIComponent::Init();
    currentButton->onClick().Add(this, &PremiumButtonContainer::OnClickCurrent);
}

// The flag is kept even without an inner button, while SetPrice and SetLabel need one.
void PremiumButtonContainer::SetEnable(bool value) {
    _enable = value;
    if (currentButton) currentButton->SetEnable(value);
}

void PremiumButtonContainer::SetPrice(const std::string& value) {
    price = value;
    currentButton->SetPrice(value);
}

void PremiumButtonContainer::SetLabel(const std::string& value) {
    label = value;
    currentButton->SetLabel(value);
}

void PremiumButtonLong::UpdateTime(const std::string& text) { timerView->SetTimerText(text); }

// The base handles the button only; without the second call the timer would keep its disabled
// look.
void PremiumButtonLong::EnabledParams() {
    PremiumButtonBig::EnabledParams();
    timerView->EnabledParams();
}

void PremiumButtonLong::DisabledParams() {
    PremiumButtonBig::DisabledParams();
    timerView->DisabledParams();
}
