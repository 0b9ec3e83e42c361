/*
 * Checks the arithmetic of a single resource and the search for a level, without a server or a
 * hub. Own loads a small library with levels at 0, 100 and 300 experience and makes a resource
 * from it, which is why it also prepares the level test.
 */
#include <gtest/gtest.h>
#include "data/library/Library.h"
#include "features/economy/resources/GameResource.h"
#include "features/economy/resources/LevelModel.h"
#include "net/AppliedCostData.h"
#include "net/UserRecords.h"
#include "tests/data/SmallLibrary.h"

namespace {
Ref<GameResource> Own(int id, int amount) {
    LoadSmallLibrary(R"({"levels":[{"id":1,"experience":0},{"id":2,"experience":100},{"id":3,"experience":300}]})");
    return Library::Instance().GetResourceData(id)->CreateUserModel({id, amount, {}, {}}, nullptr);
}
}  // namespace

TEST(GameResource, AmountsMoveByDeltas) {
    // Held units are missing from the shown amount but not from the owned one: 10 with 2 held and
    // 5 more gives 15 owned and 13 shown. Taking 5 from 3 stops at 0, and listeners hear the real
    // change of -3. A change of 0 is not announced at all.
    struct {
        int owned, held, delta, amount, shown;
        const char* heard;
    } cases[] = {{3, 0, 0, 3, 3, ""},
                 {3, 0, 2, 5, 5, "2 shown "},
                 {3, 0, -5, 0, 0, "-3 shown "},
                 {10, 2, 5, 15, 13, "5 shown "}};
    for (auto& one : cases) {
        auto coins = Own(1, one.owned);
        coins->SetFakeAmount(one.owned - one.held);
        std::string heard;
        coins->changeAmountSignal.Add(coins.get(), [&](int delta) { heard += std::to_string(delta) + " "; });
        coins->changeFakeAmountSignal.Add(coins.get(), [&] { heard += "shown "; });
        coins->Update(Cost{1, one.delta});
        EXPECT_EQ(coins->amount(), one.amount);
        EXPECT_EQ(coins->fakeAmount(), one.shown);
        EXPECT_EQ(heard, one.heard);
    }
    auto coins = Own(1, 3);
    coins->SetCapacity(20);
    // A negative capacity is ignored, and the earlier 20 stays.
    coins->SetCapacity(-1);
    EXPECT_EQ(coins->capacity(), 20);
    EXPECT_EQ(coins->GetUpdateNotificationText(5).substr(0, 3), "+5 ");
}

TEST(LevelModel, FindsTheLevelOfAnExperience) {
    // A level begins exactly at its threshold, so 99 is still level 1 and 100 is level 2. At the
    // top there is no next level, and both limits are 300.
    struct {
        int experience, level, from, to;
        bool top;
    } cases[] = {{0, 1, 0, 100, false},
                 {99, 1, 0, 100, false},
                 {100, 2, 100, 300, false},
                 {300, 3, 300, 300, true},
                 {999, 3, 300, 300, true}};
    // Called for the levels it loads; the resource itself is dropped.
    Own(3, 0);
    for (auto& one : cases) {
        auto model = New<LevelModel>(one.experience);
        EXPECT_EQ(model->level(), one.level);
        EXPECT_EQ(model->GetLevelExperience(), one.from);
        EXPECT_EQ(model->GetNextLevelExperience(), one.to);
        EXPECT_EQ(model->IsMaxLevelReached(one.experience), one.top);
    }
}
