/*
 * Defines two reward windows and the models they draw from. Each view casts its model, fills
 * rewardLoader with a row of items and acts on a single button. The frameless window shows its
 * rewards and closes on the click. The level-up window steps through its rewards and then the
 * unlocked wares, six to a row, before it closes; its rewards go to GetRewardsCommand when it
 * leaves the stage.
 */
#include "features/rewards/RewardWindows.h"
#include "app/Translator.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/resources/CostItems.h"
#include "features/resources/ResourcesHandler.h"
#include "features/wares/WareModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/BaseWindow.h"
#include "ui/Buttons.h"
#include "ui/ImageLoader.h"
#include "ui/ItemLoaders.h"

FramelessRewardWindowModel::FramelessRewardWindowModel(std::vector<Ref<LootModel>> rewards, const FramelessRewardContentData& content, std::string type)
    : FramelessWindowModel(std::move(type)), Rewards(std::move(rewards)), MessageText(content.MessageText) {
    // An empty header text leaves the one set by the base class.
    if (!content.HeaderText.empty()) _headerText = content.HeaderText;
    canCloseByParent = false;
}

// Forwards on each call; that rewards are given once is up to the caller, which LevelUpWindow
// ensures with rewardsWait.
void GetRewardsCommand::GetRewards(const std::vector<Ref<LootModel>>& rewards) { receiver->DropInterfaceLoot(rewards); }

LevelUpWindowModel::LevelUpWindowModel(int level, std::vector<Ref<LootModel>> rewards, std::vector<Ref<IRenderableItem>> unlockedWares, GetRewardsCommand* getRewardsCommand)
    : WindowBaseModel("level_up"), level(level), rewards(std::move(rewards)), unlockedWares(std::move(unlockedWares)), getRewardsCommand(getRewardsCommand) {
    _headerText = Translate("ui_window_header_levelup");
}

namespace {
class FramelessRewardWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        rewardLoader->Init("resource-reward-LARGE");
        getButton->SetLabelText(Translate("ui_button_get_reward"));
        getButton->OnButtonClickSignal.Add(this, &FramelessRewardWindow::OnGetClick);
    }

    Ref<TextField> messageTB;
    Ref<SimpleItemLoader> rewardLoader;
    Ref<ButtonSimpleWithLabel> getButton;

protected:
    void DrawContent() override {
        // An unchecked cast: this view must be opened with a FramelessRewardWindowModel or a class
        // derived from it.
        auto* rewards = static_cast<FramelessRewardWindowModel*>(model.get());
        messageTB->SetText(rewards->MessageText);
        messageTB->SetVisible(!rewards->MessageText.empty());
        rewardLoader->SetData(rewards->Rewards);
        rewardLoader->DrawLoader();
    }

private:
    // Gives nothing itself; the button merely closes.
    void OnGetClick() { Close(); }
    VIEW(FramelessRewardWindow)
};
PARTS(FramelessRewardWindow, BaseWindow, messageTB, rewardLoader, getButton)
TEMPLATE(FramelessRewardWindow, "Prefabs/Windows/FramelessWindow/FramelessRewardWindow")

// First the rewards, then what the new level opens.
class LevelUpWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        rewardLoader->Init("resource-reward-LARGE");
        actionButton->OnButtonClickSignal.Add(this, &LevelUpWindow::OnActionButtonClick);
    }
    void AfterRemovedFromStage() override {
        BaseWindow::AfterRemovedFromStage();
        // Done on leaving the stage, not on the button, so closing early at the first row still
        // gives the rewards. The exchange clears the flag, so a second removal without a new
        // drawing gives nothing, nor does one where DrawContent never ran.
        if (std::exchange(rewardsWait, false)) levelUp()->getRewardsCommand->GetRewards(levelUp()->rewards);
    }

    Ref<TextField> rewardTitle;
    Ref<SimpleItemLoader> rewardLoader;
    Ref<ButtonSimpleWithLabel> actionButton;

protected:
    void DrawHeader() override { SetHeaderText(Translate("ui_window_level_up_label_level") + " " + std::to_string(levelUp()->level)); }
    void DrawContent() override {
        // Each drawing starts the sequence over, with the rewards due and no ware shown yet.
        rewardsWait = true;
        unlockedShown = 0;
        // Builds a new vector from the iterators, because a vector of LootModel references doesn't
        // convert to one of IRenderableItem references.
        Draw("resource-reward-LARGE", {levelUp()->rewards.begin(), levelUp()->rewards.end()}, "ui_window_reward", "ui_button_get_reward");
    }

private:
    LevelUpWindowModel* levelUp() const { return static_cast<LevelUpWindowModel*>(model.get()); }

    void Draw(const std::string& itemType, const std::vector<Ref<IRenderableItem>>& items, const std::string& title, const std::string& button) {
        rewardTitle->SetText(Translate(title));
        actionButton->SetLabelText(Translate(button));
        // The item type differs between rewards and wares, so the loader is set up again before it
        // gets its data.
        rewardLoader->Init(itemType);
        rewardLoader->SetData(items);
        rewardLoader->DrawLoader();
    }

    // A row at a time
    void OnActionButtonClick() {
        auto& unlocked = levelUp()->unlockedWares;
        std::vector<Ref<IRenderableItem>> row;
        // Continues where the last click stopped. With 8 wares, the first click shows 0 to 5, the
        // second 6 and 7, and the third finds an empty row and closes; with none, the first click
        // closes.
        for (; row.size() < 6 && unlockedShown < unlocked.size(); ++unlockedShown) row.push_back(unlocked[unlockedShown]);
        if (row.empty()) return Close();
        Draw("unlocked-item-big", row, "ui_window_discovered", "ui_window_level_up_button_confirm");
    }

    // Index of the next ware to show, kept between clicks.
    size_t unlockedShown = 0;
    // True from the drawing of the rewards until they are given.
    bool rewardsWait = false;
    VIEW(LevelUpWindow)
};
PARTS(LevelUpWindow, BaseWindow, rewardTitle, rewardLoader, actionButton)
TEMPLATE(LevelUpWindow, "Prefabs/Windows/UnlockedItemWindow/LevelUpWindow")
}
