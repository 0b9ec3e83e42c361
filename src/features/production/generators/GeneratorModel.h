/*
 * Ties an object on the map to a production cycle that can be recharged, fertilized and recycled.
 * The fertilizable base reaches the running production only through production(), and the
 * generator answers that with its generatorBehavior, to which it also passes questions about time,
 * fullness and readiness. CreateBehavior is the step where a subclass swaps in its own behaviour.
 * generatorBehavior has to be set before the inline getters run, since they follow it without a
 * test.
 */
#pragma once
#include "features/production/generators/GeneratorBehavior.h"
#include "world/entities/ObjectModel.h"
#include "world/input/ProductionCursorModes.h"
#include "world/objects/IProduction.h"

// How far a production is.
class IGenerator {
public:
    virtual int timeLeft() const = 0;
    virtual bool canComplete() const = 0;
};

class FertilizableObjectModel : public ObjectModel, public IFertilizableObject, public IProduction {
public:
    using ObjectModel::ObjectModel;
    Ref<IEntityAction> GetFertilizeAction(int) override { return {}; }
    // The two defaults go together: no permission here and an empty action above. A subclass that
    // allows a fertilizer has to override both, as GeneratorModel does.
    virtual bool CanUseFertilize(int /*resourceId*/) const { return false; }
    void RestoreFertilizerMenu();  // the player has come back with some
    std::vector<int> GetProductionResourceIds() const override;
    // Both questions get one answer, so an override of GetProductionResourceIds changes this one
    // as well.
    std::vector<int> FilledWithResourceIds() const override { return GetProductionResourceIds(); }
    Ref<IEntityAction> GetBusyHintAction() override;
    void ShowHint(bool rightPosition);

protected:
    virtual GeneratorBehavior* production() const = 0;  // none while nothing is produced
    void UpdateHint() override;

private:
    void ShowUpgradeWindow();
};

class GeneratorModel : public FertilizableObjectModel, public IGenerator, public IRecyclingObject {
public:
    using FertilizableObjectModel::FertilizableObjectModel;
    ~GeneratorModel() override;

    int timeLeft() const override { return generatorBehavior->timeLeft(); }
    // False in one case only, when the object is full and cyclesLeft is 1. Full with cyclesLeft 3
    // gives true, and so does cyclesLeft 1 while it is not yet full.
    bool canComplete() const override { return !isFull() || generatorBehavior->cyclesLeft != 1; }
    bool isBusy() const override { return generatorBehavior->isBusy(); }
    // A running cycle does not count here: this stays false even while isBusy() is true.
    bool isBusyForUpgrade() const override { return false; }
    bool isFull() const override { return generatorBehavior->isFull(); }
    bool canUse() const override { return isFull(); }
    bool CanUpgrade() const override { return isOnActiveLocation(); }
    bool isReadyToStartCycle() const override { return generatorBehavior->isReadyToStartCycle(); }
    Ref<IEntityAction> GetRecycleAction() override { return generatorBehavior->GetRecycleAction(); }
    Ref<IEntityAction> GetMainAction() override;
    void OnBubbleClick() override;
    Ref<IAction> GetProductionAction(const std::vector<GameResource*>& resources) override;
    std::vector<Ref<RandomSetChoice>> socialUseRandom() const override {
        return generatorBehavior->GetSocialUseRandom();
    }
    ActionPointData* GetGoalActionPoint(float startX, float startY, bool engagePointRequired) override;
    BaseTimer* GetTimer() const { return generatorBehavior->timerBehavior->GetTimer(); }
    const GeneratorAttributes& generatorAttributes() const { return generatorBehavior->attributes(); }
    std::string GetContextImageUrl() const;
    bool isEnoughResourcesToRecharge() const;
    void StartRecharge(const std::vector<int>& workerIds);
    void StartRecycle();
    Ref<IEntityAction> GetLongPressAction() override;
    Ref<IEntityAction> GetFertilizeAction(int fertilizerResourceId) override {
        return generatorBehavior->GetFertilizeAction(fertilizerResourceId);
    }
    // Permission comes from the static model, while the action itself comes from the behaviour.
    bool CanUseFertilize(int resourceId) const override {
        return generatorBehavior->staticModel->CanUseFertilizer(resourceId);
    }

    // The recharge window reads the costs and calls Skip() through this without a test, so it has
    // to stay set while that window is open.
    Ref<GeneratorBehavior> generatorBehavior;

protected:
    GeneratorBehavior* production() const override { return generatorBehavior; }
    bool NeedToShowConstructedBubble() const override;
    bool NeedToShowBuildupOrUpgradeBubble() const override;
    ObjectBubble* CreateConstructedBubbleInstance() override;
    void UpdateConstructedBubbleState() override;
    void UpdateConstructedBubbleParams() override;
    virtual Ref<GeneratorBehavior> CreateBehavior(CycleTimerBehavior* timer);
    void AfterNew() override;
    void ClearBehaviors() override;
    GraphicStateData* GetConstructedState() override { return generatorBehavior->GetConstructedState(); }
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    Ref<WorkerGoal> GetSpecifiedWorkerGoal() override;
    bool internalMovable() const override;

private:
    void OnHalfCycleTimeReached();
    void OnFertilize();
    bool HasActiveRecharge() const;

    Ref<ActionPointStrategy> rechargeActionPointStrategy;
    bool isClickedOnBubble = false;  // the next main action has it
};

// A crop that stands on the map by itself, without a plot.
class CropModel : public GeneratorModel {
public:
    using GeneratorModel::GeneratorModel;

protected:
    Ref<GeneratorBehavior> CreateBehavior(CycleTimerBehavior* timer) override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
};
