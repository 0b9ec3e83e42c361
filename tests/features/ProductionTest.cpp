/*
 * Checks how fields, trees, crops and queues change state on a hub. Some tests feed in object
 * records as a server reply would and read the resulting models; since Put can describe the same
 * object again, one model is led through several states. The harvest tests go the other way: they
 * run the model's own actions and look at the resources and at the state that is left.
 */
#include <gtest/gtest.h>
#include "data/library/Library.h"
#include "features/production/ProductionActions.h"
#include "features/production/crops/PlotModel.h"
#include "features/production/queues/QueueFactoryObjectModel.h"
#include "tests/world/HubTest.h"

namespace {
struct ProductionTest : HubTest<> {
    void SetUp() override { hub->locations->Init(hub->state); }
    // The block is JSON without its outer braces. It is placed behind a comma, so it can't be
    // empty.
    void Put(int id, int objectId, const std::string& block) {
        hub->Reply(R"({"objects": {")" + std::to_string(id) + R"(": {"id": )" + std::to_string(id) +
                   R"(, "object_id": )" + std::to_string(objectId) + ", " + block + "}}}");
    }
};
// The last two are kinds from the library, whereas the 8, 6 and 3 given to object<> are single
// objects on the map.
constexpr int wheat = 20, apple = 23, energy = 4, plotId = 206, wheatCropId = 207;
}  // namespace

TEST_F(ProductionTest, ARipeFieldIsHarvestedAndEmpty) {
    auto& plot = object<PlotModel>(8);
    const int before = amount(wheat);
    EXPECT_TRUE(plot.canUse());
    // A planted field answers with the id of its crop, 207; after the harvest it is 206 again.
    EXPECT_EQ(plot.libraryId(), wheatCropId);
    EXPECT_TRUE(As<ShowCropAction>(plot.GetMainAction()));  // a basket to drag
    plot.cropBehavior->GetBubbleClickedAction()->Execute();
    EXPECT_EQ(amount(wheat), before + 2);
    EXPECT_FALSE(plot.isPlanted() || plot.canUse() || plot.isBusy() || plot.isProcessing());
    EXPECT_EQ(plot.libraryId(), plotId);
}

TEST_F(ProductionTest, ACropGrowsUntilItIsRipe) {
    auto& plot = object<PlotModel>(6);
    auto& crop = *Library::Instance().GetObjectData(wheatCropId);
    // The look follows the time left: at 30 seconds the field seems empty, at 14 it is half grown,
    // and with an amount of 2 and no time left it is full.
    struct {
        const char* block;
        bool busy, ripe;
        const char* look;
    } cases[] = {{R"("amount": 0, "time_left": 30)", true, false, "empty"},
                 {R"("amount": 0, "time_left": 14)", true, false, "half"},
                 {R"("amount": 2)", false, true, "full"}};
    for (auto& one : cases) {
        Put(6, plotId,
            R"("type": "plot", "crop": {"object_id": 207, "cycles_left": 0, )" + std::string(one.block) + "}");
        // This cast isn't checked at run time, so kind 207 has to remain a crop.
        auto& data = static_cast<CropObjectData&>(crop);
        EXPECT_EQ(plot.isBusy(), one.busy) << one.block;
        EXPECT_EQ(plot.cropBehavior->isReadyToUse(), one.ripe) << one.block;
        auto* look = one.look == std::string("empty")  ? data.emptyState()
                     : one.look == std::string("half") ? data.intermediateState()
                                                       : data.fullState();
        EXPECT_EQ(plot.cropBehavior->GetConstructedState(), look) << one.block;
    }
    // The field is ripe at this point and goes by its crop's id, yet removing it must lower the
    // count of plots.
    const int fields = hub->counter->GetObjectCount(plotId);
    plot.Remove(true);
    EXPECT_EQ(hub->counter->GetObjectCount(plotId), fields - 1);  // not one crop less
}

TEST_F(ProductionTest, ATreeBearsAgainAfterTheHarvest) {
    auto& tree = object<GeneratorModel>(3);
    const int apples = amount(apple), had = amount(energy);
    EXPECT_FALSE(tree.canComplete());
    // The two steps together bring 2 apples for 1 energy. After them the tree is bearing again, so
    // its main action just explains that it is busy.
    tree.OnBubbleClick();
    tree.GetMainAction()->Execute();
    EXPECT_EQ(amount(apple), apples + 2);
    EXPECT_EQ(amount(energy), had - 1);
    EXPECT_TRUE(tree.isBusy() && tree.canComplete());
    EXPECT_TRUE(As<ShowBusyHintAction>(tree.GetMainAction()));
}

TEST_F(ProductionTest, ACropWithoutAPlotGrowsByItself) {
    const std::string place = R"("type": "crop", "location_id": 1, "x": 40, "y": 40, )";
    // No plot lends this crop a place, so the record itself carries the location and the
    // coordinates.
    Put(65001, wheatCropId, place + R"("crop": {"object_id": 207, "amount": 0, "time_left": 20})");
    auto& crop = object<CropModel>(65001);
    EXPECT_TRUE(crop.isBusy());
    // The reference from above is used again below, so this record has to update the model in
    // place.
    Put(65001, wheatCropId, place + R"("crop": {"object_id": 207, "amount": 2})");
    EXPECT_TRUE(As<ShowCropAction>(crop.GetMainAction()));
}

TEST_F(ProductionTest, AQueuesSlotsTellWhatTheObjectDoes) {
    auto& queue = object<QueueFactoryObjectModel>(14001);
    // A 0 is a free slot, and slots before the active one are finished: with 14001, 14001, 14002
    // and active slot 2, two results wait while the third plan runs. Without an active slot
    // nothing runs, so in the third case both plans are results and the queue counts as full
    // although one slot is free.
    struct {
        const char* block;
        bool busy, hasResult, full;
        int free, unlocked;
    } cases[] = {
        {R"("slots": [14001, 0], "active_slot": 0, "time_left": 30)", true, false, false, 1, 2},
        {R"("slots": [14001, 14001, 14002], "active_slot": 2, "time_left": 30)", true, true, false, 0, 3},
        {R"("slots": [14001, 14002, 0])", false, false, true, 1, 3},
        {R"("slots": [0, 0, 0])", false, false, false, 3, 3},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(one.block);
        Put(14001, 212, R"("type": "queue_factory", "queue_factory": {)" + std::string(one.block) + "}");
        EXPECT_EQ(queue.isBusy(), one.busy);
        EXPECT_EQ(queue.hasResult(), one.hasResult);
        EXPECT_EQ(queue.isFull(), one.full);
        EXPECT_EQ(queue.GetFreeSlotCount(), one.free);
        EXPECT_EQ(queue.GetUnlockedSlotCount(), one.unlocked);
        // However many slots are unlocked, the next locked one must still be for sale.
        EXPECT_TRUE(queue.slotQueue->GetLockedSlot()->buyAvailable);
    }
}
