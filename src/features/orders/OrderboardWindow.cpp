/*
 * Shows the window of a board, with its order cards, the details of the chosen order, the progress
 * towards the bonus and the commentators, and a variant with a letter. InitParameters connects the
 * window to the model's signals, DrawContent fills it, and Refresh brings the counter and the
 * cards up to date after each change of state. Remarks take a round trip: the window asks the
 * model to send one, and it returns over messageSignal to ShowComment. A bonus flies across the
 * canvas first, and only its end calls UpdateBonus on the board.
 */
#include "app/base/Timers.h"
#include "app/base/Translator.h"
#include "data/economy/RandomSets.h"
#include "engine/graphics/Theme.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostButtons.h"
#include "features/economy/modifiers/ModifierIconView.h"
#include "features/economy/modifiers/ModifierViewHint.h"
#include "features/economy/modifiers/PerkBannerItems.h"
#include "features/hud/hints/InterfaceHints.h"
#include "features/orders/OrderItems.h"
#include "features/orders/OrderWindowModels.h"
#include "features/rewards/RewardItems.h"
#include "net/AppliedCostData.h"
#include "ui/buttons/UpgradeButton.h"
#include "ui/controls/Commentators.h"
#include "ui/controls/SegmentedProgress.h"
#include "ui/controls/UseRandomView.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/PlainLoaders.h"
#include "world/entities/ObjectTimers.h"
#include "world/windows/UpgradeWindow.h"

namespace {
// How many orders are done towards the bonus, how long that counts, and what is in the chest.
class OrderboardProgress : public UIContainer {
public:
    using CostModels = std::vector<Ref<CostModel>>;
    void Init() override {
        UIContainer::Init();
        DrawProgress();
        // Only a stand-by for a chest that has no icon of its own.
        if (!_rewardHint->image->hasIcon()) _rewardHint->image->SetImage(EmojiSprite("🎁"));
    }
    void OnAddedToStage() override {
        UIContainer::OnAddedToStage();
        _rewardHint->Init(ImageWithRewardHint::HintType::RewardHint);
        _rewardHint->SetHintTitle(Translate("orderboard_super_bonus"));
        _tutorText->SetText(Translate("complete_tasks_tutor"));
    }
    void AfterRemovedFromStage() override {
        // The tick listener was put on with Add, so it is taken off by hand here. The member is
        // emptied first, and UpdateCountdown checks for that.
        if (auto before = std::exchange(timer, nullptr)) {
            before->tickSignal.Remove(this, &OrderboardProgress::UpdateCountdown);
        }
        DrawProgress();
        // A bar still filling would otherwise go on moving after the view has left the stage.
        Tween::KillAll(progressBar->fill);
        UIContainer::AfterRemovedFromStage();
    }
    // Resets the countdown text only; the bar and the order counter keep what they show.
    void DrawProgress() {
        timerTB->SetText("");
        timerTB->SetVisible(false);
    }

    // A timer that runs out and one that is stopped both end the countdown, and an updated one
    // starts it again. The last call is for a timer that is already running when the window opens.
    void SetTimer(BaseTimer* value) {
        timer = value;
        Hear(timer->triggerSignal, &OrderboardProgress::EndCountdown);
        Hear(timer->stopSignal, &OrderboardProgress::EndCountdown);
        Hear(timer->updateSignal, &OrderboardProgress::Restart);
        Restart();
    }
    void SetProgressBarLevels(int current, int maximum) { progressBar->Initialize(current, maximum); }
    // Empties the bar alone. The counter text and CompletedOrderCount follow with the next
    // SetCompletedOrderCount.
    void ResetProgressBar() { SetProgressBarLevels(0, bonusOrderCount); }
    // Shows the full count, such as 5/5, during the show of the bonus, whatever the model counts
    // by then.
    void FillBonus() { SetCompletedOrderCount(bonusOrderCount); }
    void SetCompletedOrderCount(int value) {
        // The exchange stores the new value and gives back the old one. From 4 to 5 nothing has
        // fallen and the bar moves on to 5; from 5 to 0 it has, and the bar is set up afresh at 0.
        const bool fallen = value < std::exchange(CompletedOrderCount, value);
        orderCounterTB->SetText(std::to_string(value) + "/" + std::to_string(bonusOrderCount));
        if (fallen) SetProgressBarLevels(value, bonusOrderCount);  // the bar never takes a tick back by itself
        else progressBar->SetLevel(value);
    }
    void SetRewards(const CostModels& rewards) { _rewardHint->SetHintRewards(rewards); }

    // The bonus in a row over the chest, each resource once.
    std::vector<Ref<ResourceRewardBig>> CreateRewardsForAnimate(const CostModels& bonus, SceneObject* container) {
        CostModels merged;
        // Costs of 10, 5 and 20, where the first and last are of one resource, become 30 and 5.
        // The sum goes into the first cost's own model, which the given list shares.
        for (auto& cost : bonus) {
            auto known = std::ranges::find(merged, cost->resource, &CostModel::resource);
            if (known == merged.end()) merged.push_back(cost);
            else (*known)->SetDelta((*known)->delta() + cost->delta());
        }
        // The gap shrinks as the row grows: one reward gives min(150, 0) = 0, two give min(100,
        // 120) = 100, three give min(75, 240) = 75. The row is centred on the chest, so three
        // rewards stand at -75, 0 and 75.
        const float n = static_cast<float>(merged.size()), spacing = std::min(300 / (n + 1), 120 * (n - 1));
        const Vec2 start = _rewardHint->node->worldRect().center();
        std::vector<Ref<ResourceRewardBig>> views(merged.size());
        // The index is unsigned: the test comes before the decrement, so the loop handles 0 last
        // and an empty list not at all.
        for (size_t i = merged.size(); i-- > 0;) {  // each over the next one, which would cover its amount
            auto* view = As<ResourceRewardBig>(merged[i]->Render("resource-reward-big"));
            view->node->SetParent(container);
            view->node->SetSizeDelta({132, 132});
            view->node->SetWorldPosition(start + Vec2{spacing * (static_cast<float>(i) + 1 - (n + 1) / 2), 0});
            view->DrawItem();
            // Stored by index, so the result keeps the order of the costs although the views are
            // made backwards.
            views[i] = view;
        }
        return views;
    }

    // The window must set the bonus count before it draws, since the counter text and the bar's
    // length come from it.
    int bonusOrderCount = 0, CompletedOrderCount = 0;
    Ref<SegmentedProgress> progressBar;
    Ref<TextField> orderCounterTB, timerTB, _tutorText;
    Ref<ImageWithRewardHint> _rewardHint;

private:
    void Restart() {
        // A timer at rest shows no countdown at all, rather than a zero.
        if (!timer->running()) return;
        timer->tickSignal.Add(this, &OrderboardProgress::UpdateCountdown);
        UpdateCountdown();
    }
    void UpdateCountdown() {
        if (!timer) return;
        timerTB->SetVisible(true);
        timerTB->SetText(timer->GetTimeActiveFormat());
    }
    // Leaves the count of orders alone; that comes from the model at the next Refresh.
    void EndCountdown() {
        timer->tickSignal.Remove(this, &OrderboardProgress::UpdateCountdown);
        DrawProgress();
    }
    Ref<BaseTimer> timer;
    VIEW(OrderboardProgress)
};
PARTS(OrderboardProgress, UIContainer, progressBar, orderCounterTB, timerTB, _tutorText, _rewardHint)

// The chosen order: what it asks for, and what can be done with it.
class OrderDetailsView : public UIContainer {
public:
    void Init() override {
        UIContainer::Init();
        costLoader->Init("cost-item-with-amount");
        // Connected once in Init and kept through every opening; the handlers look up the current
        // order themselves.
        completeButton->OnButtonClickSignal.Add(this, &OrderDetailsView::OnCompleteClick);
        cancelButton->OnButtonClickSignal.Add(this, &OrderDetailsView::OnCancelClick);
    }
    // Each opening starts without a chosen order.
    void AfterAddedToStage() override {
        SetActiveFilledView(false);
        description->SetText(Translate("orderboard_empty_description"));
        completeButton->SetLabelText(Translate("send_out_alias"));
    }
    void AfterRemovedFromStage() override {
        costLoader->Clear();
        _orderModel = nullptr;
    }
    // The model is set first, because all that follows reads it. Whichever signal calls
    // DrawCompleteButton later, the button is drawn for the order shown at that time.
    void UpdateDetails(OrderItem* item) {
        _orderModel = item->model;
        customer->LoadImage(FaceOf(*_orderModel)).Forget();
        SetActiveFilledView(true);
        ReloadLoaderData();
        Hear(_orderModel->changeAmountSignal(), &OrderDetailsView::DrawCompleteButton);
        DrawCompleteButton();
    }
    // Switches between the empty note and the details, which are never shown together. False also
    // forgets the order, so a caller that still needs it must hold a Ref of its own.
    void SetActiveFilledView(bool value) {
        description->SetVisible(!value);
        emptyNote->SetActive(!value);
        // The casts give the braced list a single element type, which the loop can't deduce from
        // four different ones.
        for (UIElementSimple* part :
             {static_cast<UIElementSimple*>(customer), static_cast<UIElementSimple*>(costLoader),
              static_cast<UIElementSimple*>(completeButton), static_cast<UIElementSimple*>(cancelButton)})
            part->SetVisible(value);
        if (!value) _orderModel = nullptr;
    }
    void ReloadLoaderData() {
        costLoader->SetData(_orderModel->costs());
        costLoader->DrawLoader();
    }

    Ref<SceneObject> emptyNote;
    Ref<TextField> description;
    Ref<ImageLoader> customer;
    Ref<SimpleItemLoader> costLoader;
    Ref<BaseButtonSimple> cancelButton;
    Ref<ButtonSimpleWithLabel> completeButton;

private:
    void DrawCompleteButton() {
        // The amounts can change after the details have been emptied, and then there is no order
        // to draw for.
        if (_orderModel) completeButton->SetPlate(PlateFor(_orderModel->costs()));
    }
    void OnCompleteClick() {
        // The local Ref keeps the order at hand, because emptying the view clears the member. An
        // order that isn't ready keeps its details open, yet HandleComplete is called for it as
        // well.
        auto order = _orderModel;
        if (!order) return;
        if (order->isReadyToComplete()) SetActiveFilledView(false);  // there is nothing more to do with it
        order->HandleComplete(completeButton->node->worldRect().center());
    }
    void OnCancelClick() {
        auto order = _orderModel;
        // The view is emptied before the cancelling, so whatever that sets off finds no order
        // chosen here.
        SetActiveFilledView(false);
        if (order) order->HandleCancel();
    }
    Ref<OrderModel> _orderModel;
    VIEW(OrderDetailsView)
};
PARTS(OrderDetailsView, UIContainer, emptyNote, description, customer, costLoader, cancelButton, completeButton)

class OrderboardWindow : public UpgradableObjectWindow {
public:
    void Init() override {
        UpgradableObjectWindow::Init();
        orderProgress->Init();
        randomView->Init("user-random-reward-small");
        detailsView->Init();
        for (SceneObject* part : {modifierPin->node, perkBanner->node})  // the strip under the title is full
            part->SetParent(upgradeButton->node->parent());
        // The pin brings its own text field, found by type among its children. It gets the same
        // words as the banner, and UpdatePerkState shows one of the two.
        modifierName = modifierPin->node->GetBelow<TextField>();
        for (auto& name : {modifierName, perkBanner->label}) name->SetText(Translate("ui_category_season_perks"));
    }
    void AfterAddedToStage() override {
        UpgradableObjectWindow::AfterAddedToStage();
        // The commentators must be drawn before SendWelcome, since the greeting comes straight
        // back through messageSignal and needs somebody to say it. That listener was connected in
        // InitParameters.
        commentatorController->SetCommentatorsData(orderboardModel->commentatorsData());
        commentatorController->DrawCommentators(true);
        orderboardModel->SendWelcome();
        Hear(modifierPin->OnClick, &OrderboardWindow::OnPinClick);
        Hear(perkBanner->OnBannerClickedSignal, &OrderboardWindow::OnBannerClick);
    }

    Ref<OrderboardProgress> orderProgress;
    Ref<UseRandomView> randomView;
    Ref<ModifierIconView> modifierPin;
    Ref<SimplePerkBannerItem> perkBanner;
    Ref<ScrollableItemLoader> slotContainer;
    Ref<OrderDetailsView> detailsView;
    Ref<CommentatorViewController> commentatorController;

protected:
    using CostModels = BaseOrderboardModel::CostModels;

    void InitParameters() override {
        // The cast throws for a target of another class, so this window can only be opened for an
        // OrderboardModel.
        orderboardModel = &dynamic_cast<OrderboardModel&>(*target);
        Hear(orderboardModel->messageSignal, &OrderboardWindow::ShowComment);
        Hear(orderboardModel->ModifierChangeSignal, &OrderboardWindow::UpdatePerkState);
        Hear(orderboardModel->bonusSignal, &OrderboardWindow::BonusProcess);
        // Set before anything is drawn, as the progress measures its counter and bar by it.
        orderProgress->bonusOrderCount = orderboardModel->bonusOrderCount();
        orderProgress->SetVisible(orderboardModel->bonusOrderCount() > 0);
        if (!orderProgress->visible()) return;  // it wouldn't leave the stage, and so keep the timer
        orderProgress->SetTimer(orderboardModel->orderBonusTimeBehaviour()->GetTimer());
        orderProgress->SetRewards(orderboardModel->bonusRewards());
    }
    void RemoveTargetListeners() override {
        // The pointer is cleared at the end, so a second call does nothing.
        if (!orderboardModel) return;
        commentatorController->ClearCommentators();
        // This must come before orderboardModel is cleared: the completion compares its board with
        // it. The exchange holds the tween until Kill returns, although the completion empties
        // flight as well.
        if (flight) std::exchange(flight, nullptr)->Kill(true);  // the bonus is on its way: now it is the player's
        slotContainer->Clear();
        orderboardModel = nullptr;
    }
    void DrawContent() override {
        // UpdatePerkState returns early without a modifier and then leaves the banner as it is, so
        // it starts out hidden.
        perkBanner->SetVisible(false);
        DrawUpgradeButton(orderboardModel->HasUpgrade());
        Layout::Now(frame->transformContent);  // the bar's steps need its width
        // Gives the bar its number of steps; the Refresh below only moves it along them.
        orderProgress->SetProgressBarLevels(orderboardModel->orderCount, orderboardModel->bonusOrderCount());
        DrawSlots();
        auto& randoms = orderboardModel->GetRandoms();
        randomView->Init(AbstractItemLoader::Data(randoms.begin(), randoms.end()));
        UpdatePerkState();
        Refresh();
    }
    void OnObjectStateChange() override { Refresh(); }

private:
    // Looked up in the scene each time, so there is no list of cards that could go stale when the
    // slots are filled again.
    std::vector<OrderItem*> cards() const { return slotContainer->node->GetAllBelow<OrderItem>(); }
    void DrawSlots() {
        slotContainer->Fill("order-item", orderboardModel->orderController()->orders());
        for (OrderItem* card : cards()) {
            // Fill makes the cards, so they can be set up and connected only after it.
            card->Init();
            card->onClick.Add(this, &OrderboardWindow::OnOrderItemClick);
        }
    }
    void Refresh() {
        // There is no model once the listeners are removed. During a bonus the counter has to stay
        // full, and the model's own count would pull it down in the middle of the show.
        if (!orderboardModel || orderboardModel->isBonusProcessStarted()) return;
        // After a bonus the counter still says 5 of 5; a model that is back at 0 makes this a
        // fall, and the bar starts over.
        orderProgress->SetCompletedOrderCount(orderboardModel->orderCount);
        detailsView->SetActiveFilledView(false);
        for (OrderItem* card : cards()) {
            card->SetVisible(true);
            card->SetSelectedView();
            card->DisableCorners();  // its details have gone
        }
    }
    void OnOrderItemClick(BaseRenderableItem* item) {
        // The cast holds because DrawSlots connects this handler to OrderItem cards only.
        detailsView->UpdateDetails(static_cast<OrderItem*>(item));
        // Only other active cards step back; those in another state keep their look.
        for (OrderItem* card : cards())
            if (card != item && card->State == OrderItemState::Active) card->SetUnselectedView();
        orderboardModel->SendOpenDetails();
    }
    void ShowComment(const std::string& action) { commentatorController->ShowActionComment(action); }

    // Runs when the content is drawn and again at each ModifierChangeSignal.
    void UpdatePerkState() {
        const bool helped = orderboardModel->ShowModifier();
        modifierPin->SetVisible(helped);
        if (!helped) return;
        modifierPin->SetHintModel(New<ModifierHintModel>(ModifierType::ORDERBOARD_RANDOM));
        perkBanner->SetVisible(orderboardModel->ShowPerkBanner());
        modifierName->SetVisible(!perkBanner->visible());  // the banner beside it says the same
    }
    // The pin itself opens nothing here; it draws the eye to the banner, whose own click goes to
    // the model.
    void OnPinClick() { perkBanner->PlayShineAnimation(); }
    void OnBannerClick() { orderboardModel->OnPerkBannerClicked(); }

    // The rewards swing out of the chest into the middle of the screen.
    void BonusProcess(const CostModels& bonus, BaseOrderboardModel* board) {
        // With nobody watching, or with another board in the window, the show is left out and the
        // bonus is handed over at once.
        if (!node->activeInTree() || board != orderboardModel) return board->UpdateBonus();
        SceneObject* canvas = Canvas::Of(node)->node;
        const Vec2 middle = canvas->worldRect().center();
        // World length of one canvas unit. A canvas 1000 units high that covers 10 in the world
        // gives 0.01, so the 300 in the path below becomes 3.
        const float unit = canvas->worldRect().height / canvas->size().y;
        auto views = orderProgress->CreateRewardsForAnimate(bonus, canvas);
        orderProgress->FillBonus();
        auto steps = New<Sequence>();
        // Adds one step for all views: the first is appended after what is there, the others join
        // it and run alongside. The flag is local to the call, so each call begins a new step.
        auto together = [&](auto make) {
            bool first = true;
            for (auto& view : views)
                std::exchange(first, false) ? steps->Append(make(view->node)) : steps->Join(make(view->node));
        };
        // First all rewards grow to 1.5, then all shrink to 0.3. The paths joined below run with
        // the second step and share its 0.7.
        together([](SceneObject* one) { return Animate::Scale(one, 1.5f, 1); });
        together([](SceneObject* one) { return Animate::Scale(one, 0.3f, 0.7f); });
        // Up, to the left, down and back to the middle, each point measured from the middle of the
        // canvas.
        const std::vector<Vec2> way{middle + Vec2{0, 300} * unit, middle - Vec2{220, 0} * unit,
                                    middle - Vec2{0, 140} * unit, middle};
        for (auto& view : views) steps->Join(Animate::Path(view->node, way, 0.7f, Space::World));
        // Kept so that RemoveTargetListeners can end the show early.
        flight = steps.get();
        // The captured Refs keep the board and the views for the end of the flight, even if the
        // window has let go of the board by then.
        steps->OnComplete([this, views, board = Ref(board)] {
            flight = nullptr;
            board->UpdateBonus();
            for (auto& view : views) {
                // A view may have gone before the flight ended.
                if (!view) continue;
                view->Clear();
                view->node->Destroy();
            }
            // The window may have been closed or given another board; its chest and bar are then
            // no longer this board's to change.
            if (orderboardModel != board) return;
            // Asked for after UpdateBonus, so the chest shows the rewards as they stand from then
            // on.
            orderProgress->SetRewards(orderboardModel->bonusRewards());
            orderProgress->ResetProgressBar();
        });
    }

    Ref<OrderboardModel> orderboardModel;
    Ref<TextField> modifierName;
    // Set only while the rewards of a bonus are in flight.
    Ref<Tween> flight;
    VIEW(OrderboardWindow)
};
PARTS(OrderboardWindow, UpgradableObjectWindow, orderProgress, randomView, modifierPin, perkBanner, slotContainer,
      detailsView, commentatorController)
WINDOW(OrderboardWindow, "orderboard", "ObjectWindow/UpgradableObjectWindow/OrderBoard")

// With a letter

class OrderboardLetterView : public UIComponent {
public:
    void SetLayout(OrderboardChristmasLayout* value) {
        // Stored first, because DrawView reads the member and not the argument.
        layout = value;
        DrawView();
    }
    void DrawView() {
        image->LoadImage(layout->imageUrl()).Forget();
        // The picture is loaded in either case. A layout without text hides both fields and
        // returns before filling them, so old words can remain in them unseen.
        letterTF->SetVisible(layout->display_text);
        signatureTF->SetVisible(layout->display_text);
        if (!layout->display_text) return;
        letterTF->SetText(layout->letterText());
        signatureTF->SetText(layout->letterSignature());
    }

    Ref<ImageLoader> image;
    Ref<TextField> letterTF, signatureTF;

private:
    Ref<OrderboardChristmasLayout> layout;
    VIEW(OrderboardLetterView)
};
PARTS(OrderboardLetterView, UIComponent, image, letterTF, signatureTF)

class OrderboardChristmasWindow : public OrderboardWindow {
public:
    Ref<OrderboardLetterView> letterView;

protected:
    void InitParameters() override {
        // The base comes first, as it checks the target and connects the signals.
        OrderboardWindow::InitParameters();
        // The base keeps its model private, so the board is taken from target again. Its layout
        // has to be the Christmas kind, which is where the letter comes from.
        letterView->SetLayout(As<OrderboardChristmasLayout>(As<OrderboardModel>(target)->layout()));
    }

private:
    VIEW(OrderboardChristmasWindow)
};
PARTS(OrderboardChristmasWindow, OrderboardWindow, letterView)
WINDOW(OrderboardChristmasWindow, "order_christmas", "Orderboard/OrderboardChristmasWindow")
}  // namespace
