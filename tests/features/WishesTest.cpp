/*
 * Drives one wishing object on a test hub through granting, cancelling and server updates, and
 * checks its level, its cooldown and the messages that leave the hub. The fixture's hub picks the
 * controller as objects are built, so a test for a neighbour sets visiting before locations->Init.
 * Server updates enter through Tell, which wraps a wish in a full reply. Tests that count messages
 * clear hub->sent after Init, so that messages of the start aren't counted.
 */
#include <gtest/gtest.h>
#include "features/orders/wishes/ObjectWishController.h"
#include "features/orders/wishes/ObjectWishModel.h"
#include "tests/world/HubTest.h"

namespace {
constexpr int apple = 23, cottageId = 44501;

struct WishingHub : PlayerHub {
    using PlayerHub::PlayerHub;
    Ref<ObjectWishControllerBase> CreateObjectWishController(ObjectWishModel* object) override {
        if (visiting) return New<ObjectWishControllerBase>(object, this);
        return New<ObjectWishController>(object, this);
    }
    bool visiting = false;
};

struct WishesTest : HubTest<WishingHub> {
    // Looked up anew on each call; the cast to a reference throws if the object is of another
    // type, which ends the test there.
    ObjectWishModel& cottage() const {
        return dynamic_cast<ObjectWishModel&>(*hub->locations->GetObjectInstance(cottageId));
    }
    void Tell(const std::string& wish) {
        hub->Reply(
            R"({"objects":{"44501":{"type":"object_wish","id":44501,"object_id":44501,"location_id":3,"object_wish":)" +
            wish + "}}}");
    }
};
}  // namespace

TEST_F(WishesTest, AGrantedWishRaisesTheLevelAndBeginsThePause) {
    hub->locations->Init(hub->state);
    EXPECT_TRUE(cottage().hasActiveWish() && cottage().HasCompleteNotification());
    cottage().WishComplete();
    EXPECT_EQ(hub->resources->GetResource(apple)->amount(), 0);
    EXPECT_TRUE(cottage().isOnCooldown());
    EXPECT_FALSE(cottage().HasCompleteNotification());
    // One granted wish gives 11 experience, which lies within 10 to 40, the bounds of level 2.
    EXPECT_EQ(
        std::tuple(cottage().level(), cottage().GetMinXPForLevel(), cottage().wishExp(), cottage().GetMaxXPForLevel()),
        std::tuple(2, 10, 11, 40));

    cottage().WishComplete();
    EXPECT_EQ(cottage().wishExp(), 11) << "a wish is granted once";
    EXPECT_FALSE(cottage().isProcessing());
}

TEST_F(WishesTest, OnlyAnIdleObjectAsksForAWishAndARefusalFreesIt) {
    hub->locations->Init(hub->state);
    hub->sent.clear();
    // Neither an active wish nor a cooldown with time left may ask; a cooldown without time_left
    // is over, so the update after these two sends one request.
    Tell(R"({"level":1,"type_timer":"active"})");
    Tell(R"({"level":1,"type_timer":"cooldown","time_left":50})");
    EXPECT_TRUE(hub->sent.empty());
    Tell(R"({"level":1,"type_timer":"cooldown"})");  // the server still knows of the open wish
    EXPECT_EQ(hub->sent.size(), 1u);
    EXPECT_FALSE(cottage().isProcessing());
}

TEST_F(WishesTest, ANeighboursObjectSendsNothing) {
    hub->visiting = true;
    hub->locations->Init(hub->state);
    hub->sent.clear();
    cottage().WishComplete();
    cottage().WishCancel();
    Tell(R"({"level":1,"type_timer":"cooldown"})");
    EXPECT_TRUE(hub->sent.empty());
}
