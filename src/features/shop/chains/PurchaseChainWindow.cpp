/*
 * Shows the purchase chain window and its final message window. Each completed step arrives as a
 * signal from the chain and waits in a queue. The front one plays its reward flights, then the
 * renderer moves the strip, and the renderer's callback takes the step off and starts the next.
 * While the queue holds a step, buying is off and the close button is hidden. The window has to
 * hand its flight controller to the view in Init, before DrawContent binds the view to the chain
 * and the timer.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "features/rewards/ParticleImageAnimationControllerHUD.h"
#include "features/shop/chains/PurchaseChainItemRenderer.h"
#include "features/shop/chains/PurchaseChainItems.h"
#include "features/shop/chains/PurchaseChainWindowModels.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/Icon.h"
#include "ui/windows/BaseWindow.h"
#include "ui/windows/SharedWindows.h"

namespace {
// The strip of steps. One that is done while it is shown has its rewards fly off before the strip moves on.
class PurchaseChainView : public UIContainer {
public:
    using UIContainer::Init;
    void Init(PurchaseChainModel* chain, BaseTimer* chainTimer) {
        // Handlers of an earlier Init go first; without this a second draw would subscribe again
        // and queue the same completion twice.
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
        // A null model means nothing is bound, so a first Init and a repeated removal both end
        // here.
        if (!model) return;
        model->onCompleteStateSignal.Remove(this, &PurchaseChainView::OnCompleteStateHandler);
        timer->triggerSignal.Remove(this, &PurchaseChainView::UpdateItemsInteraction);
        _basicParticleImageAnimationController->OnCompleteGetRewardsSignal.Remove(
            this, &PurchaseChainView::ShowChainNextItem);
        itemRenderer->RemoveItems();
        completions.clear();
        model = nullptr;
    }

    // Nothing can be bought while the strip moves, nor once the time is over.
    void UpdateItemsInteraction() { itemRenderer->EnableItemsInteraction(completions.empty() && timer->running()); }

    void OnCompleteStateHandler(PurchaseChainBaseItemModel* item) {
        // Queued before anything is signalled, because UpdateItemsInteraction takes an empty queue
        // for a strip at rest.
        completions.emplace_back(item);
        // Another step is already playing. This one waits until OnStepShown has popped those
        // before it.
        if (completions.size() > 1) return;
        changeCloseWindowStateSignal.Invoke(false);
        UpdateItemsInteraction();
        PlayCompletion();
    }
    void PlayCompletion() {
        PurchaseChainBaseItemModel* item = completions.front();
        const bool isGift = item->staticData.type == PurchaseChainItemType::GIFT;
        auto* card = isGift ? itemRenderer->GetItemByModel(item) : nullptr;
        // No flight is started here, so there is no finish signal to wait for. Purchases, gifts
        // without a card on display and gifts without rewards move the strip straight away.
        if (!card || item->GetResourcesModels().empty()) return ShowChainNextItem();
        for (auto& reward : card->resourceLoader->GetItems())
            ActivateParticleImageAnimationController(As<PurchaseChainRewardItem>(reward));
    }
    void ActivateParticleImageAnimationController(PurchaseChainRewardItem* reward) {
        CostModel* cost = reward->cost;
        // Only a resource that is none of basic, premium, energy and water brings the picture from
        // its card. For the others, or without an icon, null is passed.
        Texture* picture = IsStorageFakeBar(cost) && reward->icon() ? reward->icon()->texture() : nullptr;
        _basicParticleImageAnimationController->PlayHudBar(cost->delta(), cost->resourceId(),
                                                           reward->node->worldPosition(), true, picture);
    }
    static bool IsStorageFakeBar(const CostModel* cost) {
        return !cost->IsBasic() && !cost->IsPremium() && !cost->IsEnergy() && !cost->IsWater();
    }
    void ShowChainNextItem() {
        // A finish signal can find the queue empty, and front() on an empty deque is undefined.
        if (!completions.empty()) itemRenderer->ShowNextItem(completions.front(), [this] { OnStepShown(); });
    }
    void OnStepShown() {
        completions.pop_front();
        // Steps done meanwhile play one after the other, with buttons and closing still off; both
        // come back after the last.
        if (!completions.empty()) return PlayCompletion();
        UpdateItemsInteraction();
        changeCloseWindowStateSignal.Invoke(true);
    }

    Ref<PurchaseChainModel> model;
    Ref<BaseTimer> timer;                                     // an ended chain no longer has it
    std::deque<Ref<PurchaseChainBaseItemModel>> completions;  // the first one is being shown
    VIEW(PurchaseChainView)
};
PARTS(PurchaseChainView, UIContainer, itemRenderer)

class PurchaseChainWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        // The view's Init calls Reset on this controller, so it must be in place before
        // DrawContent runs.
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
        // The view's Init empties the queue without a signal. If a step was being shown, nothing
        // else would bring the close button back.
        ChangeCloseWindowState(true);
        purchaseChainView->Init(window()->purchaseChainModel, window()->GetTimer());
        purchaseChainView->DrawView();
    }

private:
    PurchaseChainWindowModel* window() const { return As<PurchaseChainWindowModel>(model); }
    void OnTimerTick() { timerView->UpdateTime(window()->GetTimer()->GetTimeUSFormat()); }
    void ChangeCloseWindowState(bool value) {
        // The frame or its button may be absent; canClose is set either way.
        if (frame && frame->buttonClose) frame->buttonClose->SetVisible(value);
        model->canClose = value;
    }
    VIEW(PurchaseChainWindow)
};
// The window key below is the same string that PurchaseChainWindowModel passes to its base; change
// the two together.
PARTS(PurchaseChainWindow, BaseWindow, description, timerView, purchaseChainView, flights)
WINDOW(PurchaseChainWindow, "purchase_chain", "PurchaseChainWindow")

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
WINDOW(PurchaseChainInfoWindow, "purchase_chain_info", "PurchaseChainInfoWindow")
}  // namespace
