#pragma once
#include <deque>
#include "engine/core/Signal.h"
#include "foundation/Point.h"

class AvatarGoal;
class CharacterTimerBehavior;
class MoveBehavior;
class SceneObject;
class VirtualGoal;
class WorkerGoal;
struct RawCharacterLocationData;

struct WorkTargetType {
    static constexpr auto TYPE_WORK_TARGET_OBJECT = "target_object", TYPE_WORK_TARGET_AREA = "target_area";
};

// Leads one character to its goals and tells it what to do there.
class WorkerBehaviorBase : public Object {
public:
    explicit WorkerBehaviorBase(MoveBehavior* moveBehavior);
    ~WorkerBehaviorBase() override;

    // The server's word on it
    virtual void Update(const RawCharacterLocationData&) {}
    virtual bool isWorking() const { return false; }
    virtual int GetWorkObjectId() const { return 0; }             // of the object or the area
    virtual std::string GetWorkTargetType() const { return ""; }  // a WorkTargetType
    virtual bool isWorker() const { return true; }
    virtual bool CanStartWork(float /*workingTime*/) const { return true; }
    virtual bool IsWorkingInObject(int) const { return false; }
    virtual bool IsWorkingInArea(int) const { return false; }
    bool canWork() const { return !isWorking() && isWorker(); }

    void SetInitGoal(WorkerGoal* goal);  // it stands there already, once it can be seen
    void Init();
    void AddGoal(WorkerGoal* goal);
    void AddVirtualGoal(VirtualGoal* goal);  // unless it has a goal
    void ClearVirtualGoal();
    virtual void StopWork();
    virtual void RunGoal();  // it has arrived somewhere
    bool hasGoal() const { return activeGoal || virtualGoal; }
    bool hasHideCharacterGoal() const;  // it has arrived, and works inside
    void AnimateTarget();
    void Clear();

    Signal<bool, const std::string&> workStateChange;  // whether it is hidden, and the state that it shows
    Signal<bool> workCompleteSignal;                   // true: real work, not a visit
    Signal<int, const std::string&> workTargetAddedSignal;
    Signal<> workTargetAnimateSignal;
    Signal<SceneObject*> changeWorkplaceSignal;  // where its view belongs now; none: back on the map
    int animationDelay = 800;                    // in milliseconds

protected:
    virtual void ProcessGoal(WorkerGoal* goal);
    virtual void ProcessUnavailableGoal() { ClearGoals(); }
    virtual void OnAnimationTimeComplete();
    void MoveToGoal(WorkerGoal* goal);
    void AnimateGoal(WorkerGoal* goal);
    void ClearGoals();
    void StopAnimationTimer();
    void DispatchWorkComplete(bool isTrueWork);

    const Ref<MoveBehavior> moveBehavior;
    Ref<WorkerGoal> initGoal, activeGoal;
    Ref<VirtualGoal> virtualGoal;

private:
    void OnTargetReached(WorkerGoal* goal);
    void OnWorkplaceRendered();
    void StartAnimationTimer();
    void TimerTickHandler();
    uint32_t animationTimer = 0;
    bool isAtGoal = false;
};

// Works where the server sends it.
class WorkerBehavior : public WorkerBehaviorBase {
public:
    using WorkerBehaviorBase::WorkerBehaviorBase;
    void Update(const RawCharacterLocationData& record) override;
    bool isWorking() const override { return workTargetId > 0; }
    int GetWorkObjectId() const override { return workTargetId; }
    std::string GetWorkTargetType() const override { return workTargetType; }
    bool IsWorkingInObject(int id) const override {
        return isWorking() && id == workTargetId && workTargetType == WorkTargetType::TYPE_WORK_TARGET_OBJECT;
    }
    bool IsWorkingInArea(int id) const override {
        return isWorking() && id == workTargetId && workTargetType == WorkTargetType::TYPE_WORK_TARGET_AREA;
    }

private:
    int workTargetId = 0;
    std::string workTargetType;
};

// Only as long as it is hired.
class RecruitWorkerBehavior : public WorkerBehavior {
public:
    RecruitWorkerBehavior(MoveBehavior* moveBehavior, CharacterTimerBehavior* timerBehavior);
    ~RecruitWorkerBehavior() override;
    bool isWorker() const override;
    bool CanStartWork(float workingTime) const override;

private:
    const Ref<CharacterTimerBehavior> timerBehavior;
};

// The player's figure works off a queue of goals, first in, first out.
class AvatarWorkBehavior : public WorkerBehaviorBase {
public:
    using WorkerBehaviorBase::WorkerBehaviorBase;
    void StopWork() override;
    void RunGoal() override;
    bool isWorking() const override { return isProcessingGoal; }
    bool isWorker() const override { return false; }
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
