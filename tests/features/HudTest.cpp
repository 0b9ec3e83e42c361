/*
 * Drives the hud's models and views on a staged window and checks what a player would see. Tests
 * of plain models call them directly and read back flags, card order or the signals they told;
 * tests with a view make a WindowStage first, act, let Frames run the animations, and then measure
 * nodes. Positions and visibility therefore mean little until enough time has been passed to
 * Frames. The last test fills one display completely and repeats its overlap check for three
 * screen sizes.
 */
#include <gtest/gtest.h>
#include "app/base/Timers.h"
#include "data/library/Library.h"
#include "engine/platform/Device.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/MainResourcesProvider.h"
#include "features/hud/QuickAccess.h"
#include "features/hud/panels/AnimationOpenPanels.h"
#include "features/hud/panels/LeftMiddleHUDPanel.h"
#include "features/hud/panels/LeftPanelView.h"
#include "features/hud/panels/PanelController.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/hud/panels/RightBottomPanelView.h"
#include "features/hud/panels/RightPanel.h"
#include "features/hud/panels/TopPanelView.h"
#include "features/social/PlayerModel.h"
#include "net/UserRecords.h"
#include "tests/data/SmallLibrary.h"
#include "tests/ui/WindowStage.h"
#include "ui/hints/ArrowPointer.h"
#include "ui/hints/HelperController.h"
#include "ui/images/GlowEffect.h"
#include "ui/images/GlowEffectController.h"

// The callback is the sign that the hand has come back. It has not run after 1 + 2 = 3 units of
// time, when the hand is already gone, but has run once by 3 + 5 = 8. HideHelper(false) lets that
// return happen, HideHelper(true) cancels it.
TEST(HudTest, TheHandTapsThreeTimesAndComesBackUntilItIsHiddenForGood) {
    WindowStage stage;
    int asked = 0;
    // Makes fresh HelperData for each round, under the same Id. The callback holds a reference to
    // the local counter, so it must not be left to fire after the test has ended.
    auto point = [&] {
        auto help = New<HelperData>(Vec2{300, 200});
        help->Id = "field";
        help->ShowHelper = [&] { ++asked; };
        HelperController::ShowHelper(help);
    };
    point();
    stage.Frames(1);
    EXPECT_TRUE(stage.See("hand"));
    stage.Frames(2);
    EXPECT_FALSE(stage.See("hand"));
    EXPECT_EQ(asked, 0);
    stage.Frames(5);
    EXPECT_EQ(asked, 1);

    point();
    HelperController::HideHelper(false);  // the map was touched: it comes back
    // Again 8 units in total, the time after which the first round had asked.
    stage.Frames(8);
    EXPECT_EQ(asked, 2);
    point();
    HelperController::HideHelper(true);
    // Longer than the 8 units that were enough before, so an unchanged count means the return was
    // cancelled and is not merely late.
    stage.Frames(12);
    EXPECT_EQ(asked, 2);
}

TEST(HudTest, ADraggingHandGoesFromAToB) {
    WindowStage stage;
    auto help = New<HelperData>(Vec2{800, 200});
    help->Id = "sow";
    help->Type = HelperData::Swipe;
    help->SetPositionB(Vec2{400, 200});
    HelperController::ShowHelper(help);
    // Relies on the hand being the first child of the controller's node. The pointer is kept
    // across frames, so the same hand has to make the whole journey and the next one.
    auto* hand = HelperController::Instance()->node->child(0);
    EXPECT_NEAR(hand->worldPosition().x, 800, 1);
    // Read before a frame has run, so ShowHelper itself has to place the hand at A and turn it
    // towards B.
    EXPECT_LT(hand->scale().y, 0);  // the thumb stays up on the way to the left
    // After 1.68 the hand is within 20 of B at 400; 0.1 later it is back at A at 800, which shows
    // that the swipe starts over with a jump and does not glide back.
    stage.Frames(0.7f + 0.98f);
    EXPECT_NEAR(hand->worldPosition().x, 400, 20);
    stage.Frames(0.1f);
    EXPECT_NEAR(hand->worldPosition().x, 800, 1);
    HelperController::HideHelper(true);
}

namespace {
// A card whose timer can be set by hand. Zero seconds leaves the timer null, which makes it a card
// that never runs out.
struct TimedCard : QuickAccessCardModel {
    explicit TimedCard(int seconds) : QuickAccessCardModel(Task) {
        if (seconds) {
            timer = New<BaseTimer>(nullptr);
            timer->secondsLeft = seconds;
        }
    }
    // Hands out a plain pointer while the Ref below keeps ownership, so the result is valid no
    // longer than the card.
    BaseTimer* Timer() const override { return timer; }
    Ref<BaseTimer> timer;
};
// Writes the cards in their present order, such as "100 300 never". Emptiness is asked first, so a
// filler card shows as "-" whether or not it has a timer. The to_string branch makes the inner
// choice a std::string, which is what lets it be joined to the separator.
std::string Times(const QuickAccessItemModel& category) {
    std::string times;
    for (auto& card : category.Cards)
        times += (times.empty() ? "" : " ") + (card->IsEmpty      ? "-"
                                               : card->HasTimer() ? std::to_string(card->Timer()->secondsLeft)
                                                                  : "never");
    return times;
}
}  // namespace

// Cards are added out of order and the list must be sorted after every step, with cards that have
// no timer at the end.
TEST(HudTest, TheCardWithTheLeastTimeComesFirst) {
    auto category = New<QuickAccessItemModel>("orderboard");
    // The steps build on one another: each text is the whole list after that card. 200 has to land
    // between 100 and 300, and a second 100 is kept beside the first rather than replacing it.
    struct {
        int seconds;
        const char* then;
    } steps[] = {{0, "never"},
                 {300, "300 never"},
                 {100, "100 300 never"},
                 {200, "100 200 300 never"},
                 {400, "100 200 300 400 never"},
                 {100, "100 100 200 300 400 never"}};
    for (auto& step : steps) {
        category->AddCard(New<TimedCard>(step.seconds));
        EXPECT_EQ(Times(*category), step.then);
    }
    while (category->Cards.size() > 1) category->Cards.front()->RemoveCardSignal.Invoke(category->Cards.front());
    // The loop above took cards from the front, so the one without a timer is left. It gets an
    // empty card on both sides.
    category->SurroundSingleCard();
    EXPECT_EQ(Times(*category), "- never -");
    // The fillers must go as soon as there is a second real card, or the list would read "- 50
    // never -".
    category->AddCard(New<TimedCard>(50));
    EXPECT_EQ(Times(*category), "50 never");
}

// The first crop panel tells "close crops", the second just "crops" because a crop panel is
// already open, and the ware panel "close wares". A type without a panel of its own tells nothing,
// not even a close.
TEST(HudTest, AnotherFieldsCropsTakeThePlaceOfThoseThatAreShown) {
    LoadSmallLibrary();
    auto panels = New<PanelModelController>();
    std::string told;
    panels->closeAllActivePanelSignal.Add(panels, [&] { told += "close "; });
    panels->openCropWarePanelSignal.Add(panels, [&](bool) { told += "crops "; });
    panels->openWarePanelSignal.Add(panels, [&](bool) { told += "wares "; });
    auto first = New<PanelModelBase>("crop"), second = New<PanelModelBase>("crop");
    panels->ShowPanel(first, false);
    // No view is listening here, so the test itself reports that the panel has opened. Without
    // this the second crop panel would not meet an open one.
    first->OnPanelOpen();
    panels->ShowPanel(second, false);
    EXPECT_TRUE(second->isOpenPanel);
    panels->ShowPanel(New<PanelModelBase>("ware"), false);
    panels->ShowPanel(New<PanelModelBase>("nothing"), false);
    EXPECT_EQ(told, "close crops crops close wares ");
}

// The circle for a completed quest wins over the badge. The badge stands for a new quest or an
// open daily task, and goes out in the last case although both are there.
TEST(HudTest, ACompletedQuestHidesThatThereIsANewOne) {
    struct Quests : IQuestBookState {
        bool HasCompletedQuest() const override { return completed; }
        bool HasNewQuest() const override { return isNew; }
        bool HasOpenDailyTask() const override { return task; }
        bool completed, isNew, task;
    } quests;
    auto panel = New<LeftPanelModel>();
    // The model gets the address of a local object. It is declared before the panel and so is
    // destroyed after it.
    panel->questsHandler = &quests;
    struct {
        // The first three columns are what the quest book reports, the last two what the panel
        // must show.
        bool completed, isNew, task, circle, badge;
    } cases[] = {{0, 0, 0, 0, 0}, {0, 1, 0, 0, 1}, {0, 0, 1, 0, 1}, {1, 1, 1, 1, 0}};
    for (auto& one : cases) {
        quests.completed = one.completed;
        quests.isNew = one.isNew;
        quests.task = one.task;
        panel->UpdateQuestBookNotification();
        EXPECT_EQ(panel->QuestBookCompletedQuestNotificationActive, one.circle);
        EXPECT_EQ(panel->QuestBookNewQuestNotificationActive, one.badge);
    }
}

TEST(HudTest, AnOpenStripKeepsItsButtonsWhenThereIsNoNews) {
    WindowStage stage;
    FastAccessDropDownModel* strip = stage.ui->panelModel->rightPanelModel->FastAccessModelDropDown;
    // An empty listener is enough, since the test looks at the buttons and never presses them.
    strip->OpenSettingsWindowSignal.Add(strip, [] {});
    auto* panel = Templates::Make<RightPanelView>("panel", stage.canvas);
    panel->Init(nullptr, stage.ui->panelModel->rightPanelModel);
    panel->fastAccessDropDown->Open();
    // Comes after Open on purpose: the update has to reach a strip whose buttons are already out.
    strip->UpdateNewsNotification(false);
    stage.Frames(0.5f);
    EXPECT_TRUE(stage.See("invisibleModeButton"));
    EXPECT_TRUE(stage.See("settingsButton"));
}

// Nothing here opens the strip by hand, so asking for the helper has to bring it out and put the
// arrow among its children.
TEST(HudTest, TheArrowStandsAtTheEyeOnceTheStripIsOpen) {
    WindowStage stage;
    PanelModelController* panels = stage.ui->panelModel;
    auto ignore = [] {};
    panels->rightPanelModel->FastAccessModelDropDown->OpenSettingsWindowSignal.Add(panels, ignore);
    panels->rightPanelModel->FastAccessModelDropDown->OpenNewsWindowSignal.Add(panels, ignore);
    auto* panel = Templates::Make<RightPanelView>("panel", stage.canvas);
    panel->Init(nullptr, panels->rightPanelModel);
    panels->ShowHiddenButtonHelper();
    stage.Frames(0.5f);
    FastAccessDropDown* strip = panel->fastAccessDropDown;
    auto arrow =
        std::ranges::find_if(strip->node->children(), [](auto& child) { return child->template Get<ArrowPointer>(); });
    // An assertion that stops the test, because the iterator is dereferenced just below.
    ASSERT_NE(arrow, strip->node->children().end());
    const Rect eye = strip->invisibleModeButton->node->worldRect();
    EXPECT_NEAR((*arrow)->worldPosition().x, eye.center().x, 2);

    panels->ShowHiddenButtonHelper();
    // Closed before a frame has run, while the helper is still on its way; no arrow may be left on
    // the closed strip.
    strip->Close();
    stage.Frames(0.5f);
    EXPECT_TRUE(
        std::ranges::none_of(strip->node->children(), [](auto& child) { return child->template Get<ArrowPointer>(); }));
}

TEST(HudTest, AButtonSlidesItsPanelDownAndUpAgain) {
    WindowStage stage;
    SceneObject* panel = SceneObject::Make("panel", stage.canvas);
    panel->SetSizeDelta({300, 120});
    panel->Add<AnimationOpenPanels>();
    auto* opener = stage.canvas->Add<PanelOpener>();
    opener->OpenPanel();  // none yet
    opener->Panel = panel;
    const float above = panel->position().y;
    // The panel is 120 high, so the first press takes it 120 down and the second back to the
    // start. Halfway is 60 below the start in both directions, which is why one check serves both;
    // after 0.3 it must have arrived.
    for (float wanted : {above - 120, above}) {
        opener->OpenPanel();
        stage.Frames(0.1f);
        EXPECT_NEAR(panel->position().y, above - 60, 25);
        stage.Frames(0.2f);
        EXPECT_NEAR(panel->position().y, wanted, 0.1f);
    }
}

TEST(HudTest, TheLightsNearestToTheCentreComeFirst) {
    WindowStage stage;
    auto* lights = GlowEffectController::Instance();
    // The centre is a share of the screen, here the right edge at y 0. Taken as a world position,
    // {1, 0} would make {300, 300} the farthest light instead of {10, 300}.
    lights->EffectCenterPoint = {1, 0};
    std::vector<GlowEffect*> made;
    // Added from the farthest to the nearest, so that the order of adding cannot pass for the
    // sorted one.
    for (Vec2 place : {Vec2{10, 300}, {300, 300}, {300, 10}}) {
        made.push_back(SceneObject::Make("light", stage.canvas)->Add<GlowEffect>());
        made.back()->node->SetWorldPosition(place);
        lights->AddEffect(GlowEffectGroup::DailyBonus, made.back());
    }
    auto& shown = lights->effects[GlowEffectGroup::DailyBonus];
    stage.Frames(3.2f);
    ASSERT_EQ(shown.size(), 3u);
    EXPECT_EQ(shown.front(), made[2]);
    EXPECT_EQ(shown.back(), made[0]);
    lights->RemoveEffect(GlowEffectGroup::DailyBonus, made[2]);
    // This light belongs to the other group, so the call must change nothing: 3 - 1 = 2 remain.
    lights->RemoveEffect(GlowEffectGroup::Episode, made[1]);
    EXPECT_EQ(shown.size(), 2u);
}

TEST(HudTest, AGemFollowsAVerbsPriceAndLeadsABareOne) {
    WindowStage stage;
    auto* button = Templates::Make<ButtonSimplePremium>("hire", stage.canvas);
    button->node->SetSizeDelta({400, 108});
    // One button serves both rounds, so the second also shows that the gem moves back to the front
    // once the verb is gone. The verb is set before SetPrice, which builds the label.
    for (std::string verb : {"Hire", ""}) {
        button->labelRepeatableText = verb;
        button->SetPrice(3);
        stage.Frames(0.1f);
        const float gem = button->node->FindChild("gem")->worldRect().x;
        EXPECT_EQ(gem > button->textFieldLabel->node->worldRect().x, !verb.empty());
    }
}

// The display with everything that features can put there at once: open build/windows/hud-*.png after a change.
struct HudPanelsTest : testing::TestWithParam<Vec2> {};

// Fills the models first and then hands them to the views, so that the display is laid out at its
// fullest. The walk at the end compares the places on the screen.
TEST_P(HudPanelsTest, EveryButtonHasAPlaceOfItsOwn) {
    WindowStage stage(GetParam(), true);
    PanelModelController& panels = *stage.ui->panelModel;
    TopPanelModel& top = *panels.topPanelModel;
    // Lets the library's data for the id choose the class of the user model. Id 4 has to yield a
    // RenewableResource, as the cast for energy expects.
    auto own = [](int id, int amount) {
        return Library::Instance().GetResourceData(id)->CreateUserModel({id, amount, {}, {}}, nullptr);
    };
    auto purse = New<MainResourcesProvider>();
    purse->basic = own(1, 123456);
    purse->premium = own(2, 4321);
    purse->experience = own(3, 1234567);
    purse->energy = As<RenewableResource>(own(4, 1000));
    purse->InitLevel(purse->experience);
    top.SetMainResourcesModel(purse);
    RawUserData player;
    player.name = "Ann";
    panels.SetPlayerProfile(New<PlayerModel>(player));
    top.InitDeveloperMode();
    // The parameter packs let one empty listener fit signals with different arguments.
    auto answer = [&](auto&... requests) { (requests.Add(&panels, [](auto...) {}), ...); };
    answer(top.showShopWindowSignal, top.showBoosterWindowSignal, top.showDeveloperWindowSignal,
           top.showCollectionsWindowSignal, panels.leftPanelModel->showEpisodeAccessWindowSignal,
           panels.leftPanelModel->showNeighbourPanelSignal, panels.leftPanelModel->showQuestBookWindowSignal,
           panels.rightPanelModel->FastAccessModelDropDown->OpenNewsWindowSignal,
           panels.rightPanelModel->FastAccessModelDropDown->OpenSettingsWindowSignal);
    auto timer = New<BaseTimer>(nullptr);
    // More than two days, so the timer shared by the seven buttons cannot run out while the frames
    // pass.
    timer->secondsLeft = 200'000;
    LeftMiddleHUDPanelModel& middle = *panels.leftMiddleHudPanelModel;
    for (HudButtonModel* feature :
         {middle.dailyBonusButton.get(), middle.playtimeRewardsButton.get(), middle.questWaveSetButton.get(),
          middle.questStoryButton.get(), panels.rightPanelModel->specialOffersButton.get(),
          panels.rightPanelModel->questChainOfferButton.get(), panels.RightBottomPanel->eventButton.get()})
        feature->Show({.badge = HudBadge::Gift, .timer = timer});
    panels.leftPanelModel->HasQuickAccessActiveCategories = true;
    panels.RightBottomPanel->UpdateBuildButtonNotifications(3);

    auto* display = Templates::Make<PanelController>("display", stage.canvas);
    display->node->Fill();
    display->topPanel->Init(&top);
    display->leftPanelView->Init(panels.leftPanelModel);
    display->leftMiddleHudPanel->Init(&middle);
    display->rightBottomPanel->Init(panels.RightBottomPanel);
    display->rightPanelView->Init(nullptr, panels.rightPanelModel);
    // The open strip takes up the most room, so it is measured open.
    display->rightPanelView->fastAccessDropDown->Open();
    stage.Frames(1);
    stage.Picture("hud");

    const Rect screen{0, 0, Device::screenSize.x, Device::screenSize.y};
    std::vector<SceneObject*> placed;
    // Returning false keeps Visit out of an object's children. Hidden branches are skipped that
    // way, and a counted button is not compared with its own parts; other objects are merely
    // passed through.
    display->node->Visit([&](const SceneObject& object) {
        if (!object.activeSelf()) return false;
        if (!object.Get<HudRoundButton>() && !object.Get<BaseProgressBar>() && !object.Get<TopPanelPlayerItem>())
            return true;
        const Rect place = object.worldRect();
        // Two opposite corners are enough for an upright rectangle. One unit beyond the edge is
        // allowed for rounding.
        EXPECT_TRUE(screen.Grown(1).Contains({place.x, place.y}) &&
                    screen.Grown(1).Contains({place.right(), place.top()}))
            << object.name << " leaves the screen";
        for (SceneObject* other : placed) {
            // Compares with those placed earlier, so a pair is met once. Edges may touch: an
            // overlap of 2 by 100 passes, one of 3 by 3 does not.
            const Rect both = place.Intersected(other->worldRect());
            EXPECT_FALSE(both.width > 2 && both.height > 2) << object.name << " lies over " << other->name;
        }
        placed.push_back(const_cast<SceneObject*>(&object));
        return false;
    });
    // Without this an empty display would pass, having nothing to overlap.
    EXPECT_GE(placed.size(), 20u);
}

// The width names the test, so two sizes of equal width would clash. The cast drops the decimals,
// as a dot is not allowed in a test name.
INSTANTIATE_TEST_SUITE_P(Screens, HudPanelsTest, testing::Values(Vec2{1280, 720}, Vec2{2340, 1080}, Vec2{1024, 768}),
                         [](auto& info) { return std::to_string(static_cast<int>(info.param.x)); });
