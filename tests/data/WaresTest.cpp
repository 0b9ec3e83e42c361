/*
 * Checks how wares are made from raw records, how they choose their level step and price, and how
 * the library ties them to objects. The first two tests call the factory directly; the last loads
 * a small library, because a ware's object and the search by tags are found there.
 */
#include <gtest/gtest.h>
#include "data/economy/Wares.h"
#include "data/library/Library.h"
#include "data/objects/AbstractObjectData.h"
#include "data/raw/Wares.h"
#include "engine/records/Record.h"
#include "tests/data/SmallLibrary.h"

namespace {
const Library& library = Library::Instance();

// Gives the factory's error text, or "none" when the ware could be made, so a missing refusal
// shows up as a plain mismatch.
std::string Refusal(const std::string& json) {
    try {
        WareFactory::GetAbstractWare(FromJson<RawWareData>(json));
        return "none";
    } catch (const std::exception& error) {
        return error.what();
    }
}
}  // namespace

TEST(Wares, TheLevelAndTheNumberBuiltChooseThePrice) {
    auto ware = WareFactory::GetAbstractWare(
        FromJson<RawWareData>(R"({"type":"resource","attributes":{"resource_costs":[{"resource_id":20,"delta":5}]},
        "level_limits":[{"level":5,"limit":2,"costs":[{"resource_id":1,"delta":-20},{"resource_id":3,"delta":5}]},{"level":1,"limit":1},{"level":10}]})"));
    // Steps are ordered by level, 1, 5, 10, whatever the record's order. At level 7 the first
    // build takes step 1; its limit of 1 is then used up, so the second takes step 5. With two
    // built it stays at 5, since step 10 is out of reach. Level 0 reaches no step and gets the
    // first.
    struct {
        int playerLevel, built, step;
    } cases[] = {{7, 0, 1}, {7, 1, 5}, {7, 2, 5}, {0, 0, 1}, {12, 0, 1}, {12, 9, 10}};
    for (auto& [level, built, step] : cases)
        EXPECT_EQ(ware->GetLevelLimitDataByBuildCount(level, built)->level, step) << level << ", " << built;
    // One list holds both: negative deltas are costs, positive ones are rewards.
    EXPECT_EQ(ware->GetCosts(7, 1), (std::vector<CostData>{{1, -20}}));
    EXPECT_EQ(ware->GetRewards(7, 1), (std::vector<CostData>{{3, 5}}));
    EXPECT_EQ(ware->GetLevelLimitData(7, true)->level, 5);
    // With true, a level below the first step gives null; with false it falls back to that step.
    EXPECT_FALSE(ware->GetLevelLimitData(0, true));
    EXPECT_EQ(ware->GetLevelLimitData(0, false)->level, 1);
    auto* middle = ware->GetLevelLimitData(7, true);
    EXPECT_EQ(ware->GetNextLevelLimitData(middle)->level, 10);
    EXPECT_EQ(ware->GetPreviousLevelLimitData(middle)->level, 1);
    EXPECT_TRUE(As<ResourceWareData>(ware)->isImmediateCollect());
}

TEST(Wares, TellWhyTheyCannotBeMade) {
    // The resource rows follow the order of the checks: each mends what the row before it lacked
    // and so fails at the next one.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"type":"object"})", "Object id attribute must be set"},
        {R"({"type":"object","attributes":{"object_id":5}})", "Object 5 not found"},
        {R"({"type":"character"})", "Character id attribute must be set"},
        {R"({"type":"resource"})", "Resource costs attribute must be set"},
        {R"({"type":"resource","attributes":{"resource_costs":[{"delta":-1}]}})",
         "Resources with positive costs not found"},
        {R"({"type":"resource","attributes":{"resource_costs":[{"delta":1}],"collect_type":"bag"}})",
         "Collect type 'bag' not supported"},
        {R"({"type":"resource","attributes":{"resource_costs":[{"delta":1}]}})",
         "WareData. Can't create level limits with null data"},
        {R"({"type":"gift"})", "Type gift is not supported"},
    };
    for (auto& [json, reason] : cases) EXPECT_EQ(Refusal(json), reason);
}

TEST(LibraryWares, BelongToTheirObjects) {
    LoadSmallLibrary(
        R"({"objects":[{"id":207,"type":"crop","alias":"wheat","location_id":1,"icon_file_id":100,"iso_width":2,"iso_height":2,"attributes":{"capacity":2,"delta":2,"resource_id":1,"cycle_time":30,
        "empty_state_id":1,"intermediate_state_id":2,"full_state_id":3},"states":[{"id":1},{"id":2},{"id":3}]}],
     "wares":[{"id":1,"type":"object","enabled":1,"file_id":100,"categories":["plants"],"index":{"plants":3},"tags":[4],"level_limits":[{}],"attributes":{"object_id":207}},
      {"id":2,"type":"object","enabled":1,"attributes":{"object_id":207}},{"id":3,"type":"object","enabled":0},{"id":4,"type":"resource","enabled":1,"level_limits":[{}],"attributes":{"resource_costs":[]}}]})");
    // Ware 3 is disabled and ware 2 has no level limits. The size is asserted because the lines
    // below index into the list.
    ASSERT_EQ(library.wares.size(), 2u);
    auto* wheat = As<CropWareData>(library.wares[0]);
    ASSERT_TRUE(wheat);
    // The ware's record has no location; this one comes from object 207.
    EXPECT_EQ(wheat->locationId(), 1);
    EXPECT_EQ(wheat->GetIndex("plants"), 3);
    EXPECT_EQ(library.GetObjectData(207)->GetWares(), std::vector<ObjectWareData*>{wheat});  // not the broken one
    EXPECT_EQ(library.wares[1]->iconUrl, "");
    // No list means no filter, so both wares come back, while an empty list matches none. With
    // several tags one match is enough: the ware has 4 but not 5.
    EXPECT_EQ(library.GetWaresByTags({}).size(), 2u);
    EXPECT_EQ(library.GetWaresByTags(std::vector{4, 5}), std::vector<AbstractWareData*>{wheat});
    EXPECT_TRUE(library.GetWaresByTags(std::vector<int>{}).empty());
}
