/*
 * Defines the actions a player can run on producing objects: opening a window, starting or
 * skipping a plan, and working the slots of a queue factory. An action is built with its target
 * object, the user data and its own details, then does its specific work in AfterExecute. The
 * window actions differ: they also keep their details in windowParameters, which setters fill
 * after construction. The skip actions share one base that takes price, timer and completion
 * signal from the plan. Plans and slot models are held by Ref, so they outlive the pointer that
 * the caller passed in.
 */
#pragma once
#include "features/production/ProductionWindowModels.h"
#include "world/actions/ObjectOperations.h"
#include "world/actions/WindowActions.h"

// Points characters out in the window that it opens.
class ICharacterSettable {
public:
    virtual void SetLibCharacterIds(const std::vector<int>& ids) = 0;  // kinds
    virtual void SetCharacterIds(const std::vector<int>& ids) = 0;     // single ones
};

// SetTargetPlan casts windowParameters without a check, so CreateWindowParameters must return a
// WindowModelWithPlans here and in each subclass, and the parameters must exist before the setter
// is called.
class FarmShowWindowAction : public ShowUpgradableObjectWindowAction {
public:
    using ShowUpgradableObjectWindowAction::ShowUpgradableObjectWindowAction;
    // shown first
    void SetTargetPlan(PlanModelBase* plan) { static_cast<WindowModelWithPlans&>(*windowParameters).targetPlan = plan; }

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;
    void AfterExecute() override;
};

// Its window model has to satisfy two unchecked casts: to CharacterWindowModel for the setters
// below, and to WindowModelWithPlans for the inherited SetTargetPlan.
class FactoryShowWindowAction : public FarmShowWindowAction, public ICharacterSettable {
public:
    using FarmShowWindowAction::FarmShowWindowAction;
    // Replaces the whole list; ids from an earlier call are not kept.
    void SetLibCharacterIds(const std::vector<int>& ids) override {
        static_cast<CharacterWindowModel&>(*windowParameters).charactersLibIds = ids;
    }
    void SetCharacterIds(const std::vector<int>& ids) override {
        static_cast<CharacterWindowModel&>(*windowParameters).charactersIds = ids;
    }

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;
};

// Adds a third cast, to QueueFactoryWindowModel. The inherited setters still work on the same
// object, so that model must also fit the two casts of the base classes.
class QueueFactoryShowWindowAction : public FactoryShowWindowAction {
public:
    QueueFactoryShowWindowAction(QueueFactoryObjectModel* target, IUserData* userData, std::string windowType)
        : FactoryShowWindowAction(target, userData), windowType(std::move(windowType)) {}
    void ShowBuySlotHelper(bool value) {
        static_cast<QueueFactoryWindowModel&>(*windowParameters).showBuySlotHelper = value;
    }

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;
    // Initialised after the base constructors have run, so nothing done in them can read it.
    const std::string windowType;
};

// Also acts as a purchase: the plan's ingredients are the price. The plan is dereferenced without
// a check in costs and isOver, so it must not be null.
class FarmStartPlanAction : public AbstractObjectAction, public IPurchaseResource {
public:
    FarmStartPlanAction(ObjectModel* target, IUserData* userData, PlanModelBase* plan)
        : AbstractObjectAction(target, userData), plan(plan) {
        soundType = "start";
    }
    // Asks the plan at each call instead of keeping a list, so the price follows the plan if its
    // ingredients change.
    std::vector<Ref<CostModel>> costs() const override { return plan->ingredients(); }
    std::string purchaseDescription() const override;
    std::string iconUrl() const override;
    int spinnerMaxCount() const override { return 25; }
    // Two ends are possible: the action's own, or that of the plan while the action is still
    // waiting to run. The plan is asked only if the base says no.
    bool isOver() const override { return AbstractObjectAction::isOver() || plan->isOver(); }

protected:
    void AfterExecute() override;

private:
    const Ref<PlanModelBase> plan;
};

// Unlike the farm's start it is no IPurchaseResource; it carries workers instead.
class FactoryStartPlanAction : public AbstractObjectAction {
public:
    FactoryStartPlanAction(ObjectModel* target, IUserData* userData, std::vector<int> workerIds, PlanModelBase* plan)
        : AbstractObjectAction(target, userData), workerIds(std::move(workerIds)), plan(plan) {
        soundType = "start";
    }

protected:
    void AfterExecute() override;

private:
    // The action's own copy, fixed at construction: a later change to the player's selection
    // doesn't alter who is sent by an action already created.
    const std::vector<int> workerIds;
    const Ref<PlanModelBase> plan;
};

class FarmSkipPlanAction : public AbstractObjectSkipAction {
public:
    FarmSkipPlanAction(ObjectModel* target, IUserData* userData, PlanModelBase* plan)
        : AbstractObjectSkipAction(target, userData), plan(plan) {}
    // Read from the plan at the time of the call, so the amount can differ between two calls if
    // the plan's skip price has changed meanwhile.
    int confirmAmount() const override { return plan->GetSkipPrice(); }
    // Points into the plan itself. The address stays good as long as the plan lives, which the Ref
    // below ensures for the life of this action.
    Signal<>* skipCompleteSignal() const override { return &plan->closeWindowSignal; }
    std::vector<std::string> iconUrls() const override;
    std::string descriptionText() const override;

protected:
    // The wait being cut short is the plan's timer, not one that belongs to the target object.
    BaseTimer* wait() const override { return plan->GetTimer(); }
    void AfterExecute() override;
    const Ref<PlanModelBase> plan;
};

// Only the text and the work after execution differ; price, timer and signal stay those of the
// plan.
class FactorySkipPlanAction : public FarmSkipPlanAction {
public:
    using FarmSkipPlanAction::FarmSkipPlanAction;
    std::string descriptionText() const override;

protected:
    void AfterExecute() override;
};

// The slots of a queue factory

class QueueFactoryStartAction : public AbstractObjectAction {
public:
    QueueFactoryStartAction(QueueFactoryObjectModel* target, IUserData* userData, std::vector<int> workerIds,
                            QueueFactoryPlanModel* plan)
        : AbstractObjectAction(target, userData), workerIds(std::move(workerIds)), plan(plan) {
        soundType = "start";
    }

protected:
    void AfterExecute() override;

private:
    const std::vector<int> workerIds;
    const Ref<QueueFactoryPlanModel> plan;
};

class QueueFactoryEnqueueAction : public AbstractObjectAction {
public:
    // Takes no workers, unlike QueueFactoryStartAction, and sets no sound of its own.
    QueueFactoryEnqueueAction(QueueFactoryObjectModel* target, IUserData* userData, QueueFactoryPlanModel* plan)
        : AbstractObjectAction(target, userData), plan(plan) {}

protected:
    void AfterExecute() override;

private:
    const Ref<QueueFactoryPlanModel> plan;
};

class QueueFactoryCancelAction : public AbstractObjectAction {
public:
    QueueFactoryCancelAction(QueueFactoryObjectModel* target, IUserData* userData, int slot)
        : AbstractObjectAction(target, userData), slot(slot) {}

protected:
    void AfterExecute() override;

private:
    // The slot is kept as a number, not as a model, so it names a place in the queue and not the
    // plan that stood there when the action was created.
    const int slot;
};

class QueueFactoryBuySlotAction : public AbstractObjectAction {
public:
    QueueFactoryBuySlotAction(QueueFactoryObjectModel* target, IUserData* userData, QueueFactorySlotModel* slotModel)
        : AbstractObjectAction(target, userData), slotModel(slotModel) {}

protected:
    void AfterExecute() override;

private:
    const Ref<QueueFactorySlotModel> slotModel;
};

// Inherits a constructor that accepts any ObjectModel and PlanModelBase; the compiler won't insist
// on a queue factory here as it does for the other slot actions.
class QueueFactorySkipAction : public FarmSkipPlanAction {
public:
    using FarmSkipPlanAction::FarmSkipPlanAction;
    std::string descriptionText() const override;

protected:
    void AfterExecute() override;
};

class QueueFactoryTakeResultAction : public AbstractObjectAction {
public:
    QueueFactoryTakeResultAction(QueueFactoryObjectModel* target, IUserData* userData, int slotIndex)
        : AbstractObjectAction(target, userData), slotIndex(slotIndex) {}
    bool CanCollectUseRewards() const override;
    std::string cursorIconTextureName() const override { return "collect"; }
    std::string mouseDragGroup() const override { return "object-use"; }

protected:
    void AfterExecute() override;

private:
    const int slotIndex;
};
