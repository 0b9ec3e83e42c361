/*
 * Plays the whole game in a changed world and checks the views that come, change and go with time:
 * episodes on the map, a season with its tasks and pass, and a recruit from an event. Some tests
 * walk through windows with script steps, others push a record into a model or build a single view
 * on the notification layer. SetUp leaves the game open and its first windows dismissed, so each
 * test starts from a free screen. Views built by hand have no window to lay them out, so the tests
 * give them a parent themselves.
 */
#include "app/shell/UserData.h"
#include "engine/scene/Templates.h"
#include "features/events/TimeLimitedEntity.h"
#include "features/events/episodes/EpisodeModel.h"
#include "features/events/episodes/EpisodesAccessHandler.h"
#include "features/events/episodes/EpisodesHandler.h"
#include "features/pastimes/collections/CollectionsHandler.h"
#include "features/seasons/SeasonModel.h"
#include "features/seasons/SeasonsHandler.h"
#include "features/seasons/pass/SeasonPassIconView.h"
#include "features/seasons/ratings/LocalRatingModel.h"
#include "features/seasons/ratings/LocalRatingsHandler.h"
#include "features/seasons/ratings/QualificationProgressViews.h"
#include "features/seasons/tasks/SeasonGlobalTaskWindowLoader.h"
#include "features/seasons/tasks/SeasonTaskPointBonusView.h"
#include "features/seasons/tasks/SeasonTasks.h"
#include "features/social/profile/PlayerProfileHandler.h"
#include "net/UserRecords.h"
#include "tests/app/WholeGame.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/ArrowPointer.h"
#include "ui/lists/BaseRenderableItem.h"
#include "world/characters/CharacterModel.h"
#include "world/locations/LocationsHandler.h"

namespace {
constexpr int gullIsland = 42001, pineHollow = 42002, blossomSeason = 41001;

struct TimeLimitedViews : WholeGame {
    // Laid over the usual world. Episode 42002 gets a time of 0, which makes it endless, and a
    // required quest. The collection and the portrait hang on season 41001, so they appear and
    // vanish with it. Location 2 is locked for the map test, and character 690 is a recruit of the
    // event kind standing on location 1.
    std::string WorldChanges() const override {
        return R"({"library": {"episodes": [{"id": 42002, "time": 0, "required_quest_ids": [1]}],
                               "collections": [{"id": 45401, "season_id": 41001}],
                               "avatar_icons": [{"id": 30003, "season_id": 41001}],
                               "characters": [{"id": 13005, "event_recruit": true}]},
                   "player": {"locations": {"2": {"unlocked": 0}},
                              "characters": {"690": {"id": 690, "character_id": 13005, "location_id": 1, "x": 50, "y": 50,
                                                     "time_left": 3600}}}})";
    }
    void SetUp() override {
        WholeGame::SetUp();
        Open();
        Play({"ready", "dismiss"});
    }
    void Play(std::initializer_list<const char*> steps) {
        for (auto* step : steps) Do(step);
    }
    // These helpers look their model up anew on each call and dereference it at once, so the
    // episode or season must exist at that moment.
    static EpisodesAccessHandler& map() { return *hub().locationHandler()->episodesAccessHandler(); }
    static EpisodeModel& episode(int id) { return *hub().episodesHandler()->GetEpisode(id); }
    static SeasonModel& season() { return *hub().seasonsHandler()->GetActiveSeason(blossomSeason); }
    static SceneObject* display() { return Scene::root()->FindChild("textNotificationLayer"); }
    static bool IsPointedAt(const char* name) {
        // The named node has to be there, as its result isn't checked. An arrow that is missing
        // and one that is merely hidden both count as not pointing.
        auto* arrow = Scene::root()->FindChild(name)->GetBelow<ArrowPointer>();
        return arrow && arrow->visible();
    }
    // Puts a record straight into the model, with no command to the server. Without timeLeft the
    // record's time_left stays unset, which differs from a time of 0.
    static void SetStatus(int id, const char* status, std::optional<int> timeLeft = {}) {
        RawEpisode record;
        record.status = status;
        record.time_left = timeLeft;
        episode(id).Update(record);
    }
};
}  // namespace

TEST_F(TimeLimitedViews, AnEpisodeThatIsPointedAtNamesItsLevelOnceItHasLanded) {
    map().ShowEpisodesWindow(gullIsland);
    Do("wait 0.6");
    // The popup must still be absent here. A longer wait above could let it open and fail this
    // check.
    EXPECT_FALSE(Script::Find("EpisodeItemPopupView"));
    Play({"see levelRequirements", "miss startButton"});
    Keep("episode-level");
    // The status changes while the popup stands open, so the button to prolong shows that the view
    // follows its model without being opened again.
    SetStatus(gullIsland, "failed");
    Do("see prolongButton");
    Keep("episode-failed");
    Play({"tap prolongButton", R"(see "Stay longer?")", "wait 1"});
    Keep("episode-prolong");
}

TEST_F(TimeLimitedViews, ArrowsLeadToTheMapAndToAPlaceOnIt) {
    map().ShowMapHelperArrow(3);
    Do("wait 0.1");
    EXPECT_TRUE(IsPointedAt("episodesAccessButton"));
    Play({R"(tap "Map")", "wait 2"});
    EXPECT_FALSE(IsPointedAt("episodesAccessButton"));
    Do("dismiss");

    // The helper is asked for before the map is open. As the window then opens on the locked
    // location 2, the arrow belongs to the detailed item and not to the main category.
    map().ShowMainCategoryHelper();
    map().ShowMapWindow(2, false);
    Play({"see lock", "wait 1"});
    EXPECT_FALSE(IsPointedAt("mainCategoryItemContainer"));
    auto* arrow = Scene::root()->FindChild("detailedCategoryItemContainer")->GetBelow<ArrowPointer>();
    ASSERT_TRUE(arrow);
    // The arrow hangs on the item it points at, so the text beside it tells which place was
    // chosen.
    EXPECT_EQ(arrow->node->parent()->GetBelow<TextField>()->text(), "Pine Bay");
    Keep("map-arrow");
    Do("dismiss");
    map().ShowEpisodesWindow(0);
    Play({"wait 1", "tap MainLocationCategoryItem", "see LocationListItem"});
}

TEST_F(TimeLimitedViews, ALongListOfPlacesScrolls) {
    const auto& own = hub().locationHandler()->Locations();
    ChangeLocationPopupService::Locations places;
    // Eight copies of one place fill the list, which pushes the ninth entry, Market town, out of
    // sight until the list is scrolled.
    for (int i = 0; i < 8; ++i) places.push_back(own.front());
    places.push_back(hub().locationHandler()->GetUserLocation(3, true));
    hub().uiModel()->ShowLocationsPopup(places, {}, false);
    Do("wait 1");
    Keep("places");
    const auto list = Script::Find("locationLoader");
    ASSERT_TRUE(list);
    EXPECT_FALSE(Script::Find("Market town"));
    const float screenHeight = display()->worldRect().height;
    // Turns a share of the list's height, counted from its lower edge, into a screen point. The
    // rectangle's y grows upwards and the script's grows downwards, hence the subtraction. With a
    // screen of 720 and a list at y 200 that is 400 high, 0.1 gives 480 and 0.9 gives 160, so the
    // drag goes up and the list moves on.
    const auto at = [&](float share) {
        return " " + std::to_string(static_cast<int>(list->center().x)) + " " +
               std::to_string(static_cast<int>(screenHeight - list->y - list->height * share));
    };
    // One drag covers only 0.8 of the list's height, so it takes two to be sure of the end.
    for (int i = 0; i < 2; ++i) Do("drag" + at(0.1f) + at(0.9f));
    Do(R"(see "Market town")");
}

TEST_F(TimeLimitedViews, AnEndlessEpisodeShowsNoTimeUntilItsLastCountdownAndLeadsToItsQuest) {
    using TimeLimitedEntityUtil::GetTemporaryTarget;
    EpisodeModel& endless = episode(pineHollow);
    // An endless episode yields no target at all: the season isn't taken in its stead.
    EXPECT_EQ(GetTemporaryTarget(nullptr, &endless, &season()), nullptr);
    EXPECT_EQ(GetTemporaryTarget(nullptr, &episode(gullIsland), &season()), &episode(gullIsland));
    endless.ShowRequiredQuestWindow();
    Do("see QuestBookWindow");
    // Once completed with 900 left the episode does have a countdown, though its time in the
    // library is still 0.
    SetStatus(pineHollow, "completed", 900);
    EXPECT_EQ(GetTemporaryTarget(nullptr, &endless, &season()), &endless);
}

TEST_F(TimeLimitedViews, ASeasonThatLiesAheadTellsWhenItBegins) {
    // The countdown starts here, so a full wait of 30 further down reaches its end, and the window
    // has to go by itself.
    season().InitStartSchedule(30);
    season().ShowSeasonWindow();
    Do("see SeasonPassUpcomingWindow");
    Keep("season-upcoming");
    Play({"wait 30", "miss SeasonPassUpcomingWindow"});
}

TEST_F(TimeLimitedViews, ASeasonKnowsItsDoneTasksAndReportsASlotWithoutOne) {
    Play({"level 7", R"(until "A new season")", R"(tap "Show")", "until SeasonPassWindow", R"(see "50/100")",
          "dismiss"});
    const auto done = season().GetArchivedGlobalTasks();
    ASSERT_EQ(done.size(), 1u);
    EXPECT_EQ(done[0]->GetCompletedQuests().size(), 1u);
    EXPECT_EQ(done[0]->GetFutureQuests().size(), 3u);
    EXPECT_EQ(hub().seasonsHandler()->GetAllPerks().size(), 3u);

    auto* list = Templates::Make<SeasonGlobalTaskWindowLoader>("doneTasks", display());
    // Size and Init come before SetData, and the list is destroyed by hand because no window owns
    // it.
    list->node->SetSizeDelta({800, 600});
    list->Init();
    list->SetData(done);
    Do("see decorationOrnamentContainer");
    list->node->Destroy();

    RawUserSeasonDailyTaskSlotsData unknown;
    // No quest answers to this id. The window must open all the same: the slot that can't be drawn
    // is reported in the log and shows no countdown to a new task.
    unknown.quest_id = 999;
    season().dailyTaskSlots.front()->Update(unknown);
    season().ShowSeasonWindow();
    Play({"see SeasonPassWindow", "wait 1", R"(miss "New task in")"});
    EXPECT_NE(log.find("[season] draw daily task slot error:"), std::string::npos);

    hub().seasonsHandler()->StopSeasonForDeveloper();
    // Stopping takes effect later, so the state is polled instead of read once.
    EXPECT_TRUE(Soon([] { return !season().enableEntities(); }));
}

TEST_F(TimeLimitedViews, ACollectionAndAPortraitComeAndGoWithTheirSeason) {
    // Adds up two lists, of which the season brings one entry each. That is why the sum rises by 2
    // and later returns to its first value.
    auto count = [] {
        return hub().collectionsHandler()->GetAliveCollections().size() +
               hub().playerProfileHandler()->avatarIconHandler->GetIcons().size();
    };
    const size_t without = count();
    Play({"level 7", "dismiss"});
    EXPECT_EQ(count(), without + 2);
    hub().seasonsHandler()->StopSeasonForDeveloper();
    EXPECT_TRUE(Soon([&] { return count() == without; }));
}

TEST_F(TimeLimitedViews, AnEventsRecruitHasItsColourUntilHeIsChosen) {
    BaseRenderableItem* card = hub().locationHandler()->GetCharacter(690)->Render("worker-character-item");
    card->node->SetParent(display());
    card->node->SetSizeDelta({128, 128});
    card->DrawItem();
    Do("see eventBackground");
    Keep("recruit");
    // Choosing the card takes the event's background away, without a second DrawItem.
    card->SetActive(true);
    Do("miss eventBackground");
    card->node->Destroy();
}

TEST_F(TimeLimitedViews, TheSmallViewsOfPassAndQualificationDrawTheirStates) {
    const std::string folder = "Prefabs/Controls/Item/Season/", picture = season().ui().premiumPassImageUrl();
    auto* button = Templates::Create<SeasonPremiumPassBuyButton>(folder + "SeasonPremiumPassBuyButton", display());
    button->DrawView("", picture);
    Do(R"(see "Buy")");
    button->DrawInactiveView("", picture);
    Do(R"(miss "Buy")");

    auto* bonus = Templates::Create<SeasonTaskPointBonusView>(folder + "Task/SeasonTaskPointBonusView", display());
    // The drawing runs on by itself once its task is let go. The next step looks for the finished
    // text.
    bonus->DrawView(picture, 1.5f).Forget();
    Do(R"(see "x1.5")");

    auto* mark = Templates::Create<QualificationProgressDelimiter>(
        "Prefabs/Windows/LocalRating/QualificationProgressDelimiter", display());
    // The index counts from 0 and the label from 1, so 776 reads "777". Such a high number is
    // unlikely to stand elsewhere on the screen, where the script would find it too.
    mark->index = 776;
    mark->DrawDefault(picture);
    Do(R"(see "777")");
    mark->DrawComplete(picture);
    Do(R"(miss "777")");

    // Brings the rating to one of two stages. The views made above aren't touched after the
    // reload, and picture is a string of its own, so it can still be used for the bar.
    Play({"give 21 4", "level 8", R"(send resource-give {"condition_id":49101})", "give 20 4", "reload", "ready"});
    auto* bar = Templates::Make<LocalRatingQualificationProgressBar>("bar", display());
    bar->Init(picture, hub().localRatingsHandler()->GetLocalRating(49001));
    bar->SetProgressData().Forget();
    EXPECT_TRUE(Soon([bar] { return bar->value() == 1 && bar->maximum() == 2; }));
}
