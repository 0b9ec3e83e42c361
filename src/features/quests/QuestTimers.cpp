/*
 * Makes the three kinds of quest timer, which differ in their type and in the command their
 * trigger creates.
 */
#include "features/quests/QuestTimers.h"
#include "features/quests/QuestCommands.h"

Ref<BaseTimer> QuestLifeTimerBehavior::CreateTimer(ITriggerable* target) {
    return New<QuestTimer>(target, TimerType::TYPE_QUEST, [](ITriggerable* quest) -> Ref<AbstractCommand> {
        // The id is read from the target when the trigger runs, not when the timer is made.
        return New<QuestTriggerCommand>(quest->instanceId());
    });
}
Ref<BaseTimer> ConditionTimerBehavior::CreateTimer(ITriggerable* target) {
    // No captures, or it wouldn't convert to the plain function pointer that QuestTimer takes.
    return New<QuestTimer>(target, TimerType::TYPE_CONDITION, [](ITriggerable*) -> Ref<AbstractCommand> {
        return New<ConditionTimeWaitTriggerCommand>();
    });
}
Ref<BaseTimer> DailyTaskTimerBehavior::CreateTimer(ITriggerable* target) {
    return New<QuestTimer>(target, TimerType::TYPE_DAILY_TASK,
                           [](ITriggerable*) -> Ref<AbstractCommand> { return New<DailyTaskTrigger>(); });
}
