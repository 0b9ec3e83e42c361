/*
 * Describes the bonuses a player can hold, one class for each kind of effect. ModifierFactory
 * reads a raw record and returns the matching AbstractModifierData, whose constructor has already
 * converted the attributes of its kind. CreateModifierModel then combines that shared definition
 * with one player's raw data into a model. The kind-specific values are mostly const, while the
 * common fields are set by the factory after construction.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "engine/core/Object.h"

class IUserData;
class ModifierModel;
struct RawModifierData;
struct RawModifierDataAttributes;
struct RawUserModifierData;

struct ModifierType {
    // These are the strings that raw records carry in their type. They are plain char pointers, so
    // compare them through std::string; == between two pointers would compare addresses.
    static constexpr auto ENERGY_CAPACITY = "energy_capacity", ENERGY_RESTORE = "energy_restore",
                          QUEUE_FACTORY_CANCEL = "queue_factory_cancel",
                          QUEUE_FACTORY_CHARACTER_SLOT = "queue_factory_character_slot",
                          EXPLORING_PROBABILITY = "exploring_probability", ORDERBOARD_RANDOM = "orderboard_random",
                          AVATAR_SPEED = "avatar_speed", ORDER_SET_RANDOM = "order_set_random",
                          SEASON_TASK_POINTS = "season_task_points",
                          STORAGE_ADDITIONAL_CAPACITY = "storage_additional_capacity";
};
struct ModifierEffectMode {
    static constexpr auto INCLUDE = "include", EXCLUDE = "exclude";
};
// The task types that SeasonTaskPointsModifierData is asked about; they are matched as exact
// strings against its list.
struct SeasonTaskType {
    static constexpr auto DAILY = "daily", GLOBAL = "global";
};

// A bonus that the player holds for a while.
class AbstractModifierData : public Object {
public:
    const std::string& type() const { return _type; }
    // ModifierModel.cpp has them all.
    virtual Ref<ModifierModel> CreateModifierModel(const RawUserModifierData& data, IUserData* userData) = 0;

    // The constructors leave this and the next two fields at their defaults;
    // ModifierFactory::CreateObjectFromData fills them in, so an object made directly lacks them.
    int id = 0;
    std::string effectMode;
    bool hidden = false;

protected:
    // Protected, so that a subclass has to name its kind; the string must equal its key in the
    // factory's table.
    explicit AbstractModifierData(const char* type) : _type(type) {}

private:
    std::string _type;
};

class AvatarSpeedModifierData : public AbstractModifierData {
public:
    explicit AvatarSpeedModifierData(const RawModifierDataAttributes&)
        : AbstractModifierData(ModifierType::AVATAR_SPEED) {}
    Ref<ModifierModel> CreateModifierModel(const RawUserModifierData& data, IUserData* userData) override;
    int SpeedMode = 0;
};

class EnergyCapacityModifierData : public AbstractModifierData {
public:
    explicit EnergyCapacityModifierData(const RawModifierDataAttributes& raw);
    Ref<ModifierModel> CreateModifierModel(const RawUserModifierData& data, IUserData* userData) override;
    const int BonusCapacity;
};

class EnergyRestoreModifierData : public AbstractModifierData {
public:
    explicit EnergyRestoreModifierData(const RawModifierDataAttributes& raw);
    Ref<ModifierModel> CreateModifierModel(const RawUserModifierData& data, IUserData* userData) override;
    // A fraction, not a percentage: 0.5 stands for a raw 50.
    const float SpeedUp;
};

class OrderboardRandomModifierData : public AbstractModifierData {
public:
    explicit OrderboardRandomModifierData(const RawModifierDataAttributes& raw);
    Ref<ModifierModel> CreateModifierModel(const RawUserModifierData& data, IUserData* userData) override;
    const std::vector<int> objectIds;
    const float probabilityBonus;
};

class OrderSetRandomModifierData : public AbstractModifierData {
public:
    explicit OrderSetRandomModifierData(const RawModifierDataAttributes& raw);
    Ref<ModifierModel> CreateModifierModel(const RawUserModifierData& data, IUserData* userData) override;
    const std::vector<int> objectIds;
    const int probabilityBonus;
};

class QueueFactoryCancelModifierData : public AbstractModifierData {
public:
    explicit QueueFactoryCancelModifierData(const RawModifierDataAttributes&)
        : AbstractModifierData(ModifierType::QUEUE_FACTORY_CANCEL) {}
    Ref<ModifierModel> CreateModifierModel(const RawUserModifierData& data, IUserData* userData) override;
};

class QueueFactoryCharacterSlotModifierData : public AbstractModifierData {
public:
    explicit QueueFactoryCharacterSlotModifierData(const RawModifierDataAttributes& raw);
    Ref<ModifierModel> CreateModifierModel(const RawUserModifierData& data, IUserData* userData) override;
    // True for any id when objectIds is empty, otherwise for the listed ids.
    bool IsForObject(int objectId) const;
    const std::vector<int> objectIds;  // empty: every queue factory
    const int characterCountBonus;
};

class SeasonTaskPointsModifierData : public AbstractModifierData {
public:
    explicit SeasonTaskPointsModifierData(const RawModifierDataAttributes& raw);
    Ref<ModifierModel> CreateModifierModel(const RawUserModifierData& data, IUserData* userData) override;
    // Not the opposite of isDailyTaskModifier: with an empty list, or one naming both types, both
    // are true, and with no list both are false.
    bool isGlobalTaskModifier() const { return IsAllowType(SeasonTaskType::GLOBAL); }
    bool isDailyTaskModifier() const { return IsAllowType(SeasonTaskType::DAILY); }
    bool IsAllowType(const std::string& type) const;
    // A covered type gives the whole factor, such as 1.25 for a raw 25, and at least a neutral 1
    // when no bonus was set. 0 means that the type is not covered, so check for it before
    // multiplying points by the result.
    float GetBonusPercentage(const std::string& type) const { return IsAllowType(type) ? bonusPercentage : 0; }

    const int resourceId;
    const std::optional<std::vector<std::string>> taskTypes;  // none: no task at all; empty: every task
    // Holds 1 plus the bonus as a fraction, despite the name.
    const float bonusPercentage;
};

class StorageCapacityModifierData : public AbstractModifierData {
public:
    explicit StorageCapacityModifierData(const RawModifierDataAttributes& raw);
    Ref<ModifierModel> CreateModifierModel(const RawUserModifierData& data, IUserData* userData) override;
    const int BonusCapacity;
};

struct ModifierFactory {
    // Throws DataError for a type without a maker. The result is new on each call and belongs to
    // the caller's Ref.
    static Ref<AbstractModifierData> CreateObjectFromData(const RawModifierData& raw);
};
