/*
 * Declares the timers an object can run, the behaviors that drive them and the base of their
 * trigger commands. Timer classes differ in their type and in the command they create; behaviors
 * add reactions to ticks and to the end. CycleTimerBehavior signals once per cycle, provided that
 * its owner resets the flag between cycles.
 */
#pragma once
#include "app/base/Timers.h"
#include "net/commands/TriggerCommand.h"

class ObjectModel;

class ObjectTrigger : public TriggerCommand {
public:
    ObjectTrigger(ObjectModel* target, std::string type);
    ~ObjectTrigger() override;

protected:
    // The reference keeps the object alive as long as the command, whose handlers may still call
    // it.
    Ref<ObjectModel> target;
};

// The work, the production or the pause of an object.
class ObjectTimer : public BaseTimer {
public:
    explicit ObjectTimer(ITriggerable* target) : BaseTimer(target) { type = TimerType::TYPE_OBJECT; }
    Ref<AbstractCommand> GetTriggerCommand() override;

protected:
    ObjectModel* object() const;
};

class ObjectTimerBehavior : public TimerBehaviorOf<ObjectTimer> {
public:
    using TimerBehaviorOf::TimerBehaviorOf;
};

// Also tells when half of a cycle is over.
class CycleTimerBehavior : public ObjectTimerBehavior {
public:
    CycleTimerBehavior(ITriggerable* target, TimerController* timerController, int halfCycleTime)
        : ObjectTimerBehavior(target, timerController), halfCycleTime(halfCycleTime) {}
    // The comparison is strict: with halfCycleTime 30 the half is not reached at 30 seconds left,
    // but at 29.
    bool isHalfCycleReached() const { return timer->secondsLeft < halfCycleTime; }
    // Has to be called for each new cycle, or halfCycleSignal stays silent after its first call.
    void ResetIntermediateSignal() { _intermediateSignalCalled = false; }

    Signal<> halfCycleSignal;
    const int halfCycleTime;

protected:
    void AfterNew() override;

private:
    void OnTick();
    bool _intermediateSignalCalled = false;
};

class ObjectUpgradeTimer : public ObjectTimer {
public:
    // The base constructor has already set TYPE_OBJECT; this body runs after it and replaces the
    // type.
    explicit ObjectUpgradeTimer(ITriggerable* target) : ObjectTimer(target) { type = TimerType::TYPE_OBJECT_UPGRADE; }
    Ref<AbstractCommand> GetTriggerCommand() override;
};

using ObjectUpgradeTimerBehavior = TimerBehaviorOf<ObjectUpgradeTimer>;

class ObjectLifeTimeTimer : public ObjectTimer {
public:
    explicit ObjectLifeTimeTimer(ITriggerable* target) : ObjectTimer(target) { type = TimerType::TYPE_LIFE_TIME; }
    Ref<AbstractCommand> GetTriggerCommand() override;
};

// The server ends most limited lives by itself.
class ObjectLifeTimerBehavior : public TimerBehaviorOf<ObjectLifeTimeTimer> {
public:
    using TimerBehaviorOf::TimerBehaviorOf;
    void OnTrigger() override;
};
