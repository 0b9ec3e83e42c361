/*
 * Checks where the game leads a player who lacks a resource, and which perks count for which
 * buildings. A changed world sets up sources that depend on level, research, chance or a closed
 * area. The tests ask the resources handler for an action, execute it and look at what appears on
 * the screen. Storage limits, the storage gauge and the list of perks are covered as well. Windows
 * are closed between the steps so that one result isn't mistaken for the next.
 */
#include "app/shell/UserData.h"
#include "features/economy/costs/FindResourceHelper.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/storage/StorageHandler.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/production/queues/QueueFactoryObjectModel.h"
#include "features/production/research/ResearchHandler.h"
#include "net/UserRecords.h"
#include "tests/app/WholeGame.h"
#include "ui/UserInterfaceModel.h"
#include "world/locations/ILocationHandler.h"

namespace {
// No cows; the bakery drops lanterns. The mill makes others from level 6 on, and clover once that is researched.
// Mushrooms grow only behind the meadow's fence; the pass has perks for the bakery.
class SourcesAndPerksTest : public WholeGame {
protected:
    // The entries hang together by id. Plan 501 makes 75003 and is opened by research 46302; plan
    // 502 makes 75002, which needs level 6; object 212 gives 75001 through its random set. Both
    // lanterns share a name, so a test must ask for them by id. Perk 41012 names object 212, while
    // 41011 names no object.
    std::string WorldChanges() const override {
        return R"({"player": {"objects": {"18": null, "19": null}}, "library": {
            "resources": [{"id": 75001, "type": "basic", "alias": "res_lantern", "icon_file_id": 100, "level": 1},
                          {"id": 75002, "type": "basic", "alias": "res_lantern", "icon_file_id": 100, "level": 6},
                          {"id": 75003, "type": "basic", "alias": "res_lucky_clover", "icon_file_id": 100}],
            "plans": [{"id": 501, "research_id": 46302, "reward": {"resource_id": 75003, "delta": 1}},
                      {"id": 502, "reward": {"resource_id": 75002, "delta": 1}}],
            "research": [{"id": 46302, "unlocked_entities": {"plan_ids": [501]}}],
            "random_sets": [{"id": "lanterns",
                             "choices": [{"resource_id": 75001, "chance": 20, "min": 1, "max": 1}]}],
            "objects": [{"id": 42023, "location_id": 1}, {"id": 212, "use_randoms": ["lanterns"]}],
            "locations": [{"id": 1, "areas": [{"id": 2, "default_objects": [
                {"object_id": 42023, "x": 30.0, "y": 80.0, "area_id": 2, "visible": 1}]}]}],
            "modifiers": [
                {"id": 41011, "type": "queue_factory_cancel"},
                {"id": 41012, "type": "queue_factory_character_slot",
                 "attributes": {"object_ids": [212], "character_count_bonus": 1}},
                {"id": 15101, "type": "avatar_speed"}]}})";
    }

    // Raising the level can open windows, which are dismissed so that the test starts with a free
    // view.
    void Begin(int level) {
        Open();
        Do("ready");
        Do("level " + std::to_string(level));
        Do("dismiss");
    }

    // A missing way ends just this helper, not the test that called it. An action passed as a
    // temporary lives until the call returns, which covers the waits. Everything is closed at the
    // end so that another way can be followed next.
    void Follow(IAction* way, const std::string& sight) {
        ASSERT_TRUE(way);
        way->Execute();
        Do("see " + sight);
        Do("wait 1");
        Keep("way-to-" + sight);
        hub().uiModel()->CloseAllWindowsAndPanels();
        Do("wait 1");
    }
};
}  // namespace

// The bakery stands in Market town; another could be built here.
class BakeryInTownTest : public SourcesAndPerksTest {
protected:
    // Replaces the changes of the base class instead of adding to them, so these tests run in the
    // ordinary world with just the bakery moved.
    std::string WorldChanges() const override {
        return R"({"player": {"objects": {"14001": {"location_id": 3, "x": 44, "y": 60}}}})";
    }
};

TEST_F(BakeryInTownTest, LeadsThere) {
    Begin(5);
    // The building exists, but in another location, so the player is led there and not offered a
    // second one.
    Follow(hub().resourcesHandler()->GetProductionAction(14002), "\"Market town\"");
}

TEST_F(SourcesAndPerksTest, WhatNothingHereMakesLeadsFurther) {
    Begin(5);
    // The cows were taken out of this world, so the way can't point at a standing one and leads to
    // where one is to be had.
    Follow(hub().resourcesHandler()->GetProductionAction(29), "\"Bella the cow\"");
    Follow(hub().resourcesHandler()->GetProductionAction(14007), "\"Market town\"");
}

TEST_F(SourcesAndPerksTest, ALevelAndAResearchOpenSources) {
    Begin(5);
    // Held by a counted reference, because it is used again after several waits and is finally
    // removed.
    const Ref<ObjectModel> mill = hub().locationHandler()->GetObjectsByType("farm", true, true).at(0);
    // A resource without any source gives no action, and that is allowed here. The "miss" checks
    // therefore accept both no way at all and a way that shows something else.
    auto ask = [&](int resource, const char* whatIsSeen) {
        if (const auto way = hub().resourcesHandler()->GetProductionAction(resource)) way->Execute();
        Do("wait 1");
        Do(whatIsSeen);
        hub().uiModel()->CloseAllWindowsAndPanels();
        Do("wait 1");
    };
    ask(75003, "miss \"Lucky clover\"");
    // The research is reported to the handler directly, without spending anything or asking the
    // server. From then on the plan tied to it counts as a source.
    Records<RawResearchResponse> begun;
    begun[46302] = RawResearchResponse{1, "unlocked"};
    hub().researchHandler()->Update(begun);
    ask(75003, "see \"Lucky clover\"");

    ask(75002, "miss \"Paper lanterns\"");
    // Lifts the player from level 5 far enough for the second lantern, and the next line clears
    // away what this opens.
    Do("give 3 600");
    Do("dismiss");
    ask(75002, "see \"Paper lanterns\"");
    // The source depends on a standing mill: once it is removed, the same question has no such
    // answer, although the level still fits.
    mill->Remove(true);
    ask(75002, "miss \"Paper lanterns\"");
}

TEST_F(SourcesAndPerksTest, AGiverByChanceAndAClosedAreaArePointedAt) {
    Begin(5);
    const SceneObject* arrow = Scene::root()->FindChild("PointerArrowContainer")->children().at(0);
    // The first resource drops by chance in the bakery, and the second grows in the closed area.
    // Both are answered with an arrow and not with a window.
    for (int resource : {75001, 42013}) {
        SCOPED_TRACE(resource);
        // The arrow of the previous pass has to disappear first, or the check below would be met
        // by the old one.
        ASSERT_TRUE(Soon([&] { return !arrow->activeInTree(); }));
        const auto way = hub().resourcesHandler()->GetProductionAction(resource);
        ASSERT_TRUE(way);
        way->Execute();
        EXPECT_TRUE(Soon([&] { return arrow->activeInTree(); }));
        Keep("way-to-" + std::to_string(resource));
    }
}

TEST_F(SourcesAndPerksTest, AFertilizerLeadsToWhatGrows) {
    Open();
    Do("ready");
    const auto helper = New<FindResourceHelper>(&hub());
    // Asks the other way round: not where the resource comes from, but where one unit of it can be
    // used.
    Follow(helper->GetSpendAction({hub().resourcesHandler()->GetResource(14004)}, 1), "FertilizerMenuItem");
}

TEST_F(SourcesAndPerksTest, AQueueKnowsWhichPerksOfThePassAreForIt) {
    Begin(7);
    for (auto& object : hub().locationHandler()->GetObjectsByType("queue_factory", false, false)) {
        auto* queue = As<QueueFactoryObjectModel>(object);
        // Object 212 gets two perks, the cancelling one that holds for every queue and the extra
        // place that names it. The other queues get the first alone, and the speed perk counts for
        // none of them.
        EXPECT_EQ(queue->GetSeasonPerksForObject().size(), queue->libraryId() == 212 ? 2u : 1u);
        EXPECT_TRUE(queue->GetActiveSeason());
    }
}

TEST_F(SourcesAndPerksTest, WhatFitsOneByOneMayNotFitTogether) {
    Open();
    Do("ready");
    StorageHandler& storages = *hub().resourcesHandler()->storageHandler;
    StorageModel& barn = *storages.GetMainStorage();
    // Half of the free room, rounded down, so two portions always fit: 101 free places give 50,
    // and 100 fit where 150 do not. With just 3 places free the portion would be 1, and even three
    // would fit.
    const int half = static_cast<int>(barn.TotalCapacity() - barn.GetAmount()) / 2;
    const auto wheat = CostModel::Create(hub().resourcesHandler()->GetResource(20), half);
    EXPECT_TRUE(storages.CanCollectRewards({wheat, wheat}));
    // Each portion would fit alone, so the handler has to add them up. The refusal itself brings
    // up the message looked for below.
    EXPECT_FALSE(storages.CanCollectRewards({wheat, wheat, wheat}));
    Do("see \"The barn is full\"");
}

TEST_F(SourcesAndPerksTest, TheGaugeFollowsTheMainStorage) {
    Open();
    Do("ready");
    StorageHandler& storages = *hub().resourcesHandler()->storageHandler;
    const Ref<StorageProgressModel> gauge = hub().uiModel()->panelModel->RightBottomPanel->storageProgressModel;
    // Read while the storage still exists, as it is needed to bring the same one back.
    const int id = storages.GetMainStorage()->id;
    Records<RawUserStorageData> records;
    // An empty record stands for a storage that was taken away, and the gauge has to let go of it.
    records[id] = std::nullopt;
    storages.UpdateStorages(records);
    Do("wait 0.1");
    EXPECT_FALSE(gauge->ProgressDataProvider);
    // Asking to show the gauge without a storage behind it must do no harm.
    gauge->ShowStorageProgress();
    records[id] = RawUserStorageData{id, 5, 0};
    storages.UpdateStorages(records);
    // No wait is needed here, since the gauge takes up the returned storage during the update
    // itself.
    ASSERT_TRUE(gauge->ProgressDataProvider);
    EXPECT_EQ(gauge->ProgressDataProvider->GetAmount(), 5);
}

TEST_F(SourcesAndPerksTest, PerksForQueuesAndForSpeedAreListed) {
    // The perks are handed over below by their ids, in the same way as goods, and have to appear
    // together in one list.
    Begin(7);
    Do("give 15021 1");
    Do("give 41011 1");
    Do("give 41012 1");
    Do("tap _perkView");
    Do("see \"Busy bees\"");
    Do("see \"Coffee break\"");
}
