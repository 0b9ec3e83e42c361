/*
 * Holds the purchase chain screen: window models, step cards, the strip of up to three cards and
 * the windows around it. DrawContent binds the view to chain and timer, and the renderer draws the
 * cards. A card's button executes its step model; the model's redraw signal updates the card,
 * while the chain's completion signal queues the step in the view. A gift's rewards fly first,
 * then the renderer moves the strip if more steps follow and calls back, and the view turns to the
 * next queued step. Buttons work only with an empty queue and a running timer.
 */
#include <deque>
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "features/rewards/ParticleImageAnimationControllerHUD.h"
#include "features/rewards/RewardItems.h"
#include "features/shop/chains/PurchaseChainWindowModels.h"
#include "foundation/AnimationUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/GridLayoutGroupEx.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/Icon.h"
#include "ui/lists/ItemLoaders.h"
#include "ui/windows/BaseWindow.h"
#include "ui/windows/SharedWindows.h"

// The chain is kept as a plain pointer, since it owns this model. The timer gets a Ref of its own
// and so stays usable after the chain has dropped it.
PurchaseChainWindowModel::PurchaseChainWindowModel(PurchaseChainModel* chain)
    : FramelessWindowModel("purchase_chain"),
      purchaseChainModel(chain),
      uiConfig(chain->uiConfig()),
      timer(chain->timer()) {
    _headerText = Translate(uiConfig.windowHeaderTextAlias);
    InitConfig();
    about.Add(this);
}

void PurchaseChainWindowModel::AddWindowConfig() {
    Library::Instance().AddWindowConfig(type, New<PurchaseChainWindowConfig>());
}

void PurchaseChainWindowModel::EndWithChain() {
    // From here on the model holds the chain, so the window can go on reading it until it leaves.
    // isOver() reads the same field.
    endedChain = purchaseChainModel;
    canClose = true;  // also in the middle of a step
}

PurchaseChainInfoWindowModel::PurchaseChainInfoWindowModel(const PurchaseChainUIConfig& uiConfig)
    : WindowBaseModel("purchase_chain_info"), uiConfig(uiConfig) {
    _headerText = Translate(uiConfig.finalMessageHeaderAlias);
}

namespace {
// Adds nothing to its base but a type and a prefab of its own; the view casts the loader's items
// to this type to start their flights.
class PurchaseChainRewardItem : public ResourceRewardWithX {
    VIEW(PurchaseChainRewardItem)
};
PARTS(PurchaseChainRewardItem, ResourceRewardWithX)
TEMPLATE(PurchaseChainRewardItem, "Prefabs/Items/Resource/PurchaseChainRewardItem")

class PurchaseChainRewardItemLoader : public SimpleItemLoader {
public:
    void OnCreate() override {
        SimpleItemLoader::OnCreate();
        // Content becomes the very node whose cell size, spacing and columns SetItemParams sets.
        content = gridLayoutGroup->node;
    }
    // The more rewards, the smaller the cells. One gets a single cell of 240; two stand side by
    // side, 160 + 21 + 160 = 341 wide; three or more go into two columns of 121, 121 + 46 + 121 =
    // 288 wide, so five rewards take three rows.
    void Show(const std::vector<Ref<CostModel>>& costs) {
        if (costs.size() < 2) SetItemParams(240, {}, 1);
        else if (costs.size() == 2) SetItemParams(160, {21, 0}, 2);
        else SetItemParams(121, {46, 20}, 2);
        Fill("purchase-chain-item-reward", costs);
    }

private:
    void SetItemParams(float size, Vec2 spacing, int columns) {
        gridLayoutGroup->cellSize = {size, size};
        gridLayoutGroup->SetSpacing(spacing);
        gridLayoutGroup->SetConstraintCount(columns);
    }

    Ref<GridLayoutGroupEx> gridLayoutGroup;
    VIEW(PurchaseChainRewardItemLoader)
};
PARTS(PurchaseChainRewardItemLoader, SimpleItemLoader, gridLayoutGroup)

// A step: what it gives, and whether it is its turn.
class PurchaseChainBaseItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        // Set before the label is asked for, because PurchaseChainPurchaseItem reads its product
        // through this field.
        purchaseChainItemModel = As<PurchaseChainBaseItemModel>(renderedModel);
        BaseRenderableItem::Init(renderedModel);
        actionButton->SetLabelText(GetButtonName());
    }
    void DrawItem() override {
        // No animation here: a step that was done before its card was drawn shows a tick at full
        // size.
        DrawState(false);
        resourceLoader->Show(purchaseChainItemModel->GetResourcesModels());
    }
    void AfterAddedToStage() override {
        BaseRenderableItem::AfterAddedToStage();
        Hear(actionButton->OnButtonClickSignal, &PurchaseChainBaseItem::Execute);
        // State changes reach the card only if its model was set before it came on stage.
        if (purchaseChainItemModel)
            Hear(purchaseChainItemModel->redrawStateSignal, &PurchaseChainBaseItem::OnStateChange);
    }
    // Compares the model's identity, not its contents; GetItemByModel finds cards this way.
    bool HasEqualData(const Object* data) const override { return purchaseChainItemModel == data; }
    void SetButtonEnabled(bool value) {
        // Remembered because DrawState applies it again. A step that turns ACTIVE while the strip
        // moves stays unpressable until the strip enables its cards.
        buttonEnabled = value;
        actionButton->SetInteractable(value && purchaseChainItemModel->state == PurchaseChainItemStateType::ACTIVE);
    }

    Ref<PurchaseChainRewardItemLoader> resourceLoader;
    Ref<ButtonSimpleWithLabel> actionButton;
    Ref<TickIcon> tickIcon, lockIcon;
    Ref<SceneObject> lockedBackground;
    Ref<PurchaseChainBaseItemModel> purchaseChainItemModel;

protected:
    virtual std::string GetButtonName() const { return ""; }

private:
    void Execute() { purchaseChainItemModel->Execute(); }
    void OnStateChange() { DrawState(true); }
    // A completed step has the tick and no button. A closed one has the lock, its background and a
    // button that cannot be pressed. In any other state only the button shows, and
    // SetButtonEnabled lets it be pressed just for ACTIVE.
    void DrawState(bool withAnimation) {
        const std::string& state = purchaseChainItemModel->state;
        const bool completed = state == PurchaseChainItemStateType::COMPLETED,
                   closed = state == PurchaseChainItemStateType::CLOSED;
        lockIcon->SetVisible(closed);
        lockedBackground->SetActive(closed);
        actionButton->SetVisible(!completed);
        SetButtonEnabled(buttonEnabled);
        tickIcon->SetVisible(completed);
        // Full size is the resting state. With animation the tick starts again from 0, grows to
        // 1.2 in 0.3 s and settles at 1 in another 0.2 s.
        tickIcon->node->SetScale(1);
        if (!completed || !withAnimation) return;
        tickIcon->node->SetScale(0);
        SceneObject* tick = tickIcon->node;
        New<Sequence>()->Append(Animate::Scale(tick, 1.2f, 0.3f))->Append(Animate::Scale(tick, 1, 0.2f));
    }

    bool buttonEnabled = false;  // the strip stands still
    VIEW(PurchaseChainBaseItem)
};
PARTS(PurchaseChainBaseItem, BaseRenderableItem, resourceLoader, actionButton, tickIcon, lockIcon, lockedBackground)

class PurchaseChainGiftItem : public PurchaseChainBaseItem {
protected:
    std::string GetButtonName() const override { return Translate("ui_purchase_chain_gift_button_name"); }
    VIEW(PurchaseChainGiftItem)
};
PARTS(PurchaseChainGiftItem, PurchaseChainBaseItem)
TEMPLATE(PurchaseChainGiftItem, "Prefabs/Items/PurchaseChain/PurchaseChainGiftItem")

class PurchaseChainPurchaseItem : public PurchaseChainBaseItem {
protected:
    std::string GetButtonName() const override {
        auto* product = As<PurchaseChainPurchaseItemModel>(purchaseChainItemModel)->productModel();
        // Without a product there is no price to show, and the label stays empty.
        return product ? Translate("ui_button_buy_for") + " " + product->usdLabel() : "";
    }
    VIEW(PurchaseChainPurchaseItem)
};
PARTS(PurchaseChainPurchaseItem, PurchaseChainBaseItem)
TEMPLATE(PurchaseChainPurchaseItem, "Prefabs/Items/PurchaseChain/PurchaseChainPurchaseItem")

// Three steps at a time, from the one whose turn it is. When one is done, the strip moves on.
class PurchaseChainItemRenderer : public UIComponent {
public:
    using Models = std::vector<Ref<PurchaseChainBaseItemModel>>;
    using UIComponent::Init;
    void Init(const Models& data) { _data = data; }

    // The first card is the active step, but never so late that fewer cards than possible are
    // shown. With five steps, last is 2: active index 1 shows 1 to 3, active index 3 shows 2 to 4.
    // With no active step the last three are shown; with two steps in all, both are.
    void RenderItems() {
        RemoveItems();
        DrawSteps();
        auto active =
            std::ranges::find(_data, PurchaseChainItemStateType::ACTIVE, [](auto& item) { return item->state; });
        const size_t count = std::min(_data.size(), maxDisplayItems), last = _data.size() - count;
        const size_t first = active == _data.end() ? last : std::min(static_cast<size_t>(active - _data.begin()), last);
        for (size_t i = first; i < first + count; ++i) RenderItem(_data[i]);
        // Placed only after the cards exist, since PlaceOf measures the first of them.
        for (size_t i = 0; i < _items.size(); ++i) _items[i]->node->SetPosition({PlaceOf(i), 0});
        for (FadeGroup* arrow : arrows()) arrow->SetAlpha(1);
        // Just a starting value: the view's DrawView sets it again at once from its queue and
        // timer.
        EnableItemsInteraction(true);
    }

    // The first card leaves, the others move up, and the next one comes in at the end.
    void ShowNextItem(PurchaseChainBaseItemModel* completed, std::function<void()> onComplete) {
        // The card to bring in lies three after the completed one. With five steps, finishing
        // index 1 brings in index 4; finishing index 2 gives 5, past the end, so the cards stay
        // where they are. A model that is not in the list also ends up past the end.
        const auto done = std::ranges::find(_data, completed, &Ref<PurchaseChainBaseItemModel>::get);
        const size_t next = static_cast<size_t>(done - _data.begin()) + maxDisplayItems;
        if (next >= _data.size()) {
            AnimatedShowArrows();
            // Called before this method returns, so the view may already be on its next queued
            // step by then.
            onComplete();
            return;
        }
        Start(&PurchaseChainItemRenderer::MoveOn, next, std::move(onComplete));
    }

    void EnableItemsInteraction(bool value) {
        for (auto& item : _items) item->SetButtonEnabled(value);
    }
    // Null when the step is not among the cards on display.
    PurchaseChainBaseItem* GetItemByModel(PurchaseChainBaseItemModel* model) const {
        auto found = std::ranges::find_if(_items, [=](auto& item) { return item->HasEqualData(model); });
        return found == _items.end() ? nullptr : found->get();
    }
    void RemoveItems() {
        // MoveOn has to stop before the cards go, as it reads the front card after its waits. A
        // stopped move does not call onComplete.
        StopRoutines();
        Tween::KillAll(this);
        // The list is emptied before the nodes are destroyed, so nothing called on the way finds a
        // card that is going.
        for (auto& item : std::exchange(_items, {}))
            if (item) item->node->Destroy();
    }

    int itemsSpacing = 54;
    Ref<FadeGroup> leftArrowCanvasGroup, rightArrowCanvasGroup;  // from one step to the next
    Ref<SceneObject> steps;                                      // a dot for each, green once it is done

private:
    static constexpr float stepTime = 0.3f;

    std::array<FadeGroup*, 2> arrows() const { return {leftArrowCanvasGroup, rightArrowCanvasGroup}; }
    static void AnimateArrowPulse(FadeGroup* arrow) { AnimationUtil::Pulse(arrow->node, 1.2f, 0.2f, 1); }

    void DrawSteps() {
        // The dots are rebuilt from the current states each time, so calling this again does not
        // add a second row.
        steps->DestroyChildren();
        for (auto& item : _data) {
            auto* dot = SceneObject::Make("dot", steps)->Add<PlateView>();
            dot->plate = item->state == PurchaseChainItemStateType::COMPLETED ? Plate::GoodBadge : Plate::Bar;
            dot->node->Need<SizeHint>()->preferred = {26, 26};
        }
    }
    void AnimatedHideArrows() {
        // Ends arrow tweens that still run, such as a fade in from the move before. They are found
        // by the SetTarget(this) that both arrow methods use.
        Tween::KillAll(this);
        for (FadeGroup* arrow : arrows())
            Animate::Fade(arrow, 0, stepTime)->SetTarget(this)->OnComplete([arrow] { AnimateArrowPulse(arrow); });
    }
    void AnimatedShowArrows() {
        // The arrows come back one after the other, left first, 0.3 s each, whereas
        // AnimatedHideArrows fades both together.
        auto sequence = New<Sequence>();
        for (FadeGroup* arrow : arrows())
            sequence->Append(Animate::Fade(arrow, 1, stepTime))->Call([arrow] { AnimateArrowPulse(arrow); });
        sequence->SetTarget(this);
    }

    // Three waits of 0.3 s: arrows out, first card out, the others moved up. The new card comes
    // after 0.9 s. Arguments are taken by value because they must live across the waits.
    Task<> MoveOn(size_t next, std::function<void()> onComplete) {
        AnimatedHideArrows();
        DrawSteps();
        co_await Seconds(stepTime);
        Animate::Fade(_items.front()->node->Need<FadeGroup>(), 0, stepTime);
        co_await Seconds(stepTime);
        // The front card is the completed one: a move happens only if at least three more steps
        // follow it, and then RenderItems or the move before has put it first.
        _items.front()->node->Destroy();
        _items.erase(_items.begin());
        for (size_t i = 0; i < _items.size(); ++i) Animate::MoveX(_items[i]->node, PlaceOf(i), stepTime);
        co_await Seconds(stepTime);
        RenderNextItem(_data[next]);
        AnimatedShowArrows();
        // Not held back for the new card's fade in. Its button is off by default until the view's
        // callback enables the cards.
        onComplete();
    }
    void RenderNextItem(PurchaseChainBaseItemModel* model) {
        SceneObject* card = RenderItem(model)->node;
        // RenderItem has already appended the card, so the last index is its own place.
        card->SetPosition({PlaceOf(_items.size() - 1), 0});
        auto* group = card->Need<FadeGroup>();
        group->SetAlpha(0);
        Animate::Fade(group, 1, stepTime)->OnComplete([card] { AnimationUtil::Pulse(card, 1.08f, 0.2f, 1); });
    }

    static constexpr size_t maxDisplayItems = 3;
    PurchaseChainBaseItem* RenderItem(PurchaseChainBaseItemModel* model) {
        auto* item = As<PurchaseChainBaseItem>(model->Render("purchase_chain_item"));
        item->node->SetParent(node);
        item->DrawItem();
        _items.emplace_back(item);
        return item;
    }
    // Centres the row on 0. With three cards 200 wide and a spacing of 54 the step is 254, and the
    // places are -254, 0 and 254. The count comes from the data, not from the cards, so places
    // hold while a move has only two left. At least one card must exist.
    float PlaceOf(size_t index) const {
        const float step = _items.front()->width() + static_cast<float>(itemsSpacing),
                    count = static_cast<float>(std::min(_data.size(), maxDisplayItems));
        return (static_cast<float>(index) - (count - 1) / 2) * step;
    }
    Models _data;
    std::vector<Ref<PurchaseChainBaseItem>> _items;
    VIEW(PurchaseChainItemRenderer)
};
PARTS(PurchaseChainItemRenderer, UIComponent, itemsSpacing, leftArrowCanvasGroup, rightArrowCanvasGroup, steps)

// The strip of steps. One that is done while it is shown has its rewards fly off before the strip moves on.
class PurchaseChainView : public UIContainer {
public:
    using UIContainer::Init;
    void Init(PurchaseChainModel* chain, BaseTimer* chainTimer) {
        // Lets go of the chain and timer bound before; otherwise their signals would reach this
        // view twice.
        Clear();
        model = chain;
        timer = chainTimer;
        model->onCompleteStateSignal.Add(this, &PurchaseChainView::OnCompleteStateHandler);
        timer->triggerSignal.Add(this, &PurchaseChainView::UpdateItemsInteraction);
        _basicParticleImageAnimationController->Reset();
        _basicParticleImageAnimationController->OnCompleteGetRewardsSignal.Add(this,
                                                                               &PurchaseChainView::ShowChainNextItem);
        itemRenderer->Init(model->itemModels());
    }
    void DrawView() {
        itemRenderer->RenderItems();
        UpdateItemsInteraction();
    }
    void AfterRemovedFromStage() override {
        Clear();
        UIContainer::AfterRemovedFromStage();
    }

    Signal<bool> changeCloseWindowStateSignal;  // false: a step is being shown
    Ref<PurchaseChainItemRenderer> itemRenderer;
    Ref<ParticleImageAnimationControllerHUD> _basicParticleImageAnimationController;  // the window's

private:
    void Clear() {
        // The model doubles as the mark of being bound, so calling this again does nothing.
        if (!model) return;
        model->onCompleteStateSignal.Remove(this, &PurchaseChainView::OnCompleteStateHandler);
        timer->triggerSignal.Remove(this, &PurchaseChainView::UpdateItemsInteraction);
        _basicParticleImageAnimationController->OnCompleteGetRewardsSignal.Remove(
            this, &PurchaseChainView::ShowChainNextItem);
        // Stops a move in progress before the queue is emptied; its callback would otherwise pop
        // from an empty deque.
        itemRenderer->RemoveItems();
        completions.clear();
        model = nullptr;
    }

    // Nothing can be bought while the strip moves, nor once the time is over.
    void UpdateItemsInteraction() { itemRenderer->EnableItemsInteraction(completions.empty() && timer->running()); }

    void OnCompleteStateHandler(PurchaseChainBaseItemModel* item) {
        completions.emplace_back(item);
        // Only the first of the queued steps starts the show. If two are done together, the second
        // begins when OnStepShown has popped the first.
        if (completions.size() > 1) return;
        changeCloseWindowStateSignal.Invoke(false);
        UpdateItemsInteraction();
        PlayCompletion();
    }
    void PlayCompletion() {
        PurchaseChainBaseItemModel* item = completions.front();
        const bool isGift = item->staticData.type == PurchaseChainItemType::GIFT;
        auto* card = isGift ? itemRenderer->GetItemByModel(item) : nullptr;
        // The strip normally waits for the flights' finish signal. Where nothing flies, as for a
        // purchase, a gift out of view or one without rewards, it is moved from here.
        if (!card || item->GetResourcesModels().empty()) return ShowChainNextItem();
        for (auto& reward : card->resourceLoader->GetItems())
            ActivateParticleImageAnimationController(As<PurchaseChainRewardItem>(reward));
    }
    void ActivateParticleImageAnimationController(PurchaseChainRewardItem* reward) {
        CostModel* cost = reward->cost;
        // Resources outside basic, premium, energy and water take along the picture from their
        // card; the rest pass null.
        Texture* picture = IsStorageFakeBar(cost) && reward->icon() ? reward->icon()->texture() : nullptr;
        _basicParticleImageAnimationController->PlayHudBar(cost->delta(), cost->resourceId(),
                                                           reward->node->worldPosition(), true, picture);
    }
    static bool IsStorageFakeBar(const CostModel* cost) {
        return !cost->IsBasic() && !cost->IsPremium() && !cost->IsEnergy() && !cost->IsWater();
    }
    void ShowChainNextItem() {
        // Ignores a finish signal that comes while no step is queued.
        if (!completions.empty()) itemRenderer->ShowNextItem(completions.front(), [this] { OnStepShown(); });
    }
    void OnStepShown() {
        // Popped first, because the queue must be empty for UpdateItemsInteraction to enable the
        // cards again.
        completions.pop_front();
        if (!completions.empty()) return PlayCompletion();
        UpdateItemsInteraction();
        changeCloseWindowStateSignal.Invoke(true);
    }

    Ref<PurchaseChainModel> model;
    // This Ref also lets Clear unsubscribe from a timer that the chain has dropped.
    Ref<BaseTimer> timer;                                     // an ended chain no longer has it
    std::deque<Ref<PurchaseChainBaseItemModel>> completions;  // the first one is being shown
    VIEW(PurchaseChainView)
};
PARTS(PurchaseChainView, UIContainer, itemRenderer)

class PurchaseChainWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        // Handed over before the first DrawContent, where the view's Init resets the controller
        // and subscribes to it.
        purchaseChainView->_basicParticleImageAnimationController = flights;
        purchaseChainView->changeCloseWindowStateSignal.Add(this, &PurchaseChainWindow::ChangeCloseWindowState);
    }
    void AfterAddedToStage() override {
        BaseWindow::AfterAddedToStage();
        Hear(window()->GetTimer()->tickSignal, &PurchaseChainWindow::OnTimerTick);
    }

    Ref<TextField> description;
    Ref<ObjectTimerView> timerView;
    Ref<PurchaseChainView> purchaseChainView;
    Ref<ParticleImageAnimationControllerHUD> flights;  // beside the content, where the head-up display has its purses

protected:
    void DrawContent() override {
        description->SetText(Translate(window()->uiConfig.windowDescriptionAlias));
        timerView->DrawView(Translate(window()->uiConfig.windowTimerTextAlias), window()->GetTimer()->GetTimeUSFormat(),
                            true);
        // A draw during a step drops that step along with its callback, so closing has to be
        // allowed again here.
        ChangeCloseWindowState(true);
        purchaseChainView->Init(window()->purchaseChainModel, window()->GetTimer());
        purchaseChainView->DrawView();
    }

private:
    PurchaseChainWindowModel* window() const { return As<PurchaseChainWindowModel>(model); }
    void OnTimerTick() { timerView->UpdateTime(window()->GetTimer()->GetTimeUSFormat()); }
    void ChangeCloseWindowState(bool value) {
        // The button is hidden only if the frame has one; the model's flag changes in either case.
        if (frame && frame->buttonClose) frame->buttonClose->SetVisible(value);
        model->canClose = value;
    }
    VIEW(PurchaseChainWindow)
};
PARTS(PurchaseChainWindow, BaseWindow, description, timerView, purchaseChainView, flights)
TEMPLATE(PurchaseChainWindow, "Prefabs/Windows/PurchaseChainWindow")

class PurchaseChainInfoWindow : public BaseInfoWindow {
protected:
    void ButtonHandler() override { Close(); }
    std::string GetButtonLabel() const override { return Translate("ui_btn_ok"); }
    std::string GetImageUrl() const override {
        return As<PurchaseChainInfoWindowModel>(model)->uiConfig.finalMessageImageURL;
    }
    std::string GetMessage() const override {
        return Translate(As<PurchaseChainInfoWindowModel>(model)->uiConfig.finalMessageDescriptionAlias);
    }
    VIEW(PurchaseChainInfoWindow)
};
PARTS(PurchaseChainInfoWindow, BaseInfoWindow)
TEMPLATE(PurchaseChainInfoWindow, "Prefabs/Windows/PurchaseChainInfoWindow")
}  // namespace
