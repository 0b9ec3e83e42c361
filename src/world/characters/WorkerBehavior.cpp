/*
 * Brings a character to the place of its goal and times the work there. MoveToGoal requests a path
 * or, if the character already stands there, calls RunGoal directly; after a walk, whoever learns
 * of the arrival must call RunGoal. That starts the animation timer, whose end leads to
 * OnAnimationTimeComplete. The base class holds one goal, real or virtual, while the avatar fills
 * activeGoal from its queue, one at a time.
 */
#include "world/characters/WorkerBehavior.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"
#include "world/characters/MoveBehavior.h"
#include "world/characters/WorkerGoals.h"

WorkerBehaviorBase::WorkerBehaviorBase(MoveBehavior* moveBehavior) : moveBehavior(moveBehavior) {}
WorkerBehaviorBase::~WorkerBehaviorBase() { StopAnimationTimer(); }

void WorkerBehaviorBase::SetInitGoal(WorkerGoal* goal) { initGoal = goal; }

void WorkerBehaviorBase::Init() {
    // Taken out before use, so a second Init doesn't start the same goal again.
    if (auto goal = std::exchange(initGoal, nullptr)) ProcessGoal(goal);
}

void WorkerBehaviorBase::AddGoal(WorkerGoal* goal) {
    if (!goal) throw std::invalid_argument("Goal must be not null");
    ProcessGoal(goal);
}

void WorkerBehaviorBase::ProcessGoal(WorkerGoal* goal) {
    activeGoal = goal;
    // Real work pushes out a visit, while AddVirtualGoal never pushes out real work.
    virtualGoal = nullptr;
    MoveToGoal(goal);
}

void WorkerBehaviorBase::AddVirtualGoal(VirtualGoal* goal) {
    if (activeGoal) return;
    virtualGoal = goal;
    MoveToGoal(goal);
}

void WorkerBehaviorBase::ClearVirtualGoal() { virtualGoal = nullptr; }

void WorkerBehaviorBase::MoveToGoal(WorkerGoal* goal) {
    // The character may be between two cells, so its whole cell is compared with the goal's place.
    const Vec2 from{std::trunc(moveBehavior->x), std::trunc(moveBehavior->y)};
    const auto place = goal->isTargetAvailable() ? goal->GetGoalActionPoint(from) : std::nullopt;
    if (!place) return ProcessUnavailableGoal();
    const Vec2 to = place->position();
    // No walk means no arrival to wait for, so the work may begin before AddGoal returns.
    if (to == from) RunGoal();
    else moveBehavior->RequestMove(to.x, to.y, true, goal->ignoreLockedAreaId);
}

void WorkerBehaviorBase::RunGoal() {
    // Holds a reference of its own, since OnTargetReached may lead to the goals being cleared.
    Ref<WorkerGoal> goal = activeGoal ? activeGoal : Ref<WorkerGoal>(virtualGoal);
    if (!goal) return;
    goal->OnTargetReached();
    AnimateGoal(goal);
}

void WorkerBehaviorBase::AnimateGoal(WorkerGoal* goal) {
    // Only one timer may run; without this an earlier one would end the new work too soon.
    StopAnimationTimer();
    // The weak reference keeps a late tick from touching a behavior that is gone.
    animationTimer = Ticker::SetTimeout([self = Weak(this)] { if (self) self->TimerTickHandler(); }, animationDelay);
    if (auto place = goal->GetGoalActionPoint({moveBehavior->x, moveBehavior->y})) moveBehavior->scaleX = place->GetDirectionScaleAtPoint({moveBehavior->x, moveBehavior->y});
    workStateChange.Invoke(goal->HideWorkerRequired(), goal->GetAnimationStateAlias());
}

void WorkerBehaviorBase::TimerTickHandler() {
    // The timer is spent, so its id is forgotten first; a timer that the calls below start then
    // keeps its own id.
    animationTimer = 0;
    if (activeGoal) activeGoal->AnimateTarget();
    try {
        OnAnimationTimeComplete();
    } catch (const std::exception& error) {
        Logger::LogError(std::string("[character] on animation time complete error ") + error.what());
    }
}

// Real work goes on until the server ends it; a visit is over.
void WorkerBehaviorBase::OnAnimationTimeComplete() {
    if (!virtualGoal) return;
    // Must come before ClearGoals, which drops the reference to the visit.
    virtualGoal->ClearEngagedPoint();
    ClearGoals();
    workCompleteSignal.Invoke(false);
}

void WorkerBehaviorBase::StopWork() {
    ClearGoals();
    StopAnimationTimer();
    workCompleteSignal.Invoke(true);
}

// True only while the timer runs: neither on the way to the goal nor after the animation time is
// over.
bool WorkerBehaviorBase::hasHideCharacterGoal() const { return activeGoal && activeGoal->HideWorkerRequired() && animationTimer; }
void WorkerBehaviorBase::ClearGoals() { initGoal = nullptr, activeGoal = nullptr, virtualGoal = nullptr; }

void WorkerBehaviorBase::StopAnimationTimer() {
    if (animationTimer) Ticker::ClearTimeout(std::exchange(animationTimer, 0));
}

void WorkerBehaviorBase::Clear() {
    StopAnimationTimer();
    workStateChange.RemoveAll(), workCompleteSignal.RemoveAll();
}

// The avatar

AvatarGoal* AvatarWorkBehavior::active() const { return As<AvatarGoal>(activeGoal); }

void AvatarWorkBehavior::ProcessGoal(WorkerGoal* added) {
    Ref<AvatarGoal> goal = As<AvatarGoal>(added);
    if (!goal || !goal->canEnqueueTarget()) return;
    // Checked before the costs, and a refusal for this reason is not logged.
    const bool room = goal->CheckCollectRewards();
    if (!room || !goal->CheckGoalCosts()) {
        goal->OnGoalRemove();
        if (room) Logger::LogWarn("[character] unable to process goal " + ClassName(typeid(*goal.get())) + ". Not enough costs");
        return;
    }
    goal->removeSignal.Add(this, &AvatarWorkBehavior::OnGoalTargetRemoved);
    // Undone by KeepAction(false) once the action has been carried out.
    goal->KeepAction(true);
    queue.push_back(goal);
    goal->EnqueueTarget();
    // If a goal is already under way, the new one just waits in the queue.
    if (!isProcessingGoal) ProcessNextGoal();
    avatarGoalQueueChangeSignal.Invoke(true);
}

void AvatarWorkBehavior::ProcessNextGoal() {
    // Goals may have become impossible while waiting. With A impossible and B and C possible, A is
    // removed, B starts and C stays queued; with none left the avatar becomes idle and reports it.
    while (!queue.empty()) {
        Ref<AvatarGoal> next = queue.front();
        queue.pop_front();
        if (!next->canBeProcessed()) {
            next->OnGoalRemove();
            continue;
        }
        activeGoal = next;
        // Set before MoveToGoal, which may find the goal unavailable and come back into this
        // method for the next one.
        isProcessingGoal = true;
        return MoveToGoal(next);
    }
    isProcessingGoal = false;
    ClearGoals();
    StopAnimationTimer();
    workCompleteSignal.Invoke(true);
}

void AvatarWorkBehavior::RunGoal() {
    Ref<AvatarGoal> goal = active();
    if (!goal) return;
    // Rewards and costs are checked again on arrival, as they may have changed since queueing. A
    // failure here drops the whole queue, not just this goal.
    if (goal->CheckCollectRewards() && goal->CheckGoalCosts()) AnimateGoal(goal);
    else StopWork();
}

void AvatarWorkBehavior::OnAnimationTimeComplete() {
    if (Ref<AvatarGoal> goal = active()) {
        // The goal's action runs only here, after the animation time; a goal dropped earlier gets
        // OnGoalRemove instead.
        Guarded([&] { goal->ExecuteTargetAction(); });
        goal->DequeueTarget();
        goal->Clear();
        goal->KeepAction(false);
        activeGoal = nullptr;
        avatarGoalQueueChangeSignal.Invoke(!queue.empty());
    }
    isProcessingGoal = false;
    ProcessNextGoal();
}

void AvatarWorkBehavior::OnGoalTargetRemoved(WorkerGoal* removed) {
    static_cast<AvatarGoal*>(removed)->OnGoalRemove();
    // A waiting goal just leaves the queue. If it was the active one, its timer is stopped and the
    // next goal takes over.
    std::erase_if(queue, [=](auto& goal) { return goal.get() == removed; });
    if (activeGoal != removed) return;
    activeGoal = nullptr;
    isProcessingGoal = false;
    StopAnimationTimer();
    ProcessNextGoal();
}

void AvatarWorkBehavior::ProcessUnavailableGoal() {
    // Unlike in the base class, one unavailable goal doesn't end the work: the queue goes on.
    if (Ref<AvatarGoal> goal = active()) goal->OnGoalRemove();
    ClearGoals();
    ProcessNextGoal();
}

void AvatarWorkBehavior::StopWork() {
    if (Ref<AvatarGoal> goal = active()) goal->OnGoalRemove();
    isProcessingGoal = false;
    // The queue is emptied before the loop, so a removal that comes back through
    // OnGoalTargetRemoved can't change the list being walked.
    for (auto& goal : std::exchange(queue, {})) goal->OnGoalRemove();
    WorkerBehaviorBase::StopWork();
}
