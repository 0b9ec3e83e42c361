/*
 * Plays the quick-access window for orders in a whole running game: tab after tab it must offer
 * one button that opens the object's own window from a distance and another that leads to where
 * the object can be found.
 */
#include "app/base/IUserData.h"
#include "features/hud/actions/GoToActions.h"
#include "tests/app/WholeGame.h"

class OrderQuickWindowTest : public WholeGame {
protected:
    void SetUp() override {
        WholeGame::SetUp();
        Open();
        Do("ready");
        Do("level 11");
    }
    // The dismissal comes first so that a window left from the previous tab can't satisfy the
    // check for the new one.
    void Show(const std::string& tab) {
        Do("dismiss");
        New<ShowQuickAccessButtonAction>(IUserData::current, tab)->Execute();
        Do("see ObjectQuickAccessWindow");
        Do("wait 1");
        Keep("orders-" + tab);
    }
};

TEST_F(OrderQuickWindowTest, ACardOpensItsWindowFromAfarOrLeadsThere) {
    for (const char* tab : {"orderboard", "quest_set", "quest_unlocker", "order_set"}) {
        Show(tab);
        Do("see openWindowButton");
        Do("see visitButton");
    }
    Do("see decoration");  // the inn is alone on its tab
    Do("give 20 6");
    Do("tap openWindowButton");
    Do("see OrderSetWindow");
    Do("wait 1");
    Do("tap giveButton");
    Do("wait 1");
    EXPECT_EQ(log.find("path not found"), std::string::npos);  // its guest isn't sent over the place that is shown
    Show("order_set");
    Do("tap visitButton");
    Do("see LocationsListView");
}
