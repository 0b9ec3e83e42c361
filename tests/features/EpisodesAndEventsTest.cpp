/*
 * Tests episodes and events that run for a limited time, from two sides. The server tests own a
 * world and a Game whose clock they move by hand: Begin makes the game, and commands then go
 * through Run, whose false means a refusal. After a jump of the clock they call Auth, which lets
 * the server catch up with the time. The game tests run the whole client and wait with Soon,
 * because its state changes some time after the request.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>
#include "app/shell/UserData.h"
#include "engine/records/Record.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/events/EventMilestoneHandler.h"
#include "features/events/EventMilestoneModel.h"
#include "features/events/EventModel.h"
#include "features/events/EventsHandler.h"
#include "features/events/episodes/EpisodeModel.h"
#include "features/events/episodes/EpisodesHandler.h"
#include "features/quests/IQuestsHandler.h"
#include "server/Game.h"
#include "tests/app/WholeGame.h"
#include "world/locations/LocationsHandler.h"

namespace {
// The island episode and the kite event share the number 42001; they are looked up in different
// tables. A day is in seconds.
constexpr int island = 42001, hollow = 42002, kiteDays = 42001, shell = 42011, ribbon = 42601, day = 86400;

// The server alone, with a clock in the test's hand.
struct TimeLimitedServerTest : testing::Test {
    World world = WholeGame::SampleWorld();
    std::optional<Game> game;
    double eventEnd = Real(List(world.library, "events").at(0).At("end_time"));

    // Makes a new game each time, its clock ten days before the event's end and set before the
    // login. Begin(7) asks for 6 more levels, as the player starts on level 1.
    void Begin(int level) {
        game.emplace(world, "");
        game->now = eventEnd - 10 * day;
        game->Login({});
        Run("developer/get-resources", fmt::format(R"({{"level_count":{}}})", level - 1));
    }
    bool Run(const std::string& command, const std::string& params) {
        return !game->Run(command, FromJson<Value>(params)).Find("error");
    }
    bool Episode(const std::string& command, int id, int time = 0) {
        return Run("episode/" + command, fmt::format(R"({{"episode_id":{},"prolong_time":{}}})", id, time));
    }
    void Give(int resource, int amount) {
        Run("developer/get-resources", fmt::format(R"({{"resource_id":{},"resource_count":{}}})", resource, amount));
    }
    std::string Status(int id) const { return Text(*game->Look("episodes", id), "status"); }
    int Track(const char* key) const { return Int(*game->Look("event_milestones", kiteDays), key); }
    void Qualify() {
        ASSERT_TRUE(Run("event/start", R"({"event_id":42001})"));
        ASSERT_TRUE(Run("object/use", R"({"user_object_id":42811})"));
    }
};

struct TimeLimitedGameTest : WholeGame {
    void SetUp() override {
        WholeGame::SetUp();
        Open();
        Do("ready");
    }
};
}  // namespace

TEST_F(TimeLimitedServerTest, AnEpisodeIsRefusedOutOfItsTurn) {
    Begin(7);
    Give(1, 1000);
    EXPECT_FALSE(Episode("start", hollow));
    EXPECT_FALSE(Run("location-change", R"({"location_id":4})"));
    ASSERT_TRUE(Episode("start", island));
    EXPECT_FALSE(Episode("start", island));
    EXPECT_FALSE(Episode("complete", island));
    EXPECT_FALSE(Episode("prolong", island, 2 * day));
    Episode("trigger", island);
    Episode("skip", island);
    EXPECT_EQ(Status(island), "active");
}

TEST_F(TimeLimitedServerTest, AnEpisodeThatRanOutWhileNobodyPlayedSendsThePlayerHome) {
    Begin(7);
    Episode("start", island);
    Run("location-change", R"({"location_id":4})");
    // Three days go by without a command, so it is Auth that has to fail the episode and move the
    // player from location 4 back to 1.
    game->now += 3 * day;
    EXPECT_EQ(Int(game->Auth().At("user"), "location_id"), 1);
    EXPECT_EQ(Status(island), "failed");
    // 99 days are refused, while 2 days are accepted for 100 of resource 1; the amount is taken
    // between the two.
    EXPECT_FALSE(Episode("prolong", island, 99 * day));
    const int coins = game->Amount(1);
    ASSERT_TRUE(Episode("prolong", island, 2 * day));
    EXPECT_EQ(game->Amount(1), coins - 100);
    EXPECT_TRUE(Run("location-change", R"({"location_id":4})"));
}

TEST_F(TimeLimitedServerTest, EachMilestonePaysOnceARound) {
    struct Case {
        int cyclical, points, index, gems;
    };
    for (const Case& one : {Case{0, 29, 1, 0}, Case{0, 320, 4, 25}, Case{1, 320, 1, 50}}) {
        // The list is handed out as const, hence the cast; the change comes before Begin makes the
        // game.
        const_cast<Value&>(List(world.library, "event_milestone").at(0))["cyclical"] = one.cyclical;
        Begin(10);
        Qualify();
        // Counted after Qualify, so whatever starting the event may pay is left out.
        const int gems = game->Amount(2);
        // The points come in two gifts, such as 319 and 1, so a milestone paid by the first would
        // show in the gems if the second paid it again.
        Give(ribbon, one.points - 1);
        Give(ribbon, 1);
        EXPECT_EQ(Track("milestone_index"), one.index) << one.points;
        EXPECT_EQ(game->Amount(2) - gems, one.gems) << one.points;
    }
}

TEST_F(TimeLimitedServerTest, TheNextRoundOfAnEventBeginsFromNothing) {
    Begin(10);
    Qualify();
    Give(ribbon, 12);
    game->now = eventEnd + day;
    // The clock is a day past the old end and the new end is 14 days past it, so the event is
    // running again with 13 days left.
    const_cast<Value&>(List(world.library, "events").at(0))["end_time"] = static_cast<int>(eventEnd + 14 * day);
    game->Auth();
    EXPECT_EQ(game->Amount(ribbon), 0);
    EXPECT_EQ(Int(List(game->All("inbox_resources").back().second, "resources").at(0), "delta"), 170);
    EXPECT_FALSE(game->Look("objects", 42812));
    EXPECT_EQ(Track("points"), 0);
    Qualify();
    EXPECT_EQ(Text(*game->Look("quests", 42701), "state"), "active");
}

TEST_F(TimeLimitedGameTest, AnEpisodesThingsComeAndGoWithIt) {
    Do("level 7");
    EpisodeModel& episode = *hub().episodesHandler()->GetEpisode(island);
    // Whether the episode's resource is alive and whether its location exists; the two must come
    // and go together.
    auto present = [&] {
        return std::pair(hub().resourcesHandler()->GetResource(shell)->alive(),
                         hub().locationHandler()->GetUserLocation(4, false) != nullptr);
    };
    EXPECT_EQ(present(), std::pair(false, false));
    const size_t objectsHere = hub().locationsHandler->GetMovableObjects().size();
    episode.HandleStart();
    ASSERT_TRUE(Soon([&] { return episode.isActive(); }));
    EXPECT_EQ(present(), std::pair(true, true));
    EXPECT_EQ(hub().locationsHandler->GetMovableObjects().size(), objectsHere);

    // The records go straight into one model in turn, so the things must also return after a
    // failure. 600 seconds left still allow travel and 599 don't; completed keeps the things,
    // failed and finished take them away.
    struct Case {
        const char* status;
        std::optional<int> left;
        bool canTravel, hasThings;
    };
    for (const Case& one :
         {Case{"active", 600, true, true}, Case{"active", 599, false, true}, Case{"failed", {}, false, false},
          Case{"completed", 900, true, true}, Case{"finished", {}, false, false}}) {
        RawEpisode record;
        record.status = one.status;
        record.time_left = one.left;
        episode.Update(record);
        EXPECT_EQ(episode.changeLocationEnabled(), one.canTravel) << one.status;
        EXPECT_EQ(present(), std::pair(one.hasThings, one.hasThings)) << one.status;
    }

    // The server knows better, and its refusal leaves the next episode free for another try.
    EpisodeModel& next = *hub().episodesHandler()->GetEpisode(hollow);
    EXPECT_TRUE(next.canStart());
    next.OnPurchaseComplete();
    EXPECT_TRUE(Soon([&] { return !next.isProcessing(); }));
    EXPECT_TRUE(next.isInactive());
}

TEST_F(TimeLimitedGameTest, TheEventBeginsWithItsLevelAndTakesItsThingsAlongWhenItEnds) {
    Do("level 9");
    EXPECT_FALSE(hub().eventsHandler()->hasStartedEvent());
    EXPECT_EQ(hub().eventMilestonesHandler()->GetEventMilestone(kiteDays)->GetActiveUnlockQuestIndex(), 0);
    // No command starts the event here; this gift must be enough to make it begin.
    Do("give 3 700");
    ASSERT_TRUE(Soon([] { return hub().eventsHandler()->hasStartedEvent(); }));
    EXPECT_TRUE(hub().resourcesHandler()->GetResource(ribbon)->alive());
    EXPECT_EQ(hub().eventMilestonesHandler()->GetEventMilestone(kiteDays)->GetActiveUnlockQuestIndex(), 1);

    // Moves the time to 6 seconds before the end, so the running game sees the event end by
    // itself.
    Do(fmt::format("later {}", hub().eventsHandler()->activeEvent()->timer()->secondsLeft - 6));
    EXPECT_TRUE(
        Soon([] { return !hub().eventsHandler()->activeEvent() && !hub().questsHandler()->GetQuestModel(42701); }));
    EXPECT_TRUE(Soon([] { return hub().eventMilestonesHandler()->GetEventMilestones().empty(); }));
    // The resource itself stays; only its tie to the event goes.
    EXPECT_FALSE(hub().resourcesHandler()->GetResource(ribbon)->eventModel());
    EXPECT_FALSE(hub().locationHandler()->GetObjectInstance(42801));
}
