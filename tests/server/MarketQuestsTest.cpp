/*
 * Plays two quests of the content world on a Game without a server, moving its clock by hand.
 * First the stall sells three loads of wheat and the coins are fetched, then the pony's wishes are
 * met until the second quest is done. The game's log is tied to a test failure, so a refused
 * command can't go unnoticed.
 */
#include <gtest/gtest.h>
#include "engine/records/Record.h"
#include "server/Game.h"

// The stall sells while nobody looks, the pony is fed, and the quests of the market count both.
TEST(SampleWorld, TheQuestsOfTheMarketCanBePlayedToTheEnd) {
    constexpr int coin = 1, wheat = 20, marketDay = 44001, goodNeighbour = 44501;
    const World world = LoadWorld("content/world");
    Game game(world, "");
    auto run = [&](const char* command, const std::string& params) { game.Run(command, FromJson<Value>(params)); };
    auto stateOf = [&](int quest) {
        return game.Look("quests", quest) ? Text(*game.Look("quests", quest), "state") : "";
    };
    auto wait = [&](double seconds) {
        game.now += seconds;
        game.Auth();
    };
    game.log = [](const std::string& refusal) { ADD_FAILURE() << refusal; };
    game.Change([&] {
        game.state["user"]["level"] = 7;
        for (int goods : {20, 21, 23, 25, 27}) game.Apply("gift", goods, 40);
    });
    wait(0);

    const int coins = game.Amount(coin);
    for (int round = 0; round < 3; ++round) {
        run("market-sale/resource-place", R"({"user_object_id":44001,"slot_index":1,"resource_id":20,"amount":4})");
        // Four pieces at 20 seconds each, so a load is sold after 80 seconds.
        wait(4 * 20);
    }
    run("market-sale/target-resource-get", R"({"user_object_id":44001,"slot_index":1})");
    EXPECT_EQ(game.Amount(coin), coins + 12 * 3);
    // The 46 include the 40 given above; three loads of four take 12, which leaves 34.
    EXPECT_EQ(game.Amount(wheat), 46 - 12);
    ASSERT_EQ(stateOf(marketDay), "completed");
    run("quest-get-rewards", R"({"quest_id":44001})");

    const std::string pony = R"({"user_object_id":44502})";
    // At most six wishes, so the loop ends even if the quest never does, and the check below then
    // fails.
    for (int wishes = 0; wishes < 6 && stateOf(goodNeighbour) != "completed"; ++wishes) {
        run("wish-complete", pony);
        wait(120);
        run("wish-generate", pony);
    }
    EXPECT_EQ(stateOf(goodNeighbour), "completed");
}
