#include "app/UserData.h"
#include "features/actions/WareActions.h"
#include "features/orders/OrderboardModel.h"
#include "features/resources/ResourcesHandler.h"
#include "features/wares/EntityWaresHandler.h"
#include "features/wares/WareModel.h"
#include "tests/app/WholeGame.h"
#include "ui/UserInterfaceModel.h"
#include "world/locations/ILocationHandler.h"

namespace {
class WareCardsTest : public WholeGame {
protected:
    static UserData* Hub() { return ApplicationBase::GetUserData(); }
    static EntityWaresHandler* Wares() { return As<EntityWaresHandler>(Hub()->entityWaresHandler()); }

    void Begin() {
        Open();
        Do("ready");
    }
};
}

TEST_F(WareCardsTest, ACropTellsHowLongItGrows) {
    Begin();
    Wares()->ShowWaresPanel({WareCategoryModel::Create(WareCategory::PLANTS)}, {}, {}, false);
    Do("wait 0.6");
    Do("tap \"Wheat\"");
    Do("see \"Level: 1\"");
    Do("see \"30s\"");
    Do("drag \"Wheat\" 640 300");
    Do("miss GeneratorWareHint");
}

TEST_F(WareCardsTest, AMissingResourceLeadsToItsSource) {
    const struct { int resource; const char* sight; } cases[] = {
        {1, "ShopWindow"},
        {4, "EnergeticBoosterItem"},
        {14004, "FertilizerBoosterItem"},
        {6, "NeighbourPanelView"},
        {22, "\"Flour x5\""},
        {15051, "ResourceWareItem"},
        {64001, "VipLevelsWindow"},
    };
    Begin();
    for (auto& one : cases) {
        SCOPED_TRACE(one.resource);
        const auto way = Hub()->resourcesHandler()->GetProductionAction(one.resource);
        ASSERT_TRUE(way);
        way->Execute();
        Do(std::string("see ") + one.sight);
        Do("wait 0.6");
        Hub()->uiModel()->CloseAllWindowsAndPanels();
        Do("wait 0.6");
    }
}

TEST_F(WareCardsTest, APerkForOrderBoardsReachesTheBoard) {
    Begin();
    auto* board = As<OrderboardModel>(Hub()->locationHandler()->GetObjectsByType("orderboard", true, true).at(0));
    EXPECT_EQ(board->randomProbabilityBonus(), 0);
    Do("give 64001 1");
    Do("wait 0.3");
    EXPECT_FLOAT_EQ(board->randomProbabilityBonus(), 0.5f);
}
