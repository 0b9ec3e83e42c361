#pragma once
#include "app/base/Timers.h"
#include "data/economy/Cost.h"
#include "net/Command.h"

class MergeMiniGameModel;
class MergeMiniGameOrderController;
class MergeMiniGameOrderModel;

// Each command of the game carries the whole field, as it is when the command is made.
class MergeFieldCommand : public BaseCommand {
public:
    MergeFieldCommand(MergeMiniGameModel* objectModel, std::string name);

protected:
    void OnHandleComplete() override;
    void ProcessErrorResponse() override;

    const Ref<MergeMiniGameModel> objectModel;
};

class MergeMiniGameSaveStateCommand : public MergeFieldCommand {
public:
    explicit MergeMiniGameSaveStateCommand(MergeMiniGameModel* objectModel);

protected:
    void OnUpdateObjects(const UserObjects& objects) override;
};

class MergeMiniGameSkipDeckCooldownCommand : public MergeFieldCommand {
public:
    explicit MergeMiniGameSkipDeckCooldownCommand(MergeMiniGameModel* objectModel);
};

class MergeTriggerCommand : public MergeFieldCommand {
public:
    using MergeFieldCommand::MergeFieldCommand;
};

// What the last order of a cycle brings is credited once it has been shown.
class MergeMiniGameCompleteOrderCommand : public MergeFieldCommand {
public:
    MergeMiniGameCompleteOrderCommand(MergeMiniGameOrderController* orderController, MergeMiniGameModel* objectModel,
                                      MergeMiniGameOrderModel* order);

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override;
    void OnHandleComplete() override;
    void ProcessErrorResponse() override;

private:
    const Ref<MergeMiniGameOrderController> orderController;
    const Ref<MergeMiniGameOrderModel> order;
    std::vector<Cost> rewards;
};

// The two pauses of the game. At their end only the server is told: the object doesn't wait for it.
class MergeTimerBehavior : public TimerBehavior {
public:
    using TimerBehavior::TimerBehavior;
    void OnTrigger() override;
};

class MergeMiniGameDeckTimerBehavior : public MergeTimerBehavior {
public:
    using MergeTimerBehavior::MergeTimerBehavior;

protected:
    Ref<BaseTimer> CreateTimer(ITriggerable* target) override;
};

class MergeMiniGameOrdersTimeBehavior : public MergeTimerBehavior {
public:
    using MergeTimerBehavior::MergeTimerBehavior;

protected:
    Ref<BaseTimer> CreateTimer(ITriggerable* target) override;
};
