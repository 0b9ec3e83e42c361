/*
 * Runs the notification handler against a fake device that numbers what is sent and keeps each
 * delay by its number. The test repeats its calls and compares the whole map, so a leftover or a
 * double shows as an extra entry.
 */
#include <gtest/gtest.h>
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "engine/core/Time.h"
#include "services/notifications/NotificationsKit.h"
#include "services/notifications/PushNotificationsHandler.h"
#include "tests/data/SmallLibrary.h"

namespace {
struct DeviceReminders : NotificationsKit {
    bool HasPermission(const std::string&) const override { return asked > 0; }
    void RequestPermission(const std::string&) override { ++asked; }
    void RegisterChannel(const Channel& channel) override { registered = channel.id; }
    int Send(const Notification& notification, const std::string& channelId) override {
        EXPECT_EQ(channelId, registered);
        EXPECT_FALSE(notification.showInForeground);
        // fireTime is in seconds and the clock in milliseconds, so the delay is kept in seconds.
        pending[++last] = notification.fireTime - Time::utcMilliseconds() / 1000;
        return last;
    }
    void Cancel(int id) override { pending.erase(id); }
    void CancelAllScheduled() override { pending.clear(); }

    std::map<int, int64_t> pending{{99, 1}};  // delays by id; this one is of the run before
    std::string registered;
    int last = 0, asked = 0;
};
}  // namespace

TEST(Reminders, AKeyHasOneAtMost) {
    auto device = New<DeviceReminders>();
    NotificationsKit::platform = [&] { return device; };
    auto handler = New<PushNotificationsHandler>();
    // The factory captures a local variable by reference, so it mustn't outlive this test; the
    // handler has its device by now.
    NotificationsKit::platform = nullptr;
    handler->RequestAuthorization();
    handler->RequestAuthorization();
    EXPECT_EQ(device->asked, 1);
    Time::SetUtc(1'800'000'000'000);
    LoadSmallLibrary();
    auto& texts = Library::Instance().config->pushNotifications;
    texts["daily_login"].delay = 3600;
    texts["renewable_energy"] = {};

    handler->OnLocationInitialized();
    handler->OnLocationInitialized();
    handler->ScheduleNotification("energy", "renewable_energy", 50);
    handler->ScheduleNotification("energy", "renewable_energy", 20);
    handler->ScheduleNotification("energy", "unknown", 30);
    // The daily login is number 1, the 50 seconds were 2 and the 20 are 3, which must have
    // replaced 2. The second OnLocationInitialized and the unknown text may send nothing, and 99
    // must be gone.
    EXPECT_EQ(device->pending, (std::map<int, int64_t>{{1, 3600}, {3, 20}}));
    handler->ScheduleNotification("energy", "renewable_energy", 0);
    EXPECT_EQ(device->pending, (std::map<int, int64_t>{{1, 3600}}));
    Library::Forget();
}
