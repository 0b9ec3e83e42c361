/*
 * Trades goods for a chosen target at the exchange shop and whole sets at a collection shelf, each
 * time against a real server behind the hub. Choosing a target comes first, because the
 * ingredients that Put taps are looked up for the active target. Goods in the slots lower only the
 * shown amount; starting the exchange lowers the real one, and the finished shop is emptied
 * through its main action. Where the models themselves would stand in the way, the tests send raw
 * commands through the hub's caller.
 */
#include <gtest/gtest.h>
#include "features/pastimes/collections/CollectionsHandler.h"
#include "features/pastimes/exchange/ArtifactExchangeModel.h"
#include "tests/world/HubTest.h"

namespace {
constexpr int coin = 1, wheat = 20, flour = 22, apple = 23, wood = 24, milk = 29, shopId = 45201;
constexpr int compass = 45411, key = 45412, conch = 45413, amphora = 45414;

struct ExchangeTest : HubTest<> {
    void SetUp() override { hub->locations->Init(hub->state); }
    GameResource& resource(int id) const { return *hub->resources->GetResource(id); }
    ArtifactExchangeModel& shop() {
        return dynamic_cast<ArtifactExchangeModel&>(*hub->locations->GetObjectInstance(shopId));
    }
    ExchangeController& controller() { return *shop().exchangeController; }

    // The call changes the server's state only, so the same amount is then booked on the client by
    // hand. Without the second step the two sides would disagree and later counts would be wrong.
    void Buy(int id, int amount) {
        hub->caller.Call("resources-buy", R"({"resources":[{"resource_id":)" + std::to_string(id) + R"(,"amount":)" +
                                              std::to_string(amount) + "}]}");
        hub->resources->UpdateResourceArray(std::vector{Cost{id, amount}});
    }
    void ReachItsLevel() { hub->resources->GetLevelModel()->OnLevelUp(3, {}); }
    // Returns whatever target is active after the taps, so an id that no target carries would hand
    // back the one chosen before, or dereference nothing if none was.
    TargetResourceModel& Choose(int id) {
        for (auto& target : controller().GetTargetResources())
            if (target->resource->instanceId() == id) target->HandleChangeTarget();
        return *controller().activeTargetResource();
    }
    // Taps an ingredient up to the given number of times. A tap that the shop turns down passes
    // silently, and the tests rely on that when they offer too much.
    void Put(int id, int times = 1) {
        for (auto& ingredient : controller().GetExchangedIngredients(controller().activeTargetResource()))
            for (int i = 0; i < times && ingredient->Resource->instanceId() == id; ++i) ingredient->SelectIngredient();
    }
};
}  // namespace

TEST_F(ExchangeTest, SlotsTakeGoodsUntilTheWorthIsReached) {
    // the next locked one, and no further
    EXPECT_EQ(controller().GetTargetResources().back()->resource->instanceId(), amphora);
    const int had = resource(wood).amount();
    TargetResourceModel& target = Choose(compass);
    Put(wood, 2);
    // Two logs make 0.8, so each is worth 0.4. The third brings 1.2 and fills the offer; the last
    // two of the three further taps are ignored, which is why just 3 logs are missing below.
    EXPECT_FLOAT_EQ(controller().GetTotalPercentValue(), 0.8f);
    EXPECT_FALSE(target.CanStart());
    Put(wood, 3);
    EXPECT_TRUE(target.CanStart());
    EXPECT_EQ(resource(wood).fakeAmount(), had - 3);
    shop().ReleaseSlots();
    EXPECT_EQ(resource(wood).fakeAmount(), had);
}

TEST_F(ExchangeTest, AFifthKindFindsNoSlot) {
    Choose(amphora);
    Put(wheat);  // above the player's level
    EXPECT_EQ(controller().GetTotalPercentValue(), 0);
    ReachItsLevel();
    // Each kind takes a slot of its own. Milk comes last and finds none, so its shown amount must
    // still equal the real one.
    for (int id : {wheat, flour, apple, wood, milk}) Put(id);
    EXPECT_FLOAT_EQ(controller().GetTotalPercentValue(), 0.5f);
    EXPECT_EQ(resource(milk).fakeAmount(), resource(milk).amount());
}

TEST_F(ExchangeTest, ItStartsWaitsAndPays) {
    const int logs = resource(wood).amount(), coins = resource(coin).amount();
    TargetResourceModel& target = Choose(conch);
    Put(wood, 4);
    target.HandleStart();
    EXPECT_TRUE(shop().isBusy() && target.IsActive());
    EXPECT_FALSE(shop().movable());
    EXPECT_EQ(resource(wood).amount(), logs - 4);
    // The four logs were already held back from the shown amount while they lay in the slots.
    // Paying must lower the real amount without taking them off the shown one again.
    EXPECT_EQ(resource(wood).fakeAmount(), logs - 4);
    EXPECT_EQ(resource(coin).amount(), coins - 10);
    EXPECT_NE(At(hub->caller.Call("object/use", R"({"user_object_id":45201})"), "error"), "");

    // The skip bypasses the models, so its data has to be handed to the hub before the shop can
    // turn full.
    hub->Reply(At(hub->caller.Call("artifact-exchange-skip", R"({"user_object_id":45201})"), "data"));
    ASSERT_TRUE(shop().isFull());
    shop().GetMainAction()->Execute();
    EXPECT_FALSE(shop().isFull() || shop().isBusy());
    // A new login reads the state from the server, which proves that the conch was booked there
    // and not just shown by the client.
    EXPECT_EQ(At(Caller::LogIn(stage->server->port()).state, "data.resources.45413.amount"), "1");
}

TEST_F(ExchangeTest, ARefusedStartCanBeTriedAgain) {
    ReachItsLevel();  // the server knows nothing of it
    TargetResourceModel& target = Choose(amphora);
    Put(flour, 5);
    target.HandleStart();
    // One command must have gone out. Otherwise the client would have stopped the start itself,
    // and the checks below would say nothing about a refusal.
    ASSERT_EQ(hub->sent.size(), 1u);
    EXPECT_FALSE(target.isProcessing() || shop().isProcessing() || shop().isBusy());
}

TEST_F(ExchangeTest, TheServerTakesNoUnfairOffer) {
    // The second offer mixes a payment with a positive delta, by which the player would gain
    // wheat.
    const char* offers[] = {
        R"([{"resource_id":24,"delta":-2}])",
        R"([{"resource_id":24,"delta":-4},{"resource_id":20,"delta":1}])",
        R"([{"resource_id":1,"delta":-50}])",
    };
    for (std::string offer : offers) {
        const Value reply = hub->caller.Call(
            "artifact-exchange-start", R"({"user_object_id":45201,"slot_index":0,"exchanged_costs":)" + offer + "}");
        EXPECT_EQ(At(reply, "error.type"), "\"exchange\"") << offer;
    }
}

TEST_F(ExchangeTest, ACollectionCountsWholeSetsAndIsExchanged) {
    const auto handler = New<CollectionsHandler>(hub.get());
    handler->Init();
    CollectionModel& shelf = *handler->GetCollectionsWithResult(coin).at(0);
    Buy(compass, 3);
    Buy(key, 2);
    // The rarest member decides: 3, 2 and 0 pieces make no set, while 3, 2 and 2 make two.
    EXPECT_EQ(handler->NotificationsCount(), 0);
    Buy(conch, 2);
    EXPECT_EQ(handler->NotificationsCount(), 2);

    shelf.Exchange(3);  // refused
    EXPECT_TRUE(shelf.CanExchange());
    const int coins = resource(coin).amount();
    shelf.Exchange(0);
    // Both sets go at once for 150 coins each, and one of the three compasses is left over.
    EXPECT_EQ(resource(coin).amount(), coins + 300);
    EXPECT_EQ(resource(compass).amount(), 1);
    EXPECT_FALSE(resource(compass).isProcessing());
    EXPECT_EQ(handler->NotificationsCount(), 0);
}
