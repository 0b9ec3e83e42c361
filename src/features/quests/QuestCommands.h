/*
 * Declares the commands that report quest actions to the server and claim what quests bring. The
 * simple ones are complete once constructed: a type and perhaps a parameter or two. Those that
 * must act on the reply hold a Ref to their model and override the hooks for resources or
 * completion. The reward commands differ mainly in the path their gains take, which they choose by
 * their base class and by overriding UpdateResources.
 */
#pragma once
#include <functional>
#include "net/CommandTypes.h"
#include "net/commands/WindowCollectLootCommand.h"

// Declarations are enough here, as the header only names these types in pointers and Refs. Code
// that needs their members belongs in the source file.
class ConditionOpenObjectWindowModel;
class ConditionQuestChooseOptionModel;
class ConditionResourceGiveModel;
class DailyTaskModel;
class QuestConditionModel;
class QuestModel;
class QuestWaveSetQuestModel;
struct DialogData;

class QuestTakeCommand : public BaseCommand {
public:
    explicit QuestTakeCommand(int questId) : BaseCommand(CommonCommandTypes::QUEST_TAKE, {{"quest_id", questId}}) {
        once = true;
    }
};
class DeveloperQuestSkipCommand : public BaseCommand {
public:
    explicit DeveloperQuestSkipCommand(int questId)
        : BaseCommand(CommonCommandTypes::DEVELOPER_QUEST_SKIP, {{"quest_id", questId}}) {}
};
// Carries no quest or condition id; the command type is all that is sent.
class ConditionTimeWaitTriggerCommand : public BaseCommand {
public:
    ConditionTimeWaitTriggerCommand() : BaseCommand(CommonCommandTypes::TRIGGER_TIME_WAIT_QUEST) {}
};
class CustomizationWindowCloseCommand : public BaseCommand {
public:
    CustomizationWindowCloseCommand() : BaseCommand(CommonCommandTypes::CLOSE_CUSTOMIZATION_WINDOW) {}
};
class EpisodesWindowShowCommand : public BaseCommand {
public:
    EpisodesWindowShowCommand() : BaseCommand(CommonCommandTypes::SHOW_EPISODES) {}
};
class GetFullscreenCommand : public BaseCommand {
public:
    explicit GetFullscreenCommand(bool maximize)
        : BaseCommand(CommonCommandTypes::GET_FULLSCREEN, {{"maximize", maximize}}) {}
};
class SeasonShowWindowCommand : public BaseCommand {
public:
    SeasonShowWindowCommand() : BaseCommand(CommonCommandTypes::SEASON_SHOW_WINDOW, {{"", ""}}) {}
};
class AchievementWindowShowCommand : public BaseCommand {
public:
    explicit AchievementWindowShowCommand(const std::string& category)
        : BaseCommand(CommonCommandTypes::GET_SHOW_ACHIEVEMENT, {{"category", category}}) {}
};
class HiddenButtonShownCommand : public BaseCommand {
public:
    HiddenButtonShownCommand() : BaseCommand(CommonCommandTypes::HIDDEN_BUTTON_SHOWN, {{"mode", 1}}) {}
};
class WareShowCommand : public BaseCommand {
public:
    explicit WareShowCommand(int wareId) : BaseCommand(CommonCommandTypes::SHOW_WARE, {{"ware_id", wareId}}) {}
};
class QuestStoryRecordViewCommand : public BaseCommand {
public:
    explicit QuestStoryRecordViewCommand(int recordId)
        : BaseCommand(CommonCommandTypes::QUEST_STORY_RECORD_VIEW, {{"quest_story_record_id", recordId}}) {
        once = true;
    }
};
// The dialog is read during construction only, and this class keeps no pointer to it.
class DialogViewCommand : public BaseCommand {
public:
    explicit DialogViewCommand(const DialogData* dialog);
};
class ResourceGiveCommand : public BaseCommand {
public:
    // The condition must have a resource cost, since the constructor reads the resource and its id
    // from it without a check.
    explicit ResourceGiveCommand(ConditionResourceGiveModel* condition);
};

// What an expired quest or day leaves to the player comes to the inbox.
class ExpiryCommand : public BaseCommand {
public:
    using BaseCommand::BaseCommand;

protected:
    // Shared by both triggers below, so each of them refreshes the inbox with its reply.
    void ProcessUpdate(ServerResponse& response) override;
};
// The quest goes under the key "id" here, not "quest_id" as in the other quest commands.
class QuestTriggerCommand : public ExpiryCommand {
public:
    explicit QuestTriggerCommand(int questId) : ExpiryCommand(CommonCommandTypes::TRIGGER_QUEST, {{"id", questId}}) {}
};
class DailyTaskTrigger : public ExpiryCommand {
public:
    DailyTaskTrigger() : ExpiryCommand(CommonCommandTypes::DAILY_TASK_TRIGGER) {}
};

// Buys what is left of a condition.
class QuestConditionSkipCommand : public BaseCommand {
public:
    explicit QuestConditionSkipCommand(QuestConditionModel* condition);
};

// Only the object's id is sent. The condition stays on the client, to be taken off the handler's
// list when the command completes.
class OpenObjectWindowCommand : public BaseCommand {
public:
    OpenObjectWindowCommand(ConditionOpenObjectWindowModel* condition, int objectId);
    ~OpenObjectWindowCommand() override;

protected:
    void OnHandleComplete() override;

private:
    // Keeps the condition alive until the reply, even if its quest is gone by then.
    const Ref<ConditionOpenObjectWindowModel> condition;
};

// Claims a quest's reward. That of a hidden quest is credited without a word.
class QuestGetRewardCommand : public WindowCollectLootCommand {
public:
    explicit QuestGetRewardCommand(QuestModel* quest);
    // Defaulted in the source file, where QuestModel is a complete type that the Ref can release.
    ~QuestGetRewardCommand() override;

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override;
    void OnHandleComplete() override;

    // Open to subclasses, because the wave set command hands its gains to this very quest.
    const Ref<QuestModel> quest;
};

// Goes straight to the window's handling and so passes over the NeedToShowRewardWindow check of
// its parent. The completion step is still inherited, so the quest is told as usual.
class CharacterCollectionQuestGetRewardCommand : public QuestGetRewardCommand {
public:
    using QuestGetRewardCommand::QuestGetRewardCommand;

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override {
        WindowCollectLootCommand::UpdateResources(appliedCosts);
    }
};

// The task's own list shows the gains first.
class QuestWaveSetGetQuestRewardCommand : public QuestGetRewardCommand {
public:
    // Takes the narrower quest type on purpose: UpdateResources casts the stored quest back to it
    // without a check.
    explicit QuestWaveSetGetQuestRewardCommand(QuestWaveSetQuestModel* quest);

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override;
};

// Sends the same command type and parameter as QuestGetRewardCommand but handles the gains as
// dropped loot. It isn't derived from that class, so OnGetRewardHandleComplete isn't called from
// here.
class QuestSetGetRewardCommand : public DropLootCommand {
public:
    explicit QuestSetGetRewardCommand(QuestModel* quest);
};

// Sends the chosen option by its index along with the condition's id. Costs and gains are applied
// by its own UpdateResources, and the caller's callback runs at completion.
class QuestChooseOptionCommand : public DropLootCommand {
public:
    QuestChooseOptionCommand(ConditionQuestChooseOptionModel* condition, int optionIndex,
                             std::function<void()> onComplete);

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override;
    void OnHandleComplete() override {
        // The callback may be left empty; calling an empty std::function would throw.
        if (onComplete) onComplete();
    }

private:
    const std::function<void()> onComplete;
};

// Names no task or day in its parameters. The model is kept for the reply, as it receives the
// gains and the bonus through OnGetReward instead of a loot window opened here.
class DailyTaskGetDayRewardCommand : public BaseCommand {
public:
    explicit DailyTaskGetDayRewardCommand(DailyTaskModel* model);
    ~DailyTaskGetDayRewardCommand() override;

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override;

private:
    const Ref<DailyTaskModel> model;
};
