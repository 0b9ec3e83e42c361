/*
 * Checks through a running LocalServer how quests follow from what the player does, and what the
 * answers say of them. Each test adds its own plans, quests and conditions to the loaded world
 * before the server is built from it, then logs in and sends commands as a client would. Progress
 * is read from the answers or from a new login, which shows what the server has kept.
 */
#include <gtest/gtest.h>
#include "engine/records/Record.h"
#include "server/Json.h"
#include "server/LocalServer.h"
#include "tests/server/Caller.h"

namespace {
// Copies the table's list, adds the parsed record and puts the list back, so records already there
// stay in place and in order. No check is made for an id used twice.
void AppendRecord(World& world, const char* table, const char* record) {
    Value::List records = List(world.library, table);
    records.push_back(FromJson<Value>(record));
    world.library[table] = std::move(records);
}
}  // namespace

// Each mention turns the plan round for the player's game, so one too many is as bad as none.
TEST(QuestEffects, AnActionPlanIsNamedWhenItsQuestBeginsAndWhenItIsDone) {
    World world = LoadWorld("content/world");
    // The plan, the quest and its condition share the number 66401 but stand in different tables;
    // plan_id in the condition links it to the plan.
    AppendRecord(world, "plans", R"({"id": 66401, "object_id": 202, "quest_action": 1, "cycle": 5})");
    AppendRecord(world, "quests", R"({"id": 66401, "type": "quest", "enabled": 1})");
    AppendRecord(world, "quest_conditions",
                 R"({"id": 66401, "quest_id": 66401, "type": "plan_start", "attributes": {"plan_id": 66401}})");
    LocalServer server(world);
    server.Start();
    Caller caller = Caller::LogIn(server.port());
    // Find gives a pointer, so the checks ask whether the plan is mentioned, whatever is said
    // about it.
    auto names = [](const Value& answer) { return answer.At("data").At("quest_action_plans").Find("66401"); };
    // The quest opens with the login, so the plan is named there and must not be named again when
    // the quest is taken.
    EXPECT_TRUE(names(caller.state));
    EXPECT_FALSE(names(caller.Call("quest-take", R"({"quest_id": 66401})")));
    // Starting the plan fulfils the quest, which is the second mention; claiming the reward and
    // logging in again must add none.
    EXPECT_TRUE(names(caller.Call("farm-plan-start", R"({"user_object_id": 2, "plan_id": 66401})")));
    EXPECT_FALSE(names(caller.Call("quest-get-rewards", R"({"quest_id": 66401})")));
    EXPECT_FALSE(names(Caller::LogIn(server.port()).state));
}

// What waits in a line hasn't begun, and what is taken out of it again was the player's before.
TEST(QuestEffects, OnlyWhatIsMadeCounts) {
    World world = LoadWorld("content/world");
    AppendRecord(world, "quests", R"({"id": 66421, "type": "quest", "enabled": 1, "parent_id": 0})");
    // The capacities of 5 and 50 are far more than one bake brings, so both conditions stay open
    // and their progress can be read.
    AppendRecord(world, "quest_conditions", R"({"id": 66421, "quest_id": 66421, "type": "plan_start", "capacity": 5})");
    AppendRecord(world, "quest_conditions",
                 R"({"id": 66422, "quest_id": 66421, "type": "resource_get", "capacity": 50})");
    LocalServer server(world);
    server.Start();
    Caller caller = Caller::LogIn(server.port());
    const std::string bake = R"({"user_object_id": 14001, "plan_id": 14002})";
    EXPECT_EQ(At(caller.Call("queue-factory/start", bake), "data.quests.66421.conditions.66421.state.progress"), "1");
    // With the first bake under way this one has to wait, and cancelling hands its ingredients
    // back. Counting the wait would make the first progress 2, and counting the return would lift
    // the second above 0.
    caller.Call("queue-factory/enqueue", bake);
    caller.Call("queue-factory/cancel", R"({"user_object_id": 14001, "slot": 1})");
    // Read from a new login, so that the counts are the ones the server keeps.
    const Value quest = Caller::LogIn(server.port()).state;
    EXPECT_EQ(At(quest, "data.quests.66421.conditions.66421.state.progress"), "1");
    EXPECT_EQ(At(quest, "data.quests.66421.conditions.66422.state.progress"), "0");
}

// Somebody may have done already, once and for all, what a quest asks for.
TEST(QuestEffects, WhatWasDoneBeforeIsDone) {
    World world = LoadWorld("content/world");
    AppendRecord(world, "quests", R"({"id": 66431, "type": "quest", "enabled": 1, "parent_id": 0})");
    // Has 66431 as its parent, so it opens when that one's reward is claimed, after the journey
    // and the purchase below.
    AppendRecord(world, "quests", R"({"id": 66432, "type": "quest", "enabled": 1, "parent_id": 66431})");
    // A new player already has level 1, so this quest can be claimed without doing anything for
    // it.
    AppendRecord(world, "quest_conditions", R"({"id": 66431, "quest_id": 66431, "type": "level_get", "level": 1})");
    AppendRecord(world, "quest_conditions",
                 R"({"id": 66432, "quest_id": 66432, "type": "location_change", "attributes": {"location_id": 2}})");
    AppendRecord(world, "quest_conditions",
                 R"({"id": 66433, "quest_id": 66432, "type": "unlock_outfit", "attributes": {"outfit_ids": [47501]}})");
    LocalServer server(world);
    server.Start();
    Caller caller = Caller::LogIn(server.port());
    caller.Call("location-change", R"({"location_id": 2})");
    // Going back means that the player isn't at location 2 when the quest opens; the earlier visit
    // has to count.
    caller.Call("location-change", R"({"location_id": 1})");
    caller.Call("character/unlock-outfit", R"({"character_id": 1, "outfit_id": 47501})");
    const Value answer = caller.Call("quest-get-rewards", R"({"quest_id": 66431})");
    // Both conditions were met before the quest existed for the player, so the answer that opens
    // it must already call it completed.
    EXPECT_EQ(At(answer, "data.quests.66432.state"), "\"completed\"") << answer.ToJson();
}

// A world that has grown may put quests before one that the player did long ago.
TEST(QuestEffects, AQuestOpensOnlyWhenAllBeforeItAreDone) {
    World world = LoadWorld("content/world");
    AppendRecord(world, "plans", R"({"id": 66401, "object_id": 202, "cycle": 5})");
    AppendRecord(world, "quests", R"({"id": 66411, "type": "quest", "enabled": 1, "parent_id": 0})");
    AppendRecord(world, "quests", R"({"id": 66412, "type": "quest", "enabled": 1, "parent_id": 66411})");
    AppendRecord(world, "quests", R"({"id": 66413, "type": "quest", "enabled": 1, "parent_id": 66412})");
    AppendRecord(world, "quest_conditions",
                 R"({"id": 66411, "quest_id": 66411, "type": "plan_start", "attributes": {"plan_id": 66401}})");
    AppendRecord(world, "quest_conditions", R"({"id": 66413, "quest_id": 66413, "type": "plan_start"})");
    // The player has done the middle one of three quests, though the one before it is still
    // undone.
    world.player["completed_quests"] = FromJson<Value>("[66412]");
    LocalServer server(world);
    server.Start();
    Caller caller = Caller::LogIn(server.port());
    EXPECT_EQ(At(caller.state, "data.quests.66411.id"), "66411");
    // Its direct parent 66412 is done, but 66411 before that isn't, so it has to stay closed.
    EXPECT_EQ(At(caller.state, "data.quests.66413.id"), "");
    caller.Call("farm-plan-start", R"({"user_object_id": 2, "plan_id": 66401})");
    const Value answer = caller.Call("quest-get-rewards", R"({"quest_id": 66411})");
    // Claiming 66411 passes over 66412, which was done long ago, and opens 66413 in the same
    // answer.
    EXPECT_EQ(At(answer, "data.quests.66413.id"), "66413");
}
