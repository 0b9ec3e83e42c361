/*
 * Builds the command each character timer sends when it triggers: both carry the target's instance
 * id, and the character timer adds its type, while fake work has a command of its own.
 */
#include "world/characters/work/CharacterTimers.h"
#include "net/CommandTypes.h"
#include "net/commands/TriggerCommand.h"

namespace {
class FakeWorkTriggerCommand : public BaseCommand {
public:
    explicit FakeWorkTriggerCommand(int id)
        : BaseCommand(CommonCommandTypes::FAKE_WORK_TRIGGER, {{"user_object_id", id}}) {}
};
}  // namespace

Ref<AbstractCommand> CharacterTimer::GetTriggerCommand() {
    return New<TriggerCommand>(CommonCommandTypes::CHARACTER_TRIGGER, target->instanceId(), type);
}
Ref<AbstractCommand> FakeWorkTimer::GetTriggerCommand() { return New<FakeWorkTriggerCommand>(target->instanceId()); }
