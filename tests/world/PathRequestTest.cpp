/*
 * Tests which paths the request queue finds, refuses or shortens on a small grid, and in what
 * order it serves the walkers. Walkers write each answer into one shared string, so a test
 * compares both the results and their sequence. With no workers busy, an answer comes within the
 * call that asks for it, which is why Ask can return it at once.
 */
#include <gtest/gtest.h>
#include "engine/core/Failure.h"
#include "world/entities/LocationEntityModel.h"
#include "world/grid/LocationIsometricLayout.h"
#include "world/grid/PathRequestQueue.h"

namespace {
// Area 1 alone is open; 2 and 3 are closed unless a request ignores that.
struct Areas : AreaStates {
    bool IsAreaUnlocked(int id) const override { return id == 1; }
};

struct Walker : LocationEntityModel, IPathWalker {
    Walker(std::string& heard, std::string name, float x, float y)
        : LocationEntityModel(1, nullptr, x, y, 1, 1), heard(heard), name(std::move(name)) {}
    void OnPathFound(const std::vector<Point>& path) override {
        heard += name + ":" + std::to_string(path.size()) + " ";
        // The callback is taken out before it runs, so it runs once even if it leads to another
        // answer for this walker.
        if (next) std::exchange(next, nullptr)();
    }
    void OnPathNotFound() override { heard += name + ":none "; }
    void OnLockedPointRequest() override { heard += name + ":locked "; }
    // Refers to the fixture's string, which all the walkers share and which has to outlive them.
    std::string& heard;
    std::string name;
    std::function<void()> next;
};

struct Avatar : Walker, ITeleporting {
    using Walker::Walker;
    // Notes where the leap lands, not the final goal.
    void TeleportAndMove(Point teleport, Point) override {
        heard += name + ">" + std::to_string(int(teleport.x)) + " ";
    }
    void TeleportImmediately(Point to, bool) override { heard += name + "!" + std::to_string(int(to.x)) + " "; }
};

// 40 x 40 cells; from the column 30 on they belong to the closed area 2, but for the last column, area 3.
struct PathRequestTest : testing::Test {
    void SetUp() override {
        logHook = [](LogKind, const std::string&) {};
        std::vector<int> tiles(1600), areaIds(1600, 1);
        // Cells are numbered column by column, x * 40 + y. So 1200 is where column 30 begins and
        // 1560 is where column 39 does.
        for (int i = 1200; i < 1600; ++i) areaIds[static_cast<size_t>(i)] = i < 1560 ? 2 : 3;
        // The single blocked cell, at 5, 5.
        tiles[5 * 40 + 5] = 1;
        layout->worldSize = 40;
        layout->InitAreasHandler(New<Areas>());
        layout->SetLayout(tiles, areaIds);
    }
    void TearDown() override { logHook = nullptr; }
    Ref<Walker> Make(const char* name, float x = 0) { return New<Walker>(heard, name, x, 0.f); }
    // Empties the string while returning it, so each call reports only its own answers.
    std::string Ask(Walker* walker, Point to, int ignore = 0,
                    PathRequestPriority priority = PathRequestPriority::Default) {
        queue->RequestPath(walker, to, false, ignore, priority);
        return std::exchange(heard, "");
    }
    std::string heard;
    Ref<LocationIsometricLayout> layout = New<LocationIsometricLayout>();
    Ref<PathRequestQueueController> queue =
        New<PathRequestQueueController>(layout, New<CharacterTeleportController>(layout), 2);
};
}  // namespace

TEST_F(PathRequestTest, GoesWhereItMay) {
    auto one = Make("a"), inside = Make("b", 35);
    // The path includes the cell where the walker stands: from 0 to 3 makes 4 points.
    EXPECT_EQ(Ask(one, {3, 0}), "a:4 ");
    EXPECT_EQ(Ask(one, {5, 5}), "a:locked ");
    // Row 40 is just outside the grid and is answered like a closed cell.
    EXPECT_EQ(Ask(one, {3, 40}), "a:locked ");
    EXPECT_EQ(Ask(one, {32, 0}), "a:locked ");
    // Ignoring area 2 opens the way to column 32 but not to column 39, which is in area 3. With -1
    // both are open.
    EXPECT_EQ(Ask(one, {32, 0}, 2), "a:33 ");
    EXPECT_EQ(Ask(one, {39, 0}, 2), "a:locked ");
    EXPECT_EQ(Ask(one, {39, 0}, -1), "a:40 ");
    EXPECT_EQ(Ask(inside, {20, 0}), "b:16 ");  // out of the closed area
}

TEST_F(PathRequestTest, TheAvatarLeapsFar) {
    auto avatar = New<Avatar>(heard, "me", 0.f, 0.f);
    const auto priority = PathRequestPriority::Avatar;
    EXPECT_EQ(Ask(avatar, {20, 0}, 0, priority), "me:21 ");
    // Up to 20 cells are walked. Beyond that the avatar lands 5 cells short of the goal, on the
    // side it comes from: 21 - 5 = 16, and from 34 towards 12 it is 12 + 5 = 17.
    EXPECT_EQ(Ask(avatar, {21, 0}, 0, priority), "me>16 ");
    avatar->Move(34, 0);
    EXPECT_EQ(Ask(avatar, {12, 0}, 0, priority), "me>17 ");
    avatar->Move(8, 0);
    // Here the far goal lies in an ignored closed area, and the avatar is put right on it without
    // a walk.
    EXPECT_EQ(Ask(avatar, {36, 0}, 2, priority), "me!36 ");
}

TEST_F(PathRequestTest, TheUrgentComeFirst) {
    auto outer = Make("o"), inner = Make("i"), plain = Make("d"), pet = Make("p"), avatarPet = Make("ap");
    // Both workers are busy while the rest ask; the pet asks twice and keeps one place.
    outer->next = [&] { queue->RequestPath(inner, {1, 0}, false, 0, PathRequestPriority::Default); };
    // Runs inside the answers to the first two, so neither worker is free and nothing may be
    // served before the bar. Afterwards the avatar's pet comes first, then the default, then the
    // other pet. That pet has one answer of 3 points, for its later goal at 2, 0.
    inner->next = [&] {
        queue->RequestPath(pet, {1, 0}, false, 0, PathRequestPriority::Pet);
        queue->RequestPath(plain, {1, 0}, false, 0, PathRequestPriority::Default);
        queue->RequestPath(avatarPet, {1, 0}, false, 0, PathRequestPriority::AvatarPet);
        queue->RequestPath(pet, {2, 0}, false, 0, PathRequestPriority::Pet);
        heard += "| ";
    };
    EXPECT_EQ(Ask(outer, {1, 0}), "o:2 i:2 | ap:2 d:2 p:3 ");
}
