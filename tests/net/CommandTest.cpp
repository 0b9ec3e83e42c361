/*
 * Hands reply texts straight to commands and record parsers, with no connection in between, and
 * checks what they make of them. Hub is the current user data and BuildCommand overrides the
 * update hooks; both add words to Hub::log, so one string shows which steps ran and in which
 * order. Errors are gathered apart through logHook. The ServerRecords tests parse JSON directly
 * and cover the shapes in which a field may come.
 */
#include <gtest/gtest.h>
#include "app/base/IUserData.h"
#include "engine/core/Time.h"
#include "engine/records/Record.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "net/AppliedCostData.h"
#include "net/Command.h"
#include "net/CommandTypes.h"
#include "net/ServerResponse.h"

namespace {
class Hub : public Object, public IUserData {
public:
    Hub() {
        resources->changeResourcesSignal.Add(this, [this] { log += "now "; });
    }
    ResourcesHandler* resourcesHandler() const override { return resources; }
    void UpdateResourceCosts(const Costs& costs) override {
        for (auto& [reason, list] : costs) log += reason + Sum(list);
    }
    void ProcessDropWindowLoot(const std::vector<Cost>& costs, const std::string&) override {
        log += "window" + Sum(costs);
    }
    void ProcessDropLocationLoot(const Costs& costs, const std::string& position, bool, std::optional<Vec2>) override {
        log += "drop " + std::to_string(costs.size()) + " at " + position + " ";
    }
    // Costs of -2 and 3 in one list become ":-2:3 ", which tells them from the same costs passed
    // in two lists.
    static std::string Sum(const std::vector<Cost>& costs) {
        std::string text;
        for (const Cost& cost : costs) text += ":" + std::to_string(cost.delta);
        return text + " ";
    }
    std::string log;
    const Ref<ResourcesHandler> resources = New<ResourcesHandler>(this);
};

class BuildCommand : public BaseCommand {
public:
    BuildCommand() : BaseCommand(CommonCommandTypes::OBJECT_BUILD) { payload["x"] = 4; }
    bool undone = false;

protected:
    // Adds to what the constructor put into payload; the JSON expected in WhatIsSentAndMeasured
    // has x first and flipped after it.
    void GetParams() override { payload["flipped"] = "1"; }
    void ProcessErrorResponse() override { undone = true; }
    void OnUpdateObjects(const UserObjects& objects) override {
        // A null entry differs from a missing one: Find then gives a pointer, and the null behind
        // it tells that the object is gone.
        if (auto* gone = objects.Find(12); gone && !*gone) Note("gone");
        Note("objects");
    }
    void OnUpdateAppearance(const Records<RawAppearancesLocationData>&) override { Note("appearances"); }
    void OnUpdateCharacters(const Records<RawCharacterLocationData>&) override { Note("characters"); }
    void OnUpdateQuests(const Records<RawUserQuestData>&) override { Note("quests"); }
    // Throws so that a case can show what a failing hook does to those after it.
    void OnUpdateOrders(const Records<RawUserOrder>& orders) override {
        if (!orders.empty()) throw std::runtime_error("orders");
    }
    void OnUpdateDailyBonuses(RawDailyBonusUserData*, AppliedCostData*) override { Note("bonus"); }
    void OnUpdateLocalRatings(const Records<RawUserLocalRatingData>&) override { Note("ratings"); }
    void OnUpdatePurchaseChain(const Records<RawUserPurchaseChainData>&, AppliedCostData*) override { Note("chain"); }
    void OnHandleComplete() override { Note("done"); }

private:
    // The cast isn't checked, so BuildCommand needs a Hub as its user data, as SetUp provides.
    void Note(const std::string& what) { static_cast<Hub*>(userData)->log += what + " "; }
};

struct CommandTest : testing::Test {
    const int alive = Object::ReportAlive();  // what tests before this one keep
    Ref<Hub> hub = New<Hub>();
    std::string errors;
    void SetUp() override {
        IUserData::current = hub;
        logHook = [this](LogKind, const std::string& text) {
            if (text.find("#fa5b50") != std::string::npos) errors += text;
        };
    }
    void TearDown() override {
        IUserData::current = nullptr;
        logHook = nullptr;
        hub = nullptr;
        EXPECT_EQ(Object::ReportAlive(), alive);
    }
};

// The order is the command's own and not that of the JSON, where quests stand before characters.
// In the first case the plan costs come in separate lists, payment before gain, and
// level_up_energy_renew leaves no word in the log. In the second, orders throws, which skips
// bonus, ratings and chain but not done. The last two have no applied_costs, so only done is
// logged.
TEST_F(CommandTest, AReplyIsAppliedInItsOrder) {
    struct Case {
        const char* reply;
        const char* log;
        bool error;
    };
    for (
        const Case& c : std::vector<Case>{
            {R"({"objects": {"12": null}, "quests": {"1": {}}, "episodes": {"1": {}}, "characters": {"1": {}}, "appearances": {"1": {}}, "user": {"id": 1}, "resources": {"1": {"id": 1, "amount": 7, "capacity": 9}},
                 "applied_costs": {"event_milestone_rewards": [{"resource_id": 1, "delta": 5}], "plan": [{"resource_id": 1, "delta": -2}, {"resource_id": 2, "delta": 3}], "level_up_energy_renew": [{"resource_id": 4, "delta": 8}]}})",
             "now window:5 now plan:-2 plan:3 gone objects appearances characters quests bonus ratings chain done ",
             false},
            {R"({"applied_costs": {}, "orders": {"1": {}}, "special_offers": {"1": {}}})",
             "objects appearances characters quests done ", true},
            {R"({"objects": {"12": null}})", "done ", true},
            {"null", "done ", true}}) {
        hub->log.clear();
        errors.clear();
        New<BuildCommand>()->HandleResponse(c.reply);
        EXPECT_EQ(hub->log, c.log) << c.reply;
        EXPECT_EQ(!errors.empty(), c.error) << errors;
    }
    // errors is cleared at the start of a case, so it still holds the text of the last one, the
    // null reply.
    EXPECT_NE(errors.find("[command] empty response. Command: object/build token "), std::string::npos);
    hub->log.clear();
    New<DropLootCommand>("x")->HandleResponse(
        R"({"applied_costs": {"a": [{"resource_id": 1, "delta": -2}, {"resource_id": 2, "delta": 3}]}})");
    // The 1 counts reasons, not costs: the gain is dropped first, then the payment of -2 is
    // booked.
    EXPECT_EQ(hub->log, "drop 1 at world-center a:-2 ");
    // A field of the wrong shape and broken JSON leave HandleResponse as an exception, unlike the
    // cases above, which end in a log line.
    EXPECT_THROW(New<BuildCommand>()->HandleResponse(R"({"applied_costs": {}, "areas": 5})"), DataError);
    EXPECT_THROW(New<BuildCommand>()->HandleResponse("{"), DataError);
}

TEST_F(CommandTest, WhatIsSentAndMeasured) {
    auto command = New<BuildCommand>();
    EXPECT_EQ(command->token.size(), 25u);
    EXPECT_EQ(command->ToJson(),
              R"({"cmd":"object/build","token":")" + command->token + R"(","params":{"x":4,"flipped":"1"}})");
    EXPECT_TRUE(New<AbstractCommand>("auth")->ToJson().ends_with(R"(","params":{}})"));
    Time::SetUtc(1'000'000'000'999);
    command->SaveCommandSentTime();
    // Times are in milliseconds. After exactly 6000 the command isn't too long yet; after 6001 it
    // is, and the seconds are given as 7, not cut down to 6.
    Time::SetUtc(1'000'000'006'999);
    EXPECT_FALSE(command->IsTooLong());
    Time::SetUtc(1'000'000'007'000);
    EXPECT_TRUE(command->IsTooLong());
    EXPECT_EQ(command->GetSlowResponseParams().at("seconds"), "7");
    command->HandleError({"logic", "not enough coins"});
    EXPECT_TRUE(command->undone);
    EXPECT_NE(errors.find("[command] command error. Command: object/build token " + command->token +
                          " Socket command error. Type: logic. Message: not enough coins"),
              std::string::npos);
}

TEST(ServerRecords, TheKindOfAnObjectDecidesItsRecord) {
    // Parses one entry as object 12 and returns the class name of its record. GCC and Clang put
    // the length before the name, as in 21RawFarmUserObjectData, and + 2 skips those digits.
    auto kind = [](const char* entry) -> std::string {
        try {
            auto data = FromJson<ILocationData>(std::string(R"({"objects": {"12": )") + entry + "}}");
            const auto* record = data.objects.at(12).get();
            return record ? typeid(*record).name() + 2 : "none";
        } catch (const DataError& error) {
            return error.what();
        }
    };
    // A known type decides, and plot gives a crop record. If the type is absent, null or a number,
    // the key present decides, and crop wins over farm even when it is null. What matches nothing
    // becomes a plain RawUserObjectData.
    for (auto [entry, record] : std::initializer_list<std::pair<const char*, const char*>>{
             {R"({"type": "farm", "id": 12, "farm": {"plan_id": 4}})", "RawFarmUserObjectData"},
             {R"({"id": 12, "note": "a } \" {", "type": "plot"})", "RawCropUserObjectData"},
             {R"({"farm": {}, "crop": null})", "RawCropUserObjectData"},
             {R"({"type": null, "market_sale": {"slots": [{"index": 1}]}})", "RawMarketSaleUserObjectData"},
             {R"({"type": "area_unlock"})", "RawUserObjectData"},
             {R"({"fake_work": {}})", "RawFakeWorkUserObjectData"},
             {R"({"id": 12})", "RawUserObjectData"},
             {"null", "none"},
             {R"({"type": "decoration"})", "RawUserObjectData"},
             {R"({"type": 5, "farm": {}})", "RawFarmUserObjectData"},
             {"5", "Object data parse error at objects.12"}})
        EXPECT_NE(kind(entry).find(record), std::string::npos) << entry << ": " << kind(entry);
    // These shapes read as no objects, yet areas behind them must still arrive, so the parser has
    // to skip the odd value to its very end.
    for (const std::string odd : {"[]", "null", "false", "5", "\"a\"", R"([{"id": 1}, [2]])"}) {
        auto data = FromJson<ILocationData>(R"({"objects" : )" + odd + R"(, "areas": {"1": {}}})");
        EXPECT_TRUE(data.objects.empty()) << odd;
        EXPECT_EQ(data.areas.size(), 1u) << odd;
    }
    EXPECT_THROW(FromJson<ILocationData>(R"({"objects": {"a": {}}})"), DataError);
    auto data = FromJson<ILocationData>(
        R"({"objects": {"3": {"type": "factory", "x": 5, "factory": {"plan_id": 7, "characters": [1, 2]}}}})");
    auto& factory = dynamic_cast<RawFactoryUserObjectData&>(*data.objects.at(3));
    EXPECT_EQ(factory.factory->characters.size() + *factory.factory->plan_id, 9u);
    EXPECT_EQ(factory.x, 5.f);
}

TEST(ServerRecords, QuestConditionsComeAsMapOrList) {
    // Writes each condition as its id with a plus if completed, else a minus. A map takes the ids
    // from its keys; a list takes them from its entries, keeps their order and may not name one
    // twice.
    auto ids = [](const std::string& conditions) {
        std::string text;
        for (auto& [id, condition] :
             FromJson<RawUserQuestData>(R"({"id": 3, "conditions" : )" + conditions + R"(, "state": "active"})")
                 .conditions)
            text += std::to_string(id) + (condition->completed ? "+" : "-");
        return text;
    };
    EXPECT_EQ(ids(R"({"5": {"completed": true}, "7": {}})"), "5+7-");
    EXPECT_EQ(ids(R"([{"id": 7}, {"id": 5, "completed": true}])"), "7-5+");
    for (const char* nothing : {"null", "[]", "{}", "5", "\"a\""}) EXPECT_EQ(ids(nothing), "");
    EXPECT_THROW(ids(R"([{"id": 5}, {"id": 5}])"), DataError);
    EXPECT_EQ(FromJson<RawUserQuestData>(R"({"conditions": [{"id": 1}], "state": "active", "is_new": 1})").is_new, 1);
}
}  // namespace
