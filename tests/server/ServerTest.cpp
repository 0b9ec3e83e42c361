/*
 * Checks a LocalServer from outside: commands go through a Caller, plain HTTP through Request, and
 * answers are compared as JSON text under a dotted path. Most tests are tables of steps for Play,
 * which logs in once and sends them in order, so a step builds on the ids, resources and clock
 * that the earlier ones left. Time moves by adding to clockAhead through Behave. Some tests make
 * further servers with settings of their own, and the last checks the test world without one.
 */
#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>
#include "engine/records/Record.h"
#include "server/CheckWorld.h"
#include "server/Game.h"
#include "server/LocalServer.h"
#include "tests/server/Caller.h"

namespace {
// One request and the single entry to look up in its answer. Whole JSON text is compared, so
// strings carry their quotes.
struct Step {
    double wait;  // seconds of the server's clock, before
    const char* command;
    const char* params;
    const char* path;
    const char* expected;  // the JSON there; "" for nothing
};

// The server is made from world, so world has to be declared first. The pointer lets a test change
// world and put a new server in place, which it then has to start itself.
struct Server : testing::Test {
    World world = LoadWorld("tests/server/world");
    std::unique_ptr<LocalServer> server = std::make_unique<LocalServer>(world);
    void SetUp() override { server->Start(); }

    // All steps share one player and one connection, and their waits add up. A failed step doesn't
    // stop the table, so read the first failure first: later ones may only follow from it.
    void Play(std::initializer_list<Step> steps) {
        Caller caller = Caller::LogIn(server->port());
        ASSERT_EQ(At(caller.state, "data.user.name"), "\"Player\"");
        for (auto& step : steps) {
            server->Behave([&](LocalServer::Conduct& conduct) { conduct.clockAhead += step.wait; });
            const Value answer = caller.Call(step.command, step.params);
            EXPECT_EQ(At(answer, step.path), step.expected)
                << step.command << " " << step.params << " " << step.path << "\n"
                << answer.ToJson();
        }
    }
};
}  // namespace

TEST_F(Server, AMovedObjectStandsThereAfterACrash) {
    const std::string save = testing::TempDir() + "save" + std::to_string(getpid()) + ".json", copy = save + ".copy";
    LocalServer::Settings settings;
    settings.save = save;
    LocalServer first(world, settings);
    first.Start();
    Caller caller = Caller::LogIn(first.port());
    EXPECT_GT(std::stol(At(caller.state, "data.server.time")), 1700000000);
    const Value moved = caller.Call("object/move", R"({"user_object_id":2,"x":8,"y":12,"flipped":"1"})");
    EXPECT_EQ(At(moved, "token"), "\"t\"");
    EXPECT_EQ(At(moved, "data.applied_costs"), "{}");
    EXPECT_EQ(At(moved, "data.objects.2.farm"), R"({"cycles_left":1,"plan_id":0,"resource_amount":0})");

    // What stands on the disk when the answer comes is all that a killed server leaves.
    std::filesystem::copy_file(save, copy, std::filesystem::copy_options::overwrite_existing);
    // A folder with something in it now stands where the save belongs, so the next write must
    // fail. The player has to hear not_saved, not an answer that a restart would take back.
    std::filesystem::remove(save);
    std::filesystem::create_directories(save + "/in the way");
    EXPECT_EQ(At(caller.Call("object/move", R"({"user_object_id":2,"x":4,"y":12,"flipped":"1"})"), "error.type"),
              "\"not_saved\"");
    // The copy was made after the first move and before the refused one. The second server must
    // therefore show 8, 12 and 1, joined below as 8121.
    settings.save = copy;
    LocalServer second(world, settings);
    second.Start();
    const Value state = Caller::LogIn(second.port()).state;
    EXPECT_EQ(At(state, "data.objects.2.x") + At(state, "data.objects.2.y") + At(state, "data.objects.2.flipped"),
              "8121");
    EXPECT_EQ(At(state, "data.objects.7.crop.time_left"), "25");
    for (auto& file : {save, copy})
        for (auto* ending : {"", ".before", ".lock"}) std::filesystem::remove_all(file + ending);
}

TEST_F(Server, PlacesObjectsOnlyWhereTheyFit) {
    // Refusals use up no id, and ids are not used again: 8 and 9 are benches, 9 is removed, 8 goes
    // into storage and comes back as 10, the mill becomes 11. The largest int is tried as a place
    // because adding a size to it would overflow. By the sum noted below, 100 - 20 + 5 - 50 leaves
    // 35 coins, too few for another mill, yet the answer is limit: the limit is looked at before
    // the price.
    Play({{0, "object/build", R"({"ware_id":1209,"x":10,"y":10,"flipped":0})", "data.objects.8.y", "10"},
          {0, "object/build", R"({"ware_id":1209,"x":10,"y":10,"flipped":0})", "error.type", "\"place\""},
          {0, "object/build", R"({"ware_id":1209,"x":10,"y":10,"flipped":0})", "data", ""},
          {0, "object/build", R"({"ware_id":1209,"x":14,"y":10,"flipped":0})", "error.type", "\"place\""},
          {0, "object/build", R"({"ware_id":1209,"x":0,"y":10,"flipped":0})", "error.type", "\"place\""},
          {0, "object/build", R"({"ware_id":1209,"x":2147483647,"y":10,"flipped":0})", "error.type", "\"place\""},
          {0, "object/build", R"({"ware_id":9999,"x":5,"y":10,"flipped":0})", "error.type", "\"not_found\""},
          // beside the first one lying down, on it standing up
          {0, "object/move", R"({"user_object_id":8,"x":10,"y":9,"flipped":"1"})", "data.objects.8.y", "9"},
          {0, "object/build", R"({"ware_id":1209,"x":10,"y":10,"flipped":0})", "data.objects.9.id", "9"},
          {0, "object/move", R"({"user_object_id":8,"x":10,"y":9,"flipped":"0"})", "error.type", "\"place\""},
          {0, "object/move", R"({"user_object_id":77,"x":10,"y":9,"flipped":"0"})", "error.type", "\"not_found\""},
          {0, "object/remove", R"({"object_id":209,"user_object_id":9,"library_id":209})", "data.objects.9", "null"},
          {0, "object/remove", R"({"object_id":201,"user_object_id":1,"library_id":201})", "error.type", "\"fixed\""},
          {0, "object/store", R"({"user_object_id":8})", "data.applied_costs.object_store",
           R"([{"resource_id":90,"delta":1}])"},
          {0, "object/restore", R"({"resource_id":90,"x":10.0,"y":14.0,"flipped":0})", "data.objects.10.x", "10"},
          {0, "object/restore", R"({"resource_id":90,"x":10.0,"y":17.0,"flipped":0})", "error.type",
           "\"not_enough_resources\""},
          // 100 coins: two benches of 10, 5 back, then a mill of 50
          {0, "object/build", R"({"ware_id":1202,"x":4,"y":10,"flipped":0})", "data.objects.11.farm.plan_id", "0"},
          {0, "object/build", R"({"ware_id":1202,"x":4,"y":14,"flipped":0})", "error.type", "\"limit\""},
          {0, "no/such-command", "{}", "error.type", "\"unknown_command\""}});
}

TEST_F(Server, GrowsAndMakesAndCollects) {
    // A wait of 28.5 seconds is enough for a crop of 30, so the server lets a trigger come a
    // little early; other tables wait 59 for 60. Triggers can be repeated: too soon, one leaves
    // the 30 seconds as they are, and after the end the amount stays 2. The generator is asked at
    // 28.5 + 32 = 60.5 seconds, when it holds 2, and at 120.5, when it holds 4 and is full.
    Play({// planting, early and double triggers, harvest
          {0, "crop-plant", R"({"user_object_id":6,"ware_id":1207})", "data.objects.6.crop.time_left", "30"},
          {0, "crop-plant", R"({"user_object_id":6,"ware_id":1207})", "error.type", "\"busy\""},
          {0, "trigger", R"({"id":6,"type":"object"})", "data.objects.6.crop.time_left", "30"},
          {0, "object/use", R"({"user_object_id":"6","count":"1"})", "error.type", "\"not_ready\""},
          {28.5, "trigger", R"({"id":6,"type":"object"})", "data.objects.6.crop",
           R"({"object_id":207,"amount":2,"fertilized":0,"cycles_left":0})"},
          {0, "trigger", R"({"id":6,"type":"object"})", "data.objects.6.crop.amount", "2"},
          {0, "object/use", R"({"user_object_id":"6","count":"1"})", "data.applied_costs.usage_costs",
           R"([{"resource_id":3,"delta":10},{"resource_id":20,"delta":2}])"},
          {0, "object/use", R"({"user_object_id":6})", "error.type", "\"empty\""},
          // a plan, skipped: 45 seconds are two premium
          {0, "farm-plan-start", R"({"user_object_id":2,"plan_id":501})", "data.applied_costs.plan_start",
           R"([{"resource_id":20,"delta":-2}])"},
          {0, "farm-plan-skip", R"({"user_object_id":2,"plan_id":501})", "data.applied_costs.premium",
           R"([{"resource_id":2,"delta":-2}])"},
          {0, "object/use", R"({"user_object_id":"2","count":"1"})", "data.objects.2.farm",
           R"({"cycles_left":1,"plan_id":0,"resource_amount":0})"},
          // a generator that goes on until it is full, and energy that comes back
          {32, "trigger", R"({"id":3,"type":"object"})", "data.objects.3.generator.amount", "2"},
          {60, "trigger", R"({"id":3,"type":"object"})", "data.objects.3.generator",
           R"({"amount":4,"fertilized":0,"cycles_left":1})"},
          {0, "object/use", R"({"user_object_id":"3","count":"1"})", "data.resources.4",
           R"({"id":4,"amount":19,"capacity":20,"time_left":90})"},
          {90, "trigger", R"({"id":4,"type":"resource"})", "data.resources.4", R"({"id":4,"amount":20,"capacity":20})"},
          {0, "crop-skip", R"({"user_object_id":6,"library_object_id":207})", "error.type", "\"empty\""}});
    // Time runs out while nobody is there; the second harvest brings the second level.
    server->Behave([](LocalServer::Conduct& conduct) { conduct.clockAhead += 1000; });
    // No trigger was sent in these 1000 seconds, so the login itself has to bring things up to
    // date. The generator stops at 4, though it had time for far more.
    Caller back = Caller::LogIn(server->port());
    EXPECT_EQ(At(back.state, "data.objects.7.crop.amount"), "2");
    EXPECT_EQ(At(back.state, "data.objects.3.generator.amount"), "4");
    const Value risen = back.Call("object/use", R"({"user_object_id":"7","count":"1"})");
    EXPECT_EQ(At(risen, "data.user.level"), "2");
    EXPECT_EQ(At(risen, "data.applied_costs.level_up"), R"([{"resource_id":2,"delta":1}])");
}

TEST_F(Server, WorksOffAQueue) {
    // In slots 0 means free. An idle queue is started, a working one is added to. Cancelling slot
    // 1 moves the later ones up, from [701,702,701] to [701,701,0], and 702 then fills the end.
    // After 29 of 30 seconds slot 0 is done but keeps its place until its result is taken; then
    // the rest move up. Skipping finishes the 701 now in front and begins 702 with its 60 seconds,
    // which gives [701,702,0] with slot 1 active.
    Play({{0, "object/build", R"({"ware_id":1230,"x":10,"y":10,"flipped":0})", "data.objects.8.queue_factory",
           R"({"slots":[0,0]})"},
          {0, "queue-factory/enqueue", R"({"user_object_id":8,"plan_id":702})", "error.type", "\"idle\""},
          {0, "queue-factory/start", R"({"user_object_id":8,"plan_id":501,"worker_ids":[]})", "error.type", "\"plan\""},
          {0, "queue-factory/start", R"({"user_object_id":8,"plan_id":701,"worker_ids":[]})",
           "data.objects.8.queue_factory", R"({"slots":[701,0],"active_slot":0,"time_left":30})"},
          {0, "queue-factory/start", R"({"user_object_id":8,"plan_id":701,"worker_ids":[]})", "error.type", "\"busy\""},
          {0, "queue-factory/enqueue", R"({"user_object_id":8,"plan_id":702})", "data.objects.8.queue_factory.slots",
           "[701,702]"},
          {0, "queue-factory/enqueue", R"({"user_object_id":8,"plan_id":702})", "error.type", "\"busy\""},
          {0, "queue-factory/buy-slot", R"({"user_object_id":8})", "data.applied_costs.queue_factory_slot",
           R"([{"resource_id":2,"delta":-3}])"},
          {0, "queue-factory/buy-slot", R"({"user_object_id":8})", "error.type", "\"slot\""},
          {0, "queue-factory/enqueue", R"({"user_object_id":8,"plan_id":701})", "data.objects.8.queue_factory.slots",
           "[701,702,701]"},
          // what waits can be taken out again, what is at work can't
          {0, "queue-factory/cancel", R"({"user_object_id":8,"slot":0})", "error.type", "\"slot\""},
          {0, "queue-factory/cancel", R"({"user_object_id":8,"slot":1})", "data.objects.8.queue_factory.slots",
           "[701,701,0]"},
          {0, "queue-factory/enqueue", R"({"user_object_id":8,"plan_id":702})", "data.applied_costs.plan_start",
           R"([{"resource_id":20,"delta":-1}])"},
          {0, "queue-factory/take-result", R"({"user_object_id":"8","slot":0})", "error.type", "\"not_ready\""},
          {29, "trigger", R"({"id":8,"type":"object"})", "data.objects.8.queue_factory.active_slot", "1"},
          {0, "queue-factory/take-result", R"({"user_object_id":"8","slot":0})", "data.applied_costs.usage_costs",
           R"([{"resource_id":22,"delta":2}])"},
          {0, "queue-factory/skip", R"({"user_object_id":8})", "data.objects.8.queue_factory",
           R"({"slots":[701,702,0],"active_slot":1,"time_left":60})"},
          {0, "object/remove", R"({"object_id":230,"user_object_id":8,"library_id":230})", "error.type", "\"busy\""}});
    server->Behave([](LocalServer::Conduct& conduct) { conduct.clockAhead += 1000; });
    // Both plans are done, so active_slot and time_left are gone, but the results wait in their
    // slots.
    EXPECT_EQ(At(Caller::LogIn(server->port()).state, "data.objects.8.queue_factory"), R"({"slots":[701,702,0]})");
}

TEST_F(Server, AsksForWorkersWhenAGeneratorIsSpent) {
    // Two cycles of 60 seconds are all it has. The next cycle begins only when the yield is taken,
    // so the first use starts the clock again and the second leaves it standing. A recharge is
    // refused while a cycle is left and needs a worker; it brings back both cycles, the first
    // already running.
    Play({{0, "object/build", R"({"ware_id":1231,"x":10,"y":10,"flipped":0})", "data.objects.8.generator.cycles_left",
           "2"},
          {59, "trigger", R"({"id":8,"type":"object"})", "data.objects.8.generator",
           R"({"amount":2,"fertilized":0,"cycles_left":1})"},
          {0, "object/generator-recharge", R"({"bot_ids":[2],"user_object_id":8})", "error.type", "\"busy\""},
          {0, "object/use", R"({"user_object_id":8})", "data.objects.8.generator.time_left", "60"},
          {59, "trigger", R"({"id":8,"type":"object"})", "data.objects.8.generator.recharge_costs",
           R"([{"resource_id":24,"delta":-1}])"},
          {0, "object/use", R"({"user_object_id":8})", "data.objects.8.generator.time_left", ""},
          {0, "object/generator-recharge", R"({"bot_ids":[],"user_object_id":8})", "error.type", "\"workers\""},
          {0, "object/generator-recharge", R"({"bot_ids":[2],"user_object_id":8})", "data.characters.2.work_object_id",
           "8"},
          {19, "trigger", R"({"id":8,"type":"object"})", "data.objects.8.generator",
           R"({"amount":0,"fertilized":0,"cycles_left":2,"time_left":60})"}});
}

TEST_F(Server, BuildsWithWorkers) {
    // Character 2 can do one job at a time: while it works on object 8, the area gets no
    // buildup_time_left. The trigger that ends the work also frees the worker, and a second
    // trigger must not raise upgrade_index to 2. No step builds object 9; it comes with the
    // finished area.
    Play({{0, "object/build", R"({"ware_id":1202,"x":4,"y":10,"flipped":0})", "data.objects.8.upgrade_index", "0"},
          {0, "object/upgrade", R"({"object_id":202,"user_object_id":8,"worker_ids":[]})", "error.type", "\"workers\""},
          {0, "object/upgrade", R"({"object_id":202,"user_object_id":8,"worker_ids":[2]})",
           "data.characters.2.work_object_id", "8"},
          {0, "area-build", R"({"area_id":2,"worker_ids":[2]})", "data.areas.2.buildup_time_left", ""},
          {19, "trigger", R"({"id":8,"type":"upgrade"})", "data.characters.2",
           R"({"id":2,"character_id":2,"location_id":1,"home_id":1,"status":"active","name":"Sam"})"},
          {0, "trigger", R"({"id":8,"type":"upgrade"})", "data.objects.8.upgrade_index", "1"},
          {0, "area-build", R"({"area_id":2,"worker_ids":[2]})", "data.areas.2.buildup_time_left", "30"},
          {0, "area-build-skip", R"({"area_id":2})", "data.areas.2",
           R"({"id":2,"area_id":2,"unlocked":1,"buildup_index":1})"},
          {0, "object/move", R"({"user_object_id":9,"x":17,"y":5,"flipped":"0"})", "data.objects.9.x", "17"}});
}

TEST_F(Server, OpensAnAreaPieceByPiece) {
    // Each use takes 2 of resource 4. The second one opens area 2 and takes object 4 away, so a
    // third finds nothing. Nothing was built here, so object 8 came with the area.
    Play({{0, "object/use", R"({"user_object_id":4})", "data.applied_costs.usage_costs",
           R"([{"resource_id":4,"delta":-2},{"resource_id":24,"delta":1}])"},
          {0, "object/use", R"({"user_object_id":4})", "data.areas.2.unlocked", "1"},
          {0, "object/use", R"({"user_object_id":4})", "error.type", "\"not_found\""},
          // what showed the works is gone
          {0, "object/move", R"({"user_object_id":8,"x":15,"y":9,"flipped":"0"})", "data.objects.8.x", "15"}});
}

TEST_F(Server, SendsCharactersToWorkForAQuest) {
    // The first two steps differ only in the condition, so it alone decides the refusal. A trigger
    // too early changes nothing, the one after 19 seconds completes quest 3, and a further one
    // finds condition_id 0, which means no work.
    Play({{0, "fake-work-start", R"({"condition_id":11,"bot_id":2,"user_object_id":1})", "error.type", "\"quest\""},
          {0, "fake-work-start", R"({"condition_id":31,"bot_id":2,"user_object_id":1})", "data.objects.1.fake_work",
           R"({"condition_id":31,"time_left":20})"},
          {0, "fake-work-start", R"({"condition_id":31,"bot_id":2,"user_object_id":1})", "error.type", "\"busy\""},
          {0, "fake-work-trigger", R"({"user_object_id":1})", "data.objects.1.fake_work.time_left", "20"},
          {19, "fake-work-trigger", R"({"user_object_id":1})", "data.quests.3.state", "\"completed\""},
          {0, "fake-work-trigger", R"({"user_object_id":1})", "data.objects.1.fake_work", R"({"condition_id":0})"},
          {0, "character/evict", R"({"character_id":2})", "data.characters.2.home_id", ""},
          {0, "character/resettle", R"({"character_id":2,"object_id":1})", "data.characters.2.home_id", "1"},
          // only the way from another place costs something
          {0, "character/resettle", R"({"character_id":2,"object_id":1})", "data.applied_costs", "{}"}});
}

TEST_F(Server, CountsQuestsAndServesOrders) {
    // Rewards are refused before the quest is complete and again once they are taken. Skipping the
    // condition completes quest 1, its reward brings quest 2 as new, and the build completes that.
    // A served order empties its slot for 20 seconds, and the trigger after that finds a new
    // order.
    Play(
        {{0, "crop-plant", R"({"user_object_id":6,"ware_id":1207})", "data.quests.1.conditions.11.state.progress", "1"},
         {0, "quest-get-rewards", R"({"quest_id":1})", "error.type", "\"quest\""},
         {0, "quest-skip-condition", R"({"quest_id":1,"condition_id":11})", "data.quests.1.state", "\"completed\""},
         {0, "quest-get-rewards", R"({"quest_id":1})", "data.quests.2.is_new", "1"},
         {0, "quest-get-rewards", R"({"quest_id":1})", "error.type", "\"quest\""},
         {0, "object/build", R"({"ware_id":1209,"x":10,"y":10,"flipped":0})", "data.quests.2.state", "\"completed\""},
         {0, "orderboard-complete", R"({"user_object_id":5,"library_id":205,"slot_index":0})",
          "data.objects.5.orderboard.slots.0", R"({"index":0,"time_left":20})"},
         {0, "orderboard-complete", R"({"user_object_id":5,"library_id":205,"slot_index":0})", "error.type",
          "\"order\""},
         {20, "orderboard-trigger-slot", R"({"user_object_id":5,"library_id":205,"slot_index":0})",
          "data.objects.5.orderboard.slots.0.difficulty", "1"},
         {0, "resources-buy", R"({"resources":[{"resource_id":20,"amount":6}]})", "data.applied_costs.premium",
          R"([{"resource_id":2,"delta":-2}])"},
         {0, "storage/resource-sell", R"({"storage_id":1,"resource_id":20,"amount":2})", "data.storages.1.amount",
          "9"}});
}

TEST_F(Server, AsksTieredPricesWhereTheWorldHasThem) {
    // With these tiers, buying 6 of resource 20 and skipping plan 501 cost 1 premium each; without
    // them the same calls cost 2 in the tests above.
    world.library["config"]["premium_coefficient_range"] = FromJson<Value>(R"({
        "resource": [{"from": 1, "coefficient": 0.5}, {"from": 3, "coefficient": 0.25}],
        "time": [{"from": 1, "coefficient": 0.5}]})");
    // The fixture's server was made before the prices changed, so another has to take its place.
    server = std::make_unique<LocalServer>(world);
    server->Start();
    const char* paid = "data.applied_costs.premium.0.delta";
    Play({{0, "resources-buy", R"({"resources":[{"resource_id":20,"amount":6}]})", paid, "-1"},
          {0, "farm-plan-start", R"({"user_object_id":2,"plan_id":501})", paid, ""},
          {0, "farm-plan-skip", R"({"user_object_id":2,"plan_id":501})", paid, "-1"}});
    EXPECT_EQ(Game(world, "").TieredPrice("resource", 14), 4);
}

TEST_F(Server, TreatsItsCallersAsTold) {
    // A change is made to the conduct that already stands and lasts until it is reset: banned is
    // still set when refuseLogin is tried. In a form field the plus is a space and %26 an
    // ampersand.
    auto login = [&](auto&& change) {
        server->Behave(change);
        return FromJson<Value>(Request(server->port(), "POST", "/api/login", "deviceId=a+b%26c").body);
    };
    EXPECT_EQ(At(login([](auto& conduct) { conduct.login["banned"] = true; }), "data.banned"), "true");
    EXPECT_EQ(At(login([](auto& conduct) { conduct.refuseLogin = "Closed"; }), "error"),
              R"({"message":"Closed","statusCode":403})");
    server->Behave([](auto& conduct) { conduct.status = 503; });
    EXPECT_EQ(Request(server->port(), "GET", "/api/news").status, 503);
    // Assigning {} clears what was set so far, so the status of 503 is gone. Request reports 0
    // when no answer comes.
    server->Behave([](auto& conduct) {
        conduct = {};
        conduct.dropConnections = true;
    });
    EXPECT_EQ(Request(server->port(), "GET", "/api/news").status, 0);
    server->Behave([](auto& conduct) { conduct = {}; });

    Caller stranger(server->port());
    EXPECT_EQ(At(stranger.Call("object/move"), "error.type"), "\"unauthorized\"");
    EXPECT_EQ(At(stranger.Call("auth", R"({"token":"guess"})"), "error.type"), "\"unauthorized\"");
    Caller player = Caller::LogIn(server->port());
    EXPECT_TRUE(server->HasPlayers());
    server->AnnounceRestart(1);
    EXPECT_EQ(player.Receive(), R"({"command":"restart","data":{"delay":1}})");
    // Commands are listed as they arrive: two from the stranger, then the auth of the player's
    // login. Plain HTTP requests are not among them.
    EXPECT_EQ(server->Heard(), (std::vector<std::string>{"object/move", "auth", "auth"}));
    // Without this the reply could arrive before the cut, and Receive would return it instead of
    // the empty string of a closed connection.
    server->Behave([](auto& conduct) { conduct.neverAnswer = true; });
    player.Send(R"({"cmd":"user/save-progress","token":"t","params":{}})");
    server->CutConnections();
    EXPECT_EQ(player.Receive(), "");
}

TEST_F(Server, LivesThroughWhatIsNoCommand) {
    Caller caller = Caller::LogIn(server->port());
    // The frames share one connection, so each must be answered with an error and leave it open.
    // With 90000 brackets, a parser that calls itself for each could run out of stack.
    for (std::string frame : {std::string("{"), std::string("[]"), std::string("null"), std::string(90000, '['),
                              std::string(R"({"cmd":5,"token":{},"params":[]})")}) {
        caller.Send(frame);
        EXPECT_NE(caller.Receive().find("error"), std::string::npos) << frame.substr(0, 40);
    }
    // Six params times nine commands make 54 calls. Some answer must come, error or not; 1e300 is
    // there because it fits into no integer type.
    for (auto* params : {"null", "[]", R"("x")", R"({"user_object_id":null})", R"({"user_object_id":{"a":1},"x":"y"})",
                         R"({"id":1e300,"type":"object","resources":[1,[],{}],"settings":5})"})
        for (auto* command : {"object/move", "object/build", "object/use", "trigger", "resources-buy",
                              "user/set-settings", "character/set-name", "area-build", "dialog-view"})
            EXPECT_FALSE(caller.Call(command, params).isNone()) << command << params;
    EXPECT_EQ(At(caller.Call("object/move", R"({"user_object_id":2,"x":4,"y":12,"flipped":"0"})"), "data.objects.2.y"),
              "12");
    // 2 << 20 is two mebibytes. Such a frame closes the connection, and the login below shows that
    // the server and the moved object outlast it.
    caller.Send(std::string(2 << 20, ' '));
    EXPECT_EQ(caller.Receive(), "");
    EXPECT_EQ(At(Caller::LogIn(server->port()).state, "data.objects.2.y"), "12");
}

TEST_F(Server, GivesOutItsPaintedFilesAndNothingElse) {
    LocalServer::Settings settings;
    // One made-up file replaces the painted ones. Its name has a space, which the request writes
    // as %20, and the query behind the question mark must not matter.
    settings.files = [](const World&) { return std::vector<StaticFile>{{"a1/icons/coin 1.png", "picture"}}; };
    LocalServer files(world, settings);
    files.Start();
    const Reply whole = Request(files.port(), "GET", "/static/a1/icons/coin%201.png?x=1"),
                head = Request(files.port(), "HEAD", "/static/a1/icons/coin%201.png");
    EXPECT_EQ(whole.body, "picture");
    EXPECT_EQ(head.status, 200);
    EXPECT_EQ(head.length, 7u);
    // These climb out by dots, plain or as %2e, start again at the root, name a folder, or hold a
    // zero byte or a broken escape. Each must look like a missing file.
    for (auto* path : {"/static/../CMakeLists.txt", "/static/%2e%2e/CMakeLists.txt", "/static//etc/passwd",
                       "/static/a1/icons/", "/static/", "/CMakeLists.txt", "/static/%00", "/static/%zz%"})
        EXPECT_EQ(Request(files.port(), "GET", path).status, 404) << path;
    // A path this long gets no reply, hence status 0, and the next request shows that the server
    // goes on.
    EXPECT_EQ(Request(files.port(), "GET", "/static/" + std::string(20000, 'a')).status, 0);
    EXPECT_EQ(Request(files.port(), "GET", "/api/news").status, 200);
}

TEST(CheckWorld, NamesWhatIsBrokenByFileAndKey) {
    // The faults lie in the test world that the tests above use, so changing its files may change
    // this list. The order counts too, since whole vectors are compared.
    EXPECT_EQ(CheckWorld("tests/server/world"),
              (std::vector<std::string>{
                  "tests/server/world/library.json: storages[0].object_id: there is no 204 in objects",
                  "tests/server/world/player.json: player.user.unlocked_avatar_icons[0]: there is no 1 in avatar_icons",
                  "quest_conditions: 21 takes gems for its tick and doesn't bring what it asks for"}));
}
