/*
 * Schedules local reminders under keys and remembers in the preferences which device id belongs to
 * which key. Scheduling looks up the configured record, cancels the key's earlier reminder, sends
 * the new one and stores its id. The device is reached through a manager picked once in the
 * constructor, so the other methods work the same with or without a notifications kit.
 */
#include "services/notifications/PushNotificationsHandler.h"
#include <fmt/core.h>
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "engine/core/Random.h"
#include "engine/platform/Preferences.h"
#include "foundation/Logger.h"
#include "services/notifications/NotificationsManagerAndroid.h"

PushNotificationsHandler::PushNotificationsHandler() {
    // Without a kit the dummy takes its place, so the manager is set in either case and needs no
    // null test later.
    if (Ref<NotificationsKit> kit = NotificationsKit::Open())
        notificationsManager = New<NotificationsManagerAndroid>(kit.get());
    else notificationsManager = New<NotificationsManagerDummy>();
    // Only the device's schedule is cleared; the ids in the preferences stay until a new schedule
    // under the same key overwrites them.
    notificationsManager->CancelAllScheduledNotifications();
}

void PushNotificationsHandler::OnLocationInitialized() {
    // exchange sets the flag and returns its old value, so only the first location of a run
    // schedules the login reminder.
    if (std::exchange(applicationStartHandled, true)) return;
    const std::string login = PushNotificationsId::LOGIN_NOTIFICATIONS_ID;
    // A record without a delay passes 0, which makes ScheduleNotification cancel the key and log a
    // warning.
    if (auto* record = GetPushNotification(login)) ScheduleNotification(login, login, record->delay.value_or(0));
}

void PushNotificationsHandler::ScheduleNotification(const std::string& notificationKey,
                                                    const std::string& notificationId, int delay) {
    // A delay below 1 still takes away the key's earlier reminder before the warning.
    if (delay < 1) {
        CancelNotification(notificationKey);
        return Logger::LogWarn("[push notification] schedule " + notificationKey +
                               " error. Delay must be greater than 0.");
    }
    auto* record = GetPushNotification(notificationId);
    // Leaves before the cancel, so an unknown notificationId keeps the reminder that the key
    // already has.
    if (!record) return;
    CancelNotification(notificationKey);
    const std::string id = notificationsManager->SendNotification(GetNotificationData(delay, *record));
    // Spares a write when the id is unchanged: the dummy gives "0" each time, so it is stored just
    // once.
    if (id != Preferences::GetText(notificationKey)) {
        Preferences::SetText(notificationKey, id);
    }
    Logger::LogInfo(fmt::format("[push notification] schedule notification {0}, delay:{1}", notificationKey, delay));
}

void PushNotificationsHandler::CancelNotification(const std::string& notificationKey) {
    const std::string id = Preferences::GetText(notificationKey);
    // Empty means that nothing has been stored under this key.
    if (id.empty()) return;
    notificationsManager->CancelNotification(id);
    Logger::LogInfo("[push notification] cancel notification " + notificationKey);
}

const RawPushNotificationData* PushNotificationsHandler::GetPushNotification(const std::string& notificationId) {
    auto* record = Library::Instance().config->pushNotifications.Find(notificationId);
    if (!record) Logger::LogWarn("[push notification] notification " + notificationId + " config not found.");
    return record;
}

PushNotificationData PushNotificationsHandler::GetNotificationData(int delay,
                                                                   const RawPushNotificationData& pushNotification) {
    const std::string title = "Larkfield";
    auto& messages = pushNotification.messages;
    // With no messages there is nothing to pick from, so the reminder goes out with the title and
    // delay alone.
    if (messages.empty()) return {title, "", "", "", delay};
    auto& message = messages[Random().Next(static_cast<int>(messages.size()))];
    return {title, Translate(message.alias), message.small_icon_id, message.large_icon_id, delay};
}
