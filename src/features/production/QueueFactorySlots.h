/*
 * Declares the row of production slots and the views inside each slot. QueueFactorySlotItem stands
 * for one slot model and shows either the lock or a state view for a plan that is waiting, active
 * or ready. Buttons in the inner views only fire signals; the slot item answers them by calling
 * its model. The loader finds the items that the window wants to fly to, point out or pulsate.
 */
#pragma once
#include "features/production/SlotsQueueController.h"
#include "ui/lists/ItemLoader.h"

class ButtonSimplePremium;
class ButtonSimpleWithLabel;

// A slot's plan that waits for its turn.
class QueueFactoryInQueueSlotItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    // An override hides the base's other Init overloads, which is why the using declaration above
    // has to stay.
    void Init(IRenderableItem* plan) override;
    // Reads the plan directly, so Init must have supplied one before the title is asked for.
    std::string GetTitle() const override { return plan->GetStringCycleTime(); }
    std::string GetIconUrl() const override;
    void OnCreate() override;
    void AnimateSlot();
    void OnDiscardButtonClick() { discardSignal.Invoke(); }

    // The view knows the plan but not its slot, so discarding is left to whoever listens.
    Signal<> discardSignal;
    Ref<PlanModelBase> plan;
    Ref<BaseButtonSimple> discardButton;

private:
    VIEW(QueueFactoryInQueueSlotItem)
};

class QueueFactoryReadySlotItem : public QueueFactoryInQueueSlotItem {
public:
    // Shows the amount waiting to be taken instead of the time: a reward of 3 reads "x3".
    std::string GetTitle() const override { return "x" + std::to_string(plan->rewardAmount()); }
    void OnCreate() override;

    Signal<> takeResultSignal;
    Ref<ButtonSimpleWithLabel> takeResultButton;

private:
    void OnTakeResultButtonClick();
    VIEW(QueueFactoryReadySlotItem)
};

class QueueFactoryActiveSlotView : public QueueFactoryInQueueSlotItem {
public:
    void OnCreate() override;
    void DrawItem() override;
    // Pairs with AfterRemovedFromStage: whatever is subscribed on entering must be dropped on
    // leaving, or a timer tick could reach a view that is off the stage.
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;

    Ref<ButtonSimplePremium> buttonSkip;

private:
    void OnTimerTick();
    void OnSkipButtonClick();
    VIEW(QueueFactoryActiveSlotView)
};

// The slot's number on a coloured disc.
class QueueFactorySlotIndexView : public UIComponent {
public:
    enum BackgroundColor { brown, yellow, green };
    void SetLabelText(const std::string& text);
    void SetBackgroundColor(BackgroundColor color);

    Ref<PlateView> background;
    Ref<TextField> label;

private:
    VIEW(QueueFactorySlotIndexView)
};

class QueueSlotLockedView : public UIComponent {
public:
    void Init() override;
    void SetImage(const std::string& url);
    void SetPrice(const std::string& text);
    void SetButtonVisibility(bool visible);

    Signal<> unlockSignal;
    Ref<ImageLoader> lockImage;
    Ref<ButtonSimplePremium> buttonBuy;

private:
    // Buying is not done here; the signal tells the owner that the player asked for it.
    void OnBuyButtonClick() { unlockSignal.Invoke(); }
    VIEW(QueueSlotLockedView)
};

class QueueFactorySlotItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* model) override;
    void DrawItem() override;
    // Compares identity, not content: two slot models with the same plan count as different, and
    // only the very object that this item shows matches.
    bool HasEqualData(const Object* data) const override { return slot == data; }
    void AttractAttention() override;
    void StartPulsationPlusAnimation();
    void StopPulsationPlusAnimation();
    void StartSlotPulsation();
    void OnCreate() override;

    // Lets listeners outside the item react to an unlock request.
    Signal<> OnUnlockSlotSignal;
    Ref<QueueFactorySlotModel> slot;
    Ref<QueueSlotLockedView> lockedView;
    Ref<SceneObject> plus, containerView;
    Ref<QueueFactorySlotIndexView> slotIndexView;

protected:
    void OnMouseClickHandler() override;

private:
    void DrawState(const char* itemType);
    void UnlockSlot();
    // This and Discard leave the change to the model. QueueFarmWindow redraws the row once the
    // factory reports that the command is complete.
    void TakeResult() { slot->TakeResult(); }
    void Discard() { slot->Discard(); }
    // One member can hold all three kinds because the ready and active views derive from the
    // waiting one.
    Ref<QueueFactoryInQueueSlotItem> stateView;  // active, waiting or ready
    VIEW(QueueFactorySlotItem)
};

class QueueFactorySlotsLoader : public ItemLoader::ScrollableItemLoader {
public:
    // Can return null when no item shows this slot, so check the result, as QueueFarmWindow::Fly
    // does.
    QueueFactorySlotItem* GetTargetSlot(const QueueFactorySlotModel* slot) const;
    QueueFactorySlotItem* GetFirstFreeSlot() const;
    QueueFactorySlotItem* GetFirstLockedSlot() const;
    // Started when a recipe drag begins and stopped when it ends; the two calls belong together.
    void StartSlotPulsating();                   // where a dragged recipe can go
    void StopSlotPulsating();

private:
    VIEW(QueueFactorySlotsLoader)
};
