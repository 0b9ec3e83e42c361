/*
 * Draws the window of an order set and animates it from state to state. DrawContent paints the
 * current state at once, while later changes come through OnObjectStateChange, which either
 * redraws after ResetToDefaultState or, on the way to work, runs AnimateTransitionToWorkState. The
 * states share chestWay, the place of the chest on its path, and three tween slots, where the
 * running tween is killed before a new one takes its place. The start and skip buttons send
 * commands to the set, and the picture follows when the set reports its new state.
 */
#include "app/base/SoundManager.h"
#include "app/base/Timers.h"
#include "app/base/Translator.h"
#include "data/WindowConfigs.h"
#include "data/library/Library.h"
#include "engine/graphics/Theme.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/hud/hints/InterfaceHints.h"
#include "features/orders/OrderSetItems.h"
#include "features/orders/OrderWindowModels.h"
#include "features/rewards/ParticleImageAnimationControllerHUD.h"
#include "features/rewards/RewardLoaders.h"
#include "foundation/MathUtils.h"
#include "ui/controls/TimerViews.h"
#include "ui/controls/UseRandomView.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"
#include "world/windows/ObjectWindow.h"

namespace {
// What the next customers will ask for.
class OrderSetWaitView : public UIComponent {
public:
    void Init() override { itemLoader->Init("order_set_next_order_item"); }
    // The loader gets its data before it draws, and Init must have named the item template
    // earlier. A set without aliases gets an empty title.
    void DrawView(OrderSetObjectModel* set) {
        itemLoader->SetData(set->nextOrders);
        itemLoader->DrawLoader();
        title->SetText(set->uiAliases() ? set->uiAliases()->waitStateTitle() : "");
    }
    Ref<TextField> title;
    Ref<SimpleItemLoader> itemLoader;
    VIEW(OrderSetWaitView)
};
PARTS(OrderSetWaitView, UIComponent, title, itemLoader)

// Who receives the customers, and what he says about it.
class OrderSetCommentatorView : public UIComponent {
public:
    // Keeps a copy of the data, because ShowComment looks up its texts there later. If the library
    // has no url for the image, the portrait stays as it was.
    void SetCommentatorData(const IRawCommentatorData& value) {
        commentatorData = value;
        if (const std::string url = Library::Instance().GetFileUrl(value.image_file_id); !url.empty())
            portrait->LoadImage(url).Forget();
    }
    // Picks one of the texts listed under the id at random. If the id is unknown or its list is
    // empty, the previous text stays on screen.
    void ShowComment(const std::string& commentId) {
        auto* comments = commentatorData.comments.Find(commentId);
        if (comments && !comments->empty())
            commentatorTextField->SetText(
                Translate((*comments)[static_cast<size_t>(MathUtils::Random.Next(static_cast<int>(comments->size())))]
                              .text_alias));
    }
    Ref<ImageLoader> portrait;
    Ref<TextField> commentatorTextField;
    IRawCommentatorData commentatorData;
    VIEW(OrderSetCommentatorView)
};
PARTS(OrderSetCommentatorView, UIComponent, portrait, commentatorTextField)

class OrderSetBonusView : public UIComponent {
public:
    void OnCreate() override {
        UIComponent::OnCreate();
        rewardLoader->Init("resource-reward-with-x");
    }
    void DrawView(OrderSetObjectModel* set) {
        title->SetText(set->uiAliases() ? set->uiAliases()->bonusViewTitle() : "");
        rewardLoader->SetData(set->rewards);
        rewardLoader->DrawLoader();
    }
    void Clear() { rewardLoader->Clear(); }
    Ref<TextField> title;
    Ref<BundleResourceLoader> rewardLoader;
    VIEW(OrderSetBonusView)
};
PARTS(OrderSetBonusView, UIComponent, title, rewardLoader)

// Follows its set from state to state: orders are served, the set is at work, the next customers are awaited.
class OrderSetWindow : public ObjectWindow {
public:
    void Init() override {
        ObjectWindow::Init();
        waitView->Init();
        skipButton->labelRepeatableText = Translate("ui_button_skip");
        workStateTitle->SetText(Translate("ui_order_set_work_state_title"));
        orderItemLoader->Init("order_set_order_item");
        randomView->Init("user-random-reward-small");
        rewardChest->Init(ImageWithRewardHint::HintType::RewardHint);
        rewardChest->SetHintTitle(Translate("ui_order_set_reward_hint_title"));
        emptyChestButton->SetSymbol("📦");
        bellButton->SetLabelText("🛎️");
        // The list starts out hidden and transparent. DrawActiveStateView brings it back, while
        // DrawWaitState relies on it being out of the way.
        HideOrders();
    }
    void AfterAddedToStage() override {
        ObjectWindow::AfterAddedToStage();
        skipButton->OnButtonClickSignal.Add(this, &OrderSetWindow::OnSkipButtonClick);
        startButton->OnButtonClickSignal.Add(this, &OrderSetWindow::OnStartButtonClick);
        orderItemLoader->PlayOrderSetRewardsAnimationSignal.Add(this, &OrderSetWindow::PlayOrderSetRewardsAnimation);
        emptyChestButton->OnButtonClickSignal.Add(this, &OrderSetWindow::OnEmptyChestClicked);
        bellButton->OnButtonClickSignal.Add(this, &OrderSetWindow::PlayBellSound);
    }
    // The reset comes first and stops the running tweens, so they don't go on changing parts of a
    // closed window. It reads nothing from targetOrderSet and so doesn't depend on a target being
    // set.
    void AfterRemovedFromStage() override {
        ResetToDefaultState();
        skipButton->OnButtonClickSignal.RemoveAll();
        startButton->OnButtonClickSignal.RemoveAll();
        // OnObjectStateChange may have left the transition waiting for the end of a press. Without
        // this line it could still start after the window has closed.
        startButton->OnCompleteAnimationSignal.Remove(this, &OrderSetWindow::AnimateTransitionToWorkState);
        orderItemLoader->PlayOrderSetRewardsAnimationSignal.RemoveAll();
        emptyChestButton->OnButtonClickSignal.RemoveAll();
        bellButton->OnButtonClickSignal.RemoveAll();
        // ResetToDefaultState hides the list only when its fade has finished. Here it has to be
        // gone at once, so HideOrders is called directly, which also kills tweens on the list's
        // canvas group.
        HideOrders();
        ObjectWindow::AfterRemovedFromStage();
    }

    Ref<OrderSetCommentatorView> commentatorView;
    Ref<ObjectTimerView> timerView;
    Ref<ImageWithRewardHint> rewardChest;
    Ref<BaseButtonSimple> emptyChestButton;
    Ref<ButtonSimpleWithLabel> bellButton;
    Ref<SceneObject> chestStartPoint, chestFinishPoint;
    Ref<SceneObject> stateContent;  // where one of the next three shows
    Ref<TextField> workStateTitle;
    Ref<OrderSetWaitView> waitView;
    Ref<OrderSetOrderItemLoader> orderItemLoader;
    Ref<UseRandomView> randomView;
    Ref<ButtonSimplePremium> skipButton;
    Ref<ButtonSimpleWithLabel> startButton;
    Ref<ParticleImageAnimationControllerHUD> animationController;

protected:
    void AfterSetTarget() override { targetOrderSet = As<OrderSetObjectModel>(target); }
    void InitParameters() override {
        Hear(targetOrderSet->messageSignal, &OrderSetWindow::ShowComment);
        Hear(targetOrderSet->GetTimer()->tickSignal, &OrderSetWindow::UpdateTimer);
        // The first commentator speaks for the whole set. The check guards the [0] access, and
        // with an empty list the whole view is hidden.
        if (!targetOrderSet->commentatorsData().empty())
            commentatorView->SetCommentatorData(targetOrderSet->commentatorsData()[0]);
        commentatorView->SetVisible(!targetOrderSet->commentatorsData().empty());
        UpdateRewardsChest();
    }
    // Callbacks that can run late test this pointer: AnimateTransitionToWorkState returns at once
    // when it is null.
    void RemoveTargetListeners() override { targetOrderSet = nullptr; }

    void DrawContent() override {
        auto& randoms = targetOrderSet->GetRandomResources();
        // Init has already given this view the name of its item template; this second call
        // supplies the items.
        randomView->Init(AbstractItemLoader::Data(randoms.begin(), randoms.end()));
        rewardChest->LoadBox(targetOrderSet->uiImages() ? targetOrderSet->uiImages()->ChestUrl() : "");
        if (targetOrderSet->isActiveState()) DrawActiveStateView();
        else if (targetOrderSet->isWorkState()) DrawWorkState();
        else DrawWaitState();
        UpdateCommentator();
    }

    // Leaves the picture alone while a command is pending, since the set reports no state then. In
    // the active state three cases differ. With 3 of 3 orders delivered the start button pops in.
    // With 1 or 2 delivered the list is left as it is. With 0 a new round has begun, and the
    // window is reset and redrawn.
    void OnObjectStateChange() override {
        if (targetOrderSet->isProcessing()) return;
        UpdateRewardsChest();
        // The first change seen in the full state finds claimed false, sets it and asks for the
        // reward. Further changes in that state find it true and do nothing. Leaving the full
        // state clears it for the next round.
        if (!targetOrderSet->isFullState()) claimed = false;
        else if (!std::exchange(claimed, true)) targetOrderSet->GetReward();
        UpdateCommentator();
        if (targetOrderSet->isActiveState()) {
            if (targetOrderSet->canCompleteSet()) return AnimateStartButton();
            if (targetOrderSet->completeOrdersCount != 0) return;
            ResetToDefaultState();
            DrawActiveStateView();
        } else if (targetOrderSet->isWorkState()) {
            // Tests whether the start button is back at its normal size, comparing the squared
            // distance from scale (1, 1) with a tiny limit. At (1, 1) the sum is 0 and the
            // transition starts now. At (0.9, 0.9) it is 0.02, so the button is still swinging and
            // the transition waits for its animation to end.
            const Vec2 away = startButton->node->scale() - Vec2{1, 1};
            if (away.x * away.x + away.y * away.y < 1e-10f) AnimateTransitionToWorkState();
            else
                startButton->OnCompleteAnimationSignal.Add(this, &OrderSetWindow::AnimateTransitionToWorkState, 0,
                                                           true);
        } else if (targetOrderSet->isWaitState()) {
            ResetToDefaultState();
            DrawWaitState();
        }
    }

private:
    // Takes a pointer to one of the alias getters, so the check for missing aliases stands in one
    // place. It needs a target to be set.
    std::string Text(std::string (OrderSetAliasData::*text)()) const {
        return targetOrderSet->uiAliases() ? (targetOrderSet->uiAliases()->*text)() : "";
    }

    void DrawActiveStateView() {
        waitView->SetVisible(false);
        workStateTitle->SetVisible(false);
        orderItemLoader->SetVisible(true);
        // HideOrders leaves the list at alpha 0, so making it visible would not be enough to show
        // it.
        orderItemLoader->SetLoaderAlpha(1);
        orderItemLoader->SetData(targetOrderSet->orders);
        orderItemLoader->Redraw();
        DrawTimerView(Text(&OrderSetAliasData::activeStateTimerTitle));
        StopShine(skipButtonAnimation);
        skipButton->SetVisible(false);
        startButton->SetVisible(targetOrderSet->canCompleteSet());
        startButton->SetLabelText(Text(&OrderSetAliasData::startButtonLabel));
        PlayShine(startButtonAnimation, startButton);
        rewardChest->SetVisible(true);
        // Has the last word on the chest: if there are no rewards, it hides rewardChest again and
        // shows the empty one instead.
        UpdateRewardsChest();
    }

    void HideOrders() {
        // A fade still running on the list would otherwise go on changing its alpha after it is
        // set to 0 below.
        Tween::KillAll(orderItemLoader->UIComponent::canvasGroup());
        orderItemLoader->Clear();
        orderItemLoader->SetAlpha(0);
        orderItemLoader->SetVisible(false);
    }

    // Puts the work state on screen in its final form, without movement.
    // AnimateTransitionToWorkState calls it too and then sets back the parts it wants to animate.
    void DrawWorkState() {
        HideOrders();
        waitView->SetVisible(false);
        DrawTimerView(Text(&OrderSetAliasData::workStateTimerTitle));
        StopShine(startButtonAnimation);
        startButton->SetVisible(false);
        skipButton->SetVisible(true);
        skipButton->node->SetScale(1);
        PlayShine(skipButtonAnimation, skipButton);
        MoveChest(1);
        rewardChest->SetVisible(true);
        UpdateRewardsChest();
        workStateTitle->SetVisible(true);
        workStateTitle->SetAlpha(1);
    }

    // Doesn't touch the orders list. By now it has been hidden by Init or on closing, or
    // ResetToDefaultState has started to fade it out.
    void DrawWaitState() {
        workStateTitle->SetVisible(false);
        DrawTimerView(Text(&OrderSetAliasData::waitStateTimerTitle));
        waitView->SetVisible(true);
        waitView->DrawView(targetOrderSet);
        StopShine(startButtonAnimation);
        startButton->SetVisible(false);
        skipButton->SetVisible(true);
        skipButton->node->SetScale(1);
        PlayShine(skipButtonAnimation, skipButton);
        // Both chests are hidden in this state. UpdateRewardsChest leaves early in the wait state
        // so that it doesn't bring one of them back.
        emptyChestButton->SetVisible(false);
        rewardChest->SetVisible(false);
    }

    void DrawTimerView(const std::string& title) {
        timerView->DrawView(title, targetOrderSet->GetTimer()->GetTimeUSFormat(), true);
        // Sets the skip price right away, so the button doesn't have to wait for the next tick to
        // show it.
        UpdateTimer();
    }
    // Runs on each tick of the set's timer. The price is left as it is in the active state, where
    // the skip button is hidden, and while a command is pending.
    void UpdateTimer() {
        timerView->UpdateTime(targetOrderSet->GetTimer()->GetTimeUSFormat());
        if (!targetOrderSet->isProcessing() && !targetOrderSet->isActiveState())
            skipButton->SetPrice(targetOrderSet->skipPrice());
    }

    void UpdateRewardsChest() {
        if (targetOrderSet->isWaitState()) return;
        const bool filled = targetOrderSet->hasReward();
        rewardChest->ChangeButtonEnable(filled);
        rewardChest->SetVisible(filled);
        emptyChestButton->SetVisible(!filled);
        if (filled) rewardChest->SetHintRewards(targetOrderSet->rewards);
    }

    void UpdateCommentator() {
        ShowComment(targetOrderSet->isActiveState() ? OrderSetMessageTypes::ORDER_SET_ACTIVE
                    : targetOrderSet->isWorkState() ? OrderSetMessageTypes::ORDER_SET_WORK
                                                    : OrderSetMessageTypes::ORDER_SET_WAIT);
    }
    void ShowComment(const std::string& commentId) { commentatorView->ShowComment(commentId); }

    // canCompleteSet turns false while a command is pending, so a second press on the button that
    // is still visible sends nothing.
    void OnStartButtonClick() {
        if (targetOrderSet->canCompleteSet()) targetOrderSet->CompleteSet();  // the button stays while it swings away
    }
    void OnSkipButtonClick() { targetOrderSet->Skip(); }
    void OnEmptyChestClicked() {
        targetOrderSet->ShowObjectNotification(Translate("ui_order_set_empty_rewards_alias"));
    }
    void PlayBellSound() {
        if (config) SoundManager::PlayActionDataSound(config->GetSoundActionData("hotel_bell"));
    }
    void PlayOrderSetRewardsAnimation(Vec2 position, const OrderSetOrderModel::Costs& rewards) {
        for (auto& reward : rewards)
            animationController->PlayHudBar(reward->GetAbsoluteDelta(), reward->resourceId(), position, true);
    }

    // Movement

    static void PopIn(Sequence* steps, SceneObject* one) {
        // Grows past full size, dips below it and settles: 1.15, 0.95, 1, at 0.13 s each, 0.39 s
        // together. The caller sets the scale to 0 beforehand, or there is nothing to pop in from.
        for (float size : {1.15f, 0.95f, 1.f}) steps->Append(Animate::Scale(one, size, 0.13f));
    }
    // The start button's entrance and the change to the work state share one slot, so starting one
    // ends the other.
    void Restart(Sequence* steps) {
        if (animationTween) animationTween->Kill();
        animationTween = steps;
    }

    void AnimateStartButton() {
        startButton->SetVisible(true);
        startButton->SetLabelText(Text(&OrderSetAliasData::startButtonLabel));
        startButton->node->SetScale(0);
        auto steps = New<Sequence>();
        PopIn(steps, startButton->node);
        // The shine starts after the pop, when the button has reached its full size.
        steps->Call([this] { PlayShine(startButtonAnimation, startButton); });
        Restart(steps);
    }

    // From 0, beside the commentator, to 1, large in the middle.
    void MoveChest(float way) {
        chestWay = way;
        SceneObject* chest = rewardChest->node;
        chest->SetParent(way > 0 ? chestFinishPoint : chestStartPoint);
        chest->Fill();
        chest->SetScale(1);
        if (way <= 0 || way >= 1) return;
        const Rect from = chestStartPoint->worldRect();
        const Rect to = chestFinishPoint->worldRect();
        chest->SetWorldPosition(from.center() + (to.center() - from.center()) * way);
        chest->SetScale(std::lerp(from.width / to.width, 1.f, way));
    }

    void AnimateTransitionToWorkState() {
        if (!targetOrderSet || !targetOrderSet->isWorkState()) return;  // a press may end after the state did
        auto steps = New<Sequence>();
        // Ends a start button entrance that may still be running, since both sequences change the
        // scale of the same button.
        Restart(steps);
        steps->Append(orderItemLoader->SetLoaderAlpha(0));
        steps->Join(Animate::Fade(timerView->canvasGroup(), 0, 0.4f));
        steps->Join(Animate::Scale(startButton->node, 0, 0.4f));
        // DrawWorkState moves the chest to 1 and shows the skip button and title in full. The
        // chest's place, captured when the sequence was built, is therefore restored, and the
        // other two are set to 0, so that the steps below have something to animate. With way 0
        // the chest then travels from 0 to 1 in 0.5 s; without the restore it would already be
        // there.
        steps->Call([this, way = chestWay] {
            DrawWorkState();
            MoveChest(way);
            skipButton->node->SetScale(0);
            workStateTitle->SetAlpha(0);
        });
        steps->Append(Animate::Fade(workStateTitle.get(), 1, 0.4f));
        steps->Join(Tween::To([this] { return chestWay; }, [this](float way) { MoveChest(way); }, 1.f, 0.5f));
        steps->Append(Animate::Fade(timerView->canvasGroup(), 1, 0.4f));
        PopIn(steps, skipButton->node);
    }

    // Brings the parts back to a known start, whatever a killed sequence left behind. Its buttons
    // may have stopped at scale 0 and the timer at alpha 0, so both are set back to 1.
    void ResetToDefaultState() {
        if (auto running = std::exchange(animationTween, nullptr)) running->Kill();
        orderItemLoader->SetLoaderAlpha(0)->OnComplete([this] { HideOrders(); });
        MoveChest(0);
        StopShine(startButtonAnimation);
        StopShine(skipButtonAnimation);
        workStateTitle->SetVisible(false);
        for (BaseButtonSimple* button :
             {static_cast<BaseButtonSimple*>(startButton), static_cast<BaseButtonSimple*>(skipButton)}) {
            button->node->SetScale(1);
            button->SetVisible(false);
        }
        timerView->SetAlpha(1);
    }

    // Now and then a light crosses the button.
    void PlayShine(Ref<Tween>& animation, BaseButtonSimple* button) {
        // Without this the previous endless tween would lose its place in the slot and StopShine
        // could no longer reach it.
        StopShine(animation);
        auto* shine = button->node->Need<UIShiny>();
        shine->SetEffectFactor(0);
        auto steps = New<Sequence>();
        steps
            ->Append(Tween::To([shine] { return shine->effectFactor(); },
                               [shine](float at) { shine->SetEffectFactor(at); }, 1.f, 1.5f)
                         ->SetTarget(shine))
            ->AppendPause(5)
            ->SetLoops(-1);
        animation = steps.get();
    }
    // The slot is emptied before the tween is killed, so calling this again, or on a slot that was
    // never filled, does nothing.
    static void StopShine(Ref<Tween>& animation) {
        if (auto running = std::exchange(animation, nullptr)) running->Kill();
    }

    Ref<OrderSetObjectModel> targetOrderSet;
    // Where MoveChest last put the chest. The transition tween reads its starting value from here.
    float chestWay = 0;
    Ref<Tween> animationTween, startButtonAnimation, skipButtonAnimation;
    bool claimed = false;  // what was refused isn't claimed again by itself
    VIEW(OrderSetWindow)
};
PARTS(OrderSetWindow, ObjectWindow, commentatorView, timerView, rewardChest, emptyChestButton, bellButton,
      chestStartPoint, chestFinishPoint, stateContent, workStateTitle, waitView, orderItemLoader, randomView, MINOR,
      skipButton, startButton, animationController)
WINDOW(OrderSetWindow, "order_set", "OrderSetWindow/OrderSetWindow")
}  // namespace
