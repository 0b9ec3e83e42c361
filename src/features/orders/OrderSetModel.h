/*
 * Models a set of orders that are served together and pass through the states "active", "work" and
 * "wait". OrderSetObjectModel holds the OrderSetOrderModel objects and compares
 * completeOrdersCount with ordersCount to tell whether the set can be completed. timerType and
 * isProcessing() together decide which state the set reports, and its main action, its
 * notification and whether it may be moved follow from such state checks. Listeners learn of
 * changes through signals: an order tells of its delivery and of whether it may have become
 * deliverable, the set of commentator messages and modifier changes.
 */
#pragma once
#include "data/objects/OrderSets.h"
#include "features/economy/costs/Purchases.h"
#include "features/economy/modifiers/EntityModifiersController.h"
#include "features/hud/QuickAccess.h"
#include "world/objects/FakeWorkTargetModel.h"

class ObjectTimerBehavior;
class OrderSetObjectModel;
struct RawOrderOrderSetResponse;
struct RawOrderSetResponse;

struct OrderSetTimerTypes {
    // timerType is a std::string, so comparing it with these constants compares the text and not
    // the pointers. A value that matches none of them makes isActiveState, isWorkState and
    // isWaitState false.
    static constexpr auto TIMER_TYPE_ACTIVE = "active", TIMER_TYPE_WORK = "work", TIMER_TYPE_WAIT = "wait";
};

// What the set tells the commentator of its window.
struct OrderSetMessageTypes {
    static constexpr auto ORDER_COMPLETE = "order_complete", ORDER_SET_COMPLETE = "order_set_complete",
                          ORDER_SET_ACTIVE = "order_set_active", ORDER_SET_WORK = "order_set_work",
                          ORDER_SET_WAIT = "order_set_wait";
};

// What one of the customers wants.
class OrderSetOrderModel : public Object,
                           public TemplatedItem,
                           public IPurchaseResource,
                           public ISubject,
                           public IWaiting {
public:
    using Costs = std::vector<Ref<CostModel>>;
    OrderSetOrderModel(const RawOrderOrderSetResponse& data, OrderSetObjectModel* objectModel);
    ~OrderSetOrderModel() override;
    bool isProcessing() const { return IsInUse(this); }
    // Once completed is set there is no delivery left to offer, so listeners are not woken for it.
    void UpdateWaiting() override {
        if (!completed) RefreshSignal.Invoke();
    }
    bool IsEnableToComplete() const;
    void HandleComplete();  // or the player is offered what is missing
    void Update(const RawOrderOrderSetResponse& data);
    void Clear();

    Costs costs() const override { return _costs; }
    bool isOver() const override;
    std::string purchaseDescription() const override;
    std::string iconUrl() const override;
    std::string ItemTemplate(const std::string& itemType) override;

    Signal<> changeStateSignal;  // it has been delivered
    Signal<> RefreshSignal;      // whether the player can deliver may have changed
    const int index;
    Ref<OrderCommentatorData> commentator;
    // The set holds its orders through Ref while an order points back with a plain pointer. The
    // order therefore doesn't keep the set alive and must not use this pointer once the set is
    // gone.
    OrderSetObjectModel* const objectModel;
    bool completed = false;
    Costs rewards;

private:
    void UpdateCompleteState(const RawOrderOrderSetResponse& data);
    void ClearCosts();
    void OnChangeAmount(int);
    Costs _costs;
    bool notified = false;  // once is enough
    bool _isGone = false;   // others have come
};

// Customers who come together: when all have what they want, they begin, and leave a bonus. The server leads it from
// state to state.
class OrderSetObjectModel : public FakeWorkTargetModel,
                            public IRenderableItem,
                            public IModifiableEntity,
                            public IQuickAccessTask {
public:
    using Costs = std::vector<Ref<CostModel>>;
    using FakeWorkTargetModel::FakeWorkTargetModel;
    ~OrderSetObjectModel() override;

    // Its state. While a command awaits its reply, it is in none.
    bool isActiveState() const { return timerType == OrderSetTimerTypes::TIMER_TYPE_ACTIVE && !isProcessing(); }
    bool isWorkState() const { return timerType == OrderSetTimerTypes::TIMER_TYPE_WORK && !isProcessing(); }
    // Looks at the timer type alone, so it stays true while a command is pending, whereas
    // isWaitState turns false for that time.
    bool isWaitTimerType() const { return timerType == OrderSetTimerTypes::TIMER_TYPE_WAIT; }
    bool isWaitState() const { return isWaitTimerType() && !isProcessing(); }
    bool isFullState() const;
    bool hasReward() const { return !rewards.empty(); }
    // Both counters start at 0, and 0 == 0 is true, so before orders have come this says nothing
    // about deliveries. canCompleteSet therefore asks for the active state as well. With 3 orders
    // and 2 delivered the answer is false, with 3 of 3 it is true.
    bool isAllOrdersComplete() const { return completeOrdersCount == ordersCount; }
    bool canCompleteSet() const { return isActiveState() && isAllOrdersComplete(); }
    bool HasReadyOrdersToComplete() const;

    int skipPrice() const;
    BaseTimer* GetTimer() const;
    OrderSetAttributes& attributes() const;
    const std::vector<IRawCommentatorData>& commentatorsData() const { return attributes().commentators; }
    OrderSetAliasData* uiAliases() const { return attributes().uiAliases; }
    OrderSetImagesData* uiImages() const { return attributes().uiImages; }
    int nextOrdersAmount() const { return attributes().nextOrdersAmount; }
    int maxOrderAmount() const { return attributes().maxOrdersAmount; }
    OrderCommentatorData* GetOrderCommentator(int index) const;  // none for a wrong one
    CostModel* GetCoinsReward() const { return coinsReward; }
    const std::vector<Ref<GameResource>>& GetRandomResources();
    OrderSetOrderModel* GetOrderByIndex(int index) const;
    Costs CreateOrderCosts(const std::vector<Cost>& data) const;
    Costs CreateOrderRewards(const std::vector<Cost>& data) const;
    bool IsEnoughResource(const Costs& costs) const;

    // What the player does
    void CompleteOrder(int index);
    void CompleteSet();
    void Skip();
    void GetReward() { GetRewardAction()->Execute(); }
    void UpdateOrderNotification();
    // In the full state the reward action takes the place of the window action, so the main action
    // doesn't open the window again until that state has ended.
    Ref<IEntityAction> GetMainAction() override { return isFullState() ? GetRewardAction() : GetShowWindowAction(); }
    Ref<IEntityAction> GetRewardAction();
    Ref<IEntityAction> GetShowWindowAction();

    bool isFull() const override { return isFullState(); }
    int libraryId() const override { return FakeWorkTargetModel::libraryId(); }
    bool IsModifiedBy(const ModifierModel& modifier) const override;
    void OnModifierChange(const std::string& type) override;
    // Ready orders count only in the active state, so they raise nothing while a command is
    // pending. The full state is enough by itself, whatever the orders say.
    bool HasCompleteNotification() const override {
        return isFullState() || (isActiveState() && HasReadyOrdersToComplete());
    }

    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override;

    Signal<> modifierChangeSignal;
    Signal<const std::string&> messageSignal;
    std::vector<Ref<OrderSetOrderModel>> orders;
    Costs nextOrders;  // what the next customers will ask for
    Costs rewards;     // the bonus
    // OrderSetWindow reads a completeOrdersCount of 0 in the active state as a fresh round of
    // orders and redraws its list, so the count has to be up to date before the state change is
    // announced.
    int ordersCount = 0, completeOrdersCount = 0;
    std::string timerType;
    Ref<ModifierModel> randomModifier;
    float randomProbabilityBonus = 0;

protected:
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    void AfterLastBuildup() override;
    void ClearBehaviors() override;
    void ClearSpecifiedSignals() override;
    GraphicStateData* GetConstructedState() override;
    bool NeedToShowConstructedBubble() const override;
    void UpdateConstructedBubbleState() override;
    void UpdateConstructedBubbleParams() override;
    // Either condition alone holds the set in place: a full state or being engaged.
    bool internalMovable() const override { return !isFullState() && !engaged(); }
    bool internalRemovable() const override;
    bool isEnableToShowNotification() const override { return isFullState(); }

private:
    void Prepare();
    void UpdateOrders(const RawOrderSetResponse& data);
    void ClearOrders();
    void CreateNextOrders();
    void OnModifiersInit();

    Ref<ObjectTimerBehavior> timerBehavior;
    Ref<EntityModifiersController> modifierController;
    Ref<CostModel> coinsReward;
    Ref<GameNotificationModel> orderNotificationModel;
    // The optional can tell a list that hasn't been filled yet from one that was filled and is
    // empty.
    std::optional<std::vector<Ref<GameResource>>> randoms;
};
