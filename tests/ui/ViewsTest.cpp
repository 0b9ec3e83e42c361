/*
 * Drives controls by calls, passing time and pointer input, then checks what they show. A test
 * makes its view with the fixture's Make, changes it, lets Frames run where something has to move,
 * and reads the result. The times given to Frames belong to the expectations: changing a duration
 * in a control can break a test here. PassingView and CountingTarget write down the calls they
 * get, so their order and number can be checked.
 */
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "features/economy/costs/ResourceBars.h"
#include "features/hud/panels/StorageProgressView.h"
#include "features/rewards/FakeBars.h"
#include "features/rewards/ParticleImageAnimationControllerBase.h"
#include "features/rewards/ParticleImageAnimationControllerHUD.h"
#include "net/UserRecords.h"
#include "tests/ui/ControlsFixture.h"
#include "ui/controls/Commentators.h"
#include "ui/controls/Pathway.h"
#include "ui/controls/SegmentedProgress.h"
#include "ui/controls/SwipeHandler.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"
#include "ui/scrollers/CarouselScroller.h"

namespace {
struct ViewsTest : ControlsTest {};
}  // namespace

TEST_F(ViewsTest, StepsFillUpToTheirNode) {
    auto* steps = Make<SegmentedProgress>("steps", {100, 100}, {300, 46});
    int complete = 0;
    steps->OnComplete.Add(steps, [&] { ++complete; });
    auto marks = [&] {
        int count = 0;
        // Doomed nodes are left out, so steps on their way to being destroyed don't count.
        for (auto* one : steps->node->GetAllBelow<ToggleCompleteNode>())
            count += !one->node->doomed() && one->_completeMark->activeSelf();
        return count;
    };
    steps->Initialize(2, 4);
    // Four steps on a width of 300 are 75 each, and the expected fill reaches 10 past the step: 2
    // * 75 + 10 = 160, and 85 for one step. At the last step it stops at the full 300.
    EXPECT_FLOAT_EQ(steps->fill->sizeDelta().x, 160);
    EXPECT_EQ(marks(), 2);
    steps->SetLevel(2);
    Frames(0.4f);
    EXPECT_EQ(complete, 0);
    steps->SetLevel(4);
    Frames(0.4f);
    EXPECT_EQ(complete, 1);
    EXPECT_FLOAT_EQ(steps->fill->sizeDelta().x, 300);
    steps->SetLevel(1);
    Frames(0.4f);
    EXPECT_FLOAT_EQ(steps->fill->sizeDelta().x, 85);
    // The fill goes back with the level but the marks don't: three are expected at level 1, more
    // than the two at the start.
    EXPECT_EQ(marks(), 3);
    steps->Initialize(0, 1);
    EXPECT_EQ(steps->fill->sizeDelta().x, 0);

    // With redraw, whole rounds drop out and 2.25 fills 0.25 of the ring. Without it the fill
    // stops at 1. The same ring goes through the cases in turn, so each one also has to replace
    // the colour and fill of the one before.
    auto* ring = Make<CircleProgress>("ring", {500, 100}, {100, 100});
    struct {
        bool redraw;
        float value, fill;
        Color color;
    } cases[] = {{true, 2.25f, 0.25f, ring->lowProgressColor},
                 {false, 2.25f, 1, ring->highProgressColor},
                 {false, 0.5f, 0.5f, ring->mediumProgressColor},
                 {false, 0.33f, 0.33f, ring->highProgressColor}};
    for (auto& one : cases) {
        // These are two overloads, told apart by their arguments: the bool sets the mode, and the
        // value is then drawn in that mode.
        ring->Init(one.redraw);
        ring->Init(one.value, false);
        EXPECT_FLOAT_EQ(ring->progressImage->fillAmount(), one.fill);
        EXPECT_EQ(ring->progressImage->color(), one.color) << one.value;
    }
}

namespace {
// Goes again as soon as it has come, as a timer does that has run out.
class PassingView : public UIComponent {
public:
    void AfterAddedToStage() override {
        // Written before hiding, so "in " comes first even if SetVisible reports the removal at
        // once.
        heard += "in ";
        SetVisible(false);
    }
    void AfterRemovedFromStage() override { heard += "out "; }
    std::string heard;
    VIEW(PassingView)
};
PARTS(PassingView, UIComponent)
}  // namespace

TEST_F(ViewsTest, AViewThatHidesAsItEntersEntersAgain) {
    auto* view = Make<PassingView>("timer", {0, 0}, {100, 100});
    Frames(0.1f);
    EXPECT_EQ(view->heard, "in out ");
    // The second "in " proves that hiding during the entry left the view properly off the stage.
    // If it still counted as present, showing it again would report nothing.
    view->SetVisible(true);
    Frames(0.1f);
    EXPECT_EQ(view->heard, "in out in out ");
}

TEST_F(ViewsTest, PathsBendBetweenTheirEnds) {
    auto* map = Make<PathwayRenderer>("map", {0, 0}, {10, 10});
    // The bulge grows with the distance, at about 0.27 of it: 26.8 for 100 and 8 for 30. The
    // rotation is the direction of the target in degrees, so {0, 100} gives 90.
    struct {
        Vec2 to;
        const char* orientation;
        int dots;
        float rotation, bulge;
    } cases[] = {{{100, 0}, "left", 3, 0, 26.8f},  {{30, 0}, "left", 1, 0, 8},
                 {{0, 100}, "left", 3, 90, 26.8f}, {{-100, 0}, "left", 3, 180, 26.8f},
                 {{100, 0}, "right", 3, 0, 26.8f}, {{0, -100}, "left", 3, -90, 26.8f}};
    for (auto& one : cases) {
        auto* dot = Templates::Make<PathNode>("dot", canvas);
        SceneObject* path = map->RenderPathBetweenPoints({0, 0}, one.to, dot, false, one.orientation);
        ASSERT_EQ(path->childCount(), one.dots);
        // The remainder makes angles a full turn apart equal: 270 against -90 differs by 360,
        // which leaves 0.
        EXPECT_NEAR(std::remainder(path->rotation() - one.rotation, 360.f), 0, 0.01f);
        // Half the count, rounded down, is the middle dot: index 1 of three, index 0 of one. The
        // end is found by sending a point on the path's own x axis through its matrix, so {100, 0}
        // turned by 90 degrees must land on {0, 100}.
        const Vec2 middle = path->child(one.dots / 2)->position(),
                   end = path->localMatrix().Apply({one.to.length(), 0});
        EXPECT_NEAR(middle.x, one.to.length() / 2, 0.1f);
        // The dots' own positions bulge the same way for "left" and "right". The side comes from
        // the negative y scale checked below.
        EXPECT_NEAR(middle.y, one.bulge, 0.3f);
        EXPECT_NEAR((end - path->position() - one.to).length(), 0, 0.1f);
        EXPECT_EQ(path->scale().y, one.orientation[0] == 'l' ? 1 : -1);
        path->DestroyNow();
    }
    auto* dot = Templates::Make<PathNode>("dot", canvas);
    // Two equal points have no distance between them, so no path is returned.
    EXPECT_FALSE(map->RenderPathBetweenPoints({5, 5}, {5, 5}, dot, true, "left"));
    SceneObject* path = map->RenderPathBetweenPoints({0, 0}, {200, 0}, dot, true, "left");
    Frames(0.3f);
    // Read before StopAnimation, which shows the remaining dots at once. At 0.3 seconds the last
    // dot must still be hidden.
    const float last = path->child(path->childCount() - 1)->Get<PathNode>()->alpha();
    map->StopAnimation();
    EXPECT_EQ(last, 0);
    EXPECT_EQ(path->child(path->childCount() - 1)->Get<PathNode>()->alpha(), 1);
}

TEST_F(ViewsTest, CommentatorsSpeakInTurn) {
    Translator::translations = {{"hi", "Hello!"}, {"bye", "See you!"}};
    auto* controller = Make<CommentatorViewController>("cast", {100, 100}, {270, 330});
    IRawCommentatorData record;
    record.comments["open"] = {{3, "hi"}};
    record.comments["buy"] = {{3, "bye"}};
    controller->ShowActionComment("buy");  // nobody is there yet
    controller->SetCommentatorsData({record, record});
    controller->DrawCommentators(true);
    auto said = [&](size_t i) {
        auto* view = controller->commentators[i]->commentController->commentView.get();
        // A bubble that is fading out keeps its text, so one at half its alpha or less counts as
        // silent.
        return view->alpha() > 0.5f ? view->textState->text() : "";
    };
    controller->ShowActionComment("open");
    Frames(0.5f);
    // The "buy" request made before there was a cast is not lost: the first commentator speaks it,
    // and "open" goes to the second.
    EXPECT_EQ(said(0), "See you!");
    EXPECT_EQ(said(1), "Hello!");
    Frames(3);
    EXPECT_EQ(said(0), "");
    controller->ShowActionComment("open");
    Frames(0.5f);
    // The joined texts equal one greeting, so exactly one of the two is speaking, whichever it is.
    EXPECT_EQ(said(0) + said(1), "Hello!");
    Input::Press(controller->commentators[0]->node->worldRect().center());
    Frames(6);  // a finger keeps the bubble open
    EXPECT_EQ(said(0), "Hello!");
    // Let go away from the commentator, after which the bubble has to close by itself.
    Input::Release({1000, 600});
    Frames(3.2f);
    EXPECT_EQ(said(0), "");
    Tap(MiddleOf(controller->commentators[0]->node));  // says it again
    Frames(0.5f);
    EXPECT_EQ(said(0), "Hello!");
    // The translations are static and would otherwise carry over into later tests.
    Translator::translations = {};
}

namespace {
struct CountingTarget : ParticleImageTargetBase {
    void UpdateData() override { shown.push_back(_totalPointAmount); }
    void IterateFakePointAmount() override {
        // The cast drops the fraction. A reward of 95 in 30 steps gives 3.17 a step, counted as 3,
        // so the steps add up to 90 and the last 5 must come at the end.
        _totalPointAmount += static_cast<int>(_particleIncreaseCoef);
        UpdateData();
    }
    std::vector<int> shown;
    VIEW(CountingTarget)
};
PARTS(CountingTarget, ParticleImageTargetBase)
}  // namespace

TEST_F(ViewsTest, RewardsArriveOneByOneAndAddUp) {
    auto* window = SceneObject::Make("window", canvas);
    auto* flights = window->Add<ParticleImageAnimationControllerBase>();
    flights->Init(ParticleImageAnimationControllerHUD::EmitterPrefabPath);
    int ends = 0;
    flights->OnCompleteGetRewardsSignal.Add(flights, [&] { ++ends; });
    // The amount passed to Play is 100 each time. With after set, it already includes the reward,
    // so a reward of 5 counts from 95 up to 100. Otherwise it is the start, and 30 leads to 130. A
    // reward above 30 still takes 30 steps.
    struct {
        int reward;
        bool after;
        size_t steps;
        int before, last;
    } cases[] = {{30, false, 30, 129, 130}, {95, false, 30, 190, 195}, {5, true, 5, 99, 100}};
    for (auto& one : cases) {
        auto* target = Make<CountingTarget>("purse", {1700, 900}, {100, 100});
        // Starts hidden, because Play itself has to show the target and hide it again when the
        // flight is over.
        target->node->SetActive(false);
        flights->Play(one.reward, 100, target, {300, 200}, one.after, static_cast<Sprite*>(nullptr));
        Frames(0.5f);
        EXPECT_TRUE(target->visible());
        Frames(1.4f);
        // One entry for the starting amount, one for each step and one for the exact total at the
        // end. Index steps is therefore the last counted step: 100 + 30 * 3 = 190 for the reward
        // of 95, before the closing 195.
        ASSERT_EQ(target->shown.size(), one.steps + 2);
        EXPECT_EQ(target->shown[one.steps], one.last == 130 ? 130 : one.last == 195 ? 190 : 100);
        EXPECT_EQ(target->shown.back(), one.last);
        Frames(0.8f);
        EXPECT_FALSE(target->visible());
        target->node->DestroyNow();
    }
    EXPECT_EQ(ends, 3);
    auto* target = Make<CountingTarget>("purse", {1700, 900}, {100, 100});
    flights->Play(10, 0, target, {300, 200}, false, static_cast<Sprite*>(nullptr));
    Frames(0.1f);
    // Switching the window off in mid-flight ends it quietly: no completion signal comes, and the
    // target keeps just its starting entry.
    window->SetActive(false);
    Frames(2);
    EXPECT_EQ(ends, 3);
    EXPECT_EQ(target->shown.size(), 1u);
}

namespace {
struct Story : Object, IRenderableEnhancedModel {
    EnhancedScrollerCellView* GetItemPrefab(const std::string&) override {
        // The path must match the one StoryCell is registered under below. The type asked for is
        // ignored.
        return Templates::Load("Prefabs/Items/StoryCell")->Get<EnhancedScrollerCellView>();
    }
};
class StoryCell : public CarouselDrawableItem {
    VIEW(StoryCell)
};
PARTS(StoryCell, CarouselDrawableItem)
TEMPLATE(StoryCell, "Prefabs/Items/StoryCell")
}  // namespace

TEST_F(ViewsTest, CarouselsRestOnACell) {
    auto* view = Make<RenderableScrollerDelegate>("stories", {200, 200}, {1200, 500});
    auto* scroller = SceneObject::Make("scroll", view->node)->Add<CarouselEnhancedScroller>();
    scroller->node->Fill();
    view->scroll = scroller;
    view->Init();
    view->SetDirection(ScrollDirection::Horizontal);
    std::vector<Ref<Story>> stories;
    for (int i = 0; i < 6; ++i) stories.push_back(New<Story>());
    view->SetData(stories);
    Frames(0.1f);
    // The cell's width is known only after a first layout, hence the Frames before it. The
    // paddings that let the first cell reach the middle are worked out from it.
    const float cell = scroller->activeCells().at(0)->node->size().x;
    scroller->CalculatePaddings(cell);
    Frames(0.1f);
    // Returns the index of the cell nearest to the scroller's centre, and also fails if that cell
    // is 1.5 or more away, which means the scroller came to rest between two cells.
    auto middle = [&] {
        int nearest = -1;
        float least = 1e9f;
        for (auto& one : scroller->activeCells())
            if (const float away = std::abs(one->node->worldRect().center().x - scroller->node->worldRect().center().x);
                away < least) {
                least = away;
                nearest = one->dataIndex;
            }
        EXPECT_LT(least, 1.5f);
        return nearest;
    };
    EXPECT_EQ(middle(), 0);
    Drag({900, 400}, {850, 400}, 3);  // short, but meant
    Frames(3);
    EXPECT_EQ(middle(), 1);
    // A move of 15 is too short to change the cell, so the scroller springs back. The 50 above was
    // enough.
    Drag({900, 400}, {885, 400}, 3);
    Frames(3);
    EXPECT_EQ(middle(), 1);
    Drag({500, 400}, {600, 400}, 3);
    Frames(3);
    EXPECT_EQ(middle(), 0);
    // Cells shrink by their distance from the middle as a share of the width of 1200. If a cell
    // and its spacing took 300, the cell at index 2 would be 600 away and have a scale of 0.5.
    for (auto& one : scroller->activeCells())
        EXPECT_NEAR(
            one->node->scale().x,
            one->dataIndex == 0 ? 1 : 1 - static_cast<float>(one->dataIndex) * (cell + scroller->spacing) / 1200,
            0.02f);
}

TEST_F(ViewsTest, TheStorageShowsWhatArrives) {
    // The amount stays at 100 throughout, so a higher number on the view comes from the updates.
    // The limit shown is 100 + 20 = 120.
    struct Barn : Object, IStorageProgressDataProvider {
        int GetAmount() const override { return 100; }
        int64_t GetCapacity() const override { return 100; }
        int64_t GetAdditionalCapacity() const override { return 20; }
    };
    auto barn = New<Barn>();
    auto model = New<StorageProgressModel>();
    model->SetProgressDataProvider(barn);
    auto* view = Make<StorageProgressView>("storage", {100, 100}, {220, 68});
    view->Init(model.get());
    bool opened = false;
    model->showStorageSignal.Add(model.get(), [&] { opened = true; });
    Tap(MiddleOf(view->node));
    EXPECT_FALSE(opened);  // while it can't be seen
    model->ShowStorageProgress();
    EXPECT_EQ(view->textFieldProgress->text(), "100/120");
    // Two arrivals in quick succession must add up: 100 + 5 + 3 = 108.
    model->UpdateStorageProgress(5);
    model->UpdateStorageProgress(3);
    Frames(1.4f);
    EXPECT_EQ(view->textFieldProgress->text(), "108/120");
    // Taken while there is still room, to compare with the colour at 120 of 120.
    const Color usual = view->textFieldProgress->color();
    model->UpdateStorageProgress(12);
    Frames(1.4f);
    EXPECT_EQ(view->textFieldProgress->text(), "120/120");
    EXPECT_NE(view->textFieldProgress->color(), usual);
    Tap(MiddleOf(view->node));
    EXPECT_TRUE(opened);
    model->ShowStorageProgress();
    Frames(6.3f);
    // Still up after 6.3 seconds, so it is the hiding below that takes it off the screen and not
    // the time.
    EXPECT_TRUE(view->isOnScreen);
    view->SetVisible(false);  // with its panel
    Frames(0.3f);
    view->SetVisible(true);
    EXPECT_FALSE(view->isOnScreen);
    model->ShowStorageProgress();
    // Showing it again starts from the provider's 100, without the earlier arrivals, and the
    // colour goes back too.
    EXPECT_EQ(view->textFieldProgress->text(), "100/120");
    EXPECT_EQ(view->textFieldProgress->color(), usual);
}

TEST_F(ViewsTest, ACountingBarFollowsOnlyItsFlight) {
    auto coins = Library::Instance().GetResourceData(1)->CreateUserModel({1, 250, {}, {}}, nullptr);
    auto* target = Make<FakeNumericalBar>("purse", {100, 100}, {260, 68});
    target->Init(coins.get());
    target->SetInitialData(1, 250);
    // After SetInitialData the bar must ignore the real resource. One step takes it from 250 to
    // 251, and neither the 40 nor the later 1 shows.
    coins->UpdateAmount(40);
    Frames(0.5f);
    target->IterateFakePointAmount();
    auto* bar = target->node->GetBelow<ResourceProgressBar>();
    EXPECT_EQ(bar->value(), 251);
    coins->UpdateAmount(1);
    EXPECT_EQ(bar->value(), 251);
    EXPECT_EQ(bar->GetAnimationPoint(), bar->icon->node);
}

TEST_F(ViewsTest, TheMouseSwipesToo) {
    auto* handler = Make<SwipeHandler>("pages", {0, 0}, {100, 100});
    std::string heard;
    handler->OnSwipe.Add(handler,
                         [&](SwipeDirection way) { heard += way == SwipeDirection::Right ? "right " : "other "; });
    handler->OnClick.Add(handler, [&](Vec2) { heard += "tap "; });
    Drag({300, 300}, {600, 320});
    Tap({300, 300});
    // The exact string also proves that the drag sets off no click and the tap no swipe. The drag
    // goes 300 across and 20 in height, so the sideways part decides.
    EXPECT_EQ(heard, "right tap ");
}
