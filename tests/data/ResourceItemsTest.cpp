/*
 * Checks how resources made from raw records answer requests for item views by type name. The
 * formatter chooses the resource's kind from the record, CreateItemView builds the view from a
 * template, and the view holds its model in baseModel. The templates must be defined before a view
 * is asked for.
 */
#include <gtest/gtest.h>
#include "data/economy/Resources.h"
#include "data/raw/Resources.h"
#include "engine/records/Record.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/lists/BaseRenderableItem.h"

namespace {
class StorageItemInTest : public BaseRenderableItem {
    VIEW(StorageItemInTest)
};
PARTS(StorageItemInTest, BaseRenderableItem)
}  // namespace

// Until the item views are there, a view of this test stands at their paths.
TEST(ResourceItems, EachItemTypeHasItsViewAndModel) {
    auto make = [](const char* json) {
        return RawResourceDataFormatter::GetAbstractResourceData(FromJson<RawBaseResourceData>(json));
    };
    auto hay = make(R"({"type":"fodder"})"), coin = make("{}");
    for (auto* path : {"Prefabs/Items/FertilizerStorageItem", "Prefabs/Items/EventResourcesTakenItem"}) {
        auto view = FromJson<Value>(R"({"class":"StorageItemInTest"})");
        Templates::Define(path, Templates::Build(view));
    }
    // A storage item shows the resource handed in; a taken one shows the resource that was asked.
    EXPECT_EQ(hay->CreateItemView("storage-item", coin)->baseModel, coin);
    EXPECT_EQ(hay->CreateItemView("resource_taken", coin)->baseModel, hay);
    EXPECT_EQ(hay->GetItemViewType("booster-window-item"), "FertilizerBoosterItem");
    EXPECT_EQ(coin->GetItemViewType("booster-window-item"), "BoosterItem");
    EXPECT_EQ(coin->GetItemViewType("resource-reward-big"), "ResourceRewardBig");
    // The name is known to GetItemViewType, yet making such a view is refused.
    EXPECT_THROW(coin->CreateItemView("resource-reward-big", coin), std::invalid_argument);
    EXPECT_THROW(coin->UpdateItemView("resource_item_small", coin, nullptr), std::invalid_argument);
}
