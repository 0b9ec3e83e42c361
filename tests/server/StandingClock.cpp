#include <gtest/gtest.h>
#include "server/WallClock.h"
#include "tests/story/StoryGame.h"

// A server's time moves only when its test moves it, however slow the machine is and whatever the day.
namespace {
struct StandingClock : testing::Environment {
    void SetUp() override { WallClock::standsAt = static_cast<double>(StoryGame::firstMorning); }
};
testing::Environment* standing = testing::AddGlobalTestEnvironment(new StandingClock);
}  // namespace
