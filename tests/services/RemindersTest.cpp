#include <gtest/gtest.h>
#include "data/GameConfig.h"
#include "data/Library.h"
#include "services/notifications/PushNotificationsHandler.h"
#include "tests/data/SmallLibrary.h"

namespace {
struct DeviceReminders : NotificationsManagerDummy {
    std::string SendNotification(const PushNotificationData& data) override {
        pending[std::to_string(++last)] = data.delay;
        return std::to_string(last);
    }
    void CancelNotification(const std::string& id) override { pending.erase(id); }
    void CancelAllScheduledNotifications() override { pending.clear(); }

    std::map<std::string, int> pending{{"of the run before", 1}};  // delays by id
    int last = 0;
};
}

TEST(Reminders, AKeyHasOneAtMost) {
    auto device = New<DeviceReminders>();
    NotificationsManagerDummy::platform = [&] { return device; };
    auto handler = New<PushNotificationsHandler>();
    NotificationsManagerDummy::platform = nullptr;
    LoadSmallLibrary();
    auto& texts = Library::Instance().config->pushNotifications;
    texts["daily_login"].delay = 3600;
    texts["renewable_energy"] = {};

    handler->OnLocationInitialized();
    handler->OnLocationInitialized();
    handler->ScheduleNotification("energy", "renewable_energy", 50);
    handler->ScheduleNotification("energy", "renewable_energy", 20);
    handler->ScheduleNotification("energy", "unknown", 30);
    EXPECT_EQ(device->pending, (std::map<std::string, int>{{"1", 3600}, {"3", 20}}));
    handler->ScheduleNotification("energy", "renewable_energy", 0);
    EXPECT_EQ(device->pending, (std::map<std::string, int>{{"1", 3600}}));
    Library::Forget();
}
