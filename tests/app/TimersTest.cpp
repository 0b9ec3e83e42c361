/*
 * Checks how timers count down, fire, stop and are sent again, with the engine stepped by hand
 * instead of by real time. The target, the connection and the timer's signals append words to one
 * shared text, so a test can compare both what happened and in which order. A behavior makes its
 * timer for a target and registers with the controller, which knows the server's time.
 */
#include <gtest/gtest.h>
#include "app/base/TimerAge.h"
#include "app/base/Timers.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "engine/Engine.h"
#include "engine/core/Time.h"
#include "net/Command.h"
#include "net/DataAccessLayer.h"

namespace {
std::string heard;

struct Link : Object, IDataAccessLayer {
    void InitSocketClient() override {}
    Task<> Connect() override { co_return; }
    bool connected() const override { return true; }
    bool initialized() const override { return true; }
    void Initialize() override {}
    // A missing command leaves "none" in the text instead of crashing, so the comparison shows it.
    void SendCommand(AbstractCommand* command) override { heard += command ? "sent " + command->name + " " : "none "; }
    void Disconnect() override {}
    bool CheckInternetReachability() const override { return true; }
    Signal<>& disconnectSignal() override { return gone; }
    Signal<> gone;
};

struct Mill : Object, ITriggerable {
    int instanceId() const override { return 1234; }
    void OnTrigger() override {
        heard += "ready ";
        // Lets a test stop the timer from inside its own trigger; without a behavior set, the mill
        // just reports.
        if (own) own->Stop();
    }
    TimerBehavior* own = nullptr;
};

struct MillTimer : BaseTimer {
    // The type supplies the ending of the timer's id, "1234_object".
    explicit MillTimer(ITriggerable* target) : BaseTimer(target) { type = TimerType::TYPE_OBJECT; }
    Ref<AbstractCommand> GetTriggerCommand() override { return New<AbstractCommand>("trigger"); }
};
struct MillBehavior : TimerBehavior {
    using TimerBehavior::TimerBehavior;
    Ref<BaseTimer> CreateTimer(ITriggerable* target) override { return New<MillTimer>(target); }
};

struct TimersTest : testing::Test {
    void SetUp() override {
        heard.clear();
        Engine::Start(nullptr);
        // The device clock is in milliseconds and the server's timestamp in seconds. They differ
        // on purpose, 500 against 1000 seconds, so mixing them up would show.
        Time::SetUtc(500'000);
        controller = New<TimerController>(link.get());
        controller->SetServerTimestamp(1000);
        controller->Start();
        behavior = New<MillBehavior>(mill.get(), controller.get());
        timer = behavior->GetTimer();
        timer->stopSignal.Add(timer, [] { heard += "stop "; });
        timer->updateSignal.Add(timer, [] { heard += "update "; });
    }
    void TearDown() override {
        // The behavior was given a plain pointer to the controller, so it goes first, and both go
        // before the engine stops.
        behavior = nullptr;
        controller = nullptr;
        Engine::Stop();
    }
    // Empties the text as it returns it, so the next check sees just what came since.
    std::string Heard() { return std::exchange(heard, ""); }
    void Wait(float seconds) { Engine::Step(seconds); }
    Ref<Link> link = New<Link>();
    Ref<Mill> mill = New<Mill>();
    Ref<TimerController> controller;
    Ref<MillBehavior> behavior;
    BaseTimer* timer = nullptr;
};
}  // namespace

TEST_F(TimersTest, CountsDownAndFiresOnce) {
    EXPECT_EQ(timer->id(), "1234_object");
    behavior->UpdateTime(3);
    EXPECT_EQ(Heard(), "update ");
    Wait(1.5f);
    // Of 3 seconds 1.5 remain, and the time is given in whole seconds, rounded down.
    EXPECT_EQ(timer->time(), 1);
    Wait(1.499f);
    EXPECT_EQ(timer->time(), 0);
    EXPECT_EQ(Heard(), "");  // a millisecond remains
    Wait(1);
    EXPECT_EQ(Heard(), "stop ready sent trigger ");
    Wait(5);
    EXPECT_EQ(Heard(), "");
}

TEST_F(TimersTest, SomeTimesDontCount) {
    // Zero fires at once, within the call and ahead of the update signal.
    behavior->UpdateTime(0);
    EXPECT_EQ(Heard(), "stop ready sent trigger update ");
    // A negative time is kept and announced, but the timer does not run and does not fire.
    behavior->UpdateTime(-5);
    EXPECT_EQ(timer->time(), -5);
    EXPECT_FALSE(behavior->running());
    Wait(2);
    EXPECT_EQ(Heard(), "update ");
    // No time at all stops the timer without triggering it.
    behavior->UpdateTime({});
    EXPECT_EQ(Heard(), "stop ");
    behavior->UpdateTime(10);
    // A lost connection halts the countdown: after 20 seconds the time is still 10.
    controller->OnDisconnect();
    Wait(20);
    EXPECT_EQ(timer->time(), 10);
}

TEST_F(TimersTest, ATimerMayClearOthersWhileItFires) {
    auto other = New<MillBehavior>(mill.get(), controller.get());
    // Both timers run out in the same step, and the first clears the second while the controller
    // is still working through them. The second must then stay silent.
    timer->triggerSignal.Add(mill.get(), [&] { other->Clear(); });
    behavior->UpdateTime(1);
    other->UpdateTime(1);
    Heard();
    Wait(1.1f);
    EXPECT_EQ(Heard(), "stop ready sent trigger ");
}

TEST_F(TimersTest, KnowsTheServersTime) {
    Wait(30);
    EXPECT_EQ(controller->GetActualTime(), 1030);
    // A moment counts as reached once it has passed, not at the very second.
    EXPECT_FALSE(controller->IsTimeReached(1030));
    EXPECT_TRUE(controller->IsTimeReached(1029));
    EXPECT_EQ(controller->GetTimeDifference(1100), 70);
}

// The state's own seconds and the server's dates end at the same moment, however long the downloads took.
TEST_F(TimersTest, AStateThatIsOldKeepsItsDates) {
    {
        // The state is 5000 milliseconds old, so timestamp 1000 means that it is 1005 now. The
        // date 1010 is then 5 seconds off: silent at 4.5, fired by 5.5. The age applies while this
        // object lives.
        const TimerAge age(5000);
        controller->SetServerTimestamp(1000);
        behavior->UpdateTime(controller->GetTimeDifference(1010));
    }
    EXPECT_EQ(controller->GetActualTime(), 1005);
    Heard();
    Wait(4.5f);
    EXPECT_EQ(Heard(), "");
    Wait(1);
    EXPECT_EQ(Heard(), "stop ready sent trigger ");
}

TEST_F(TimersTest, TheServerIsToldAgainThoughTheTargetHasStopped) {
    mill->own = behavior;
    behavior->UpdateTime(0);
    Heard();
    // The command goes out again alone: the target hears no second "ready", and that the timer is
    // stopped does not matter. The 400 steps of 0.1 make 40 seconds, enough to pass the 30.
    controller->SendTriggerLater(timer, 30);   // as after a refusal
    for (int i = 0; i < 400; ++i) Wait(0.1f);  // a timeout counts no long frames
    EXPECT_EQ(Heard(), "sent trigger ");
    controller->SendTriggerLater(timer, 30);
    // A new time cancels the waiting resend, and 100 seconds are too long to run out within the
    // 40.
    behavior->UpdateTime(100);
    Heard();
    for (int i = 0; i < 400; ++i) Wait(0.1f);  // a timeout counts no long frames
    EXPECT_EQ(Heard(), "");
}
