/*
 * Turns a wish to be somewhere into a path request and walks the path that comes back, frame by
 * frame. RequestMove only sends moveRequestSignal; the points arrive later through OnPathFound,
 * and UpdatePosition then moves x and y towards path[1], dropping the front point whenever the
 * next one is reached. A path of fewer than two points counts as standing still. Strolls draw
 * their target from the move area and request nothing until its bounds are set.
 */
#include "world/characters/MoveBehavior.h"
#include "foundation/MathUtils.h"

void MoveArea::SetBounds(const Rect& bounds, int distance) {
    _specified = true;
    if (distance < 0) {
        // The last cell is included, so x 10 and width 4 give 10 to 13. A width or height of 0
        // shrinks that side to one cell.
        low = {bounds.x, bounds.y};
        high = low + Vec2{std::max(bounds.width - 1, 0.f), std::max(bounds.height - 1, 0.f)};
        return;
    }
    // A distance of 0 still leaves a margin of 1. An empty rectangle at (3, 20) with distance 5
    // gives low (0, 15) and high (8, 25), as low is cut off at the map's zero edge.
    const auto margin = static_cast<float>(std::max(distance, 1));
    low = {std::max(bounds.x - margin, 0.f), std::max(bounds.y - margin, 0.f)};
    high = {std::trunc(bounds.x + bounds.width) + margin, std::trunc(bounds.y + bounds.height) + margin};
}

Point MoveArea::GetRandomAreaPoint() const {
    auto draw = [](float from, float to) {
        return from + (to - from) * static_cast<float>(MathUtils::Random.NextDouble());
    };
    const float x = draw(low.x, high.x);
    return {x, draw(low.y, high.y)};
}

void MoveBehavior::RequestMove(float toX, float toY, bool ignorePassableTile, int ignoreLockedAreaId,
                               PathRequestPriority priority) {
    moveRequestSignal.Invoke({toX, toY}, ignorePassableTile, priority, ignoreLockedAreaId);
}

void MoveBehavior::MoveToRandomAreaPosition(bool force) {
    if (hasMovePath() || isRandomMovementDisabled || !hasMoveArea()) return;
    // Unless forced, only about one call in five goes on to a walk.
    if (!force && MathUtils::Random.NextDouble() <= 0.8) return;
    const Point to = moveArea.GetRandomAreaPoint();
    // The drawn point has fractions, so cells are compared; a point in the cell where it already
    // stands asks for no path.
    if (x != std::trunc(to.x) || y != std::trunc(to.y))
        RequestMove(to.x, to.y, false, 0, PathRequestPriority::RandomMove);
}

void MoveBehavior::ForceMoveToAreaPosition() {
    if (hasMovePath()) {
        // Emptied first, so that listeners of moveCompleteSignal already find hasMovePath() false.
        path.clear();
        CompleteMove();
    }
    if (!hasMoveArea()) return;
    const Point to = moveArea.GetRandomAreaPoint();
    RequestMove(to.x, to.y, false, 0);
}

void MoveBehavior::OnPathNotFound() {
    path.clear();
    lastDelta = {};  // so the next walk chooses its direction afresh
}

void MoveBehavior::SetStartPoint(Point point) {
    x = point.x;
    y = point.y;
}

void MoveBehavior::SetDirectionScale(float value) {
    if (std::exchange(scaleX, value) != value) ScaleDirectionUpdateSignal.Invoke();
}

void MoveBehavior::CompleteMove() {
    lastDelta = {};
    moveCompleteSignal.Invoke();
}

void MoveBehavior::UpdatePosition(float timeBetweenFrames, bool isWater, float tileSpeedMultiplier,
                                  float preferencesSpeed) {
    if (!hasMovePath()) return;
    const Point next = path[1];
    const Vec2 delta = next - path[0];
    // CompleteMove and OnPathNotFound set lastDelta to zero, so the first step of a new walk
    // counts as a turn.
    if (std::exchange(isWaterUnderCharacter, isWater) != isWater || delta != lastDelta) ChangeDirection(next, isWater);
    lastDelta = delta;

    // On the screen all directions look about as fast.
    const float slant = delta.x == 0 || delta.y == 0 ? 1 : delta.x == delta.y ? 1.18f : 0.59f;
    // The step applies to each axis: a base step of 0.05 becomes 0.059 for delta (1, 1) and 0.0295
    // for (1, -1).
    const float step = speed * slant * timeBetweenFrames * tileSpeedMultiplier * preferencesSpeed;
    auto advance = [&](float& at, float direction, float to) {
        if (direction == 0) return true;
        at = std::max(at + (direction > 0 ? step : -step), 0.f);
        return direction > 0 ? at >= to : at <= to;
    };
    // Two separate calls, since joining them with && would hold y back until x had arrived.
    const bool doneX = advance(x, delta.x, next.x), doneY = advance(y, delta.y, next.y);
    if (doneX && doneY) {
        path.erase(path.begin());
        // Snapping to the cell takes back any overshoot, so it can't add up along the path. next
        // is a copy and outlives the erase.
        SetStartPoint({std::trunc(next.x), std::trunc(next.y)});
        pathPointReachedSignal.Invoke();
        if (!hasMovePath()) CompleteMove();
    }
    positionUpdateSignal.Invoke();
}

void MoveBehavior::ChangeDirection(Point next, bool isWater) {
    // x - y grows to the right of the screen and x + y downwards. From (5, 5), a step to (6, 5)
    // gives scaleX 1 and "GoSE"; a step to (5, 6) gives -1 and the same state, mirrored.
    scaleX = next.x - next.y >= x - y ? 1 : -1;
    const float down = (next.x + next.y) - (x + y);
    const bool straight = next.x - x == next.y - y;
    if (isWater) directionUpdateSignal.Invoke(down > 0 ? "SwimSE" : "SwimNE");
    else if (down == 0) directionUpdateSignal.Invoke("GoE");
    else if (down > 0) directionUpdateSignal.Invoke(straight ? "GoS" : "GoSE");
    else directionUpdateSignal.Invoke(straight ? "GoN" : "GoNE");
}
