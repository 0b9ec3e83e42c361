/*
 * Declares one timer class for quests and three behaviors that create it. The behaviors choose a
 * type and a trigger function, so a new kind of countdown needs another behavior but no new timer
 * class.
 */
#pragma once
#include "app/base/Timers.h"

// A countdown of quests. When it is over the server hears a command of its own.
class QuestTimer : public BaseTimer {
public:
    using Trigger = Ref<AbstractCommand> (*)(ITriggerable* target);
    QuestTimer(ITriggerable* target, const char* timerType, Trigger trigger) : BaseTimer(target), trigger(trigger) {
        type = timerType;
    }
    // The trigger keeps no state of its own, so the target is handed to it with the call.
    Ref<AbstractCommand> GetTriggerCommand() override { return trigger(target); }

private:
    const Trigger trigger;
};

class QuestLifeTimerBehavior : public TimerBehavior {
public:
    using TimerBehavior::TimerBehavior;

protected:
    Ref<BaseTimer> CreateTimer(ITriggerable* target) override;
};

class ConditionTimerBehavior : public TimerBehavior {
public:
    using TimerBehavior::TimerBehavior;

protected:
    Ref<BaseTimer> CreateTimer(ITriggerable* target) override;
};

class DailyTaskTimerBehavior : public TimerBehavior {
public:
    using TimerBehavior::TimerBehavior;

protected:
    Ref<BaseTimer> CreateTimer(ITriggerable* target) override;
};
