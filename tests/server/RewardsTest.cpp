/*
 * Checks the rules for calendar, playtime, wheel and cinema rewards as short scripts of commands
 * sent to a LocalServer. Every script goes through Play, which starts a new server and logs in,
 * then compares one value of each answer with the expected text. The steps of a script build on
 * each other, so their order and waiting times are part of what is tested.
 */
#include <gtest/gtest.h>
#include "server/LocalServer.h"
#include "tests/server/Caller.h"

namespace {
// One command and the single value to look at in its answer. The expected text is JSON, so a
// string carries its own quotes, and an empty text means that the path leads to nothing.
struct Step {
    double wait;
    const char *command, *params, *path, *expected;
};  // seconds of the server's clock, before

void Play(std::initializer_list<Step> steps) {
    // Loaded once and shared by all scripts, as reading the content is the same for each; the
    // player's progress starts anew with each server.
    static const World world = LoadWorld("content/world");
    LocalServer server(world);
    server.Start();
    Caller caller = Caller::LogIn(server.port());
    for (auto& step : steps) {
        // Adds to the clock's lead, so a wait is counted from the step before and not from the
        // start of the script.
        server.Behave([&](LocalServer::Conduct& conduct) { conduct.clockAhead += step.wait; });
        const Value answer = caller.Call(step.command, step.params);
        EXPECT_EQ(At(answer, step.path), step.expected)
            << step.command << " " << step.params << " " << step.path << "\n"
            << answer.ToJson();
    }
}
constexpr double day = 24 * 60 * 60;
}  // namespace

// Day 2 is refused before day 1 is taken, and doubling is refused before there is something to
// double. Day 1 then pays 20 and its doubling another 20, each a single time, and day 2 becomes
// free after 86400 seconds.
TEST(RewardRules, ADayOfTheCalendarIsTakenOnceAndDoubledOnce) {
    Play({{0, "trigger", R"({"id":2,"type":"daily_bonus"})", "error.type", "\"daily_bonus\""},
          {0, "daily-bonus/take-reward-ads", R"({"day_offset":1})", "error.type", "\"daily_bonus\""},
          {0, "trigger", R"({"id":1,"type":"daily_bonus"})", "data.applied_costs.daily_bonus",
           R"([{"resource_id":3,"delta":20}])"},
          {0, "trigger", R"({"id":2,"type":"daily_bonus"})", "error.type", "\"daily_bonus\""},
          {0, "daily-bonus/take-reward-ads", R"({"day_offset":1})", "data.applied_costs.daily_bonus_ads.0.delta", "20"},
          {0, "daily-bonus/take-reward-ads", R"({"day_offset":1})", "error.type", "\"daily_bonus\""},
          {day, "trigger", R"({"id":2,"type":"daily_bonus"})", "data.daily_bonus.current_day", "3"}});
}

// The milestone isn't found until the daily bonus has lifted the player's level. From then on 15
// seconds are left: a trigger at once achieves nothing and a claim is refused, while after those
// 15 seconds the reward can be claimed, but not twice.
TEST(RewardRules, PlayingOnIsRewardedFromTheSecondLevel) {
    Play({{20, "playtime-reward/milestone-trigger", R"({"id":24001})", "error.type", "\"not_found\""},
          {0, "trigger", R"({"id":1,"type":"daily_bonus"})", "data.playtime_rewards.24001.active_milestone_time_left",
           "15"},
          {0, "playtime-reward/milestone-trigger", R"({"id":24001})", "data.playtime_rewards.24001.achieved_milestones",
           "[]"},
          {0, "playtime-reward/get-milestone-reward", R"({"id":24001,"milestone_index":0})", "error.type",
           "\"playtime\""},
          {15, "playtime-reward/milestone-trigger", R"({"id":24001})",
           "data.playtime_rewards.24001.active_milestone_playtime", "300"},
          {0, "playtime-reward/get-milestone-reward", R"({"id":24001,"milestone_index":0})",
           "data.applied_costs.playtime_reward_milestone_get_reward.0.resource_id", "24001"},
          {0, "playtime-reward/get-milestone-reward", R"({"id":24001,"milestone_index":0})", "error.type",
           "\"playtime\""}});
}

// The free spin pays 50 of resource 1. Right after it the cooldown can't be skipped, which is
// refused as "idle", and object 24102 is refused because it isn't a wheel.
TEST(RewardRules, TheWheelPaysWhereItWasToStopAndThenRests) {
    const char* wheel = R"({"user_object_id":24101})";
    // the first one is free
    Play({{0, "wheel-spin", wheel, "data.applied_costs", R"({"fortune_wheel":[{"resource_id":1,"delta":50}]})"},
          {0, "wheel-skip-cooldown", wheel, "error.type", "\"idle\""},
          {0, "wheel-spin", R"({"user_object_id":24102})", "error.type", "\"object\""}});
}

TEST(RewardRules, TheLastFilmBringsTheChest) {
    // Fills in the command that all films share, so that a row shows just its wait, index and
    // expected value.
    auto film = [](double wait, const char* index, const char* path, const char* expected) {
        return Step{wait, "reward-ads/get-reward", index, path, expected};
    };
    // The films go in order and 45 seconds apart: index 1 is refused before index 0 was seen and
    // again right after it, then accepted 45 seconds later. The extra reward is absent after index
    // 2 and comes with index 5, the last. Six hours later the status of that film is back at 0.
    Play({film(0, R"({"user_object_id":24102,"index":1})", "error.type", "\"cinema\""),
          film(0, R"({"user_object_id":24102,"index":0})", "data.applied_costs.reward_ads",
               R"([{"resource_id":1,"delta":20}])"),
          film(0, R"({"user_object_id":24102,"index":1})", "error.type", "\"cinema\""),
          film(45, R"({"user_object_id":24102,"index":1})", "data.applied_costs.reward_ads.0.resource_id", "20"),
          film(45, R"({"user_object_id":24102,"index":2})", "data.applied_costs.extra_reward_ads", ""),
          film(45, R"({"user_object_id":24102,"index":3})", "data.objects.24102.reward_ads.time_left", ""),
          film(45, R"({"user_object_id":24102,"index":4})", "data.objects.24102.reward_ads.rewards.4.status", "1"),
          film(45, R"({"user_object_id":24102,"index":5})", "data.applied_costs.extra_reward_ads.0.resource_id", "2"),
          {6 * 60 * 60, "trigger", R"({"id":24102,"type":"object"})", "data.objects.24102.reward_ads.rewards.5.status",
           "0"}});
}
