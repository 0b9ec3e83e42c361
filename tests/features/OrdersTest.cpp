/*
 * Drives the order board, the festival board with its milestones and the inn's order set through a
 * hub that talks to a local server. The tests fetch a model by its id, act on it as a player
 * would, and compare resources, states and messages with those before. Balances are recorded first
 * and checked as differences, so the starting amounts don't matter. An order's costs aren't fixed
 * here either, so the helpers buy what is lacking before they deliver.
 */
#include <gtest/gtest.h>
#include "app/base/Timers.h"
#include "data/economy/RandomSets.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "data/objects/ObjectUpgrades.h"
#include "features/orders/OrderModel.h"
#include "features/orders/OrderSetModel.h"
#include "features/orders/PhaseOrderboardModel.h"
#include "tests/world/HubTest.h"
#include "world/entities/ObjectTimers.h"

namespace {
constexpr int coin = 1, gem = 2, boardId = 5, festivalId = 18001, innId = 18002;

struct OrdersTest : HubTest<> {
    // The tests look up objects by id, so the locations have to be filled from the state first.
    void SetUp() override { hub->locations->Init(hub->state); }

    void Buy(const std::vector<Ref<CostModel>>& costs) {
        for (auto& cost : costs) {
            // Just the shortfall is bought, one cost after another: if 2 units are lacking,
            // exactly 2 are asked for, and a cost that is already covered sends no command.
            const int missing = cost->GetNotEnoughAmount();
            if (missing <= 0) continue;
            hub->caller.Call("resources-buy", R"({"resources":[{"resource_id":)" + std::to_string(cost->resourceId()) +
                                                  R"(,"amount":)" + std::to_string(missing) + "}]}");
            // The reply to the call isn't used here, so the same amount is added to the hub's own
            // count; without it the order would still look unpaid in Deliver.
            hub->resources->UpdateResourceArray(std::vector{Cost{cost->resourceId(), missing}});
        }
    }
    // Rewards in other resources are passed over, and a list without coins gives 0.
    int Coins(const std::vector<Ref<CostModel>>& rewards) const {
        int sum = 0;
        for (auto& reward : rewards)
            if (reward->resourceId() == coin) sum += reward->delta();
        return sum;
    }
    int Deliver(OrderModel& order) {  // the coins it brought
        Buy(order.costs());
        // The rewards are summed before completion, because completing changes the order: its
        // costs, for one, are gone afterwards.
        const int coins = Coins(order.rewards());
        EXPECT_TRUE(order.isReadyToComplete());
        order.HandleComplete({});
        Settlement::Frames(4);
        EXPECT_TRUE(order.isCooldownState() && order.costs().empty());
        return coins;
    }
};
}  // namespace

TEST_F(OrdersTest, EnoughOrdersBringTheBonus) {
    auto& board = object<OrderboardModel>(boardId);
    auto& orders = board.orderController()->orders();
    // Of the six slots the last is locked, which leaves five to deliver; the loop below uses
    // exactly these.
    ASSERT_EQ(orders.size(), 6u);
    EXPECT_TRUE(orders[5]->isLockState());
    EXPECT_EQ(orders[5]->orderLevel(), 1);
    const int had = amount(coin), gems = amount(gem);
    int earned = 0, messages = 0;
    board.messageSignal.Add(hub, [&](const std::string& message) {
        // Each comparison is true or false, so it adds 1 or 0, and the two kinds of message share
        // one counter.
        messages += message == OrderboardMessages::ALL_COOLDOWN || message == OrderboardMessages::BONUS;
    });
    for (int i = 0; i < 5; ++i) {
        EXPECT_EQ(board.orderCount, i);
        // The bonus timer must stand still until the first order is delivered, so it runs from the
        // second pass on.
        EXPECT_EQ(board.orderBonusTimeBehaviour()->running(), i > 0);
        earned += Deliver(*orders[static_cast<size_t>(i)]);
    }
    // The fifth delivery completes the bonus: 100 coins come on top of what the orders brought,
    // and the count starts again at 0.
    EXPECT_EQ(amount(coin), had + earned + 100);
    // Gems are bounded from below only: one is gained, and the 20 leave room for gems that are
    // spent along the way.
    EXPECT_GE(amount(gem), gems + 1 - 20);
    EXPECT_EQ(board.orderCount, 0);
    EXPECT_FALSE(board.isBonusProcessStarted() || board.isBusy());
    EXPECT_EQ(messages, 1);  // while the bonus is shown, nobody talks of empty slots
    EXPECT_EQ(board.GetGraphicState(),
              dynamic_cast<OrderboardAttributes&>(board.orderboardAttributes()).stateBusy.get());
}

TEST_F(OrdersTest, ASlotIsWhatItsRecordSays) {
    auto& board = object<OrderboardModel>(boardId);
    auto& order = *board.orderController()->orders()[0];
    // The two records differ in their cost: one unit of resource 20 can be paid, 9999 can't, so
    // the second order is active without being ready.
    const std::string order1 =
                          R"("costs": [{"resource_id": 20, "delta": -1}], "rewards": [{"resource_id": 1, "delta": 5}])",
                      tooMuch = R"("costs": [{"resource_id": 20, "delta": -9999}], "rewards": [])";
    // The cases are fed into the same slot one after another, so each also shows that nothing of
    // the one before remains: the rare flag of the third must be gone in the fourth. There,
    // time_left makes the slot inactive although costs and rewards are present.
    struct {
        std::string slot;
        bool active, ready, rare;
    } cases[] = {{order1, true, true, false},
                 {tooMuch, true, false, false},
                 {R"("difficulty": 4, )" + order1, true, true, true},
                 {R"("time_left": 60, )" + order1, false, false, false}};
    for (auto& one : cases) {
        // Index 77 belongs to none of the board's slots and must be passed over without disturbing
        // the record for slot 0.
        hub->Reply(
            R"({"objects": {"5": {"type": "orderboard", "id": 5, "object_id": 205, "orderboard": {"slots": [{"index": 0, )" +
            one.slot + R"(}, {"index": 77}]}}}})");
        EXPECT_EQ(order.isActiveState(), one.active) << one.slot;
        EXPECT_EQ(order.isReadyToComplete(), one.ready) << one.slot;
        EXPECT_EQ(order.isRare(), one.rare) << one.slot;
        EXPECT_TRUE(board.isBusy()) << one.slot;  // the other orders are still open
    }
    EXPECT_TRUE(board.orderController()->orders()[1]->isActiveState());  // no record, no change
}

TEST_F(OrdersTest, ARefusedOrderIsReplacedAfterItsTimeOrForGems) {
    auto& board = object<OrderboardModel>(boardId);
    auto& orders = board.orderController()->orders();
    orders[0]->HandleCancel();
    // Two orders are refused so that one can be replaced for gems while the other waits out its
    // time.
    orders[1]->HandleCancel();
    ASSERT_TRUE(orders[0]->isCooldownState() && orders[1]->isCooldownState());
    // The price is read while the cooldown is still running, since the skip ends it.
    const int gems = amount(gem), price = orders[0]->timerBehavior()->GetSkipPrice();
    orders[0]->HandleSkip();
    EXPECT_TRUE(orders[0]->isActiveState());
    EXPECT_EQ(amount(gem), gems - price);
    // The server has its own clock, so it is put 60 seconds ahead before the local timer is
    // brought to zero; in the other order the server would be asked for a replacement that isn't
    // due yet.
    stage->server->Behave([](LocalServer::Conduct& conduct) { conduct.clockAhead += 60; });
    orders[1]->timerBehavior()->UpdateTime(0);
    EXPECT_NE(hub->sent.back().find(R"("orderboard-trigger-slot")"), std::string::npos);
    EXPECT_TRUE(orders[1]->isActiveState() && orders[0]->isActiveState());
    EXPECT_FALSE(board.isProcessing());
}

TEST_F(OrdersTest, MilestonesPayAndChangeTheBoard) {
    auto& board = object<PhaseOrderboardModel>(festivalId);
    auto& progress = *board.progressController;
    EXPECT_EQ(board.GetGraphicState(), board.staticModel->GetDefaultConstructedState());
    // A single delivery is enough for the first milestone. It pays 50 coins on top of the order's
    // own and swaps the board's default look for its own.
    const int had = amount(coin), earned = Deliver(*board.orderController()->orders()[0]);
    EXPECT_EQ(progress.animatedAmount(), 8);
    EXPECT_EQ(progress.achievedMilestoneIndex(), 1);
    EXPECT_EQ(amount(coin), had + earned + 50);
    // The achieved index is 1 while the look comes from milestones[0], so the index is one higher
    // than the position in the list.
    EXPECT_EQ(board.GetGraphicState(), progress.milestones[0]->milestoneData->graphicState.get());
    EXPECT_FALSE(board.isBonusProcessStarted() || progress.isMaxReached());
    const auto made = board.GetProductionResourceIds();
    EXPECT_EQ(made[0], coin);
    // A set drops repeats, so equal sizes mean that no resource is listed twice.
    EXPECT_EQ(std::set<int>(made.begin(), made.end()).size(), made.size());
}

TEST_F(OrdersTest, ASetGoesFromStateToState) {
    auto& inn = object<OrderSetObjectModel>(innId);
    ASSERT_EQ(inn.orders.size(), 4u);
    int thanks = 0, ready = 0;
    inn.messageSignal.Add(hub, [&](const std::string& message) {
        thanks += message == OrderSetMessageTypes::ORDER_COMPLETE;
        ready += message == OrderSetMessageTypes::ORDER_SET_COMPLETE;
    });
    // The loop walks over a copy, which stays intact and keeps its orders alive even if completing
    // one changes inn.orders.
    for (auto& order : std::vector(inn.orders)) {
        EXPECT_FALSE(inn.canCompleteSet());
        Buy(order->costs());
        order->HandleComplete();
        EXPECT_TRUE(order->completed && !order->isProcessing());
    }
    // Four orders give three thanks, because the last one announces the complete set instead.
    EXPECT_EQ(thanks, 3);
    EXPECT_EQ(ready, 1);
    ASSERT_TRUE(inn.canCompleteSet());
    // The set goes from work to full to wait and back to active, and each step relies on the state
    // that the one before has left. Skip serves twice: first it ends the work, later the wait.
    inn.CompleteSet();
    ASSERT_TRUE(inn.isWorkState());
    inn.Skip();
    ASSERT_TRUE(inn.isFullState());
    // The bonus is noted before the main action pays it out, as the set moves on to its next
    // orders then.
    const int had = amount(coin), bonus = Coins(inn.rewards);
    EXPECT_EQ(inn.GetCoinsReward()->delta(), bonus);
    inn.GetMainAction()->Execute();
    EXPECT_EQ(amount(coin), had + bonus);
    ASSERT_TRUE(inn.isWaitState());
    EXPECT_FALSE(inn.nextOrders.empty());
    // Only neighbours have to differ; a resource may return further on. With a single order the
    // loop has nothing to compare.
    for (size_t i = 1; i < inn.nextOrders.size(); ++i)
        EXPECT_NE(inn.nextOrders[i]->resource, inn.nextOrders[i - 1]->resource);
    inn.Skip();
    EXPECT_TRUE(inn.isActiveState() && !inn.isFullState() && inn.completeOrdersCount == 0);
}

TEST_F(OrdersTest, ABonusThatOvertakesAnotherLosesNothing) {
    auto& board = object<OrderboardModel>(boardId);
    // The listener does nothing with the bonus, so no payment is set off from there and the first
    // is still open when the second arrives.
    board.bonusSignal.Add(hub, [](auto&, auto*) {});  // a window that takes its time
    const int had = amount(coin);
    board.BonusProcess({Cost{coin, 100}});
    board.BonusProcess({Cost{coin, 30}});
    // Two updates follow the two bonuses: 100 and 30 must both arrive, and neither of them twice.
    board.UpdateBonus();
    board.UpdateBonus();
    EXPECT_EQ(amount(coin), had + 130);
}

TEST_F(OrdersTest, ANewcomerIsAskedOnlyForWhatHeCanMake) {
    constexpr int wheat = 20, flour = 22, apple = 23, wood = 24, croissant = 14001, biscuit = 14002;
    const std::set<int> makeable{wheat, flour, apple, wood, croissant, biscuit};
    auto& order = *object<OrderboardModel>(boardId).orderController()->orders()[0];
    // The slot is dealt a new order twelve times, since a single draw could be makeable by chance.
    for (int i = 0; i < 12; ++i) {
        order.HandleCancel();
        stage->server->Behave([](LocalServer::Conduct& conduct) { conduct.clockAhead += 60; });
        order.timerBehavior()->UpdateTime(0);
        // Without this check an order with no costs would slip through the loop below unexamined.
        ASSERT_FALSE(order.costs().empty());
        for (auto& cost : order.costs()) EXPECT_TRUE(makeable.contains(cost->resourceId())) << cost->resourceId();
    }
}
