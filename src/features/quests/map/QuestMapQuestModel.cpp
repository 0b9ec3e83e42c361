/*
 * Raises completeConditionSignal when a map quest's conditions are updated to completed or met in
 * play.
 */
#include "features/quests/map/QuestMapQuestModel.h"
#include "app/base/Translator.h"

void QuestMapQuestModel::UpdateConditions(const RawUserQuestConditions& conditions) {
    HomeQuestModel::UpdateConditions(conditions);
    if (isCompleted()) completeConditionSignal.Invoke();
}
void QuestMapQuestModel::OnCompleteCondition() {
    if (!isActive() || hidden()) return;
    // With notifications off the message is dropped, but the signal still goes out.
    if (notificationsEnabled()) ShowQuestNotification(Translate("ui_notification_quest_progress"));
    completeConditionSignal.Invoke();
}
