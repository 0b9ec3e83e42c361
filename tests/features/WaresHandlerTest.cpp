/*
 * Checks which wares the build menu offers, by location, by category, by what the player already
 * has and by level. The fixture makes its own EntityWaresHandler on the test hub and updates it to
 * the player's level once the locations are set up. Tests then either ask this handler or build
 * small ware records and pass them to the filters directly.
 */
#include <gtest/gtest.h>
#include "data/economy/Wares.h"
#include "data/library/Library.h"
#include "data/raw/Wares.h"
#include "features/economy/wares/EntityWaresHandler.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "tests/world/HubTest.h"

namespace {
struct WaresHandlerTest : HubTest<> {
    Ref<EntityWaresHandler> wares = New<EntityWaresHandler>(hub.get());

    void SetUp() override {
        wares->Init();
        hub->locations->Init(hub->state);
        wares->UpdateWaresByLevel(hub->resources->GetLevel());
    }
    void TearDown() override {
        // The handler was made with a plain pointer to the hub, so it's let go before the base
        // class takes the hub down.
        wares = nullptr;
        HubTest::TearDown();
    }
    std::string Tabs() const {
        std::string names;
        for (auto& tab : wares->GetCategories()) names += tab->name() + " ";
        return names;
    }
    // Takes the first match unchecked, so the id must belong to an enabled ware.
    Ref<WareModel> Ware(int id) const { return wares->GetConcreteEnabledWares({id}).front(); }
};
constexpr int mill = 1202, bench = 1209, storedBench = 1209;

// Always counts none as built, so that only the level decides whether such a ware is open.
struct PlainWare : WareModel {
    using WareModel::WareModel;
    int GetBuildObjectCount() const override { return 0; }
};
}  // namespace

TEST_F(WaresHandlerTest, OffersWhatCanStandOnTheLocation) {
    wares->SetLocationId(1);
    EXPECT_EQ(Tabs(),
              "buildings dwellings trees animals pets characters decorations nature resources storage_objects ");
    wares->SetLocationId(2);
    EXPECT_EQ(Tabs(), "dwellings pets characters decorations nature resources storage_objects ");
    EXPECT_TRUE(wares->GetConcreteEnabledWares({4}).empty());
}

TEST_F(WaresHandlerTest, SendsNobodyToTheBuildMenuForPlants) {
    EntityWaresHandler::Wares wanted;
    for (const char* tab : {"plants", "trees", ""}) {
        RawWareData raw;
        // The first ware has plants alone and is removed. The second names trees before plants and
        // stays, as does the third, which has no category.
        if (*tab) raw.categories = {tab, "plants"};
        raw.index = {{"plants", 0}, {"trees", 0}};
        raw.level_limits.emplace_back();
        auto record = New<ObjectWareData>(Library::Instance().GetObjectData(209), raw.attributes);
        record->Init(raw);
        wanted.push_back(New<PlainWare>(record.get(), hub.get()));
    }
    const auto left = EntityWaresHandler::RemovePlantsFromConcreteWares(wanted);
    EXPECT_EQ(left, (EntityWaresHandler::Wares{wanted[1], wanted[2]}));
}

TEST_F(WaresHandlerTest, CountsWhatThePlayerHas) {
    auto ware = Ware(bench);
    const int had = ware->GetBuildObjectCount();
    hub->resources->GetResource(storedBench)->UpdateAmount(2);
    // Two more in store raise the count by two, so stored objects count like built ones.
    EXPECT_EQ(ware->GetBuildObjectCount(), had + 2);
    EXPECT_EQ(Tabs(), "pets characters decorations nature resources storage_objects ");  // on no location

    auto one = Ware(mill);
    // Starts the count at 0, so that the single one allowed at this level is used up by the
    // increase below.
    hub->counter->objectCounts[202] = 0;
    EXPECT_TRUE(one->isEnabledToBuild());
    hub->counter->IncreaseObject(202);
    EXPECT_FALSE(one->isEnabledToBuild());

    wares->UpdateWaresByLevel(4);  // allows a second one, at its own price
    EXPECT_TRUE(one->isEnabledToBuild());
    EXPECT_EQ(one->GetUnlockedLimit(), 1);
    EXPECT_FALSE(one->IsNew());
}

TEST_F(WaresHandlerTest, ShowsSomeOfWhatComesLater) {
    struct Case {
        int open;
        std::vector<int> locked;
        // Open wares plus the locked ones that are let through. The numbers fit whole levels taken
        // nearest first: 8 open ones gain those 3 and 4 levels ahead, which makes 11, and the one
        // at 5 stays out. With 12 open, the two at 4 make 14. With none open, all four locked ones
        // appear.
        size_t shown;
    };
    const int level = hub->resources->GetLevel();
    for (auto& [open, locked, shown] :
         {Case{8, {3, 4, 4, 5}, 11}, {0, {2, 2, 2, 3}, 4}, {12, {4, 4, 5}, 14}, {10, {}, 10}, {5, {}, 5}}) {
        std::vector<int> levels(static_cast<size_t>(open), 0);
        levels.insert(levels.end(), locked.begin(), locked.end());
        EntityWaresHandler::Wares all;
        for (int after : levels) {
            RawWareData raw;
            raw.categories = {"trees"};
            raw.index["trees"] = static_cast<int>(all.size());
            // An offset of 0 stands for a ware that is open from level 1, the others lie that many
            // levels ahead of the player.
            raw.level_limits.emplace_back().level = after ? level + after : 1;
            auto record = New<ObjectWareData>(Library::Instance().GetObjectData(209), raw.attributes);
            record->Init(raw);
            all.push_back(New<PlainWare>(record.get(), hub.get()));
            // Tells the ware the player's level, which has to happen before the filter sorts open
            // from locked.
            all.back()->UpdateDataByLevel(level);
        }
        EXPECT_EQ(WareCategoryStrategy("trees").GetItems(all).size(), shown) << open << " open";
        EXPECT_TRUE(WareCategoryStrategy("nature").GetItems(all).empty());
    }
}
