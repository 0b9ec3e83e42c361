#pragma once
#include "ui/hints/NotificationService.h"
#include "ui/hints/NotificationViews.h"

class ObjectModel;

// An object of the map has something to collect.
class ObjectGameNotificationModel : public GameNotificationModel {
public:
    explicit ObjectGameNotificationModel(ObjectModel* target);
    void ExecuteButtonAction() override;

    Weak<ObjectModel> target;
};

class GiftSendNotification : public GameNotificationModel {
public:
    explicit GiftSendNotification(std::string giftIconUrl);
};

// A quest speaks up: its card has the quests' own picture.
class QuestGameNotificationModel : public GameNotificationModel {
public:
    QuestGameNotificationModel(std::string text, std::function<void()> notificationAction);
    std::string GetNotificationViewType() const override { return "QuestGameNotificationView"; }
    GameNotificationView* CreateView() override;
    void ExecuteButtonAction() override {
        if (notificationAction) notificationAction();
    }

    std::function<void()> notificationAction;
};

// Why an object can't be taken away: it works, or holds what it has made.
void TellWhyItStays(const ObjectModel& object, bool isBusy, bool isFull);
