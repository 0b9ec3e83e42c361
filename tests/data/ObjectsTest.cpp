/*
 * Loads small sets of objects into the shared library and checks what becomes of them: which are
 * refused, which class and graphic state they get, how upgrades build on each other and how the
 * library finds them. The helpers put the JSON together, Load hands it to the library, and the
 * test then fetches the finished objects by id. Because the library is shared, tests load their
 * own objects first and fetch them afterwards. A few tests do without loading and check action
 * points and construction stages on their own.
 */
#include <gtest/gtest.h>
#include "data/economy/RandomCosts.h"
#include "data/economy/Resources.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "data/objects/AreaUnlocks.h"
#include "data/objects/CustomDecorations.h"
#include "data/objects/Decorations.h"
#include "data/objects/Explorings.h"
#include "data/objects/Farms.h"
#include "data/objects/Generators.h"
#include "data/objects/ObjectUpgrades.h"
#include "data/objects/Stocks.h"
#include "data/raw/Objects.h"
#include "engine/core/Failure.h"
#include "features/economy/wares/WareCategories.h"
#include "net/UserObjectData.h"
#include "tests/data/SmallLibrary.h"

namespace {
Library& library = Library::Instance();
// Layers 11 to 13 belong to states 1 to 3. Layer 9 belongs to no state and serves the custom
// decorations, which name their layers directly.
const std::string layers =
    R"("object_layers":[{"id":11,"state_id":1,"texture_id":1,"atlas_id":5},{"id":12,"state_id":2,"texture_id":1,"animated":8,"atlas_id":5},{"id":13,"state_id":3,"texture_id":1,"atlas_id":6},{"id":9,"texture_id":1}])";
const std::string states = R"("states":[{"id":1},{"id":2},{"id":3}])";

// One object more: `members` come between its type and its states.
std::string ObjectJson(int id, const char* type, const std::string& members) {
    // A comma is placed on both sides of `members`, so it must not be empty. The size of 4 by 3 is
    // what the checks of action points below count on.
    return "{\"id\":" + std::to_string(id) + ",\"type\":\"" + type +
           "\",\"alias\":\"obj\",\"iso_width\":4,\"iso_height\":3," + members + "," + states + "}";
}

// `more` follows the layers directly, so it has to start with a comma when it is given.
void Load(const std::vector<std::string>& objects, const std::string& more = "") {
    std::string list;
    for (auto& object : objects) list += (list.empty() ? "" : ",") + object;
    LoadSmallLibrary("{\"objects\":[" + list + "]," + layers + more + "}");
}

// Action points are held by pointer, so they are compared by their coordinates, in the order of
// the list.
std::vector<std::pair<int, int>> Cells(const ActionPoints& points) {
    std::vector<std::pair<int, int>> cells;
    for (auto& point : points) cells.emplace_back(point->x, point->y);
    return cells;
}
}  // namespace

TEST(Objects, AFaultyObjectIsLeftOutAndTheOthersLoad) {
    std::vector<std::string> errors;
    // The hook holds a reference to the local list, so it has to be reset before the test ends; a
    // later log line would otherwise write to a list that is gone.
    logHook = [&](LogKind, const std::string& line) { errors.push_back(line); };
    // The first six objects have one fault apiece and the seventh is good. For object 5 the width
    // is 4, so x may be at most 3 and a point at x=4 is refused. Object 7 has a point at x=-1 and
    // still loads.
    Load(
        {ObjectJson(1, "", R"("attributes":{})"),
         R"({"id":2,"type":"decoration","iso_width":1,"iso_height":1,"states":[{"id":1}]})",
         R"({"id":3,"type":"decoration","iso_width":0,"iso_height":1,"attributes":{},"states":[{"id":1}]})",
         R"({"id":4,"type":"decoration","iso_width":1,"iso_height":1,"attributes":{}})",
         ObjectJson(5, "decoration", R"("attributes":{},"action_points":[{"x":4,"y":0}])"),
         ObjectJson(6, "farm", R"("attributes":{},"upgrades":[{"type":"upgrade","index":1}])"),
         ObjectJson(
             7, "decoration",
             R"("attributes":{"state_id":1},"action_points":[{"x":3,"y":2},{"x":-1,"y":0}],"selectable":2,"flippable":1,"passable":99)")});
    logHook = nullptr;
    EXPECT_EQ(library.objects.size(), 1u);
    // The lines are joined so that a reason is found wherever it was logged, whatever comes before
    // or after it.
    std::string all;
    for (auto& line : errors) all += line + "\n";
    for (
        const char* reason :
        {"Type must be not null", "Type [decoration] data must be not null",
         "Width must be greater than 0. Object id 3", "States data must be not null",
         "Create action point error. Object id 5. Action point position (x=4, y=0) would be out of object bounds [4, 3]",
         "Upgrade attributes must be not null"})
        EXPECT_NE(all.find(reason), all.npos) << reason;
    AbstractObjectData* bench = library.GetObjectData(7);
    // The flags are read differently: 2 does not make an object selectable, 1 makes it flippable,
    // and a passable value of 99 counts as passable.
    EXPECT_FALSE(bench->selectable);
    EXPECT_TRUE(bench->flippable);
    EXPECT_TRUE(bench->isPassable());
    EXPECT_EQ(bench->GetDefaultConstructedState()->id, 1);
}

// On a single cell the points fall together at 0,0 and the duplicates are kept, so two workers
// still have two entries. On 4 by 3 the points around the object are the left and right ones with
// 2,2 added between them.
TEST(Objects, DefaultActionPoints) {
    struct {
        int width, height;
        std::vector<std::pair<int, int>> leftRight, around;
    } cases[] = {{1, 1, {{0, 0}, {0, 0}}, {{0, 0}, {0, 0}}}, {4, 3, {{1, 2}, {3, 1}}, {{1, 2}, {2, 2}, {3, 1}}}};
    for (auto& [width, height, leftRight, around] : cases) {
        EXPECT_EQ(Cells(DefaultActionPoints::CreateLeftRightPoints(width, height)), leftRight);
        EXPECT_EQ(Cells(DefaultActionPoints::CreatePointsAroundObject(width, height)), around);
    }
}

TEST(Objects, WorkersSpreadOverTheActionPoints) {
    // Five points in a row at y=0 on an object of 5 by 5, of which x=1 and x=4 are required.
    ActionPoints points;
    for (int x = 0; x < 5; ++x)
        points.push_back(New<ActionPointData>(x, 0, 5, 5, IActionPointDataObject{x, 0, 0, "", x == 1 || x == 4}));
    // The strategy remembers which points it has handed out, so the results below depend on the
    // order of the calls.
    auto strategy = New<ActionPointWithoutRepeatsStrategy>(points);
    auto next = [&] { return strategy->GetPoint(10, 10, false, 10, 10, true); };
    EXPECT_EQ(next()->x, 1);  // the nearest required one
    EXPECT_EQ(next()->x, 4);
    // A set is used because the order of the three free points is not part of the check, just that
    // none is handed out twice.
    std::set<int> others;
    for (int i = 0; i < 3; ++i) others.insert(next()->x);
    EXPECT_EQ(others, (std::set{0, 2, 3}));
    EXPECT_EQ(next()->x, 1);  // all are taken: the nearest again
    // Freeing one point makes it the next choice although x=1 is required. The other points are
    // therefore still taken, even after x=1 was handed out a second time.
    strategy->ClearEngagedPoint(points[2]);
    EXPECT_EQ(next()->x, 2);
    // Mirroring swaps the coordinates: the point at 3,0 comes back with y=3.
    EXPECT_EQ(strategy->GetPoints(true)[3]->y, 3);  // mirrored
}

TEST(Objects, EachUpgradeAddsToTheAttributesBeforeIt) {
    // Buildups and upgrades are counted separately, so both can have an index 1. Upgrade 2 names
    // just two fields; what else it shows has to come from the base or from upgrade 1.
    Load({ObjectJson(1, "farm", R"("attributes":{"action":"a","state_idle_id":1,"bubble_offset_y":3},"upgrades":[
        {"type":"buildup","index":1,"buildup_state_id":2,"upgrade_attributes":{"icon_file_id":100}},
        {"type":"upgrade","index":1,"alias":"better","upgrade_attributes":{"cycle_count":5,"bubble_offset_y":7,"usage_costs":[{"resource_id":1,"delta":-4}]}},
        {"type":"upgrade","index":2,"upgrade_attributes":{"state_idle_id":2,"use_feed_menu":1}}])")});
    AbstractObjectData* farm = library.GetObjectData(1);
    // An upgrade holds a full set of attributes of the object's own class, already merged, so
    // callers need not look at earlier stages.
    auto at = [&](int index) -> FarmAttributes& {
        return dynamic_cast<FarmAttributes&>(*farm->GetUpgrade(index)->attributes);
    };
    // The base itself stays as it was: the cycle count of 5 belongs to upgrade 1 and must not leak
    // back.
    EXPECT_EQ(farm->AttributesAs<FarmAttributes>().cycleCount, 0);
    EXPECT_EQ(farm->GetAttributes()->BubbleOffsetY, 3);
    EXPECT_EQ(at(1).cycleCount, 5);
    EXPECT_EQ(at(1).BubbleOffsetY, 7);
    // Upgrade 1 names no idle state and keeps state 1 from the base, until upgrade 2 replaces it
    // with state 2.
    EXPECT_EQ(at(1).idleState->id, 1);
    EXPECT_EQ(at(2).cycleCount, 5);
    EXPECT_EQ(at(2).BubbleOffsetY, 0);  // a plain number always counts
    // The costs come from upgrade 1 and the action from the base, so values pass through more than
    // one stage.
    EXPECT_EQ(at(2).useCosts.size(), 1u);
    EXPECT_EQ(at(2).actionAlias, "a");
    EXPECT_EQ(at(2).idleState->id, 2);
    // The argument is the stage already reached: after 0 comes the buildup with index 1, and after
    // 1 there is none, which gives null.
    EXPECT_EQ(farm->GetNextBuildup(0)->buildupState()->id, 2);
    EXPECT_EQ(farm->GetNextBuildup(0)->iconUrl, library.GetFileUrl(100));
    EXPECT_EQ(farm->GetNextBuildup(1), nullptr);
    EXPECT_EQ(farm->GetBuildupCount(), 1);
    EXPECT_EQ(Cells(farm->GetUpgrade(1)->actionPoints), Cells(farm->actionPoints));  // of farms, always all around
}

TEST(Objects, CountsConstructionStages) {
    std::vector<Ref<ObjectUpgrade>> stages;
    for (int index : {1, 2, 3}) {
        RawUpgradesObjectData stage;
        stage.index = index;
        stages.push_back(New<ObjectUpgrade>(stage));
    }
    const ConstructionBehavior behavior(stages);
    // A stage counts if its index is above `begin` and not above `end`: from 1 to 3 these are
    // stages 2 and 3. An end beyond the last stage adds nothing, so 0 to 9 gives 3. If no stage
    // lies in the range, the result is INT_MAX and not 0.
    struct {
        int begin, end, count;
    } cases[] = {{0, 2, 2}, {1, 3, 2}, {1, 1, INT_MAX}, {3, 1, INT_MAX}, {0, 9, 3}};
    for (auto [begin, end, count] : cases) EXPECT_EQ(behavior.CountConstruct(begin, end), count) << begin << " " << end;
}

TEST(Objects, WhatATapOnADecorationDoes) {
    // A known interaction wins over the hint. An unknown one is ignored, so the hint is used if
    // there is one, and otherwise the object gets neither of the two configs.
    struct {
        const char* attributes;
        const char* kind;
    } cases[] = {{R"({"interaction":{"type":"show_info_window"},"hint_message_alias":"h"})", "window"},
                 {R"({"interaction":{"type":"dance"},"hint_message_alias":"h"})", "hint"},
                 {R"({"interaction":{"type":"dance"}})", "nothing"}};
    for (auto& [attributes, kind] : cases) {
        // A type that the program does not know is loaded as a decoration and is also listed under
        // that type, so newer data does not lose objects.
        Load({ObjectJson(1, "a type of the future", std::string("\"attributes\":") + attributes)});
        auto* decoration = As<DecorationObjectData>(library.GetObjectData(1));
        IInteractionConfig* config = decoration->getInteractionConfig();
        // The casts serve as the test for the kind: one that does not fit gives null and the next
        // is tried.
        EXPECT_EQ(As<DecorationInteractionConfig>(config) ? "window"
                  : As<DecorationWithHintConfig>(config)  ? "hint"
                                                          : "nothing",
                  std::string(kind));
        EXPECT_EQ(library.GetObjectsByTypes({"decoration"}).size(), 1u);
    }
}

TEST(Objects, Generators) {
    Load(
        {ObjectJson(
             1, "generator",
             R"("attributes":{"capacity":30,"delta":10,"resource_id":1,"cycle_time":7,"full_state_id":2,"costs":[{"resource_id":1,"delta":-10},{"resource_id":3,"delta":5},{"resource_id":4,"delta":0}]})"),
         ObjectJson(
             2, "crop",
             R"("attributes":{"capacity":10,"delta":10,"resource_id":77,"full_state_id":2,"recharge_config":{"state_ready_to_recharge":3,"recharge_time":9}})")});
    // Costs are split by sign: -10 is what using the tree takes, 5 is what it gives, and the entry
    // with 0 appears in neither list.
    auto* tree = As<GeneratorObjectData>(library.GetObjectData(1));
    EXPECT_TRUE(tree->isAccumulative());
    // Half of 7 is rounded down to 3, as whole numbers are divided.
    EXPECT_EQ(tree->halfCycleTime(), 3);
    EXPECT_EQ(tree->useCosts(), (std::vector{CostData(1, -10)}));
    EXPECT_EQ(tree->useRewards(), (std::vector{CostData(3, 5)}));
    // The experience reward is the entry for resource 3, picked out of the same rewards.
    EXPECT_EQ(*tree->GetExperienceReward(), CostData(3, 5));
    EXPECT_EQ(tree->GetDefaultConstructedState()->id, 2);
    EXPECT_FALSE(tree->fertilizable());
    // The tree is listed with resource 1, which it produces, so the way from a resource to its
    // producers works as well.
    EXPECT_EQ(library.GetResourceData(1)->GetProductionLibObjects(), (std::vector<AbstractObjectData*>{tree}));
    auto* crop = As<CropObjectData>(library.GetObjectData(2));
    // The tree has room for 30 and gives 10 at a time, while the crop has room for a single
    // portion of 10 and does not accumulate.
    EXPECT_FALSE(crop->isAccumulative());
    // The state for recharging takes precedence over the full state 2 that the crop also names.
    EXPECT_EQ(crop->GetDefaultConstructedState()->id, 3);
    EXPECT_EQ(crop->rechargeTime(), 9);
}

TEST(Objects, AStockShowsHowMuchIsLeft) {
    // The amounts are given as 20, 0, 10, so the choice of a state must not rely on the order in
    // the data.
    Load({ObjectJson(
        1, "stock",
        R"("attributes":{"state_id":3,"resource_id":1,"stock_visual_states":[{"amount":20,"state_id":3},{"amount":0,"state_id":1},{"amount":10,"state_id":2}]})")});
    auto& stock = library.GetObjectData(1)->AttributesAs<StockAttributes>();
    // The state chosen has the highest amount that is still below what is left. With 25 left that
    // is 20, so state 3; with exactly 20 left it is 10, so state 2. With 0 left no amount is
    // below, and the stock falls back to its own state 3.
    struct {
        int left, state;
    } cases[] = {{25, 3}, {20, 2}, {10, 1}, {5, 1}, {0, 3}};
    for (auto [left, state] : cases) EXPECT_EQ(stock.GetVisualStateForAmount(left)->id, state) << left;
    // No delta is given in the JSON, and 1 is the default.
    EXPECT_EQ(stock.Delta, 1);
}

TEST(Objects, Explorings) {
    Load(
        {ObjectJson(
             1, "exploring",
             R"("attributes":{"state_idle_id":2,"rewards":[{"resource_id":1,"delta":5},{"resource_id":3,"delta":0},{"resource_id":3,"delta":-3}]})"),
         ObjectJson(
             2, "target_exploring",
             R"("attributes":{"change_costs_price":{"delta":-25},"rewards":[{"resource_id":3,"delta":1,"targetable":true,"target_delta":4}]})"),
         ObjectJson(3, "iterated_exploring", R"("attributes":{"iteration_count":3})")});
    AbstractObjectData* mine = library.GetObjectData(1);
    EXPECT_EQ(mine->GetDefaultConstructedState()->id, 2);
    // Resource 3 appears with 0 and -3, and neither counts as something produced, so resource 1 is
    // left.
    EXPECT_EQ(mine->GetProdResources(), (std::vector{library.GetResourceData(1)}));
    auto* wreck = As<TargetExploringObjectData>(library.GetObjectData(2));
    // The price is stored as a negative change of -25 and returned as a positive amount.
    EXPECT_EQ(wreck->GetChangeCostsPrice(), 25);
    // The argument asks for the amount of a targeted reward, so 4 is returned instead of the usual
    // 1.
    EXPECT_EQ(wreck->AttributesAs<ExploringAttributes>().rewards.at(0)->GetDelta(true), 4);
    // The user data must already carry the part for a target exploring, since an object of this
    // type is read through it.
    EXPECT_TRUE(dynamic_cast<RawExploringUserObjectData&>(*wreck->GetDefaultUserObjectData(false)).target_exploring);
    auto* cave = As<IteratedExploringObjectData>(library.GetObjectData(3));
    EXPECT_EQ(cave->iterationCount(), 3);
    // No points for the broken state are given, so the default left and right points for 4 by 3
    // are used.
    EXPECT_EQ(Cells(cave->brokenActionPoints()), Cells(DefaultActionPoints::CreateLeftRightPoints(4, 3)));
}

TEST(Objects, CustomDecorations) {
    Load(
        {ObjectJson(
             1, "custom_decoration",
             R"("attributes":{"states":[{"index":5,"sort_index":3,"state_id":1},{"index":6,"sort_index":1,"state_id":2}],"layers":[{"index":1,"layer_ids":[9]},{"index":2,"layer_ids":[77,0]}],"default_state_index":6})"),
         ObjectJson(2, "custom_decoration", R"("attributes":{"states":[{"index":5}],"layers":[{}],"hint_alias":"h"})")},
        "");
    auto* fountain = As<CustomDecorationObjectData>(library.GetObjectData(1));
    // States are ordered by their sort index, so index 6 with sort index 1 comes before index 5
    // with 3. GetCustomState instead goes by the index itself and gives null for an unknown one.
    EXPECT_EQ(fountain->GetCustomStates().at(0)->index, 6);
    EXPECT_EQ(fountain->GetCustomState(5)->id, 1);
    EXPECT_EQ(fountain->GetCustomState(7), nullptr);
    // Layer 9 exists and is found, while 77 and 0 do not, so the second set is an empty list and
    // not one with null entries.
    EXPECT_EQ(fountain->GetCustomLayersData(1).size(), 1u);
    EXPECT_TRUE(fountain->GetCustomLayersData(2).empty());
    // A new object starts with the state named as the default in the attributes, not with the
    // first one in the sorted list.
    EXPECT_EQ(static_cast<RawCustomDecorationData&>(*fountain->GetDefaultUserObjectData(false))
                  .custom_decoration->state_index,
              6);
    auto* broken = As<CustomDecorationObjectData>(library.GetObjectData(2));  // one set of layers is no choice
    // The object still loads and keeps its one state, but the hint from the JSON is not taken
    // over.
    EXPECT_EQ(broken->GetCustomStates().size(), 1u);
    EXPECT_EQ(broken->hintAlias(), "");
}

TEST(Objects, WhatOpensAreas) {
    Load(
        {ObjectJson(
             1, "phase_area_unlock",
             R"("attributes":{"area_id":2,"phases":[{"state_id":1,"usage_cost":{"resource_id":1,"delta":-2}},{"state_id":88},{"state_id":3,"reward_cost":{"resource_id":1,"delta":4}}]})"),
         ObjectJson(2, "area_lock_object", R"("attributes":{"area_buildup_states":{"0":1,"2":3}})")});
    auto* bridge = As<PhaseAreaUnlockObjectData>(library.GetObjectData(1));
    // The object is asked through the interface, which lets other code learn which area it opens
    // without knowing its class.
    EXPECT_EQ(As<IAreaUnlocker>(bridge)->UnlockAreaId(), 2);
    // State 88 of phase 1 does not exist, so the picture of phase 2 is used. Phases are counted
    // from zero.
    EXPECT_EQ(bridge->GetGraphicStateByPhase(1)->id, 3);  // a phase without a picture shows the next one
    EXPECT_EQ(bridge->GetGraphicStateByPhase(2)->id, 3);
    EXPECT_EQ(bridge->GetUsageCostByPhase(0), CostData(1, -2));
    // Phase 0 has a usage cost and no reward, so the result is empty and has to be checked before
    // use.
    EXPECT_FALSE(bridge->GetRewardCostByPhase(0));
    auto* fence = As<AreaLockObjectData>(library.GetObjectData(2));
    // The argument is the key of the map and not a state id: key 2 leads to state 3. Key 1 is
    // absent, although 1 does appear as a value.
    EXPECT_EQ(fence->GetAreaBuildUpState(2)->id, 3);
    EXPECT_FALSE(fence->HasGraphicState(1));
}

TEST(Objects, OneThatTheServerDoesNotKnowYet) {
    Load(
        {ObjectJson(1, "crop", R"("attributes":{},"flippable":1)"), ObjectJson(2, "decoration", R"("attributes":{})")});
    auto crop = library.GetObjectData(1)->GetDefaultUserObjectData(true),
         bench = library.GetObjectData(2)->GetDefaultUserObjectData();
    // The record has to contain the part for a crop, because the class of the user data follows
    // that of the object.
    EXPECT_TRUE(dynamic_cast<RawCropUserObjectData&>(*crop).crop);
    EXPECT_EQ(crop->object_id, 1);
    EXPECT_EQ(crop->flipped, 1);
    EXPECT_EQ(crop->movable, 1);
    // The id is zero or negative, which keeps it apart from objects with a positive id.
    EXPECT_LE(crop->id, 0);
    EXPECT_EQ(bench->flipped, 0);
    EXPECT_EQ(bench->movable, 0);
}

TEST(Objects, EvolutionsAndStoredObjects) {
    const std::string stored =
        R"(,"resources":[{"id":1,"type":"basic"},{"id":50,"type":"stored_object","object_id":2,"storable":1}])";
    // The two objects evolve into each other, but just the first has the flag set to 1. Object 2
    // therefore names 1 as a parent, while the 2 in the other flag does not count.
    Load({ObjectJson(1, "decoration", R"("attributes":{},"evolution":{"object_id":2,"affect_ware_limit":1})"),
          ObjectJson(2, "decoration", R"("attributes":{},"evolution":{"object_id":1,"affect_ware_limit":2})")},
         stored);
    EXPECT_EQ(library.GetObjectData(2)->GetAffectWareEvolutionParentIds(), std::vector{1});
    EXPECT_TRUE(library.GetObjectData(1)->GetAffectWareEvolutionParentIds().empty());
    // Object 2 is storable because resource 50 points to it and is itself storable; the object's
    // own record says nothing about it.
    EXPECT_TRUE(library.GetObjectData(2)->storable());
    EXPECT_FALSE(library.GetObjectData(1)->storable());
    // Resource 50 now points to an object that is not loaded. This must not stop the loading of
    // the remaining one.
    Load({ObjectJson(1, "decoration", R"("attributes":{})")}, stored);  // one resource without its object
    EXPECT_TRUE(library.GetObjectData(1));
}

TEST(Objects, LookupsByTypeTagAndCategory) {
    Load({ObjectJson(1, "farm", R"("attributes":{},"tags":[4,5])"), ObjectJson(2, "plot", R"("attributes":{})"),
          ObjectJson(3, "farm", R"("attributes":{},"tags":[5])")});
    auto ids = [](const std::vector<AbstractObjectData*>& objects) {
        std::vector<int> found;
        for (auto* object : objects) found.push_back(object->id);
        return found;
    };
    // The result follows the order of the requested types, so the plot comes first. A type asked
    // for twice is delivered twice, and an unknown one adds nothing.
    EXPECT_EQ(ids(library.GetObjectsByTypes({"plot", "unknown", "farm", "plot"})), (std::vector{2, 1, 3, 2}));
    // One matching tag is enough: nobody has tag 9, yet both farms are found through 5. With no
    // tags requested nothing matches.
    EXPECT_EQ(ids(library.GetObjectsByTags({5, 9})), (std::vector{1, 3}));
    EXPECT_TRUE(library.GetObjectsByTags({}).empty());
    EXPECT_EQ(library.GetObjectData(99), nullptr);
    // One of the two names has no category and is skipped without a null. The category found is
    // the very object from the menu's own list, not a copy.
    auto trees = library.GetBuildMenuCategoriesByNames({"new", "trees"});
    ASSERT_EQ(trees.size(), 1u);
    EXPECT_EQ(trees[0], library.GetBuildMenuCategories()[2]);
}
