#pragma once
#include "features/hud/ObjectHints.h"

class ButtonSimplePremium;

// What an object makes, how long that takes, and what it costs to have it now.
class ResultProductionHint : public ObjectHintBase {
public:
    void SetGuaranteedResource(const std::string& iconUrl, int amount);
    void SetStorageResourceAmount(int amount);
    void SetPrice(int price);
    void SetButtonVisibility(bool value);
    void SetRightPosition() { isBeside = true; }  // the place above the object is a menu's
    void OnCreate() override;
    void OnLateFrame() override;

    Signal<> skipSignal;
    Ref<TextField> resourceAmount;
    Ref<ButtonSimplePremium> skipButton;

private:
    void PlaceBeside(ObjectModel& object);
    void OnSkip() { skipSignal.Invoke(); }

    bool isBeside = false;
    VIEW(ResultProductionHint)
};
