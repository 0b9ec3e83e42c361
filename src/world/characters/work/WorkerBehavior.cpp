/*
 * Drives characters from goal to goal: a goal is set, the character walks to its action point,
 * RunGoal starts the animation on arrival, and a timer ends that round. The base class keeps one
 * real goal and one visit, of which the real goal wins. WorkerBehavior adds the work target taken
 * from server records, and the recruit's version ties work to his timer. The avatar's version
 * replaces the single goal with a queue and runs the goal's action when the timer ends. Views
 * learn of all this through signals.
 */
#include "world/characters/work/WorkerBehavior.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"
#include "net/UserRecords.h"
#include "world/characters/MoveBehavior.h"
#include "world/characters/work/CharacterTimers.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/entities/ObjectModel.h"
#include "world/renderers/StateRenderer.h"

WorkerBehaviorBase::WorkerBehaviorBase(MoveBehavior* moveBehavior) : moveBehavior(moveBehavior) {}
WorkerBehaviorBase::~WorkerBehaviorBase() { StopAnimationTimer(); }

void WorkerBehaviorBase::SetInitGoal(WorkerGoal* goal) { initGoal = goal; }

void WorkerBehaviorBase::Init() {
    // The field is emptied before the goal is processed, so a second Init doesn't start it again.
    if (auto goal = std::exchange(initGoal, nullptr)) ProcessGoal(goal);
}

void WorkerBehaviorBase::AddGoal(WorkerGoal* goal) {
    if (!goal) throw std::invalid_argument("Goal must be not null");
    ProcessGoal(goal);
}

void WorkerBehaviorBase::ProcessGoal(WorkerGoal* goal) {
    activeGoal = goal;
    isAtGoal = false;
    // Real work takes over from a visit, whose place is freed before the worker sets off.
    ClearVirtualGoal();
    MoveToGoal(goal);
}

void WorkerBehaviorBase::AddVirtualGoal(VirtualGoal* goal) {
    // A visit never interrupts real work; it is dropped without a word.
    if (activeGoal) return;
    ClearVirtualGoal();
    virtualGoal = goal;
    MoveToGoal(goal);
}

// A visit that is given up leaves its place to others, too.
void WorkerBehaviorBase::ClearVirtualGoal() {
    if (auto visit = std::exchange(virtualGoal, nullptr)) visit->ClearEngagedPoint();
}

void WorkerBehaviorBase::MoveToGoal(WorkerGoal* goal) {
    // Fractions are cut off so that arrival can be tested by equality: a character at 12.7, 8.3
    // counts as 12, 8 and needs no move to a place at 12, 8.
    const Vec2 from{std::trunc(moveBehavior->x), std::trunc(moveBehavior->y)};
    const auto place = goal->isTargetAvailable() ? goal->GetGoalActionPoint(from) : std::nullopt;
    // Both a target that isn't available and one without an action point end here.
    if (!place) return ProcessUnavailableGoal();
    const Vec2 to = place->position();
    if (to == from) RunGoal();
    else moveBehavior->RequestMove(to.x, to.y, true, goal->ignoreLockedAreaId);
}

void WorkerBehaviorBase::RunGoal() {
    // The local Ref keeps the goal alive even if a listener clears the fields meanwhile.
    Ref<WorkerGoal> goal = activeGoal ? activeGoal : Ref<WorkerGoal>(virtualGoal);
    if (!goal) return;
    OnTargetReached(goal);
    AnimateGoal(goal);
}

// Some objects have a place for the worker among their own layers.
void WorkerBehaviorBase::OnTargetReached(WorkerGoal* goal) {
    goal->OnTargetReached();
    auto* target = goal->GetTarget();
    auto* renderer = target ? As<ObjectStateRenderer>(target->renderer) : nullptr;
    if (!renderer) return;
    // The workplace is part of the drawn object, so an object not yet rendered is waited for.
    if (renderer->isRendered) changeWorkplaceSignal.Invoke(renderer->GetCharacterWorkplace());
    else renderer->renderCompleteSignal.Add(this, &WorkerBehaviorBase::OnWorkplaceRendered, 0, true);
}

void WorkerBehaviorBase::OnWorkplaceRendered() {
    // Looked up anew, because the goal may have changed or ended while the rendering was awaited.
    auto* target = activeGoal ? activeGoal->GetTarget() : nullptr;
    auto* renderer = target ? As<ObjectStateRenderer>(target->renderer) : nullptr;
    if (renderer) changeWorkplaceSignal.Invoke(renderer->GetCharacterWorkplace());
}

void WorkerBehaviorBase::AnimateGoal(WorkerGoal* goal) {
    // Set before the signal goes out, so that hasHideCharacterGoal already answers for this goal
    // when listeners ask.
    isAtGoal = true;
    StartAnimationTimer();
    const Vec2 at{moveBehavior->x, moveBehavior->y};
    // The figure is turned from where it really stands, with the fractions that MoveToGoal cuts
    // off.
    if (auto place = goal->GetGoalActionPoint(at)) moveBehavior->SetDirectionScale(place->GetDirectionScaleAtPoint(at));
    workStateChange.Invoke(goal->HideWorkerRequired(), goal->GetAnimationStateAlias());
}

void WorkerBehaviorBase::StartAnimationTimer() {
    if (animationTimer) Logger::LogWarn("[character] goal animation timer is already running");
    // At most one timer runs; without this the older one would still fire and end the new round
    // too early.
    StopAnimationTimer();
    animationTimer = Ticker::SetTimeout(this, [this] { TimerTickHandler(); }, animationDelay);
}

void WorkerBehaviorBase::TimerTickHandler() {
    // Reset before the handler runs: for the avatar that handler may start the next goal, whose
    // fresh timer id would be lost if this came later.
    animationTimer = 0;
    workTargetAnimateSignal.Invoke();
    try {
        OnAnimationTimeComplete();
    } catch (const std::exception& error) {
        Logger::LogError(std::string("[character] on animation time complete error ") + error.what());
    }
}

// Real work goes on until the server ends it; a visit is over.
void WorkerBehaviorBase::OnAnimationTimeComplete() {
    if (!virtualGoal) return;
    // The visit is cleared first, so listeners to the completion find the character without a
    // goal.
    ClearGoals();
    DispatchWorkComplete(false);
}

// Unlike the end of a visit, this reports true, even when there was no goal to stop.
void WorkerBehaviorBase::StopWork() {
    ClearGoals();
    StopAnimationTimer();
    DispatchWorkComplete(true);
}

bool WorkerBehaviorBase::hasHideCharacterGoal() const {
    return activeGoal && isAtGoal && activeGoal->HideWorkerRequired();
}

void WorkerBehaviorBase::ClearGoals() {
    initGoal = nullptr;
    activeGoal = nullptr;
    isAtGoal = false;
    ClearVirtualGoal();
}

void WorkerBehaviorBase::StopAnimationTimer() {
    // The id is zeroed as it is handed over, so a repeated call does nothing.
    if (animationTimer) Ticker::ClearTimeout(std::exchange(animationTimer, 0));
}

void WorkerBehaviorBase::AnimateTarget() {
    if (activeGoal) activeGoal->AnimateTarget();
}

void WorkerBehaviorBase::DispatchWorkComplete(bool isTrueWork) {
    workCompleteSignal.Invoke(isTrueWork);
    // Null puts the view back on the map, after listeners have heard that the work is over.
    changeWorkplaceSignal.Invoke(nullptr);
}

// Ends the behavior quietly: listeners are removed without being told that work is complete.
void WorkerBehaviorBase::Clear() {
    StopAnimationTimer();
    ClearVirtualGoal();
    workStateChange.RemoveAll();
    workCompleteSignal.RemoveAll();
    workTargetAddedSignal.RemoveAll();
    workTargetAnimateSignal.RemoveAll();
    changeWorkplaceSignal.RemoveAll();
}

// Who works where the server sends him

void WorkerBehavior::Update(const RawCharacterLocationData& record) {
    // An object outranks an area: with object 42 and area 7 the target is object 42. With neither,
    // the id is 0 and the type empty, which isWorking reads as no work.
    const int object = record.work_object_id.value_or(0);
    const int area = record.work_area_id.value_or(0);
    const int id = object ? object : area;
    std::string type;
    if (object) type = WorkTargetType::TYPE_WORK_TARGET_OBJECT;
    else if (area) type = WorkTargetType::TYPE_WORK_TARGET_AREA;
    // The type is compared too, since object 7 and area 7 share a number but are different
    // targets.
    const bool changed = id != workTargetId || type != workTargetType;
    workTargetId = id;
    workTargetType = type;
    // The same record may come again; without this return it would announce or stop the work each
    // time.
    if (!changed) return;
    if (isWorking()) workTargetAddedSignal.Invoke(id, type);
    else StopWork();
}

RecruitWorkerBehavior::RecruitWorkerBehavior(MoveBehavior* moveBehavior, CharacterTimerBehavior* timerBehavior)
    : WorkerBehavior(moveBehavior), timerBehavior(timerBehavior) {}
RecruitWorkerBehavior::~RecruitWorkerBehavior() = default;
bool RecruitWorkerBehavior::isWorker() const { return timerBehavior->running(); }
bool RecruitWorkerBehavior::CanStartWork(float workingTime) const {
    // Strictly less: with 3600 on the timer, work of 3600 seconds is refused.
    return workingTime < static_cast<float>(timerBehavior->GetTimer()->time());
}

// The avatar

AvatarGoal* AvatarWorkBehavior::active() const { return As<AvatarGoal>(activeGoal); }

// Other kinds of goal are ignored. An accepted goal passes the check for rewards, then the one for
// costs, and is queued behind the others; a refused one is released at once, and only missing
// costs are logged.
void AvatarWorkBehavior::ProcessGoal(WorkerGoal* added) {
    Ref<AvatarGoal> goal = As<AvatarGoal>(added);
    if (!goal || !goal->canEnqueueTarget()) return;
    const bool room = goal->CheckCollectRewards();
    if (!room || !goal->CheckGoalCosts()) {
        goal->OnGoalRemove();
        const auto& dropped = *goal;
        if (room)
            Logger::LogWarn("[character] unable to process goal " + ClassName(typeid(dropped)) + ". Not enough costs");
        return;
    }
    goal->removeSignal.Add(this, &AvatarWorkBehavior::OnGoalTargetRemoved);
    // Undone by KeepAction(false), either when the action has run or in OnGoalRemove.
    goal->KeepAction(true);
    queue.push_back(goal);
    goal->EnqueueTarget();
    // While a goal is under way the new one just waits; OnAnimationTimeComplete will get to it.
    if (!isProcessingGoal) ProcessNextGoal();
    avatarGoalQueueChangeSignal.Invoke(!isIdle());  // a goal out of reach is gone already
}

// Takes goals until one can be started. Those that can't be processed any more, or throw on the
// way, are released and the next is tried; with the queue empty the avatar goes idle.
void AvatarWorkBehavior::ProcessNextGoal() {
    while (!queue.empty()) {
        Ref<AvatarGoal> next = queue.front();
        queue.pop_front();
        if (!next->canBeProcessed()) {
            next->OnGoalRemove();
            continue;
        }
        activeGoal = next;
        isProcessingGoal = true;
        try {
            return MoveToGoal(next);
        } catch (const std::exception& error) {
            Logger::LogError(std::string("[character] unable to process next goal ") + error.what());
            next->OnGoalRemove();
        }
    }
    // Cleared before the completion is signalled, so that isWorking and isIdle are right for its
    // listeners.
    isProcessingGoal = false;
    ClearGoals();
    StopAnimationTimer();
    DispatchWorkComplete(true);
}

// Rewards and costs are checked a second time, as they may have changed during the walk. A failure
// drops the whole queue, not just this goal. The base version's OnTargetReached isn't called, so
// the avatar gets no workplace inside the object.
void AvatarWorkBehavior::RunGoal() {
    Ref<AvatarGoal> goal = active();
    if (!goal) return;
    if (goal->CheckCollectRewards() && goal->CheckGoalCosts()) AnimateGoal(goal);
    else StopWork();
}

void AvatarWorkBehavior::OnAnimationTimeComplete() {
    if (Ref<AvatarGoal> goal = active()) {
        try {
            goal->ExecuteTargetAction();
        } catch (const std::exception& error) {
            Logger::LogError(std::string("[character] unable to execute goal action ") + error.what());
        }
        goal->DequeueTarget();
        // Follows the action, which must not lose its goal's state while it runs.
        goal->Clear();
        goal->KeepAction(false);
        activeGoal = nullptr;
        avatarGoalQueueChangeSignal.Invoke(!queue.empty());
    }
    isProcessingGoal = false;
    ProcessNextGoal();
}

// Called when a goal's target is gone. A waiting goal just leaves the queue; if it was the active
// one, its timer is stopped and the next goal starts.
void AvatarWorkBehavior::OnGoalTargetRemoved(WorkerGoal* removed) {
    static_cast<AvatarGoal*>(removed)->OnGoalRemove();
    std::erase_if(queue, [=](auto& goal) { return goal.get() == removed; });
    if (activeGoal != removed) return;
    activeGoal = nullptr;
    isProcessingGoal = false;
    StopAnimationTimer();
    ProcessNextGoal();
}

void AvatarWorkBehavior::ProcessUnavailableGoal() {
    // Released before ClearGoals, which would drop the reference without freeing the target's
    // queue.
    if (Ref<AvatarGoal> goal = active()) goal->OnGoalRemove();
    ClearGoals();
    ProcessNextGoal();
}

void AvatarWorkBehavior::StopWork() {
    if (Ref<AvatarGoal> goal = active()) goal->OnGoalRemove();
    isProcessingGoal = false;
    // The queue is emptied before the loop, so a callback that touches it can't disturb the
    // iteration.
    for (auto& goal : std::exchange(queue, {})) goal->OnGoalRemove();
    WorkerBehaviorBase::StopWork();
}
