/*
 * Works out what a list of modifiers is worth and which of them count. Each query takes the same
 * path: FilterModifiers copies the list and keeps what concerns the strategy, CalcModifierValues
 * asks GetBonusValue for each one left and gathers inclusive and exclusive bonuses apart, and the
 * larger result wins. The subclasses change only the type name, the filter and the bonus, so the
 * rule for combining stays in one place. ModifierStrategyFactory picks the class from a type name.
 */
#include "features/economy/modifiers/ModifierStrategies.h"
#include <stdexcept>
#include "features/economy/modifiers/ModifierModel.h"

namespace {
struct ModifierValueType {
    float include = 0, exclude = 0;
};

// The sum and the maximum both start at 0, so an empty list gives 0 and 0, and a negative
// exclusive bonus counts as 0. Inclusive 10 and 15 with exclusive 20 and 5 give include 25 and
// exclude 20.
ModifierValueType CalcModifierValues(const BaseModifierStrategy& strategy,
                                     const BaseModifierStrategy::Modifiers& modifiers) {
    ModifierValueType value;
    for (auto& modifier : modifiers) {
        const float bonus = strategy.GetBonusValue(*modifier);
        if (modifier->EffectMode() == ModifierEffectMode::INCLUDE) value.include += bonus;
        else value.exclude = std::max(value.exclude, bonus);
    }
    return value;
}

class OfOneType : public BaseModifierStrategy {
public:
    explicit OfOneType(std::string type) : _type(std::move(type)) {}
    std::string type() const override { return _type; }
    Modifiers FilterModifiers(const Modifiers& modifiers) const override {
        Modifiers own = modifiers;
        std::erase_if(own, [this](auto& modifier) { return modifier->Type() != _type; });
        return own;
    }

private:
    const std::string _type;
};

class OrderSetRandomModifierStrategy : public OfOneType {
public:
    OrderSetRandomModifierStrategy() : OfOneType(ModifierType::ORDER_SET_RANDOM) {}
    // The cast throws std::bad_cast for a model of another class, so pass only models that
    // FilterModifiers kept.
    float GetBonusValue(const ModifierModel& modifier) const override {
        return static_cast<float>(dynamic_cast<const OrderSetRandomModifierModel&>(modifier).ProbabilityBonus());
    }
};

class QueueFactoryCancelModifierStrategy : public OfOneType {
public:
    QueueFactoryCancelModifierStrategy() : OfOneType(ModifierType::QUEUE_FACTORY_CANCEL) {}
    // Each one counts as 1, so three inclusive ones are worth 3, while three exclusive ones are
    // worth 1.
    float GetBonusValue(const ModifierModel&) const override { return 1; }
};

class SeasonTaskPointsModifierStrategy : public OfOneType {
public:
    explicit SeasonTaskPointsModifierStrategy(std::string taskType)
        : OfOneType(ModifierType::SEASON_TASK_POINTS), taskType(std::move(taskType)) {}
    float GetBonusValue(const ModifierModel& modifier) const override {
        return dynamic_cast<const SeasonTaskPointsModifierModel&>(modifier).GetBonusPercentage(taskType);
    }
    Modifiers FilterModifiers(const Modifiers& modifiers) const override {
        // The filter by type comes first, because the next step casts what is left to the season
        // class.
        Modifiers own = OfOneType::FilterModifiers(modifiers);
        std::erase_if(own, [this](auto& modifier) {
            return !As<SeasonTaskPointsModifierModel>(modifier)->IsAllowType(taskType);
        });
        return own;
    }

private:
    const std::string taskType;
};
}  // namespace

float BaseModifierStrategy::GetBonusValue(const ModifierModel& modifier) const { return modifier.GetModifierValue(); }
BaseModifierStrategy::Modifiers BaseModifierStrategy::FilterModifiers(const Modifiers& modifiers) const {
    return modifiers;
}

float BaseModifierStrategy::GetModifiersValue(const Modifiers& modifiers) const {
    const ModifierValueType value = CalcModifierValues(*this, FilterModifiers(modifiers));
    return std::max(value.include, value.exclude);
}

static BaseModifierStrategy::Modifiers LongestFirst(BaseModifierStrategy::Modifiers modifiers) {
    // The sort is stable, so modifiers with equal time keep the order of the caller's list.
    std::ranges::stable_sort(modifiers, std::greater(), [](auto& modifier) { return modifier->GetTimer()->time(); });
    return modifiers;
}

BaseModifierStrategy::Modifiers BaseModifierStrategy::GetActiveModifiers(const Modifiers& modifiers) const {
    Modifiers own = FilterModifiers(modifiers);
    const ModifierValueType value = CalcModifierValues(*this, own);
    // On a tie, as with 20 against 20, the exclusive group is kept.
    const bool together = value.include > value.exclude;
    std::erase_if(own, [&](auto& modifier) {
        return modifier->EffectMode() != (together ? ModifierEffectMode::INCLUDE : ModifierEffectMode::EXCLUDE);
    });
    if (together || own.empty()) return own;
    return {LongestFirst(std::move(own)).front()};
}

// The pointer does not own the model: the local list is gone on return, so the caller's own
// references must keep it alive. Null means that no modifier is active.
ModifierModel* BaseModifierStrategy::GetOptimalModifier(const Modifiers& modifiers) const {
    const Modifiers active = LongestFirst(GetActiveModifiers(modifiers));
    return active.empty() ? nullptr : active.front().get();
}

Ref<BaseModifierStrategy> ModifierStrategyFactory::CreateModifierStrategy(const std::string& type) {
    for (auto* plain : {ModifierType::ENERGY_CAPACITY, ModifierType::ENERGY_RESTORE, ModifierType::ORDERBOARD_RANDOM,
                        ModifierType::STORAGE_ADDITIONAL_CAPACITY})
        if (type == plain) return New<OfOneType>(type);
    if (type == ModifierType::ORDER_SET_RANDOM) return New<OrderSetRandomModifierStrategy>();
    if (type == ModifierType::QUEUE_FACTORY_CANCEL) return New<QueueFactoryCancelModifierStrategy>();
    // Both season names give a strategy whose type() is ModifierType::SEASON_TASK_POINTS, not the
    // name asked for; the task type alone tells them apart.
    if (type == "season_daily_task_points") return New<SeasonTaskPointsModifierStrategy>(SeasonTaskType::DAILY);
    if (type == "season_global_task_points") return New<SeasonTaskPointsModifierStrategy>(SeasonTaskType::GLOBAL);
    if (type == ModifierType::AVATAR_SPEED) return New<OfOneType>(type);
    throw std::invalid_argument("Create modifier strategy error. Type " + type + " isn't supported");
}
