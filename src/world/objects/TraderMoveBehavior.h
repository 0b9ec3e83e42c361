#pragma once
#include "engine/core/Signal.h"
#include "foundation/Point.h"

class Tween;

// Brings a trader to his place in a straight line, and away again. He can be spoken to while he stands there.
class TraderMoveBehavior : public Object {
public:
    static constexpr auto TYPE_ARRIVAL = "arrival", TYPE_DEPARTURE = "departure";

    TraderMoveBehavior(std::optional<float> targetX, std::optional<float> targetY, int arrivalSpeed,
                       int departureSpeed)  // in seconds for the way
        : targetPoint{targetX.value_or(0), targetY.value_or(0)},
          arrivalSpeed(arrivalSpeed),
          departureSpeed(departureSpeed) {}
    ~TraderMoveBehavior() override;

    void OnViewInit() { StartArrivalAnimation(); }
    void StartArrivalAnimation();
    void StartDepartureAnimation();
    void StopMoveAnimation();  // at once, as if he had come or gone
    void ClearAnimation();
    void OnObjectRemove();
    void Clear();

    Signal<Point> updatePositionSignal;
    Signal<> departureCompleteSignal, arrivalCompleteSignal;
    Point arrivalStartPoint{}, departureEndPoint{};
    const Point targetPoint;
    Point animationPoint{};
    std::string animationType;
    bool canInteract = true;

private:
    void StartMove(int speed, Point to, std::function<void()> onComplete);
    void UpdatePosition() { updatePositionSignal.Invoke(animationPoint); }
    void OnArrivalComplete();
    void OnDepartureComplete() { departureCompleteSignal.Invoke(); }

    const int arrivalSpeed, departureSpeed;
    Ref<Tween> moveAnimation;
};
