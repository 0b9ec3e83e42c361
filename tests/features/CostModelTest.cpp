/*
 * Tests the sums of a cost and the list rows that show it, on a small library with coins as the
 * resource. The first test works on the models without starting the engine. The second starts it
 * for its scene objects and lets the costs go before stopping it.
 */
#include <gtest/gtest.h>
#include "data/library/Library.h"
#include "engine/Engine.h"
#include "engine/scene/Canvas.h"
#include "features/economy/costs/CostItems.h"
#include "net/UserRecords.h"
#include "tests/data/SmallLibrary.h"
#include "ui/controls/TextField.h"
#include "ui/lists/SimpleItemLoader.h"

namespace {
Ref<GameResource> Coins(int amount) {
    LoadSmallLibrary();
    return Library::Instance().GetResourceData(1)->CreateUserModel({1, amount, {}, {}}, nullptr);
}
}  // namespace

TEST(CostModel, CountsWithItsMultiplierAndWhatIsHeldBack) {
    // A cost of 3 at 1.5 is 4.5 and counts as 5; at 0.5 it is 1.5 and counts as 2. Missing is the
    // size of the delta less what is owned, so 9 against 10 gives -1, one to spare. With 2 held
    // back only 8 can be spent: not enough, though missing is still -1.
    struct {
        int owned, held, delta;
        float multiplier;
        int effective;
        bool enough;
        int missing;
    } cases[] = {{10, 0, -9, 1, -9, true, -1},   {10, 2, -9, 1, -9, false, -1}, {2, 0, -3, 1.5f, -5, false, 3},
                 {0, 0, -3, 0.5f, -2, false, 2}, {0, 0, 0, 1, 0, true, 0},      {0, 0, 5, 1, 5, true, 5}};
    for (auto& one : cases) {
        auto coins = Coins(one.owned);
        coins->SetFakeAmount(one.owned - one.held);
        auto cost = CostModel::Create(coins.get(), one.delta);
        cost->SetDeltaMultiplier(one.multiplier);
        EXPECT_EQ(cost->GetDelta(), one.effective);
        EXPECT_EQ(cost->isEnough(), one.enough);
        EXPECT_EQ(cost->GetNotEnoughAmount(), one.missing);
    }
    auto coins = Coins(0);
    auto cost = CostModel::Create(coins.get(), -5);
    EXPECT_TRUE(CostModel::GetNotEnoughCosts({cost}).empty());  // it can't be bought
    EXPECT_THROW(cost->Render("no such view"), std::invalid_argument);
}

TEST(CostModel, ListsShowEachCostOnceAndFollowItsResource) {
    Engine::Start(nullptr);
    auto coins = Coins(3);
    {
        std::vector<Ref<CostModel>> costs{CostModel::Create(coins.get(), -5), CostModel::Create(coins.get(), -2)};
        auto* loader = SceneObject::Make("costs")->Add<SimpleItemLoader>();
        int refreshed = 0;
        loader->refreshSignal.Add(loader, [&] { ++refreshed; });
        loader->Init("cost-item-with-amount");
        loader->SetData(costs);
        loader->DrawLoader();
        // A second drawing must not double the rows.
        loader->DrawLoader();
        Engine::Step(0.02f);
        ASSERT_EQ(loader->items().size(), 2u);
        EXPECT_EQ(loader->node->childCount(), 2);
        EXPECT_EQ(loader->items()[0]->description->text(), "3/5");
        // UpdateAmount adds to the 3 rather than replacing it, hence 7/5.
        coins->UpdateAmount(4);
        EXPECT_EQ(loader->items()[0]->description->text(), "7/5");
        EXPECT_EQ(refreshed, 2);
        // Cleared rows must have stopped listening, so the change below refreshes nothing.
        loader->Clear();
        coins->UpdateAmount(1);
        EXPECT_EQ(refreshed, 2);
    }
    Engine::Stop();
}
