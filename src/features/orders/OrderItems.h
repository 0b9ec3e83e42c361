#pragma once
#include "features/economy/costs/CostItems.h"
#include "features/orders/OrderModel.h"
#include "ui/lists/BaseRenderableItem.h"

class ButtonSimplePremium;
class ButtonWithCosts;
class SimpleItemLoader;
class UIShiny;

// What all cards of an order have: it is open, it has yet to come, or its slot is locked.
class BaseOrderItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    void Clear() override;

    Ref<TextField> lockTB, timerTB;
    Ref<SceneObject> timerIcon, tick;
    Ref<OrderModel> model;

protected:
    virtual void DrawActiveState() {}
    virtual void DrawCooldownState() {}
    virtual void DrawLockState();
    virtual void BeforeUpdateTick() {}
    virtual void DrawTick() { tick->SetActive(true); }
    virtual void HideTick() { tick->SetActive(false); }
    void InitTimer();

private:
    void OnTimerTick();
    Ref<OrderTimerBehavior> timeBehaviour;  // while its time shows
    VIEW(BaseOrderItem)
};

enum class OrderItemState { Active, Cooldown, Locked };

// A note on the board of a window.
class OrderItem : public BaseOrderItem {
public:
    using BaseOrderItem::Init;
    void Init() override;  // it can be chosen
    void SetSelectedView();
    void SetUnselectedView() { DisableCorners(); }
    void EnableCorners();
    void DisableCorners();
    void ClearPulseAnimation();
    void Clear() override;
    void OnCreate() override;

    Ref<BaseButtonSimple> _itemButton;
    Ref<SimpleItemLoader> rewardsView;
    Ref<SceneObject> _completeNotification, lockIcon, cornersContainer;
    Ref<ButtonSimplePremium> _skipButton;
    Ref<Graphic> backgroundUsual, _backgroundCanBeCompleted, backgroundLock, backgroundCooldown;
    Ref<UIShiny> shiny;
    OrderItemState State = OrderItemState::Active;

protected:
    void DrawActiveState() override;
    void DrawCooldownState() override;
    void DrawLockState() override;
    void BeforeUpdateTick() override;
    void AfterRemovedFromStage() override;

private:
    void DrawBackground(Graphic* shown);
    void OnButtonClick();
    void OnSkipClick() { model->HandleSkip(); }
    Ref<Tween> _pulseTween;
    VIEW(OrderItem)
};

// It shows what it asks for itself, and takes it.
class PhaseOrderItem : public OrderItem {
public:
    using OrderItem::Init;
    void Clear() override;
    void OnCreate() override;

    Ref<ButtonWithCosts> giveButton;
    Ref<BaseButtonSimple> cancelButton;

protected:
    void DrawActiveState() override;

private:
    void OnGiveClick();
    void OnCancelClick() { model->HandleCancel(); }
    VIEW(PhaseOrderItem)
};

// An empty place among orders.
class EmptyOrderItem : public BaseRenderableItem {
public:
    void SetSize(float width, float height, int patternCount);
    using UIComponent::SetSize;
    Ref<class PatternShirt> decoration;
    VIEW(EmptyOrderItem)
};

// An order's reward: its picture, and how much of it.
class OrderBoardItemReward : public CostItemBase {
public:
    std::string GetTitle() const override { return ""; }
    void SetDescriptionText(const std::string& text) override;
    VIEW(OrderBoardItemReward)
};

class CoinRewardView : public BaseRenderableItem {
public:
    std::string GetIconUrl() const override;
    std::string GetTitle() const override;
    std::string GetDescription() const override;
    Ref<CostModel> cost;
    VIEW(CoinRewardView)
};

std::string FaceOf(const OrderModel& order);  // the customer's
