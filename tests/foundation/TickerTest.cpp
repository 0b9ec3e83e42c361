/*
 * Checks timeouts, intervals, next-frame calls and singletons against a frame loop run by hand.
 * Frame goes through the engine's steps in a fixed order, and each callback made by Call adds its
 * letter to calls, so one string shows both what ran and in which order. The scene, the clock and
 * the time scale are global, so TearDown empties them and then checks that no object is left.
 */
#include <gtest/gtest.h>
#include "engine/scene/Parts.h"
#include "foundation/Ticker.h"

namespace {
class TestKeeper : public Singleton<TestKeeper> {
    VIEW(TestKeeper)
};
PARTS(TestKeeper, Component, dontDestroy)

struct TickerTest : testing::Test {
    std::string calls;
    std::function<void()> Call(const char* name) {
        return [this, name] { calls += name; };
    }
    void SetUp() override { Ticker::Init(); }
    // Waiting callbacks and listeners can hold objects, so they are dropped before the count.
    void TearDown() override {
        Scene::Shutdown();
        Clock::CancelAll();
        Ticker::updateSignal.RemoveAll();
        EXPECT_EQ(Object::ReportAlive(), 0);
        Time::timeScale = 1;
    }
    // The function passed as during runs after time has advanced but before the scene and the
    // clock, which makes its requests part of the current frame. Destroyed objects are removed at
    // the end, so their loss shows once Frame returns.
    void Frame(float seconds, const std::function<void()>& during = {}) {
        Time::Advance(seconds);
        if (during) during();
        Scene::Frames();
        Clock::Frame(Time::frameTime);
        Scene::LateFrames();
        Scene::DestroyDoomed(seconds);
        Object::Sweep();
    }
    void Frames(int count, float seconds) {
        while (count--) Frame(seconds);
    }
};
}  // namespace

TEST_F(TickerTest, TimeoutsAndIntervalsEndOnAFrame) {
    uint32_t first = Ticker::SetTimeout(Call("a"), 1000);
    EXPECT_EQ(Ticker::SetInterval(Call("i"), 500), first + 1);
    uint32_t gone = Ticker::SetTimeout(Call("never"), 1000);
    Frames(59, 1 / 60.f);
    // After 59 of 60 frames the interval has fired once, at 500 milliseconds; frame 60 brings the
    // timeout and then the second tick, in the order they were asked for.
    EXPECT_EQ(calls, "i");
    // Both clearing functions accept either kind of id: here a timeout is cleared as an interval,
    // and further down an interval as a timeout. Ids cleared before or never given out are
    // ignored.
    Ticker::ClearInterval(gone);
    Ticker::ClearTimeout(gone);
    Ticker::ClearTimeout(12345);
    Frame(1 / 60.f);
    EXPECT_EQ(calls, "iai");
    Ticker::ClearTimeout(first + 1);
    Frames(60, 1 / 60.f);
    EXPECT_EQ(calls, "iai");
}

TEST_F(TickerTest, NothingRunsInTheFrameThatAskedForIt) {
    Frame(0.1f, [&] {
        Ticker::SetTimeout(Call("0"), 0);
        Ticker::SetTimeout(Call("1"), 100);
        Ticker::CallOnNextFrame(Call("n"));
        // Stopping the returned handle cancels the call before it runs.
        Ticker::CallOnNextFrame(Call("never")).Stop();
    });
    EXPECT_EQ(calls, "");
    Frame(0.1f);
    EXPECT_EQ(calls, "01n");
    Frame(0.1f);
    EXPECT_EQ(calls, "01n");
}

TEST_F(TickerTest, AnIntervalMayClearItselfOrFail) {
    uint32_t id = 0;
    // The callback reads id by reference, which works because an interval never runs while it is
    // being set up; id is assigned by then.
    id = Ticker::SetInterval(
        [&] {
            calls += "x";
            Ticker::ClearInterval(id);
        },
        10);
    Ticker::SetInterval(
        [&] {
            calls += "y";
            throw std::runtime_error("broken");
        },
        10);
    int logged = 0;
    logHook = [&](LogKind kind, const std::string&) { logged += kind == LogKind::Exception; };
    Frames(5, 0.1f);
    logHook = nullptr;
    EXPECT_EQ(calls, "xy");
    // The interval that throws is logged once and then ended, so y doesn't appear again in the
    // later frames.
    EXPECT_EQ(logged, 1);
}

TEST_F(TickerTest, AtTimeScaleZeroOnlyFramesGoOn) {
    Ticker::updateSignal.Add(Ticker::Instance(), [this] { calls += "."; });
    Ticker::SetTimeout(Call("a"), 0);
    Ticker::SetTimeout(Call("b"), 50);
    // At scale 0 a timeout of 0 still runs, and one of 50 milliseconds waits until time moves
    // again. The ticker's own clock goes on regardless, by 3 times 0.1 seconds.
    Time::timeScale = 0;
    float before = Ticker::currentTime();
    Frames(3, 0.1f);
    EXPECT_EQ(calls, "a...");
    EXPECT_NEAR(Ticker::currentTime() - before, 0.3f, 1e-4f);
    Time::timeScale = 1;
    Frame(0.1f);
    EXPECT_EQ(calls, "a...b.");
}

TEST_F(TickerTest, AReloadEndsWhatWaits) {
    uint32_t id = Ticker::SetTimeout(Call("a"), 100);
    // Clearing the scene drops the waiting call, but ids go on counting, so an old id can't hit a
    // timer made after the reload.
    Scene::Clear();
    Ticker::Init();
    EXPECT_EQ(Ticker::SetTimeout(Call("b"), 100), id + 1);
    Frames(3, 0.1f);
    EXPECT_EQ(calls, "b");
}

TEST_F(TickerTest, ASingletonIsOneAndComesBack) {
    TestKeeper* keeper = TestKeeper::Instance();
    EXPECT_EQ(keeper->node->name, "TestKeeper");
    EXPECT_EQ(TestKeeper::Instance(), keeper);
    SceneObject* second = SceneObject::Make("second");
    // A second copy removes its whole object, not just the component, by the end of the next
    // frame.
    second->Add<TestKeeper>();
    Weak<SceneObject> gone = second;
    Frame(0);
    EXPECT_FALSE(gone);
    keeper->node->Destroy();
    Frame(0);
    EXPECT_TRUE(Alive(TestKeeper::Instance()));
}

TEST_F(TickerTest, ASingletonMaySurviveAReload) {
    SceneObject* parent = SceneObject::Make("parent");
    auto object = New<SceneObject>("kept");
    // The mark has to be set before the object joins the scene: on joining, it is moved from the
    // given parent to the root, where it outlives Clear.
    object->Add<TestKeeper>()->dontDestroy = true;
    parent->AddChild(object);
    EXPECT_EQ(object->parent(), Scene::root());
    Scene::Clear();
    EXPECT_EQ(TestKeeper::Instance()->node, object.get());
}
