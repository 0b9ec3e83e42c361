/*
 * Gives each kind of object timer the command it sends when it runs out, and adds what the timer
 * behaviors do on a tick and at the end. A plain object timer sends its own type, an upgrade timer
 * a trigger that also finishes the build on the object, and a lifetime timer just the object's id.
 */
#include "world/entities/ObjectTimers.h"
#include "app/base/IUserData.h"
#include "net/AppliedCostData.h"
#include "net/CommandTypes.h"
#include "world/entities/ObjectModel.h"

ObjectTrigger::ObjectTrigger(ObjectModel* target, std::string type)
    : TriggerCommand("trigger", target->instanceId(), std::move(type)), target(target) {}
ObjectTrigger::~ObjectTrigger() = default;

namespace {
class ObjectUpgradeTrigger : public ObjectTrigger {
public:
    explicit ObjectUpgradeTrigger(ObjectModel* target) : ObjectTrigger(target, TimerType::TYPE_OBJECT_UPGRADE) {}

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override {
        // Gains are dropped as loot in the location, while expenses are booked directly.
        userData->ProcessDropLocationLoot(appliedCosts->positiveCosts, "world-center", true, {});
        userData->UpdateResourceCosts(appliedCosts->negativeCosts);
    }
    void OnHandleComplete() override { target->AfterBuildCommandUpdate(); }
};

class ObjectLifeTimeTrigger : public BaseCommand {
public:
    explicit ObjectLifeTimeTrigger(int id) : BaseCommand(CommonCommandTypes::OBJECT_TRIGGER_LIFE_TIME, {{"id", id}}) {}
};
}  // namespace

// The cast is unchecked, so these timers may only be made for an ObjectModel, although their
// constructors take any ITriggerable.
ObjectModel* ObjectTimer::object() const { return static_cast<ObjectModel*>(target); }
Ref<AbstractCommand> ObjectTimer::GetTriggerCommand() { return New<ObjectTrigger>(object(), type); }
Ref<AbstractCommand> ObjectUpgradeTimer::GetTriggerCommand() { return New<ObjectUpgradeTrigger>(object()); }
Ref<AbstractCommand> ObjectLifeTimeTimer::GetTriggerCommand() {
    return New<ObjectLifeTimeTrigger>(object()->instanceId());
}

void CycleTimerBehavior::AfterNew() {
    ObjectTimerBehavior::AfterNew();
    timer->tickSignal.Add(this, &CycleTimerBehavior::OnTick);
}

void CycleTimerBehavior::OnTick() {
    // The order of the two tests matters: the flag is set only once the half is reached, and from
    // then on later ticks stay silent.
    if (!isHalfCycleReached() || std::exchange(_intermediateSignalCalled, true)) return;
    halfCycleSignal.Invoke();
}

void ObjectLifeTimerBehavior::OnTrigger() {
    // Asked before the target is triggered, so the answer belongs to the state in which its life
    // ran out.
    const bool tellsServer = static_cast<ObjectModel*>(target)->needLifeTimeTrigger();
    timerController->TriggerTarget(target);
    if (tellsServer && timerController) timerController->SendTrigger(timer);
}
