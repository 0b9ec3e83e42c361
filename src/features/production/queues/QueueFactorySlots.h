/*
 * Declares the row of slots: a loader, the slot items it makes, and in each the view that fits the
 * slot's state. The ready and the active view derive from the waiting one, so a slot item can hold
 * any of the three in stateView and hear the same discardSignal. Signals lead from these parts up
 * to the slot item, which calls the model.
 */
#pragma once
#include "features/production/queues/SlotsQueueController.h"
#include "ui/lists/PagedItemLoader.h"

class ButtonSimplePremium;
class ButtonSimpleWithLabel;
class ButtonWithCosts;
class SelectedItemView;

// A slot's plan that waits for its turn.
class QueueFactoryInQueueSlotItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* plan) override;
    // The time of a whole cycle, as the plan has not begun. The active view writes its timer's
    // text over it.
    std::string GetTitle() const override { return plan->GetStringCycleTime(); }
    std::string GetDescription() const override;
    std::string GetIconUrl() const override;
    void OnCreate() override;
    void AnimateSlot();
    void OnDiscardButtonClick() { discardSignal.Invoke(); }

    Signal<> discardSignal;
    Ref<PlanModelBase> plan;
    // Null when the prefab has no such button.
    Ref<BaseButtonSimple> discardButton;

private:
    VIEW(QueueFactoryInQueueSlotItem)
};

// A plan whose result can be taken. It shows the amount, such as x3, where a waiting plan shows
// its time.
class QueueFactoryReadySlotItem : public QueueFactoryInQueueSlotItem {
public:
    std::string GetTitle() const override { return "x" + std::to_string(plan->rewardAmount()); }
    std::string GetDescription() const override { return ""; }
    void OnCreate() override;

    // Names no plan: the slot item that hears it knows its own slot.
    Signal<> takeResultSignal;
    Ref<SelectedItemView> innerGlow;
    Ref<ButtonSimpleWithLabel> takeResultButton;

private:
    void OnTakeResultButtonClick();
    VIEW(QueueFactoryReadySlotItem)
};

// The plan in work. Each tick of its timer renews the time, the skip price and whether a skip is
// possible.
class QueueFactoryActiveSlotView : public QueueFactoryInQueueSlotItem {
public:
    void OnCreate() override;
    void DrawItem() override;
    void AfterAddedToStage() override;

    Ref<ButtonSimplePremium> buttonSkip;

private:
    void OnTimerTick();
    void OnSkipButtonClick();
    VIEW(QueueFactoryActiveSlotView)
};

// The slot's number on a coloured disc.
class QueueFactorySlotIndexView : public UIComponent {
public:
    // The values index the colour table in SetBackgroundColor, so both must keep the same order.
    enum BackgroundColor { brown, yellow, green };
    void SetLabelText(const std::string& text);
    void SetBackgroundColor(BackgroundColor color);

    Ref<PlateView> background;
    Ref<TextField> label;

private:
    VIEW(QueueFactorySlotIndexView)
};

// The cover of a locked slot. It gets picture, price and button state from outside, and reports a
// tap on the button without unlocking anything itself.
class QueueSlotLockedView : public UIComponent {
public:
    void Init() override;
    void SetImage(const std::string& url);
    void DrawPrice(const std::vector<Ref<CostModel>>& costs);
    void SetButtonVisibility(bool visible);

    Signal<> unlockSignal;
    Ref<ImageLoader> lockImage;
    Ref<ButtonWithCosts> buttonBuy;

private:
    void OnBuyButtonClick() { unlockSignal.Invoke(); }
    VIEW(QueueSlotLockedView)
};

class QueueFactorySlotItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* model) override;
    void DrawItem() override;
    // Compares identity, not content: another model with the same index does not match.
    bool HasEqualData(const Object* data) const override { return slot == data; }
    void AttractAttention() override;
    void StartPulsationPlusAnimation();
    void StopPulsationPlusAnimation();
    void StartSlotPulsation();
    void OnCreate() override;

    Signal<> OnUnlockSlotSignal;
    Ref<QueueFactorySlotModel> slot;
    Ref<QueueSlotLockedView> lockedView;
    // The plus marks an empty slot; containerView is the parent that stateView is hung on.
    Ref<SceneObject> plus, containerView;
    Ref<QueueFactorySlotIndexView> slotIndexView;

protected:
    void OnMouseClickHandler() override;

private:
    void DrawState(const char* itemType);
    void UnlockSlot();
    void TakeResult() { slot->TakeResult(); }
    void Discard() { slot->Discard(); }
    // Null while the slot is locked or drawn as empty. DrawItem destroys it and makes it anew.
    Ref<QueueFactoryInQueueSlotItem> stateView;  // active, waiting or ready
    VIEW(QueueFactorySlotItem)
};

// The row of slots, in pages of four.
class QueueFactorySlotsLoader : public BaseItemLoader {
public:
    void Init() override { Init("queue-factory-slot-item"); }
    void Init(const std::string& itemType) override;
    QueueFactorySlotItem* GetTargetSlot(const QueueFactorySlotModel* slot) const;
    QueueFactorySlotItem* GetFirstFreeSlot() const;
    QueueFactorySlotItem* GetFirstLockedSlot() const;
    void StartSlotPulsating();  // where a dragged recipe can go
    void StopSlotPulsating();
    void ShowTapSlotHelper();
    void HideBuySlotHelper();
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;

    // Read in AfterAddedToStage, so it has to be set before that. HideBuySlotHelper clears it.
    bool NeedBuySlotHelper = false;  // a hand points at the first locked slot

protected:
    std::string GetPaginationType() const override { return Pagination::ROUND_TYPE; }
    void MakeParts() override { content = scrollRect->content; }
    void CreatePagination() override;
    void AddListeners(BaseRenderableItem* item) override;

private:
    QueueFactorySlotItem* FindItem(const std::function<bool(const QueueFactorySlotModel&)>& fits) const;
    void TurnToLockedSlot();

    // The wait before the page is turned, then the one before the hand appears.
    Ref<Tween> helperDelay;
    VIEW(QueueFactorySlotsLoader)
};
