/*
 * Checks the parts that present rewards: the fortune wheel, the loader that lays rewards out in
 * rows, the growth of cinema rewards with the level, and the reward windows. Time passes only as
 * the tests let frames run, so they can look at a wheel in mid-spin or at a window once it has
 * settled.
 */
#include <gtest/gtest.h>
#include "data/library/Library.h"
#include "data/objects/RewardObjects.h"
#include "engine/scene/Parts.h"
#include "features/rewards/FramelessRewardLoader.h"
#include "features/rewards/RewardWindowModels.h"
#include "features/rewards/bonus/FortuneWheelView.h"
#include "net/UserRecords.h"
#include "tests/data/SmallLibrary.h"
#include "tests/ui/WindowStage.h"

TEST(FortuneWheel, RestsAtTheSectorItWasTold) {
    LoadSmallLibrary();
    WindowStage stage;
    auto* wheel = Templates::Make<FortuneWheel>("wheel", stage.canvas);
    wheel->Init();
    std::vector<Ref<WheelSectorModel>> sectors;
    for (int i = 0; i < 8; ++i) {
        sectors.push_back(New<WheelSectorModel>());
        sectors.back()->sectorType = "retry";
    }
    wheel->DrawSectors(sectors);
    int stops = 0;
    // One number holds both kinds of stop: a normal one adds 1, a wheel that is left while
    // spinning adds 100. Four runs and one destroyed wheel make 104.
    wheel->stopSignal.Add(wheel, [&](bool left) { stops += left ? 100 : 1; });
    // Sector 3 comes twice in a row, since the wheel has to make a full run even when it already
    // rests at its goal.
    for (int sector : {0, 3, 3, 7}) {
        wheel->Spin(550);
        wheel->StopAt(sector);
        stage.Frames(2);
        EXPECT_TRUE(wheel->isRunning());
        stage.Frames(6);
        EXPECT_FALSE(wheel->isRunning());
        // Eight sectors take 45 degrees each, so sector 3 rests at -135.
        EXPECT_FLOAT_EQ(wheel->wheel->node->rotation(), static_cast<float>(-45 * sector));
    }
    EXPECT_EQ(stops, 4);
    wheel->Spin(550);
    wheel->node->Destroy();
    stage.Frames(0.1f);
    EXPECT_EQ(stops, 104);
}

TEST(FortuneWheel, AFlickSpinsItAndAPushDoesNot) {
    LoadSmallLibrary();
    WindowStage stage;
    auto* wheel = Templates::Make<FortuneWheel>("wheel", stage.canvas);
    wheel->SetDraggable(true);
    int spins = 0, pushes = 0;
    wheel->startSignal.Add(wheel, [&] { ++spins; });
    wheel->endDragSignal.Add(wheel, [&] { ++pushes; });
    const Vec2 middle = wheel->wheel->node->worldPosition();
    // Moves the pointer on a circle around the middle, from -2 to 2 steps in frames of 0.1
    // seconds. A step of 10 degrees is 100 degrees a second, which is a mere push; a step of 60 is
    // 600 and spins the wheel.
    auto drag = [&](float degreesAFrame) {
        PointerEvent event;
        auto at = [&](float degrees) {
            event.position =
                middle + Vec2{std::cos(degrees * 3.14159f / 180), std::sin(degrees * 3.14159f / 180)} * 100;
        };
        at(-degreesAFrame * 2);
        wheel->OnBeginDrag(event);
        for (int i = -1; i < 3; ++i) {  // across the wheel's own zero
            stage.Frames(0.1f);
            at(degreesAFrame * static_cast<float>(i));
            wheel->OnDrag(event);
        }
        wheel->OnEndDrag(event);
    };
    drag(10);
    EXPECT_EQ(std::pair(spins, pushes), std::pair(0, 1));
    drag(60);
    EXPECT_EQ(std::pair(spins, pushes), std::pair(1, 1));
    const float before = wheel->wheel->node->rotation();
    stage.Frames(0.1f);
    // The release must carry on in the direction of the drag and not turn back.
    EXPECT_GT(wheel->wheel->node->rotation(), before);  // on in the way it was pushed
    wheel->node->Destroy();
}

TEST(RewardLoader, SpreadsRewardsOverItsRows) {
    LoadSmallLibrary();
    WindowStage stage;
    auto coins = Library::Instance().GetResourceData(1)->CreateUserModel({1, 5, {}, {}}, nullptr);
    auto* loader = Templates::Make<FramelessRewardLoader>("loader", stage.canvas);
    loader->Init();
    struct {
        int count;
        // Nine fit in a row at first: 10 gives 9 and 1. Past 18 there is no third row; the two
        // rows grow instead, so 22 gives 11 and 11.
        std::vector<size_t> rows;
    } cases[] = {{1, {1}}, {9, {9}}, {10, {9, 1}}, {18, {9, 9}}, {19, {10, 9}}, {22, {11, 11}}};
    for (auto& one : cases) {
        std::vector<Ref<LootModel>> loot;
        for (int i = 0; i < one.count; ++i) loot.push_back(New<LootModel>(CostModel::Create(coins, i + 1)));
        loader->SetData(loot);
        loader->DrawLoader();
        std::vector<size_t> rows;
        for (auto& row : loader->Rows) {
            rows.push_back(row.size());
            // Rows are centred, so the first and last items lie equally far from the middle. A
            // single item is both of them and has to stand at 0.
            EXPECT_FLOAT_EQ(row.front()->node->position().x, -row.back()->node->position().x);
        }
        EXPECT_EQ(rows, one.rows) << one.count;
        // The amounts run from 1 to 22 and so tell the items apart: the one put in next to last
        // now leads the first row.
        if (one.count == 22) EXPECT_EQ(loader->Rows[0].front()->delta, 21);  // what is more stands at both ends
    }
    loader->node->Destroy();
}

TEST(CinemaRewards, GrowWithTheLevel) {
    const struct {
        int level;
        float multiplier;
        // The results fit 10 * (1 + multiplier * (level - 3)), rounded down. Level 4 with 0.27
        // makes 12.7 and gives 12. Level 0 with 0.42 makes -2.6 and gives -3, where cutting off
        // the fraction would give -2.
        int delta;
    } cases[] = {{7, 0.5f, 30}, {3, 0.5f, 10}, {2, 0.5f, 5}, {4, 0.27f, 12}, {0, 0.42f, -3}};
    for (auto& one : cases)
        EXPECT_EQ((CinemaRewardsData{10, 0, 1, one.multiplier, 3, {}}.CalculateFirstSlotDelta(one.level)), one.delta)
            << one.level;
}

namespace {
// Has just the two image names that the interactive reward window asks its object for.
class Box : public Object, public IAnimatedRewardData {
public:
    std::string GetCloseStateImageUrl() const override { return "closed"; }
    std::string GetOpenStateImageUrl() const override { return "open"; }
};
struct RewardWindowsTest : testing::TestWithParam<Vec2> {};
}  // namespace

// Open build/windows/reward-*.png after a change.
TEST_P(RewardWindowsTest, StandWellOnTheScreen) {
    LoadSmallLibrary();
    WindowStage stage(GetParam(), true);
    auto coins = Library::Instance().GetResourceData(1)->CreateUserModel({1, 5, {}, {}}, nullptr);
    std::vector<Ref<LootModel>> loot;
    // The amounts go from 1 to 251, so the items show numbers of one to three digits.
    for (int i = 0; i < 11; ++i) loot.push_back(New<LootModel>(CostModel::Create(coins, 25 * i + 1)));
    const FramelessRewardContentData content{"Ein schöner Tag für Larkfield!",
                                             "Das alles habt ihr zusammen geschafft."};
    const std::pair<const char*, Ref<WindowBaseModel>> windows[] = {
        {"reward-frameless", New<FramelessRewardWindowModel>(loot, content)},
        {"reward-vip", New<FramelessVipLevelUpWindowModel>(12, std::vector(loot.begin(), loot.begin() + 3), content)},
        {"reward-box", New<FramelessInteractiveRewardWindowModel>(loot, New<Box>(), content)},
        {"reward-level-up", New<LevelUpWindowModel>(12, loot, std::vector<Ref<IRenderableItem>>(), nullptr)}};
    for (auto& [name, model] : windows) {
        // Each window gets 1.5 seconds to settle before its picture is taken, and half a second
        // afterwards before the next one is shown.
        stage.ui->ShowWindow(model, true);
        stage.Frames(1.5f);
        stage.Picture(name);
        if (model->type != "interactive_frameless_reward") stage.ExpectTidy();  // its button grows once the box is open
        if (model->type != "level_up") model->CloseWindow();                    // its rewards would fly
        stage.Frames(0.5f);
    }
}
// One wide screen and one of 4:3, as the layout has to hold in both shapes.
INSTANTIATE_TEST_SUITE_P(Screens, RewardWindowsTest, testing::Values(Vec2{1280, 720}, Vec2{1024, 768}));
