/*
 * Checks how a player's resources change: by buying what is missing, by refused purchases and by
 * gains that are booked at once or handed to a listener. The purchases go through actions that
 * send commands, and the amounts are read back from the handler afterwards.
 */
#include <gtest/gtest.h>
#include "features/economy/costs/Purchases.h"
#include "tests/world/HubTest.h"

namespace {
struct ResourcesHandlerTest : HubTest<> {
    // Bound while the fixture is being built, so the base must already have made the hub.
    ResourcesHandler& resources = *hub->resources.get();
    void SetUp() override { hub->locations->Init(hub->state); }
};
constexpr int coins = 1, gems = 2, wheat = 20;
}  // namespace

TEST_F(ResourcesHandlerTest, BuysWhatIsMissingAndFollowsTheServer) {
    EXPECT_EQ(amount(coins), 250);
    EXPECT_EQ(resources.energyResource()->capacity(), 20);
    // The wheat is two more than there is, while the coins are covered. Only the wheat may
    // therefore be named as missing.
    auto costs =
        resources.CreateCostModels({CostData(wheat, -amount(wheat) - 2), CostData(coins, -10)}, CostTarget::WARE);
    EXPECT_FALSE(resources.CheckCostModels(costs));
    EXPECT_EQ(ResourcesHandler::GetNotificationTextOfNotEnoughCosts(costs), costs[0]->GetName() + " ");

    const int had = amount(gems), price = costs[0]->GetPurchasePrice();
    ASSERT_GT(price, 0);
    bool complete = false;
    New<BuyCostsAction>(costs, [&] { complete = true; })->ConfirmAction();
    EXPECT_TRUE(complete);
    EXPECT_TRUE(resources.CheckCostModels(costs));
    EXPECT_EQ(amount(gems), had - price);

    // tapped once more while its window closes
    hub->sent.clear();
    New<BuyCostsAction>(costs, nullptr)->Execute();
    EXPECT_TRUE(hub->sent.empty());

    // refused: it can be tried again
    New<BuyResourceAction>(resources.GetResource(wheat), 1'000'000, "")->ConfirmAction();
    EXPECT_FALSE(resources.GetResource(wheat)->isProcessing());
    EXPECT_EQ(amount(gems), had - price);

    // some has come while the player was asked
    const int wanted = amount(wheat) + 5;
    // The purchase is meant to bring the amount up by 5. As 3 arrive before it is confirmed, only
    // 2 more are bought and the total is still the one wanted.
    auto purchase = New<BuyResourceAction>(resources.GetResource(wheat), 5, "");
    resources.GetResource(wheat)->Update(Cost{wheat, 3});
    purchase->ConfirmAction();
    EXPECT_EQ(amount(wheat), wanted);
}

TEST_F(ResourcesHandlerTest, GainsLandAtOnceUnlessTheyFly) {
    // Resource 9999 is unknown and drops out, leaving 2 + 1 wheat.
    const ResourcesHandler::Costs gains{{"use", {{wheat, 2}, {coins, 5}}}, {"luck", {{wheat, 1}, {9999, 1}}}};
    const int before = amount(wheat);
    resources.ProcessDropLocationLoot(gains, "", true, {});
    EXPECT_EQ(amount(wheat), before + 3);

    std::string flown;
    resources.lootAddedSignal.Add(
        hub, [&](const ResourcesHandler::Loot& loot, const std::string& position, std::optional<Vec2>) {
            for (auto& one : loot) flown += one->positiveDelta() + " ";
            flown += position;
        });
    // With a listener the handler no longer books the gains itself, so the amount stays as it was.
    resources.ProcessDropLocationLoot(gains, "", true, {});
    EXPECT_EQ(flown, "+2 +5 +1 avatar");
    EXPECT_EQ(amount(wheat), before + 3);
    flown.clear();
    // Filtering merges equal resources: the 2 and 1 wheat fly as one +3.
    resources.DropWindowLoot(ResourcesHandler::FilterResourcesForLoot(gains));
    EXPECT_EQ(flown, "+3 +5 world-center");
}
