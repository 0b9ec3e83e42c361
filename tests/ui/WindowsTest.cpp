/*
 * Plays through the interface on a WindowStage: the tests show models through `ui`, let time pass,
 * tap by text, name or place, and then look at what can be seen and what the models have recorded.
 * They cover the queue of windows and those laid on top, dialogs, notices, rising texts, alerts,
 * tutorials and the window of an object. Most waits are chosen to outlast an opening or closing,
 * so a longer animation may need longer ones here. Small listeners write what they hear into a
 * string, which proves both the order and the number of calls.
 */
#include <gtest/gtest.h>
#include "app/base/Timers.h"
#include "data/library/Library.h"
#include "data/objects/SingleStateObjects.h"
#include "data/quests/Dialogs.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/ResourceBars.h"
#include "features/quests/story/DialogWindow.h"
#include "foundation/Logger.h"
#include "net/UserObjectData.h"
#include "net/UserRecords.h"
#include "tests/data/SmallLibrary.h"
#include "tests/ui/WindowStage.h"
#include "ui/controls/TextField.h"
#include "ui/hints/NotificationController.h"
#include "ui/hints/NotificationService.h"
#include "ui/windows/MaintenanceWindow.h"
#include "ui/windows/WindowCreator.h"
#include "world/entities/ObjectModel.h"
#include "world/windows/ObjectWindow.h"
#include "world/windows/ObjectWindowModels.h"

namespace {
// Adds a word to `heard` for each answer, so a question answered twice reads "confirm confirm "
// and not just "confirm ".
class Question : public Object, public IConfirmData {
public:
    explicit Question(std::string text = "Sell the mill?", std::string yes = "Sell", std::string no = "Keep it")
        : text(text), yes(yes), no(no) {}
    std::string descriptionText() const override { return text; }
    std::string confirmButtonDescription() const override { return yes; }
    std::string cancelButtonDescription() const override { return no; }
    void ConfirmAction() override { heard += "confirm "; }
    void CancelAction() override { heard += "cancel "; }
    std::string text, yes, no, heard;
};

// The message is an alias: "escape_window_message" appears on the screen as "The village will wait
// for you."
class News : public Object, public IInfoWindowData {
public:
    explicit News(std::string message, std::string type = "info") : message(message), type(type) {}
    std::string headerAlias() const override { return "ui_window_header_coming_soon"; }
    std::string messageAlias() const override { return message; }
    std::string windowType() const override { return type; }
    std::string message, type;
};

// Just the text differs; the buttons stay "Sell" and "Keep it", which the tests tap.
Ref<ConfirmWindowBaseModel> Ask(const std::string& text) { return New<ConfirmWindowBaseModel>(New<Question>(text)); }
}  // namespace

TEST(WindowsTest, OneAfterAnotherByTapping) {
    WindowStage stage;
    std::string touch;
    // Hears when the queue takes the touch away from what lies behind the windows and when it
    // gives it back.
    stage.queues->enableTouchSignal.Add(stage.queues, [&](bool on) { touch += on ? "on " : "off "; });
    for (const char* text : {"First", "Second", "Third"}) stage.ui->ShowWindow(Ask(text));
    stage.Frames(0.5f);
    EXPECT_TRUE(stage.See("First"));
    EXPECT_FALSE(stage.See("Second"));
    EXPECT_TRUE(stage.Tap("Keep it"));
    EXPECT_TRUE(stage.Tap("First"));  // on its way out: a second tap changes nothing
    // Long enough for the first window to leave and the next one to come.
    stage.Frames(0.7f);
    EXPECT_TRUE(stage.See("Second"));
    EXPECT_FALSE(stage.See("Third"));
    // The first tap closes the second window. The other one falls into its closing and must not
    // cost the third window its turn.
    stage.TapAt({20, 20});
    stage.TapAt({20, 20});  // twice beside it
    stage.Frames(0.7f);
    EXPECT_TRUE(stage.See("Third"));
    // Touch stays off from the first window to the last: going on to the next one sends no signal.
    EXPECT_EQ(touch, "off ");
    EXPECT_TRUE(stage.Tap("buttonClose"));
    stage.Frames(0.5f);
    EXPECT_FALSE(stage.Top());
    EXPECT_EQ(touch, "off on ");
}

TEST(WindowsTest, ModalOnTopAndTheStackBelow) {
    WindowStage stage;
    auto below = Ask("Below"), above = Ask("Above");
    int opened = 0;
    stage.ui->onOpenWindowSignal().Add(stage.ui, [&] { ++opened; });
    stage.ui->ShowWindow(below);
    stage.Frames(0.5f);
    // With true the window does not wait in the queue but opens at once above the one that is
    // there.
    stage.ui->ShowWindow(above, true);
    stage.Frames(0.5f);
    EXPECT_TRUE(stage.See("Above"));
    // The lower window is hidden, not closed: its model still counts as open, and it returns when
    // the upper one goes.
    EXPECT_FALSE(stage.See("Below"));
    EXPECT_TRUE(below->isOpenWindow && above->isOpenWindow);
    // Two windows are open, yet the signal has come once.
    EXPECT_EQ(opened, 1);
    EXPECT_TRUE(stage.Tap("buttonClose"));
    stage.Frames(0.5f);
    EXPECT_TRUE(stage.See("Below"));

    // Closing the lower one takes the upper with it, but not an info window.
    auto info = New<InfoWindowModel>(New<News>("escape_window_message"));
    // A model that was closed can be shown again, so `above` needs no successor.
    stage.ui->ShowWindow(above, true);
    stage.ui->ShowWindow(info, true);
    stage.Frames(0.5f);
    below->CloseWindow();
    stage.Frames(0.5f);
    EXPECT_FALSE(below->isOpenWindow || above->isOpenWindow);
    EXPECT_TRUE(stage.See("The village will wait for you."));
    int calls = 0;
    stage.ui->CloseAllWindows([&] { ++calls; });
    stage.Frames(0.5f);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(stage.Top());
    // With nothing open the callback runs at once, before any frame: the count is 2 on the next
    // line.
    stage.ui->CloseAllWindows([&] { ++calls; });
    EXPECT_EQ(calls, 2);
}

// Two windows are open here, "First" and "Above", and two wait. If each closed window called for
// the next, "Next" and "Last" would both open.
TEST(WindowsTest, ClosingSeveralOpensOneOfTheQueue) {
    WindowStage stage;
    stage.ui->ShowWindow(Ask("First"));
    stage.ui->ShowWindow(Ask("Next"));
    stage.ui->ShowWindow(Ask("Last"));
    stage.ui->ShowWindow(Ask("Above"), true);
    stage.Frames(0.5f);
    int calls = 0;
    stage.ui->CloseAllWindows([&] { ++calls; });
    stage.Frames(0.8f);
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(stage.See("Next"));
    EXPECT_EQ(stage.windows->GetWindowsInContainer().size(), 1);
}

// Whichever way the player leaves, the question must hear one answer, and closing it without a
// choice counts as a cancel.
TEST(WindowsTest, EveryQuestionHasOneAnswer) {
    for (const char* way : {"Sell", "Keep it", "buttonClose", "beside"}) {
        WindowStage stage;
        auto question = New<Question>();
        stage.ui->ShowConfirmWindow(question);
        stage.Frames(0.5f);
        // The cast makes both branches void, as TapAt returns nothing. The way is taken twice, and
        // "Sell" is tried once more after that, all while the window may still be closing.
        for (int i = 0; i < 2; ++i) std::string(way) == "beside" ? stage.TapAt({20, 20}) : void(stage.Tap(way));
        stage.Tap("Sell");
        stage.Frames(0.5f);
        EXPECT_EQ(question->heard, std::string(way) == "Sell" ? "confirm " : "cancel ") << way;
    }
}

TEST(WindowsTest, ViewsAreUsedAgain) {
    WindowStage stage;
    auto first = Ask("First"), second = Ask("Second");
    // Both go on top, so that two views exist at the same time and both can be used again later.
    stage.ui->ShowWindow(first, true);
    stage.ui->ShowWindow(second, true);
    stage.Frames(0.5f);
    std::set<BaseWindow*> views;
    for (BaseWindow* view : stage.windows->GetWindowsInContainer()) views.insert(view);
    EXPECT_EQ(views.size(), 2);
    stage.ui->CloseAllWindows();
    stage.Frames(0.5f);
    stage.ui->ShowWindow(second, true);
    stage.Frames(0.5f);
    // The view is compared by its address: it has to be one of the two from before, not a new one.
    EXPECT_TRUE(views.count(stage.Top()));
    first->CloseWindow();  // its view belongs to another one now
    stage.Frames(0.5f);
    EXPECT_TRUE(stage.See("Second"));
    // The model can refuse to be closed. The button is still found, so Tap returns true, but
    // neither it nor a tap beside the window has an effect.
    second->canClose = false;
    EXPECT_TRUE(stage.Tap("buttonClose"));
    stage.TapAt({20, 20});
    stage.Frames(0.5f);
    EXPECT_TRUE(stage.See("Second"));
    second->canClose = true;
    EXPECT_TRUE(stage.Tap("buttonClose"));
    stage.Frames(0.5f);
    EXPECT_FALSE(stage.Top());
}

TEST(WindowsTest, WhatHasNoWindowYetOpensComingSoon) {
    // Faults are provoked here, so the log is silent until the last line. Use EXPECT in between: a
    // failing ASSERT would leave the test early and keep the log off for those that follow.
    Logger::enabled = false;
    WindowStage stage;
    // The type "screenshot" has no template, so the "Coming soon" window opens in its place and
    // holds its turn in the queue.
    stage.ui->ShowWindow(New<WindowBaseModel>("screenshot"));
    stage.ui->ShowWindow(Ask("Next"));
    stage.Frames(0.5f);
    EXPECT_TRUE(stage.See("Coming soon"));
    EXPECT_TRUE(stage.Tap("OK"));
    stage.Frames(0.7f);
    EXPECT_TRUE(stage.See("Next"));
    EXPECT_FALSE(stage.See("Coming soon"));
    // The model that was replaced must not stay in the list of open windows, or this would be 2.
    EXPECT_EQ(stage.queues->windowService->topOpenedWindowModels.size(), 1);

    // A window that fails to open leaves the queue running.
    stage.ui->ShowWindow(New<WindowBaseModel>("confirm"));
    stage.ui->ShowWindow(Ask("After the fault"));
    // Closes "Next". Then the faulty model has its turn, and the queue must go on to the one
    // behind it by itself.
    EXPECT_TRUE(stage.Tap("buttonClose"));
    stage.Frames(0.7f);
    EXPECT_TRUE(stage.See("After the fault"));
    Logger::enabled = true;
}

TEST(WindowsTest, BeforeTheFarmIsThereAndAfterTheLineIsLost) {
    WindowStage stage;
    // A queue without a controller: nothing is drawn, and `order` notes which windows it asks for.
    auto queue = New<WindowService>();
    std::string order;
    queue->openWindowSignal.Add(
        queue, [&](WindowBaseModel* model) { order += As<ConfirmWindowBaseModel>(model)->descriptionText() + " "; });
    auto first = Ask("1"), second = Ask("2");
    queue->ShowWindow(first, false);
    // Even a window meant for the top has to wait while the location is not there.
    queue->ShowWindow(second, true);
    queue->ShowWindow(first, false, true);  // it waits already
    EXPECT_EQ(order, "");
    // Opens the first one alone. The others follow one by one through ShowNextWindow, and "1" does
    // not come again although it was shown twice.
    queue->OnLocationInitialized();
    queue->ShowWindow(Ask("3"), false);  // waits its turn
    EXPECT_EQ(order, "1 ");
    queue->ShowNextWindow();
    queue->ShowNextWindow();
    EXPECT_EQ(order, "1 2 3 ");

    stage.ui->ShowWindow(Ask("Waits in vain"));
    stage.ui->ShowWindow(Ask("Too"));
    // The lost line clears what is open and what waits, and refuses what comes after. Its own
    // window has no close button and ignores a tap beside it.
    stage.ui->OnSocketDisconnect();
    stage.ui->ShowWindow(Ask("Refused"), true);
    stage.Frames(0.5f);
    EXPECT_TRUE(stage.See("One moment!"));
    stage.TapAt({20, 20});
    stage.Frames(0.5f);
    EXPECT_TRUE(stage.See("One moment!"));
    EXPECT_FALSE(stage.See("buttonClose"));
}

TEST(WindowsTest, TypesHaveTheirTemplates) {
    // An empty path means that the type has no template, as with "screenshot", which opens "Coming
    // soon" above. The spelling counts: "Info" with a capital finds none.
    const std::pair<const char*, const char*> cases[] = {
        {"daily_bonus", "Prefabs/Windows/DailyBonusWindow"},
        {"quest_book", "Prefabs/Windows/QuestWindow/QuestBookWindow"},
        {"target-exploring", "Prefabs/Windows/ObjectWindow/UpgradableObjectWindow/TargetExploringWindow"},
        {"gift", "Prefabs/Windows/Gifts/GiftsWindow"},
        {"Info", ""},
        {"player_name_input", ""},
        {"screenshot", ""},
    };
    for (auto& [type, path] : cases) EXPECT_EQ(WindowCreator::TemplatePath(type), path) << type;
}

TEST(WindowsTest, AStoryGoesOnByTapping) {
    struct Listener : Object, IDialogModel {
        void LogDialogViewed() override { heard += "viewed "; }
        void LogDialogReviewed() override { heard += "again "; }
        void LogDialogSkip() override { heard += "skipped "; }
        std::string heard;
    };
    WindowStage stage;
    // Replaces the library the stage has loaded. The alias of the actor's name reads "Presents" on
    // the screen, which is looked for below.
    LoadSmallLibrary(R"({"actors":[{"id":1,"name_alias":"ui_window_header_gifts","emotions_file_ids":{}}]})");
    DialogData story;
    for (const char* text : {"escape_window_title", "escape_window_message"})
        story.slides.push_back({.text_alias = text, .active_slot = 2, .slots = {{2, 1, ""}}});
    auto listener = New<Listener>();
    // The window is asked for first but stays out of sight until both dialogs are over.
    stage.ui->ShowWindow(Ask("Below"));
    stage.ui->ShowDialog(New<DialogWindowModel>(&story, listener));
    stage.ui->ShowDialog(New<DialogWindowModel>(&story, listener));
    stage.Frames(0.7f);
    EXPECT_TRUE(stage.See("Leaving already?"));
    EXPECT_TRUE(stage.See("Presents"));
    EXPECT_FALSE(stage.See("Below"));
    EXPECT_FALSE(stage.See("Again"));  // nothing to hear again yet
    // A tap on the bubble goes on to the second slide, and "Again" then leads back to the first.
    EXPECT_TRUE(stage.Tap("dialogBubble"));
    EXPECT_TRUE(stage.See("The village will wait for you."));
    EXPECT_TRUE(stage.Tap("Again"));
    EXPECT_TRUE(stage.See("Leaving already?"));
    // Being on the first slide again, the first of these taps goes on to the second slide, and the
    // other one ends the story. That gives one "viewed", after the "again" from before.
    stage.TapAt({20, 20});  // beside it
    stage.TapAt({20, 20});
    stage.Frames(0.6f);
    EXPECT_EQ(listener->heard, "again viewed ");
    EXPECT_TRUE(stage.See("Leaving already?"));  // the next story
    EXPECT_TRUE(stage.Tap("Skip"));
    // Long enough for the second dialog to leave and the waiting window to appear.
    stage.Frames(1.2f);
    EXPECT_EQ(listener->heard, "again viewed skipped ");
    EXPECT_TRUE(stage.See("Below"));
}

TEST(WindowsTest, AStoryClosesHoweverFastItIsTapped) {
    WindowStage stage;
    DialogData story;
    story.slides.push_back({.text_alias = "escape_window_title"});
    auto model = New<DialogWindowModel>(&story, New<DialogModelDummy>());
    stage.ui->ShowDialog(model);
    stage.Frames(0.7f);
    DialogWindowLayout* layout = model->GetLayout();
    layout->SetOptionsState(true);  // as a first slide with answers does, before the opening
    // Opening must keep the state set a line earlier: the footer has to end up at the height for
    // answers, which is checked after the animation.
    layout->SetOpenState();
    stage.Frames(0.7f);
    EXPECT_EQ(layout->dialogFooterRectTransform->anchoredPosition().y, layout->dialogFooterOpionsY);
    // Each tap takes at least 0.08 seconds, so they fall close together. However they meet the
    // animations, the dialog must end up closed.
    for (int i = 0; i < 8; ++i) stage.TapAt({20, 20});
    EXPECT_FALSE(model->isOpenWindow);
}

TEST(WindowsTest, AHintOpensAgainAfterAWindow) {
    WindowStage stage;
    auto coins = Library::Instance().GetResourceData(1)->CreateUserModel({1, 250, {}, {}}, nullptr);
    auto* purse = Templates::Make<ResourceProgressBar>("purse", stage.canvas);
    purse->Init(coins.get());
    // The first hint is followed by a window that opens and closes without a frame in between. The
    // bar must not go on believing that its hint is there, or the second call would show nothing.
    purse->ShowHint();
    stage.ui->ShowWindow(Ask("Shop"));
    stage.ui->CloseAllWindows();
    stage.Frames(0.5f);
    purse->ShowHint();
    stage.Frames(0.5f);
    EXPECT_TRUE(stage.See("actionButton"));
}

TEST(WindowsTest, AFramelessWindowHasItsHeader) {
    WindowStage stage;
    stage.ui->ShowWindow(New<FramelessWindowModel>("frameless"));
    stage.Frames(0.5f);
    // The test gives no title, so this header comes with the window.
    EXPECT_TRUE(stage.See("Congratulations!"));
    EXPECT_TRUE(stage.Tap("buttonClose"));
}

TEST(WindowsTest, AMaintenanceWithoutAnEndStays) {
    WindowStage stage;
    // No time is given for the end, so there is nothing to count down: the window stays, and its
    // timer view exists but is hidden.
    stage.ui->ShowMaintenancePersonalWindow("maintenance_message", std::nullopt);
    stage.Frames(3);
    EXPECT_TRUE(stage.See("messageTextBox"));
    EXPECT_FALSE(stage.canvas->GetBelow<MaintenancePersonalWindow>()->timerView->visible());
}

TEST(WindowsTest, CountdownsStandBelowEachOther) {
    WindowStage stage;
    auto restart = New<BaseTimer>(nullptr), event = New<BaseTimer>(nullptr);
    stage.notifications->ShowTimeLeftNotification(restart, "Restart in");
    stage.notifications->ShowTimeLeftNotification(event, "The event ends in");
    stage.Frames(0.2f);
    EXPECT_TRUE(stage.See("Restart in") && stage.See("The event ends in"));
    // Fails if one countdown lies over the other, as their texts are compared with each other.
    stage.ExpectTidy();
}

TEST(WindowsTest, CardsWaitForTheirPlace) {
    // Pressing the button changes the card's own text, which later tells which of the cards was
    // hit.
    struct Card : GameNotificationModel {
        void ExecuteButtonAction() override { notificationText += " shown"; }
    };
    WindowStage stage;
    std::vector<Ref<Card>> cards;
    // Six cards, one of them a repeat, leave five. Three find a place at once; "Corn" and "Hay"
    // wait until one is free.
    for (const char* text : {"Milk", "Milk", "Eggs", "Wool", "Corn", "Hay"}) {  // the second milk tells nothing new
        cards.push_back(New<Card>());
        cards.back()->notificationText = text;
        stage.ui->ShowGameNotification(cards.back());
    }
    stage.Frames(0.5f);
    EXPECT_TRUE(stage.See("Milk") && stage.See("Eggs") && stage.See("Wool"));
    EXPECT_FALSE(stage.See("Corn"));
    EXPECT_TRUE(stage.Tap("Show"));  // it has only just come: that tap was meant for the map
    EXPECT_EQ(cards[0]->notificationText, "Milk");
    // Brings the cards past the time in which they ignore a press.
    stage.Frames(1);
    EXPECT_TRUE(stage.Tap("Show"));  // the topmost view: the newest card lies below the others
    EXPECT_TRUE(stage.Tap("closeButton"));
    stage.Frames(0.5f);
    EXPECT_EQ(cards[0]->notificationText, "Milk shown");
    EXPECT_TRUE(stage.See("Corn"));
    // Time enough for the cards to leave by themselves, including those that had to wait.
    stage.Frames(15);
    EXPECT_FALSE(stage.See("Corn") || stage.See("Hay") || stage.See("closeButton"));
    // Index 4 is "Corn", as the repeated milk has an index, too. A text that has gone may be shown
    // again, and hiding it takes effect without a frame.
    stage.ui->ShowGameNotification(cards[4]);
    stage.ui->HideAllNotifications();
    EXPECT_FALSE(stage.See("Corn"));

    stage.ui->ShowInfoNotification("Saved");
    stage.ui->ShowInfoNotification("Saved");
    stage.Frames(0.1f);
    // The same words a second time add no view while the first are still there.
    EXPECT_EQ(stage.canvas->GetAllBelow<TextNotification>().size(), 1);
    stage.Frames(5.2f);
    EXPECT_FALSE(stage.See("Saved"));
}

TEST(WindowsTest, TextsThatRiseFromOnePlaceCanAllBeRead) {
    WindowStage stage;
    for (const char* text : {"+3 Experience", "+20 Coins", "+1 Gem"}) stage.ui->ShowInfoNotification(text);
    for (int i = 0; i < 8; ++i) {
        stage.Frames(0.3f);
        const auto texts = stage.canvas->GetAllBelow<TextNotification>();
        // Has to be an ASSERT, as the loop below relies on the number of texts.
        ASSERT_EQ(texts.size(), 3);
        for (size_t below = 1; below < texts.size(); ++below) {
            const Rect over = texts[below - 1]->node->worldRect();
            // The texts come in the order they were said, and y grows upwards. So the older one
            // must stand higher, and the top of the next may reach at most one pixel into it.
            EXPECT_LE(texts[below]->node->worldRect().top(), over.y + 1);
        }
    }
}

TEST(WindowsTest, ARisingTextStaysOnTheScreen) {
    for (const Vec2 screen : {Vec2{1280, 720}, Vec2{1024, 768}}) {
        WindowStage stage(screen);
        for (const std::string text : {"+20 Coins", "Your present is on its way.",
                                       "A text that is far too long for one line of a tablet's screen, and so goes on "
                                       "in a second one below it, where it can be read, too."})
            for (const Vec2 at : {Vec2{4, 300}, Vec2{screen.x - 4, screen.y - 30}}) {
                stage.ui->ShowErrorNotification(text, at);
                stage.Frames(0.5f);
                auto* view = stage.canvas->GetBelow<TextNotification>();
                ASSERT_TRUE(view);
                const Rect words = view->text->node->worldRect();
                EXPECT_GE(words.x, 0) << text;
                EXPECT_LE(words.right(), screen.x) << text;
                EXPECT_LE(words.top(), screen.y) << text;
                // Waits until this text has gone, so that GetBelow finds the next one and not
                // this.
                stage.Frames(5.2f);
            }
    }
}

TEST(WindowsTest, ARisingTextCoversNoWordsOfAWindow) {
    WindowStage stage;
    // The stage does not make this connection itself. Through it a text that is already rising
    // learns that a window has opened.
    stage.queues->windowService->openWindowSignal.Add(stage.cards.get(), &NotificationController::OnWindowOpen);
    // Looks at the text twenty times on its way up and compares it with the words of the front
    // window. An ASSERT in here leaves just this function, not the test.
    auto rise = [&](const char* moment) {
        for (int i = 0; i < 20; ++i) {
            stage.Frames(0.05f);
            auto* text = stage.canvas->GetBelow<TextNotification>();
            ASSERT_TRUE(text);
            // A text this faint does not count as covering anything.
            if (text->alpha() < 0.2f) continue;
            const Rect words = text->node->worldRect();
            for (auto* field : stage.Top()->node->GetAllBelow<TextField>(false)) {
                // Takes the bounds of the written words, not of the field, so the text may pass
                // over an empty part of a field.
                const Rect ink = field->node->worldMatrix().Bounds(field->textComponent()->textBounds());
                const Vec2 common = ink.Intersected(words).size();
                EXPECT_FALSE(common.x > 0 && common.y > 0) << moment << ": " << field->text();
            }
        }
    };
    const Vec2 middle = stage.canvas->worldRect().center();
    stage.ui->ShowErrorNotification("The barn is full", middle);
    stage.Frames(0.1f);
    stage.ui->ShowWindow(Ask("Sell the mill and everything that stands in it?"));
    rise("said just before it opens");
    // The first text has to be gone, as the function looks at the first one it finds. The window
    // stays open for the second case.
    stage.Frames(5.2f);
    stage.ui->ShowErrorNotification("Not enough coins", middle);
    rise("said while it is open");
}

TEST(WindowsTest, ARisingTextPassesUnderNoHint) {
    WindowStage stage;
    SceneObject* hint = SceneObject::Make("hint", stage.canvas);
    // No hint service takes part: a plate of the tooltip kind is enough, and the rising text has
    // to find it and keep clear of it, although it is said in the middle of it.
    hint->Add<PlateView>()->plate = Plate::Tooltip;
    hint->SetSizeDelta({400, 260});
    stage.ui->ShowErrorNotification("There is no room left here.", hint->worldRect().center());
    for (int i = 0; i < 10; ++i) {
        stage.Frames(0.05f);
        auto* text = stage.canvas->GetBelow<TextNotification>();
        ASSERT_TRUE(text);
        if (text->alpha() < 0.2f) continue;
        const Vec2 common = hint->worldRect().Intersected(text->node->worldRect()).size();
        EXPECT_FALSE(common.x > 0 && common.y > 0);
    }
}

TEST(WindowsTest, OneAlertAtATime) {
    WindowStage stage;
    int pressed = 0;
    stage.ui->ShowSystemAlert("First", [&] { ++pressed; });
    // Comes while the first alert is open and must neither replace it nor show beside it.
    stage.ui->ShowSystemAlert("Second");
    stage.Frames(0.1f);
    EXPECT_TRUE(stage.See("First"));
    EXPECT_FALSE(stage.See("Second"));
    EXPECT_TRUE(stage.Tap("OK"));
    stage.Frames(0.1f);
    EXPECT_FALSE(stage.See("First"));
    EXPECT_EQ(pressed, 1);
    stage.ui->ShowEscapeWindow();
    stage.Frames(0.1f);
    EXPECT_TRUE(stage.Tap("ButtonWindowClose"));
    stage.Frames(0.1f);
    // Without the overlay no alert is left, so the next one can open.
    EXPECT_FALSE(stage.See("WindowOverlay"));
    stage.ui->ShowSystemAlert("Third");
    stage.Frames(0.1f);
    EXPECT_TRUE(stage.See("Third"));
}

TEST(WindowsTest, ATutorialComesBeforeItsWindowOnce) {
    Logger::enabled = false;
    WindowStage stage;
    // Ties a tutorial with one slide to the type "confirm", the type of the windows Ask makes. Has
    // to follow the stage, which loads its own library.
    LoadSmallLibrary(R"({"ui_window_config":[{"id":1,"type":"confirm","tutorial_slide_ids":[1]}],
        "tutorial_slides":[{"id":1,"image_file_id":100,"top_description":"","bottom_description":"","tags":[]}]})");
    stage.ui->ShowWindow(Ask("After it"));
    stage.Frames(0.5f);
    EXPECT_FALSE(stage.See("After it"));
    // The window in front is the tutorial. Closing it lets the window that was asked for come.
    stage.Top()->Close();
    stage.Frames(0.8f);
    EXPECT_TRUE(stage.See("After it"));
    stage.ui->CloseAllWindows();
    stage.Frames(0.5f);
    // The second window of that type opens without the tutorial, which now waits behind a button.
    stage.ui->ShowWindow(Ask("Directly"));
    stage.Frames(0.5f);
    EXPECT_TRUE(stage.See("Directly"));
    EXPECT_TRUE(stage.See("tutorialButton"));
    Logger::enabled = true;
}

namespace {
// An object whose name the test can change. It also makes ClearBehaviors callable from here, to
// let the object go.
class TestObject : public ObjectModel {
public:
    explicit TestObject(std::string name)
        : ObjectModel(record, New<StorageObjectData>().get(), nullptr), name(std::move(name)) {}
    // Static because the base class is built before the members: a plain member would not exist
    // yet when it is handed over.
    static inline const RawUserObjectData record;
    std::string GetName() const override { return name; }
    using ObjectModel::ClearBehaviors;
    std::string name;
};
// DrawContent writes the name with "again", so the text on the screen proves that it ran after a
// change.
class TestObjectWindow : public ObjectWindow {
    void DrawContent() override { state->SetText(target->GetName() + " again"); }
    Ref<TextField> state;
    VIEW(TestObjectWindow)
};
PARTS(TestObjectWindow, ObjectWindow, state)
TEMPLATE(TestObjectWindow, "Prefabs/Windows/TestObjectWindow")
}  // namespace

TEST(WindowsTest, AnObjectsWindowFollowsIt) {
    WindowStage stage;
    auto mill = New<TestObject>("Mill"), barn = New<TestObject>("Barn");
    // Puts the test's template in the place of the one for "pet_house". This has to follow the
    // stage, whose constructor forgets all templates, and its destructor removes it again.
    Templates::Define(WindowCreator::TemplatePath("pet_house"), Templates::Load("Prefabs/Windows/TestObjectWindow"));
    auto model = New<ObjectWindowModel>(mill, "pet_house");
    stage.ui->ShowWindow(model);
    stage.Frames(0.5f);
    EXPECT_TRUE(stage.See("Mill"));
    // A new model counts as the current window if object and type agree, so the same type with the
    // barn does not.
    EXPECT_TRUE(stage.ui->IsCurrentWindow(New<ObjectWindowModel>(mill, "pet_house")));
    EXPECT_FALSE(stage.ui->IsCurrentWindow(New<ObjectWindowModel>(barn, "pet_house")));
    mill->name = "Big mill";
    // Changing the name tells nobody; the window draws itself again on this signal.
    mill->changeStateSignal.Invoke();
    EXPECT_TRUE(stage.See("Big mill again"));
    bool shown = false;
    mill->showObjectSignal.Add(mill, [&](ObjectModel*, Vec2, bool, IAction*) { shown = true; });
    GameNotificationModel* card = mill->GetNotificationModel();
    EXPECT_FALSE(card->actionButtonVisible);  // it stands on no location
    // Shows the button all the same, to prove that pressing it reaches showObjectSignal.
    card->SetButtonVisible(true);
    stage.ui->ShowGameNotification(card);
    // A whole second, because a card that has only just come ignores the press.
    stage.Frames(1);
    EXPECT_TRUE(stage.See("Ready to collect"));
    EXPECT_TRUE(stage.Tap("Show"));
    EXPECT_TRUE(shown);
    mill->ClearBehaviors();  // it goes
    stage.Frames(0.5f);
    // The window closes by itself when its object goes; nobody has tapped it.
    EXPECT_FALSE(stage.Top());
}
