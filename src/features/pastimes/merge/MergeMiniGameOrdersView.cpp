/*
 * Draws the panel with the reward, the orders and the place for removing a chip.
 * MergeMiniGameOrdersView::Init feeds the sub-views from the model, and DrawContent picks one of
 * two states: the current orders with the progress bar, or the next orders with a countdown. The
 * removal view follows the recycler's selection signals and passes button clicks on to the model.
 * Init and Clear form a pair, since the timer and the recycler would otherwise go on calling the
 * views.
 */
#include "features/pastimes/merge/MergeMiniGameOrdersView.h"
#include <fmt/format.h>
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/pastimes/merge/MergeMiniGameModel.h"
#include "features/pastimes/merge/MergeMiniGameOrderController.h"
#include "features/pastimes/merge/MergeOrderItems.h"
#include "foundation/AnimationUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"

class MergeMiniGameRewardProgressBar : public UIComponent {
public:
    static constexpr int MAX_DELIMITERS_COUNT = 3;  // the orders of a cycle

    void DrawProgressBar(int completedCount) {
        // An earlier fill may still be running on the mask, and two at once would pull it towards
        // different amounts.
        Tween::KillAll(fillMask);
        // The cast keeps the division out of integers: 2 of 3 gives about 0.67, not 0.
        Animate::Fill(fillMask.get(), static_cast<float>(completedCount) / MAX_DELIMITERS_COUNT, 0.4f);
        progressTB->SetText(fmt::format("{}/{}", completedCount, MAX_DELIMITERS_COUNT));
    }

    Ref<TextField> progressTB;
    Ref<Picture> fillMask;
    VIEW(MergeMiniGameRewardProgressBar)
};
PARTS(MergeMiniGameRewardProgressBar, UIComponent, progressTB, fillMask)

class MergeMiniGameRewardView : public UIComponent {
public:
    using UIComponent::Init;
    void Init(const CostData& reward, const std::string& imageUrl) {
        rewardHeader->SetText(Translate("ui_merge_mini_game_reward_header"));
        rewardDelta->SetText("x" + std::to_string(reward.delta));
        rewardImage->LoadImage(imageUrl).Forget();
    }

    void DrawState(bool active) {
        progressBar->SetVisible(active);
        // The header makes room for the bar: y is 38 while the bar shows and 0 while it is hidden.
        rewardHeader->SetAnchoredPosition({30, active ? 38.f : 0.f});
    }

    Ref<ImageLoader> rewardImage;
    Ref<TextField> rewardHeader, rewardDelta;
    Ref<MergeMiniGameRewardProgressBar> progressBar;
    VIEW(MergeMiniGameRewardView)
};
PARTS(MergeMiniGameRewardView, UIComponent, rewardImage, rewardHeader, rewardDelta, progressBar)

// Between two cycles.
class MergeNextOrdersView : public UIComponent {
public:
    using UIComponent::Init;
    void Init(MergeMiniGameModel* model) {
        objectModel = model;
        timer = model->GetOrdersTimer();
        nextOrdersRewardHeader->SetText(Translate("ui_merge_mini_game_next_orders_reward_header"));
        // Without a timer nothing is subscribed, and Clear makes the same test before it
        // unsubscribes.
        if (!timer) return;
        timer->tickSignal.Add(this, &MergeNextOrdersView::OnTimerTickSignal);
        timer->triggerSignal.Add(this, &MergeNextOrdersView::OnTimerTrigger);
    }

    void Clear() {
        if (!timer) return;
        timer->tickSignal.Remove(this, &MergeNextOrdersView::OnTimerTickSignal);
        timer->triggerSignal.Remove(this, &MergeNextOrdersView::OnTimerTrigger);
        // With the timer dropped, a second Clear does nothing.
        timer = nullptr;
    }

    void DrawItem() {
        // The time is set at once, so the label need not wait for the next tick.
        timerView->DrawView(Translate("ui_merge_mini_game_next_order_in"), timer->GetTimeUSFormat(), true);
        nextOrdersLoader->Fill(MergeMiniGameOrderModel::NEXT_ORDER_ITEM, objectModel->orders());
    }

    Ref<MergeMiniGameNextOrdersLoader> nextOrdersLoader;
    Ref<ObjectTimerView> timerView;
    Ref<TextField> nextOrdersRewardHeader;

private:
    void OnTimerTickSignal() { timerView->UpdateTime(timer->GetTimeUSFormat()); }
    void OnTimerTrigger() {
        // A hidden view needs no drawing, as DrawContent of the panel calls DrawItem when it shows
        // this one.
        if (visible()) DrawItem();
    }

    Weak<MergeMiniGameModel> objectModel;
    Ref<BaseTimer> timer;
    VIEW(MergeNextOrdersView)
};
PARTS(MergeNextOrdersView, UIComponent, nextOrdersLoader, timerView, nextOrdersRewardHeader)

class MergeMiniGameRemovalView : public UIComponent {
public:
    static constexpr float REMOVE_TB_RIGHT_OFFSET_BIG = -240, REMOVE_TB_RIGHT_OFFSET_SMALL = -30;

    using UIComponent::Init;
    void Init(MergeMiniGameRecyclerHandler* recycler) {
        recyclerHandler = recycler;
        recycler->onItemSelect.Add(this, &MergeMiniGameRemovalView::DrawRemoveView);
        recycler->onItemDeselect.Add(this, &MergeMiniGameRemovalView::DrawEmptyView);
        removeButton->OnButtonClickSignal.Add(this, &MergeMiniGameRemovalView::OnRemoveButtonClick);
        revertButton->OnButtonClickSignal.Add(this, &MergeMiniGameRemovalView::OnRevertButtonClick);
        // The signals tell only of later changes, so the starting view is drawn here.
        DrawEmptyView();
    }

    void Clear() {
        // The pulse loops without end, so it has to be stopped from outside.
        ClearRemoveButtonAnimation();
        recyclerHandler->onItemSelect.Remove(this, &MergeMiniGameRemovalView::DrawRemoveView);
        recyclerHandler->onItemDeselect.Remove(this, &MergeMiniGameRemovalView::DrawEmptyView);
        recyclerHandler = nullptr;
    }

    Signal<> onRemoveButtonClick, onRevertButtonClick;
    Ref<TextField> removeTB;
    Ref<BaseButtonSimple> removeButton, revertButton;

private:
    // The button passed in is the one shown; nullptr matches neither and hides both. Without a
    // button the text is centred and its right offset is -30; with one it is aligned left and ends
    // at -240, which leaves the button its room.
    void DrawView(const char* alias, BaseButtonSimple* button) {
        ClearRemoveButtonAnimation();
        removeTB->SetText(Translate(alias));
        removeTB->ChangeTextAlignment(button ? Align::Left : Align::Center);
        const float right = button ? REMOVE_TB_RIGHT_OFFSET_BIG : REMOVE_TB_RIGHT_OFFSET_SMALL;
        removeTB->node->SetOffsets(removeTB->node->offsetLow(), {right, removeTB->node->offsetHigh().y});
        removeButton->SetVisible(removeButton == button);
        revertButton->SetVisible(revertButton == button);
    }

    void DrawEmptyView() { DrawView("ui_merge_mini_game_place_of_remove", nullptr); }
    void DrawRevertView() { DrawView("ui_merge_mini_game_revert", revertButton); }

    void DrawRemoveView() {
        DrawView("ui_merge_mini_game_delete_confirmation", removeButton);
        // A pulse killed midway can leave the button enlarged, and the next one has to start from
        // normal size.
        removeButton->node->SetScale(1);
        removeButtonTween = AnimationUtil::Pulse(removeButton->node, 1.1f, 0.5f, 1)->SetLoops(-1);
    }

    void ClearRemoveButtonAnimation() {
        // The field is emptied as the tween is taken, so a repeated call finds nothing to kill.
        if (auto pulse = std::exchange(removeButtonTween, nullptr)) pulse->Kill();
    }

    void OnRemoveButtonClick() {
        onRemoveButtonClick.Invoke();
        // Has to follow the signal: if a handler deselects the item, DrawEmptyView runs first and
        // the revert button still ends up on show.
        DrawRevertView();
    }

    void OnRevertButtonClick() {
        onRevertButtonClick.Invoke();
        DrawEmptyView();
    }

    Ref<MergeMiniGameRecyclerHandler> recyclerHandler;
    Ref<Tween> removeButtonTween;
    VIEW(MergeMiniGameRemovalView)
};
PARTS(MergeMiniGameRemovalView, UIComponent, removeTB, removeButton, revertButton)

PARTS(MergeMiniGameOrdersView, UIComponent, rewardView, ordersLoader, nextOrdersView, removalView)

void MergeMiniGameOrdersView::Init(MergeMiniGameModel* model) {
    objectModel = model;
    nextOrdersView->Init(model);
    rewardView->Init(model->mainReward(), model->layout().mainRewardImageUrl);
    removalView->Init(model->recyclerHandler);
    removalView->onRemoveButtonClick.Add(model, &MergeMiniGameModel::OnItemRemove);
    removalView->onRevertButtonClick.Add(model, &MergeMiniGameModel::OnItemRevert);
}

void MergeMiniGameOrdersView::Clear() {
    // Takes off the model's handlers, which a new Init would otherwise add a second time.
    removalView->onRemoveButtonClick.RemoveAll();
    removalView->onRevertButtonClick.RemoveAll();
    removalView->Clear();
    nextOrdersView->Clear();
    objectModel = nullptr;
}

void MergeMiniGameOrdersView::DrawContent() {
    const bool active = !objectModel->isOrdersInCooldown();
    rewardView->progressBar->DrawProgressBar(objectModel->completedCount());
    rewardView->DrawState(active);
    ordersLoader->SetVisible(active);
    nextOrdersView->SetVisible(!active);
    if (active) ordersLoader->Fill(MergeMiniGameOrderModel::ORDER_ITEM, objectModel->orders());
    else nextOrdersView->DrawItem();
}

void MergeMiniGameOrdersView::Redraw() {
    // A change on the field alters the amounts but not the list, so the items already made are
    // redrawn without another Fill.
    for (auto& item : ordersLoader->itemArray()) item->DrawItem();
}

Vec2 MergeMiniGameOrdersView::GetItemPositionByOrderIndex(int orderIndex) const {
    MergeOrderItem* item = ordersLoader->GetItemByOrderIndex(orderIndex);
    // An order with no item on show still gives the chips a target: the panel's own position.
    return (item ? item->resourceIcon->node : node)->worldPosition();
}
