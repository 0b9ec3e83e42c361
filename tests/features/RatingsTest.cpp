/*
 * Checks the contests in which players are ranked, and the rating lists of friends and top
 * players. LocalRatingRules runs the server's game alone and moves its clock by hand, while
 * RatingsInGame plays the whole application through written steps. In both, a contest opens at a
 * level, the player qualifies by handing in carrots and apples, wheat then makes the score, and
 * the place is paid after the end.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>
#include "app/shell/UserData.h"
#include "features/seasons/ratings/LocalRatingModel.h"
#include "features/seasons/ratings/LocalRatingsHandler.h"
#include "features/seasons/ratings/RatingsController.h"
#include "features/social/SocialIntegrationController.h"
#include "server/Game.h"
#include "server/rules/Ratings.h"
#include "tests/app/WholeGame.h"

namespace {
constexpr int fair = 49001, wheat = 20, apple = 23, carrot = 21, day = 86400;

// The server alone, with a clock in the test's hand.
struct LocalRatingRules : testing::Test {
    Game game{WholeGame::SampleWorld(), ""};

    // Leaves each test with a contest that has just been started. The first start is refused after
    // six levels, and one level more is enough.
    void SetUp() override {
        game.now = 1.8e9;
        game.Login({});
        Run("developer/get-resources", R"({"level_count":6})");
        ASSERT_TRUE(Ask("start").Find("error")) << "a level too low";
        Run("developer/get-resources", R"({"level_count":1})");
        ASSERT_FALSE(Ask("start").Find("error"));
    }
    Value Run(const std::string& command, const std::string& params) {
        return game.Run(command, FromJson<Value>(params));
    }
    Value Ask(const std::string& command) { return Run("local-rating/" + command, R"({"id":49001})"); }
    void Give(int resource, int amount) {
        // Doubled braces are literal ones for fmt: Give(20, 4) sends
        // {"resource_id":20,"resource_count":4}.
        Run("developer/get-resources", fmt::format(R"({{"resource_id":{},"resource_count":{}}})", resource, amount));
    }
    // Works only for a reward that is granted; tests that expect a refusal use Ask and look for
    // the error.
    std::string Reward() { return Ask("get-reward").At("data").At("applied_costs").ToJson(); }
    // Look gives null when there is no record, so this may be called only while the contest has
    // one.
    int Record(const char* key) const { return Int(*game.Look("local_ratings", fair), key); }
    // Goods come before the two conditions that use them up. The 4 wheat at the end still belong
    // to qualifying and do not count for the score: the 500 given later make exactly 500.
    void Qualify() {
        Give(carrot, 4);
        Give(apple, 3);
        Run("resource-give", R"({"condition_id":49101})");
        Run("resource-give", R"({"condition_id":49102})");
        Give(wheat, 4);
    }
};

// Its fair needs level 2.
struct RatingsInGame : WholeGame {
    World world = SampleWorld();

    Value& Fair() { return const_cast<Value&>(List(world.library, "local_rating").at(0)); }
    // The library has to be changed before the server gets the world, so a test that sets more
    // than the level does so before calling Start.
    void Start() {
        Fair()["level"] = 2;
        Serve(world);
        Open();
        Do("ready");
    }
    static LocalRatingModel* rating() { return hub().localRatingsHandler()->GetLocalRating(fair); }
    // Every row ends with a comma and a space, also the last one, and a row without a user shows a
    // dash. The expected texts rely on both.
    static std::string Places(const UserRatings& rows) {
        std::string text;
        for (auto& row : rows) text += fmt::format("{} {}, ", row->topRank, row->hasUserModel() ? row->name() : "-");
        return text;
    }
};
}  // namespace

TEST_F(LocalRatingRules, TheFinalPlaceIsPaidOnceAndAfterAPauseItAllBeginsAgain) {
    Qualify();
    Give(wheat, 500);
    Ask("trigger");
    EXPECT_TRUE(Ask("get-reward").Find("error")) << "it still runs";
    game.now += 30 * day;
    game.Auth();
    // Wheat that comes after the end must not count: the score stays at 500 and does not become
    // 507.
    Give(wheat, 7);
    const Value group = LocalRatingGroup(game, fair);
    EXPECT_EQ(Int(group.As<Value::List>()->front(), "score"), 500);
    EXPECT_EQ(Record("rank"), 1);
    EXPECT_NE(Reward().find(R"({"resource_id":2,"delta":25})"), std::string::npos);
    EXPECT_TRUE(Ask("get-reward").Find("error"));

    // Once the reward is taken, the next Auth starts afresh: the mark of being paid is gone, the
    // first condition is active again and there is no group yet.
    game.Auth();
    EXPECT_EQ(Record("rewarded"), 0);
    EXPECT_EQ(Text(*game.Look("quests", 49101), "state"), "active");
    EXPECT_TRUE(LocalRatingGroup(game, fair).isNone());
}

TEST_F(LocalRatingRules, WhoHasNotQualifiedWinsNothing) {
    game.now += 3 * day;
    Ask("trigger");
    EXPECT_TRUE(Ask("get-reward").Find("error"));
    // Only three days have passed here, not thirty as above, so the conditions are not back yet
    // and have no record at all.
    game.Auth();
    EXPECT_EQ(game.Look("quests", 49101), nullptr) << "and there is a pause";
}

TEST_F(RatingsInGame, FriendsAreNumberedAmongThemselvesAndThePlayerIsFoundBeyondTheTop) {
    Start();
    auto& categories = hub().socialIntegration()->ratingsController->GetRatingCategories();
    ASSERT_EQ(categories.size(), 3u) << "without the season's points";
    RatingsHandler *friends = categories[0]->GetHandler(true), *top = categories[0]->GetHandler(false);
    // These two calls are made for the requests they set off; the rows can be read once the
    // handlers report them ready.
    friends->GetRatings();
    top->GetRatings();
    ASSERT_TRUE(Soon([&] { return friends->isRatingsReady() && top->isPlayerRatingsReady(); }));
    // Elsa is first among friends but second in the top list, so friends get numbers of their own.
    // The player, at 14, is outside the ten rows and has to come separately.
    EXPECT_EQ(Places(friends->GetRatings()), "1 Elsa, 2 Ben, 3 Clara, 4 Dario, 5 Alex, ");
    EXPECT_TRUE(Places(top->GetRatings()).starts_with("1 Tom, 2 Elsa, 3 Karim, "));
    EXPECT_EQ(top->GetRatings().size(), 10u);
    EXPECT_EQ(top->GetPlayerRating()->topRank, 14);

    // A timer that has run out empties the list, and the rows are then fetched anew.
    top->GetTimer()->UpdateTime(0);
    EXPECT_TRUE(top->GetRatings().empty());
    EXPECT_TRUE(Soon([&] { return top->isPlayerRatingsReady(); }));
    top->OnRequestRatingsComplete(std::nullopt).Forget();
    EXPECT_TRUE(top->isRatingsReady() && top->GetRatings().empty()) << "a reply without data ends the wait, too";
}

TEST_F(RatingsInGame, ALevelOpensTheFairAndItsEndBringsTheWindowWhoseClosingTakesTheReward) {
    Start();
    Do("give 21 4");
    Do("give 23 3");
    Do("give 3 20");
    Do("until localRatingButton");
    ASSERT_TRUE(rating() && rating()->isLocked());
    Do("dismiss");
    Do("tap localRatingButton");
    for (auto* amount : {"/4", "/3"}) {
        Do(fmt::format(R"(see "{}")", amount));
        Do("wait 0.6");
        Do(fmt::format(R"(tap "{}")", amount));
    }
    Do("give 20 4");
    Do(R"(see "First place")");
    // The player is in the last group, where row 15 has no user and so shows a dash.
    EXPECT_TRUE(Places(rating()->rankModels().back()->GetRatingModels()).ends_with("14 Alex, 15 -, "));
    Do("give 20 500");
    EXPECT_TRUE(Soon([] { return rating()->users().front()->isMe(); }));
    EXPECT_EQ(rating()->GetRewardWindowMessage(), "You came in at place 1!") << "not the place before the last move";

    Do("dismiss");
    // The server's clock goes first. When the timer in the game then runs out, the server agrees
    // that the contest is over.
    server->Behave([](LocalServer::Conduct& conduct) { conduct.clockAhead += 3 * day; });
    rating()->timer()->UpdateTime(0);
    Do(R"(see "The contest is over")");
    Do("wait 0.6");
    // Closing this window is what fetches the reward, and the window with the place follows from
    // it.
    Do("tap buttonClose");
    Do(R"(see "You came in at place 1!")");
    EXPECT_FALSE(rating()->isAvailable());
}

TEST_F(RatingsInGame, ARatingThatTheServerRemovesClosesItsWindowAndAsksForNothing) {
    Start();
    for (auto* step :
         {"give 21 4", "give 23 3", "give 3 20", "until localRatingButton", "dismiss",
          R"(send resource-give {"condition_id":49101})", R"(send resource-give {"condition_id":49102})", "give 20 4",
          "reload", "ready", "dismiss", "tap localRatingButton", R"(see "First place")", "wait 1"})
        Do(step);
    // Removing the rating closes the window without the player, so unlike a normal closing it must
    // not ask for a reward.
    rating()->Remove();
    Do("miss LocalRatingWindow");
    EXPECT_EQ(log.find("local-rating/get-reward"), std::string::npos);
}

TEST_F(RatingsInGame, ARatingThatLiesAheadWaitsAndSetsAReminder) {
    const int start = StoryGame::firstMorning + 3600;
    // The contest starts an hour after the first morning. The level alone must not open it, so
    // there is no rating yet, only the reminder stored under its id.
    Fair()["start_time"] = start;
    Start();
    Do("give 3 20");
    Do("wait 0.5");
    EXPECT_EQ(rating(), nullptr);
    Do("reload");
    Do("ready");
    EXPECT_NE(Preferences::GetText("local_rating49001"), "") << "a reminder is set";
}
