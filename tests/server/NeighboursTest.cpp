/*
 * Checks which fields the game tells of its neighbours and how they answer a gift.
 */
#include <gtest/gtest.h>
#include "engine/records/Record.h"
#include "server/Game.h"
#include "server/rules/Neighbours.h"

TEST(Neighbours, AreToldWithTheFieldsThatWereAskedFor) {
    const World world = LoadWorld("content/world");
    const Game game(world, "");
    // Nothing comes back for 7 or for group_id, while avatar_icon_id is told without being asked
    // for.
    EXPECT_EQ(UserRecords(game, "40002,7", "id,name,group_id").ToJson(),
              R"({"40002":{"avatar_icon_id":40002,"id":40002,"name":"Ben"}})");
}

TEST(Neighbours, DeclineWhatTheyDislike) {
    const World world = LoadWorld("content/world");
    Game game(world, "");
    game.Auth();
    game.Run("social/gift-send", FromJson<Value>(R"({"user_ids": [40002, 40003], "resource_id": 32})"));
    std::vector<std::string> pushes;
    for (auto& push : game.TakePushes()) pushes.push_back(Text(push, "command"));
    // One push for each of the two receivers: the same resource pleases one and not the other.
    EXPECT_EQ(pushes, (std::vector<std::string>{"gift-accepted", "gift-declined"}));
}
