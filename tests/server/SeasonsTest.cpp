/*
 * Plays one season against a LocalServer in the test's own process, with a Caller speaking to it
 * as a client does. The fixture loads content/world, starts the server, logs in and brings season
 * 41001 to life; the tests then hand out resources, send season commands and move the server's
 * clock instead of sleeping. Answers are compared as JSON text found under a dotted path, so a
 * string keeps its quotes and a missing entry reads as an empty string. RatedSeasonRules differs
 * only in a world whose rating counts blossoms.
 */
#include <gtest/gtest.h>
#include "server/LocalServer.h"
#include "tests/server/Caller.h"

namespace {
constexpr double day = 24 * 60 * 60;
constexpr int blossoms = 41001, apple = 23, gem = 2, applesTask = 41201;

struct SeasonRules : testing::Test {
    // Static, because it runs while the fixture is still being built. The library has to be
    // changed before the server is made from this world.
    static World Sample(bool rated) {
        World world = LoadWorld("content/world");
        world.library["config"]["rating"]["resources"] = rated ? Value::List{blossoms} : Value::List{};
        return world;
    }
    explicit SeasonRules(bool rated = false) : world(Sample(rated)) {}

    const World world;
    LocalServer server{world};
    // Members are built in the order they stand in, and the comma starts the server before its
    // port is asked for.
    Caller caller = (server.Start(), Caller::LogIn(server.port()));

    // A failed ASSERT here keeps the test's body from running. The season is absent at login and
    // comes with the level_count call.
    void SetUp() override {
        ASSERT_EQ(At(caller.state, "data.seasons"), "");
        ASSERT_EQ(At(caller.Call("developer/get-resources", R"({"level_count":6})"), "data.seasons.41001.is_new"), "1");
    }
    void Wait(double seconds) {
        server.Behave([=](LocalServer::Conduct& conduct) { conduct.clockAhead += seconds; });
    }
    Value Give(int resource, int amount) {
        return caller.Call("developer/get-resources", R"({"resource_id":)" + std::to_string(resource) +
                                                          R"(,"resource_count":)" + std::to_string(amount) + "}");
    }
    // more is pasted in behind the season's id, so it has to begin with a comma.
    Value Ask(const std::string& command, const std::string& more = "") {
        return caller.Call("season/" + command, R"({"season_id":41001)" + more + "}");
    }
    std::string Gains(const std::string& command, const std::string& more = "") {
        return At(Ask(command, more), "data.applied_costs");
    }
    bool Refuses(const std::string& command, const std::string& more = "") { return Ask(command, more).Find("error"); }
    Value BuyPass() {
        Value first = caller.Call("sample-store/purchase", R"({"store_id":"larkfield.season.blossom"})");
        // The push has to be read here, or a later call could find it in place of its own answer.
        if (At(first, "error.type").empty()) caller.Receive();  // a sale is told by a push, too
        return first;
    }
    Value GiveApples() {
        Give(apple, 3);
        return caller.Call("resource-give", R"({"condition_id":)" + std::to_string(applesTask) + "}");
    }
};

struct RatedSeasonRules : SeasonRules {
    RatedSeasonRules() : SeasonRules(true) {}
};
}  // namespace

TEST_F(SeasonRules, ATaskPaysOnceAndItsSlotRests) {
    const std::string task = R"(,"quest_ids":[41201])";
    EXPECT_EQ(Gains("take-tasks-rewards", task), "{}");
    // The slot's rest begins when the task is done, before its reward is taken.
    EXPECT_EQ(At(GiveApples(), "data.seasons.41001.daily_task_slots.0.time_left"), "180");
    EXPECT_EQ(Gains("take-tasks-rewards", task), R"({"season_task":[{"resource_id":41001,"delta":60}]})");
    EXPECT_EQ(Gains("take-tasks-rewards", task), "{}");

    EXPECT_EQ(At(Ask("trigger-daily-task-slot"), "data.seasons.41001.daily_task_slots.0.quest_id"), "0");
    // 600 seconds are well past the rest of 180; asked too early, the slot shows quest 0.
    Wait(600);
    EXPECT_EQ(At(Ask("trigger-daily-task-slot"), "data.seasons.41001.daily_task_slots.0.quest_id"), "41204");
}

TEST_F(SeasonRules, ARewardNeedsItsLevelAndItsPassAndIsTakenOnce) {
    const std::string first = R"(,"level":1)", beyond = R"(,"level":16)";
    EXPECT_TRUE(Refuses("take-level-up-reward", first));
    EXPECT_EQ(At(Give(blossoms, 1700), "data.seasons.41001.level"), "16");
    EXPECT_NE(Gains("take-level-up-reward", first).find("delta"), std::string::npos);
    EXPECT_TRUE(Refuses("take-level-up-reward", first));
    EXPECT_TRUE(Refuses("take-level-up-premium-reward", first));
    EXPECT_NE(Gains("take-level-up-reward", beyond).find("delta"), std::string::npos);

    BuyPass();
    EXPECT_EQ(At(BuyPass(), "error.type"), "\"season\"");
    EXPECT_NE(Gains("take-level-up-premium-reward", first).find("delta"), std::string::npos);
    // Level 16 was taken above without the pass, and that uses up its premium side as well.
    EXPECT_TRUE(Refuses("take-level-up-premium-reward", beyond)) << "a chest is opened once";
}

TEST_F(SeasonRules, OnlyAFewLevelsCanBeSkipped) {
    Give(gem, 100);
    EXPECT_TRUE(Refuses("skip-level"));
    Give(blossoms, 130);
    // 130 blossoms bring level 1, so three skips lead to 2, 3 and 4, and a fourth is refused.
    for (auto* level : {"2", "3", "4"}) EXPECT_EQ(At(Ask("skip-level"), "data.seasons.41001.level"), level);
    EXPECT_TRUE(Refuses("skip-level"));
}

TEST_F(SeasonRules, AtItsEndNothingEarnedIsLostAndTheNextVisitBeginsANewOne) {
    BuyPass();
    Give(blossoms, 10);
    GiveApples();
    EXPECT_EQ(At(Ask("trigger"), "data.inbox_resources"), "");
    Wait(14 * day);
    const Value end = Ask("trigger");
    EXPECT_EQ(At(end, "data.seasons.41001.time_left"), "");
    // The 60 of the untaken task don't show in the sum; only the 10 given by hand are taken away.
    EXPECT_EQ(At(end, "data.applied_costs.season_end"), R"([{"resource_id":41001,"delta":-10}])")
        << "what the task brought has gone again at once";
    const std::string inbox = At(end, "data.inbox_resources");
    EXPECT_NE(inbox.find(R"([{"resource_id":1,"delta":50}])"), inbox.npos) << inbox;
    EXPECT_NE(inbox.find(R"([{"resource_id":2,"delta":10},{"resource_id":1,"delta":100}])"), inbox.npos) << inbox;

    Wait(day);
    const Value next = Caller::LogIn(server.port()).state;
    EXPECT_EQ(At(next, "data.seasons.41001.level"), "0");
    EXPECT_EQ(At(next, "data.seasons.41001.premium_pass"), "");
    EXPECT_EQ(At(next, "data.modifiers"), "{}");
}

TEST_F(RatedSeasonRules, ThePointsStayUntilThePlacesAreCounted) {
    EXPECT_EQ(At(Give(blossoms, 1400), "data.seasons.41001.ranking"), "1");
    Wait(14 * day + 100);
    const Value closed = Ask("trigger");
    EXPECT_EQ(At(closed, "data.applied_costs.season_end"), "");
    EXPECT_EQ(At(closed, "data.seasons.41001.ranking"), "2") << "a rival has passed him meanwhile";
    // Counted from the end of day 14, 100 seconds have passed and 500 are left, a delay of 600 in
    // all.
    EXPECT_EQ(At(Ask("trigger-delay-rating-timer"), "data.seasons.41001.rating_delay_time_left"), "500");
    Wait(500);
    const Value end = Ask("trigger-delay-rating-timer");
    EXPECT_EQ(At(end, "data.applied_costs.season_end.0.delta"), "-1400");
    const std::string inbox = At(end, "data.inbox_resources");
    EXPECT_NE(inbox.find(R"([{"resource_id":2,"delta":20},{"resource_id":41102,"delta":1}])"), inbox.npos) << inbox;
}

TEST_F(RatedSeasonRules, WhoComesBackLaterHearsFirstThatTheSeasonIsOver) {
    Give(blossoms, 1400);
    Wait(20 * day);
    const Value login = Caller::LogIn(server.port()).state;
    // letters refers into login, which therefore has to stay alive as long as the search goes on.
    const auto& letters = *login.At("data").At("inbox_resources").As<Value::Map>();
    auto first = std::ranges::find_if(letters, [](auto& one) { return one.second.Find("season_id"); });
    ASSERT_NE(first, letters.end());
    EXPECT_TRUE(first->second.Find("taken_resources"));
}
