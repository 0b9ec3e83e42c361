/*
 * Declares the popup that shows a generator's progress and passes a press of its upgrade button on
 * through a signal.
 */
#pragma once
#include "features/production/crops/CropHint.h"

class ButtonSimpleWithLabel;
class GeneratorBehavior;

// Follows a generator or a crop until there is something to collect.
class GeneratorHint : public CropHint {
public:
    void Follow(GeneratorBehavior* value);
    void UpdateUpgradeButton(bool hasUpgrades);
    void OnCreate() override;
    void OnLateFrame() override;

    Signal<> UpgradeSignal;
    Ref<ButtonSimpleWithLabel> upgradeButton;

private:
    void UpdateHint();
    void UpdatePriceHint();
    std::string GetTitleSuffix() const;
    void OnSkipped();
    void OnUpgrade() { UpgradeSignal.Invoke(); }

    // Weak, so an open hint does not keep a removed generator alive; test it before use.
    Weak<GeneratorBehavior> behavior;
    VIEW(GeneratorHint)
};
