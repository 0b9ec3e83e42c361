/*
 * Shows the VIP ranks in two lists that move together: a pager with one rank card to a page, and a
 * strip whose pages hold several ranks. Snapped cards, the arrow buttons and the strip's pages all
 * lead to SelectLevel, which lets the model accept or refuse the choice and then moves both lists.
 * DrawContent fills the lists, and the first scroll to the selected rank follows two frames after
 * the window comes on stage. If the rank has changed since the model last noted it, ShowRise
 * counts the points up and brings the next rank into view.
 */
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/shop/vip/VipLevelsWindowModel.h"
#include "ui/buttons/Buttons.h"
#include "ui/windows/BaseWindow.h"

namespace {
// One page at a time, as wide as the list.
class VipLevelPages : public RenderableScrollerDelegate {
public:
    float GetCellViewSize(EnhancedScroller* scroller, int) override { return scroller->node->size().x; }
    void OnCreate() override {
        RenderableScrollerDelegate::OnCreate();
        // Without padding or spacing, page i starts at i times the list's width: in a list 600
        // wide, page 2 starts at 1200.
        scroll->padding = {};
        scroll->spacing = 0;
        scroll->snapVelocityThreshold = EnhancedScroller::usualSnapVelocity;
        SetDirection(ScrollDirection::Horizontal);
    }
    void JumpTo(int index, bool immediately, std::function<void()> complete = {}) {
        // currentDataIndex takes the target before the scroll has run, so a second request for the
        // same page ends here. The callback isn't called then, and a caller that needs its work
        // done either way must do it itself. A negative index is turned away before the exchange
        // and leaves currentDataIndex as it was.
        if (index < 0 || index == std::exchange(currentDataIndex, index)) return;
        // Stays set during an animated jump until its completion, a snap or a refill clears it.
        // SelectNeighbour ignores the arrows meanwhile.
        IsJumping = !immediately;
        JumpToDataIndex(index, 0, 0, true, immediately ? TweenType::immediate : TweenType::linear,
                        immediately ? 0 : 0.6f, [this, complete = std::move(complete)] {
                            IsJumping = false;
                            if (complete) complete();
                        });
    }
    int currentDataIndex = 0;
    bool IsJumping = false;
    VIEW(VipLevelPages)
};
PARTS(VipLevelPages, RenderableScrollerDelegate)

class VipLevelItemLoader : public VipLevelPages {
public:
    void Init() override {
        VipLevelPages::Init();
        scroll->scrollerSnapped = [this](EnhancedScroller*, int, int dataIndex, EnhancedScrollerCellView*) {
            IsJumping = false;  // a drag or the wheel may have cut a jump short
            // Stored before the signal goes out: the window answers with a JumpTo to this same
            // page, which then returns at once instead of starting another scroll.
            currentDataIndex = dataIndex;
            ScrollSnappedSignal.Invoke(this->model<VipLevelModel>(dataIndex));
        };
    }
    Signal<VipLevelModel*> ScrollSnappedSignal;
    VIEW(VipLevelItemLoader)
};
PARTS(VipLevelItemLoader, VipLevelPages)

class VipLevelProgressBarLoader : public VipLevelPages {
public:
    void RedrawActiveCell() { model<VipLevelProgressBarItemModel>(currentDataIndex)->DispatchRedrawSignal(); }
    void ShowLevel(VipLevelModel* level, bool immediately) {
        EnableScroll(false);  // it only follows the cards
        // Looks for the page that holds this very model, compared by pointer. With five ranks to a
        // page, the rank at index 7 is found on page 1.
        for (int i = 0; i < static_cast<int>(data().size()); ++i)
            if (std::ranges::count(model<VipLevelProgressBarItemModel>(i)->VipLevels, level, &Ref<VipLevelModel>::get))
                JumpTo(i, immediately, [this] { RedrawActiveCell(); });
        // Needed when the page stays the same, because JumpTo then skips its callback: going from
        // index 5 to 6 keeps page 1 but changes the selected rank. If a jump has begun,
        // currentDataIndex already names the target page.
        RedrawActiveCell();
    }
    VIEW(VipLevelProgressBarLoader)
};
PARTS(VipLevelProgressBarLoader, VipLevelPages)

class VipLevelsWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        closeButton->SetLabelText(Translate("ui_button_back_to_shop"));
        closeButton->OnButtonClickSignal.Add(this, &VipLevelsWindow::CloseButtonClick);
        previousLevelButton->OnButtonClickSignal.Add(this, &VipLevelsWindow::OnShowPreviousLevel);
        nextLevelButton->OnButtonClickSignal.Add(this, &VipLevelsWindow::OnShowNextLevel);
        itemLoader->ScrollSnappedSignal.Add(this, &VipLevelsWindow::SelectLevel);
    }
    void AfterAddedToStage() override {
        BaseWindow::AfterAddedToStage();
        // The model builds these pages once and keeps them, so they are the same objects that
        // DrawContent puts into the strip.
        for (auto& page : levels()->GetProgressBars()) Hear(page->LevelSelectSignal, &VipLevelsWindow::SelectLevel);
        Hear(levels()->vipLevelHandler->OnLevelChangeSignal, &VipLevelsWindow::OnLevelChange);
        Hear(levels()->vipLevelHandler->VipResource->changeFakeAmountSignal, &VipLevelsWindow::DrawCrowns);
        DrawCrowns();
        model->canClose = false;  // a tap beside the window doesn't lead to the shop
        Start(&VipLevelsWindow::ShowSelectedLevel);
    }
    void AfterRemovedFromStage() override {
        // The count-up in ShowRise has this window as its target. It is killed before the reset,
        // since a later step of it would set a fake amount again.
        Tween::KillAll(this);
        levels()->vipLevelHandler->VipResource->ResetFakeAmount();
        BaseWindow::AfterRemovedFromStage();
    }

    Ref<VipLevelProgressBarLoader> progressBarLoader;
    Ref<TextField> description, crowns;
    Ref<VipLevelItemLoader> itemLoader;
    Ref<BaseButtonSimple> previousLevelButton, nextLevelButton;
    Ref<ButtonSimpleWithLabel> closeButton;

protected:
    void DrawContent() override {
        // Zeroed along with the refill so that the next JumpTo compares with the first page: a
        // selected index of 3 then scrolls, while 0 returns early.
        itemLoader->currentDataIndex = progressBarLoader->currentDataIndex = 0;
        itemLoader->IsJumping = false;
        const bool rises = levels()->IsLevelChanged();
        // LastLevelIndex still names the rank from before the change, so the animation is asked of
        // that card's model and not of the new one.
        if (rises) levels()->AllLevels()[static_cast<size_t>(levels()->LastLevelIndex)]->PlayCompleteAnimation();
        itemLoader->Fill("vip-level", levels()->AllLevels());
        progressBarLoader->Fill("vip-progress", levels()->GetProgressBars());
        DrawDescription();
        if (rises) Start(&VipLevelsWindow::ShowRise);
    }
    void DrawCloseButton() override {
        // Shown without asking canClose, which AfterAddedToStage turns off. The frame or its
        // button may be absent.
        if (frame && frame->buttonClose) frame->buttonClose->SetVisible(true);
    }
    void CloseButtonClick() override {
        // AfterAddedToStage has turned closing off, so it is allowed again before the base class
        // handles the click. The shop is opened last.
        model->canClose = true;
        BaseWindow::CloseButtonClick();
        levels()->ShowShopWindow();
    }

private:
    VipLevelsWindowModel* levels() const { return As<VipLevelsWindowModel>(model); }
    void DrawDescription() {
        description->SetText(Translate("ui_vip_rewards_for_level") + " " +
                             std::to_string(levels()->SelectedLevel()->Level()));
        // With 10 ranks, index 0 hides the previous button and index 9 the next one.
        previousLevelButton->SetVisible(levels()->SelectedLevelIndex > 0);
        nextLevelButton->SetVisible(levels()->SelectedLevelIndex < static_cast<int>(levels()->AllLevels().size()) - 1);
    }
    // Shows the fake amount against the next rank's threshold, such as 80/100. It also hears
    // changeFakeAmountSignal, so the text can follow the count-up in ShowRise.
    void DrawCrowns() {
        VipLevelHandler* handler = levels()->vipLevelHandler;
        crowns->SetText("👑 " + std::to_string(handler->VipResource->fakeAmount()) + "/" +
                        std::to_string(handler->NextVipLevel->Amount()));
    }
    // The common path for a choice, whatever its source. A rank that is already selected is
    // refused by the model, so nothing is drawn or moved twice. When the choice came from a
    // snapped card, the JumpTo below finds its page current and does nothing, and just the strip
    // follows.
    void SelectLevel(VipLevelModel* level) {
        if (!levels()->TrySelectLevel(level)) return;
        DrawDescription();
        itemLoader->JumpTo(levels()->SelectedLevelIndex, false);
        progressBarLoader->ShowLevel(level, false);
    }
    void SelectNeighbour(int way) {
        const int index = levels()->SelectedLevelIndex + way;
        // The range is checked here because the index is used on the vector before the model sees
        // it.
        if (!itemLoader->IsJumping && index >= 0 && index < static_cast<int>(levels()->AllLevels().size()))
            SelectLevel(levels()->AllLevels()[static_cast<size_t>(index)]);
    }
    // Redraws the visible cards and the strip's current page from their models. The selection and
    // the index of the last seen rank stay as they are.
    void OnLevelChange(VipLevelModel*, const std::vector<Cost>&) {  // a late delivery has brought it
        itemLoader->scroll->RefreshActiveCellViews();
        progressBarLoader->RedrawActiveCell();
    }
    void OnShowNextLevel() { SelectNeighbour(1); }
    void OnShowPreviousLevel() { SelectNeighbour(-1); }
    // Both lists must be filled by the time this resumes, since ShowLevel reads the page models by
    // index. The jumps are immediate, so IsJumping stays off and the arrows work at once.
    Task<> ShowSelectedLevel() {
        co_await NextFrame();
        co_await NextFrame();
        itemLoader->JumpTo(levels()->SelectedLevelIndex, true);
        progressBarLoader->ShowLevel(levels()->SelectedLevel(), true);
    }

    // The points count up, then the next rank comes into view.
    Task<> ShowRise() {
        GameResource* points = levels()->vipLevelHandler->VipResource;
        // Puts the display back to the amount noted at the last closing. From 80 then to 120 now,
        // the text starts at 80 and counts up to 120.
        points->SetFakeAmount(levels()->LastVipResourceAmount);
        co_await Seconds(0.4f);
        Tween::To([points] { return points->fakeAmount(); }, [points](int value) { points->SetFakeAmount(value); },
                  levels()->CurrentVipResourceAmount(), 1)
            ->SetTarget(this)
            ->OnComplete([this] { DrawCrowns(); });
        // Slightly shorter than the tween's duration of 1, so the next rank is selected just
        // before the count ends.
        co_await Seconds(0.9f);
        if (levels()->SelectedLevelIndex != levels()->LastLevelIndex) co_return;  // another rank was asked for
        SelectLevel(levels()->NextLevel());
        // The text grows to 1.15, dips to 0.95 and settles at 1, so it is left at its normal scale
        // after 0.7 in total.
        New<Sequence>()
            ->Append(Animate::Scale(description->node, 1.15f, 0.4f))
            ->Append(Animate::Scale(description->node, 0.95f, 0.15f))
            ->Append(Animate::Scale(description->node, 1, 0.15f));
    }
    VIEW(VipLevelsWindow)
};
PARTS(VipLevelsWindow, BaseWindow, progressBarLoader, description, crowns, itemLoader, previousLevelButton,
      nextLevelButton, closeButton)
WINDOW(VipLevelsWindow, "vip_levels", "VipLevel/VipLevelsWindow")
}  // namespace
