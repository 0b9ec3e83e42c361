#pragma once
#include "data/objects/ActionPoints.h"
#include "engine/core/Signal.h"
#include "features/economy/costs/Purchases.h"
#include "foundation/Point.h"
#include "world/Forward.h"

class ConditionCharacterFakeWorkModel;
class IAction;

// Where a character stands for a goal: a cell beside the target's corner.
struct GoalActionPoint {
    Vec2 anchor;
    Ref<ActionPointData> actionPoint;

    Vec2 position() const {
        return anchor + Vec2{static_cast<float>(actionPoint->x), static_cast<float>(actionPoint->y)};
    }
    // So it faces the target.
    float GetDirectionScaleAtPoint(Vec2 from) const {
        return (anchor.x - anchor.y >= from.x - from.y ? 1.f : -1.f) * (actionPoint->flip ? -1.f : 1.f);
    }
};

// What a character walks to and does there.
class WorkerGoal : public Object {
public:
    virtual bool canBeProcessed() const { return true; }
    virtual std::string GetAnimationStateAlias() = 0;                          // a state of its skin: "build"
    virtual std::optional<GoalActionPoint> GetGoalActionPoint(Vec2 from) = 0;  // none: there is no room
    virtual void AnimateTarget() {}
    virtual bool HideWorkerRequired() const { return false; }  // it works inside
    virtual void OnTargetReached() {}
    virtual ObjectModel* GetTarget() const { return nullptr; }
    virtual bool isTargetAvailable() const { return true; }
    virtual void Clear() { removeSignal.RemoveAll(); }

    Signal<WorkerGoal*> removeSignal;  // its target leaves the location
    int ignoreLockedAreaId = 0;
};

// Work at an object.
class WorkerGoalBase : public WorkerGoal {
public:
    explicit WorkerGoalBase(ObjectModel* target);
    ~WorkerGoalBase() override;
    std::string GetAnimationStateAlias() override;  // that of its place, or else the object's
    std::optional<GoalActionPoint> GetGoalActionPoint(Vec2 from) override;
    void AnimateTarget() override;
    void OnTargetReached() override;
    ObjectModel* GetTarget() const override { return target; }
    bool isTargetAvailable() const override;

protected:
    virtual std::string GetObjectAnimationStateAlias() const { return ""; }

    const Ref<ObjectModel> target;
    Ref<ActionPointData> actionPoint;

private:
    void OnTargetRemove() { removeSignal.Invoke(this); }
};

class BuildWorkerGoal : public WorkerGoalBase {
public:
    using WorkerGoalBase::WorkerGoalBase;

protected:
    std::string GetObjectAnimationStateAlias() const override { return "build"; }
};

class FactoryWorkerGoal : public WorkerGoalBase {
public:
    FactoryWorkerGoal(ObjectModel* target, std::string alias, bool hideWorker)
        : WorkerGoalBase(target), alias(alias.empty() ? "collect" : std::move(alias)), hideWorker(hideWorker) {}
    bool HideWorkerRequired() const override { return hideWorker; }

protected:
    std::string GetObjectAnimationStateAlias() const override { return alias; }

private:
    const std::string alias;
    const bool hideWorker;
};

// Work for a quest.
class FakeWorkGoal : public WorkerGoalBase {
public:
    FakeWorkGoal(ObjectModel* target, ConditionCharacterFakeWorkModel* condition);
    ~FakeWorkGoal() override;
    std::optional<GoalActionPoint> GetGoalActionPoint(Vec2 from) override;
    bool HideWorkerRequired() const override;

protected:
    std::string GetObjectAnimationStateAlias() const override;

private:
    const Weak<ConditionCharacterFakeWorkModel> condition;
};

// Opening an area.
class AreaWorkerGoal : public WorkerGoal {
public:
    explicit AreaWorkerGoal(UserAreaModel* target);
    ~AreaWorkerGoal() override;
    std::string GetAnimationStateAlias() override;
    std::optional<GoalActionPoint> GetGoalActionPoint(Vec2 from) override;

private:
    Ref<UserAreaModel> target;
    std::optional<GoalActionPoint> goalActionPoint;
};

// A look at something on the way.
class VirtualGoal : public WorkerGoalBase {
public:
    using WorkerGoalBase::WorkerGoalBase;
    void ClearEngagedPoint();

protected:
    std::string GetObjectAnimationStateAlias() const override { return "collect"; }
};

// An operation that the avatar carries out at an object. Each one in its queue holds a place in the object's.
class AvatarGoal : public WorkerGoalBase, public IPurchaseResource {
public:
    AvatarGoal(ObjectModel* target, IAction* action);
    ~AvatarGoal() override;
    std::string GetAnimationStateAlias() override { return GetObjectAnimationStateAlias(); }
    virtual bool CheckCollectRewards() { return true; }  // there is room for what it brings
    virtual bool CheckGoalCosts();
    virtual void ExecuteTargetAction();
    virtual bool canEnqueueTarget() const;
    virtual void EnqueueTarget();
    virtual void DequeueTarget();
    virtual void ClearTargetQueue();
    void OnGoalRemove();
    // The action holds its goal; only a queued goal holds the action, too.
    void KeepAction(bool queued) { keptAction = queued ? Ref<IAction>(action) : nullptr; }

    // What is offered to buy when a use can't be paid
    std::vector<Ref<CostModel>> costs() const override { return {}; }
    std::string purchaseDescription() const override;
    std::string iconUrl() const override;
    int spinnerMaxCount() const override { return 0; }

protected:
    std::string GetObjectAnimationStateAlias() const override { return "collect"; }

    const Weak<IAction> action;

private:
    Ref<IAction> keptAction;
};
