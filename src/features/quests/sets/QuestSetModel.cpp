/*
 * Sends the command that takes a quest's reward, unless one is already being processed, and
 * supplies the sort key and the notification text.
 */
#include "features/quests/sets/QuestSetModel.h"
#include "app/base/Translator.h"
#include "data/quests/Quests.h"
#include "features/quests/QuestCommands.h"
#include "features/quests/conditions/QuestConditionModel.h"

int QuestSetModel::difficulty() const { return staticModel->difficulty; }
void QuestSetModel::HandlePanelItemClick() {
    if (!isProcessing()) userData->SendCommand(New<QuestSetGetRewardCommand>(this));
}
std::string QuestSetModel::GetNotificationText() const { return Translate("ui_notification_quest_set_task_complete"); }
