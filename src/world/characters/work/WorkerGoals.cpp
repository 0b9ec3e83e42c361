/*
 * Gives each kind of work its place to stand, its animation and its effect on the target. The
 * behaviors ask a goal for its action point, walk there, and then ask for the animation. The
 * chosen point is kept in the goal, so walk, direction and animation agree on one place. Avatar
 * goals also book themselves in the target's use queue and must leave it when they end or are
 * removed.
 */
#include "world/characters/work/WorkerGoals.h"
#include "app/base/Translator.h"
#include "features/quests/conditions/StateConditions.h"
#include "foundation/Action.h"
#include "foundation/MathUtils.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/UserAreaModel.h"
#include "world/objects/FakeWorkTargetModel.h"

WorkerGoalBase::WorkerGoalBase(ObjectModel* target) : target(target) {
    // Lets the goal learn that its target is removed, so that it isn't worked on afterwards.
    target->removeEntitySignal.Add(this, &WorkerGoalBase::OnTargetRemove);
}
WorkerGoalBase::~WorkerGoalBase() = default;

std::string WorkerGoalBase::GetAnimationStateAlias() {
    // The animation of the chosen point comes first; the target's general one serves when no point
    // is chosen yet or the point names none.
    return actionPoint && !actionPoint->animation.empty() ? actionPoint->animation : GetObjectAnimationStateAlias();
}

std::optional<GoalActionPoint> WorkerGoalBase::GetGoalActionPoint(Vec2 from) {
    // Only the first call searches, so a later from doesn't change the place. The position is read
    // afresh each time, which lets the result follow the target.
    if (!actionPoint) actionPoint = target->GetGoalActionPoint(from.x, from.y, true);
    if (!actionPoint) return {};
    return GoalActionPoint{target->GetPosition(), actionPoint};
}

void WorkerGoalBase::AnimateTarget() { target->OnCharacterInteraction(); }
void WorkerGoalBase::OnTargetReached() { target->OnCharacterReachedTarget(); }
// An object with a movable view offers no fixed place to walk to.
bool WorkerGoalBase::isTargetAvailable() const { return !target->hasMovableView; }

FakeWorkGoal::FakeWorkGoal(ObjectModel* target, ConditionCharacterFakeWorkModel* condition)
    : WorkerGoalBase(target), condition(condition) {}
FakeWorkGoal::~FakeWorkGoal() = default;
bool FakeWorkGoal::HideWorkerRequired() const { return condition && condition->workerHide(); }
std::string FakeWorkGoal::GetObjectAnimationStateAlias() const {
    // Without a condition the worker stays visible and plays "collect".
    return condition ? condition->workerAnimation() : "collect";
}

std::optional<GoalActionPoint> FakeWorkGoal::GetGoalActionPoint(Vec2 from) {
    const auto points = condition && !actionPoint ? condition->actionPoints() : std::vector<Ref<ActionPointData>>();
    // The condition's own points are tried first, and the nearest to the worker is stored before
    // the base method looks. If there are none, the base asks the target as usual.
    if (!points.empty())
        actionPoint = MathUtils::GetNearestPoint(points, target->isoX(), target->isoY(), from.x, from.y, false);
    return WorkerGoalBase::GetGoalActionPoint(from);
}

// MoveToGoal passes this id to the move, so that the area being worked on may be entered while it
// is still locked.
AreaWorkerGoal::AreaWorkerGoal(UserAreaModel* target) : target(target) { ignoreLockedAreaId = target->id; }
AreaWorkerGoal::~AreaWorkerGoal() = default;
std::string AreaWorkerGoal::GetAnimationStateAlias() { return target->GetAnimationStateAlias(); }

std::optional<GoalActionPoint> AreaWorkerGoal::GetGoalActionPoint(Vec2 from) {
    if (goalActionPoint) return goalActionPoint;
    const auto bounds = target->GetWorkBounds();
    if (Ref<ActionPointData> point = target->GetGoalActionPoint(from.x, from.y, true))
        goalActionPoint = {bounds ? Vec2{bounds->x, bounds->y} : from, point};
    return goalActionPoint;
}

void VirtualGoal::ClearEngagedPoint() {
    // Nothing was engaged if the visit never got as far as choosing a point.
    if (actionPoint) target->ClearEngagedPoint(actionPoint);
}

AvatarGoal::AvatarGoal(ObjectModel* target, IAction* action) : WorkerGoalBase(target), action(action) {}
AvatarGoal::~AvatarGoal() = default;
void AvatarGoal::ExecuteTargetAction() { action->Execute(); }
bool AvatarGoal::CheckGoalCosts() {
    const About::Scope scope(target);  // what is missing may be noticed on arrival, long after the tap
    // The goal passes itself along, as it supplies the description and icon for a purchase.
    return target->CheckAvatarUseCosts(this);
}

std::string AvatarGoal::purchaseDescription() const {
    return Translate("ui_avatar_use_purchase_resource", {{"name", target->GetName()}});
}

std::string AvatarGoal::iconUrl() const { return target->iconUrl(); }
bool AvatarGoal::canEnqueueTarget() const { return target->isUseLimitReached(); }  // sic: it has room
void AvatarGoal::EnqueueTarget() { target->AddToUseQueue(); }
// One use is done, so one place is given back; other uses of the same target stay booked.
void AvatarGoal::DequeueTarget() { target->RemoveFromUseQueue(1); }
void AvatarGoal::ClearTargetQueue() { target->RemoveFromUseQueue(target->GetQueueCount()); }

// Gives back all of the target's queued uses, not one as after a finished action, and then lets go
// of the action.
void AvatarGoal::OnGoalRemove() {
    ClearTargetQueue();
    Clear();
    KeepAction(false);
}
