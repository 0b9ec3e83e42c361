/*
 * Draws one cost as six kinds of reward items in a row and checks the amounts they show. The items
 * follow the cost they were made from, so a change of its multiplier or amount has to reach them.
 * At the end one item is destroyed while its number is still counting.
 */
#include <gtest/gtest.h>
#include "data/library/Library.h"
#include "engine/graphics/Theme.h"
#include "engine/scene/Layout.h"
#include "features/economy/resources/LootModel.h"
#include "features/rewards/RewardItems.h"
#include "net/UserRecords.h"
#include "tests/data/SmallLibrary.h"
#include "tests/ui/WindowStage.h"
#include "ui/controls/TextField.h"
#include "ui/images/Icon.h"
#include "ui/images/ImageLoader.h"

TEST(RewardItems, ShowTheirMultipliedAmountAndFollowIt) {
    LoadSmallLibrary();
    WindowStage stage({1280, 720}, true);
    auto coins = Library::Instance().GetResourceData(1)->CreateUserModel({1, 5, {}, {}}, nullptr);
    auto cost = CostModel::Create(coins.get(), 3);
    // 3 times 1.5 is 4.5, which the items show as 4.
    cost->SetDeltaMultiplier(1.5f);

    auto* row = SceneObject::Make("row", stage.canvas)->Add<Row>();
    row->node->Fill(100, 200, 100, 200);
    row->spacing = {30, 0};
    row->control = {0, 0};
    row->align = {0.5f, 0.5f};
    Sprite* coin = EmojiSprite("🪙");
    std::vector<BaseRenderableItem*> items;
    for (auto* type : {"resource-reward-big", "resource-reward-without-text", "resource-reward-with-x",
                       "wish-tiny-reward-item", "quest-set-reward-item", "resource-reward-small-with-x"}) {
        items.push_back(cost->Render(type));
        items.back()->node->SetParent(row->node);
        items.back()->DrawItem();
        // Not every item needs to have an image loader. Those that do get an emoji, so the picture
        // does not depend on loaded images.
        if (items.back()->imageLoader) items.back()->imageLoader->imageIcon->Render(coin);
    }
    stage.Frames(0.2f);
    stage.Picture("reward-items");
    auto text = [&](size_t i) { return items[i]->description->text(); };
    EXPECT_EQ(text(0), "4");
    EXPECT_EQ(text(2), "x4");
    EXPECT_EQ(text(3), "4");
    EXPECT_EQ(text(5), "x4");
    EXPECT_EQ(items[1]->description, nullptr);

    cost->SetDeltaMultiplier(1);
    auto* big = As<ResourceRewardBig>(items[0]);
    big->ChangeAmount(3);
    big->RunChangeAmountAnimation(3);
    EXPECT_EQ(big->delta, 3);
    stage.Frames(0.1f);
    big->node->SetParent(nullptr);
    big->node->Destroy();  // in the middle of it
    stage.Frames(0.1f);
    // The cost holds its own 3 and the 3 that were added. Destroying the item during the animation
    // takes nothing from it.
    EXPECT_EQ(cost->delta(), 6);
    row->node->Destroy();
}
