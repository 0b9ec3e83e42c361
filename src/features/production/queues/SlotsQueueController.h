/*
 * Models a production queue as a row of places that are bought, filled and worked in order.
 * SlotsQueueController holds the places, and they point back to it to reach the object model and
 * the user's data. ConfirmUnlockSlotModel ties a purchase to a waiting plan: it borrows price,
 * icon and button text from the slot and adds a description of its own. Update brings in the
 * server's state, and the small queries combine activeSlotIndex with the flags and plans in
 * slotModels.
 */
#pragma once
#include <optional>
#include "data/assets/AtlasParams.h"
#include "features/production/PlanModels.h"

class QueueFactoryObjectModel;
class SlotsQueueController;
struct RawQueueFactoryResponse;

// One place in a queue: to be bought, free, in line, at work or finished.
class QueueFactorySlotModel : public Object, public TemplatedItem, public IConfirmPurchase {
public:
    QueueFactorySlotModel(SlotsQueueController* controller, int index, std::vector<Ref<CostModel>> costModels);
    ~QueueFactorySlotModel() override;

    bool isLocked() const { return !unlocked; }
    // A place with a finished plan is not free yet: the plan has to be gone first.
    bool CanBeEngaged() const { return unlocked && !planModel; }
    bool hasResult() const { return _hasResult; }
    void Update(QueueFactoryPlanModel* plan, int activeIndex);
    void UpdateResultState(int activeIndex);
    void Unlock();  // asks first
    void Discard();
    void TakeResult();
    void SlotClickHandler();
    void Clear() { planModel = nullptr; }

    std::string ItemTemplate(const std::string& itemType) override;

    std::string descriptionText() const override;
    std::string confirmButtonDescription() const override;
    std::vector<std::string> iconUrls() const override;
    int confirmAmount() const override;
    std::vector<Ref<CostModel>> confirmCosts() const override;
    bool confirmationRequired() const override { return true; }
    void ConfirmAction() override;

    Signal<> OnBuySlotCompleteSignal;
    // Equals the position in slotModels, since InitSlots appends in order. The object model is
    // given this number to cancel a plan or take a result.
    const int index;
    std::vector<Ref<CostModel>> costModels;
    // Null for a free place and for a locked one, so unlocked has to be read with it to tell them
    // apart.
    Ref<QueueFactoryPlanModel> planModel;
    bool unlocked = false, active = false;
    bool buyAvailable = false;      // it is the next to buy
    bool AnimationPlaying = false;  // its product is still flying to it

private:
    // A plain pointer, as the controller already holds its slots. It has to be alive whenever a
    // slot's methods use it.
    SlotsQueueController* const controller;
    bool _hasResult = false;
};

class SlotsQueueController : public Object {
public:
    using Slots = std::vector<Ref<QueueFactorySlotModel>>;
    SlotsQueueController(QueueFactoryObjectModel* objectModel, IUserData* userData)
        : objectModel(objectModel), userData(userData) {}
    ~SlotsQueueController() override;

    void InitSlots();  // also those that an upgrade adds
    void Update(const RawQueueFactoryResponse& data);
    void Clear();

    bool isBusy() const { return activeSlotIndex >= 0; }
    // With nothing at work, the plans that are present count as finished.
    bool isFull() const { return !isBusy() && HasEngagedSlot(); }
    // Tells whether the work has moved past the first place: 2 means that 0 and 1 are behind it, 0
    // that the first is still at work. At -1 it is false, and isFull tells of the finished plans
    // instead.
    bool HasResult() const { return activeSlotIndex > 0; }
    bool HasActiveSlot() const { return isBusy(); }
    bool HasFreeSlot() const { return GetFreeSlotCount() > 0; }
    bool HasEngagedSlot() const;
    // A locked place is enough, because UnlockSlot can buy it for the plan.
    bool IsStartEnabled() const { return HasFreeSlot() || GetLockedSlot(); }
    QueueFactorySlotModel* GetLockedSlot() const;
    QueueFactorySlotModel* GetSlot(int index) const;
    QueueFactorySlotModel* GetLastEngagedSlot() const;
    int GetFullSlotIndex() const;
    int GetFreeSlotCount() const;
    int GetUnlockedSlotCount() const;
    Slots GetSlots() const;  // those to show: whole rows, up to the first with one to buy

    bool HasResourceInResult(int resourceId) const;
    std::vector<int> FilledWithResourceIds() const;
    std::vector<std::optional<AtlasParams>> GetDynamicLayerParams() const;
    std::string GetLockedSlotImageUrl() const;

    bool EnqueueEnabled(QueueFactoryPlanModel* plan, const PlanModelBase::Workers& workers,
                        bool withNotify = true) const;
    void UnlockSlot(QueueFactoryPlanModel* plan);  // which then starts there

    // Has to keep the order of the server's list, as Update matches the two by index.
    Slots slotModels;
    int activeSlotIndex = -1;  // none is at work
    QueueFactoryObjectModel* const objectModel;
    IUserData* const userData;

private:
    Slots Engaged() const;  // from the first one on
};

// Buys a place for a plan that finds none.
class ConfirmUnlockSlotModel : public Object, public IConfirmPurchase {
public:
    ConfirmUnlockSlotModel(SlotsQueueController* controller, QueueFactorySlotModel* slot, QueueFactoryPlanModel* plan)
        : controller(controller), slotModel(slot), plan(plan) {}
    std::string descriptionText() const override;
    std::string confirmButtonDescription() const override { return slotModel->confirmButtonDescription(); }
    std::vector<std::string> iconUrls() const override { return slotModel->iconUrls(); }
    int confirmAmount() const override { return slotModel->confirmAmount(); }
    std::vector<Ref<CostModel>> confirmCosts() const override { return slotModel->confirmCosts(); }
    bool confirmationRequired() const override { return true; }
    void ConfirmAction() override;

private:
    // The slot knows its controller only by a plain pointer, so this Ref keeps it in place until
    // the confirmation is over.
    const Ref<SlotsQueueController> controller;
    const Ref<QueueFactorySlotModel> slotModel;
    const Ref<QueueFactoryPlanModel> plan;
};
