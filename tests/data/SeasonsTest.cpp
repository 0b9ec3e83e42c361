/*
 * Builds seasons and episodes directly from raw records, without the library, and checks what
 * their constructors work out: start times, sorted plans, defaults for absent fields and dates as
 * text. Records that cannot be used must end in DataError.
 */
#include <gtest/gtest.h>
#include "data/seasons/Episodes.h"
#include "data/seasons/Seasons.h"
#include "engine/core/Failure.h"
#include "engine/records/Record.h"

namespace {
Ref<EpisodeData> Episode(const char* json) { return New<EpisodeData>(FromJson<RawEpisodeData>(json)); }
}  // namespace

TEST(Seasons, StagesFollowEachOther) {
    auto season = New<SeasonData>(FromJson<RawSeasonData>(
        R"({"id":1,"start_time":1000,"auto_generated_level":{"points":9},"ui":{"window_header":{"offset_x":4}},
        "global_tasks":[{"sort_index":2,"time":50},{"sort_index":1,"time":100},{"sort_index":3}],"rating_reward_config":{"enabled":1,"awards":[{"from":1,"to":3},{"from":4,"costs":[{"resource_id":1,"delta":2}]}]}})"));
    std::vector<int> starts;
    for (auto& stage : season->globalTasks) starts.push_back(stage.startTime);
    // Stages are sorted by sort_index, and each starts where the one before ends: 1000, then 1000
    // + 100, then 1100 + 50.
    EXPECT_EQ(starts, (std::vector{1000, 1100, 1150}));
    // Stages are counted from zero, so 2 is the third and last.
    EXPECT_TRUE(season->IsLastGlobalTaskStage(2));
    EXPECT_FALSE(season->skipConfig);
    EXPECT_EQ(season->ui.windowHeaderOffsetX, 4);
    EXPECT_EQ(season->ui.windowHeaderOffsetY, 0);
    EXPECT_FALSE(season->ratingRewardConfig->awards.at(0)->hasRewards());
    EXPECT_TRUE(season->ratingRewardConfig->awards.at(1)->hasRewards());
    EXPECT_THROW((void)New<SeasonData>(FromJson<RawSeasonData>(R"({"global_tasks":[],"ui":{}})")), DataError);
}

TEST(Episodes, TimesDatesAndPlans) {
    EXPECT_TRUE(Episode(R"({"time":0})")->isEndless());
    EXPECT_TRUE(Episode(R"({"end_time":0})")->isEndless());
    EXPECT_FALSE(Episode(R"({"time":3600})")->isEndless());
    auto plans = Episode(R"({"prolong":[{"time":7200},{"time":3600}]})");
    // The shorter plan comes first, though the record lists it second.
    EXPECT_EQ(plans->prolongPlans.at(0)->time(), 3600);
    EXPECT_THROW((void)Episode(R"({"parent_id":3})"), DataError);
    // 86400 seconds are one day, hence the second of January 1970. Without dates the text is
    // empty, and a start alone gets some words and a colon before it.
    struct {
        const char *record, *text;
    } cases[] = {{R"({"start_date":86400,"end_date":172800})", "02.01.70 - 03.01.70"}, {"{}", ""}};
    for (auto& [record, text] : cases) EXPECT_EQ(Episode(record)->GetFormattedAvailableDate(), text);
    EXPECT_TRUE(Episode(R"({"start_date":86400})")->GetFormattedAvailableDate().ends_with(": 02.01.70"));
}
