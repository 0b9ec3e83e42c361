#include <gtest/gtest.h>
#include "engine/records/Record.h"
#include "server/Json.h"
#include "server/LocalServer.h"
#include "tests/server/Caller.h"

namespace {
void AppendRecord(World& world, const char* table, const char* record) {
    Value::List records = List(world.library, table);
    records.push_back(FromJson<Value>(record));
    world.library[table] = std::move(records);
}
}  // namespace

// Each mention turns the plan round for the player's game, so one too many is as bad as none.
TEST(QuestEffects, AnActionPlanIsNamedWhenItsQuestBeginsAndWhenItIsDone) {
    World world = LoadWorld("content/world");
    AppendRecord(world, "plans", R"({"id": 66401, "object_id": 202, "quest_action": 1, "cycle": 5})");
    AppendRecord(world, "quests", R"({"id": 66401, "type": "quest", "enabled": 1})");
    AppendRecord(world, "quest_conditions",
                 R"({"id": 66401, "quest_id": 66401, "type": "plan_start", "attributes": {"plan_id": 66401}})");
    LocalServer server(world);
    server.Start();
    Caller caller = Caller::LogIn(server.port());
    auto names = [](const Value& answer) { return answer.At("data").At("quest_action_plans").Find("66401"); };
    EXPECT_TRUE(names(caller.state));
    EXPECT_FALSE(names(caller.Call("quest-take", R"({"quest_id": 66401})")));
    EXPECT_TRUE(names(caller.Call("farm-plan-start", R"({"user_object_id": 2, "plan_id": 66401})")));
    EXPECT_FALSE(names(caller.Call("quest-get-rewards", R"({"quest_id": 66401})")));
    EXPECT_FALSE(names(Caller::LogIn(server.port()).state));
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
    world.player["completed_quests"] = FromJson<Value>("[66412]");
    LocalServer server(world);
    server.Start();
    Caller caller = Caller::LogIn(server.port());
    EXPECT_EQ(At(caller.state, "data.quests.66411.id"), "66411");
    EXPECT_EQ(At(caller.state, "data.quests.66413.id"), "");
    caller.Call("farm-plan-start", R"({"user_object_id": 2, "plan_id": 66401})");
    const Value answer = caller.Call("quest-get-rewards", R"({"quest_id": 66411})");
    EXPECT_EQ(At(answer, "data.quests.66413.id"), "66413");
}
