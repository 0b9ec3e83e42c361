#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/raw/ObjectAttributes.h"
#include "engine/core/Object.h"

// A cell beside or in an object where a character works, counted from the object's origin.
class ActionPointData : public Object {
public:
    // Throws for a cell beyond the far edges. A point without record is a default one.
    ActionPointData(int x, int y, int boundX, int boundY, std::optional<IActionPointDataObject> attributes = {});
    static Ref<ActionPointData> Clone(const ActionPointData& point, bool flip);  // flip: for the mirrored object

    const int x, y;
    bool flip = false;
    std::string animation;
    bool required = false;
    const std::optional<IActionPointDataObject> attributes;
};

using ActionPoints = std::vector<Ref<ActionPointData>>;

// For objects whose record names none. Long sides leave out their corners.
struct DefaultActionPoints {
    static int GetBoundaryMinPoint(int length) { return length > 2; }
    static int GetBoundaryMaxPoint(int length) { return length > 2 ? length - 2 : 0; }
    static ActionPoints CreateLeftRightPoints(int width, int height);
    static ActionPoints CreatePointsAroundObject(int width, int height);
};

class IActionPointStrategy {
public:
    virtual ActionPointData* GetPoint(float targetX, float targetY, bool flipped, float startX, float startY,
                                      bool engagePointRequired) = 0;
    virtual void Clear() = 0;
    virtual void ClearEngagedPoint(ActionPointData* point) = 0;
};

// Gives the point nearest to the character, a required one if there are any.
class ActionPointStrategy : public Object, public IActionPointStrategy {
public:
    explicit ActionPointStrategy(ActionPoints points);
    ActionPointData* GetPoint(float targetX, float targetY, bool flipped, float startX, float startY,
                              bool engagePointRequired) override;
    virtual const ActionPoints& GetPoints(bool flipped) { return flipped ? GetRevertedActionPoints() : points; }
    const ActionPoints& GetRevertedActionPoints();
    void Clear() override {}
    void ClearEngagedPoint(ActionPointData*) override {}

    const ActionPoints points;
    const int requiredPointsAmount;
    const bool hasRequiredPoints = requiredPointsAmount > 0;

private:
    ActionPoints _revertedPoints;
};

// Gives each point once until it is released, so that workers spread.
class ActionPointWithoutRepeatsStrategy : public ActionPointStrategy {
public:
    using ActionPointStrategy::ActionPointStrategy;
    ActionPointData* GetPoint(float targetX, float targetY, bool flipped, float startX, float startY,
                              bool engagePointRequired) override;
    void Clear() override { _engagedPoints.clear(); }
    void ClearEngagedPoint(ActionPointData* point) override;
    ActionPointData* GetRequiredPoint(const ActionPoints& points) const;
    ActionPoints GetFreePoints(const ActionPoints& points) const;
    static ActionPointData* GetRandomPoint(const ActionPoints& points);  // the first and the last come half as often
    bool IsPointEngaged(ActionPointData* point) const { return point && std::ranges::count(_engagedPoints, point); }

private:
    std::vector<ActionPointData*> _engagedPoints;
};
