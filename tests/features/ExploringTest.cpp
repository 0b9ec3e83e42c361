/*
 * Takes exploring sites, a research centre and stocks through their rounds: start with workers,
 * wait or skip, collect, start again. Client models and server share one hub, so a test can act
 * through a model and then check with Ask what the server would accept. Ask feeds each successful
 * reply back to the hub, which keeps both sides in step. A site has to be emptied before its next
 * start, and many checks depend on the state that the lines before them left behind.
 */
#include <gtest/gtest.h>
#include "data/economy/Resources.h"
#include "data/library/Library.h"
#include "engine/scene/Templates.h"
#include "features/objects/stocks/StockDestroyerObjectModel.h"
#include "features/objects/stocks/StockModel.h"
#include "features/production/exploring/ExploringCommands.h"
#include "features/production/exploring/ExploringKinds.h"
#include "features/production/exploring/ExploringRewardsView.h"
#include "features/production/research/ResearchCenterObjectModel.h"
#include "features/production/research/ResearchHandler.h"
#include "server/Json.h"
#include "tests/data/SmallLibrary.h"
#include "tests/ui/WindowStage.h"
#include "tests/world/HubTest.h"

namespace {
constexpr int coin = 1, energy = 4, wood = 24, mushroom = 46001, amber = 46002, stone = 46003, blueberry = 46004;
constexpr int caveId = 46010, mineId = 46020, campId = 46030, centreId = 46210, woodpileId = 46464, kegId = 46440;
constexpr int greenFingers = 46301, pasties = 46302, muffins = 46304;
const std::vector<int> one{13001}, two{13001, 13002};

// Gives the hub a real research handler, so that whatever asks the hub for one reaches the same
// instance as the tests.
struct ResearchingHub : PlayerHub {
    using PlayerHub::PlayerHub;
    IResearchHandler* researchHandler() const override { return researches; }
    Ref<ResearchHandler> researches = New<ResearchHandler>(this);
};

struct ExploringTest : HubTest<ResearchingHub> {
    void SetUp() override {
        hub->researches->Init(hub->state.researches);
        hub->locations->Init(hub->state);
    }

    // Past the client's own checks. False: the server has refused it.
    bool Ask(const std::string& command, int id, const std::string& more = "") {
        // The extra parameters are pasted in behind the id, so they must begin with a comma.
        const Value reply = hub->caller.Call(command, R"({"user_object_id":)" + std::to_string(id) + more + "}");
        if (reply.Find("error")) return false;
        hub->Reply(reply.At("data").ToJson());
        return true;
    }
    // Gives 0 for a resource that is not among the rewards, so a missing find fails a comparison
    // instead of reading past the end.
    static int Found(const ExploringModel& site, int resource) {
        const auto found = std::ranges::find(site.rewards, resource, &CostData::resourceId);
        return found == site.rewards.end() ? 0 : found->delta;
    }
};

std::vector<int> Ids(const ExploringRewardsView::Rewards& rewards) {
    std::vector<int> ids;
    for (auto& reward : rewards) ids.push_back(reward->resourceId());
    return ids;
}
}  // namespace

TEST_F(ExploringTest, MoreWorkersPayMoreAndMakeChancesCertain) {
    auto& cave = object<ExploringModel>(caveId);
    // The price is 10 for each worker, but with nobody chosen it is still the price for one. Stone
    // moves from chance to certain with the second worker, and with the third it is in both lists
    // at once.
    const struct {
        int workers, price;
        std::vector<int> certain;
        bool stoneByChance;
    } cases[] = {{0, 10, {}, true},
                 {1, 10, {mushroom}, true},
                 {2, 20, {mushroom, stone}, false},
                 {3, 30, {mushroom, stone, 46202}, true}};
    for (auto& each : cases) {
        cave.UpdateByWorkerAmount(each.workers);
        EXPECT_EQ(cave.GetStartCosts()[0]->GetAbsoluteDelta(), each.price);
        EXPECT_EQ(Ids(ExploringRewardsView::GetGuaranteedRewards(cave.GetRewards())), each.certain);
        EXPECT_EQ(std::ranges::count(Ids(ExploringRewardsView::GetRandomRewards(cave.GetRewards())), stone) > 0,
                  each.stoneByChance);
    }
    EXPECT_EQ(cave.GetSpendUnits(coin, 30).back()->amount, 30);  // a full crew, too
}

TEST(ExploringRewards, OneResourceMayBeFoundInTwoWays) {
    LoadSmallLibrary();
    WindowStage stage;
    auto known = New<ResourceDataHelper>([](int id) { return Library::Instance().GetResourceData(id); });
    ExploringRewardsLoader::Rewards coins;
    // Both rewards are five pieces of resource 1 and differ only in their probability, so a row
    // that told its items apart by resource would show one too few.
    for (float probability : {0.5f, 0.25f})
        coins.push_back(New<RandomCostData>(RawRandomCostData{1, 5, probability}, known)->CreateModel(stage.ui));
    auto* row = Templates::Make<GuaranteedRewardsLoader>("row", stage.canvas);
    row->Init();
    row->DrawRewards({});
    // Going 1, 2, 1 makes the row add an item and then take it away again.
    for (size_t certain : {1u, 2u, 1u}) {  // with two workers, with four, and with two again
        row->UpdateUi({coins.begin(), coins.begin() + certain});
        EXPECT_EQ(row->items().size(), certain);
    }
    // The rewards were declared after the stage and so are destroyed before it. Removing the row
    // here keeps it from outliving them.
    row->node->Destroy();
}

TEST_F(ExploringTest, FindsWaitUntilTheyAreCollectedOnce) {
    auto& cave = object<ExploringModel>(caveId);
    const int coins = amount(coin);
    cave.StartAction(two);
    EXPECT_TRUE(cave.isBusy() && !cave.movable());
    // Two workers at 10 each. The same crew makes both mushrooms and stone certain, so the finds
    // below can be compared with fixed numbers.
    EXPECT_EQ(amount(coin), coins - 20);
    EXPECT_FALSE(Ask("object/use", caveId));
    EXPECT_FALSE(Ask("iterated-exploring-start", mineId, R"(,"bot_ids":[13001])"));  // he is away

    cave.SkipExploring();
    ASSERT_TRUE(cave.isFull());
    EXPECT_EQ(Found(cave, mushroom), 4);
    EXPECT_EQ(Found(cave, stone), 2);
    // The worker is free again by now, but the cave is still full, and it must be emptied before
    // anyone can start in it.
    EXPECT_FALSE(Ask("exploring-start", caveId, R"(,"bot_ids":[13001])"));
    EXPECT_TRUE(Ask("object/use", caveId));
    EXPECT_EQ(amount(mushroom), 4);
    // The second use is sent only if the cave has been emptied, and it has to be refused, or the
    // finds would be paid twice.
    EXPECT_FALSE(cave.isFull() || Ask("object/use", caveId));
    // The cave is empty and the worker is at home, so naming him twice is all that is left to
    // refuse.
    EXPECT_FALSE(Ask("exploring-start", caveId, R"(,"bot_ids":[13001,13001])"));
}

TEST_F(ExploringTest, TheMineBreaksAndIsRepairedAtOnePrice) {
    auto& mine = object<IteratedExploringModel>(mineId);
    // Two rounds use up the mine: the count goes to 1 and then to 0. Each round is collected,
    // since a full mine could not start the next.
    for (int left : {1, 0}) {
        mine.StartAction(one);
        mine.SkipExploring();
        EXPECT_EQ(mine.IterationLeft, left);
        ASSERT_TRUE(mine.isFull() && Ask("object/use", mineId));
    }
    EXPECT_FALSE(Ask("iterated-exploring-start", mineId, R"(,"bot_ids":[13001])"));
    // One worker is not enough for the repair, whereas the two below carry it out.
    EXPECT_FALSE(Ask("iterated-exploring-repair", mineId, R"(,"bot_ids":[13001])"));

    const int planks = amount(wood);
    mine.UpdateByWorkerAmount(2);
    EXPECT_EQ(mine.GetStartCosts()[0]->GetDelta(), -2);
    // With no rounds left, the same call that used to start a round now repairs the mine. A repair
    // brings no finds, so the mine ends with 3 rounds and is not full.
    mine.StartAction(two);
    EXPECT_EQ(amount(wood), planks - 2);
    mine.SkipExploring();
    EXPECT_EQ(mine.IterationLeft, 3);
    EXPECT_FALSE(mine.isFull());
}

TEST_F(ExploringTest, ATargetCountsWithItsOwnAmount) {
    auto& camp = object<TargetExploringModel>(campId);
    // Resource 3 is no target that this camp offers, and the server has to notice that by itself.
    EXPECT_FALSE(Ask("target-exploring-start", campId, R"(,"bot_ids":[13001],"target_resource_id":3)"));
    camp.UpdateTargetRewardsProbability(blueberry);
    camp.StartAction(one);
    camp.SkipExploring();
    EXPECT_EQ(Found(camp, blueberry), 5);
    ASSERT_TRUE(Ask("object/use", campId));

    camp.UpdateTargetRewardsProbability(amber);  // the server still knows the blueberries
    const int before = camp.GetStartCosts()[0]->resourceId();
    hub->SendCommand(New<TargetExploringChangeCostCommand>(campId));
    // The reply must bring a cost in another resource, yet leave the target that the player has
    // just picked on the client.
    EXPECT_NE(camp.GetStartCosts()[0]->resourceId(), before);
    EXPECT_EQ(camp.targetResourceId(), amber);
}

TEST_F(ExploringTest, AResearchGoesStageByStageAndOpensItsWares) {
    auto& centre = object<ResearchCenterObjectModel>(centreId);
    ResearchModel* research = hub->researches->GetResearchModel(greenFingers);
    // The locked research is checked on both sides: the model says so, and the server refuses to
    // start it.
    EXPECT_TRUE(hub->researches->GetResearchModel(pasties)->isLocked());
    EXPECT_FALSE(Ask("research/start", centreId, R"(,"research_id":46302,"worker_ids":[13001])"));

    // The first stage is done by one worker and the second by two. Before each of them the ware is
    // still refused because of the research, so a single finished stage opens nothing.
    for (auto& workers : {one, two}) {
        const Value refusal = hub->caller.Call("object/build", R"({"ware_id":46220})");
        EXPECT_EQ(Text(refusal.At("error"), "type"), "research");
        centre.StartResearch(research, workers);
        EXPECT_TRUE(centre.isBusy() && research->researchInProgress);
        EXPECT_FALSE(Ask("object/use", centreId));
        centre.SkipResearch(research);
        ASSERT_TRUE(centre.isFull());
        // Just the second pass can complete the research; after the first, the main action merely
        // closes a stage.
        EXPECT_EQ(centre.readyToCompleteResearch(), workers == two);
        centre.GetMainAction()->Execute();
    }
    EXPECT_TRUE(research->completed && !research->researchInProgress && !centre.isFull());
    auto* tab = As<ResearchCategoryModel>(hub->researches->categories().front());
    tab->SetObject(&centre);
    EXPECT_EQ(tab->GetResearchModels().front()->instanceId(), muffins);  // the completed ones come last
    EXPECT_FALSE(Ask("research/start", centreId, R"(,"research_id":46301,"worker_ids":[13001])"));
    // The build may still fail for some other reason, such as its price. What must be gone is the
    // refusal because of the research.
    EXPECT_NE(Text(hub->caller.Call("object/build", R"({"ware_id":46220})").At("error"), "type"), "research");
}

TEST_F(ExploringTest, NobodyPaysForMoreThanAStockHolds) {
    auto& pile = object<StockModel>(woodpileId);
    const int strength = amount(energy), planks = amount(wood);
    for (int i = 0; i < 4; ++i) pile.AddToUseQueue();
    // The client lets four uses queue up, so it is the server that has to cut the number down to
    // what the pile can give.
    EXPECT_FALSE(pile.isUseLimitReached());
    ASSERT_TRUE(Ask("object/use", woodpileId, R"(,"count":"4")"));
    // Four uses were asked for, but two energy pay for all four pieces of wood. The uses beyond
    // the end of the pile cost nothing.
    EXPECT_EQ(amount(energy), strength - 2);
    EXPECT_EQ(amount(wood), planks + 4);
    EXPECT_EQ(hub->locations->GetObjectInstance(woodpileId), nullptr);
}

TEST_F(ExploringTest, AKegClearsOnlyWhatItReachesAndOnlyOnceItIsLit) {
    std::vector<int> reached;
    for (auto& stock : object<StockDestroyerObjectModel>(kegId).GetStocksInReach())
        reached.push_back(stock->instanceId());
    // The order in which stocks are found is not part of the promise, so the ids are sorted before
    // they are compared.
    std::ranges::sort(reached);
    EXPECT_EQ(reached, (std::vector{46461, 46462, 46463}));

    // One stock is named twice, one lies out of reach, and the last id belongs to the cave, which
    // is no stock at all.
    const std::string stocks = R"(,"stock_ids":[46461,46461,46464,46010])";
    // The keg has not been lit, so nothing may happen. The answer is ignored here because the
    // missing stone on the next line tells enough.
    Ask("stock-destroyer/activate", kegId, stocks);
    EXPECT_EQ(amount(stone), 0);
    Ask("stock-destroyer/start", kegId);
    hub->caller.Call("developer/pass-time", R"({"seconds":600})");  // it waits for a player who was away
    Ask("stock-destroyer/activate", kegId, stocks);
    // The stock that was named twice pays once, and the pile out of reach keeps its 4.
    EXPECT_EQ(amount(stone), 3);
    EXPECT_EQ(object<StockModel>(woodpileId).amount, 4);
    EXPECT_EQ(hub->locations->GetObjectInstance(kegId), nullptr);
}
