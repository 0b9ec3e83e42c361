#pragma once
#include "features/hud/hints/CostHint.h"

class ButtonSimplePremium;

// What an object makes, with a button that has it done now.
class CropHint : public ResultProductionHint {
public:
    void SetPrice(int price);
    void SetButtonVisibility(bool value);
    void SetRightPosition() { isBeside = true; }  // the place above the object is a menu's
    void OnCreate() override;
    void OnLateFrame() override;

    Signal<> skipSignal;
    Ref<ButtonSimplePremium> skipButton;

private:
    void PlaceBeside(ObjectModel& object);
    void OnSkip() { skipSignal.Invoke(); }

    bool isBeside = false;
    VIEW(CropHint)
};
