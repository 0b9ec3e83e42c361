/*
 * Declares a farm that works through a queue, with its state split between slotQueue and the timer
 * inherited from the farm. Whether it is busy or full is asked of the slots, while a running timer
 * tells a product that waits beside ongoing work from a factory at rest. Windows act through the
 * public methods and listen to the signals, and the overrides fit the queue into the farm's life
 * cycle. The slot getters need slotQueue to be set, unlike isBusy(), isFull() and
 * FilledWithResourceIds(), which also answer without it.
 */
#pragma once
#include "features/economy/modifiers/IModifiersHandler.h"
#include "features/production/FarmModel.h"
#include "features/production/queues/SlotsQueueController.h"

class PerkGameResource;
class SeasonModel;

// Works off a row of slots: finished products wait in the first ones, then comes the plan at work, then those in line.
class QueueFactoryObjectModel : public FarmModel, public IModifiableEntity {
public:
    using Workers = PlanModelBase::Workers;
    using FarmModel::FarmModel;
    ~QueueFactoryObjectModel() override;

    bool isBusy() const override { return slotQueue && slotQueue->isBusy(); }
    bool isFull() const override { return slotQueue && slotQueue->isFull(); }
    // Turns false when the timer stops, even if products remain in the slots. That is why callers
    // that look for something to take ask isFull() as well.
    bool hasResult() const { return timerRuns() && slotQueue->HasResult(); }  // while another one is at work
    // hasResult() needs no mention, since it implies a running timer.
    bool isFree() const override { return !timerRuns() && !isProcessing() && !isFull(); }
    Ref<IEntityAction> GetMainAction() override;
    void OnBubbleClick() override;

    int libraryId() const override { return FarmModel::libraryId(); }
    bool IsModifiedBy(const ModifierModel& modifier) const override;
    void OnModifierChange(const std::string&) override {}  // the server applies what they do

    // What the player does with the slots
    void EnqueuePlan(QueueFactoryPlanModel* plan);
    // Takes the index of a slot, not a plan, so the same recipe in two slots can be told apart.
    void CancelPlan(int slotIndex);
    void BuySlot(QueueFactorySlotModel* slot);
    Ref<IEntityAction> GetTakeResultAction(int slotIndex);  // none while a command is under way
    void UpdatePlansByWorkers(const Workers& workers);
    // With 2 workers required, the empty selection turns starting off; with 0 required, the slots
    // alone decide.
    void ResetPlans() { UpdatePlansByWorkers({}); }

    std::vector<Ref<QueueFactorySlotModel>> GetSlots() const { return slotQueue->GetSlots(); }
    QueueFactorySlotModel* GetSlot(int index) const { return slotQueue->GetSlot(index); }
    int GetFreeSlotCount() const { return slotQueue->GetFreeSlotCount(); }
    int GetUnlockedSlotCount() const { return slotQueue->GetUnlockedSlotCount(); }
    // True as soon as one locked slot is found. StartPlan relies on this when the open slots are
    // taken.
    bool HasLockedSlot() const { return slotQueue->GetLockedSlot(); }
    QueueFactorySlotModel* GetLastEngagedSlot() const { return slotQueue->GetLastEngagedSlot(); }
    std::vector<int> FilledWithResourceIds() const override {
        return slotQueue ? slotQueue->FilledWithResourceIds() : std::vector<int>();
    }
    Ref<IAction> GetProductionAction(const std::vector<GameResource*>& resources) override;

    const QueueFactoryAttributes& queueAttributes() const {
        // Holds only if this object was set up with queue factory attributes; the cast is not
        // checked.
        return static_cast<const QueueFactoryAttributes&>(attributes());
    }
    int requiredCharacterCount() const { return queueAttributes().characterCount; }
    bool isRequireWorkers() const { return queueAttributes().isRequireWorkers(); }
    std::vector<int> getSelectedWorkerIds() const;
    std::vector<Ref<PerkGameResource>> GetSeasonPerksForObject() const;  // of a pass that the player might buy
    SeasonModel* GetActiveSeason() const;                                // the first that has such a perk

    Signal<> SlotClickSignal;                                // a free slot was tapped
    // Sent by the trigger that the queue's own timer creates.
    Signal<const std::string&> CommandHandleCompleteSignal;  // by its name on the wire
    // StartPlan sends this in place of starting when too few workers are selected.
    Signal<PlanModelBase*> OnStartPlanWithoutWorkersSignal;
    // Change it through UpdatePlansByWorkers, which hands the same list to the plans; a direct
    // change would leave them with the old one.
    Workers selectedWorkers;
    // Created in InitSpecifiedComponents, so base class code that runs earlier finds it empty.
    Ref<SlotsQueueController> slotQueue;  // none in a preview

protected:
    void InitRenderer() override;
    void ClearBehaviors() override;
    void ClearSpecifiedSignals() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    GraphicStateData* GetConstructedState() override;
    // Without a timerBehavior the answer is no, whereas internalRemovable() treats a missing one
    // as a timer at rest.
    bool internalMovable() const override { return timerBehavior && !timerRuns() && !isFull(); }
    bool internalRemovable() const override;
    bool internalFlippable() const override { return FarmModel::internalFlippable() || !isOnActiveLocation(); }
    bool isEnableToShowNotification() const override { return isFull() || hasResult(); }
    void AfterUpgrade() override;
    bool NeedToShowConstructedBubble() const override {
        return FarmModel::NeedToShowConstructedBubble() && (isFull() || hasResult());
    }
    bool NeedToShowBuildupOrUpgradeBubble() const override {  // what is ready goes first
        // Excludes the case above, so the two bubbles can't be called for at the same time.
        return !isFull() && !hasResult() && FarmModel::NeedToShowBuildupOrUpgradeBubble();
    }
    void UpdateConstructedBubbleState() override;
    ObjectBubble* CreateConstructedBubbleInstance() override;
    void UpdateConstructedBubbleParams() override;
    Ref<WorkerGoal> GetSpecifiedWorkerGoal() override;

    Ref<ObjectTimerBehavior> CreateObjectTimerBehavior() override;
    Ref<PlanControllerBase> CreatePlanController() override;
    void InitSpecifiedComponents() override;
    void UpdateResultLayers() override;
    Ref<IEntityAction> GetShowWindowAction() override;
    void StartPlan(PlanModelBase* plan) override;
    void SkipPlan(PlanModelBase* plan) override;
    bool CanBegin(PlanModelBase* plan) const override;
    Ref<IEntityAction> GetConstructedShowPlanAction(const GetPlan& getPlan,
                                                    Ref<IAction>& closeAllWindowAction) override;

private:
    bool timerRuns() const { return timerBehavior && timerBehavior->running(); }
    bool isStartEnabled() const;
    void UpdateWorkPlaceLayers();
    QueueFactoryPlanController* queuePlans() const {
        // Relies on CreatePlanController, which makes this kind of controller, and must not be
        // used before that.
        return static_cast<QueueFactoryPlanController*>(planController.get());
    }

    // Good for one tap: OnBubbleClick sets it, and the next GetMainAction reads and clears it.
    bool _isClickedOnBubble = false;
};
