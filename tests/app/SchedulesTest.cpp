/*
 * Checks what the game does on a timer, and the question to the store whether the build is too
 * old. A fake connection notes the names of the commands sent, and a fake store gives a fixed
 * answer at once. Time is moved by hand in steps of one second, so minutes pass without waiting;
 * the timers must be started before anything is scheduled on them.
 */
#include <gtest/gtest.h>
#include "app/base/LocalSetting.h"
#include "app/shell/AppUpdateHandler.h"
#include "app/shell/Schedules.h"
#include "engine/core/Time.h"
#include "foundation/Ticker.h"
#include "net/Command.h"
#include "net/IDataAccessLayer.h"
#include "tests/ui/WindowStage.h"
#include "ui/windows/WindowModels.h"

namespace {
// Is always connected and keeps only the name of a command, not the command itself. Turning
// reachable off is the one way to make it look offline.
struct Line : Object, IDataAccessLayer {
    bool CheckInternetReachability() const override { return reachable; }
    void InitSocketClient() override {}
    Task<> Connect() override { co_return; }
    void Disconnect() override {}
    bool connected() const override { return true; }
    void SendCommand(AbstractCommand* command) override { sent.push_back(command->name); }
    Signal<>& disconnectSignal() override { return lost; }
    void Initialize() override {}
    bool initialized() const override { return true; }
    Signal<> lost;
    std::vector<std::string> sent;
    bool reachable = true;
};
// Never suspends, which is why a version check can be finished as soon as it is called.
struct Store : Object, IStoreUpdateService {
    explicit Store(StoreAnswer answer) : answer(std::move(answer)) {}
    Task<StoreAnswer> GetUpdateInfo() override { co_return answer; }
    StoreAnswer answer;
};
}  // namespace

TEST(Schedules, SaveAgainAndAgain) {
    WindowStage stage;
    auto line = New<Line>();
    Time::SetUtc(1700000000000);
    Ticker::Init();
    auto timers = New<TimerController>(line);
    timers->Start();
    auto scheduler = New<SaveScheduler>(timers, line);
    scheduler->ScheduleSave();
    // The second call must not add a second timer: 250 seconds hold two saves, at about 120 and
    // 240, where two timers would make four.
    scheduler->ScheduleSave();
    stage.Frames(1);
    EXPECT_TRUE(line->sent.empty());
    for (int i = 0; i < 250; ++i) Engine::Step(1);
    EXPECT_EQ(line->sent, (std::vector<std::string>{"user/save-progress", "user/save-progress"}))
        << "every two minutes";
    timers->OnDisconnect();
}

TEST(Schedules, LeaveBeforeTheRestart) {
    WindowStage stage;
    auto line = New<Line>();
    Time::SetUtc(1700000000000);
    Ticker::Init();
    auto timers = New<TimerController>(line);
    timers->Start();
    int left = 0;
    auto scheduler = New<RestartScheduler>(timers, stage.ui, [&] { ++left; });
    // Something has to be open, or the closing at the end would prove nothing.
    stage.ui->ShowWindow(New<ComingSoonWindowModel>("soon", ""));
    stage.Frames(1);
    scheduler->Schedule(120);
    for (int i = 0; i < 30; ++i) Engine::Step(1);
    // The later call replaces the first. Counted from here, nothing happens after 58 seconds and
    // the callback has run once after 62. That is 92 seconds after the first call, well before its
    // 120 were over.
    scheduler->Schedule(60);
    for (int i = 0; i < 58; ++i) Engine::Step(1);
    EXPECT_TRUE(stage.Top());
    EXPECT_EQ(left, 0);
    for (int i = 0; i < 4; ++i) Engine::Step(1);
    EXPECT_EQ(left, 1);
    EXPECT_FALSE(stage.Top()) << "windows close first";
    timers->OnDisconnect();
}

TEST(AppUpdate, SendsOutdatedBuildsToTheStore) {
    struct Case {
        bool release;
        StoreAnswer answer;
        bool outdated;
    };
    // Only a release build with a 2 from the store is outdated. A 1, an answer without a number,
    // an error and a build that is no release all let the player go on.
    for (auto& c : std::vector<Case>{{true, {"", 2}, true},
                                     {true, {"", 1}, false},
                                     {true, {"", {}}, false},
                                     {true, {"StoreNotFound", {}}, false},
                                     {false, {"", 2}, false}}) {
        WindowStage stage;
        // only the first is a release
        LocalSetting::ApplyEnvironment({"test", c.release ? "LocalSetting/stage" : "LocalSetting/live"});
        auto line = New<Line>();
        auto handler = New<AppUpdateHandler>(stage.alerts, line, New<Store>(c.answer));
        auto check = handler->CheckForNewVersion();
        ASSERT_TRUE(check.done());
        EXPECT_EQ(check.await_resume(), c.outdated);
        // Gives the window time to appear, so that its absence in the other cases means something
        // too.
        stage.Frames(0.3f);
        EXPECT_EQ(stage.See("Update"), c.outdated);
        if (c.outdated) {
            EXPECT_TRUE(stage.Tap("Update"));
            stage.Frames(0.3f);
            EXPECT_TRUE(stage.See("Update")) << "there is no way past it";
        }
        line->reachable = false;
        // Without a network the check throws instead of answering "not outdated", and it does so
        // in each case, even for a build that is no release.
        EXPECT_ANY_THROW(handler->CheckForNewVersion().await_resume());
    }
    // The environment is global, so the default has to be back for the tests that follow.
    LocalSetting::ApplyEnvironment(LocalSetting::GetDefaultEnvironment());
}
