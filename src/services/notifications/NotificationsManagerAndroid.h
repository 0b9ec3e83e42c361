/*
 * Declares the Android side of the reminders, which replaces each do-nothing method of its base
 * with a call to the kit. The kit is kept in a Ref, and one constant channel serves both
 * registration and sending.
 */
#pragma once
#include "services/notifications/NotificationsKit.h"
#include "services/notifications/PushNotificationsHandler.h"

// Schedules the reminders with the device's service, all on one channel.
class NotificationsManagerAndroid : public NotificationsManagerDummy {
public:
    // On Android the user's notification settings belong to the channel id, so another id would
    // start a new channel without them.
    static constexpr auto MAIN_CHANNEL_ID = "main_channel";
    static constexpr auto MAIN_CHANNEL_TITLE = "Main Channel";
    static constexpr auto MAIN_CHANNEL_DESCRIPTION = "Application notifications";

    explicit NotificationsManagerAndroid(NotificationsKit* kit);

    void RequestAuthorization() override;
    std::string SendNotification(const PushNotificationData& data) override;
    void CancelNotification(const std::string& notificationId) override;
    void CancelAllScheduledNotifications() override { _kit->CancelAllScheduled(); }

private:
    Ref<NotificationsKit> _kit;
    // Initialised before the constructor's body runs, which is where it is registered.
    const NotificationsKit::Channel notificationsChannel{MAIN_CHANNEL_ID, MAIN_CHANNEL_TITLE, MAIN_CHANNEL_DESCRIPTION,
                                                         NotificationsKit::Importance::High};
};
