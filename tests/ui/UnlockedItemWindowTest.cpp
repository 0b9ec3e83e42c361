/*
 * Shows a small window through the normal "info" route and checks that its reward's amount can be
 * read on the screen. DrawContent takes no arguments, so the reward reaches the window through a
 * variable that must be set before ShowWindow.
 */
#include <gtest/gtest.h>
#include "data/library/Library.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "net/UserRecords.h"
#include "tests/data/SmallLibrary.h"
#include "tests/ui/WindowStage.h"
#include "ui/windows/UnlockedItemWindow.h"
#include "ui/windows/WindowCreator.h"

namespace {
Ref<CostModel> reward;
class NewIdeaWindow : public UnlockedItemWindow {
protected:
    void DrawContent() override { DrawRewards({reward.get()}); }
    VIEW(NewIdeaWindow)
};
PARTS(NewIdeaWindow, UnlockedItemWindow)
TEMPLATE(NewIdeaWindow, "Prefabs/Test/NewIdeaWindow")
}  // namespace

TEST(UnlockedItemWindow, ListsItsRewards) {
    LoadSmallLibrary();
    auto coins = Library::Instance().GetResourceData(1)->CreateUserModel({1, 5, {}, {}}, nullptr);
    reward = CostModel::Create(coins.get(), 37);
    {
        // The block ends the stage before the reward is released below.
        WindowStage stage({1280, 720}, true);
        // Puts the test window where "info" finds its template, so ShowWindow builds it.
        Templates::Define(WindowCreator::TemplatePath("info"), Templates::Load("Prefabs/Test/NewIdeaWindow"));
        stage.ui->ShowWindow(New<WindowBaseModel>("info"));
        stage.Frames(0.5f);
        stage.Picture("unlocked-item");
        EXPECT_TRUE(stage.See("37"));
    }
    reward = nullptr;
}
