/*
 * Describes the windows of farms, factories and generators by joining a target object with the
 * name of its window type. Constructors accept only the fitting kind of object where the window
 * depends on it.
 */
#pragma once
#include "features/production/queues/QueueFactoryObjectModel.h"
#include "world/windows/ObjectWindowModels.h"

class FarmWindowModel : public WindowModelWithPlans {
public:
    explicit FarmWindowModel(FarmModel* target) : WindowModelWithPlans(target, "farm") {}
};

// Whom to point out among the workers: kinds of characters, and single ones.
class CharacterWindowModel : public WindowModelWithPlans {
public:
    using WindowModelWithPlans::WindowModelWithPlans;
    // Both start empty, which points nobody out. QueueFactoryWindow reads them each time it draws
    // its content.
    std::vector<int> charactersLibIds, charactersIds;
};

class FactoryWindowModel : public CharacterWindowModel {
public:
    explicit FactoryWindowModel(FactoryModel* target) : CharacterWindowModel(target, "factory") {}
};

class QueueFactoryWindowModel : public CharacterWindowModel {
public:
    explicit QueueFactoryWindowModel(QueueFactoryObjectModel* target) : CharacterWindowModel(target, "queue_farm") {}
    // Replaces the "queue_farm" given by the constructor, so one model class can serve more than
    // one window. Call it before the window is opened.
    void SetWindowType(const std::string& value) { type = value; }
    // Good for one showing: QueueFarmWindow sets it back to false when it leaves the stage.
    bool showBuySlotHelper = false;  // a hand points at the first locked slot
};

class GeneratorRechargeWindowModel : public UpgradableObjectWindowModel {
public:
    explicit GeneratorRechargeWindowModel(ObjectModel* target)
        : UpgradableObjectWindowModel(target, "generator_recharge") {}
};
