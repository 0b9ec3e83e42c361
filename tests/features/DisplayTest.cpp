#include "app/IUserData.h"
#include "features/hud/PanelModelController.h"
#include "tests/app/WholeGame.h"
#include "ui/UserInterfaceModel.h"

class DisplayTest : public WholeGame {
protected:
    void SetUp() override {
        WholeGame::SetUp();
        Open();
        Do("ready");
    }
    static PanelModelController& panels() { return *IUserData::current->uiModel()->panelModel; }
};

TEST_F(DisplayTest, AChainOfferTellsOfItsNewTaskFromTheStart) {
    Do("level 10");
    EXPECT_EQ(panels().rightPanelModel->questChainOfferButton->badge, HudBadge::New);
}
