/*
 * Moves a point along a straight line with a tween, once for arrival and once for departure, and
 * tells listeners of every step and of the end. animationType holds the current direction: it
 * blocks a second start of the same way and decides which completion applies when the movement is
 * cut short.
 */
#include "world/objects/TraderMoveBehavior.h"
#include "engine/scene/Tween.h"

// Defined here because Tween is a complete type at this point; the header only declares it.
TraderMoveBehavior::~TraderMoveBehavior() = default;

void TraderMoveBehavior::StartArrivalAnimation() {
    if (animationType == TYPE_ARRIVAL) return;
    animationType = TYPE_ARRIVAL;
    canInteract = false;
    animationPoint = arrivalStartPoint;
    StartMove(arrivalSpeed, targetPoint, [this] { OnArrivalComplete(); });
}

void TraderMoveBehavior::StartDepartureAnimation() {
    if (animationType == TYPE_DEPARTURE) return;
    animationType = TYPE_DEPARTURE;
    canInteract = false;
    animationPoint = targetPoint;
    StartMove(departureSpeed, departureEndPoint, [this] { OnDepartureComplete(); });
}

void TraderMoveBehavior::StartMove(int speed, Point to, std::function<void()> onComplete) {
    // The old tween must go first, or two of them would write animationPoint in turn.
    ClearAnimation();
    moveAnimation = Tween::Run(static_cast<float>(speed), {},
                               [this, from = animationPoint, to](float share) {
                                   // The start is captured by value, since animationPoint itself
                                   // changes with every step. From 0 to 10 a share of 0.25 gives
                                   // 2.5, and a share of 1.2 is held at 10.
                                   animationPoint = from + (to - from) * std::clamp(share, 0.f, 1.f);
                                   UpdatePosition();
                               })
                        ->SetTarget(this)
                        ->OnComplete(std::move(onComplete));
}

void TraderMoveBehavior::OnArrivalComplete() {
    canInteract = true;
    arrivalCompleteSignal.Invoke();
}

void TraderMoveBehavior::ClearAnimation() {
    // The member is emptied before the kill, so a call that comes back here meanwhile finds
    // nothing to kill twice.
    if (auto running = std::exchange(moveAnimation, nullptr)) running->Kill();
}

void TraderMoveBehavior::StopMoveAnimation() {
    ClearAnimation();
    if (animationType == TYPE_ARRIVAL) OnArrivalComplete();
    else OnDepartureComplete();
}

void TraderMoveBehavior::OnObjectRemove() {
    canInteract = false;
    StopMoveAnimation();
}

void TraderMoveBehavior::Clear() {
    // Drops the listeners only; stopping the tween is left to ClearAnimation.
    updatePositionSignal.RemoveAll();
    departureCompleteSignal.RemoveAll();
    arrivalCompleteSignal.RemoveAll();
}
