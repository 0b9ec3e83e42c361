/*
 * Checks coroutine tasks: how results, failures and cancellation reach the one who waits, and how
 * long a task keeps its object alive. A task runs at once up to its first wait and goes on when
 * Frame moves the clock. Catalog, Line and Outer write their progress to the shared log_, and the
 * log hook adds engine messages to it in brackets, so one string shows the order of both. The last
 * test covers MainThreadExecutor, which takes work over from another thread.
 */
#include <gtest/gtest.h>
#include <thread>
#include "engine/core/MainThreadExecutor.h"
#include "engine/core/Task.h"

namespace {
static std::string log_;
class Catalog : public Object {
public:
    // The parameters are taken by value because the coroutine goes on after the caller's arguments
    // are gone. The unnamed Ref is there just to be held.
    Task<int> Load(std::string path, Ref<Object>) {
        log_ += "load ";
        co_await Seconds(1);
        int size = co_await Parse(path);
        log_ += "done ";
        loaded += size;
        co_return size;
    }
    Task<int> Parse(std::string text) {
        co_await NextFrame();
        if (text.empty()) throw std::runtime_error("empty");
        co_return static_cast<int>(text.size());
    }
    // Touches c before the wait and not after it, so the Completion may be destroyed in the
    // meantime. That shows up here as Cancelled.
    Task<> Wait(Completion<int>* c) {
        try {
            int got = co_await c->task();
            log_ += "got" + std::to_string(got);
        } catch (const Cancelled&) {
            log_ += "cancelled";
        }
    }
    void Destroy() { MarkDestroyed(); }
    int loaded = 0;
};
class Line : public Object {  // its tasks hold it, and it holds what they wait for
public:
    Task<> Begin() {
        co_await Open();
        log_ += "opened";
    }
    Task<> Open() { co_await opened.task(); }
    Completion<void> opened;
};
static void Frame(float seconds) {
    Clock::Frame(seconds);
    Object::Sweep();
}
static Task<std::string> Outer(Ref<Catalog> catalog) {
    int a = co_await catalog->Load("abcd", nullptr);
    int b = 0;
    try {
        b = co_await catalog->Parse("");
    } catch (const std::runtime_error& e) {
        co_return std::string(e.what()) + std::to_string(a + b);
    }
    co_return "?";
}
struct TaskTest : testing::Test {
    void SetUp() override {
        log_.clear();
        // The captureless hook writes to the static log_, and TearDown takes it out again before
        // the objects are counted.
        logHook = [](LogKind, const std::string& t) { log_ += "[" + t + "]"; };
    }
    void TearDown() override {
        Clock::CancelAll();
        logHook = nullptr;
        EXPECT_EQ(Object::ReportAlive(), 0);
    }
};
}  // namespace

TEST_F(TaskTest, ResultsAndFailuresReachTheWaiter) {
    auto catalog = New<Catalog>();
    auto task = Outer(catalog);
    EXPECT_EQ(log_, "load ");
    for (int i = 0; i < 12; ++i) Frame(0.25f);
    ASSERT_TRUE(task.done());
    // Load returns 4, the length of "abcd". Parse then throws "empty" while b is still 0, so the
    // text is "empty" followed by 4 + 0.
    EXPECT_EQ(task.await_resume(), "empty4");
    EXPECT_EQ(catalog->loaded, 4);
}
TEST_F(TaskTest, ItsObjectLivesOnUnlessDestroyed) {
    // Nothing but the running task holds this catalog, and it still gets to "done ".
    New<Catalog>()->Load("abcd", nullptr).Forget();
    auto catalog = New<Catalog>();
    auto task = catalog->Load("abcd", New<Catalog>());
    catalog->Destroy();
    for (int i = 0; i < 12; ++i) Frame(0.25f);
    // There are two starts but one end: destroying the second catalog stops its task at the wait,
    // and whoever asks for the result gets Cancelled.
    EXPECT_EQ(log_, "load load done ");
    EXPECT_THROW(task.await_resume(), Cancelled);
}
TEST_F(TaskTest, AnUnseenFailureIsLogged) {
    auto catalog = New<Catalog>();
    // With Forget there is no waiter to receive the exception, so its message goes to the log.
    catalog->Parse("").Forget();
    Frame(1);
    Frame(1);
    EXPECT_EQ(log_, "[empty]");
}
TEST_F(TaskTest, ACompletionLetGoCancels) {
    auto catalog = New<Catalog>();
    {
        Completion<int> c;
        catalog->Wait(&c).Forget();
        c.Set(5);
    }
    {
        Completion<int> c;
        catalog->Wait(&c).Forget();
    }
    // No frame runs in this test. Set resumes the first waiter directly, and the end of the second
    // Completion cancels the other one.
    EXPECT_EQ(log_, "got5cancelled");
}
TEST_F(TaskTest, AStoppedTaskEndsThoughNothingComes) {
    auto task = New<Line>()->Begin();
    // Begin waits for Open, which waits for a Completion inside the same Line that both tasks keep
    // alive. Nobody sets it, so Stop has to break this circle or TearDown would find the objects.
    task.result()->Stop();
    EXPECT_TRUE(task.done());
    EXPECT_EQ(log_, "");  // and nothing lives on
}

TEST(MainThreadExecutor, DoesWhatAnotherThreadHandsOver) {
    std::string done;
    bool resumed = false;
    std::thread other([&] {
        EXPECT_FALSE(MainThreadExecutor::isMainThread());
        MainThreadExecutor::Execute([&] {
            done += "a";
            // Handed over while the queue is being worked off, so it waits for the next RunFrame
            // and "d" comes after "abc".
            MainThreadExecutor::Execute([&] { done += "d"; });
        });
        MainThreadExecutor::Execute([&] { done += "b"; });
        MainThreadExecutor::Execute([&] { done += "c"; });
        MainThreadExecutor::Resume([&] { resumed = true; });
    });
    // Rest lets resumed tasks go on but leaves the work from Execute for RunFrame, which is why
    // done is still empty below.
    for (int i = 0; i < 1000 && !resumed; ++i) MainThreadExecutor::Rest(0.01);
    // The thread refers to local variables of this test, so it must have ended before they go.
    other.join();
    EXPECT_TRUE(resumed) << "a task goes on between two frames";
    EXPECT_EQ(done, "");
    MainThreadExecutor::RunFrame();
    EXPECT_EQ(done, "abc");
    MainThreadExecutor::RunFrame();
    EXPECT_EQ(done, "abcd");
    EXPECT_THROW(MainThreadExecutor::Execute(nullptr), std::invalid_argument);
}
