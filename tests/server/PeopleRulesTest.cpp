/*
 * Checks rules for hired helpers, outfits, pets and old saves by running commands straight on a
 * Game, with no LocalServer between. The fixture lays a patch of library and player records over
 * the content world, and gtest builds a fresh fixture for each test, so nothing done in one test
 * reaches the next. Answers are read as JSON text at a dotted path, where an empty string means
 * that nothing stands there.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>
#include "engine/records/Record.h"
#include "server/Game.h"
#include "tests/server/Caller.h"

namespace {
struct PeopleRulesTest : testing::Test {
    // Of the pet's three modifiers, the first pays 2 of 13541 at chance 100, the second has chance
    // 0, and the third is bound to object 73999. A visitor who uses object 1 must therefore end
    // with 2 of 13541 and 0 of 13542.
    static constexpr auto changes = R"({"library": {
        "characters": [{"id": 13004, "event_recruit": true}, {"id": 47001, "pet_levels": [{"id": 47051,
            "social_modifiers": [{"type": "resource", "chance": 100, "resource_id": 13541, "amount": 2},
                {"type": "resource", "chance": 0, "resource_id": 13542, "amount": 1},
                {"type": "resource", "chance": 100, "resource_id": 13542, "amount": 1, "object_ids": [73999]}]}]}],
        "outfits": [{"id": 47501, "event_id": 73001}]},
      "player": {"user": {"level": 3, "pet_id": 47001}}})";

    // The type comes back as JSON text, so a refusal keeps its quotes, as in "limit", while a
    // command that went through gives an empty string.
    std::string Refusal(const char* command, const char* params) {
        return At(game.Run(command, FromJson<Value>(params)), "error.type");
    }

    // Must stand before game, which is built from it, since members are initialised in the order
    // of their declaration.
    const World world = LoadWorld("content/world", 1749031200, FromJson<Value>(changes));
    Game game{world, ""};
};

TEST_F(PeopleRulesTest, WhoComesForAnEventIsHiredAboveTheLimit) {
    const char* farmhand = R"({"character_id": 13005, "hiring_time": 300})";
    EXPECT_EQ(Refusal("character/hire", farmhand), "");
    EXPECT_EQ(Refusal("character/hire", farmhand), "");
    EXPECT_EQ(Refusal("character/hire", farmhand), R"("limit")");
    // Both farmhands are still hired, so the limit is still reached; 13004 gets in because the
    // patch marks it with event_recruit.
    EXPECT_EQ(Refusal("character/hire", R"({"character_id": 13004, "hiring_time": 60})"), "");
}

TEST_F(PeopleRulesTest, AHelperWhoLeavesDuringAJourneyIsToldOnceToHaveLeft) {
    EXPECT_EQ(Refusal("character/hire", R"({"character_id": 13005, "hiring_time": 300})"), "");
    const int helper = game.Ids("characters").back();
    // Exactly the hiring time, so the contract is over when the journey starts.
    game.now += 300;
    const std::string fate = fmt::format("data.characters.{}", helper);
    // A null names the helper as gone, whereas an empty string would mean that the answer doesn't
    // mention the helper.
    EXPECT_EQ(At(game.Run("location-change", FromJson<Value>(R"({"location_id": 1})")), fate), "null");
    const Value late =
        game.Run("trigger", FromJson<Value>(fmt::format(R"({{"type": "character", "id": {}}})", helper)));
    // The client's own timer may come after the journey has already reported the leaving: it gets
    // no error, and no second mention of the helper.
    EXPECT_EQ(At(late, "error.type"), "");
    EXPECT_EQ(At(late, fate), "");
}

TEST_F(PeopleRulesTest, AnEventsOutfitIsNotSoldOutOfItsTime) {
    // The patch ties 47501 to event 73001; 47502 is bought by the same character to show that
    // outfits as such can be had.
    EXPECT_EQ(Refusal("character/unlock-outfit", R"({"character_id": 1, "outfit_id": 47501})"), R"("appearance")");
    EXPECT_EQ(Refusal("character/unlock-outfit", R"({"character_id": 1, "outfit_id": 47502})"), "");
}

TEST_F(PeopleRulesTest, APetHelpsAtANeighbours) {
    EXPECT_EQ(Refusal("social/visit", R"({"user_id": 40001, "location_id": 1})"), "");
    EXPECT_EQ(Refusal("social/object-use", R"({"object_id": 1})"), "");
    EXPECT_EQ(game.Amount(13541), 2);
    EXPECT_EQ(game.Amount(13542), 0);
}

TEST_F(PeopleRulesTest, AFarmThatWasKeptLongAgoFollowsTheRules) {
    // The state is changed before Auth, so the two checks see what Auth has made of such a save.
    game.Change("characters", 13001)["status"] = "deactivated";
    game.Change("objects", 47001)["removable"] = 1;
    game.Auth();
    EXPECT_EQ(Refusal("character/settle", R"({"character_id": 1, "object_id": 13001})"), "") << "her bed is free";
    EXPECT_EQ(Refusal("object/remove", R"({"user_object_id": 47001})"), R"("fixed")") << "a pet would go with it";
}
}  // namespace
