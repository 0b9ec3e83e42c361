#include "ui/buttons/NotificationButtons.h"
#include "engine/scene/Parts.h"

PARTS(NotificationButtonWithLabel, ButtonSimpleWithLabel, notificationCircle)
PARTS(NotificationButtonSmall, BaseButton, notificationView)

void NotificationButtonSmall::OnCreate() {
    BaseButton::OnCreate();
    SetNotificationNumber(0);
}
