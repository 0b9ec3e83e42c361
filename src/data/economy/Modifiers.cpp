/*
 * Builds typed modifiers from raw records. ModifierFactory picks a maker by the raw type string,
 * the maker's constructor copies the attributes it needs and converts percentages, and the factory
 * then fills in the fields that the kinds share. The two filters, IsForObject and IsAllowType,
 * decide later what a finished modifier applies to.
 */
#include "data/economy/Modifiers.h"
#include "data/raw/Modifiers.h"
#include "engine/core/Dictionary.h"
#include "engine/core/Failure.h"

EnergyCapacityModifierData::EnergyCapacityModifierData(const RawModifierDataAttributes& raw)
    : AbstractModifierData(ModifierType::ENERGY_CAPACITY), BonusCapacity(raw.bonus_capacity) {}

// Percent becomes a fraction: a raw 50 gives 0.5.
EnergyRestoreModifierData::EnergyRestoreModifierData(const RawModifierDataAttributes& raw)
    : AbstractModifierData(ModifierType::ENERGY_RESTORE), SpeedUp(static_cast<float>(raw.speed_up) * 0.01f) {}

OrderboardRandomModifierData::OrderboardRandomModifierData(const RawModifierDataAttributes& raw)
    : AbstractModifierData(ModifierType::ORDERBOARD_RANDOM),
      objectIds(raw.object_ids),
      probabilityBonus(static_cast<float>(raw.probability_bonus.value_or(0) / 100)) {}

OrderSetRandomModifierData::OrderSetRandomModifierData(const RawModifierDataAttributes& raw)
    : AbstractModifierData(ModifierType::ORDER_SET_RANDOM),
      objectIds(raw.object_ids),
      probabilityBonus(raw.probability_bonus.value_or(0) / 100) {}

QueueFactoryCharacterSlotModifierData::QueueFactoryCharacterSlotModifierData(const RawModifierDataAttributes& raw)
    : AbstractModifierData(ModifierType::QUEUE_FACTORY_CHARACTER_SLOT),
      objectIds(raw.object_ids),
      characterCountBonus(raw.character_count_bonus) {}

// An empty list means no restriction, so it matches any object id.
bool QueueFactoryCharacterSlotModifierData::IsForObject(int objectId) const {
    return objectIds.empty() || std::ranges::count(objectIds, objectId) > 0;
}

// The bonus is stored as a factor: a raw 25 gives 1.25, and a missing value gives 1, which changes
// nothing.
SeasonTaskPointsModifierData::SeasonTaskPointsModifierData(const RawModifierDataAttributes& raw)
    : AbstractModifierData(ModifierType::SEASON_TASK_POINTS),
      resourceId(raw.resource_id.value_or(0)),
      taskTypes(raw.task_types),
      bonusPercentage(1 + raw.bonus_percentage.value_or(0) * 0.01f) {}

// A missing list refuses any type while an empty one accepts any, so the two must not be merged
// when the data is read.
bool SeasonTaskPointsModifierData::IsAllowType(const std::string& type) const {
    return taskTypes && (taskTypes->empty() || std::ranges::count(*taskTypes, type) > 0);
}

StorageCapacityModifierData::StorageCapacityModifierData(const RawModifierDataAttributes& raw)
    : AbstractModifierData(ModifierType::STORAGE_ADDITIONAL_CAPACITY), BonusCapacity(raw.bonus_capacity) {}

// Gives the different constructors one common signature, so that plain function pointers fit in
// the table below.
template<class T>
static Ref<AbstractModifierData> NewKind(const RawModifierDataAttributes& raw) {
    return New<T>(raw);
}

Ref<AbstractModifierData> ModifierFactory::CreateObjectFromData(const RawModifierData& raw) {
    // Built on the first call and then reused. A new kind needs an entry here, or its records end
    // in the DataError below.
    static const Dictionary<std::string, Ref<AbstractModifierData> (*)(const RawModifierDataAttributes&)> kinds{
        {ModifierType::AVATAR_SPEED, NewKind<AvatarSpeedModifierData>},
        {ModifierType::ENERGY_CAPACITY, NewKind<EnergyCapacityModifierData>},
        {ModifierType::ENERGY_RESTORE, NewKind<EnergyRestoreModifierData>},
        {ModifierType::ORDERBOARD_RANDOM, NewKind<OrderboardRandomModifierData>},
        {ModifierType::ORDER_SET_RANDOM, NewKind<OrderSetRandomModifierData>},
        {ModifierType::QUEUE_FACTORY_CANCEL, NewKind<QueueFactoryCancelModifierData>},
        {ModifierType::QUEUE_FACTORY_CHARACTER_SLOT, NewKind<QueueFactoryCharacterSlotModifierData>},
        {ModifierType::SEASON_TASK_POINTS, NewKind<SeasonTaskPointsModifierData>},
        {ModifierType::STORAGE_ADDITIONAL_CAPACITY, NewKind<StorageCapacityModifierData>},
    };
    auto* make = kinds.Find(raw.type);
    if (!make) throw DataError("Create modifier data error. Type " + raw.type + " is not supported");
    // Missing attributes are replaced by default ones. They are a temporary that dies after this
    // statement, so constructors have to copy what they keep.
    auto modifier = (*make)(raw.attributes.value_or(RawModifierDataAttributes()));
    modifier->id = raw.id;
    modifier->effectMode = raw.effect_mode;
    // Without attributes the modifier counts as visible.
    modifier->hidden = raw.attributes && raw.attributes->hidden == 1;
    return modifier;
}
