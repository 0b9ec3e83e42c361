/*
 * Checks Signal together with the object references it relies on. Listeners are bound to an object
 * and called by falling priority, and among equals in the order they were added. The tests then
 * change the listeners, the signal or its owner in the middle of a dispatch and look at what is
 * still called. Results are collected in the shared calls, emptied before each test, and TearDown
 * expects that no object is left alive.
 */
#include <gtest/gtest.h>
#include <vector>
#include "engine/core/Signal.h"

namespace {
static std::vector<std::string> calls;
struct ITriggerable {
    virtual void OnTrigger() = 0;
};
class Base : public Object {
public:
    void Plain() { calls.push_back("plain"); }
    virtual void Redraw() { calls.push_back("base"); }
    void Twice(int) {}
    void Twice() { calls.push_back("overload"); }
    Signal<> own;
};
// Inherits from Object by way of Base and from an interface that knows nothing of Object, so
// pointers to the two sides can differ in address.
class Card : public Base, public ITriggerable {
public:
    void Redraw() override { calls.push_back("card"); }
    void OnTrigger() override { calls.push_back("trigger"); }
    void Text(const std::string& t) { calls.push_back(t); }
    void Listen(Signal<>& s) { s.Add(this, &Card::Redraw); }
};
using Calls = std::vector<std::string>;
struct SignalTest : testing::Test {
    void SetUp() override { calls.clear(); }
    void TearDown() override { EXPECT_EQ(Object::ReportAlive(), 0); }
};
}  // namespace

TEST_F(SignalTest, ListenersOfEveryKindAreFoundAgain) {
    Signal<> s;
    auto card = New<Card>();
    s.Add(card.get(), &Card::Plain);
    s.Add(card.get(), &Card::Plain);
    s.Add(card.get(), &Base::Redraw);
    EXPECT_TRUE(s.Has(card.get(), &Card::Redraw));  // the same virtual method, named by another class
    s.Add(static_cast<ITriggerable*>(card), &ITriggerable::OnTrigger, 5);
    SignalBinding* lambda = s.Add(card.get(), [] { calls.push_back("lambda"); });
    s.Invoke();
    // Priority 5 puts the trigger first although it was added later. Plain was added twice but is
    // heard once, and Base::Redraw reaches the override in Card.
    EXPECT_EQ(calls, (Calls{"trigger", "plain", "card", "lambda"}));
    s.Remove(card.get(), &Card::Redraw);
    s.Remove(card.get(), &Card::Plain);
    s.Remove(lambda);
    s.Remove(static_cast<ITriggerable*>(card), &ITriggerable::OnTrigger);
    EXPECT_EQ(s.ToString(), "[Signal active:True numListeners:0]");
}

TEST_F(SignalTest, ABindingDetachesItself) {
    auto a = New<Card>();
    Ref<SignalBinding> binding;
    {
        Signal<> s;
        // The listener captures the variable and not its value, because binding is assigned only
        // after Add has returned.
        binding = s.Add(a.get(), [&] {
            calls.push_back("x");
            binding->Detach();
        });
        EXPECT_EQ(binding->ToString(), "[SignalBinding isOnce:False, isBound:True, active:True]");
        s.Invoke();
        s.Invoke();
        EXPECT_EQ(binding->ToString(), "[SignalBinding isOnce:False, isBound:False, active:False]");
        // Bound to a signal that dies at the end of this block, so that Detach can be tried on a
        // binding that outlived it.
        binding = s.Add(a.get(), [] {});
    }
    Object::Sweep();
    binding->Detach();  // its signal is gone
    EXPECT_EQ(calls, Calls{"x"});
}

TEST_F(SignalTest, ASnapshotIsDispatched) {
    Signal<int> s;
    auto a = New<Card>(), b = New<Card>();
    std::string log;
    SignalBinding* second = nullptr;
    s.Add(
        a.get(),
        [&](int i) {
            log += "a" + std::to_string(i);
            // Both changes come during the dispatch: the listener removed here is skipped although
            // its turn was still to come, and the one added here has to wait for the next Invoke.
            s.Remove(second);
            s.Add(a.get(), [&](int) { log += "late"; });
        },
        2);
    second = s.Add(b.get(), [&](int) { log += "never"; }, 1);
    s.Add(
        b.get(),
        [&](int) {
            log += "c";
            s.Halt();
        },
        0, true);
    s.Add(b.get(), [&](int) { log += "d"; }, -1);
    s.Invoke(7);
    // By priority the first logs "a7", the second has been removed, the third logs "c" and halts,
    // and "d" is not reached.
    EXPECT_EQ(log, "a7c");
    // Left are the first, the one added late and "d". The third was added as a once-only listener
    // and is gone after its call.
    EXPECT_EQ(s.numListeners(), 3);
}

TEST_F(SignalTest, TheDeadAreNotCalled) {
    Signal<> s;
    auto a = New<Card>();
    auto b = New<Card>();
    a->own.Add(b.get(), [&] { a = nullptr; });  // the signal's owner and its listener go in mid-dispatch
    a->own.Add(b.get(), [&] {
        calls.push_back("still");
        b = nullptr;
    });
    a->own.Add(b.get(), &Card::Plain);
    a->own.Invoke();
    // b is still alive for the second listener and is dropped there, so Plain, the third, has
    // nobody left to be called on.
    EXPECT_EQ(calls, Calls{"still"});
    {
        auto c = New<Card>();
        c->Listen(s);
    }
    s.Invoke();
    // c died at the end of its block without removing itself, and its binding no longer counts.
    EXPECT_EQ(s.numListeners(), 0);
}

TEST_F(SignalTest, AFailingListenerEndsTheDispatch) {
    Signal<> s;
    auto a = New<Card>();
    s.Add(a.get(), [] { throw std::runtime_error("x"); }, 1, true);
    s.Add(a.get(), &Card::Plain);
    EXPECT_THROW(s.Invoke(), std::runtime_error);
    // The exception leaves Invoke before the second listener runs, and the once-only listener that
    // threw stays bound.
    EXPECT_EQ(s.numListeners(), 2);
    EXPECT_TRUE(calls.empty());
}

TEST_F(SignalTest, Refs) {
    auto card = New<Card>();
    Ref<Base> base = card;
    Ref<ITriggerable> face = card;
    EXPECT_TRUE(base == card && card == base.get() && face);
    // The weak reference does not keep the card alive. It holds as long as face is the last strong
    // one and turns false as soon as that is cleared, with no Sweep needed.
    Weak<ITriggerable> weak = face.get();
    card = nullptr;
    base = nullptr;
    EXPECT_TRUE(weak);
    weak->OnTrigger();
    face = nullptr;
    EXPECT_FALSE(weak);
    EXPECT_THROW(weak->OnTrigger(), NoneError);
    EXPECT_THROW(card->Plain(), NoneError);
}

namespace {
std::vector<Ref<Object>> shelf;
struct Registered : Object {
    // Stores a reference to the object before its construction has finished, and may then fail.
    explicit Registered(bool fails = false) {
        shelf.push_back(this);
        if (fails) throw std::runtime_error("late");
    }
};
}  // namespace

TEST_F(SignalTest, AConstructorMayHandOutItsObject) {
    auto* object = New<Registered>().get();
    Object::Sweep();
    // The Ref returned by New is gone at the end of its statement, so the one on the shelf alone
    // has to carry the object through Sweep.
    EXPECT_EQ(shelf.at(0), object);
    shelf.clear();
    // Here a reference is left to an object whose constructor failed, which must stop the program.
    // The death test runs in a child process, so the shelf of this one stays empty.
    EXPECT_DEATH(New<Registered>(true).get(), "_refs <= 1");
}
