/*
 * Forwards badge calls from several kinds of button to the NotificationCircle they hold. Those
 * with a notificationView check it first and do nothing without it, while those with a
 * notificationCircle use it at once and so need it set before the first call. The classes under
 * NotificationBaseButton share its handling and add at most their own Init.
 */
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

// With a badge.
class NotificationBaseButton : public LabelButton {
public:
    using LabelButton::Init;
    void Init(const std::string& label) override;
    void SetNotificationNumber(int num);
    void DisplayNotification(bool value);
    // May be null: both setters then return without effect, and a number passed meanwhile is not
    // kept for later.
    Ref<NotificationCircle> notificationView;
    VIEW(NotificationBaseButton)
};
class HudBaseButton : public NotificationBaseButton {
    VIEW(HudBaseButton)
};
class HudLargeButton : public HudBaseButton {
    VIEW(HudLargeButton)
};
class FlagButton : public NotificationBaseButton {
public:
    using NotificationBaseButton::Init;
    // Hands the name to the one-argument Init, which also sets the badge to 0, and then sets the
    // icon.
    void Init(const std::string& name, Sprite* icon);
    VIEW(FlagButton)
};
class NeighbourBookButton : public NotificationBaseButton {
public:
    using NotificationBaseButton::Init;
    void Init() override;
    VIEW(NeighbourBookButton)
};
class NotificationButton : public BaseButtonSimple {
public:
    void SetNotificationVisible(bool setVisible);
    Ref<NotificationCircle> notificationCircle;
    VIEW(NotificationButton)
};
