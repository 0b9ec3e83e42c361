#pragma once
#include "ui/buttons/Buttons.h"

// Tells its click only while it is enabled.
class UpgradeButton : public BaseButton {
public:
    void OnCreate() override;

    Signal<> mouseClickSignal;
    Ref<TextField> label;

protected:
    void EnabledParams() override;
    void DisabledParams() override;
    void DisabledBaseParams() override {}

private:
    void TellClick() { mouseClickSignal.Invoke(); }
    VIEW(UpgradeButton)
};
