/*
 * Checks the cards and hints of wares, the ways that lead to a missing resource, and which
 * resources the lists let in. Each test calls Begin first, which opens the game and waits until
 * it's ready. Most then go through a handler of the hub to open a panel or get a model, and drive
 * the screen with script steps. Rows and hints that no window owns are made from templates and
 * destroyed at the end of their use.
 */
#include "app/shell/UserData.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/HintCostLoader.h"
#include "features/economy/resources/ResourceCategories.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/BaseWareItem.h"
#include "features/economy/wares/EntityWaresHandler.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "features/economy/wares/UnlockedItems.h"
#include "features/economy/wares/WareModel.h"
#include "features/orders/OrderboardModel.h"
#include "tests/app/WholeGame.h"
#include "ui/UserInterfaceModel.h"
#include "ui/controls/TextField.h"
#include "ui/lists/SimpleItemLoader.h"
#include "world/locations/ILocationHandler.h"

namespace {
class WareCardsTest : public WholeGame {
protected:
    static EntityWaresHandler* Wares() { return As<EntityWaresHandler>(hub().entityWaresHandler()); }

    void Begin() {
        Open();
        Do("ready");
    }
};
}  // namespace

TEST_F(WareCardsTest, ACropTellsHowLongItGrows) {
    Begin();
    Wares()->ShowWaresPanel({WareCategoryModel::Create(WareCategory::PLANTS)}, {}, {}, false);
    Do("wait 0.6");
    Do("tap \"Wheat\"");
    Do("see \"Level: 1\"");
    Do("see \"30s\"");
    // A drag that starts on the cards must take away the hint that the tap has opened.
    Do("drag 128 580 200 200");
    Do("miss GeneratorWareHint");
}

TEST_F(WareCardsTest, ACropInAPlainListIsSownFromThere) {
    Begin();
    auto* row = Templates::Make<SimpleItemLoader>("row", Scene::root()->GetAllBelow<Canvas>().front()->node);
    row->node->SetSizeDelta({900, 320});
    std::vector<Ref<WareModel>> crops;
    // GetWares also returns wares that aren't crops or can't be used yet, so both are sorted out
    // here.
    for (auto& ware : Wares()->GetWares(false))
        if (As<CropWareModel>(ware) && ware->canUse()) crops.push_back(ware);
    ASSERT_FALSE(crops.empty());
    row->Fill("ware-crop-item", crops);
    row->GetItems().front()->ShowHint();
    Do("wait 0.5");
    Do("see \"In the barn: 6\"");
    Keep("crop-panel-item");
    bool closes = false;
    // The slot is tied to row and writes to a local variable, so row has to be destroyed before
    // closes goes out of scope.
    row->GetItems().front()->closeSignal.Add(row, [&] { closes = true; });
    // Pulling the card out of the list starts the sowing, and the list is asked to close so that
    // the ground is free.
    Do("drag CropPanelItem 640 60");
    EXPECT_TRUE(closes);
    row->node->Destroy();
}

TEST_F(WareCardsTest, ACardOfAnotherPlaceLeadsThereAndBackToThePanel) {
    Begin();
    Wares()->OnShowBuildPanelRequest();
    Do("wait 0.6");
    auto* card = Scene::root()->GetAllBelow<BaseWareItem>().front();
    // Invoked by hand, as if the card had been tapped for a ware that belongs on location 3. The
    // popup then offers that place by its name, Market town.
    card->changeLocationSignal.Invoke({3}, card->wareModel.get());
    Do("wait 0.6");
    Do("tap \"Market town\"");
    Do("wait 3");
    EXPECT_TRUE(hub().locationHandler()->IsActiveLocation(3));
    // Only works if the panel has opened again after the move.
    Do("tap closeButton");
}

TEST_F(WareCardsTest, AMissingResourceLeadsToItsSource) {
    // Each resource with what its way must bring into view. A sight in inner quotes is looked up
    // as text on the screen, the others as names.
    const struct {
        int resource;
        const char* sight;
    } cases[] = {
        {1, "ShopWindow"},    {4, "EnergeticBoosterItem"}, {14004, "FertilizerBoosterItem"}, {7, "NeighbourPanelView"},
        {22, "\"Flour x5\""}, {15051, "ResourceWareItem"}, {64001, "VipLevelsWindow"},
    };
    Begin();
    for (auto& one : cases) {
        SCOPED_TRACE(one.resource);
        const auto way = hub().resourcesHandler()->GetProductionAction(one.resource);
        ASSERT_TRUE(way);
        way->Execute();
        Keep("source-" + std::to_string(one.resource));
        if (one.resource == 64001) Do("until VipLevelsWindow");  // its slides come first
        Do(std::string("see ") + one.sight);
        Do("wait 0.6");
        // Everything is closed between the cases, or a view left from one could satisfy the next.
        hub().uiModel()->CloseAllWindowsAndPanels();
        Do("wait 0.6");
    }
}

TEST_F(WareCardsTest, ACropThatGrowsNowhereLeadsToTheSeeds) {
    Begin();
    for (const char* step : {"level 3", "dismiss", "tap object 8", "wait 1",
                             "drag CropMenuItem object 8 object 11 object 12", "wait 4", "dismiss"})
        Do(step);
    // The drag above has sown another crop on three beds. As resource 25 grows on none of them,
    // there is no bed to lead to, and the choice of seeds opens.
    hub().resourcesHandler()->GetProductionAction(25)->Execute();
    Do("wait 1");
    Do("see CropLoaderItem");
}

TEST_F(WareCardsTest, APerkForOrderBoardsReachesTheBoard) {
    Begin();
    // Fetched before the perk is given and kept, so the bonus must reach a board that already
    // exists.
    auto* board = As<OrderboardModel>(hub().locationHandler()->GetObjectsByType("orderboard", true, true).at(0));
    EXPECT_EQ(board->randomProbabilityBonus(), 0);
    Do("give 64001 1");
    Do("wait 0.3");
    EXPECT_FLOAT_EQ(board->randomProbabilityBonus(), 1);
}

TEST_F(WareCardsTest, AHintNamesEachCost) {
    Begin();
    // A cost is a negative change, but the hint shows it without its sign: -250 is drawn as "250".
    const std::vector costs{CostModel::Create(hub().resourcesHandler()->GetResource(24), -250)};
    const std::pair<const char*, const char*> cases[] = {{"Prefabs/Hints/HintCostLoader", "Wood \nTap again to help"},
                                                         {"Prefabs/Hints/WareHintCostLoader", "Wood"}};
    for (auto& [path, name] : cases) {
        auto* loader = Templates::Create<HintCostLoader>(path);
        loader->DrawCosts(costs);
        // Has to stop the test on failure, because the lines below read the first item.
        ASSERT_EQ(loader->renderedItems.size(), 1u);
        EXPECT_EQ(loader->renderedItems[0]->amountTB->text(), "250");
        EXPECT_EQ(loader->renderedItems[0]->resourceNameTB->text(), name);
        loader->node->Destroy();
    }
}

TEST_F(WareCardsTest, FewDiscoveriesStandInTheMiddle) {
    Begin();
    auto* row = Templates::Make<UnlockedItemLoader>("row", Scene::root()->GetAllBelow<Canvas>().front()->node);
    row->node->SetSizeDelta({1200, 200});
    auto wares = Wares()->GetWares(false);
    // Six is the first count that isn't centred and five the last that is. GetWares must return at
    // least six here, since resize would otherwise fill up with empty references. The same row is
    // filled twice, so the second Fill has to decide anew.
    wares.resize(6);
    row->Fill("", wares);
    EXPECT_FALSE(row->isCentered);
    wares.resize(5);
    row->Fill("", wares);
    EXPECT_TRUE(row->isCentered);
    Do("wait 0.2");
    Do("see WareUnlockedItem");
    row->node->Destroy();
}

TEST_F(WareCardsTest, ListsOfResourcesTakeTheirOwnKinds) {
    Begin();
    Do("give 46450 1");
    Do("wait 0.3");
    ResourcesHandler* resources = hub().resourcesHandler();
    std::vector<int> ids;
    for (const char* category : {"unique", "booster"})
        for (auto& one : resources->GetResourcesByParams(*New<EquipmentCategoryStrategy>(category)))
            ids.push_back(one->instanceId());
    // The order follows the loop: what the "unique" category finds comes before the booster given
    // above.
    EXPECT_EQ(ids, (std::vector{15031, 46450}));

    auto forSale = New<MarketSaleStorageStrategy>("all");
    GameResource* wheat = resources->GetResource(20);
    EXPECT_TRUE(forSale->CheckResource(*wheat));
    // Only the amount on show is set to 0. The strategy goes by it, so goods held back elsewhere
    // can't be offered a second time.
    wheat->SetFakeAmount(0);
    EXPECT_FALSE(forSale->CheckResource(*wheat)) << "all of it is held back";
    EXPECT_FALSE(forSale->CheckResource(*resources->GetResource(15031)));
}

TEST_F(WareCardsTest, EnergyIsFullAfterTheRestOfOneCycleAndAllOthers) {
    Begin();
    RenewableResource* energy = hub().resourcesHandler()->mainResourcesProvider->energy;
    // With nothing missing the answer is 0, whatever time is passed in.
    EXPECT_EQ(energy->GetTimeToRenewableComplete(3), 0);
    energy->UpdateAmount(-5);
    // Five are missing: the next comes in 3, the other four take a whole cycle each.
    EXPECT_EQ(energy->GetTimeToRenewableComplete(3), 3 + 4 * energy->Cycle());
}
