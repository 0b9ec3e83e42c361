/*
 * Walks a trader through arrival, stay and departure by stepping tweens by hand, so no real time
 * passes. Signal handlers record the path and the order of completions, which the checks then
 * compare.
 */
#include <gtest/gtest.h>
#include "engine/scene/Tween.h"
#include "world/objects/TraderMoveBehavior.h"

TEST(TraderMoveTest, ComesStaysAndGoes) {
    auto trader = New<TraderMoveBehavior>(10.f, std::nullopt, 2, 4);
    trader->arrivalStartPoint = {2, 8};
    trader->departureEndPoint = {30, 0};
    std::string events;
    std::vector<Point> way;
    trader->updatePositionSignal.Add(trader, [&](Point point) { way.push_back(point); });
    trader->arrivalCompleteSignal.Add(trader, [&] { events += "come "; });
    trader->departureCompleteSignal.Add(trader, [&] { events += "gone "; });
    auto pass = [](int seconds) {
        for (int i = 0; i < seconds * 10; ++i) Tween::Step(0.1f);
    };

    trader->OnViewInit();
    pass(1);
    // A repeated init halfway through the arrival must not report a second "come".
    trader->OnViewInit();
    EXPECT_FALSE(trader->canInteract);
    EXPECT_GT(way.back().x, 2);
    EXPECT_LT(way.back().x, 10);
    pass(2);
    EXPECT_TRUE(trader->canInteract);
    EXPECT_EQ(way.back(), Point(10, 0));
    trader->StartDepartureAnimation();
    pass(1);
    EXPECT_EQ(events, "come ");
    // Removal one second into the departure ends it at once, and the later Clear and stop must not
    // add another "gone".
    trader->OnObjectRemove();
    EXPECT_EQ(events, "come gone ");
    EXPECT_FALSE(trader->canInteract);
    trader->Clear();
    trader->StopMoveAnimation();
    EXPECT_EQ(events, "come gone ");
}
