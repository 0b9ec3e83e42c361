/*
 * Holds what the lower left buttons show and the signals their clicks send. The quests handler and
 * the quick access handler supply the answers, the update methods turn them into flags, and the
 * views read the flags when the update signals arrive.
 */
#pragma once
#include <string>
#include "engine/core/Signal.h"

class QuestModel;
class QuickAccessHandler;

// What the quest book's button has to say. The quests handler answers.
class IQuestBookState {
public:
    virtual bool HasCompletedQuest() const = 0;
    virtual bool HasNewQuest() const = 0;
    // Answers no by itself, so a handler without daily tasks needn't override it.
    virtual bool HasOpenDailyTask() const { return false; }
};

class LeftPanelModel : public Object {
public:
    void InitQuickAccess(QuickAccessHandler* handler);
    void UpdateQuestBookNotification();
    void HighlightQuestBookButton() { HighlightQuestBookButtonSignal.Invoke(); }
    void HandleQuestBookMenuClick() { showQuestBookWindowSignal.Invoke(nullptr); }
    void HandleNeighbourButtonClick() { showNeighbourPanelSignal.Invoke(); }
    void HandleEpisodeAccessButtonClick() { showEpisodeAccessWindowSignal.Invoke(); }
    void HandCustomizationButtonClick() { showCustomizationWindowSignal.Invoke(); }
    void HandleQuickAccessButtonClick() { ShowQuickAccessWindowSignal.Invoke(); }
    // Checks nothing here: it only asks the listeners to do so.
    void CheckQuickAccessButtonVisibility() { showQuickAccessButtonSignal.Invoke(); }

    Signal<> showNeighbourPanelSignal, showEpisodeAccessWindowSignal, showCustomizationWindowSignal,
        ShowQuickAccessWindowSignal, UpdateQuickAccessButtonSignal, showQuickAccessButtonSignal,
        updateQuestNotificationsSignal, HighlightQuestBookButtonSignal;
    Signal<> showMapHelperArrow;                    // a new place has opened
    Signal<QuestModel*> showQuestBookWindowSignal;  // none: where it was
    Signal<const std::string&> showArrowOnOrderButtonSignal;
    // A plain pointer, which doesn't keep the handler alive; while it is null, both quest flags
    // come out false.
    IQuestBookState* questsHandler = nullptr;
    // Set by InitQuickAccess, which also subscribes to its notifications.
    Ref<QuickAccessHandler> quickAccessHandler;
    bool QuestBookNewQuestNotificationActive = false, QuestBookCompletedQuestNotificationActive = false;
    bool HasQuickAccessCompleteNotification = false, HasQuickAccessExclamationNotification = false,
         HasQuickAccessActiveCategories = false;

private:
    void UpdateQuickAccessNotifications();
};
