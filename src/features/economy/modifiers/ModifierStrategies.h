#pragma once
#include <string>
#include <vector>
#include "engine/core/Object.h"

class ModifierModel;

// What several modifiers of one type are worth together: those that include each other add up, of those that exclude
// each other only the best counts, and the better of the two groups wins.
class BaseModifierStrategy : public Object {
public:
    using Modifiers = std::vector<Ref<ModifierModel>>;

    virtual std::string type() const { return ""; }
    virtual float GetBonusValue(const ModifierModel& modifier) const;
    virtual Modifiers FilterModifiers(const Modifiers& modifiers) const;

    float GetModifiersValue(const Modifiers& modifiers) const;
    // the one that stands for all: it lasts longest
    ModifierModel* GetOptimalModifier(const Modifiers& modifiers) const;
    Modifiers GetActiveModifiers(const Modifiers& modifiers) const;
};

struct ModifierStrategyFactory {
    static Ref<BaseModifierStrategy> CreateModifierStrategy(const std::string& type);
};
