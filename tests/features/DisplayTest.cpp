/*
 * Checks what the panels of the HUD show: a badge, a pointing arrow and a build menu opened on
 * chosen tabs or wares. Each test begins with a game that is open and ready. The arrow and the
 * menu are brought up by executing their actions directly rather than by taps.
 */
#include "app/base/IUserData.h"
#include "features/hud/actions/GoToActions.h"
#include "features/hud/actions/WareActions.h"
#include "features/hud/panels/PanelModelController.h"
#include "tests/app/WholeGame.h"
#include "ui/UserInterfaceModel.h"

class DisplayTest : public WholeGame {
protected:
    void SetUp() override {
        WholeGame::SetUp();
        Open();
        Do("ready");
    }
    // Looked up on each call, and valid only once SetUp has opened the game.
    static PanelModelController& panels() { return *IUserData::current->uiModel()->panelModel; }
};

TEST_F(DisplayTest, AChainOfferTellsOfItsNewTaskFromTheStart) {
    Do("level 10");
    EXPECT_EQ(panels().rightPanelModel->questChainOfferButton->badge, HudBadge::New);
}

TEST_F(DisplayTest, TheSeasonsButtonIsPointedOut) {
    Do("level 10");
    Do("dismiss");
    New<ShowSeasonPassButtonAction>(IUserData::current)->Execute();
    Do("wait 0.3");
    Keep("season-button");
    // Searched under the right panel, so an arrow elsewhere doesn't count.
    EXPECT_TRUE(Scene::root()->FindChild("rightPanelView")->FindChild("TipArrow"));
}

TEST_F(DisplayTest, TheBuildMenuOpensOnChosenTabs) {
    constexpr int bench = 1209;
    // A tab alone shows its wares; naming the bench narrows the menu, with or without a tab, so
    // the Fountain must not appear.
    struct {
        std::vector<std::string> tabs;
        std::vector<int> wares;
        const char *shown, *absent;
    } cases[] = {
        {{"decorations"}, {}, "Bench", "Windmill"},
        {{"decorations"}, {bench}, "Bench", "Fountain"},
        {{}, {bench}, "Bench", "Fountain"},
    };
    for (auto& one : cases) {
        auto show = New<ShowCategoryWares>(IUserData::current, one.tabs, one.wares);
        ASSERT_TRUE(show->canExecute());
        show->Execute();
        Do(std::string("see \"") + one.shown + "\"");
        Do(std::string("miss \"") + one.absent + "\"");
        panels().CloseAllActivePanel();
        Do("wait 0.5");
    }
    // Neither an unknown tab nor an empty choice gives anything to open.
    EXPECT_FALSE(New<ShowCategoryWares>(IUserData::current, std::vector<std::string>{"nothing"})->canExecute());
    EXPECT_FALSE(New<ShowCategoryWares>(IUserData::current, std::vector<std::string>{})->canExecute());
}
