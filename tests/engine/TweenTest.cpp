/*
 * Checks tweens and sequences: start values, delays, endings, loops, callbacks and the ready-made
 * animations for nodes and views. A test sets up tweens, lets Steps move time in exact portions,
 * and compares the animated value and the letters that callbacks added to calls. Most durations
 * and steps are halves and quarters, so positions can be compared exactly. A tween reads its start
 * from the getter when it begins and not when it is made, so what a test assigns in between
 * matters. TearDown ends the tweens first, since their functions point into the fixture.
 */
#include <gtest/gtest.h>
#include "engine/core/Time.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Tween.h"

namespace {
struct TweenTest : testing::Test {
    std::string calls;
    float value = 0;
    std::function<void()> Call(const char* name) {
        return [this, name] { calls += name; };
    }
    // Linear instead of the default ease, so that the expected values can be worked out as plain
    // fractions of the time.
    Tween* To(float end, float seconds) {
        return Tween::To([this] { return value; }, [this](float v) { value = v; }, end, seconds)->SetEase(Ease::Linear);
    }
    // Time is advanced before the tweens are stepped, as Step tells tweens made before this
    // advance from those made after it.
    void Steps(int count, float seconds) {
        while (count--) {
            Time::Advance(seconds);
            Tween::Step(seconds);
            Object::Sweep();
        }
    }
    void TearDown() override {
        Tween::KillAll();
        Scene::Shutdown();
        EXPECT_EQ(Object::ReportAlive(), 0);
    }
};
}  // namespace

TEST_F(TweenTest, ReadsItsStartWhenItBegins) {
    To(10, 1)->SetDelay(0.5f)->OnStart(Call("s"))->OnUpdate(Call("."))->OnComplete(Call("c"))->OnKill(Call("k"));
    Steps(1, 0.25f);
    value = 2;
    Steps(1, 0.25f);
    EXPECT_EQ(value, 2);
    Steps(2, 0.25f);
    // The tween began after its delay, when value was 2, so halfway it is 2 + (10 - 2) * 0.5 = 6.
    // A start read at creation would give 5.
    EXPECT_EQ(value, 6);
    Steps(2, 0.25f);
    EXPECT_EQ(value, 10);
    value = 3;
    Steps(2, 0.25f);
    EXPECT_EQ(value, 3);
    // Five updates: one at the start with 0.5 s on the clock and one for each of the next four
    // quarters. Complete comes before kill, and afterwards value is left alone.
    EXPECT_EQ(calls, "s.....ck");
}

TEST_F(TweenTest, CountsNoTimeFromBeforeItsStart) {
    Time::Advance(1);
    To(10, 1);
    // The tween was made after the clock had advanced, so this step belongs to time before it
    // existed and must not move it.
    Tween::Step(1);
    EXPECT_EQ(value, 0);
    Steps(1, 0.5f);
    EXPECT_EQ(value, 5);
}

TEST_F(TweenTest, Endings) {
    // Each ending is applied halfway, at value 5, and followed by one more second. value and calls
    // are what is expected after that second.
    struct {
        std::function<void(Tween*)> end;
        float value;
        const char* calls;
    } cases[] = {
        {[](Tween* t) { t->Kill(); }, 5, "k"},
        {[](Tween* t) {
             t->Kill(true);
             t->Kill(true);
         },
         10, "ck"},
        {[](Tween* t) { t->OnComplete({})->Kill(true); }, 10, "k"},
        {[](Tween* t) { t->Pause(); }, 5, ""},
        {[](Tween* t) {
             t->Pause();
             t->Resume();
         },
         10, "ck"},
        {[](Tween* t) { t->Restart(); }, 10, "ck"},
        {[](Tween* t) { t->SetSpeed(-1); }, 0, ""},
    };
    int index = 0;
    for (auto& [end, want, wantCalls] : cases) {
        calls.clear();
        value = 0;
        Ref<Tween> tween = To(10, 1)->OnComplete(Call("c"))->OnKill(Call("k"));
        Steps(1, 0.5f);
        end(tween);
        Steps(4, 0.25f);
        EXPECT_EQ(value, want) << index;
        EXPECT_EQ(calls, wantCalls) << index++;
        Tween::KillAll();
    }
}

TEST_F(TweenTest, Loops) {
    struct {
        int count;
        LoopType type;
        std::vector<float> values;
    } cases[] = {
        {2, LoopType::Restart, {2, 4, 2, 4, 4}},  // at a loop's very end it already begins anew
        {2, LoopType::Yoyo, {2, 4, 2, 0, 0}},
        {2, LoopType::Incremental, {2, 4, 6, 8, 8}},
        {-1, LoopType::Yoyo, {2, 4, 2, 0, 2}},
    };
    for (auto& [count, type, values] : cases) {
        value = 0;
        Ref<Tween> tween = To(4, 1)->SetLoops(count, type);
        for (size_t i = 0; i < values.size(); ++i) {
            Steps(1, 0.5f);
            // At the end of its first loop a restarting tween is already back at its beginning, so
            // the second value is not compared in that case.
            if (type != LoopType::Restart || i != 1)
                EXPECT_EQ(value, values[i]) << count << " " << int(type) << " " << i;
        }
        // Of the cases above, the endless one alone is still playing after 2.5 seconds.
        EXPECT_EQ(tween->playing(), count < 0);
        tween->Kill(true);
        EXPECT_FALSE(tween->active());
    }
}

TEST_F(TweenTest, ASequencePlaysItsStepsInTurn) {
    auto sequence = New<Sequence>();
    sequence->Append(To(4, 1)->OnComplete(Call("a")))
        ->Call(Call("b"))
        ->AppendPause(1)
        ->Join(Tween::DelayedCall(Call("j"), 0.5f))
        ->Append(To(8, 1))
        ->Insert(0.5f, Tween::DelayedCall(Call("i"), 0));
    // Append moves the end of the sequence on, while Join starts with the step before it. So the
    // first tween takes 0 to 1, "b" comes at 1, the pause lasts from 1 to 2 with "j" at 1.5, and
    // the last tween takes 2 to 3. Insert places "i" at 0.5 without shifting anything.
    sequence->OnComplete(Call("c"));
    EXPECT_EQ(sequence->duration(), 3);
    std::string trace;
    for (int i = 0; i < 7; ++i) {
        Steps(1, 0.5f);
        trace += std::to_string(int(value)) + calls + " ";
        calls.clear();
    }
    EXPECT_EQ(trace, "2i 4ab 4j 4 6 8c 8 ");
}

TEST_F(TweenTest, ASequenceMayLoopRestartAndHoldOthers) {
    auto inner = New<Sequence>();
    inner->Append(To(4, 1))->Append(To(0, 1));
    auto outer = New<Sequence>();
    outer->AppendPause(0)->Append(inner)->Call(Call("x"))->SetLoops(2);
    Steps(1, 0.5f);
    EXPECT_EQ(value, 2);
    // The clock is now at 3.5 and one loop takes 2, so the second loop is at 1.5, halfway back
    // from 4 to 0. The call at the end of the first loop must not be lost in the jump.
    Steps(1, 3);  // into the second loop
    EXPECT_EQ(calls, "x");
    EXPECT_EQ(value, 2);
    Steps(1, 1);
    EXPECT_EQ(calls, "xx");
    EXPECT_FALSE(outer->active());
    outer->Restart();
    Steps(1, 0.5f);
    EXPECT_EQ(value, 2);
    // Completing by Kill jumps to the end value but does not run the Call steps that are passed
    // over, so calls stays at "xx".
    outer->Kill(true);
    EXPECT_EQ(value, 0);
    EXPECT_EQ(calls, "xx");

    auto swing = New<Sequence>();
    swing->Append(To(4, 1))->Append(To(5, 1))->Call(Call("e"))->SetLoops(-1, LoopType::Yoyo);
    std::string trace;
    for (int i = 0; i < 8; ++i) {
        Steps(1, 1);
        trace += std::to_string(int(value));
    }
    // Backwards the steps run in reverse order, 5 to 4 and then 4 to 0, and each turning point is
    // shown once.
    EXPECT_EQ(trace, "45404540");
}

TEST_F(TweenTest, TargetsEndTheirTweens) {
    SceneObject* node = SceneObject::Make("node");
    SceneObject* other = SceneObject::Make("other");
    Animate::Move(node, {10, 0}, 1)->OnComplete(Call("never"));
    Tween::DelayedCall(Call("never"), 0.5f)->SetTarget(node);
    auto chain = New<Sequence>();
    chain->Append(Animate::Scale(node, 2, 1))->Call(Call("never"));
    Ref<Tween> theirs = Animate::Scale(other, 2, 1)->SetEase(Ease::Linear);
    auto mixed = New<Sequence>();
    mixed->Append(Animate::MoveX(other, 8, 1));
    Steps(1, 0.25f);
    // Ends whatever is tied to the node: the move, the delayed call through SetTarget, and the
    // chain with its final call, so "never" is not heard.
    node->DestroyNow();
    Steps(1, 0.25f);
    // The scale of the other node goes on undisturbed, from 1 to 2 and halfway there. KillAll
    // freezes it at 1.5, while MoveX, as a step of a sequence, still reaches 8.
    EXPECT_EQ(other->scale(), (Vec2{1.5f, 1.5f}));
    Tween::KillAll(other);  // but not the step inside a sequence
    Steps(3, 0.25f);
    EXPECT_EQ(other->scale(), (Vec2{1.5f, 1.5f}));
    EXPECT_EQ(other->position().x, 8);
    EXPECT_EQ(calls, "");
}

TEST_F(TweenTest, CallbacksMayDoAnything) {
    Ref<Tween> self;
    int rounds = 0;
    self = To(1, 0.5f)->OnComplete([&] {
        To(7, 0.5f);
        if (++rounds < 2) self->Restart();
    });
    // An exception from a callback is logged and does not leave Step, so the tweens after it still
    // get their turn.
    To(0, 9)->OnUpdate([&] { throw std::runtime_error("x"); });
    Ref<Tween> brief = To(0, 9);
    brief->OnUpdate([&] {
        brief->Kill();
        Tween::KillAll();
        calls += "k";
    });
    int logged = 0;
    logHook = [&](LogKind, const std::string&) { ++logged; };
    Steps(3, 0.5f);
    logHook = nullptr;
    // All of this happens in the first step. self completes and restarts, but brief then kills
    // every tween, so there is no second round and no second message.
    EXPECT_EQ(rounds, 1);
    EXPECT_EQ(calls, "k");
    EXPECT_EQ(logged, 1);
}

TEST_F(TweenTest, NodesOnTheirWay) {
    SceneObject* node = SceneObject::Make("node");
    node->SetRotation(350);
    Animate::Rotate(node, 10, 1)->SetEase(Ease::Linear);
    Ref<Tween> path = Animate::Path(node, {{50, 50}, {100, 0}}, 1)->SetEase(Ease::Linear);
    Steps(1, 0.5f);
    // From 350 to 10 the short way leads up through 360, so halfway is 360 and not 180.
    EXPECT_EQ(node->rotation(), 360);
    EXPECT_NEAR(node->position().x, 50, 0.01f);
    EXPECT_NEAR(node->position().y, 50, 0.01f);
    Steps(1, 0.5f);
    EXPECT_EQ(node->position(), (Vec2{100, 0}));

    // The strength is 0 in x and 9 in y, so x has to stay at 100 while y peaks near 9, and the
    // node ends exactly where it began.
    Animate::Shake(node, {0, 9}, 0.5f, 4, 1, false);
    float highest = 0;
    for (int i = 0; i < 50; ++i) {
        Steps(1, 0.01f);
        highest = std::max(highest, std::abs(node->position().y));
        EXPECT_NEAR(node->position().x, 100, 0.2f);
    }
    EXPECT_NEAR(highest, 9, 0.2f);
    Steps(1, 0.1f);
    EXPECT_EQ(node->position(), (Vec2{100, 0}));

    Animate::Jump(node, {100, 0}, 70, 2, 1);
    Steps(1, 0.25f);
    // Two jumps in one second take half a second each, so the first is at its top after 0.25 and
    // on the ground again after 0.5.
    EXPECT_NEAR(node->position().y, 70, 0.01f);
    Steps(1, 0.25f);
    EXPECT_NEAR(node->position().y, 0, 0.01f);
}

TEST_F(TweenTest, ViewsChangeTheirLook) {
    SceneObject* node = SceneObject::Make("node");
    auto* group = node->Add<FadeGroup>();
    auto* picture = node->Add<Picture>();
    Animate::Fade(group, 0.5f, 1);
    Animate::Tint(picture, Color{0, 1, 0, 0.5f}, 1);
    Animate::Fill(picture, 0, 1);
    Animate::Grey(picture, 1, 1);
    Animate::Size(node, {30, 40}, 1);
    Steps(1, 1);
    EXPECT_EQ(group->alpha(), 0.5f);
    EXPECT_EQ(picture->color(), (Color{0, 1, 0, 0.5f}));
    EXPECT_EQ(picture->fillAmount(), 0);
    EXPECT_EQ(picture->grey, 1);
    EXPECT_EQ(node->size(), (Vec2{30, 40}));
}

TEST_F(TweenTest, EasesBeginAndEndWhereTheyShould) {
    // Walks the enum by number up to InOutBounce, so an ease declared behind that one would not be
    // covered. The third check looks for a jump in the middle, where the InOut curves join their
    // halves.
    for (int i = 0; i <= int(Ease::InOutBounce); ++i) {
        EXPECT_NEAR(Eased(Ease(i), 0), 0, 1e-3f) << i;
        EXPECT_NEAR(Eased(Ease(i), 1), 1, 1e-3f) << i;
        EXPECT_NEAR(Eased(Ease(i), 0.4999f), Eased(Ease(i), 0.5001f), 0.03f) << i;
    }
    // OutQuad gives 1 - 0.5 * 0.5 = 0.75. OutBack is above 1 here because it overshoots its end.
    EXPECT_NEAR(Eased(Ease::OutQuad, 0.5f), 0.75f, 1e-6f);
    EXPECT_NEAR(Eased(Ease::OutBack, 0.5f), 1.0877f, 1e-3f);
    EXPECT_NEAR(Eased(Ease::OutBounce, 0.5f), 0.765625f, 1e-4f);
}

namespace {
class Waiting : public Object {
public:
    Task<> Wait(Ref<Tween> tween, std::string* calls) {
        // tween is a Ref held by the coroutine, so it stays available for the whole wait. The task
        // goes on within the step that ends the tween.
        co_await tween->Finished();
        *calls += "done";
    }
};
}  // namespace

TEST_F(TweenTest, ItsEndCanBeAwaited) {
    auto waiting = New<Waiting>();
    waiting->Wait(To(1, 1), &calls).Forget();
    Steps(1, 0.5f);
    EXPECT_EQ(calls, "");
    Steps(1, 0.5f);
    EXPECT_EQ(calls, "done");
}
