/*
 * Runs the whole game by written steps and then looks at what the player would see: rows of the
 * quick access window, bars, the quest book, dialogs. Do() plays a step, and Shown() finds a
 * visible object in the scene by name so that its parts can be measured. Commands sent by a step
 * go to the server past the models, so some tests reload before they look. The fixtures differ in
 * the world they start from: two of them read changes to it from a script file.
 */
#include "app/shell/UserData.h"
#include "data/locations/Locations.h"
#include "engine/platform/Files.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "features/economy/costs/CostButtons.h"
#include "features/hud/ObjectQuickAccessWindow.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/quests/QuestModel.h"
#include "features/quests/QuestsHandler.h"
#include "features/quests/book/DailyTaskInteractiveImage.h"
#include "features/quests/book/QuestBackgroundImagesRenderer.h"
#include "features/quests/book/QuestBookCards.h"
#include "features/quests/book/QuestConditionIndicator.h"
#include "features/quests/book/QuestConditionItems.h"
#include "features/quests/book/TextState.h"
#include "features/quests/sets/QuestSetObjectModel.h"
#include "net/UserRecords.h"
#include "tests/app/WholeGame.h"
#include "ui/UserInterfaceModel.h"
#include "ui/controls/QuestProgressIndicator.h"
#include "ui/controls/TextField.h"
#include "ui/windows/WindowQueues.h"
#include "world/locations/LocationsHandler.h"

namespace {
class QuestWindowsTest : public WholeGame {
protected:
    void SetUp() override {
        WholeGame::SetUp();
        Open();
        Do("ready");
    }

    // Gives the first match that is active in the tree, or null. Callers use the result at once,
    // so the object must be on the screen by then; a step that waits or looks for it usually comes
    // before.
    static SceneObject* Shown(const std::string& name) {
        SceneObject* found = nullptr;
        Scene::root()->Visit([&](const SceneObject& object) {
            if (!found && object.name == name && object.activeInTree()) found = const_cast<SceneObject*>(&object);
            return !found;
        });
        return found;
    }

    // Closes what is open first, then opens the window at the wanted tab. The tab's name must be
    // set before the window is shown, and the wait gives the rows time to be drawn.
    void ShowRows(const std::string& tab) {
        Do("dismiss");
        auto tabs = QuickOrderAccessWindowModel::CreateCategories(hub().locationsHandler);
        auto window = New<QuickOrderAccessWindowModel>(std::move(tabs));
        window->preferenceTabName = tab;
        hub().uiModel()->ShowWindow(window);
        Do("wait 1");
    }
};

class QuestSetRowsTest : public QuestWindowsTest {
    std::string WorldChanges() const override { return Files::Read("tests/scripts/quest-set-kinds.json"); }
};

class FestiveWindowTest : public QuestWindowsTest {
    std::string WorldChanges() const override { return Files::Read("tests/scripts/feast.json"); }
};
}  // namespace

TEST_F(QuestSetRowsTest, ASetTellsThatItIsNotBuiltAndHowItsTasksEnded) {
    for (auto* step : {"travel 3", "show 43901", "tap object 43901", R"(tap "Build")", "wait 2"}) Do(step);
    auto* site = As<BaseQuestSetObjectModel>(hub().locationsHandler->GetObjectInstance(43901));
    // This row is drawn by itself, outside a window, so the test has to destroy its node when it
    // is done.
    BaseRenderableItem* row = site->Render(BaseQuestSetObjectModel::QuickAccessItemType);
    row->DrawItem();
    EXPECT_TRUE(row->description->visible());
    EXPECT_EQ(row->description->text(), "Finish the building to see the tasks.");
    row->node->Destroy();
    // Starts the second set and completes one of its quests without touching the screen. The
    // reload then makes the game build its rows from the result.
    Do(R"(send phase-quest-set/start {"user_object_id": 43902})");
    Do(R"(send developer/quest-skip {"quest_id": 43201})");
    Do(R"(send quest-get-rewards {"quest_id": 43201})");
    Do("reload");
    Do("ready");
    ShowRows("quest_set");
    Keep("set-rows");
    Do(R"(see "Done")");
}

TEST_F(QuestSetRowsTest, ARoundWaitsForAMilestoneWhosePointsStillFall) {
    // The last wait is short on purpose: the reward has been taken, but its points are still on
    // their way. The set is already finished by then, yet it can't be closed until they have
    // counted towards a milestone.
    for (auto* step : {"give 30 10", "travel 3", "show 43902", "tap object 43902", R"(tap "Start")", "tap giveButton",
                       "wait 1", R"(tap "Take reward")", "wait 1", R"(tap "Take reward")", "wait 0.5"})
        Do(step);
    auto* club = As<BaseQuestSetObjectModel>(hub().locationsHandler->GetObjectInstance(43902));
    EXPECT_EQ(club->status, QuestSetStatus::STATUS_FINISHED);
    EXPECT_FALSE(club->canFinish());
}

TEST_F(FestiveWindowTest, ARowFollowsItsQuestAndCheersForADoneCondition) {
    Do(R"(send quest-map/start-phase {"user_object_id": 22901, "phase_index": 1, "start_quest_id": 2})");
    Do("reload");
    Do("ready");
    ShowRows("quest_unlocker");
    Keep("task-rows");
    Do("see QuestMapQuickAccessConditionItem");
    Do("see EmptyQuickAccessCondition");
    // Kept across the next command, so the test also shows that the same row is updated and not
    // replaced by a new one.
    auto* row = Shown("QuestUnlockerQAConditionResourceGiveItem")->Get<QuestConditionItemBase>();
    Do(R"(send developer/quest-skip {"quest_id": 22420})");
    // The picture swells as soon as the condition is done and is back at its size a second later.
    EXPECT_GT(row->imageLoader->node->scale().x, 1);
    Do("wait 1");
    EXPECT_FLOAT_EQ(row->imageLoader->node->scale().x, 1);
}

TEST_F(FestiveWindowTest, AMapsRowTellsThatItsTimeIsOver) {
    Do(R"(send quest-map/start-phase {"user_object_id": 22901, "phase_index": 1, "start_quest_id": 2})");
    // The time runs out before the window opens, so the row is built for a phase that is already
    // over. It must then show a text in place of the conditions.
    Do("later 8000");
    ShowRows("quest_unlocker");
    Keep("late-map-row");
    EXPECT_FALSE(Shown("decorLabel")->Get<DecorationTextLabel>()->label->text().empty());
    Do("miss QuestMapQuickAccessConditionItem");
}

TEST_F(FestiveWindowTest, TheBarMovesWithAConditionAlsoTheSecondTime) {
    // Opens the window, closes it and opens it again: the checks below are made on the second
    // opening, which must follow the condition as the first would.
    for (auto* step : {"travel 3", "show 22903", "tap object 22903", "wait 1", "dismiss", "tap object 22903", "wait 2"})
        Do(step);
    // A whole number division, so a segment is 387 wide and the half of it 193.5. The bar starts
    // at that half, and nine more of resource 23 fill the first segment.
    constexpr float segment = 1162 / 3;
    // Finds the picture anew at each call, so the two addresses compared are those shown before
    // and after the step was done.
    auto mark = [] { return Shown("StageRewardView")->Get<InteractiveImageLoader>()->imageURL(); };
    const std::string closed = mark();
    EXPECT_FLOAT_EQ(Shown("fillMask")->size().x, segment / 2);
    Do("give 23 9");
    Do("wait 1");
    EXPECT_FLOAT_EQ(Shown("fillMask")->size().x, segment);
    EXPECT_NE(mark(), closed);
}

TEST_F(FestiveWindowTest, ATaskOfTheDayOffersNoPurchaseButCanBeGiven) {
    // Draws the quest's first condition as a task of the day, without opening a window, to see
    // which set of buttons it chooses.
    auto buttonsOf = [](int quest) {
        auto& condition = hub().questsHandler()->GetQuestModel(quest)->GetConditions().front();
        auto* item = As<QuestConditionItemBase>(condition->Render("daily-task-condition-item"));
        item->DrawItem();
        item->node->Destroy();
        return item->questConditionButtonContainer.get();
    };
    // A negative amount takes away, so the player has less of the resource when the buttons are
    // chosen.
    Do("give 24 -5");
    auto* give = As<QuestGiveButtonContainer>(buttonsOf(22420));
    ASSERT_TRUE(give);
    EXPECT_TRUE(give->giveButton->visible());
    EXPECT_FALSE(give->hasSkipButton());
}

TEST_F(QuestWindowsTest, TheBooksBadgeGoesWithTheQuestThatHadIt) {
    auto* quests = As<QuestsHandler>(hub().questsHandler());
    auto& panel = *hub().uiModel()->panelModel->leftPanelModel;
    // Gives the handler a block of quests as the server would send it, and tells whether a
    // completed one is left.
    const auto reply = [quests](const char* block) {
        quests->UpdateQuests(FromJson<Records<RawUserQuestData>>(block));
        return quests->HasCompletedQuest();
    };
    EXPECT_TRUE(reply(R"({"12015": {"id": 12015, "state": "completed"}})"));
    EXPECT_TRUE(panel.QuestBookCompletedQuestNotificationActive);
    // A null record removes the quest. It was never archived, so the badge has to go because of
    // the removal itself.
    EXPECT_FALSE(reply(R"({"12015": null})"));
    EXPECT_FALSE(panel.QuestBookCompletedQuestNotificationActive);
}

TEST_F(QuestWindowsTest, TheBookOpensAtACardThoughTheWantedQuestBelongsToAnotherLocation) {
    auto* quests = As<QuestsHandler>(hub().questsHandler());
    quests->UpdateQuests(FromJson<Records<RawUserQuestData>>(R"({"66001": {"id": 66001, "state": "active"}})"));
    Do("dismiss");
    // Does what a tap on the quest's notification would do, for a quest that has no card in the
    // book of this location.
    quests->GetQuestModel(66001)->ExecuteNotificationAction();
    Do("wait 2");
    int open = 0;  // the others lie under a veil
    // Goes through the whole tree, hence the constant true, because exactly one card must be open:
    // none would leave the player stuck, and two would overlap.
    Scene::root()->Visit([&](const SceneObject& object) {
        auto* card = const_cast<SceneObject&>(object).Get<QuestBookWindowItemBase>();
        open += card && object.activeInTree() && !card->IsCardBlocked;
        return true;
    });
    EXPECT_EQ(open, 1);
}

TEST_F(QuestWindowsTest, AStoryThatWaitsForTheEndOfASwipeIsToldThoughItsQuestHasMovedOn) {
    auto* quests = As<QuestsHandler>(hub().questsHandler());
    WindowObjectService& windows = *hub().uiModel()->windowObjectService;
    Do("dismiss");
    // While a swipe lasts windows are held back. Both quests are completed and then archived in
    // that time, so when it ends their state no longer shows that there was something to tell.
    windows.SetSwiping(true);
    for (auto* block :
         {R"({"12005": {"id": 12005, "state": "completed"}, "12015": {"id": 12015, "state": "completed"}})",
          R"({"12005": {"id": 12005, "state": "archived"}, "12015": {"id": 12015, "state": "archived"}})"})
        quests->UpdateQuests(FromJson<Records<RawUserQuestData>>(block));
    EXPECT_FALSE(windows.HasAnyWindow());
    windows.SetSwiping(false);
    // Both stories must come, one after the other, the second once the first has been tapped away.
    for (auto* step : {R"(see "Twelve tasks done")", "tap dialogBubble", R"(see "long way home")", "dismiss"}) Do(step);
}

TEST_F(QuestWindowsTest, ViewsForTemplatesPlaceTheirParts) {
    auto* thought = Templates::Make<ThinkState>("thought", Scene::root());
    // The size has to be known before the snippet is made, as its place is compared with it: 320
    // is 20 more than the width and 106 is 6 more than the height. The negative scale means that
    // it is mirrored.
    thought->wrapper->node->SetSize({300, 100});
    thought->Init(true);
    thought->CreateSnippet();
    Do("wait 0.2");
    EXPECT_EQ(thought->snippet->node->position(), Vec2(320, 106));
    EXPECT_LT(thought->snippet->node->scale().x, 0);

    // This and the later views hang under the first one's node, so destroying that at the end
    // removes them all.
    auto* dots = Templates::Make<QuestConditionIndicator>("dots", thought->node);
    for (int count = 0; count < 2; ++count) {
        dots->indicators.emplace_back(Templates::Make<QuestProgressIndicator>("dot", dots->node));
        dots->indicators.back()->Init();
    }
    // One of two steps is done, so the first dot is lit and the second stays dark.
    dots->SetProgressValue(1);
    EXPECT_TRUE(dots->indicators[0]->activeStateLayer->node->activeSelf());
    EXPECT_FALSE(dots->indicators[1]->activeStateLayer->node->activeSelf());

    auto* scene = Templates::Make<QuestBackgroundImagesRenderer>("scene", thought->node);
    scene->DrawRenderer({{.x = 5, .y = 10}, {.x = 30, .y = 40}}, true);
    EXPECT_EQ(scene->itemArray.at(0)->node->anchoredPosition(), Vec2(60, 20));
    // Drawing an empty list must also take away the pictures of the previous one.
    scene->DrawRenderer({}, false);
    EXPECT_TRUE(scene->itemArray.empty());

    auto* chest = Templates::Make<DailyTaskInteractiveImage>("chest", thought->node);
    // Must come before the change, since RestoreOriginal() goes back to what was stored here.
    chest->StoreOriginal();
    chest->image->node->SetScale(2);
    chest->RestoreOriginal();
    EXPECT_EQ(chest->image->node->scale(), Vec2(1, 1));
    thought->node->Destroy();
}
