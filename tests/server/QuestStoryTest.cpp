/*
 * Plays a whole run of quests against a LocalServer, from a table of commands and waiting times.
 * The sets of opened and done quests are filled from the answers alone, so a step fails if its
 * quest hasn't been announced by then. After each step the rewards that became ready are claimed,
 * which opens the quests that later steps need. At the end the library's plain quests up to a set
 * level must all have been archived.
 */
#include <gtest/gtest.h>
#include <set>
#include "server/Json.h"
#include "server/LocalServer.h"
#include "tests/server/Caller.h"

// A rich player does what the village's quests ask, in the order in which they open, and claims each reward.
TEST(SampleWorld, ItsQuestsCanBePlayedToTheEnd) {
    World world = LoadWorld("content/world");
    for (int id : {1, 2, 20, 22, 23, 24, 32})  // coins, gems, wheat, flour, apples, wood, bread
    {
        // The id is written along with the amount, because the player may not have an entry for
        // this resource yet, and indexing would then create a bare one.
        world.player["resources"][std::to_string(id)]["id"] = id;
        // Coins and gems, with the ids 1 and 2, get 5000; the goods get 8 each.
        world.player["resources"][std::to_string(id)]["amount"] = id < 3 ? 5000 : 8;
    }
    LocalServer server(world);
    server.Start();
    Caller caller = Caller::LogIn(server.port());
    std::set<int> forSale, opened, done;
    // Offers that are for sale are gathered first, so that learn doesn't hand them out as ready to
    // claim.
    for (auto& quest : List(world.library, "quests"))
        if (Text(quest, "type") == "quest_chain_offer") forSale.insert(Int(quest, "id"));
    // Reads the quests in an answer's data, adds them to opened and done, and returns those that
    // are completed but not for sale. The return value lets the login's answer fill ready before
    // call exists, while call appends to it later.
    auto learn = [&](const Value& data) {
        std::vector<int> ready;
        for (auto& [key, quest] : Map(data, "quests")) {
            const int id = Int(quest, "id");
            opened.insert(id);
            if (Text(quest, "state") == "completed" && !forSale.contains(id)) ready.push_back(id);
            // A quest counts as done once the server says archived, not when it is merely
            // completed.
            if (Text(quest, "state") == "archived") done.insert(id);
        }
        return ready;
    };
    std::vector<int> ready = learn(caller.state.At("data"));
    // Sends a command, expects no error and learns from the answer. It also adds to ready, so
    // whoever walks over ready must expect it to grow during a call.
    auto call = [&](const std::string& command, const std::string& params) {
        const Value answer = caller.Call(command, params);
        EXPECT_FALSE(answer.Find("error")) << command << params << answer.At("error").ToJson();
        for (int id : learn(answer.At("data"))) ready.push_back(id);
    };

    const std::string bench = R"({"ware_id":1209,"x":52,"y":41,"flipped":0})";
    // One row of the play: {6, 61, "trigger", ...} demands that quest 6 has opened, moves the
    // clock on by 61 seconds and then sends the trigger. The order of the rows matters, since a
    // row may need what earlier ones have built, gathered or unlocked.
    struct {
        int quest;
        // Seconds to pass before the command; they add up over the rows.
        double wait;
        const char* command;
        std::string params;
    } steps[] = {
        {12001, 0, "object/use", R"({"user_object_id":8})"},
        {12001, 0, "object/use", R"({"user_object_id":9})"},
        {12001, 0, "object/use", R"({"user_object_id":11})"},
        {1, 0, "crop-plant", R"({"user_object_id":8,"ware_id":1207})"},
        {1, 0, "crop-plant", R"({"user_object_id":9,"ware_id":1207})"},
        {1, 0, "crop-plant", R"({"user_object_id":11,"ware_id":1207})"},
        {2, 0, "object/build", bench},
        {6, 0, "object/use", R"({"user_object_id":3})"},
        {6, 61, "trigger", R"({"id":3,"type":"object"})"},
        {6, 0, "object/use", R"({"user_object_id":3})"},
        {12004, 0, "object/use", R"({"user_object_id":17})"},
        {12004, 91, "trigger", R"({"id":17,"type":"object"})"},
        {12004, 0, "object/use", R"({"user_object_id":17})"},
        {12002, 0, "object/move", R"({"user_object_id":25,"x":52,"y":44,"flipped":"0"})"},
        {3, 0, "farm-plan-start", R"({"user_object_id":2,"plan_id":501})"},
        {3, 46, "trigger", R"({"id":2,"type":"object"})"},
        {3, 0, "object/use", R"({"user_object_id":2})"},
        {3, 0, "farm-plan-start", R"({"user_object_id":2,"plan_id":501})"},
        {3, 46, "trigger", R"({"id":2,"type":"object"})"},
        {3, 0, "object/use", R"({"user_object_id":2})"},
        {12003, 0, "object/build", R"({"ware_id":1237,"x":36,"y":53,"flipped":0})"},
        {12003, 0, "object/build", R"({"ware_id":1237,"x":39,"y":53,"flipped":0})"},
        {12005, 0, "resource-give", R"({"condition_id":12151})"},
        {12006, 0, "open-object-window", R"({"object_id":204})"},
        {12007, 0, "storage/upgrade", R"({"storage_id":1})"},
        {12012, 61, "trigger-time-wait-quest", "{}"},
        {12013, 0, "quest-choose-option", R"({"condition_id":12231,"option_index":1})"},
        {4, 0, "quest-skip-condition", R"({"quest_id":4,"condition_id":41})"},
        {12008, 0, "queue-factory/start", R"({"user_object_id":14001,"plan_id":511,"plan_ids":[511]})"},
        {12009, 0, "quest-skip-condition", R"({"quest_id":12009,"condition_id":12191})"},
        {5, 0, "area-build", R"({"area_id":2,"worker_ids":[2]})"},
        {5, 0, "area-build-skip", R"({"area_id":2})"},
        {12010, 0, "storage/upgrade", R"({"storage_id":1})"},
        {12011, 0, "storage/resource-sell", R"({"storage_id":1,"resource_id":20,"amount":5})"},
        {12014, 0, "location-change", R"({"location_id":2})"},
        {12014, 0, "object/build", R"({"ware_id":1250,"x":65,"y":49,"flipped":0})"},
        {1, 0, "character/add-quest-set", R"({"user_character_id":13002})"},
        {13901, 0, "local-worker-object/plan-start", R"({"user_object_id":13004,"plan_id":13801,"bot_id":13007})"},
        {13901, 21, "trigger", R"({"id":13004,"type":"object"})"},
        {13901, 0, "object/use", R"({"user_object_id":13004})"},
        {13901, 0, "local-worker-object/plan-start", R"({"user_object_id":13004,"plan_id":13801,"bot_id":13007})"},
        {13901, 21, "trigger", R"({"id":13004,"type":"object"})"},
        {13901, 0, "object/use", R"({"user_object_id":13004})"},
        {22410, 0, "quest-choose-option", R"({"condition_id":22411,"option_index":0})"},
        {22420, 0, "developer/quest-skip", R"({"quest_id":22420})"},
        {22430, 91, "trigger-time-wait-quest", "{}"},
        {66001, 0, "fake-work-start", R"({"condition_id":66011,"bot_id":13001,"user_object_id":22902})"},
        {66001, 46, "fake-work-trigger", R"({"user_object_id":22902})"},
        {66002, 0, "resource-give", R"({"condition_id":66021})"},
    };
    for (auto& step : steps) {
        // Opened is never emptied, so a row may also name a quest that was finished long before,
        // as the later row for quest 1 does.
        EXPECT_TRUE(opened.contains(step.quest)) << step.quest << " isn't open for " << step.command;
        // The server's clock is put forward instead of waiting, so a wait of 91 seconds costs the
        // test no time.
        server.Behave([&](LocalServer::Conduct& conduct) { conduct.clockAhead += step.wait; });
        call(step.command, step.params);
        // Claiming one reward can complete or open further quests, and call adds the ready ones
        // here, so the loop runs until nothing is left.
        while (!ready.empty()) {
            const int id = ready.back();
            // Taken off before the call, which may append to the list; a later pop could remove a
            // new id instead.
            ready.pop_back();
            // An id can be listed twice if two answers report it as completed, and the second
            // claim would be refused.
            if (!done.contains(id)) call("quest-get-rewards", R"({"quest_id":)" + std::to_string(id) + "}");
        }
    }
    // These are skipped and claimed in the order in which they open, so a quest must have been
    // announced by the time its turn comes.
    for (int id : {79001, 79018, 79002, 79003, 79013, 79004, 79005, 79006, 79007, 79016, 79008}) {  // all that grows
        EXPECT_TRUE(opened.contains(id)) << id;
        // The skip has to come first, since it completes the quest whose reward the second command
        // claims. Here ready isn't worked off, so the claim is sent directly.
        for (const char* command : {"developer/quest-skip", "quest-get-rewards"})
            call(command, R"({"quest_id":)" + std::to_string(id) + "}");
    }
    constexpr int lastLevel = 6;  // later quests are played by the tests of their features
    for (auto& quest : List(world.library, "quests"))
        if (Text(quest, "type") == "quest" && Int(quest, "level") <= lastLevel)
            EXPECT_TRUE(done.contains(Int(quest, "id"))) << Int(quest, "id");
}
