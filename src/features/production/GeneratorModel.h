/*
 * Types for objects whose work is run by a GeneratorBehavior. FertilizableObjectModel leaves open
 * where that behavior comes from and builds its hints and bubbles on production(). GeneratorModel
 * supplies its own and passes most questions straight on to it, so a rule about cycles, costs or
 * fullness is usually changed in the behavior and not here.
 */
#pragma once
#include "features/production/GeneratorBehavior.h"
#include "world/ObjectModel.h"
#include "world/input/CursorModes.h"

// How far a production is.
class IGenerator {
public:
    virtual int timeLeft() const = 0;
    virtual bool canComplete() const = 0;
};

class FertilizableObjectModel : public ObjectModel, public IFertilizableObject {
public:
    using ObjectModel::ObjectModel;
    Ref<IEntityAction> GetFertilizeAction(int) override { return {}; }
    // Refuses every fertilizer by default, in step with GetFertilizeAction, which returns an empty
    // action. A subclass that takes fertilizer overrides both.
    virtual bool CanUseFertilize(int /*resourceId*/) const { return false; }
    Ref<IEntityAction> GetBusyHintAction() override;
    void ShowHint();

protected:
    virtual GeneratorBehavior* production() const = 0;  // none while nothing is produced
    bool HasActiveRecharge() const;
    bool NeedToShowConstructedBubble() const override;
    ObjectBubble* CreateConstructedBubbleInstance() override;
    void UpdateConstructedBubbleState() override;
    void UpdateConstructedBubbleParams() override;
};

class GeneratorModel : public FertilizableObjectModel, public IGenerator, public IRecyclingObject {
public:
    using FertilizableObjectModel::FertilizableObjectModel;
    ~GeneratorModel() override;

    int timeLeft() const override { return generatorBehavior->timeLeft(); }
    // False only for a full generator in its last cycle. Full with cyclesLeft 3 gives true, full
    // with cyclesLeft 1 gives false, and one that is not full gives true whatever the count.
    bool canComplete() const override { return !isFull() || generatorBehavior->cyclesLeft != 1; }
    bool isBusy() const override { return generatorBehavior->isBusy(); }
    // A running cycle does not hold up an upgrade, even though isBusy() may be true at the same
    // time.
    bool isBusyForUpgrade() const override { return false; }
    bool isFull() const override { return generatorBehavior->isFull(); }
    bool canUse() const override { return isFull(); }
    bool CanUpgrade() const override { return isOnActiveLocation(); }
    bool isReadyToStartCycle() const override { return generatorBehavior->isReadyToStartCycle(); }
    Ref<IEntityAction> GetRecycleAction() override { return generatorBehavior->GetRecycleAction(); }
    Ref<IEntityAction> GetMainAction() override { return generatorBehavior->GetMainAction(); }
    Ref<IEntityAction> GetLongPressAction() override;
    Ref<IEntityAction> GetFertilizeAction(int fertilizerResourceId) override { return generatorBehavior->GetFertilizeAction(fertilizerResourceId); }
    bool CanUseFertilize(int resourceId) const override { return generatorBehavior->staticModel->CanUseFertilizer(resourceId); }

    // Created in AfterNew and used without a null check by the methods above, so none of them may
    // be called before that.
    Ref<GeneratorBehavior> generatorBehavior;

protected:
    GeneratorBehavior* production() const override { return generatorBehavior; }
    bool NeedToShowConstructedBubble() const override;
    bool NeedToShowBuildupOrUpgradeBubble() const override;
    void AfterNew() override;
    void ClearBehaviors() override;
    GraphicStateData* GetConstructedState() override { return generatorBehavior->GetConstructedState(); }
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    Ref<WorkerGoal> GetSpecifiedWorkerGoal() override;

private:
    void OnHalfCycleTimeReached();
    void OnFertilize();
};
