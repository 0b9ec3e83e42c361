/*
 * Announces a new level on up to two pages that share one container: the rewards, then the wares
 * that the level unlocks. DrawContent sizes the window for both pages and fills the first, and the
 * action button fades over to the second or closes the window. If there are no rewards, the second
 * page comes up straight away. The flag itemsUnlockedShowed records which page the button belongs
 * to. Rewards are handed to the model's command when the window leaves the stage.
 */
#include "app/base/Translator.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/ScrollArea.h"
#include "engine/scene/Templates.h"
#include "features/economy/wares/CharacterWareModel.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "features/economy/wares/ResourceWareModel.h"
#include "features/rewards/RewardItems.h"
#include "features/rewards/RewardWindowModels.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/windows/BaseWindow.h"

namespace {
// Lower weights come first on the page of unlocked wares. Gaps between the numbers leave room for
// more kinds.
int SortWeight(const IRenderableItem* item) {
    if (As<const GameResource>(item)) return 10;
    if (As<const ResourceWareModel>(item)) return 20;
    if (As<const RecruitWareModel>(item)) return 30;
    auto* ware = As<const ObjectWareModel>(item);
    // Anything that is none of the known kinds goes last, after object wares of an unlisted
    // category, which get 60.
    if (!ware) return 70;
    constexpr std::pair<const char*, int> categories[] = {
        {"buildings", 50}, {"plants", 51}, {"decorations", 52}, {"nature", 53}};
    // The first match wins, so a ware that is in both "plants" and "nature" gets 51.
    for (auto& [category, weight] : categories)
        if (ware->IsBelongToCategory(category)) return weight;
    return 60;
}

// First the rewards, then what the new level opens. The rewards fly when it leaves, however it was closed.
class LevelUpWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        actionButton->OnButtonClickSignal.Add(this, &LevelUpWindow::OnActionButtonClick);
        buttonScrollLeft->OnButtonClickSignal.Add(this, &LevelUpWindow::OnLeftScroll);
        buttonScrollRight->OnButtonClickSignal.Add(this, &LevelUpWindow::OnRightScroll);
        itemsContainerScroll->content = itemsContainer;
        itemsContainerScroll->onMoved.Add(this, &LevelUpWindow::OnScroll);
    }
    void AfterRemovedFromStage() override {
        // Stops a fade between the pages that is still running, before the items it works on are
        // destroyed.
        Tween::KillAll(itemsCanvasGroup);
        itemsContainer->DestroyChildren();
        // Done here rather than on the button, so that each way of closing gives the rewards.
        levelUp()->getRewardsCommand->GetRewards(levelUp()->rewards);
    }

    Ref<TextField> textFieldLevel, textFieldLevelText, rewardTitle;
    Ref<ButtonSimpleWithLabel> actionButton;
    Ref<SceneObject> wrapperButtonScroll, itemsContainer;
    Ref<BaseButtonSimple> buttonScrollLeft, buttonScrollRight;
    Ref<ScrollArea> itemsContainerScroll;
    Ref<FadeGroup> itemsCanvasGroup;
    static constexpr float itemsFadeTransitionTime = 0.5f;

protected:
    void InitHeader() override {}
    void DrawHeader() override {}
    void DrawCloseButton() override {}
    void DrawContent() override {
        textFieldLevel->SetText(std::to_string(levelUp()->level));
        textFieldLevelText->SetText(Translate("ui_window_level_up_label_level"));
        FitWindow();
        itemsContainer->DestroyChildren();
        for (auto& reward : levelUp()->rewards) {
            auto* item = PrefabUtil::GetPrefabInstance<ResourceRewardBig>("Prefabs/Items/Resource/ResourceRewardBig");
            item->Init(reward, 180);
            Add(item);
        }
        ItemsContainerAlign(static_cast<int>(levelUp()->rewards.size()));
        // An earlier showing may have been closed in the middle of a fade, so full opacity and the
        // first page are restored.
        itemsCanvasGroup->SetAlpha(1);
        itemsUnlockedShowed = false;
        SetRewardTitleText("ui_window_reward");
        actionButton->SetLabelText(Translate("ui_button_get_reward"));
        // With no rewards to show, the window skips the fade out and goes on to the unlocked
        // wares. If those are missing too, the title is blank and the button closes.
        if (!levelUp()->rewards.empty()) return;
        AnnounceUnlocked();
        ShowUnlocked();
    }

private:
    LevelUpWindowModel* levelUp() const { return static_cast<LevelUpWindowModel*>(model.get()); }

    // As large as the fuller of its two pages needs.
    void FitWindow() {
        // Measured over both pages, so the window keeps its size when they change. With 3 rewards
        // and 12 wares the larger count is 12, which gives 1370 by 992. With 7 at most it is 1370
        // by 832, and with 5 it is 1000 by 832.
        const size_t most = std::max(levelUp()->rewards.size(), levelUp()->unlockedWares.size());
        isLow = most < 9;
        frame->transformContent->SetSizeDelta({most < 6 ? 1000.f : 1370.f, isLow ? 832.f : 992.f});
    }

    void Add(BaseRenderableItem* item) {
        // Put into the container before it is drawn, with the scale set to 1 whatever it was
        // before.
        itemsContainer->AddChild(item->node);
        item->node->SetScale(1);
        item->DrawItem();
    }

    void SetRewardTitleText(const std::string& alias) {
        rewardTitle->SetText(Translate(alias));
        // The title swells to 1.4 and returns, one second in all, to draw the eye to the change of
        // page.
        New<Sequence>()
            ->Append(Animate::Scale(rewardTitle->node, 1.4f, 0.5f))
            ->Append(Animate::Scale(rewardTitle->node, 1, 0.5f));
    }

    void OnActionButtonClick() {
        // The flag is set as soon as the change of page starts, so another press during the fade
        // closes the window.
        if (levelUp()->unlockedWares.empty() || itemsUnlockedShowed) return Close();
        AnnounceUnlocked();
        // The old items are replaced only when they have faded out. ShowUnlocked then fades the
        // group in again.
        Animate::Fade(itemsCanvasGroup.get(), 0, itemsFadeTransitionTime)->OnComplete([this] { ShowUnlocked(); });
    }

    void AnnounceUnlocked() {
        itemsUnlockedShowed = true;
        if (levelUp()->unlockedWares.empty()) rewardTitle->SetText("");
        else SetRewardTitleText("ui_window_discovered");
        actionButton->SetLabelText(Translate("ui_window_level_up_button_confirm"));
    }

    void ShowUnlocked() {
        itemsContainer->DestroyChildren();
        // Sorting works on a copy, so the model keeps its own order. The sort is stable: wares of
        // equal weight stay as the model lists them.
        auto unlocked = levelUp()->unlockedWares;
        std::ranges::stable_sort(unlocked, {}, [](auto& item) { return SortWeight(item.get()); });
        for (auto& thing : unlocked) Add(thing->Render("unlocked-item-big"));
        ItemsContainerAlign(static_cast<int>(unlocked.size()));
        UpdateScrollButtons(itemsContainerScroll->normalizedPosition().x);
        Animate::Fade(itemsCanvasGroup.get(), 1, itemsFadeTransitionTime);
    }

    void ItemsContainerAlign(int count) {
        // Two rows of nine hold 18 items, so the scroll buttons are needed from the 19th on.
        const bool scrolls = count > 18;
        const int rows = count < 9 ? 1 : 2;
        wrapperButtonScroll->SetActive(scrolls);
        auto* grid = itemsContainer->Get<Grid>();
        grid->rows = rows;
        // Cells shrink once a row would need more than seven. With 7 items one row has cells of
        // 160, with 8 they are 130. With 14 items two rows still have 160, and with 15 they drop
        // to 130.
        const float cell = count > 7 * rows ? 130 : 160;  // nine of them in a row
        grid->cellSize = {cell, cell};
        itemsContainer->MarkChanged(true);
        // Waits for the next frame, after the container has been marked as changed. A page that
        // scrolls starts at its left end, a shorter one is centred at 0.5.
        Ticker::CallOnNextFrame(this, [this, scrolls, rows] {
            itemsContainerScroll->SetNormalizedPosition({scrolls ? 0 : 0.5f, 0});
            SceneObject* view = itemsContainerScroll->node;
            const float top = rows == 2 ? 384 : 440, height = rows == 2 ? 490 : isLow ? 210 : 370;
            // The position is the middle of the view, so half the height is added to its top. Two
            // rows give -384 - 245 = -629, and a single row in a low window gives -440 - 105 =
            // -545.
            view->SetAnchoredPosition({view->anchoredPosition().x, -top - height / 2});
            view->SetSizeDelta({view->sizeDelta().x, height});
        });
    }

    void Scroll(float way) {
        // One press moves by the share of the content that the view covers. With a view of 1000
        // over content of 2500 the step is 0.4, so presses go 0, 0.4, 0.8 and then stop at 1. The
        // lower bound of 1 avoids dividing by zero.
        const float step = itemsContainerScroll->node->size().x / std::max(1.f, itemsContainer->size().x);
        itemsContainerScroll->SetNormalizedPosition(
            {std::clamp(itemsContainerScroll->normalizedPosition().x + way * step, 0.f, 1.f), 0});
        Ticker::CallOnNextFrame(this, [this] { UpdateScrollButtons(itemsContainerScroll->normalizedPosition().x); });
    }
    void OnLeftScroll() { Scroll(-1); }
    void OnRightScroll() { Scroll(1); }
    void OnScroll(Vec2 position) { UpdateScrollButtons(position.x); }
    void UpdateScrollButtons(float position) {
        // The margin of 0.01 absorbs rounding, so an arrow disappears at its end even if the
        // position isn't exactly 0 or 1.
        buttonScrollRight->SetVisible(position < 0.99f);
        buttonScrollLeft->SetVisible(position > 0.01f);
    }

    bool itemsUnlockedShowed = false, isLow = false;
    VIEW(LevelUpWindow)
};
PARTS(LevelUpWindow, BaseWindow, textFieldLevel, textFieldLevelText, rewardTitle, actionButton, wrapperButtonScroll,
      itemsContainer, buttonScrollLeft, buttonScrollRight, itemsContainerScroll, itemsCanvasGroup)
WINDOW(LevelUpWindow, "level_up", "UnlockedItemWindow/LevelUpWindow")
}  // namespace
