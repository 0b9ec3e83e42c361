#pragma once
#include <functional>
#include "net/CommandTypes.h"
#include "net/commands/WindowCollectLootCommand.h"

class ConditionOpenObjectWindowModel;
class ConditionQuestChooseOptionModel;
class ConditionResourceGiveModel;
class DailyTaskModel;
class QuestConditionModel;
class QuestModel;
class QuestWaveSetQuestModel;
struct DialogData;

// Reports something that the player did, or that a time is up. What follows from it comes with the reply.
class QuestReport : public BaseCommand {
public:
    using BaseCommand::BaseCommand;
};

class QuestTakeCommand : public QuestReport {
public:
    explicit QuestTakeCommand(int questId) : QuestReport(CommonCommandTypes::QUEST_TAKE, {{"quest_id", questId}}) {
        once = true;
    }
};
class DeveloperQuestSkipCommand : public QuestReport {
public:
    explicit DeveloperQuestSkipCommand(int questId)
        : QuestReport(CommonCommandTypes::DEVELOPER_QUEST_SKIP, {{"quest_id", questId}}) {}
};
class ConditionTimeWaitTriggerCommand : public QuestReport {
public:
    ConditionTimeWaitTriggerCommand() : QuestReport(CommonCommandTypes::TRIGGER_TIME_WAIT_QUEST) {}
};
class DailyTaskTrigger : public QuestReport {
public:
    DailyTaskTrigger() : QuestReport(CommonCommandTypes::DAILY_TASK_TRIGGER) {}
};
class CustomizationWindowCloseCommand : public QuestReport {
public:
    CustomizationWindowCloseCommand() : QuestReport(CommonCommandTypes::CLOSE_CUSTOMIZATION_WINDOW) {}
};
class EpisodesWindowShowCommand : public QuestReport {
public:
    EpisodesWindowShowCommand() : QuestReport(CommonCommandTypes::SHOW_EPISODES) {}
};
class GetFullscreenCommand : public QuestReport {
public:
    explicit GetFullscreenCommand(bool maximize)
        : QuestReport(CommonCommandTypes::GET_FULLSCREEN, {{"maximize", maximize}}) {}
};
class SeasonShowWindowCommand : public QuestReport {
public:
    SeasonShowWindowCommand() : QuestReport(CommonCommandTypes::SEASON_SHOW_WINDOW, {{"", ""}}) {}
};
class AchievementWindowShowCommand : public QuestReport {
public:
    explicit AchievementWindowShowCommand(const std::string& category)
        : QuestReport(CommonCommandTypes::GET_SHOW_ACHIEVEMENT, {{"category", category}}) {}
};
class HiddenButtonShownCommand : public QuestReport {
public:
    HiddenButtonShownCommand() : QuestReport(CommonCommandTypes::HIDDEN_BUTTON_SHOWN, {{"mode", 1}}) {}
};
class WareShowCommand : public QuestReport {
public:
    explicit WareShowCommand(int wareId) : QuestReport(CommonCommandTypes::SHOW_WARE, {{"ware_id", wareId}}) {}
};
class QuestStoryRecordViewCommand : public QuestReport {
public:
    explicit QuestStoryRecordViewCommand(int recordId)
        : QuestReport(CommonCommandTypes::QUEST_STORY_RECORD_VIEW, {{"quest_story_record_id", recordId}}) {}
};
class DialogViewCommand : public QuestReport {
public:
    explicit DialogViewCommand(const DialogData* dialog);
};
class ResourceGiveCommand : public QuestReport {
public:
    explicit ResourceGiveCommand(ConditionResourceGiveModel* condition);
};

// What an expired quest leaves to the player comes to the inbox.
class QuestTriggerCommand : public QuestReport {
public:
    explicit QuestTriggerCommand(int questId) : QuestReport(CommonCommandTypes::TRIGGER_QUEST, {{"id", questId}}) {}

protected:
    void ProcessUpdate(ServerResponse& response) override;
};

// Buys what is left of a condition.
class QuestConditionSkipCommand : public BaseCommand {
public:
    explicit QuestConditionSkipCommand(QuestConditionModel* condition);
};

class OpenObjectWindowCommand : public BaseCommand {
public:
    OpenObjectWindowCommand(ConditionOpenObjectWindowModel* condition, int objectId);
    ~OpenObjectWindowCommand() override;

protected:
    void OnHandleComplete() override;

private:
    const Ref<ConditionOpenObjectWindowModel> condition;
};

// Claims a quest's reward. That of a hidden quest is credited without a word.
class QuestGetRewardCommand : public WindowCollectLootCommand {
public:
    explicit QuestGetRewardCommand(QuestModel* quest);
    ~QuestGetRewardCommand() override;

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override;
    void OnHandleComplete() override;

    const Ref<QuestModel> quest;
};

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
    explicit QuestWaveSetGetQuestRewardCommand(QuestWaveSetQuestModel* quest);

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override;
};

class QuestSetGetRewardCommand : public DropLootCommand {
public:
    explicit QuestSetGetRewardCommand(QuestModel* quest);
};

class QuestChooseOptionCommand : public DropLootCommand {
public:
    QuestChooseOptionCommand(ConditionQuestChooseOptionModel* condition, int optionIndex,
                             std::function<void()> onComplete);

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override;
    void OnHandleComplete() override {
        if (onComplete) onComplete();
    }

private:
    const std::function<void()> onComplete;
};

class DailyTaskGetDayRewardCommand : public BaseCommand {
public:
    explicit DailyTaskGetDayRewardCommand(DailyTaskModel* model);
    ~DailyTaskGetDayRewardCommand() override;

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override;

private:
    const Ref<DailyTaskModel> model;
};
