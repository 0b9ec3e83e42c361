/*
 * Checks the isometric ground: the conversion between cells and screen, what a cell allows, the
 * search for room, the rules for placing, and the ways between cells. Lay builds a square layout,
 * Place puts a thing on it without asking whether it fits, and Free and Way turn the answers into
 * short texts. Tiles and areas are listed column by column, so cell (x, y) is entry x * size + y.
 * The tests open and lock areas by changing the shared Areas object.
 */
#include <gtest/gtest.h>
#include <limits>
#include "engine/core/Random.h"
#include "world/grid/LocationIsometricLayout.h"

namespace {
struct Areas : AreaStates {
    bool IsAreaUnlocked(int id) const override { return std::ranges::count(open, id); }
    // Changing this list is enough for questions about room and placing. For ways the tests also
    // send the locked or unlocked signal.
    std::vector<int> open{1};
};

struct Thing : IsoObjectModel, IGridNodeEntity {
    using IsoObjectModel::IsoObjectModel;
    // A thing with cost 0 is a wall; any cost above that lets people through at that price.
    bool passable() const override { return cost > 0; }
    int passableCost() const override { return cost; }
    bool SupportDecorationAbove() const override { return flat; }
    bool CanBePlacedOnFlatDecorations() const override { return onFlat; }
    int cost = 0;
    bool flat = false, onFlat = false;
};

struct GridTest : testing::Test {
    // Entries that are not given become tile 0 in area 1, which is open by default. Size and areas
    // are handed over before the layout is set.
    void Lay(int size, std::vector<int> tiles = {}, std::vector<int> areaIds = {}) {
        tiles.resize(static_cast<size_t>(size * size));
        areaIds.resize(tiles.size(), 1);
        layout->worldSize = size;
        layout->InitAreasHandler(areas);
        layout->SetLayout(tiles, areaIds);
    }
    std::string Free(float x, float y, int width = 1, int height = 1) {
        auto point = layout->GetFreePoint(x, y, width, height, false);
        return point ? std::to_string(int(point->x)) + "," + std::to_string(int(point->y)) : "none";
    }
    // Writes two digits for a cell, so "15" is (1, 5); this reads well only while coordinates stay
    // below 10.
    std::string Way(Point from, Point to, int ignore = 0) {
        std::string way;
        for (Point point : layout->GetPath(from.x, from.y, to.x, to.y, ignore))
            way += std::to_string(int(point.x)) + std::to_string(int(point.y)) + " ";
        return way;
    }
    Ref<Thing> Place(int x, int y, int width = 1, int height = 1, int cost = 0) {
        auto thing = New<Thing>(static_cast<float>(x), static_cast<float>(y), width, height);
        // Set before the nodes are engaged, so the layout meets the thing with its final cost.
        thing->cost = cost;
        layout->EngageNodes(thing, true);
        return thing;
    }
    Ref<Areas> areas = New<Areas>();
    Ref<LocationIsometricLayout> layout = New<LocationIsometricLayout>();
};
}  // namespace

TEST(Isometric, BetweenCellsAndThePlane) {
    // A cell lies (x - y) * 16 to the right and (x + y) * 8 down: 7 * 16 = 112 and 13 * 8 = 104.
    EXPECT_EQ(IsometricUtil::WorldToScreen(10, 3), Vec2(112, -104));
    // The points sit on or just beside cell borders. Results are rounded down, not towards zero,
    // so a hair above the origin is already cell (-1, -1).
    struct {
        Vec2 screen, cell;
    } cases[] = {{{0, -8}, {0, 0}},       {{16, -8}, {1, 0}},      {{15.99f, -8}, {0, 0}},
                 {{16, -7.99f}, {0, -1}}, {{0, 0.001f}, {-1, -1}}, {{32, 0}, {1, -1}}};
    for (auto& [screen, cell] : cases)
        EXPECT_EQ(IsometricUtil::ScreenToIsoVector(screen), cell) << screen.x << " " << screen.y;
    auto at = [](float x) { return New<IsoObjectModel>(x, 0.f, 1, 1); };
    // The result is the second distance less the first, rounded with halves going to the even
    // number: 1.5 gives 2, but 0.5 gives 0.
    EXPECT_EQ(PositionComparer::CompareByDistance(at(3), at(4.5f), {}), 2);
    EXPECT_EQ(PositionComparer::CompareByDistance(at(3), at(3.5f), {}), 0);
    EXPECT_EQ(PositionComparer::CompareByDistance(at(4), at(1), {}), -3);
}

TEST(Isometric, WhatStandsInFrontIsDeeper) {
    auto object = New<IsoObjectModel>(0.f, 0.f, 2, 3);
    int moves = 0;
    object->changePositionSignal.Add(object, [&] { ++moves; });
    object->Move(10, 4);
    object->Move(10, 4);
    EXPECT_EQ(moves, 1);
    EXPECT_EQ(object->screenPosition, Vec2(96, -112));
    // 132 is eight times the sum of the centre's coordinates, 11 + 5.5.
    EXPECT_NEAR(object->GetDepth(), 132.015f, 0.0051f);
    EXPECT_TRUE(object->IsPointInBounds({10, 4}));
    // The far edge is outside: a width of 2 from x = 10 covers 10 and 11.
    EXPECT_FALSE(object->IsPointInBounds({12, 4}));
    std::set<std::pair<float, float>> border;
    for (int i = 0; i < 200; ++i) {
        Point point = object->GetRandomBottomInnerBorderPoint();
        border.insert({point.x, point.y});
    }
    // Of the 2 by 3 cells these are the last column and the last row, the two sides that face the
    // viewer.
    EXPECT_EQ(border, (std::set<std::pair<float, float>>{{10, 6}, {11, 6}, {11, 5}, {11, 4}}));
}

TEST_F(GridTest, CellsKnowTheirGroundAndWhatStandsThere) {
    Lay(3, {0, 1, 2, 3, 4, 5, 9});
    // The letters stand for available, land and canBeEngaged. The tile numbers are not a set of
    // flags: 5 differs from 1 and 4 taken together, and 9 is treated like 0.
    const char* expected[] = {"TTT", "FTT", "TFT", "FFT", "TTF", "TFF", "TTT"};
    for (int i = 0; i < 7; ++i) {
        auto* node = layout->GetLayoutNode(float(i / 3), float(i % 3));
        EXPECT_EQ(
            std::string() + (node->available ? 'T' : 'F') + (node->land ? 'T' : 'F') + (node->canBeEngaged ? 'T' : 'F'),
            expected[i]);
    }
    Lay(4);
    auto flat = Place(1, 1, 1, 1, 14);
    flat->flat = true;
    auto above = Place(1, 1), third = Place(1, 1);
    auto* node = layout->GetLayoutNode(1, 1);
    EXPECT_EQ(layout->GetPlacedObject(1, 1), flat.get());
    EXPECT_EQ(static_cast<IGridNodeEntity*>(node->AboveEntity), above.get());
    layout->EngageNodes(flat, false);
    EXPECT_FALSE(node->engaged());
    // Taking the flat thing away leaves the upper one in its place, and the cell keeps a cost of
    // 14 although the upper one has cost 0.
    EXPECT_TRUE(node->AboveEntity);
    EXPECT_EQ(node->passableCost(), 14);
    areas->open = {};
    EXPECT_EQ(layout->GetPlacedObject(1, 1), nullptr);
    EXPECT_EQ(layout->GetNodeAreaId(-0.5f, 0), 0);
    EXPECT_FALSE(layout->IsAreaUnlockedAtPoint(4, 0));
}

TEST_F(GridTest, RoomIsFoundFromNearToFar) {
    Lay(10);
    std::vector<Ref<Thing>> placed;
    // Each place found is filled at once, so the next search has to go one further round the
    // start.
    for (const char* place : {"5,5", "6,5", "6,6", "5,6", "4,6"}) {
        EXPECT_EQ(Free(5, 5), place);
        placed.push_back(Place(place[0] - '0', place[2] - '0'));
    }
    // An area may not touch the far edge: 8 + 2 reaches 10 and is refused, 7 + 2 is not.
    EXPECT_FALSE(layout->IsFreeArea(8, 0, 2, 2, false));
    EXPECT_TRUE(layout->IsFreeArea(7, 0, 2, 2, false));
    // The place a moved thing came from stays reserved: (2, 2) lies within these bounds and counts
    // as taken though nothing stands there.
    layout->SetMovableEntityStartBounds({1, 1, 2, 2});
    EXPECT_FALSE(layout->IsFreeArea(2, 2, 1, 1, false));
    EXPECT_EQ(layout->GetFreePointsAroundBounds({4, 4, 1, 1}, false).size(), 3u + 3 + 5 + 4);
    areas->open = {};
    EXPECT_EQ(Free(5, 5), "none");
    EXPECT_FALSE(layout->GetFreeStartPoint(1, 1, false));
}

TEST_F(GridTest, PlacingAsksForGroundAreaAndNeighbours) {
    std::vector<int> tiles(100), areaIds(100, 1);
    tiles[3 * 10 + 3] = 2;
    tiles[5 * 10 + 5] = 4;
    areaIds[7 * 10 + 7] = 2;
    Lay(10, tiles, areaIds);
    auto thing = New<Thing>(0.f, 5.f, 1, 1);
    auto fits = [&](float x, float y) {
        thing->Move(x, y);
        return layout->CanPlaceObject(thing);
    };
    EXPECT_FALSE(layout->CanPlaceObject(thing));  // the first column
    EXPECT_TRUE(layout->GetIsoGroundCollisionData(thing)[0].enabled);
    EXPECT_TRUE(fits(1, 5));
    // Four different reasons: no land, a tile that cannot be engaged, a locked area, and a cell
    // outside the grid.
    EXPECT_FALSE(fits(3, 3) || fits(5, 5) || fits(7, 7) || fits(10, 5));
    thing->waterObject = true;
    EXPECT_TRUE(fits(3, 3));
    EXPECT_FALSE(fits(1, 5));
    thing->waterObject = false;
    auto rug = Place(2, 2, 2, 1, 14);
    rug->flat = true;
    EXPECT_FALSE(fits(2, 2));
    thing->onFlat = true;
    EXPECT_TRUE(fits(2, 2));
    // The thing still stands at (2, 2), where the last call of fits moved it. The rug carries one
    // thing, so that cell is now full.
    layout->EngageNodes(thing, true);
    EXPECT_FALSE(fits(2, 2));
}

TEST_F(GridTest, WaysGoAroundThings) {
    // Area 2 is the right half.
    std::vector<int> areaIds(36, 1);
    for (int i = 18; i < 36; ++i) areaIds[i] = 2;
    Lay(6, {}, areaIds);
    EXPECT_EQ(Way({0, 0}, {2, 2}), "00 11 22 ");
    EXPECT_EQ(Way({0, 0}, {4, 0}), "");
    // The last number names an area to treat as open: 2 is the one in the way, 3 does not help,
    // and -1 lifts the rule for all.
    EXPECT_EQ(Way({0, 0}, {4, 0}, 2), "00 10 20 30 40 ");
    EXPECT_EQ(Way({0, 0}, {4, 0}, 3), "");
    EXPECT_EQ(Way({0, 0}, {4, 0}, -1), "00 10 20 30 40 ");
    areas->open = {1, 2};
    areas->areaUnlockedSignal.Invoke(nullptr);
    EXPECT_EQ(Way({0, 0}, {4, 0}), "00 10 20 30 40 ");
    areas->open = {1};
    areas->areaLockedSignal.Invoke(nullptr);
    EXPECT_EQ(Way({0, 0}, {4, 0}), "");
    areas->open = {1, 2};
    areas->areaUnlockedSignal.Invoke(nullptr);

    auto wall = Place(1, 0, 1, 5);
    EXPECT_EQ(Way({0, 0}, {2, 0}), "00 01 02 03 04 15 24 23 22 21 20 ");
    EXPECT_EQ(Way({0, 0}, {1, 0}), "");
    auto swamp = Place(1, 5, 1, 1, 500);  // dear, but the only way
    // A step costs the price of the cell it enters, times 1.414 on a diagonal. Going through (0,
    // 5) costs 14 + 500, less than the 707 of entering the swamp diagonally.
    EXPECT_EQ(Way({0, 4}, {2, 4}), "04 05 15 24 ");
    EXPECT_THROW(Way({0, 0}, {6, 0}), std::out_of_range);

    // Somebody who stands in a wall, with a pocket on the near side, still gets out on the far side.
    auto end = Place(0, 1, 1, 1), inside = Place(1, 5, 1, 1);
    // The start may be blocked, unlike the goal, which has to be passable.
    EXPECT_EQ(Way({1, 0}, {3, 0}), "10 20 30 ");
    layout->Clear();
    EXPECT_THROW(Way({0, 0}, {1, 1}), std::out_of_range);
}

// The cheapest way is found whatever stands around; a plain flood over all cells knows its cost.
TEST_F(GridTest, WaysAreCheap) {
    Random random(7);
    for (int round = 0; round < 20; ++round) {
        const int size = 12, count = size * size;
        PathFinder finder;
        finder.InitGrid(size, size, 14);
        std::vector<float> weight(count);
        for (int i = 0; i < count; ++i) {
            // About a third of the cells become walls; the fixed seed gives the same grids on
            // every run.
            weight[i] = random.Next(3) ? 14 : 0;
            finder.UpdateNode({float(i / size), float(i % size)}, int(weight[i]), 0);
        }
        std::vector<float> cost(count, std::numeric_limits<float>::infinity());
        cost[0] = 0;
        // A cheapest way has fewer steps than there are cells, so this many passes are enough to
        // settle every cost.
        for (int pass = 0; pass < count; ++pass)
            for (int i = 0; i < count; ++i)
                for (int x = std::max(i / size - 1, 0); x <= std::min(i / size + 1, size - 1); ++x)
                    for (int y = std::max(i % size - 1, 0); y <= std::min(i % size + 1, size - 1); ++y)
                        if (int to = x * size + y; to != i && weight[to] > 0)
                            cost[to] = std::min(
                                cost[to], cost[i] + weight[to] * (x == i / size || y == i % size ? 1 : 1.4142135f));
        auto path = finder.FindPath({0, 0}, {size - 1, size - 1}, 0);
        float found = 0;
        for (size_t i = 1; i < path.size(); ++i)
            found += path[i].x == path[i - 1].x || path[i].y == path[i - 1].y ? 14 : 14 * 1.4142135f;
        EXPECT_EQ(path.empty(), std::isinf(cost.back()));
        // One corner walked as two straight steps costs 28 instead of 19.8 and passes; two such
        // detours, 16.4 more, do not.
        if (!path.empty()) EXPECT_LT(found, cost.back() + 10);  // the estimate may save it a step
    }
}
