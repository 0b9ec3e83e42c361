/*
 * Draws a chest with two coin rewards on a bare stage, fires its signal and follows in time how
 * the rewards grow into a centred row.
 */
#include <gtest/gtest.h>
#include "data/library/Library.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostModel.h"
#include "features/rewards/ExtraRewardLayout.h"
#include "net/UserRecords.h"
#include "tests/ui/WindowStage.h"
#include "ui/lists/PlainLoaders.h"

TEST(ExtraReward, WhatWasInTheChestGrowsIntoARow) {
    WindowStage stage;
    auto coins = Library::Instance().GetResourceData(1)->CreateUserModel({1, 5, {}, {}}, nullptr);
    auto* layout = Templates::Make<ExtraRewardLayout>("chest", stage.canvas);
    layout->node->SetSizeDelta({800, 600});
    layout->Init("", "", "resource-reward-big");
    layout->DrawLayout({CostModel::Create(coins.get(), 10), CostModel::Create(coins.get(), 20)});
    stage.Frames(0.1f);
    layout->extraReward->getRewardSignal.Invoke();
    stage.Frames(0.3f);
    const auto& items = layout->extraRewardLoader->items();
    ASSERT_EQ(items.size(), 2u);
    // Shortly after the signal the items exist but still have no size. A second later they must
    // have grown.
    EXPECT_EQ(items[0]->node->scale(), Vec2());
    stage.Frames(1);
    const Rect left = items[0]->node->worldRect(), right = items[1]->node->worldRect();
    EXPECT_GT(left.width, 60);
    EXPECT_LT(left.right(), right.x);
    // The middle between the outer edges of both items has to meet the middle of the layout,
    // within 2 units for rounding.
    EXPECT_NEAR((left.x + right.right()) / 2, layout->node->worldRect().center().x, 2);
}
