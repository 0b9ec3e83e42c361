/*
 * Declares the controllers that hold an object's plans, one subclass for each kind of producer.
 * The base owns the list, the active id and the relayed signals; subclasses choose the model type
 * and how state is pushed into it. InitPlans must come first, then UpdatePlans whenever the
 * running plan or the right to start changes.
 */
#pragma once
#include "features/production/PlanModels.h"

// The plans of one object, in the order in which the player sees them.
class PlanControllerBase : public Object {
public:
    using Plans = std::vector<Ref<PlanModelBase>>;
    PlanControllerBase(ObjectTimerBehavior* timerBehavior, IUserData* userData);
    ~PlanControllerBase() override;

    void InitPlans(const std::vector<Ref<PlanData>>& value);
    Plans GetPlans() const;  // what can be made now, then the next things that a level opens
    void UpdatePlans(int planId, bool startEnabled);
    PlanModelBase* activePlan() const { return _activePlan; }
    // Null if no plan has this id, and searches hidden plans as well.
    PlanModelBase* GetPlanByPlanId(int planId) const;
    Plans GetPlansByResults(const std::vector<GameResource*>& resources) const;
    std::vector<int> GetProductionResourceIds() const;
    // Looks through all the models, locked and hidden ones included.
    bool HasIngredient(int resourceId) const;
    virtual void Clear();

    Signal<PlanModelBase*> startPlanSignal, skipPlanSignal;
    // Copied into the models by UpdatePlans, so a new value shows only after the next call.
    std::string actionAlias;
    Plans planModels;

protected:
    // Called from InitPlans and not from the constructor, where the override of a subclass
    // couldn't be reached yet.
    virtual Ref<PlanModelBase> CreatePlanModel(PlanData* plan) const = 0;
    virtual void UpdatePlanModel(PlanModelBase* plan, bool startEnabled);

    // 0 while nothing runs.
    int activePlanId = 0;
    const Ref<ObjectTimerBehavior> timerBehavior;
    IUserData* const userData;

private:
    void OnStartPlan(PlanModelBase* plan) { startPlanSignal.Invoke(plan); }
    void OnSkipPlan(PlanModelBase* plan) { skipPlanSignal.Invoke(plan); }
    Ref<PlanModelBase> _activePlan;
};

class FarmPlanController : public PlanControllerBase {
public:
    using PlanControllerBase::PlanControllerBase;

protected:
    Ref<PlanModelBase> CreatePlanModel(PlanData* plan) const override;
};

class FactoryPlanController : public PlanControllerBase {
public:
    using PlanControllerBase::PlanControllerBase;
    // Only stores the number; the plans receive it, together with planRatio, at the next
    // UpdatePlans.
    void SetWorkerCount(int value) { _workerCount = value; }
    void UpdatePlansReward(int workerCount);  // as it would be with so many
    void Clear() override;

    float planRatio = 0;
    // Handed to the plans by UpdatePlansReward, not by UpdatePlans, and emptied by Clear.
    PlanModelBase::Workers selectedWorkers;

protected:
    Ref<PlanModelBase> CreatePlanModel(PlanData* plan) const override;
    void UpdatePlanModel(PlanModelBase* plan, bool startEnabled) override;

private:
    int _workerCount = 0;
};

class QueueFactoryPlanController : public PlanControllerBase {
public:
    using PlanControllerBase::PlanControllerBase;
    void SetSelectedWorkers(const PlanModelBase::Workers& workers, bool startEnabled);

protected:
    Ref<PlanModelBase> CreatePlanModel(PlanData* plan) const override;
    void UpdatePlanModel(PlanModelBase* plan, bool startEnabled) override;
};
