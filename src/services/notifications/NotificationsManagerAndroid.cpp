/*
 * Passes reminders on to the device's kit. The constructor registers the one channel, a delay
 * becomes an absolute fire time on sending, and the kit's numeric id travels as text, which
 * CancelNotification reads back into a number.
 */
#include "services/notifications/NotificationsManagerAndroid.h"
#include <charconv>
#include <ctime>
#include <fmt/format.h>
#include "engine/core/Time.h"
#include "foundation/Logger.h"

// Gives an empty text if the time can't be converted. With a four-digit year the format takes 19
// characters, so 32 leave ample room.
static std::string LocalTimeText(std::time_t seconds) {
    std::tm time{};
    char text[32] = "";
    if (localtime_r(&seconds, &time)) std::strftime(text, sizeof text, "%F %T", &time);
    return text;
}

NotificationsManagerAndroid::NotificationsManagerAndroid(NotificationsKit* kit) : _kit(kit) {
    // Registered at once, because SendNotification names this channel by its id.
    _kit->RegisterChannel(notificationsChannel);
}

void NotificationsManagerAndroid::RequestAuthorization() {
    const std::string permission = "android.permission.POST_NOTIFICATIONS";
    if (!_kit->HasPermission(permission)) _kit->RequestPermission(permission);
}

std::string NotificationsManagerAndroid::SendNotification(const PushNotificationData& data) {
    // Whole seconds from here on: at 1500999 ms with a delay of 60 the division gives 1500 and the
    // fire time is 1560.
    const int64_t fireTime = Time::utcMilliseconds() / 1000 + data.delay;
    const NotificationsKit::Notification notification{.title = data.title,
                                                      .text = data.body,
                                                      .smallIcon = data.smallIconId,
                                                      .largeIcon = data.largeIconId,
                                                      .fireTime = fireTime,
                                                      .showInForeground = false};
    const int id = _kit->Send(notification, notificationsChannel.id);
    Logger::LogInfo(fmt::format("[push notification] android scheduled at {0}", LocalTimeText(fireTime)));
    return std::to_string(id);
}

void NotificationsManagerAndroid::CancelNotification(const std::string& notificationId) {
    int id = 0;
    const auto read = std::from_chars(notificationId.data(), notificationId.data() + notificationId.size(), id);
    // Empty text, text that doesn't start with a number and a number too large for int all set an
    // error, and then nothing is cancelled. from_chars reports this without throwing.
    if (read.ec == std::errc()) _kit->Cancel(id);
}
