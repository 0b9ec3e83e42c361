/*
 * Registers the parts of two notification buttons and starts the small one at zero.
 */
#include "ui/NotificationButtons.h"
#include "engine/Parts.h"

PARTS(NotificationButtonWithLabel, ButtonSimpleWithLabel, notificationCircle)
PARTS(NotificationButtonSmall, BaseButton, notificationView)

void NotificationButtonSmall::OnCreate() {
    BaseButton::OnCreate();
    SetNotificationNumber(0);
}
