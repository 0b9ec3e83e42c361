/*
 * Plays a three-frame sprite animation step by step and records what it reports. The fixture
 * connects both signals to one string, shown, where a digit is the index of a frame and c marks
 * completion. Play clears that string and then steps the engine by 0.1 seconds, the length of one
 * frame, so each step moves the animation by one. What StartAnimation reports at once is therefore
 * seen only if shown is read before Play.
 */
#include <gtest/gtest.h>
#include "engine/Engine.h"
#include "engine/graphics/Graphics.h"
#include "foundation/SpriteAnimator.h"

namespace {
struct SpriteAnimatorTest : testing::Test {
    std::string shown;
    Ref<SpriteAnimation> animation = New<SpriteAnimation>();
    SpriteAnimator* animator = nullptr;
    SpriteView* view = nullptr;

    std::vector<FrameAnimation> Frames(std::vector<int> widths) {
        std::vector<FrameAnimation> frames;
        auto texture = New<Texture>(100, 100, std::vector<uint8_t>(40000));
        // Each sprite has its own width and a negative height one larger in size, so a frame can
        // be told by its width and the height check has to cope with the sign.
        for (int width : widths)
            frames.push_back({New<Sprite>(texture.get(), Rect{0, 60, float(width), -float(width + 1)}), 0.1f});
        return frames;
    }
    void SetUp() override {
        Engine::Start(nullptr);
        SceneObject* node = SceneObject::Make("layer");
        view = node->Add<SpriteView>();
        animator = node->Add<SpriteAnimator>();
        animation->Init(animator, view, Frames({20, 48, 32}));
        animation->onFrameChange().Add(animator, [this](int i) { shown += std::to_string(i); });
        animation->onCompleteSignal().Add(animator, [this] { shown += "c"; });
    }
    void TearDown() override { Engine::Stop(); }
    std::string Play(int frames) {
        shown.clear();
        while (frames--) Engine::Step(0.1f);
        return shown;
    }
};
}  // namespace

TEST_F(SpriteAnimatorTest, PlaysOnceOrInALoop) {
    // Index 7 lies beyond the three frames, so playing starts at 0.
    animation->StartAnimation(7);
    EXPECT_EQ(shown, "0");
    EXPECT_EQ(Play(5), "12c");
    EXPECT_EQ(view->sprite()->rect.width, 32);
    animation->SetLoop(true);
    animation->StartAnimation(1);
    // Frame 1 was reported on starting and cleared by Play, so the string begins with 2; in a loop
    // no completion is reported.
    EXPECT_EQ(Play(6), "201201");
    animation->StartAnimation(2);
    EXPECT_EQ(Play(3), "012");
    animation->GotoAndStop(1);
    EXPECT_EQ(view->sprite()->rect.width, 48);
    EXPECT_EQ(Play(3), "");
}

TEST_F(SpriteAnimatorTest, MayStartAgainAtItsEnd) {
    int rounds = 0;
    // Restarts from within the completion signal, twice. The first round lacks its 0 because Play
    // cleared it; the later ones report theirs in the same step as the c before.
    animation->onCompleteSignal().Add(animator, [&] {
        if (++rounds < 3) animation->StartAnimation();
    });
    animation->StartAnimation();
    EXPECT_EQ(Play(12), "12c012c012c");
}

TEST_F(SpriteAnimatorTest, SizesAndEmptyLists) {
    EXPECT_EQ(animator->maxWidth(), 48);
    // The tallest frame is 48 wide and -49 high, and the sign is dropped.
    EXPECT_EQ(animator->maxHeight(), 49);
    animation->Init(animator, view, Frames({90}));
    // The size was measured with the first list and stays, though the new frame is 90 wide.
    EXPECT_EQ(animator->maxWidth(), 48);
    animation->Init(animator, view, {});
    animation->SetLoop(true);
    shown.clear();
    animation->StartAnimation();
    // Without frames the animation completes at once, even in a loop, which could otherwise never
    // end.
    EXPECT_EQ(shown, "c");
    EXPECT_THROW(animation->Init(nullptr, view, {}), std::invalid_argument);
    animation->Destroy();
    // One frame lets the destruction take effect, after which starting throws.
    Play(1);
    EXPECT_THROW(animation->StartAnimation(), NoneError);
}
