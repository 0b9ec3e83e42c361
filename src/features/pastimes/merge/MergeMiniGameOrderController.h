/*
 * Declares an order for chips and the controller that holds a cycle's orders. Views read the order
 * models directly and listen to onUpdate, while a hand-in passes through MergeMiniGameModel. Both
 * classes keep a plain pointer to that model, so it has to outlive them.
 */
#pragma once
#include "features/pastimes/merge/MergeControllers.h"
#include "foundation/IRenderableItem.h"

class GameResource;

// So many chips of one kind are wanted.
class MergeMiniGameOrderModel : public Object, public TemplatedItem {
public:
    static constexpr auto ORDER_ITEM = "merge_order_item", NEXT_ORDER_ITEM = "merge_next_order_item";
    MergeMiniGameOrderModel(const RawMergeMiniGameOrderData& record, MergeMiniGameModel* objectModel);

    bool isCompleted() const { return completed == 1; }
    // Compares amounts only, so it can be true for an order already completed;
    // MergeOrderItem::DrawItem asks isCompleted first.
    bool isReadyToComplete() const { return amountOfUserResource() >= resourceAmount; }
    bool isHidden() const;             // the last one is a surprise until its cycle begins
    int amountOfUserResource() const;  // on the field
    std::string resourceIconUrl() const;
    std::vector<Ref<GameResource>> GetChipSet() const;

    void Update(const RawMergeMiniGameOrderData& record);
    void CompleteOrder();  // hands it in
    void Complete();       // the server has taken it

    std::string ItemTemplate(const std::string& itemType) override;

    // Fired by Complete; Update changes the fields without it, so new data needs a redraw from
    // outside.
    Signal<> onUpdate;
    // The index identifies an order when new data arrives and also sets its place in the list.
    int index = 0, resourceId = 0, resourceAmount = 0, completed = 0;

private:
    MergeMiniGameModel* const objectModel;
};

// The orders of a cycle; during the pause, those of the next.
class MergeMiniGameOrderController : public Object, public IMergeOrderController {
public:
    Signal<const MergeCallback&>* onGetReward() override { return &_onGetReward; }
    MergeOrders orders() const override { return _orders; }
    int completedCount() const override;
    bool isCooldown() const override;

    void Init(MergeMiniGameModel* objectModel, IUserData* userData) override;
    void Update(const RawMergeMiniGameData& data) override;
    void UpdateOrders() override;
    void UpdateTimer() override;
    void ClearOrders() override { _orders.clear(); }
    void CompleteOrder(MergeMiniGameOrderModel* order) override;
    BaseTimer* GetTimer() const override;
    bool IsResourceReadyToOrder(int resourceId) const override;
    void Clear() override;
    void OnOrderComplete(MergeMiniGameOrderModel* order);
    void OnGetReward(const MergeCallback& callback) { _onGetReward.Invoke(callback); }

private:
    Signal<const MergeCallback&> _onGetReward;
    Ref<TimerBehavior> timerBehavior;
    MergeMiniGameModel* objectModel = nullptr;
    IUserData* userData = nullptr;
    MergeOrders _orders;
    // Kept whole because orders and time are applied by separate calls, and both are held back
    // while a response is being processed.
    RawMergeMiniGameData data;
};
