/*
 * Declares one slot of an orderboard, the timer that runs while it waits, and the two controllers
 * a board can have. A slot is locked, in cooldown or active, and this is worked out from the
 * stored upgrade index and cooldown flag rather than kept as a state field. OrderController holds
 * real slots and passes their signals on, while VisitOrderController answers the same interface
 * without orders. OrderController needs its object model before slots are made, and its listeners
 * before they are pressed.
 */
#pragma once
#include "app/base/Timers.h"
#include "data/objects/Orderboards.h"
#include "features/economy/costs/Purchases.h"
#include "world/view/OrderLayerView.h"

class BaseOrderboardModel;
class OrderInfoItem;
struct RawSlotLocationData;

// Until a slot of a board has its next order.
class OrderTimerBehavior : public TimerBehavior {
public:
    OrderTimerBehavior(BaseOrderboardModel* orderboard, int slotIndex, TimerController* timerController);
    const int slotIndex;

protected:
    Ref<BaseTimer> CreateTimer(ITriggerable* target) override;

private:
    BaseOrderboardModel* const orderboard;
};

// A slot of a board: what is asked for, what is paid, or how long the next order takes. The server decides all of it.
class OrderModel : public Object, public IRenderableItem, public IPurchaseResource, public IOrderSlot, public IWaiting {
public:
    using Costs = std::vector<Ref<CostModel>>;
    OrderModel(int index, IUserData* userData, BaseOrderboardModel* orderboardModel, UpgradeLabel upgradeData);
    ~OrderModel() override;
    void Update(const RawSlotLocationData& data, int upgradeIndex);
    void Clear();

    int index() const override { return _index; }
    bool isCooldownState() const { return _isCooldownState; }
    // With a label whose upgradeIndex is 2, the slot is locked at board index 1 and open from 2
    // on.
    bool isLockState() const { return _upgradeIndex < upgradeData.upgradeIndex; }
    bool isActiveState() const override { return !_isCooldownState && !isLockState(); }
    bool isReadyToComplete() const override { return _isReadyToComplete; }
    // True only at the step from not ready to ready; Notify raises wasReadyToComplete once the
    // notice is out.
    bool isMustNotify() const { return !wasReadyToComplete && _isReadyToComplete; }
    bool isRare() const { return difficulty == 4; }
    int orderLevel() const { return upgradeData.upgradeLabel; }  // the upgrade that opens it
    int customer() const;                                        // a number that stays with the order
    const Costs& rewards() const { return _rewards; }
    OrderTimerBehavior* timerBehavior() const { return _timerBehavior; }
    BaseOrderboardModel* GetOrderboardModel() const { return orderboardModel; }
    bool isWaiting() const;       // for an answer about it
    void SetEnabled(bool value);  // its cards take presses

    // What the player does with it
    void HandleComplete(Vec2 notificationPosition);  // or he is offered what is missing
    void HandleSkip();
    void HandleCancel();
    void UnselectOrderItem();

    // Returns a copy of the list, but the Refs still point at the live cost models, so a caller
    // sees later changes of amount.
    Costs costs() const override { return _costs; }
    std::string purchaseDescription() const override;
    std::string iconUrl() const override;

    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override;

    // the player has more or less of what it asks for
    Signal<>& changeAmountSignal() override { return _changeAmountSignal; }
    Signal<int, Vec2> completeSignal;
    Signal<int> skipSignal, cancelSignal;

private:
    void UpdateWaiting() override;
    void UpdateCosts(const RawSlotLocationData& data);
    // Also takes the listeners off, so _costs must not be emptied in any other way. The rewards
    // carry no listener.
    void ClearCosts();
    void UpdateCompleteReadiness();
    void UpdateViews();
    void Notify();
    void OnChangeAmount(int);

    const int _index;
    // Neither this nor the board is owned; both are used without a check, so they have to outlive
    // the slot.
    IUserData* const userData;
    BaseOrderboardModel* const orderboardModel;
    const UpgradeLabel upgradeData;
    Ref<OrderTimerBehavior> _timerBehavior;
    Costs _costs, _rewards;
    // Until the first Update the upgrade index is 0, so a slot whose label asks for more counts as
    // locked.
    int _upgradeIndex = 0, difficulty = 0;
    bool _isCooldownState = false, _isReadyToComplete = false, wasReadyToComplete = false;
    Signal<> _changeAmountSignal;
    // Render hands these out and keeps only weak references, so holding an order does not keep its
    // cards alive.
    Weak<BaseRenderableItem> orderItem, orderInfoItem, phaseOrderItem;
};

// The slots of a board.
class IOrderController : public IOrderSlots {
public:
    using Orders = std::vector<Ref<OrderModel>>;
    // Called with the slot index first and without a check for emptiness: an unset std::function
    // would throw std::bad_function_call.
    struct Listeners {
        std::function<void(int, Vec2)> complete;
        std::function<void(int)> cancel, skip;
    };
    virtual void InitSlots(const std::vector<UpgradeLabel>& lockSlotList) = 0;
    virtual void SetObjectModel(BaseOrderboardModel* objectModel) = 0;
    virtual bool hasActiveSlot() const = 0;
    virtual bool hasReadyToCompleteOrder() const = 0;
    virtual const Orders& orders() const = 0;
    virtual void SetEnabled(bool value) = 0;
    virtual void UpdateSlots(const std::vector<RawSlotLocationData>& slots, int upgradeIndex) = 0;
    virtual void SetListeners(Listeners listeners) = 0;
    virtual void Clear() = 0;
};

class OrderController : public Object, public IOrderController {
public:
    explicit OrderController(IUserData* userData) : _userData(userData) {}
    void InitSlots(const std::vector<UpgradeLabel>& lockSlotList) override;
    // Handed to each OrderModel when it is made and fixed there, so a later call does not reach
    // slots that already exist.
    void SetObjectModel(BaseOrderboardModel* objectModel) override { _objectModel = objectModel; }
    bool hasActiveSlot() const override { return ActiveSlotsCount > 0; }
    bool hasReadyToCompleteOrder() const override;
    const Orders& orders() const override { return _orders; }
    void SetEnabled(bool value) override;
    void UpdateSlots(const std::vector<RawSlotLocationData>& slots, int upgradeIndex) override;
    void SetListeners(Listeners value) override { listeners = std::move(value); }
    void Clear() override;
    // The Refs turn into plain IOrderSlot pointers, which own nothing and are good only while the
    // models live; InitSlots drops them from _orders.
    std::vector<IOrderSlot*> GetOrderSlots() const override { return {_orders.begin(), _orders.end()}; }

    // Counted afresh over all slots by UpdateSlots, so hasActiveSlot tells the state after the
    // last such call.
    int ActiveSlotsCount = 0;

private:
    void OnComplete(int slotIndex, Vec2 notificationPosition);
    void OnSkip(int slotIndex) { listeners.skip(slotIndex); }
    void OnCancel(int slotIndex) { listeners.cancel(slotIndex); }

    IUserData* const _userData;
    BaseOrderboardModel* _objectModel = nullptr;  // owns it
    Orders _orders;
    Listeners listeners;
};

// A neighbour's board has nothing for the player.
class VisitOrderController : public Object, public IOrderController {
public:
    void InitSlots(const std::vector<UpgradeLabel>&) override {}
    void SetObjectModel(BaseOrderboardModel*) override {}
    // Says yes although orders() is empty, so a true answer here does not mean that there is an
    // order to read.
    bool hasActiveSlot() const override { return true; }
    bool hasReadyToCompleteOrder() const override { return false; }
    const Orders& orders() const override { return none; }
    void SetEnabled(bool) override {}
    void UpdateSlots(const std::vector<RawSlotLocationData>&, int) override {}
    void SetListeners(Listeners) override {}
    void Clear() override {}
    std::vector<IOrderSlot*> GetOrderSlots() const override { return {}; }

private:
    // orders() returns a reference, so the empty list has to live as long as the controller.
    const Orders none;
};
