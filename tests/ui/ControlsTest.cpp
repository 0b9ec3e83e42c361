/*
 * Drives buttons, bars, timers, arrows, lists, hints and tabs with simulated presses and stepped
 * frames, then compares the signals they send and the texts, sizes and places they show. Two
 * measures meet here: Make, Tap and Drag take canvas units, while PressCalmly, Input and worldRect
 * work in screen pixels. One unit is two thirds of a pixel, so 1920 x 1080 units fill a screen of
 * 1280 x 720, and factors of 2/3 and 1.5 convert between them. The library, the translations and
 * the hint controller are shared, so a test that swaps the first two puts them back.
 */
#include <gtest/gtest.h>
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "engine/Engine.h"
#include "engine/platform/Device.h"
#include "engine/scene/Controls.h"
#include "engine/scene/Parts.h"
#include "engine/scene/ScrollArea.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/ResourceBars.h"
#include "net/UserRecords.h"
#include "tests/ui/ControlsFixture.h"
#include "ui/buttons/Buttons.h"
#include "ui/buttons/CounterButton.h"
#include "ui/buttons/PremiumPriceButtons.h"
#include "ui/buttons/UpgradeButton.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/controls/ProgressBarFill.h"
#include "ui/controls/ProgressBars.h"
#include "ui/controls/TimerViews.h"
#include "ui/hints/ArrowPointer.h"
#include "ui/hints/Hints.h"
#include "ui/images/Icon.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/CategoryLoader.h"

namespace {
// A click shows a hint, for which the two other overrides supply the view and its texts. The hint
// test taps it directly; the first button test lays it under the buttons, where a hint would
// betray a press that went through.
class Jar : public InteractiveUIComponent {
    void OnMouseClickHandler() override { ShowHint(); }
    IHintView* CreateHint() override { return Templates::Create<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView"); }
    void InitHint() override {
        As<HintBaseView>(hint)->Init("Honey", "From the hives behind the mill; the bees like clover best.");
    }
    VIEW(Jar)
};
PARTS(Jar, InteractiveUIComponent)
}  // namespace

TEST_F(ControlsTest, SimpleButtonsTellWhatHappens) {
    struct Case {
        const char* what;
        std::function<void(BaseButtonSimple&)> change;
        float moved;  // pixels, two thirds of a unit each, in the frame of the release
        Vec2 release;
        const char* heard;
    };
    // The button covers x from 100 to 300 and the card ends at 400, so off lies outside both. The
    // edge case lets go at 295: shrunk to 0.9 about its middle, the button would end at 290, and
    // still the click has to count.
    const Vec2 on{200, 150}, off{600, 150};
    const Case cases[] = {
        {"a tap", {}, 0, on, "down click up "},
        {"off", [](auto& button) { button.SetInteractable(false); }, 0, on, "down refused up "},
        {"let go elsewhere", {}, 0, off, "down "},
        {"let go at the edge, from which it has shrunk", {}, 0, {295, 150}, "down click up "},
        {"in a list, a little way", [](auto& button) { button._isScrollable = true; }, 3, on, "down click up "},
        {"in a list, further", [](auto& button) { button._isScrollable = true; }, 4, on, "down "},
        {"no list around it", {}, 6, on, "down click up "},
    };
    auto* card = Make<Jar>("card", {}, {400, 400});
    card->node->Add<Graphic>();
    for (const Case& one : cases) {
        auto* button = Make<BaseButtonSimple>("button", {100, 100}, {200, 108}, card->node);
        std::string heard;
        // All four signals write into one string, so a single comparison checks their number and
        // their order.
        button->onPressedDown.Add(button, [&] { heard += "down "; });
        button->onButtonClick.Add(button, [&] { heard += "click "; });
        button->onNonActiveButtonClick.Add(button, [&] { heard += "refused "; });
        button->onReleased.Add(button, [&] { heard += "up "; });
        // Some cases change nothing, and calling an empty std::function would throw.
        if (one.change) one.change(*button);
        const Vec2 end = one.release * (2 / 3.f);
        PressCalmly(on * (2 / 3.f));
        Frames(0.4f);
        EXPECT_NEAR(button->node->scale().x, 0.9f, 0.001f);
        // The pointer rests beside its end for a moment and covers the last pixels in the frame of
        // the release. In a list 3 pixels still make a click, while 4 leave only the press,
        // without even the release being told.
        Input::Move(end - Vec2{one.moved, 0});
        Frames(0.02f);
        Input::Release(end);
        // Half a second lets the button grow back, as its scale is compared exactly below.
        Frames(0.5f);
        EXPECT_EQ(heard, one.heard) << one.what;
        EXPECT_EQ(HintController::Instance()->node->childCount(), 0) << "Its card answers, too: " << one.what;
        EXPECT_EQ(button->node->scale(), (Vec2{1, 1}));
        // Every case puts its button in the same place, so the old one must be gone before the
        // next press.
        button->node->DestroyNow();
    }
}

TEST_F(ControlsTest, HeldButtonsRepeat) {
    // With an interval of 0.5 s, a hold of 1.19 s contains two full intervals, and one more click
    // makes 3. A hold of 0.1 s contains none, which leaves the one.
    struct {
        float hold;
        int clicks;
    } cases[] = {{1.19f, 3}, {0.1f, 1}};
    for (auto [hold, clicks] : cases) {
        auto* button = Make<BaseButtonSimple>("button", {100, 100}, {200, 108});
        button->onHoldClickInterval = 0.5f;
        int heard = 0;
        button->onButtonClick.Add(button, [&] { ++heard; });
        PressCalmly({133, 100});
        Frames(hold);
        Input::Release({133, 100});
        // A whole second after the release would reveal a button that goes on repeating.
        Frames(1);
        EXPECT_EQ(heard, clicks);
        button->node->DestroyNow();
    }
    // A quick tap on this one tells nothing; its first click comes only from holding.
    auto* counter = Make<SpinnerButton>("plus", {100, 100}, {108, 108});
    int heard = 0;
    counter->onButtonClick.Add(counter, [&] { ++heard; });
    Tap({150, 150});
    EXPECT_EQ(heard, 0);
    PressCalmly({100, 100});
    Frames(0.6f);
    EXPECT_EQ(heard, 1);
    // The press is still down here, so disabling has to end the repetition by itself.
    counter->SetEnable(false);
    Frames(1);
    EXPECT_EQ(heard, 1);
}

TEST_F(ControlsTest, RichButtonsClickOnceWhateverTheyWentThrough) {
    auto* button = Make<UpgradeButton>("upgrade", {100, 100}, {300, 108});
    int clicks = 0, upgrades = 0;
    button->onClick().Add(button, [&] { ++clicks; });
    button->mouseClickSignal.Add(button, [&] { ++upgrades; });
    button->SetEnable(true);
    // Hiding and showing again, after enabling, must not connect the click a second time, or one
    // tap would count twice.
    for (bool visible : {false, true}) {
        button->SetVisible(visible);
        Frames(0.1f);
    }
    Tap({200, 150});
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(upgrades, 1);
    button->SetEnable(false);  // still answers, but tells no upgrade
    Tap({200, 150});
    EXPECT_EQ(clicks, 2);
    EXPECT_EQ(upgrades, 1);
    button->SetInteractable(false);
    Tap({200, 150});
    EXPECT_EQ(clicks, 2);
}

TEST_F(ControlsTest, PricesStandBehindTheirTexts) {
    auto* simple = Make<ButtonSimplePremium>("buy", {0, 0}, {300, 108});
    // A price given as text stands alone as long as no repeatable label is set; the number below
    // is put behind that label.
    simple->SetPrice("25");
    EXPECT_EQ(simple->textFieldLabel->text(), "25");
    simple->labelRepeatableText = "Finish";
    simple->SetPrice(25);
    EXPECT_EQ(simple->textFieldLabel->text(), "Finish 25");
    // Both get the same word from Init, but the extra small button shows the bare price and the
    // big one puts the word before it.
    auto* small = Make<PremiumButtonExtraSmall>("buy", {0, 0}, {300, 108});
    small->Init("Finish");
    small->SetPrice(15);
    EXPECT_EQ(small->label(), "15");
    auto* big = Make<PremiumButtonBig>("buy", {0, 0}, {300, 108});
    big->Init("Finish");
    big->SetPrice(15);
    EXPECT_EQ(big->label(), "Finish 15");
}

TEST_F(ControlsTest, BarsShowTheirValue) {
    // The share is (value - minimum) / (maximum - minimum), raised to power: 5 of 10 squared gives
    // 0.25, and 15 between 10 and 30 gives 5 / 20 = 0.25. An empty range counts as full. The fill
    // stays within 0 and 1 in each case, but the text is clamped only after Init: 15 of 10 reads
    // "10" with it and "15" without.
    struct {
        const char* what;
        int minimum, maximum, value;
        float power;
        bool init;
        float share;
        const char* text;
    } cases[] = {
        {"half", 0, 10, 5, 1, true, 0.5f, "5"},    {"squared", 0, 10, 5, 2, true, 0.25f, "5"},
        {"clamped", 0, 10, 15, 1, true, 1, "10"},  {"not yet clamped", 0, 10, 15, 1, false, 1, "15"},
        {"no range", 5, 5, 3, 1, true, 1, "5"},    {"from a minimum", 10, 30, 15, 1, true, 0.25f, "15"},
        {"below it", 10, 30, 2, 1, false, 0, "2"},
    };
    for (auto& one : cases) {
        auto* bar = Make<BaseProgressBar>("bar", {0, 0}, {300, 46});
        if (one.init) bar->Init();
        bar->power = one.power;
        bar->SetMinimum(one.minimum);
        bar->SetMaximum(one.maximum);
        bar->SetValue(one.value);
        // The fill rises over about a second, so the share can be compared only after that.
        Frames(1.2f);
        EXPECT_FLOAT_EQ(bar->barFill->progress(), one.share) << one.what;
        EXPECT_EQ(bar->barFill->progressTF->text(), one.text) << one.what;
    }
    auto* bar = Make<ResourceProgressBar>("purse", {0, 0}, {270, 68});
    // The first number with six digits is the first to be shortened; how it then looks is left
    // open.
    EXPECT_EQ(bar->GetAbbreviatedValue(99999), "99999");
    EXPECT_NE(bar->GetAbbreviatedValue(100000), "100000");
}

TEST_F(ControlsTest, PursesFollowTheirResource) {
    // Energy may exceed its capacity and drops the "/30" once it is full: 27 + 10 reads "37". The
    // ordinary purse stops at "30/30". Without a capacity both show the plain sum, 5 + 3 = 8.
    struct {
        const char* what;
        int capacity, amount, delta;
        const char* energy;
        const char* other;
    } cases[] = {{"no capacity", 0, 5, 3, "8", "8"},
                 {"room left", 30, 5, 3, "8/30", "8/30"},
                 {"full", 30, 27, 3, "30", "30/30"},
                 {"beyond", 30, 27, 10, "37", "30/30"}};
    for (auto& one : cases) {
        auto energy =
            Library::Instance().GetResourceData(4)->CreateUserModel({4, one.amount, one.capacity, {}}, nullptr);
        // Both bars watch the same model, so one change has to reach two views.
        auto* first = Make<EnergyProgressBar>("energy", {0, 0}, {270, 68});
        first->Init(As<RenewableResource>(energy));
        auto* second = Make<ResourceProgressBar>("purse", {0, 0}, {270, 68});
        second->Init(energy.get());
        energy->UpdateAmount(one.delta);
        // Right after the change the text must still be on its way; half a second later it has
        // arrived.
        EXPECT_NE(second->barFill->progressTF->text(), one.other) << "it counts";
        Frames(0.5f);
        EXPECT_EQ(first->barFill->progressTF->text(), one.energy) << one.what;
        EXPECT_EQ(second->barFill->progressTF->text(), one.other) << one.what;
        // The bars were given a model that this round of the loop owns, so they go before it does.
        first->node->DestroyNow();
        second->node->DestroyNow();
    }
}

TEST_F(ControlsTest, TheHighestLevelHasNoNextOne) {
    // With only two levels, the second at 100 experience, 40 leaves 100 - 40 = 60 to go, and 130
    // is already past the last threshold.
    LoadSmallLibrary(R"({"levels":[{"id":1,"experience":0},{"id":2,"experience":100}]})");
    Translator::translations = {{"ui_to_next_lvl", "to go"}, {"ui_progress_bar_max_level", "The top"}};
    struct {
        int amount;
        const char* hint;
    } cases[] = {{40, "60 XP to go"}, {130, "The top"}};
    for (auto& one : cases) {
        auto experience = Library::Instance().GetResourceData(3)->CreateUserModel({3, one.amount, {}, {}}, nullptr);
        auto level = New<LevelModel>(one.amount);
        auto* bar = Make<ExperienceProgressBar>("experience", {100, 100}, {330, 52});
        bar->Init(experience.get(), level.get());
        // Asking for the hint directly spares the tap and the wait for it to appear.
        EXPECT_EQ(As<HintBaseView>(bar->GetHintInstance())->title->text(), one.hint);
        bar->node->DestroyNow();
    }
    // Translations and library outlive this test, and later ones expect the usual content.
    Translator::translations = {};
    LoadSmallLibrary();
}

TEST_F(ControlsTest, BarsRiseSlowlyAndFallAtOnce) {
    // The masked and the plain fill draw differently but have to keep the same timing.
    for (bool masked : {false, true}) {
        ProgressBarFill* fill = masked ? Make<ProgressBarFillWithMask>("fill", {0, 0}, {200, 40})
                                       : Make<ProgressBarFill>("fill", {0, 0}, {200, 40});
        fill->SetProgress(0);
        // A progress above 1 is cut to 1, which the comparison after 1.1 s in all shows.
        fill->SetProgress(1.5f);
        Frames(0.5f);
        EXPECT_GT(fill->progress(), 0.3f);
        EXPECT_LT(fill->progress(), 0.99f);
        Frames(0.6f);
        EXPECT_FLOAT_EQ(fill->progress(), 1);
        // No frame is stepped before the next check: a falling value must be there at once.
        fill->SetProgress(0.4f);
        EXPECT_FLOAT_EQ(fill->progress(), 0.4f);
    }
}

TEST_F(ControlsTest, PicturesKeepTheirProportions) {
    auto texture = New<Texture>(200, 100, std::vector<uint8_t>(200 * 100 * 4, 255));
    auto wide = New<Sprite>(texture.get()), small = New<Sprite>(texture.get(), Rect{0, 0, 40, 30});
    // In a square of 100, the 200 x 100 picture shrinks to 100 x 50, or covers the square at 200 x
    // 100 and sticks out at the sides. By default the 40 x 30 sprite only doubles to 80 x 60,
    // although 100 x 75 would fit.
    struct {
        ImageFit fit;
        Sprite* sprite;
        Vec2 size;
    } cases[] = {{ImageFit::Default, small, {80, 60}},
                 {ImageFit::Default, wide, {100, 50}},
                 {ImageFit::Contain, wide, {100, 50}},
                 {ImageFit::Cover, wide, {200, 100}}};
    auto* icon = Make<ControlsIcon>("icon", {0, 0}, {100, 100});
    for (auto& one : cases) {
        icon->SetImageFit(one.fit);
        icon->Render(one.sprite);
        EXPECT_EQ(icon->GetImageSize(), one.size);
    }
    icon->SetImagePosition(ImagePosition::BottomCenter);
    icon->SetImageFit(ImageFit::Contain);
    // Resizing alone must lay the picture out again. A width of 50 units gives 25 units of height,
    // which are 50 / 3 pixels, standing on the bottom edge.
    icon->node->SetSizeDelta({50, 200});
    const Rect place = icon->imageComponent()->node->worldRect();
    EXPECT_NEAR(place.y, 0, 0.001f);
    EXPECT_NEAR(place.height, 50 / 3.f, 0.001f);
    icon->Clear();
    EXPECT_EQ(icon->alpha(), -1);
}

TEST_F(ControlsTest, TextsTakeTheirStyleAndKeepItInCopies) {
    auto description =
        FromJson<Value>(std::string(R"({"class":"TextField","text":"Wheat","style":"title","size":[300,60]})"));
    // The built original is a temporary that ends with this statement, so the copy has to live
    // without it.
    auto* field = Templates::Copy(Templates::Build(description).get(), canvas)->Get<TextField>();
    EXPECT_EQ(field->text(), "Wheat");
    EXPECT_EQ(field->style(), theme.Style("title"));
    field->SetText("Oats");
    field->SetDefaultTextStyle(TextStyles::TextStyle12());
    field->SetDefaultTextStyle(TextStyles::GetStyle("ScriptableObjects/TextStyles/none"));  // changes nothing
    // Copied after the changes, so the copy must carry the new text and style and not those of the
    // description.
    TextField* copy = Templates::Copy(field, canvas);
    for (TextField* each : {field, copy}) {
        EXPECT_EQ(each->text(), "Oats");
        EXPECT_EQ(each->color(), Color::Hex(0x427f25));
        EXPECT_EQ(each->style().outline, 0);
    }
    field->SetStyle("text");
    const float line = field->GetPreferredHeight("Oats");
    // At a width of 300 the sentence has to wrap into at least two lines; 1.9 instead of 2 leaves
    // room for the spacing.
    EXPECT_GT(field->GetPreferredHeight("A field of oats stands behind the mill, and another one by the river"),
              line * 1.9f);
    for (int number : {3, 4})
        EXPECT_TRUE(TextStyles::GetStyle("ScriptableObjects/TextFieldStyles/TextFieldStyle" + std::to_string(number)));
}

TEST_F(ControlsTest, TimersFollowTheirTimerWhileTheyAreSeen) {
    auto timer = New<BaseTimer>(nullptr);
    auto* view = Make<LifetimeTimerView>("left", {0, 0}, {300, 60});
    view->Init(timer.get());
    // 7265 seconds are 2 hours, 1 minute and 5 seconds, so every part of the format is in use.
    timer->UpdateTime(7265);
    Frames(0.1f);
    const std::string running = view->timerTF->text();
    EXPECT_EQ(running, timer->GetTimeUSFormat());
    // Tick takes milliseconds; this moment is exactly the one at which the time has run out.
    timer->Tick(timer->timeOfUpdate + 7265'000);
    EXPECT_EQ(view->timerTF->text(), Translate("ui_event_expired"));
    timer->UpdateTime(7265);
    view->SetTimer(nullptr);  // keeps the one it has
    // Invoking the signal by hand makes the view read its timer again without any time passing.
    timer->tickSignal.Invoke();
    EXPECT_EQ(view->timerTF->text(), running);
    // A hidden view must ignore the tick, so the old text stays although the timer has stopped.
    view->SetVisible(false);
    timer->Stop();
    timer->tickSignal.Invoke();
    EXPECT_EQ(view->timerTF->text(), running);
}

TEST_F(ControlsTest, ArrowsBounceAndGo) {
    auto* target = Make<BaseButtonSimple>("build", {900, 500}, {108, 108});
    // The last argument is the time on show: after 2.9 s the arrow is still there, after 3.1 s it
    // is hidden.
    PanelArrowPointer::ShowArrowPointerAt(target, 0, 10, 3);
    auto* shared = target->node->GetBelow<ArrowPointer>();
    ASSERT_TRUE(shared);
    EXPECT_GT(shared->node->worldRect().y, target->node->worldRect().top());
    Frames(2.9f);
    EXPECT_TRUE(shared->visible());
    Frames(0.2f);
    EXPECT_FALSE(shared->visible());

    auto own = New<ArrowTipPointer>();
    bool complete = false;
    own->OnAnimationCompleteSignal.Add(own.get(), [&] { complete = true; });
    own->Show(target->node, ArrowTipDirection::BOTTOM, {}, 2);
    // The arrow is the last child of the target and, pointing down, has its tip on the target's
    // upper edge.
    EXPECT_NEAR(target->node->child(target->node->childCount() - 1)->worldPosition().y, target->node->worldRect().top(),
                0.1f);
    // Its two seconds end between the checks at 1.9 and 2.2.
    Frames(1.9f);
    EXPECT_FALSE(complete);
    Frames(0.3f);
    EXPECT_TRUE(complete);
}

TEST_F(ControlsTest, SimpleButtonsAnswerAThumb) {
    // The plate covers y from 100 to 160. Widened to 108 units about its middle at 130, it takes
    // presses from 76 to 184, so 79 hits and 70 misses.
    auto* button = Make<ButtonSimpleWithLabel>("sell", {100, 100}, {280, 60});
    int clicks = 0;
    button->onButtonClick.Add(button, [&] { ++clicks; });
    Tap({200, 130});
    Tap({200, 79});  // small plates take presses of 108 units
    EXPECT_EQ(clicks, 2);
    Tap({200, 70});
    EXPECT_EQ(clicks, 2);
}

TEST_F(ControlsTest, ListsScrollUnderTheirButtons) {
    // Ten buttons, 120 units from one to the next, in a view of 400
    auto* list = SceneObject::Make("list", canvas);
    list->SetAnchors({0, 0}, {0, 0});
    list->SetOffsets({100, 100}, {400, 500});
    auto* content = SceneObject::Make("content", list);
    // Hung from the upper edge, with the pivot there too, the content has a y that grows as the
    // list scrolls towards its end.
    content->SetAnchors({0, 1}, {1, 1});
    content->SetPivot({0.5f, 1});
    content->SetSizeDelta({0, 1200});
    auto* area = list->Add<ScrollArea>();
    area->content = content;
    list->Add<ClipMask>();
    std::string clicked;
    for (int i = 0; i < 10; ++i) {
        // Row 0 is the topmost, at 1080 within the content, and row 9 lies at 0. On the canvas row
        // 0 first covers y from 380 to 480, which is where the tap at 440 lands.
        auto* button = Make<BaseButtonSimple>("row", {10, 1200 - (i + 1) * 120.f}, {280, 100}, content);
        button->OnButtonClickSignal.Add(button, [&clicked, i] { clicked += std::to_string(i); });
    }
    Frames(0.1f);
    const Vec2 start = content->anchoredPosition();
    Tap({250, 440});
    EXPECT_EQ(clicked, "0");

    // The drag begins on a row, which must not take it for a click. The content follows the 120
    // units and may already have slid a little further, hence the wide tolerance.
    Drag({250, 200}, {250, 320}, 6);
    EXPECT_NEAR(content->anchoredPosition().y, start.y + 130, 11);
    Frames(0.2f);
    EXPECT_GT(content->anchoredPosition().y, start.y + 150);  // it goes on by itself
    EXPECT_EQ(clicked, "0");

    Drag({250, 200}, {250, 490}, 1);  // and never stays beyond its end
    // Five drags of 290 units make 1450, far more than the 800 there are to scroll.
    for (int i = 0; i < 4; ++i) Drag({250, 200}, {250, 490}, 3);
    Frames(2);
    EXPECT_NEAR(area->normalizedPosition().y, 0, 0.001f);
    // At the end row 9 covers y from 100 to 200, so this tap also proves that presses follow the
    // scrolled content.
    Tap({250, 150});
    EXPECT_EQ(clicked, "09");

    area->SetNormalizedPosition({0, 1});
    EXPECT_NEAR(content->anchoredPosition().y, start.y, 0.01f);
    // 1200 units of content in a view of 400 leave 800 to scroll.
    EXPECT_NEAR(area->room().y, 800, 0.01f);
}

TEST_F(ControlsTest, HintsShowBesideTheirControls) {
    // The pivot tells the side on which the hint stands: above the jar where there is room, below
    // it near the upper edge, to its right at the left edge and to its left at the right edge.
    struct {
        Vec2 place, pivot;
    } cases[] = {{{900, 500}, {0.5f, 0}}, {{900, 960}, {0.5f, 1}}, {{20, 500}, {0, 0.5f}}, {{1800, 500}, {1, 0.5f}}};
    for (auto& [place, pivot] : cases) {
        auto* jar = Make<Jar>("jar", place, {100, 100});
        jar->node->Add<Graphic>();
        const Vec2 middle = place + Vec2{50, 50};
        Tap(middle);
        Frames(0.5f);
        auto* shown = HintController::Instance()->node->GetBelow<HintBaseView>();
        ASSERT_TRUE(shown);
        EXPECT_EQ(shown->node->pivot(), pivot) << shown->width() << " x " << shown->height();
        EXPECT_EQ(shown->alpha(), 1);
        EXPECT_TRUE((Rect{0, 0, 1280, 720}).Contains(shown->node->worldRect().low()));
        EXPECT_TRUE((Rect{0, 0, 1280, 720}).Contains(shown->node->worldRect().high()));
        // The hint must leave the middle of its jar free, or the taps that follow would land on
        // the hint.
        EXPECT_FALSE(shown->node->worldRect().Contains(middle * (2 / 3.f)));
        // Counts children, so a closed hint has to leave the controller and not merely turn
        // invisible.
        auto isShown = [&] { return HintController::Instance()->node->childCount() > 0; };
        Tap(shown->node->worldRect().center() * 1.5f);  // on none of its buttons, as it has none
        EXPECT_FALSE(isShown());
        Tap(middle);
        Frames(0.1f);
        EXPECT_TRUE(isShown());
        // This tap closes the hint and also lands on the jar, which must not open it again at
        // once.
        Tap(middle);  // the second tap closes it, the third shows it again
        Frames(0.1f);
        EXPECT_FALSE(isShown());
        Tap(middle);
        Frames(0.1f);
        EXPECT_TRUE(isShown());
        Tap({700, 300});
        EXPECT_FALSE(isShown());
        jar->node->DestroyNow();
    }
}

TEST_F(ControlsTest, TabsTellWhenThePlayerOpensAnother) {
    auto* tabs = Make<CategoryLoader>("tabs", {100, 100}, {600, 100});
    const std::vector trees{New<CategoryModelBase>("trees"), New<CategoryModelBase>("animals")},
        others{New<CategoryModelBase>("nature")};
    std::string told;
    tabs->changeCategorySignal.Add(tabs, [&](CategoryModelBase* tab) { told += tab->name() + " "; });
    // The frames before the tap give new buttons time to find their places, as the position is
    // read from them.
    auto tap = [&](const char* name) {
        Frames(0.1f);
        Tap(tabs->GetCategoryButton(name)->node->worldRect().center() * 1.5f);
    };
    tabs->SetItems(trees);
    EXPECT_EQ(tabs->GetActiveCategory(), trees[0].get());
    // Neither this tap, nor handing over a new list, nor a tap while changes are blocked may add
    // to what was told; only the switch to the animals does.
    tap("trees");  // open already
    tap("animals");
    tabs->SetItems(std::vector{trees[1], trees[0]});
    EXPECT_EQ(tabs->GetActiveCategory(), trees[1].get());
    tabs->SetIsCategoryChangeBlocked(true);
    tap("trees");
    EXPECT_EQ(told, "animals ");
    tabs->SetIsCategoryChangeBlocked(false);
    // The open category is missing from this list, so the first of the new ones takes its place.
    tabs->SetItems(others);
    EXPECT_EQ(tabs->GetActiveCategory(), others[0].get());
}
