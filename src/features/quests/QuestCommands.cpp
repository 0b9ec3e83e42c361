/*
 * Fills quest commands from their models and decides what happens to the reply. Constructors turn
 * a model into the parameters that are sent, and several also register the model through Use. When
 * the reply comes, the UpdateResources overrides choose how costs and gains reach the player:
 * through a loot window, directly, or by way of the quest's model. OnHandleComplete then tells the
 * quest or the condition handler that the command is done.
 */
#include "features/quests/QuestCommands.h"
#include "app/base/IUserData.h"
#include "data/raw/Dialogs.h"
#include "features/economy/costs/CostModel.h"
#include "features/quests/DailyTaskModel.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/conditions/InteractionConditions.h"
#include "features/quests/conditions/ResourceConditions.h"
#include "features/quests/conditions/ShowObjectConditionHandler.h"
#include "features/quests/conditions/StateConditions.h"
#include "features/quests/wavesets/QuestWaveSetQuestModel.h"
#include "net/AppliedCostData.h"
#include "net/ServerResponse.h"

// A dialog is named by its quest and the event that starts it, not by an id of its own.
DialogViewCommand::DialogViewCommand(const DialogData* dialog)
    : BaseCommand(CommonCommandTypes::DIALOG_VIEW, {{"quest_id", dialog->questId()}, {"event", dialog->on_event}}) {}

ResourceGiveCommand::ResourceGiveCommand(ConditionResourceGiveModel* condition)
    : BaseCommand(CommonCommandTypes::RESOURCE_GIVE, {{"resource_id", condition->resourceCost()->resourceId()},
                                                      {"amount", condition->capacity()},
                                                      {"condition_id", condition->id()}}) {
    Use(condition);
    // The same capacity as in the "amount" parameter; the two must stay equal, or the client would
    // count something other than what it sent.
    Use(condition->resourceCost()->resource.get(), condition->capacity());
}

QuestConditionSkipCommand::QuestConditionSkipCommand(QuestConditionModel* condition)
    : BaseCommand(CommonCommandTypes::QUEST_SKIP_CONDITION,
                  {{"quest_id", condition->questId()}, {"condition_id", condition->id()}}) {
    Use(condition);
}

OpenObjectWindowCommand::OpenObjectWindowCommand(ConditionOpenObjectWindowModel* condition, int objectId)
    : BaseCommand(CommonCommandTypes::OPEN_OBJECT_WINDOW, {{"object_id", objectId}}), condition(condition) {
    Use(condition);
}
// Defined here rather than in the header, where the condition's class is only declared and the Ref
// couldn't release it.
OpenObjectWindowCommand::~OpenObjectWindowCommand() = default;
void OpenObjectWindowCommand::OnHandleComplete() {
    // The condition stays registered until the command completes, not just until it is sent.
    userData->questsHandler()->showObjectConditionHandler()->UnRegister(condition);
}

QuestGetRewardCommand::QuestGetRewardCommand(QuestModel* quest)
    : WindowCollectLootCommand(CommonCommandTypes::QUEST_GET_REWARD, {{"quest_id", quest->instanceId()}}),
      quest(quest) {}
QuestGetRewardCommand::~QuestGetRewardCommand() = default;
void QuestGetRewardCommand::UpdateResources(AppliedCostData* appliedCosts) {
    // Skips the window's handling in favour of the plain one when the quest wants no reward
    // window.
    quest->NeedToShowRewardWindow() ? WindowCollectLootCommand::UpdateResources(appliedCosts)
                                    : BaseCommand::UpdateResources(appliedCosts);
}
void QuestGetRewardCommand::OnHandleComplete() { quest->OnGetRewardHandleComplete(); }

QuestWaveSetGetQuestRewardCommand::QuestWaveSetGetQuestRewardCommand(QuestWaveSetQuestModel* quest)
    : QuestGetRewardCommand(quest) {}
void QuestWaveSetGetQuestRewardCommand::UpdateResources(AppliedCostData* appliedCosts) {
    // The cast holds because the constructor accepts only this kind of quest. No base version is
    // called, so the quest receives the costs and gains untouched and has to apply them itself.
    static_cast<QuestWaveSetQuestModel*>(quest.get())->SetPendingReward(appliedCosts);
}

QuestSetGetRewardCommand::QuestSetGetRewardCommand(QuestModel* quest)
    : DropLootCommand(CommonCommandTypes::QUEST_GET_REWARD, {{"quest_id", quest->instanceId()}}) {
    Use(quest);
}

QuestChooseOptionCommand::QuestChooseOptionCommand(ConditionQuestChooseOptionModel* condition, int optionIndex,
                                                   std::function<void()> onComplete)
    : DropLootCommand(CommonCommandTypes::QUEST_CHOOSE_OPTION,
                      {{"condition_id", condition->id()}, {"option_index", optionIndex}}),
      onComplete(std::move(onComplete)) {
    Use(condition);
}
void QuestChooseOptionCommand::UpdateResources(AppliedCostData* appliedCosts) {
    // What was paid is settled first. The gains are merged and shown as a drop, and with none of
    // them no loot is processed.
    userData->UpdateResourceCosts(appliedCosts->negativeCosts);
    if (auto gains = appliedCosts->MergePositiveCosts(); !gains.empty()) userData->ProcessDropWindowLoot(gains, "");
}

DailyTaskGetDayRewardCommand::DailyTaskGetDayRewardCommand(DailyTaskModel* model)
    : BaseCommand(CommonCommandTypes::DAILY_TASK_GET_DAY_REWARD), model(model) {
    once = true;
}
DailyTaskGetDayRewardCommand::~DailyTaskGetDayRewardCommand() = default;
void DailyTaskGetDayRewardCommand::UpdateResources(AppliedCostData* appliedCosts) {
    userData->UpdateResourceCosts(appliedCosts->negativeCosts);
    // The part under this name is split off before the rest is merged, so the model receives the
    // day's gains and the bonus separately.
    auto bonus = appliedCosts->SplitPositiveCosts("daily_task_rewards");
    model->OnGetReward(appliedCosts->MergePositiveCosts(), bonus);
}

void ExpiryCommand::ProcessUpdate(ServerResponse& response) {
    // The ordinary update runs first, then the inbox takes its resources from the same response.
    BaseCommand::ProcessUpdate(response);
    userData->UpdateInboxResources(response.inbox_resources);
}
