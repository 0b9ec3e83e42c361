#pragma once
#include "app/base/Timers.h"

// How long a character stays as it is: hired, or following the player.
class CharacterTimer : public BaseTimer {
public:
    explicit CharacterTimer(ITriggerable* target) : BaseTimer(target) { type = TimerType::TYPE_CHARACTER; }
    Ref<AbstractCommand> GetTriggerCommand() override;
};

class CharacterTimerBehavior : public TimerBehaviorOf<CharacterTimer> {
public:
    using TimerBehaviorOf::TimerBehaviorOf;
};

// A character's work for a quest.
class FakeWorkTimer : public BaseTimer {
public:
    explicit FakeWorkTimer(ITriggerable* target) : BaseTimer(target) { type = TimerType::TYPE_FAKE_WORK; }
    Ref<AbstractCommand> GetTriggerCommand() override;
};

// Its object is not told.
class FakeWorkTimerBehavior : public TimerBehaviorOf<FakeWorkTimer> {
public:
    using TimerBehaviorOf::TimerBehaviorOf;
    void OnTrigger() override {
        if (timerController) timerController->SendTrigger(timer);
    }
};
