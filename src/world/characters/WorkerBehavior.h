#pragma once
#include <deque>
#include "engine/Signal.h"
#include "foundation/Point.h"

class AvatarGoal;
class MoveBehavior;
class VirtualGoal;
class WorkerGoal;
struct RawCharacterLocationData;

struct WorkTargetType { static constexpr auto TYPE_WORK_TARGET_OBJECT = "target_object", TYPE_WORK_TARGET_AREA = "target_area"; };

// Leads one character to its goals and tells it what to do there.
class WorkerBehaviorBase : public Object {
public:
    explicit WorkerBehaviorBase(MoveBehavior* moveBehavior);
    ~WorkerBehaviorBase() override;

    void SetInitGoal(WorkerGoal* goal);  // it stands there already, once it can be seen
    void Init();
    void AddGoal(WorkerGoal* goal);
    void AddVirtualGoal(VirtualGoal* goal);  // unless it has a goal
    void ClearVirtualGoal();
    virtual void StopWork();
    virtual void RunGoal();  // it has arrived somewhere
    bool hasGoal() const { return activeGoal || virtualGoal; }
    bool hasHideCharacterGoal() const;
    void Clear();

    Signal<bool, const std::string&> workStateChange;  // whether it is hidden, and the state that it shows
    Signal<bool> workCompleteSignal;                   // true: real work, not a visit
    int animationDelay = 800;                          // in milliseconds

protected:
    virtual void ProcessGoal(WorkerGoal* goal);
    virtual void ProcessUnavailableGoal() { ClearGoals(); }
    virtual void OnAnimationTimeComplete();
    void MoveToGoal(WorkerGoal* goal);
    void AnimateGoal(WorkerGoal* goal);
    void ClearGoals();
    void StopAnimationTimer();

    const Ref<MoveBehavior> moveBehavior;
    Ref<WorkerGoal> initGoal, activeGoal;
    Ref<VirtualGoal> virtualGoal;

private:
    void TimerTickHandler();
    uint32_t animationTimer = 0;
};

// The player's figure works off a queue of goals, first in, first out.
class AvatarWorkBehavior : public WorkerBehaviorBase {
public:
    using WorkerBehaviorBase::WorkerBehaviorBase;
    void StopWork() override;
    void RunGoal() override;
    bool isIdle() const { return queue.empty() && !isProcessingGoal; }

    Signal<bool> avatarGoalQueueChangeSignal;  // whether it has something to do

protected:
    void ProcessGoal(WorkerGoal* goal) override;
    void ProcessUnavailableGoal() override;
    void OnAnimationTimeComplete() override;

private:
    AvatarGoal* active() const;
    void ProcessNextGoal();
    void OnGoalTargetRemoved(WorkerGoal* goal);

    std::deque<Ref<AvatarGoal>> queue;
    bool isProcessingGoal = false;
};
