/*
 * Plays quest sets, phased sets, wave campaigns and paid chains against a Game whose clock the
 * test moves by hand. Commands go through Does, which reads success from the game's log: a logged
 * line counts as a refusal. Give and Wait bring the player to the wanted point, and the tests then
 * check which commands are accepted there and how the stock of coins changes. Rewards left untaken
 * at the end of a campaign or chain are followed into the inbox letters.
 */
#include <gtest/gtest.h>
#include "engine/records/Record.h"
#include "server/Game.h"

namespace {
// All but hour are ids in the content world; hour is in seconds, like the game's clock.
constexpr int coins = 1, gems = 2, stars = 3, kites = 43301, office = 43901, club = 43902, campaign = 43001,
              hour = 3600;

// A rich player, whose clock the test moves.
struct QuestCampaignsTest : testing::Test {
    const World world = LoadWorld("content/world");
    Game game{world, ""};
    // Holds the last line the game logged, and is empty while nothing was refused since Does last
    // cleared it.
    std::string refusal;

    // The clock is set before Login so that whatever starts at login counts from 1000.
    void SetUp() override {
        game.log = [this](const std::string& line) { refusal = line; };
        game.now = 1000;
        game.Login({});
        for (int resource : {gems, 20, 23, 24, 30, 31}) Give(resource, 500);
    }
    // The amount is applied inside Change, as the other direct changes of the game here are.
    void Give(int resource, int amount) {
        game.Change([&] { game.Apply("test", resource, amount); });
    }
    // Moving the clock alone changes nothing in the state; Auth afterwards lets the game catch up
    // with the time that has passed.
    void Wait(int seconds) {
        game.now += seconds;
        game.Auth();
    }
    // Takes the parameters without their braces, so "condition_id":43102 is sent as
    // {"condition_id":43102}. The old refusal has to be cleared first, or an earlier one would
    // make this command look refused too.
    bool Does(const std::string& command, const std::string& params) {
        refusal.clear();
        game.Run(command, FromJson<Value>("{" + params + "}"));
        return refusal.empty();
    }
    // Accepts all waiting letters at once. An empty inbox counts as failure, so a true result also
    // proves that a letter had come.
    bool AcceptsTheLetters() {
        Value::List ids;
        for (auto& [id, letter] : Map(game.state, "inbox_resources")) ids.push_back(std::stoi(id));
        return !ids.empty() && Does("inbox-resource-accept", R"("inbox_resource_ids":)" + Value(ids).ToJson());
    }
    // What is passed as more must begin with its own comma, because it is put right behind the
    // set's id.
    bool OnSet(const std::string& command, int set, const std::string& more = "") {
        return Does(command, "\"user_object_id\":" + std::to_string(set) + more);
    }
    bool Takes(int quest) { return Does("quest-get-rewards", "\"quest_id\":" + std::to_string(quest)); }
    bool Buys(const std::string& product) { return Does("sample-store/purchase", R"("store_id":")" + product + "\""); }
    // The kind becomes part of the command's name, so "premium-reward" asks
    // take-milestone-premium-reward. The index counts from 0.
    bool TakesMilestone(const std::string& kind, int index) {
        return Does("quest-wave-set/take-milestone-" + kind,
                    R"("quest_wave_set_id":43001,"milestone_index":)" + std::to_string(index));
    }
    // An object keeps the state of its feature under a key named after its own type, so the type
    // is looked up first and then used as the key.
    const Value& StateOf(int set) const {
        return game.Look("objects", set)->At(Text(*game.Look("objects", set), "type"));
    }
    void DoQuests(int set) {
        // Walks over a copy of the ids, since the commands in the loop change the state they are
        // read from.
        for (auto& quest : Value::List(List(StateOf(set), "quest_ids"))) {
            // The quest's id is sent as the condition's id, which suits quests whose condition
            // bears the same number.
            const std::string condition = "\"condition_id\":" + std::to_string(Int(quest));
            if (!Does("resource-give", condition)) Does("quest-skip-condition", condition);
            // Whatever neither giving nor skipping has finished is moved on by reporting 100
            // gained resources.
            if (Text(*game.Look("quests", Int(quest)), "state") == "active")
                game.Change([&] { game.Happened("resource_get", {}, 0, 100); });
            EXPECT_TRUE(Takes(Int(quest))) << refusal;
        }
    }
};
}  // namespace

TEST_F(QuestCampaignsTest, ASetPaysItsBonusOnceAndComesBackWithOtherQuests) {
    ASSERT_TRUE(OnSet("quest-set/start", office));
    const std::string first = StateOf(office).At("quest_ids").ToJson();
    // While the round runs and its quests are undone, none of these may pass, nor may the command
    // that starts the other kind of set.
    for (auto* early :
         {"quest-set/start", "quest-set/get-bonus", "quest-set/finish", "quest-set/skip", "phase-quest-set/start"})
        EXPECT_FALSE(OnSet(early, office)) << early;
    DoQuests(office);
    Wait(2 * hour + 1);  // the bonus waits for who has done all in time
    // Read after the quests have paid, so that the difference of 120 is the bonus alone.
    const int before = game.Amount(coins);
    EXPECT_TRUE(OnSet("quest-set/get-bonus", office));
    for (auto* resting : {"quest-set/get-bonus", "quest-set/finish", "quest-set/start"})
        EXPECT_FALSE(OnSet(resting, office)) << resting;
    EXPECT_EQ(game.Amount(coins), before + 120);
    // The rest is over after 1801 seconds, and the set can start anew.
    Wait(hour / 2 + 1);
    ASSERT_TRUE(OnSet("quest-set/start", office));
    EXPECT_NE(StateOf(office).At("quest_ids").ToJson(), first);
}

TEST_F(QuestCampaignsTest, QuestsOfARoundThatIsOverCountNoFurther) {
    ASSERT_TRUE(OnSet("quest-set/start", office));
    Wait(2 * hour + 1);
    // Reported after the round's end, so it must not help quest 43104, which stays unclaimable
    // below.
    game.Change([&] { game.Happened("order_complete"); });
    EXPECT_FALSE(Does("resource-give", R"("condition_id":43102)"));
    EXPECT_FALSE(Does("quest-skip-condition", R"("condition_id":43101)"));
    EXPECT_FALSE(Takes(43104));
    // Finishing is refused as long as a completed quest of the round has an unclaimed reward. Once
    // 43103 is claimed, the same command passes.
    EXPECT_FALSE(OnSet("quest-set/finish", office)) << "the firewood's reward would be lost";
    EXPECT_TRUE(Takes(43103));
    EXPECT_TRUE(OnSet("quest-set/finish", office));
    EXPECT_EQ(Text(StateOf(office), "status"), "recharged");
}

TEST_F(QuestCampaignsTest, ThreeRoundsReachEveryMilestoneAndEndTheSet) {
    for (int round = 0; round < 3; ++round) {
        // Round 0 asks for milestone 0, round 1 for milestone 1 and round 2 for milestone 2.
        const std::string milestone = ",\"index\":" + std::to_string(round);
        ASSERT_TRUE(OnSet("phase-quest-set/start", club));
        EXPECT_FALSE(OnSet("phase-quest-set/get-reward", club, milestone));
        DoQuests(club);
        // The quests are done, but the milestone's reward must be taken before the round can be
        // finished.
        EXPECT_FALSE(OnSet("phase-quest-set/finish", club));
        EXPECT_TRUE(OnSet("phase-quest-set/get-reward", club, milestone));
        EXPECT_FALSE(OnSet("phase-quest-set/get-reward", club, milestone));
        EXPECT_TRUE(OnSet("phase-quest-set/finish", club));
        // Skipping the rest works after rounds 0 and 1; after round 2 no further round follows, so
        // it is refused.
        EXPECT_EQ(OnSet("phase-quest-set/skip", club), round < 2);
    }
    EXPECT_EQ(Text(StateOf(club), "status"), "end_generations");
}

TEST_F(QuestCampaignsTest, WavesOpenWhileNobodyLooksAndTheEndPaysWhatWasLeft) {
    EXPECT_FALSE(Buys("larkfield.pass.boats"));
    Give(stars, 520);
    // Belongs to a later wave, so it isn't there yet when the campaign opens.
    EXPECT_FALSE(game.Look("quests", 43404));
    Wait(15 * hour);
    // The first wave gives way after 8 hours and the second after 16, so at 15 hours the second is
    // running with one hour left.
    EXPECT_EQ(Int(*game.Look("quest_wave_sets", campaign), "wave_index"), 2);
    EXPECT_EQ(game.Left(*game.Look("quest_wave_sets", campaign), "wave_time_left"), hour);
    Give(kites, 20);
    EXPECT_TRUE(TakesMilestone("reward", 0));
    // Index 0 was just taken, 2 isn't reached with 20 kites, and -1 is out of range.
    for (int index : {0, 2, -1}) EXPECT_FALSE(TakesMilestone("reward", index)) << index;
    EXPECT_FALSE(TakesMilestone("premium-reward", 0));
    EXPECT_FALSE(Does("quest-wave-set/take-final-reward", R"("quest_wave_set_id":43001)"));
    EXPECT_TRUE(Buys("larkfield.pass.boats"));
    EXPECT_FALSE(Buys("larkfield.pass.boats"));
    const int before = game.Amount(coins);
    Wait(7 * 24 * hour);
    // The end itself pays nothing into the stock; the 300 coins come with the letter once it is
    // accepted.
    EXPECT_EQ(game.Amount(coins), before);
    EXPECT_TRUE(AcceptsTheLetters());
    EXPECT_EQ(game.Amount(coins), before + 300);
    EXPECT_EQ(game.Amount(kites), 0);
    EXPECT_FALSE(game.Look("quests", 43401));
    // A day later the campaign has begun again at its first wave, and the pass bought for the last
    // one no longer counts.
    Wait(24 * hour);
    EXPECT_EQ(Int(*game.Look("quest_wave_sets", campaign), "wave_index"), 1);
    EXPECT_EQ(Int(*game.Look("quest_wave_sets", campaign), "premium_pass"), 0);
}

TEST_F(QuestCampaignsTest, ATimerMayBeLateWhenAnotherCommandWasFirst) {
    constexpr auto set = R"("quest_wave_set_id":43001)";
    Give(stars, 520);
    // Auth inside Wait has already opened the second wave, so the client's timer comes 3 seconds
    // late and must still be accepted without moving the wave on again.
    Wait(8 * hour + 3);
    EXPECT_TRUE(Does("quest-wave-set/wave-trigger", set));
    EXPECT_EQ(Int(*game.Look("quest_wave_sets", campaign), "wave_index"), 2);
    Wait(hour);
    // Now 3603 seconds late, which is too much to pass as a slow timer.
    EXPECT_FALSE(Does("quest-wave-set/wave-trigger", set));
    EXPECT_FALSE(Does("quest-wave-set/trigger", set));
    Wait(7 * 24 * hour);
    EXPECT_TRUE(Does("quest-wave-set/trigger", set));
    Wait(hour);
    EXPECT_FALSE(Does("quest-wave-set/trigger", set));
}

TEST_F(QuestCampaignsTest, ALetterFindsThePlayerWhenAnotherCommandWasFirst) {
    Give(stars, 520);
    Give(kites, 20);
    // Moves the clock without Auth, unlike Wait, so that saving the progress is the first command
    // to meet the ended campaign.
    game.now += 7 * 24 * hour;
    // Empties the queue, so that what is taken after the command was caused by it.
    game.TakePushes();
    EXPECT_TRUE(Does("user/save-progress", ""));
    const std::vector<Value> pushes = game.TakePushes();
    const auto letter =
        std::ranges::find(pushes, "inbox-resource-sent", [](auto& push) { return Text(push, "command"); });
    // Stops the test here if no letter was pushed, because the end iterator must not be
    // dereferenced below.
    ASSERT_NE(letter, pushes.end());
    EXPECT_EQ(letter->At("data").At("inbox_resources").As<Value::Map>()->size(), 1u);
    EXPECT_NE(pushes.back().At("data").Find("quest_wave_sets"), nullptr) << "its answer is read by nobody";
}

TEST_F(QuestCampaignsTest, AChainPaysOnlyWhoHasBoughtIt) {
    Give(stars, 800);
    // Moves the chain's first quest on before the purchase, so that buying is all that lies
    // between the refused claim and the accepted one.
    game.Change([&] { game.Happened("resource_get", "resource_id", coins, 100); });
    EXPECT_FALSE(Takes(43601));
    EXPECT_TRUE(Buys("larkfield.chain.baker"));
    EXPECT_FALSE(Buys("larkfield.chain.baker"));
    EXPECT_TRUE(Takes(43601));
    const int before = game.Amount(coins);
    Wait(3 * 24 * hour);
    EXPECT_EQ(game.Amount(coins), before);
    EXPECT_TRUE(AcceptsTheLetters());
    // The first quest was claimed before the wait, so these 500 coins are for what was left in the
    // chain.
    EXPECT_EQ(game.Amount(coins), before + 500) << "the wheat's reward wasn't taken";
    EXPECT_FALSE(game.Look("quests", 43602));
}

TEST(TimedQuest, OnceItsTimeIsOverItStaysAway) {
    // The end at 2000 lies between the two times the test uses, 1000 and 2001.
    const World world = LoadWorld("content/world", 0, FromJson<Value>(R"({"library": {"quests": [
        {"id": 66002, "parent_id": 0, "location_id": 0, "end_time": 2000}]}})"));
    Game game{world, ""};
    game.now = 1000;
    game.Login({});
    game.Auth();
    ASSERT_TRUE(game.Look("quests", 66002));
    game.now = 2001;
    game.Run("trigger-quest", FromJson<Value>(R"({"id": 66002})"));
    // A second Auth gives the quest a chance to open again, which it must not take.
    game.Auth();
    EXPECT_FALSE(game.Look("quests", 66002));
}
