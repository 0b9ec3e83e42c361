/*
 * Moves a traveller along a path of timed points and draws travellers from a list without early
 * repeats. The paths run on the global tween clock, so a test steps that clock by hand and notes
 * the signals in the order they come.
 */
#include <gtest/gtest.h>
#include <set>
#include "data/locations/Entourage.h"
#include "engine/scene/Tween.h"
#include "world/entities/Entourage.h"

namespace {
IRawLocationEntouragePathPoint At(int x, int y, int seconds, bool flipped = false, bool inverse = false) {
    IRawLocationEntouragePathPoint point;
    point.x = x;
    point.y = y;
    point.duration = seconds;
    point.flipped = flipped;
    point.use_inverse_state = inverse;
    return point;
}
}  // namespace

TEST(Entourage, WalksFromPointToPoint) {
    IRawLocationEntouragePath raw;
    raw.points = {At(0, 0, 1), At(10, 0, 2), At(10, 20, 3, true, true)};
    for (const char* type : {"curved", "linear"}) {
        raw.type = type;
        auto path = LocationEntourageData::CreatePath(raw);
        auto walk = New<EntourageObjectAnimationController>();
        std::string told;
        walk->targetPointReachedSignal.Add(walk, [&](bool flipped, bool inverse) {
            told += std::to_string(walk->position.x + walk->position.y).substr(0, 2) + (flipped ? "f" : "") +
                    (inverse ? "i " : " ");
        });
        walk->completeSignal.Add(walk, [&] { told += "end"; });
        walk->RunAnimation(path);
        const bool waits = path->type == "curved";
        // After 0.9 s the first point's one second is not yet over, so the curved walk still
        // stands at 0 while the linear one has left.
        for (int i = 0; i < 9; ++i) Tween::Step(0.1f);
        EXPECT_EQ(walk->position.x > 0, !waits) << type;  // a curved path first stays a while
        for (int i = 0; i < 60; ++i) Tween::Step(0.1f);
        // One target is reported, the last point: 10 + 20 gives "30", then its two flags, and
        // completion comes after it.
        EXPECT_EQ(told, "30fi end") << type;
    }
}

TEST(Entourage, SendsEachTravellerOnceBeforeAnyComesAgain) {
    auto handler = New<LocationEntourageHandler>(nullptr);
    for (int round = 0; round < 5; ++round) {
        std::set<int> seen;
        for (int i = 0; i < 3; ++i) seen.insert(handler->GetRandomEntityId({5, 6, 7}, 1));
        // Three draws from three candidates must give all of them, in whatever order, and the next
        // three begin a new round.
        EXPECT_EQ(seen, (std::set<int>{5, 6, 7}));
    }
    EXPECT_EQ(handler->GetRandomEntityId({9}, 2), 9);
}
