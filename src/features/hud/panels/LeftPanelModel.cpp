/*
 * Works out which marks the task button and the quest book button carry, and then tells the views
 * to draw them. For each button a completed item wins over a new one, so its two marks are never
 * set together.
 */
#include "features/hud/panels/LeftPanelModel.h"
#include "features/hud/QuickAccess.h"

void LeftPanelModel::InitQuickAccess(QuickAccessHandler* handler) {
    quickAccessHandler = handler;
    handler->UpdateNotificationSignal.Add(this, &LeftPanelModel::UpdateQuickAccessNotifications);
}

void LeftPanelModel::UpdateQuickAccessNotifications() {
    HasQuickAccessActiveCategories = quickAccessHandler->HasActiveCategories();
    // Without active categories the other two flags keep their last values; the view hides the
    // button then.
    if (HasQuickAccessActiveCategories) {
        HasQuickAccessCompleteNotification = quickAccessHandler->HasCompleteNotification();
        HasQuickAccessExclamationNotification =
            !HasQuickAccessCompleteNotification && quickAccessHandler->HasExclamationNotification();
    }
    UpdateQuickAccessButtonSignal.Invoke();
}

void LeftPanelModel::UpdateQuestBookNotification() {
    // With a completed quest and an open daily task only the first flag is set; without a handler
    // both are false.
    QuestBookCompletedQuestNotificationActive = questsHandler && questsHandler->HasCompletedQuest();
    QuestBookNewQuestNotificationActive = questsHandler && !QuestBookCompletedQuestNotificationActive &&
                                          (questsHandler->HasOpenDailyTask() || questsHandler->HasNewQuest());
    updateQuestNotificationsSignal.Invoke();
}
