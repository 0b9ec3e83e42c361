/*
 * Runs single commands and the change of days on a Game made straight from the world's data,
 * without a server, and sets `now` by hand where time matters. The fixture alters the world before
 * its Game is made, so that the farm begins with the objects the errands need. The plain tests
 * take the content world as it is and call the rules directly.
 */
#include <gtest/gtest.h>
#include "engine/records/Record.h"
#include "server/Game.h"
#include "server/rules/Rules.h"
#include "tests/server/Caller.h"

namespace {
// What the game tells of objects by itself, without a tap.
struct ObjectErrandsTest : testing::Test {
    static World SpawningWorld() {
        World world = LoadWorld("content/world");
        world.library["spawn_objects"] = FromJson<Value>(R"([{"id": 1, "object_id": 209}])");
        world.player["locations"]["1"]["spawn_objects"] = Value::List{1, 1};
        // Object 23 gets 60 seconds to live, and 24 becomes a locker with a dialog to view.
        world.player["objects"]["23"]["life_time_left"] = 60;
        world.player["objects"]["24"]["type"] = "place_locker";
        return world;
    }
    Value Run(const char* command, const char* params) { return game.Run(command, FromJson<Value>(params)); }

    // Has to come before `game`, which is built from it.
    const World world = SpawningWorld();
    Game game{world, ""};
};

TEST_F(ObjectErrandsTest, ADialogIsViewedAndALifeEndsInItsTime) {
    EXPECT_EQ(
        At(Run("object/dialog-view", R"({"user_object_id": 24})"), "data.objects.24.place_locker.is_dialog_viewed"),
        "true");
    // Asked too early, the command only tells that 60 seconds are left. At exactly 60 the object
    // is gone, told as null, which differs from the "" that At gives for a missing path.
    EXPECT_EQ(At(Run("object/trigger-life-time", R"({"id": 23})"), "data.objects.23.life_time_left"), "60");
    game.now += 60;
    EXPECT_EQ(At(Run("object/trigger-life-time", R"({"id": 23})"), "data.objects.23"), "null");
}

TEST_F(ObjectErrandsTest, SpawnedObjectsArePlacedOnce) {
    const size_t before = game.Ids("objects").size();
    const char* places = R"({"spawn_objects": [{"x": 52, "y": 41}, {"x": 0, "y": 0}]})";
    EXPECT_EQ(At(Run("spawned-objects-place", places), "error"), "");
    EXPECT_EQ(At(Run("spawned-objects-place", places), "error.type"), R"("spawn")");
    // Two places are sent, and both are sent twice, yet the farm grows by one object only.
    EXPECT_EQ(game.Ids("objects").size(), before + 1);
}

TEST(ClearedPiles, LieThereAgainTheNextDay) {
    const World world = LoadWorld("content/world");
    Game game(world, "");
    // Begins the first day, so that the piles are cleared during it and the second call finds a
    // new day.
    EndDailyTask(game);
    for (int pile : {46461, 46464, 46466}) game.Remove("objects", pile);
    game.now += 24 * 60 * 60;
    EndDailyTask(game);
    EXPECT_EQ(Int(*game.Look("objects", 46461), "x"), 16);
    EXPECT_NE(game.Look("objects", 46464), nullptr);
    EXPECT_EQ(game.Look("objects", 46466), nullptr) << "a found parcel doesn't come back";
}

TEST(DailyTasks, ADayThatIsDoneCountsAndItsRewardComesByLetter) {
    const World world = LoadWorld("content/world");
    Game game(world, "");
    for (int day = 1; day <= 5; ++day) {
        EndDailyTask(game);
        EXPECT_EQ(Int(game.state.At("daily_task"), "day"), day);
        // Completes all the quests of the day, so that the next call can count it as done.
        for (auto& id : List(game.state.At("daily_task"), "quest_ids"))
            game.Change("quests", Int(id))["state"] = "completed";
        game.now += 24 * 60 * 60;
    }
    EndDailyTask(game);
    // After the fifth day the count begins again at 1, and each of the five days has left one
    // letter.
    EXPECT_EQ(Int(game.state.At("daily_task"), "day"), 1);
    EXPECT_EQ(game.Ids("inbox_resources").size(), 5u);
}

TEST(DailyTasks, TheDayEndsAtMidnight) {
    constexpr double day = 24 * 60 * 60;
    const World world = LoadWorld("content/world");
    Game game(world, "");
    // A whole number of days less 3600 seconds, which is one hour before midnight.
    game.now = 20000 * day - 3600;
    EndDailyTask(game);
    EXPECT_EQ(game.Left(game.state.At("daily_task"), "time_left"), 3600);
    game.now += 3599;  // by a clock that is a little ahead
    EndDailyTask(game);
    // One second before midnight the next day begins already, and it gets that second on top of
    // its own: 86401.
    EXPECT_EQ(game.Left(game.state.At("daily_task"), "time_left"), day + 1);
}

TEST(Orders, PayMoreFromLevelToLevelAndCoinsAloneAtTheHighest) {
    const World world = LoadWorld("content/world");
    Game game(world, "");
    const auto pay = [&](int level) {
        game.state["user"]["level"] = level;
        // The same seed for each order, so that only the level makes the difference.
        game.random.seed(7);
        Value::List rewards;
        NewPaidOrder(game, 1, 1, rewards);
        return rewards;
    };
    // The last entry of the table stands for the highest level, where the second reward falls
    // away.
    const Value::List first = pay(4), later = pay(8), last = pay(Int(game.Table("levels").back(), "id"));
    EXPECT_GT(Int(later[0], "delta"), Int(first[0], "delta"));
    EXPECT_EQ(later.size(), 2u);
    EXPECT_GT(Int(last[0], "delta"), Int(later[0], "delta"));
    EXPECT_EQ(last.size(), 1u);
}

TEST_F(ObjectErrandsTest, ThePlayerBearsTheNameOfTheAvatar) {
    EXPECT_EQ(At(Run("character/set-name", R"({"user_character_id": 1, "name": "Kim"})"), "data.user.name"),
              R"("Kim")");
    // Character 2 isn't the avatar, so its new name leaves the user out of the answer.
    EXPECT_EQ(At(Run("character/set-name", R"({"user_character_id": 2, "name": "Rex"})"), "data.user"), "");
}
}  // namespace
