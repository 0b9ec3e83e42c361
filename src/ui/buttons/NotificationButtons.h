#pragma once
#include "ui/buttons/Buttons.h"
#include "ui/controls/NotificationCircle.h"

// Buttons with a badge that says: look here.

class NotificationButtonWithLabel : public ButtonSimpleWithLabel {
public:
    void SetNotificationText(const std::string& text) { notificationCircle->SetNotification(text); }
    void DisplayNotification(bool value) { notificationCircle->SetVisible(value); }
    void SetNotificationImage(Sprite* sprite) { notificationCircle->SetNotificationImage(sprite); }

    Ref<NotificationCircle> notificationCircle;

    VIEW(NotificationButtonWithLabel)
};

class NotificationButtonSmall : public BaseButton {
public:
    void OnCreate() override;
    void SetNotificationNumber(int number) {
        if (notificationView) notificationView->SetNotificationNumber(number);
    }
    void DisplayNotification(bool value) {
        if (notificationView) notificationView->SetVisible(value);
    }

    Ref<NotificationCircle> notificationView;

    VIEW(NotificationButtonSmall)
};
