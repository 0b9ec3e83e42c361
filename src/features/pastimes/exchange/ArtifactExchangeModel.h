/*
 * Declares the exchanging object and the model of its window. The object is idle, busy or full,
 * and no field stores which: it follows from the timer, the slot, the resource and the amount.
 * Moving, upgrading, the bubble and the main action depend on that state.
 */
#pragma once
#include "data/objects/ArtifactExchanges.h"
#include "features/economy/costs/SpendUnits.h"
#include "features/pastimes/exchange/ExchangeController.h"
#include "world/objects/FakeWorkTargetModel.h"
#include "world/objects/IProduction.h"
#include "world/windows/ObjectWindowModels.h"

class ArtifactExchangeWindowModel;

// Takes goods, and after a while holds the thing that was asked for until the player collects it.
class ArtifactExchangeModel : public FakeWorkTargetModel, public IProduction, public IResourceSpendObject {
public:
    using FakeWorkTargetModel::FakeWorkTargetModel;

    const ArtifactExchangeAttributes& attributes() const;
    // May be null; GetMainAction checks this before it offers the window.
    ArtifactExchangeLayoutConfig* layout() const { return attributes().layout; }
    std::optional<int> slotId() const { return _slotId; }  // of the target that is exchanged, or waits
    bool hasTargetResource() const { return _slotId && resource; }
    // Busy and full exclude each other, as one needs a running timer and the other a stopped one.
    bool isBusy() const override { return _timerBehavior->running() && hasTargetResource(); }
    // With a slot and a resource set, 30 seconds left mean busy; a stopped timer and an amount of
    // 1 mean full; a stopped timer and an amount of 0 mean neither.
    bool isFull() const override { return !_timerBehavior->running() && hasTargetResource() && resourceAmount > 0; }
    bool CanUpgrade() const override { return FakeWorkTargetModel::CanUpgrade() && !isBusy(); }
    BaseTimer* GetTimer() const { return _timerBehavior->GetTimer(); }
    int GetSkipPrice() const { return _timerBehavior->GetSkipPrice(); }
    TargetResourceModel* GetActiveTargetResource() const;

    Ref<ArtifactExchangeWindowModel> CreateWindowModel();
    Ref<IEntityAction> GetMainAction() override;
    // The window calls this when it leaves the stage, so goods that were put in but not exchanged
    // don't stay in the slots.
    void ReleaseSlots() { exchangeController->ClearSlots(); }

    std::vector<int> GetProductionResourceIds() const override;
    std::vector<int> FilledWithResourceIds() const override;
    Ref<IAction> GetProductionAction(const std::vector<GameResource*>& resources) override;
    std::vector<Ref<SpendUnit>> GetSpendUnits(int resourceId, int spendAmount) override;

    Ref<ExchangeController> exchangeController;
    // What is being made or waits to be collected; null without an active target.
    Ref<GameResource> resource;
    int resourceAmount = 0;

protected:
    void AfterNew() override;
    void ClearBehaviors() override;
    void ClearSpecifiedSignals() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    GraphicStateData* GetConstructedState() override;
    // An object at work, holding a product or engaged has to stay where it is.
    bool internalMovable() const override { return !isBusy() && !isFull() && !engaged(); }
    bool internalRemovable() const override;
    ObjectHintBase* CreateHint() override { return nullptr; }
    void UpdateHint() override {}
    bool NeedToShowConstructedBubble() const override {
        return FakeWorkTargetModel::NeedToShowConstructedBubble() && isFull();
    }
    ObjectBubble* CreateConstructedBubbleInstance() override;
    void UpdateConstructedBubbleState() override;
    void UpdateConstructedBubbleParams() override;

private:
    void CreateController();
    void Start(const std::vector<Cost>& costs);
    void Skip();
    void OnTimerTrigger();
    Ref<IEntityAction> GetUseAction();

    // Made in AfterNew and used unchecked by the getters above, so they can't be called earlier.
    Ref<TimerBehavior> _timerBehavior;
    std::optional<int> _slotId;
    const ArtifactExchangeAttributes* controllerAttributes = nullptr;  // those that the controller was made of
};

class ArtifactExchangeWindowModel : public UpgradableObjectWindowModel {
public:
    using UpgradableObjectWindowModel::UpgradableObjectWindowModel;
    // Good for one showing: the idle view takes it and leaves null behind.
    Ref<GameResource> targetResource;  // is shown first
};
