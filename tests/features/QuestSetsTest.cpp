/*
 * Feeds quest sets, wave sets and chain offers with replies written by hand and checks what they
 * then allow: a bonus, a finish, a reward. OfficeSays(), QuestSays() and WavesSay() wrap a few
 * fields in the JSON that the server would send, and hub->Reply() passes it to the handlers, which
 * update their models. The order of replies matters, since several tests depend on a quest or a
 * set changing after it was first named.
 */
#include <gtest/gtest.h>
#include "engine/records/Record.h"
#include "features/quests/QuestsHandler.h"
#include "features/quests/chainoffers/QuestChainOfferHandler.h"
#include "features/quests/chainoffers/QuestChainOfferModel.h"
#include "features/quests/sets/PhaseQuestSetObjectModel.h"
#include "features/quests/wavesets/QuestWaveSetHandler.h"
#include "features/quests/wavesets/QuestWaveSetModel.h"
#include "features/quests/wavesets/QuestWaveSetQuestModel.h"
#include "net/Command.h"
#include "tests/world/HubTest.h"

namespace {
// rosettes and campaign share a number because resources and offers have separate ids.
constexpr int kites = 43301, rosettes = 43001, campaign = 43001, office = 43901, club = 43902;

struct SetsHub : PlayerHub {
    using PlayerHub::PlayerHub;
    IQuestsHandler* questsHandler() const override { return quests; }
    QuestWaveSetHandler* questWaveSetHandler() const override { return waves; }
    QuestChainOfferHandler* questChainOfferHandler() const override { return chains; }
    Ref<IQuestSetController> CreateQuestSetController() override { return New<QuestSetController>(); }

    // Members are built in this order, so a handler that asked the hub for a later one during its
    // own construction would find it not yet made.
    const Ref<QuestsHandler> quests = New<QuestsHandler>(this);
    const Ref<QuestWaveSetHandler> waves = New<QuestWaveSetHandler>(this);
    const Ref<QuestChainOfferHandler> chains = New<QuestChainOfferHandler>(this);
};

struct QuestSetsTest : HubTest<SetsHub> {
    // Done once the hub is complete, so that the objects can reach its handlers and
    // CreateQuestSetController().
    void SetUp() override { hub->locations->Init(hub->state); }
    // Takes the fields inside "quest_set", without their braces.
    void OfficeSays(const std::string& state) {
        hub->Reply(
            R"({"objects": {"43901": {"type": "quest_set", "id": 43901, "object_id": 43001, "location_id": 3, "quest_set": {)" +
            state + "}}}}");
    }
    void QuestSays(int id, const std::string& state) {
        const std::string key = std::to_string(id);
        hub->Reply(R"({"quests": {")" + key + R"(": {"id": )" + key + R"(, "is_new": 1, "state": ")" + state +
                   R"(", "conditions": {}}}})");
    }
    // The fields follow a comma, so at least one must be given. The model returned is updated by
    // later replies too, which is why a test can go on using it.
    QuestWaveSetModel& WavesSay(const std::string& state) {
        hub->Reply(R"({"quest_wave_sets": {"43001": {"id": 43001, "time_left": 500, "wave_index": 1, )" + state +
                   "}}}");
        return *hub->waves->GetQuestWaveSetInstance(campaign);
    }
};
}  // namespace

TEST_F(QuestSetsTest, OnlyOtherQuestsAreBuiltAnew) {
    auto& set = object<QuestSetObjectModel>(office);
    set.Start();
    ASSERT_EQ(set.quests().size(), 4u);
    EXPECT_EQ(set.quests().front()->instanceId(), 43102) << "the easiest";
    // The same four quests in another order, so nothing has to be built again.
    OfficeSays(R"("status": "active", "time_left": 9, "quest_ids": [43104, 43103, 43102, 43101])");
    EXPECT_TRUE(set.isQuestsReady());
    // An unknown status must not upset the reply. The changed list of quests makes the set unready
    // until InitQuests().
    OfficeSays(R"("status": "unheard of", "time_left": 9, "quest_ids": [43103, 43105])");
    EXPECT_FALSE(set.isQuestsReady());
    set.InitQuests();
    EXPECT_EQ(set.questsAmount(), 2);
    EXPECT_FALSE(set.canGetBonus());
    QuestSays(43103, "archived");
    EXPECT_TRUE(set.canGetBonus()) << "a quest that the player hasn't got holds nothing up";
}

TEST_F(QuestSetsTest, ASetWhoseTimeIsUpCanBeFinishedAlsoAfterAReplyNamedAnExpiredQuest) {
    auto& set = object<QuestSetObjectModel>(office);
    set.Start();
    OfficeSays(R"("status": "finished", "quest_ids": [43101, 43103])");
    set.InitQuests();
    EXPECT_TRUE(hub->quests->GetQuestModel(43101)->isExpired());
    EXPECT_FALSE(set.canFinish()) << "the firewood's reward waits";
    // A late reply calls the expired quest active again; since the set's time is up, it must not
    // hold up the finish.
    QuestSays(43101, "active");
    QuestSays(43103, "archived");
    EXPECT_TRUE(set.canFinish());
}

TEST_F(QuestSetsTest, OnlyMilestonesThatAreReachedHoldUpARound) {
    auto& set = object<PhaseQuestSetObjectModel>(club);
    EXPECT_TRUE(set.IsAllMilestoneRewardCollected());
    hub->resources->UpdateResourceArray(std::vector{Cost{rosettes, 50}});
    // Fifty rosettes reach the second milestone, index 1, so having been given index 0 alone isn't
    // enough. In the next case the order of the two doesn't matter.
    set.issuedRewards = {0};
    EXPECT_FALSE(set.IsAllMilestoneRewardCollected());
    set.issuedRewards = {1, 0};
    EXPECT_TRUE(set.IsAllMilestoneRewardCollected());
}

TEST_F(QuestSetsTest, APremiumRewardWaitsOnlyForWhoHasThePass) {
    // The ordinary reward of milestone 0 is taken, and index 99 belongs to no milestone and must
    // be passed over. What remains is the premium reward, which counts as waiting once the pass is
    // there.
    const std::string earned =
        R"("point_count": 10, "achieved_milestones": [{"index": 0, "taken_reward": 1}, {"index": 99}])";
    QuestWaveSetModel& set = WavesSay(earned);
    EXPECT_FALSE(set.HasMilestoneReward);
    EXPECT_EQ(set.NextMilestoneIndex, 1);
    EXPECT_EQ(set.GetAvailablePremiumRewards().size(), 1u);
    EXPECT_TRUE(WavesSay(earned + R"(, "premium_pass": 1)").HasMilestoneReward);
    // A reply without time_left ends the set and stops its timer.
    hub->Reply(R"({"quest_wave_sets": {"43001": {"id": 43001}}})");
    EXPECT_TRUE(hub->waves->IsEnded(43301));
    EXPECT_FALSE(set.Timer()->running());
    EXPECT_FALSE(WavesSay(R"("point_count": 0)").HasMilestoneReward) << "a set that begins again has nothing to take";
}

TEST_F(QuestSetsTest, PointsThatArriveAfterTheWindowHasClosedAreCredited) {
    WavesSay(R"("point_count": 0)");
    QuestSays(43401, "completed");
    // The answer is handed straight to the command, with no window to collect the points. They
    // stand in it twice, as a cost and as point_count, but must be counted once: 10, not 20.
    As<QuestWaveSetQuestModel>(hub->quests->GetQuestModel(43401))->GetRewardCommand()->HandleResponse(R"({
        "applied_costs": {"quest_rewards": [{"resource_id": 43301, "delta": 10}]},
        "quest_wave_sets": {"43001": {"id": 43001, "time_left": 500, "wave_index": 1, "point_count": 10}}})");
    EXPECT_EQ(hub->resources->GetResource(kites)->amount(), 10);
}

TEST_F(QuestSetsTest, AChainTellsOfAQuestThatGetsDoneBeforeItWasSeen) {
    // No offer with id 7 is known, so one is counted.
    hub->Reply(R"({"quest_chain_offers": {"43001": {"time_left": 500}, "7": {"time_left": 500}}})");
    ASSERT_EQ(hub->chains->QuestChainOffersCount(), 1);
    QuestSays(43601, "active");
    EXPECT_TRUE(hub->chains->HasNewQuest());
    int redraws = 0;
    // Counts how often a view of the quest would be told to redraw. Completion must signal once,
    // although nobody has looked at the quest.
    hub->chains->GetQuestChainOfferInstance(campaign)->Quests[0]->OnQuestStateChangeSignal.Add(hub.get(),
                                                                                               [&] { ++redraws; });
    QuestSays(43601, "completed");
    EXPECT_EQ(redraws, 1);
    EXPECT_EQ(hub->chains->GetAvailableRewardsCount(), 1);
    // Without time_left the offer is over, but the reward already earned can still be taken.
    hub->Reply(R"({"quest_chain_offers": {"43001": {"is_payed": 1}}})");
    EXPECT_FALSE(hub->chains->HasActiveQuestChainOffers());
    EXPECT_EQ(hub->chains->GetAvailableRewardsCount(), 1) << "a reward outlasts its offer's time";
}
