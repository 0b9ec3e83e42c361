/*
 * Runs a real LocalServer on a save file in a temporary folder and checks what outlasts restarts,
 * damaged files, refused commands, failed saves and changes to the world's data. A typical test
 * alters the save, the world or the settings, calls Start for a new server, then logs in as a
 * client and reads the state that comes back. The mill at x 8 is the mark of the player's own
 * farm, and `told` gathers the server's messages over the whole test. Two tests at the end of the
 * fixture's first half need no server and ask a Game directly.
 */
#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>
#include "engine/platform/Files.h"
#include "engine/records/Record.h"
#include "server/Game.h"
#include "server/LocalServer.h"
#include "server/rules/Rules.h"
#include "tests/server/Caller.h"

namespace {
// A farm whose mill was moved to x 8.
struct FarmKeeping : testing::Test {
    void SetUp() override {
        settings.save = save;
        settings.scripted = false;
        settings.tell = [this](const std::string& text) { told += text; };
        // Post 7 gives 5 of resource 1; the test of failed saves tries to collect it.
        world.news["en"] = FromJson<Value>(R"({"posts": [{"id": "7", "gift": [{"resource_id": 1, "delta": 5}]}]})");
        Start();
        Caller::LogIn(server->port()).Call("object/move", R"({"user_object_id":2,"x":8,"y":12,"flipped":"1"})");
    }
    void TearDown() override {
        // The server goes first, so that it no longer uses the folder when that is deleted.
        server.reset();
        std::filesystem::remove_all(folder);
    }

    std::string Start() {  // why it doesn't
        // The old server has to be gone before the new one starts, since two can't have the same
        // farm. Assigning alone would build the new one first.
        server.reset();
        server = std::make_unique<LocalServer>(world, settings);
        try {
            server->Start();
        } catch (const std::exception& fault) {
            return fault.what();
        }
        return "";
    }
    // Logs in anew each time, so it shows what the running server answers now. At gives JSON text,
    // hence the tests compare with "8" and not with a number.
    std::string MillAt() { return At(Caller::LogIn(server->port()).state, "data.objects.2.x"); }
    Value Api(const std::string& path, const std::string& form) {
        return FromJson<Value>(Request(server->port(), "POST", "/api/" + path, form).body);
    }
    // Comes as a form field, ready to have "&id=..." added; whoever needs the bare token cuts off
    // the six characters of "token=".
    std::string Token() { return "token=" + Text(Api("login", "").At("data"), "token"); }

    // The process id keeps test runs at the same time out of each other's folders. `save` is made
    // from `folder`, so it has to come second.
    const std::string folder = testing::TempDir() + "farm-" + std::to_string(getpid()), save = folder + "/player.json";
    // Tests change the world and the settings and then call Start, where the next server is made
    // from them.
    World world = LoadWorld("tests/server/world");
    LocalServer::Settings settings;
    std::unique_ptr<LocalServer> server;
    std::string told;
};
}  // namespace

TEST_F(FarmKeeping, ADamagedFarmGoesOnFromItsLastSoundStateAndEachCopyStays) {
    const std::string whole = Files::Read(save);
    // Three kinds of damage: a text that lacks its last character, an empty file, and sound JSON
    // that isn't a whole farm. From the second on, the name of the copy gets a number, as the
    // earlier copies are still there.
    const std::pair<std::string, std::string> mishaps[] = {
        {whole.substr(0, whole.size() - 1), ".broken"}, {"", ".broken-2"}, {R"({"objects": {}})", ".broken-3"}};
    for (auto& [damaged, copy] : mishaps) {
        // Stopped before the file is overwritten, so that the running server can't save over the
        // damage.
        server.reset();
        Files::Write(save, damaged);
        ASSERT_EQ(Start(), "");
        EXPECT_EQ(MillAt(), "8");
        // `told` grows from round to round, so only its end belongs to this mishap.
        EXPECT_TRUE(told.ends_with(save + copy)) << told;
    }
    // Compared once more after all the rounds, so a later copy that replaced an earlier one would
    // show.
    for (auto& [damaged, copy] : mishaps) EXPECT_EQ(Files::Read(save + copy), damaged);
}

TEST_F(FarmKeeping, WithoutASoundStateNothingStartsAndNothingIsTouched) {
    server.reset();
    Files::Write(save, "{");
    // With the save and its ".before" both unreadable as JSON, there is no sound state left to go
    // on from, and Start has to fail instead of beginning a new farm.
    Files::Write(save + ".before", "");
    EXPECT_TRUE(Start().starts_with("The farm in " + save + " is damaged"));
    EXPECT_EQ(Files::Read(save), "{");

    std::filesystem::remove(save);
    // The link leads to a file that doesn't exist. That must not pass for a missing save, with
    // which a new farm would begin, and the link itself has to stay.
    std::filesystem::create_symlink(folder + "/on another disk", save);
    EXPECT_TRUE(Start().starts_with("The farm in " + save + " can't be read"));
    EXPECT_TRUE(std::filesystem::is_symlink(save));
}

TEST_F(FarmKeeping, AFarmThatKnowsNoLastLoginStays) {
    Value farm = FromJson<Value>(Files::Read(save));
    Erase(farm["own"], "last_login");
    Files::Write(save, farm.ToJson());
    ASSERT_EQ(Start(), "");
    EXPECT_EQ(MillAt(), "8");
}

TEST_F(FarmKeeping, OnlyOneServerHasIt) {
    // Moving it out leaves `server` empty, so the reset in Start doesn't end the first server,
    // which goes on holding the farm.
    const auto first = std::move(server);
    EXPECT_EQ(Start(), "The game is running already, with the farm in " + save);
    // Stop is enough to let go of the farm, though the object lives on to the end of the test.
    first->Stop();
    EXPECT_EQ(Start(), "");
}

TEST_F(FarmKeeping, NothingIsWrittenThatCannotBeReadBack) {
    Api("news/mark-as-read", Token() + "&id=%ff");
    Caller::LogIn(server->port()).Call("user/set-settings", R"({"settings":{"a":"\udc00"}})");
    ASSERT_EQ(Start(), "");
    EXPECT_EQ(told, "");
    EXPECT_EQ(MillAt(), "8");
}

TEST_F(FarmKeeping, WhatCannotBeSavedIsRefusedAndUndone) {
    // Fetched while saving still works, because a login is answered with 500 afterwards.
    const std::string token = Token();
    Caller caller = Caller::LogIn(server->port());
    // A folder that isn't empty can't be written to or replaced like a file, so with one at this
    // path saving fails.
    std::filesystem::create_directories(save + ".new/in the way");
    server->Behave([](LocalServer::Conduct& conduct) { conduct.clockAhead += 1000; });
    EXPECT_EQ(At(Api("login", ""), "error.statusCode"), "500");
    EXPECT_EQ(At(Api("news/receive-gift", token + "&news_id=7"), "error.statusCode"), "500");
    caller.Call("reset-progress");
    EXPECT_EQ(At(caller.Call("auth", R"({"token":")" + token.substr(6) + "\"}"), "error.type"), "\"not_saved\"");

    // The first and the last place are the same only if the message came once. Both searches would
    // also agree on finding nothing, which is why `told` must not be empty.
    EXPECT_EQ(told.find("What you do on the farm can't be kept."), told.rfind("What you")) << "said once: " << told;
    EXPECT_NE(told, "");

    std::filesystem::remove_all(save + ".new");
    // The mill at 8 shows that the reset was undone, and the 100 that the refused gift of 5 wasn't
    // added.
    const Value state = Caller::LogIn(server->port()).state;
    EXPECT_EQ(At(state, "data.objects.2.x"), "8");
    EXPECT_EQ(At(state, "data.resources.1.amount"), "100");
}

TEST_F(FarmKeeping, ItsTimeGoesOnWhenTheClockIsPutBack) {
    auto time = [this] { return std::stol(At(Caller::LogIn(server->port()).state, "data.server.time")); };
    const long before = time();
    // A day of 86400 seconds, set on this server only. The next one starts without it, so a time
    // that is still a day on has to come from the save.
    server->Behave([](LocalServer::Conduct& conduct) { conduct.clockAhead += 86400; });
    Caller::LogIn(server->port()).Call("object/move", R"({"user_object_id":2,"x":6,"y":12,"flipped":"1"})");
    ASSERT_EQ(Start(), "");
    EXPECT_GE(time(), before + 86400);
}

TEST_F(FarmKeeping, StrangersChangeNothing) {
    const std::string farm = Files::Read(save);
    server->Behave([](LocalServer::Conduct& conduct) { conduct.clockAhead += 1000; });
    const int port = server->port();
    EXPECT_EQ(Request(port, "POST", "/api/login", "", {{"Origin", "http://page.example"}}).status, 403);
    EXPECT_EQ(Request(port, "POST", "/api/login", "", {{"Host", "127.0.0.1.page.example"}}).status, 403);
    EXPECT_EQ(Request(port, "GET", "/api/login").status, 403);
    // The upgrade is written out as a plain request, so that it can carry an Origin and its status
    // can be read; the handshake of Caller would throw.
    const Headers socket{{"Origin", "null"},
                         {"Connection", "upgrade"},
                         {"Upgrade", "websocket"},
                         {"Sec-WebSocket-Version", "13"},
                         {"Sec-WebSocket-Key", "AAAAAAAAAAAAAAAAAAAAAA=="}};
    EXPECT_EQ(Request(port, "GET", "/ws", "", socket).status, 403);
    // These come without an Origin but also without a token, so the answer is 401 and not 403.
    for (auto* path : {"news/mark-as-read", "news/receive-gift", "user/rate-app", "user/apply_gift_code"})
        EXPECT_EQ(At(Api(path, "id=7&news_id=7&rate=good&code=x"), "error.statusCode"), "401") << path;
    EXPECT_EQ(Files::Read(save), farm);
}

TEST_F(FarmKeeping, CommandsAgainstTheRulesChangeNothing) {
    Caller caller = Caller::LogIn(server->port());
    // Read after the login, so that nothing the login saves counts as a change.
    const std::string farm = Files::Read(save);
    // Besides commands the rules forbid there are malformed ones: a slot_index that is missing or
    // a word, and a list for `flipped`.
    const std::pair<const char*, const char*> commands[] = {
        {"developer/get-resources", R"({"level_count":1})"},
        {"object/commit-position", R"({"user_object_id":2,"x":4,"y":12})"},
        {"quest-unlocker-get-reward", R"({"user_object_id":2})"},
        {"orderboard-complete", R"({"user_object_id":5})"},
        {"orderboard-complete", R"({"user_object_id":5,"slot_index":"first"})"},
        {"object/move", R"({"user_object_id":2,"x":4,"y":12,"flipped":[]})"}};
    for (auto [command, params] : commands) {
        caller.Call(command, params);
        EXPECT_EQ(Files::Read(save), farm) << command << params;
    }
    server->Behave([](LocalServer::Conduct& conduct) { conduct.login["developerMode"] = 1; });
    // The first command again: with developerMode it raises the level by one, to 2, so it was the
    // missing mode that stopped it before.
    EXPECT_EQ(At(Caller::LogIn(server->port()).Call(commands[0].first, commands[0].second), "data.user.level"), "2");
}

TEST_F(FarmKeeping, ADeveloperPlaysAsAnotherAndFindsEachFarmAsItWasLeft) {
    const auto playerAfter = [this](const char* form) { return At(Api("login", form), "data.id"); };
    // Without developerMode the userId is passed over, and player 1 comes back. The id is a JSON
    // string, hence the inner quotes.
    EXPECT_EQ(playerAfter("userId=7"), "\"1\"");
    server->Behave([](LocalServer::Conduct& conduct) { conduct.login["developerMode"] = 1; });
    playerAfter("");
    EXPECT_EQ(playerAfter("userId=7"), "\"7\"");
    // MillAt logs in without a userId and so sees the farm of the player chosen last, here that of
    // player 7.
    EXPECT_NE(MillAt(), "8");
    EXPECT_EQ(playerAfter("userId=1"), "\"1\"");
    EXPECT_EQ(MillAt(), "8");
}

TEST(UpgradedObject, KeepsWhatItsUpgradeDoesNotName) {
    const World world = LoadWorld("content/world");
    const Game game(world, "");
    const Value& before = AttributesOf(game, FromJson<Value>(R"({"object_id": 205})"));
    const Value& after = AttributesOf(game, FromJson<Value>(R"({"object_id": 205, "upgrade_index": 1})"));
    EXPECT_GT(Int(after, "slot_count"), Int(before, "slot_count"));
    for (auto* key : {"cooldown_complete", "bonus_order_count", "complete_slot_randoms"}) {
        // Two missing values would be equal as well, so the key has to be there before the
        // comparison means anything.
        EXPECT_NE(At(before, key), "") << key;
        EXPECT_EQ(At(after, key), At(before, key)) << key;
    }
}

// A time that is no number could be neither told nor kept.
TEST(Round, WithoutALengthHasNothingLeft) {
    const World world = LoadWorld("tests/server/world");
    EXPECT_EQ(Game(world, "").LeftOfRound(0), 0);
}

// A farm from before an offer had a level keeps what it has bought and saved up, also when that level comes.
TEST_F(FarmKeeping, ALevelDoesNotBeginAnewWhatRunsAlready) {
    // Removes the farm SetUp made, so that the next Start begins a new one from the other world.
    std::filesystem::remove_all(folder);
    settings.scripted = true;
    world = LoadWorld("content/world");
    ASSERT_EQ(Start(), "");
    Caller::LogIn(server->port()).Call("purchase-chain/chain-view");
    world = LoadGentleWorld("content/world", 0, {});
    ASSERT_EQ(Start(), "");
    Caller caller = Caller::LogIn(server->port());
    const std::string chain = At(caller.state, "data.purchase_chain");
    // The mark that the offer has been viewed. Without it the chain would look the same as one
    // begun anew, and the last comparison would prove nothing.
    ASSERT_NE(chain.find(R"("is_new":0)"), chain.npos) << chain;
    caller.Call("developer/get-resources", R"({"level_count":9})");
    EXPECT_EQ(At(Caller::LogIn(server->port()).state, "data.purchase_chain"), chain);
}

TEST_F(FarmKeeping, WhatComesLaterFindsFreeGround) {
    std::filesystem::remove_all(folder);
    settings.scripted = true;
    world = LoadGentleWorld("content/world", 0, {});
    world.player["locations"]["3"]["unlocked"] = 1;
    // The unchanged world tells where object 17101 will want to stand; in the gentle world it
    // isn't there at first.
    const Value board = LoadWorld("content/world").player.At("objects").At("17101");
    ASSERT_EQ(Start(), "");
    Caller caller = Caller::LogIn(server->port());
    ASSERT_EQ(At(caller.state, "data.objects.17101"), "");
    // Built to be pasted in after "x": in the command below, so for x 5 and y 6 it reads 5,"y":6.
    const std::string taken = At(board, "x") + R"(,"y":)" + At(board, "y");
    caller.Call("location-change", R"({"location_id":)" + At(board, "location_id") + "}");
    const Value moved = caller.Call("object/move", R"({"user_object_id":13001,"flipped":0,"x":)" + taken + "}");
    // If the move were refused, the ground would still be free and the test would pass for the
    // wrong reason.
    ASSERT_EQ(At(moved, "error"), "") << moved.ToJson();
    caller.Call("developer/get-resources", R"({"level_count":9})");
    const Value state = Caller::LogIn(server->port()).state;
    EXPECT_NE(At(state, "data.objects.17101"), "");
    // Both sides have the same form, so they differ as soon as either coordinate does.
    EXPECT_NE(At(state, "data.objects.17101.x") + R"(,"y":)" + At(state, "data.objects.17101.y"), taken);
}

TEST_F(FarmKeeping, AQuestThatGivesMoreNowHasGivenItToWhoeverDidItBefore) {
    // Stopped before its save is read and changed, so that it can't write over the edit.
    server.reset();
    Value farm = FromJson<Value>(Files::Read(save));
    farm["completed_quests"] = Value::List{3};
    Files::Write(save, farm.ToJson());
    (*world.library["quests"].As<Value::List>())[2]["rewards"] = FromJson<Value>(R"([{"resource_id":3,"delta":25}])");
    ASSERT_EQ(Start(), "");
    const Value state = Caller::LogIn(server->port()).state;
    // The quest was already among the completed ones when the world got this reward, so the 25
    // have been made up for afterwards.
    EXPECT_EQ(At(state, "data.resources.3.amount"), "25");
    EXPECT_EQ(At(state, "data.user.level"), "2");
}

// The farm knows the island as it was before its tower stood there, a task that is asked for no longer, and not yet
// that of the coconuts.
TEST_F(FarmKeeping, AJourneyUnderWayFollowsTheWorld) {
    std::filesystem::remove_all(folder);
    settings.scripted = true;
    world = LoadWorld("content/world");
    ASSERT_EQ(Start(), "");
    Caller caller = Caller::LogIn(server->port());
    caller.Call("developer/get-resources", R"({"level_count":9})");
    caller.Call("episode/start", R"({"episode_id":42001})");
    server.reset();
    Value farm = FromJson<Value>(Files::Read(save));
    // The older kind and place of the object; after the start it has to have the world's, 42025 at
    // x 50.
    farm["objects"]["42406"]["object_id"] = 42024;
    farm["objects"]["42406"]["x"] = 44;
    farm["quests"]["42103"]["conditions"] =
        FromJson<Value>(R"({"42105":{"id":42105,"completed":true},"42106":{"id":42106,"completed":false}})");
    // Condition 42104 is taken out of the save and has to come back from the world, with its
    // capacity of 2.
    Erase(farm["quests"]["42102"]["conditions"], "42104");
    Files::Write(save, farm.ToJson());
    ASSERT_EQ(Start(), "");
    const Value state = Caller::LogIn(server->port()).state;
    EXPECT_EQ(At(state, "data.quests.42102.conditions.42104.state.capacity"), "2");
    EXPECT_EQ(At(state, "data.objects.42406.object_id"), "42025");
    EXPECT_EQ(At(state, "data.objects.42406.x"), "50");
    // In the save 42105 was done and 42106 wasn't, so the quest can only be complete because 42106
    // no longer counts.
    EXPECT_EQ(At(state, "data.quests.42103.state"), "\"completed\"");
}
