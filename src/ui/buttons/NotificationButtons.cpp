/*
 * Gives buttons their notification badge and starts its number at 0. The small button does so when
 * it is created, the label buttons when they are given their text, so a number has to be set after
 * that or it is lost. Showing and hiding the badge goes separately from its number.
 */
#include "ui/buttons/NotificationButtons.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"

PARTS(NotificationButtonWithLabel, ButtonSimpleWithLabel, notificationCircle)
PARTS(NotificationButtonSmall, BaseButton, notificationView)

void NotificationButtonSmall::OnCreate() {
    BaseButton::OnCreate();
    SetNotificationNumber(0);
}

PARTS(NotificationBaseButton, LabelButton, notificationView)
PARTS(HudBaseButton, NotificationBaseButton)
PARTS(HudLargeButton, HudBaseButton)
PARTS(FlagButton, NotificationBaseButton)
PARTS(NeighbourBookButton, NotificationBaseButton)
PARTS(NotificationButton, BaseButtonSimple, notificationCircle)

void NotificationBaseButton::Init(const std::string& label) {
    LabelButton::Init(label);
    SetNotificationNumber(0);
}
void NotificationBaseButton::SetNotificationNumber(int num) {
    if (notificationView) notificationView->SetNotificationNumber(num);
}
void NotificationBaseButton::DisplayNotification(bool value) {
    if (notificationView) notificationView->SetVisible(value);
}

void FlagButton::Init(const std::string& name, Sprite* icon) {
    Init(name);
    SetIcon(icon);
}
void NeighbourBookButton::Init() {
    NotificationBaseButton::Init();
    SetLabel(Translate("ui_btn_neighbours"));
    // The Init without a label is another overload than the one that takes the text, so the number
    // is set to 0 here as well.
    SetNotificationNumber(0);
}
void NotificationButton::SetNotificationVisible(bool setVisible) {
    setVisible ? notificationCircle->Show() : notificationCircle->Hide();
}
