/*
 * Checks a market stall from both sides: goods placed by the player go to the server through
 * Place, and records fed in by Tell set the slots directly. Either way the slots' states, the
 * coins to come and the stall's signals must agree with the records. SetUp has to initialise the
 * locations first, since the stall is looked up there.
 */
#include <gtest/gtest.h>
#include "features/economy/costs/FindResourceHelper.h"
#include "features/hud/actions/GoToActions.h"
#include "features/orders/market/MarketSaleObjectModel.h"
#include "tests/world/HubTest.h"
#include "world/characters/CharactersHandler.h"
#include "world/locations/BaseLocationModel.h"

namespace {
using State = MarketSaleSlotModel::State;
// The same numbers are written out in the JSON below, so a change here has to be made there too.
constexpr int wheat = 20, flour = 22, egg = 30, stallId = 44001;

struct MarketSaleTest : HubTest<> {
    void SetUp() override { hub->locations->Init(hub->state); }
    GameResource* resource(int id) const { return hub->resources->GetResource(id); }
    // Looked up at each use instead of being kept, so it follows whatever instance the location
    // holds. A wrong type throws.
    MarketSaleObjectModel& stall() const {
        return dynamic_cast<MarketSaleObjectModel&>(*hub->locations->GetObjectInstance(stallId));
    }
    MarketSaleSlotModel& slot(size_t index) const { return *stall().GetSlots().at(index); }
    // Takes the complete JSON value of market_sale, braces included; the three braces added here
    // close the object, the list and the answer.
    void Tell(const std::string& sale) {
        hub->Reply(
            R"({"objects":{"44001":{"type":"market_sale","id":44001,"object_id":44001,"location_id":3,"upgrade_index":1,"market_sale":)" +
            sale + "}}}");
    }
};
}  // namespace

// Four wheat at 3 coins each give the 12 that must survive every refusal.
TEST_F(MarketSaleTest, TheServerTakesOnlyWhatFitsTheSlot) {
    slot(0).Place(resource(wheat), 4);
    EXPECT_TRUE(stall().isBusy());
    EXPECT_EQ(stall().GetPendingCoinAmount(), 4 * 3);

    const struct {
        size_t slot;
        int resource, amount;
        const char* why;
    } refused[] = {
        {0, wheat, 2, "beyond its capacity"}, {0, flour, 1, "other goods"}, {1, wheat, 3, "more than the player has"},
        {1, flour, -1, "a negative amount"},  {1, 1, 1, "coins"},           {2, flour, 1, "not bought yet"}};
    for (auto& one : refused) {
        // A refusal must leave no trace: the goods are back with the player, the coins to come are
        // unchanged and the slot is not left waiting.
        const int had = resource(one.resource)->amount();
        slot(one.slot).Place(resource(one.resource), one.amount);
        EXPECT_EQ(resource(one.resource)->amount(), had) << one.why;
        EXPECT_EQ(stall().GetPendingCoinAmount(), 4 * 3) << one.why;
        EXPECT_FALSE(slot(one.slot).IsProcessing()) << one.why;
    }

    slot(0).upgradeModel->Upgrade();
    // The same 2 wheat that were refused above now fit, as 4 + 2 = 6 of 10.
    slot(0).Place(resource(wheat), 2);
    EXPECT_EQ(slot(0).ResourceAmount(), 6);
    EXPECT_EQ(slot(0).ResourceCapacity(), 10);
}

// Selling starts once and stops once over four answers, however often the records are repeated.
TEST_F(MarketSaleTest, SlotsAndSellingFollowTheRecords) {
    int starts = 0, stops = 0;
    stall().FirstSlotLoadedSignal.Add(hub, [&] { ++starts; });
    stall().LastSlotEmptySignal.Add(hub, [&] { ++stops; });
    // Goods make slot 0 NotEmpty, a bare index leaves slot 1 Empty, and coins without goods make
    // slot 2 Sold. Slots 3 and 4 are not in the answer: the first of them is for sale, the next a
    // Ghost.
    Tell(
        R"({"time_left":20,"slots":[{"index":0,"resource_id":20,"resource_amount":2},{"index":1},{"index":2,"target_resource_amount":7}]})");
    const State wanted[] = {State::NotEmpty, State::Empty, State::Sold, State::BuyNew, State::Ghost};
    for (size_t i = 0; i < std::size(wanted); ++i) EXPECT_EQ(slot(i).GetState(), wanted[i]) << i;
    EXPECT_EQ(slot(3).GetBuySlotPrice(), 10);

    Tell(
        R"({"time_left":20,"slots":[{"index":0,"resource_id":20,"resource_amount":1,"target_resource_amount":3},{"index":1},{"index":2}]})");
    // An empty list says nothing about the slots, so slot 0 keeps its wheat and the stall stays
    // busy.
    Tell(R"({"slots":[]})");
    EXPECT_EQ(std::pair(starts, stops), std::pair(1, 0));
    EXPECT_TRUE(stall().isBusy());

    // Slot 0 has coins but no goods left, which is the moment that selling stops.
    Tell(R"({"time_left":20,"slots":[{"index":0,"target_resource_amount":6},{"index":1},{"index":2}]})");
    EXPECT_EQ(std::pair(starts, stops), std::pair(1, 1));
    EXPECT_FALSE(stall().isBusy());
    EXPECT_EQ(stall().GetTotalSellAmount(), 6);
}

TEST_F(MarketSaleTest, ASlotForgetsItsGoodsWithoutAWindow) {
    Tell(R"({"time_left":20,"slots":[{"index":0,"resource_id":20,"resource_amount":1}]})");
    // A bare index is what clears the slot. The flour that follows must then count at its own
    // price of 8.
    Tell(R"({"slots":[{"index":0}]})");
    EXPECT_FALSE(slot(0).ResourceData);
    Tell(R"({"time_left":20,"slots":[{"index":0,"resource_id":22,"resource_amount":1}]})");
    EXPECT_EQ(stall().GetPendingCoinAmount(), 8);
}

TEST_F(MarketSaleTest, NoCustomersComeToAnotherLocation) {
    int arrivals = 0;
    hub->locations->GetLocationModel()->charactersHandler->characterAddedSignal.Add(
        hub, [&](LocationEntityModel*, bool) { ++arrivals; });
    slot(0).Place(resource(wheat), 2);
    // Invoked by hand, with goods on the stall, so that the place is the one reason left for
    // nobody to arrive.
    stall().SlotSoldSignal.Invoke();
    EXPECT_EQ(arrivals, 0);
}

TEST_F(MarketSaleTest, GoodsThatOnlyADistantBoardAsksForLeadToTheOverviewOfOrders) {
    auto finder = New<FindResourceHelper>(hub.get());
    // As gives null for any other kind of action, so this checks which action was chosen.
    EXPECT_TRUE(As<ShowQuickAccessButtonAction>(finder->GetSpendAction({resource(egg)}, 1)));
}
