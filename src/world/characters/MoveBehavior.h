#pragma once
#include "engine/core/Signal.h"
#include "foundation/Point.h"
#include "world/grid/PathRequestQueue.h"

// The cells among which somebody strolls.
struct MoveArea {
    static constexpr int DEFAULT_DISTANCE = 5;
    void SetBounds(const Rect& bounds, int distance);  // below 0: it keeps to the bounds
    Point GetRandomAreaPoint() const;
    bool specified() const { return _specified; }

private:
    Vec2 low, high;
    bool _specified = false;
};

// Walks a character along the points that the path finder gives, at its speed and with its face turned the right way.
class MoveBehavior : public Object {
public:
    explicit MoveBehavior(float speed, PathRequestPriority priority = PathRequestPriority::Default)
        : speed(speed), pathRequestPriority(priority) {}

    void RequestMove(float toX, float toY, bool ignorePassableTile, int ignoreLockedAreaId) {
        RequestMove(toX, toY, ignorePassableTile, ignoreLockedAreaId, pathRequestPriority);
    }
    virtual void RequestMove(float toX, float toY, bool ignorePassableTile, int ignoreLockedAreaId,
                             PathRequestPriority priority);
    virtual void MoveToRandomAreaPosition(bool force);  // sometimes, when it stands
    void ForceMoveToAreaPosition();                     // now, whatever it does
    void OnPathFound(const std::vector<Point>& points) { path = points; }
    void OnPathNotFound();

    // One frame. The multiplier counts frames of 1/60 second.
    void UpdatePosition(float timeBetweenFrames, bool isWaterUnderCharacter, float tileSpeedMultiplier,
                        float preferencesSpeed);
    bool hasMovePath() const { return path.size() > 1; }
    const Point* GetNextPathPoint() const { return hasMovePath() ? &path[1] : nullptr; }
    void SetStartPoint(Point point);
    void SetMovementArea(const Rect& bounds, int distance) { moveArea.SetBounds(bounds, distance); }
    void SetDefaultMovementArea(float newX, float newY) {
        moveArea.SetBounds({newX, newY, 0, 0}, MoveArea::DEFAULT_DISTANCE);
    }
    bool hasMoveArea() const { return moveArea.specified(); }  // without one it stays where it is
    void DisableRandomMovement() { isRandomMovementDisabled = true; }
    void SetDirectionScale(float value);  // it turns where it stands

    Signal<> positionUpdateSignal, moveCompleteSignal, pathPointReachedSignal;
    Signal<const std::string&> directionUpdateSignal;  // a state of the skin: "GoSE"
    Signal<> ScaleDirectionUpdateSignal;
    Signal<Vec2, bool, PathRequestPriority, int> moveRequestSignal;

    float x = 0, y = 0;
    float scaleX = 1;  // -1: it looks the other way
    bool isWaterUnderCharacter = false;

protected:
    const float speed;  // in cells a frame

private:
    void ChangeDirection(Point next, bool isWater);
    void CompleteMove();

    const PathRequestPriority pathRequestPriority;
    std::vector<Point> path;  // the first is behind it
    Vec2 lastDelta;
    MoveArea moveArea;
    bool isRandomMovementDisabled = false;
};

// An animal keeps to its area, even to a locked one.
class SatelliteCharacterMoveBehavior : public MoveBehavior {
public:
    using MoveBehavior::MoveBehavior;
    using MoveBehavior::RequestMove;
    void RequestMove(float toX, float toY, bool ignorePassableTile, int, PathRequestPriority priority) override {
        MoveBehavior::RequestMove(toX, toY, ignorePassableTile, moveAreaId, priority);
    }

    int moveAreaId = -1;  // it may cross all
};

// The avatar goes where the player sends it.
class AvatarMoveBehavior : public MoveBehavior {
public:
    explicit AvatarMoveBehavior(float speed) : MoveBehavior(speed, PathRequestPriority::Avatar) {}
    void MoveToRandomAreaPosition(bool) override {}
};
