/*
 * Turns the actions on quest sets into server commands and window models. An action's AfterExecute
 * builds a command that carries the set's instance id and hands it to Send; what the reply
 * triggers is left to the command. Plain sets and sets in rounds share the command classes and
 * differ mostly in the command name.
 */
#include "features/quests/sets/QuestSetActions.h"
#include "features/quests/sets/QuestSetObjectModel.h"
#include "net/CommandTypes.h"
#include "net/commands/WindowCollectLootCommand.h"
#include "services/analytics/AnalyticsHandler.h"
#include "world/windows/ObjectWindowModels.h"

namespace {
// The base decides how a reply is handled, while this layer adds the id and holds a Ref to the
// set, which keeps it alive for as long as the command exists.
template<class Base>
class SetCommand : public Base {
public:
    SetCommand(const char* name, ObjectModel* set) : Base(name, {{"user_object_id", set->instanceId()}}), set(set) {}

protected:
    const Ref<ObjectModel> set;
};

using QuestSetCommand = SetCommand<BaseCommand>;
using QuestSetGetBonusCommand = SetCommand<WindowCollectLootCommand>;

// Its reply brings the set before its quests.
class QuestSetStartCommand : public QuestSetCommand {
public:
    using QuestSetCommand::QuestSetCommand;

protected:
    // Quests are linked here, after the whole reply is handled, because they aren't there yet when
    // the set itself is updated.
    void OnHandleComplete() override { set->InitQuests(); }
};

class PhaseQuestSetGetRewardCommand : public SetCommand<WindowCollectLootCommand> {
public:
    PhaseQuestSetGetRewardCommand(ObjectModel* set, int index)
        : SetCommand(CommonCommandTypes::PHASE_QUEST_SET_GET_REWARD, set) {
        // Added to the payload that already holds the set's id; 0 stands for the first milestone.
        payload["index"] = index;
    }
};

class QuestSetWindowModel : public ObjectWindowModel {
public:
    explicit QuestSetWindowModel(ObjectModel* set) : ObjectWindowModel(set, "quest_set") {}
};

class PhaseQuestSetWindowModel : public ObjectWindowModel {
public:
    // The name must match the one PhaseQuestSetWindow is registered under.
    explicit PhaseQuestSetWindowModel(ObjectModel* set) : ObjectWindowModel(set, "phase_quest_set") {}
};
}  // namespace

Ref<WindowBaseModel> QuestSetShowWindowAction::CreateWindowParameters() {
    return New<QuestSetWindowModel>(target.get());
}
void QuestSetStartAction::AfterExecute() {
    Send(New<QuestSetStartCommand>(CommonCommandTypes::QUEST_SET_START, target.get()));
}
void QuestSetFinishAction::AfterExecute() {
    Send(New<QuestSetCommand>(CommonCommandTypes::QUEST_SET_FINISH, target.get()));
}

void QuestSetGetBonusAction::AfterExecute() {
    Send(New<QuestSetGetBonusCommand>(CommonCommandTypes::QUEST_SET_GET_BONUS, target.get()));
}

BaseTimer* QuestSetSkipAction::wait() const { return As<BaseQuestSetObjectModel>(target)->GetTimer(); }
// Worked out anew on each call, so the price follows the timer.
int QuestSetSkipAction::confirmAmount() const { return As<BaseQuestSetObjectModel>(target)->skipAmount(); }
void QuestSetSkipAction::AfterExecute() { SendSkip(CommonCommandTypes::QUEST_SET_SKIP); }

void QuestSetSkipAction::SendSkip(const char* commandName) {
    Send(New<QuestSetCommand>(commandName, target.get()));
    // Reports the price as it stands just after sending.
    Analytics().SkipCooldown(target->libraryId(), confirmAmount());
}

Ref<WindowBaseModel> ShowPhaseQuestSetWindowAction::CreateWindowParameters() {
    return New<PhaseQuestSetWindowModel>(target.get());
}
void PhaseQuestSetGetRewardAction::AfterExecute() { Send(New<PhaseQuestSetGetRewardCommand>(target.get(), index)); }

void PhaseQuestSetStartAction::AfterExecute() {
    Send(New<QuestSetStartCommand>(CommonCommandTypes::PHASE_QUEST_SET_START, target.get()));
}

void PhaseQuestSetFinishAction::AfterExecute() {
    Send(New<QuestSetCommand>(CommonCommandTypes::PHASE_QUEST_SET_FINISH, target.get()));
}

void PhaseQuestSetSkipAction::AfterExecute() {
    SendSkip(CommonCommandTypes::PHASE_QUEST_SET_SKIP);
    // The open window listens to this signal and lets a commentator speak.
    As<BaseQuestSetObjectModel>(target)->messageSignal.Invoke(QuestSetAction::ACTION_COOLDOWN_SPEED_UP);
}
