/*
 * Runs a wheel of fortune from the first spin to the collecting of what was won. A click on the
 * action button either sets the wheel turning or takes a waiting reward. When the wheel starts,
 * OnWheelStartSpin tells the model and plans the stop; when it rests, UpdateState asks the model
 * which of four modes the buttons take. A reward then flies off the wheel, to the wheel's centre
 * or to a star slot in the win panel, until UpdateRewards clears it away. rewardView ties these
 * steps together: while it is set, a reward is on display and its flight is not started again.
 */
#include "app/base/Translator.h"
#include "data/assets/UIAssets.h"
#include "data/objects/RewardObjects.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/rewards/bonus/FortuneWheelView.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "ui/buttons/ActionButton.h"
#include "ui/buttons/PremiumPriceButtons.h"
#include "ui/controls/TextField.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/Icon.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/BaseRenderableItem.h"
#include "world/windows/UpgradeWindow.h"

namespace {
// The stars that were won, and what they have brought.
class FortuneWheelWinPanel : public UIContainer {
public:
    void Init() override {
        UIContainer::Init();
        label->SetText(Translate("ui_jackpot"));
    }
    // The sequence works on the reward view's node and may end in a call that destroys it, so it
    // must not outlive the panel.
    void OnDestroy() override {
        if (tween) tween->Kill();
    }
    void SetItemBmpData(Sprite* image) { bmpData = image; }
    // Slots below count are lit and the rest greyed: with three items and a count of 2, items 0
    // and 1 are lit and item 2 is grey. The image comes from SetItemBmpData, which therefore has
    // to be called first.
    void SetNumWin(int count) {
        for (size_t i = 0; i < items.size(); ++i) {
            const bool won = static_cast<int>(i) < count;
            items[i]->SetSprite(bmpData);
            items[i]->SetColor(won ? Color{1, 1, 1, 1} : Color{0.7f, 0.65f, 0.6f, 0.8f});
            items[i]->grey = won ? 0 : 1;
        }
    }
    // An index outside the list is pulled to the nearest slot: with three items, 5 gives the last
    // one and -1 the first. Without items the panel's own position serves, so a flight has an end
    // in either case.
    Vec2 GetPositionAt(int index) const {
        return items.empty() ? node->worldPosition()
                             : items[static_cast<size_t>(std::clamp(index, 0, static_cast<int>(items.size()) - 1))]
                                   ->node->worldPosition();
    }
    void ShowReward(CostModel* cost) {
        HideReward(0);
        auto* view = cost->Render("resource-reward-with-x");
        rewardViewContainer->AddChild(view->node);
        view->node->SetSize(rewardViewContainer->size());
        view->DrawItem();
        // Half size and full transparency are the start values of the sequence below, which brings
        // both to 1 in 0.2 seconds.
        view->node->SetScale(0.5f);
        view->SetAlpha(0);
        rewardView = view;
        tween = New<Sequence>()
                    ->Append(Animate::Scale(view->node, 1, 0.2f))
                    ->Join(Animate::Fade(static_cast<UIContainer*>(view), 1, 0.2f));
    }
    void HideReward(float duration) {
        if (tween) tween->Kill();
        // The field is emptied before the fade begins, so a second call doesn't find the same
        // view, and ShowReward can fill the field meanwhile. The closure below holds its own
        // reference until it destroys the node.
        Ref<BaseRenderableItem> gone = std::exchange(rewardView, nullptr);
        if (!gone) return;
        if (duration <= 0) return gone->node->Destroy();
        tween = New<Sequence>()
                    ->Append(Animate::Scale(gone->node, 0.5f, duration))
                    ->Join(Animate::Fade(static_cast<UIContainer*>(gone.get()), 0, duration))
                    ->Call([gone] { gone->node->Destroy(); });
    }

    Ref<TextField> label;
    Ref<SceneObject> rewardViewContainer;
    std::vector<Ref<Picture>> items;

private:
    Ref<Sprite> bmpData;
    Ref<BaseRenderableItem> rewardView;
    Ref<Tween> tween;
    VIEW(FortuneWheelWinPanel)
};
PARTS(FortuneWheelWinPanel, UIContainer, label, rewardViewContainer, items)

// "⭐⭐ = 20 🪙"
class FortuneWheelBonusItem : public UIContainer {
public:
    using UIContainer::Init;
    void Init(Sprite* starImage, int starCount, CostModel* cost) {
        // Stars from an earlier Init are removed, so calling it again doesn't add to them.
        iconContainer->DestroyChildren();
        for (int i = 0; i < starCount; ++i) {
            auto* star = SceneObject::Make("star", iconContainer)->Add<Picture>();
            star->SetSprite(starImage);
            star->keepAspect = true;
            star->hitTarget = false;
            star->node->Need<SizeHint>()->preferred = {44, 44};
        }
        text->SetText(" = " + std::to_string(cost->GetDelta()));
        rewardIcon->LoadImage(cost->iconURL()).Forget();
    }

    Ref<SceneObject> iconContainer;
    Ref<TextField> text;
    Ref<ImageLoader> rewardIcon;
    VIEW(FortuneWheelBonusItem)
};
PARTS(FortuneWheelBonusItem, UIContainer, iconContainer, text, rewardIcon)
TEMPLATE(FortuneWheelBonusItem, "Prefabs/Items/FortuneWheelBonusItem")

class FortuneWheelWindow : public UpgradableObjectWindow {
public:
    void Init() override {
        UpgradableObjectWindow::Init();
        bgLoader->Init();
        bgLoader->contextImage->imageIcon->SetImageFit(ImageFit::Cover);
        winPanel->Init();
        wheel->Init();
        // These equal the defaults in WheelCore, so a change made there alone does not reach this
        // window.
        wheel->minStartVelocity = 300;
        wheel->maxStartVelocity = 700;
        actionButton->Init("");
        skipButton->Init(Translate("ui_button_skip"));
        timerDescription->SetText(Translate("ui_next_free_spin"));
        timerView->Init();
    }

    void AfterAddedToStage() override {
        UpgradableObjectWindow::AfterAddedToStage();
        Hear(wheel->startSignal, &FortuneWheelWindow::OnWheelStartSpin);
        Hear(wheel->stopSignal, &FortuneWheelWindow::OnWheelStopSpin);
        Hear(wheel->startDragSignal, &FortuneWheelWindow::OnStartDrag);
        Hear(wheel->centerClickSignal, &FortuneWheelWindow::OnWheelCenterClick);
        Hear(actionButton->onClick(), &FortuneWheelWindow::OnActionClick);
        Hear(skipButton->onClick(), &FortuneWheelWindow::OnSkipClick);
        // AnimateReward does nothing until this flag is set, which keeps a reward from flying
        // while the window is off the stage.
        if (target()) target()->uiIsShown = true;
    }

    void AfterRemovedFromStage() override {
        // The flight moves the node that UpdateRewards destroys below, so it is ended first.
        if (tween) tween->Kill();
        if (auto* own = target()) {
            // A reward still on display goes through the same steps as a click on the button, so
            // closing the window settles it too. uiIsShown is lowered after that.
            UpdateRewards();
            own->uiIsShown = false;
        }
        timer = nullptr;
        UpgradableObjectWindow::AfterRemovedFromStage();
    }

    Ref<ContextImagePreview> bgLoader;
    Ref<FortuneWheelWinPanel> winPanel;
    Ref<SceneObject> bonusRewardsView;
    Ref<FortuneWheel> wheel;
    Ref<ImageLoader> arrow;
    Ref<ActionButtonBigWithResource> actionButton;
    Ref<PremiumButtonExtraLarge> skipButton;
    Ref<SimpleTimerView> timerView;
    Ref<UIContainer> timerContainer;
    Ref<TextField> timerDescription;

protected:
    // Hides the base's field of the same name behind the wheel's own type. Callbacks that can come
    // late test it for null before use.
    FortuneWheelModel* target() const { return As<FortuneWheelModel>(UpgradableObjectWindow::target); }

    void InitParameters() override {
        Hear(target()->updateSignal, &FortuneWheelWindow::UpdateState);
        timer = target()->GetTimer();
        Hear(timer->tickSignal, &FortuneWheelWindow::OnTimerTick);
    }

    void DrawContent() override {
        auto& look = target()->attributes();
        DrawUpgradeButton(target()->HasUpgrade());
        if (!look.bgImageURL.empty()) bgLoader->SetContextImage(look.bgImageURL);
        wheel->LoadCenter(look.centerImageURL);
        wheel->DrawSectors(target()->GetSectors());
        wheel->SetDraggable(true);
        // Not awaited: the rest of the window is drawn at once, and LoadWheel finishes the filter
        // and the arrow when the picture is there.
        LoadWheel(look.wheelImageURL).Forget();
        arrow->LoadImage(look.arrowImageURL).Forget();
        // Cuts the file extension off to get the frame's name: "star.png" gives "star". Without a
        // dot, rfind returns npos and substr keeps the whole string.
        Sprite* star = UIAssets::GetFrame(look.winIcon.substr(0, look.winIcon.rfind('.')));
        winPanel->SetItemBmpData(star);
        winPanel->SetNumWin(0);
        bonusRewardsView->DestroyChildren();
        bonusRewardsView->SetActive(!target()->GetExtraRewards().empty());
        // Counts up before each use, so the first extra reward is drawn with one star, the second
        // with two, in the order of the model's list.
        int stars = 0;
        for (auto& cost : target()->GetExtraRewards())
            PrefabUtil::GetPrefabInstance<FortuneWheelBonusItem>("Prefabs/Items/FortuneWheelBonusItem",
                                                                 bonusRewardsView)
                ->Init(star, ++stars, cost);
        UpdateState();
        // Must follow UpdateState, which begins with Enable(true). Here the controls are locked
        // again if the window is drawn while the wheel turns or the model has no response yet.
        Enable(target()->isResponded && !wheel->isRunning());
    }

    void OnObjectStateChange() override {
        // A change that arrives during a spin is not drawn, as it could show the result before the
        // wheel rests. OnWheelStopSpin catches up on it.
        if (!wheel->isRunning()) UpdateState();
    }

private:
    Task<> LoadWheel(std::string url) {
        co_await wheel->LoadWheel(url);
        // Both this and the arrow's place depend on the loaded wheel, hence the wait above. The
        // arrow stands 14 units above the rim: with the wheel at y 100, height 400 and scale 1,
        // the radius is 200 and the arrow goes to 314.
        wheel->ShapeFilter();
        arrow->node->SetPosition({wheel->node->position().x, wheel->node->position().y + wheel->radius() + 14});
    }

    void UpdateState() {
        auto* own = target();
        if (!own) return;
        // Comes before the choice of mode, because the modes refine what it sets; SetCooldownMode,
        // for one, takes dragging away again.
        Enable(true);
        if (!own->hasReward()) own->UpdateAllRewards();  // a jackpot alone has nothing to take
        // The order is the priority. A waiting reward comes before any new spin, and a free spin
        // before a paid one, so the player isn't asked to pay while a free spin is there.
        if (own->hasReward()) SetGetRewardMode();
        else if (own->isFreeSpin()) SetFreeSpinMode();
        else if (own->canSpin()) SetActiveMode();
        else SetCooldownMode();
        timerContainer->SetVisible(timer && timer->running());
        if (timer && timer->running()) OnTimerTick();
    }

    void ShowButtons(bool action) {
        actionButton->SetVisible(action);
        skipButton->SetVisible(!action);
    }

    void SetGetRewardMode() {
        ShowButtons(true);
        // UpdateState can run several times while the reward is on display. Leaving here keeps the
        // flight from starting over and a second item from being taken off the wheel.
        if (rewardView) return;
        wheel->SetDraggable(false);
        wheel->DarkenColor();
        actionButton->SetIcon(nullptr);
        actionButton->SetLabel(Translate("ui_btn_get_reward"));
        actionButton->SetEnable(true);
        AnimateReward();
    }

    // Neither the button nor dragging is enabled here, since Enable has already done both for a
    // free spin.
    void SetFreeSpinMode() {
        ShowButtons(true);
        actionButton->SetIcon(nullptr);
        actionButton->SetLabel(Translate("ui_spin_free"));
        winPanel->SetNumWin(target()->winCount);
    }

    // A price that the player can't pay leads to its purchase.
    void SetActiveMode() {
        const Ref<CostModel> price = target()->GetSpinCost();
        wheel->SetDraggable(false);
        ShowButtons(true);
        actionButton->SetEnable(true);
        actionButton->SetIconUrl(price->iconURL());
        // The cost's delta is negative, as it is taken from the player, so the sign is turned for
        // display: -50 is shown as 50.
        actionButton->SetLabel(Translate("ui_spin_for") + " " + std::to_string(-price->GetDelta()));
        winPanel->SetNumWin(target()->winCount);
    }

    void SetCooldownMode() {
        wheel->SetDraggable(false);
        ShowButtons(false);
        skipButton->SetPrice(target()->skipPrice());
        winPanel->SetNumWin(target()->winCount);
    }

    void Enable(bool value) {
        UpdateUpgradeButtonEnabled(value);
        skipButton->SetEnable(value);
        // For a paid spin, enabling leaves the button and dragging to SetActiveMode. Disabling
        // does not stop here, so a false value locks the button and the wheel in every mode.
        if (!target()->hasReward() && !target()->isFreeSpin() && target()->canSpin() && value) return;
        actionButton->SetEnable(value);
        wheel->SetDraggable(value && target()->isFreeSpin());
    }

    // The wheel's middle and the button may both be hit in one frame.
    void OnActionClick() {
        // The first call in a frame sets the flag and goes on; a second finds it set and leaves.
        // Otherwise one press could collect the reward and then start a spin at once.
        if (std::exchange(buttonTriggered, true)) return;
        Ticker::CallOnNextFrame(this, [this] { buttonTriggered = false; });
        if (target()->hasReward()) {
            UpdateRewards();
            return UpdateState();
        }
        if (wheel->isRunning() || !target()->isResponded) return;
        const Ref<CostModel> price = target()->GetSpinCost();
        // A missing price counts as payable. This only turns the wheel; the model's Spin is called
        // from OnWheelStartSpin, once the wheel reports its start.
        if (target()->isFreeSpin() || !price || price->isEnough()) wheel->Spin(550);
        else target()->ShowPurchaseResourceWindow();
    }
    void OnWheelCenterClick() {
        // The flag is raised when an ordinary reward has landed on the centre and lowered by
        // UpdateRewards, so a click there collects but doesn't start a spin.
        if (canHandleWheelCenter) OnActionClick();
    }
    void OnSkipClick() { target()->Skip(); }
    void OnStartDrag() { wheel->NormalizeColor(); }

    void OnWheelStartSpin() {
        Enable(false);
        actionButton->SetEnable(false);
        wheel->SetDraggable(false);
        // Read before the model's Spin, so that nothing this call changes in the model can alter
        // the sector the wheel is about to stop at.
        const int stop = target()->rewardIndex;
        target()->Spin();
        wheel->NormalizeColor();
        wheel->StopAt(stop);
    }
    void OnWheelStopSpin(bool onDisable) {
        // Nothing is drawn if the wheel stops because it leaves the screen, or if the model has no
        // response yet. The target is tested again a frame later, as it may be gone by then.
        if (!onDisable && target() && target()->isResponded)
            Ticker::CallOnNextFrame(this, [this] {
                if (target()) UpdateState();
            });
    }

    void AnimateReward() {
        if (!target()->uiIsShown) return;
        rewardView = wheel->GetSectorCostView();
        if (!rewardView) return;
        // The item leaves the wheel before its rotation and scale are set and its flight is
        // measured, because these are relative to the parent.
        rewardView->node->SetParent(winPanel->node->parent(), true);
        rewardView->node->SetRotation(0);
        rewardView->node->SetScale(0.8f);
        const bool star = target()->isExtraReward();
        // A star goes to the first slot not yet lit. With prevWinCount 1 that is index 1, the
        // second slot, and on landing SetNumWin(2) lights it along with the first.
        const Vec2 end = star ? winPanel->GetPositionAt(target()->prevWinCount) : wheel->node->worldPosition();
        AnimateMoveReward(rewardView->node->parent()->ToLocal(end), [this, star] {
            if (!star) return wheel->center->SetVisible(false);  // it lies there now
            winPanel->SetNumWin(target()->prevWinCount + 1);
            if (auto* extra = target()->GetCurrentExtraRewardModel()) winPanel->ShowReward(extra);
        });
    }

    void AnimateMoveReward(Vec2 end, std::function<void()> onComplete) {
        SceneObject* flying = rewardView->node;
        const Vec2 start = flying->position();
        if (tween) tween->Kill();
        auto flight = New<Sequence>();
        flight->AppendPause(0.5f)
            ->Append(Tween::Run(0.7f, {},
                                [flying, start, end](float p) {
                                    // x follows p squared and y follows 2p - p squared, which
                                    // bends the path: halfway through, at p 0.5, the item has
                                    // covered a quarter of the way across and three quarters of
                                    // the way up or down. The easing lies in these formulas, so
                                    // the tween itself stays linear.
                                    flying->SetPosition({start.x + (end.x - start.x) * p * p,
                                                         start.y + (end.y - start.y) * (2 * p - p * p)});
                                })
                         ->SetEase(Ease::Linear)
                         ->SetTarget(flying))
            ->Join(Animate::Scale(flying, 1, 0.7f));
        flight
            ->Call([this, onComplete = std::move(onComplete)] {
                canHandleWheelCenter = !target()->isExtraReward();
                // The item may have been collected in the meantime; then there is nothing to
                // animate and the landing step is left out.
                if (!rewardView) return;
                rewardView->Animate()->SetLoops(5);
                onComplete();
            })
            ->SetTarget(flying);
        tween = flight.get();
    }

    void UpdateRewards() {
        target()->UpdateAllRewards();
        if (rewardView) rewardView->node->Destroy();
        // Emptying the field is what lets SetGetRewardMode show the next reward. The centre is
        // made visible again because an ordinary reward hides it on landing.
        rewardView = nullptr;
        wheel->center->SetVisible(true);
        canHandleWheelCenter = false;
        winPanel->HideReward(0.2f);
        wheel->NormalizeColor();
    }

    void OnTimerTick() {
        timerView->SetTimerText(timer->GetTimeActiveFormat());
        // The model is asked for the price anew on each tick, so the button keeps up with the time
        // that is left.
        if (skipButton->visible()) skipButton->SetPrice(target()->skipPrice());
    }

    Ref<BaseTimer> timer;
    Ref<FortuneWheelRewardItem> rewardView;
    Ref<Tween> tween;
    bool buttonTriggered = false, canHandleWheelCenter = false;
    VIEW(FortuneWheelWindow)
};
PARTS(FortuneWheelWindow, UpgradableObjectWindow, bgLoader, winPanel, bonusRewardsView, wheel, arrow, actionButton,
      skipButton, timerView, timerContainer, timerDescription)
WINDOW(FortuneWheelWindow, "fortune_wheel", "ObjectWindow/UpgradableObjectWindow/FortuneWheelWindow")
}  // namespace
