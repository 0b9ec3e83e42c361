/*
 * Checks the sample content itself: that its references hold, its objects fit on the map, its news
 * can be marked as read, and its orders and quests stay playable. The first tests inspect the
 * loaded records directly, while the last two play a Game and watch what the content leads to.
 * Most of them share one loaded world; the test of the levels loads a gentler one of its own.
 */
#include <gtest/gtest.h>
#include "engine/records/Record.h"
#include "server/CheckWorld.h"
#include "server/Game.h"
#include "server/Json.h"
#include "server/World.h"
#include "server/rules/Rules.h"

namespace {
// Loads the world at the first call and keeps it until the program ends. It is handed out as
// const, so one test can't change it for the next.
const World& Sample() {
    static const World world = LoadWorld("content/world");
    return world;
}

// Serves both as the key of a taken cell and in the messages. The location is part of it, so equal
// coordinates in two locations don't clash.
std::string Cell(int location, int x, int y) {
    return std::to_string(location) + ": " + std::to_string(x) + ", " + std::to_string(y);
}

Value OneOf(int resource) {
    Value params;
    params["resource_id"] = resource;
    params["resource_count"] = 1;
    return params;
}
}  // namespace

// Comparing with an empty list, instead of asking whether it is empty, makes gtest print every
// complaint.
TEST(SampleWorld, NamesNothingThatIsMissing) { EXPECT_EQ(CheckWorld("content/world"), std::vector<std::string>()); }

// Whatever stands in the new player's world stands on free ground of its own, in an open area or in one still to be
// opened.
TEST(SampleWorld, EverythingStandsOnFreeGround) {
    // The pointers lead into the shared world, which outlives the test.
    std::map<int, const Value*> kinds, locations;
    for (auto& object : List(Sample().library, "objects")) kinds[Int(object, "id")] = &object;
    for (auto& location : List(Sample().library, "locations")) locations[Int(location, "id")] = &location;
    std::map<std::string, int> taken;
    auto stand = [&](const Value& thing, int location, int area) {
        const int id = Int(thing, "object_id");
        // Leaves the lambda for this thing alone, before its kind and place are looked up below;
        // the other things are still checked.
        ASSERT_TRUE(kinds.count(id) && locations.count(location)) << id;
        const Value& place = *locations[location];
        int width = Int(*kinds[id], "iso_width"), height = Int(*kinds[id], "iso_height");
        // A flipped object is turned by a quarter, so one of 3 by 2 cells covers 2 by 3.
        if (Int(thing, "flipped")) std::swap(width, height);
        for (int x = Int(thing, "x"); x < Int(thing, "x") + width; ++x)
            for (int y = Int(thing, "y"); y < Int(thing, "y") + height; ++y) {
                // The maps are flat lists in which y runs fastest: with a layout size of 100, the
                // cell at x 52 and y 41 has the index 52 * 100 + 41 = 5241.
                const size_t cell = static_cast<size_t>(x) * Int(place, "layout_size") + y;
                EXPECT_EQ(Int(List(place, "decoded_map")[cell]), 0)
                    << "object " << id << " stands on no free ground at " << Cell(location, x, y);
                EXPECT_EQ(Int(List(place, "decoded_areas_map")[cell]), area)
                    << "object " << id << " at " << Cell(location, x, y);
                // If the cell is already taken, emplace keeps the earlier entry and returns it, so
                // other is the object that was there first.
                const int other = taken.emplace(Cell(location, x, y), id).first->second;
                if (other != id)
                    ADD_FAILURE() << "objects " << id << " and " << other << " share " << Cell(location, x, y);
            }
    };
    // The player's things must stand in the first area of their location, whose id is 1 in
    // location 1, 11 in location 2 and 21 in location 3.
    for (auto& [key, thing] : Map(Sample().player, "objects"))
        stand(thing, Int(thing, "location_id"),
              Int(thing, "location_id") == 1 ? 1 : Int(thing, "location_id") * 10 - 9);
    // Things in areas still to be opened go into the same map of taken cells, so they can't
    // overlap the player's things either.
    for (auto& location : List(Sample().library, "locations"))
        for (auto& area : List(location, "areas"))
            for (auto& thing : List(area, "default_objects")) stand(thing, Int(location, "id"), Int(area, "id"));
}

// A post is read once it was unfolded, its link opened or its present taken. Another one would keep its mark for good.
TEST(SampleWorld, EveryMarkOfTheNewsGoesOnceTheyAreRead) {
    // A text has to be longer than this many bytes to count as one that unfolds.
    constexpr size_t unfolds = 250;
    for (auto& [language, news] : Sample().news)
        for (auto& post : List(news, "posts"))
            EXPECT_TRUE(Int(post, "read") || Text(post, "text").size() > unfolds || !List(post, "gift").empty() ||
                        !post.At("post_link").isNone() || Text(post.At("show_button_config"), "type") == "link")
                << Text(post, "id") << " in " << language;
}

// Else the notes of the board soon all ask for what nobody has enough of.
TEST(SampleWorld, NobodyOrdersMuchOfWhatTakesLong) {
    Game game(Sample(), "");
    // A fixed seed makes the 200 orders the same in every run with the same library and content.
    game.random.seed(1);
    game.Run("developer/get-resources", FromJson<Value>(R"({"level_count": 9})"));
    for (int id : {20, 22, 23, 30, 33, 34}) game.Run("developer/get-resources", OneOf(id));
    const Value slot = FromJson<Value>(R"({"user_object_id": 5, "slot_index": 0})");
    std::map<int, int> most;
    // Each turn moves the clock an hour, lets the slot bring an order, notes its costs and cancels
    // it to make room for the next.
    for (int i = 0; i < 200; ++i) {
        game.now += 3600;
        game.Run("orderboard-trigger-slot", slot);
        // Costs are negative deltas, so a delta of -5 is noted as 5; the map starts each resource
        // at 0.
        for (auto& cost : List(List(game.Look("objects", 5)->At("orderboard"), "slots")[0], "costs"))
            most[Int(cost, "resource_id")] = std::max(most[Int(cost, "resource_id")], -Int(cost, "delta"));
        game.Run("orderboard-cancel", slot);
    }
    // The amounts must match exactly, so the orders have to reach each maximum as well as stay
    // within it.
    EXPECT_EQ(most[20], 5);  // wheat
    EXPECT_EQ(most[34], 2);  // honey
    EXPECT_EQ(most[33], 1);  // apple pie
}

// Else the quest book is empty until the player has found something else that brings stars.
TEST(SampleWorld, QuestsAloneLeadFromLevelToLevel) {
    const World world = LoadGentleWorld("content/world", 0, {});
    Game game(world, "");
    game.Login({});
    game.Auth();
    // Runs until the player has the id of the last level in the table.
    while (game.level() < Int(game.Table("levels").back(), "id")) {
        std::vector<int> open = game.Ids("quests");
        // Leaves the quests that a player could still see and finish: those of type quest, not
        // hidden and not archived.
        std::erase_if(open, [&](int id) {
            return Text(game.Find("quests", id), "type") != "quest" || Int(game.Find("quests", id), "hidden") ||
                   Text(*game.Look("quests", id), "state") == "archived";
        });
        // Without an open quest the level could never rise, so the test stops here instead of
        // taking the front of an empty list.
        ASSERT_FALSE(open.empty()) << "at level " << game.level();
        // Marks the quest as completed without playing its conditions, since what counts here is
        // whether the rewards suffice for the next level.
        game.Change([&] {
            game.state["quests"][std::to_string(open.front())]["state"] = "completed";
            TakeQuestRewards(game, open.front());
        });
        constexpr int town = 3, townBoard = 17101, boardLevel = 5;
        // Holds in both directions after every quest: the board must be there at level 5 or above
        // with the town unlocked, and must be missing otherwise.
        EXPECT_EQ(game.Look("objects", townBoard) != nullptr,
                  game.level() >= boardLevel && Int(*game.Look("locations", town), "unlocked") == 1)
            << "the board isn't shown before the way to it is open";
    }
}
