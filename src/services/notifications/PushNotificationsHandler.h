#pragma once
#include <string>
#include "engine/core/Object.h"

struct RawPushNotificationData;

namespace PushNotificationsId {
inline constexpr char LOGIN_NOTIFICATIONS_ID[] = "daily_login";
inline constexpr char LOCAL_RATING_NOTIFICATIONS_ID[] = "local_rating";
inline constexpr char RENEWABLE_ENERGY_NOTIFICATIONS_ID[] = "renewable_energy";
inline constexpr char QUEST_WAVE_SET_NOTIFICATIONS_ID[] = "quest_wave_set";
}  // namespace PushNotificationsId

struct PushNotificationData {
    std::string title, body, smallIconId, largeIconId;
    int delay = 0;  // in seconds from now
};

// Schedules reminders with the device. This one is that of a device that can't show any.
class NotificationsManagerDummy : public Object {
public:
    virtual void RequestAuthorization() {}
    virtual std::string SendNotification(const PushNotificationData&) { return "0"; }  // gives the service's id for it
    virtual void CancelNotification(const std::string& /*notificationId*/) {}
    virtual void CancelAllScheduledNotifications() {}
};

class IPushNotificationsHandler {
public:
    // A key has one reminder at most. Its text is one of those that the configuration has under notificationId.
    virtual void ScheduleNotification(const std::string& notificationKey, const std::string& notificationId,
                                      int delay) = 0;
    virtual void CancelNotification(const std::string& notificationKey) = 0;
};

// Reminders that the device shows by itself. Each start cancels those of the run before.
class PushNotificationsHandler : public Object, public IPushNotificationsHandler {
public:
    PushNotificationsHandler();

    void RequestAuthorization() { notificationsManager->RequestAuthorization(); }
    void OnLocationInitialized();
    void ScheduleNotification(const std::string& notificationKey, const std::string& notificationId,
                              int delay) override;
    void CancelNotification(const std::string& notificationKey) override;

private:
    static const RawPushNotificationData* GetPushNotification(const std::string& notificationId);
    static PushNotificationData GetNotificationData(int delay, const RawPushNotificationData& pushNotification);

    Ref<NotificationsManagerDummy> notificationsManager;
    bool applicationStartHandled = false;
};
