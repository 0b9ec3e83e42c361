/*
 * Keeps the four texts of an upgrade card and fills them from ready strings, the title separately
 * from the values and the next level.
 */
#pragma once
#include "engine/scene/Scene.h"

// What an upgrade changes: before and after.
class UpgradeBenefitCard : public Component {
public:
    void SetTitle(const std::string& value) { _upgradeTitle->SetText(value); }
    void SetUpgradeParameters(const std::string& before, const std::string& after, const std::string& nextLevel);
    void OnCreate() override;

    Ref<TextField> _upgradeTitle, _valueBeforeUpgrade, _valueAfterUpgrade, _nextUpgradeLevel;

    VIEW(UpgradeBenefitCard)
};
