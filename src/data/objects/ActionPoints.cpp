/*
 * Creates the cells at which characters work and picks one for a character who asks. The plain
 * strategy keeps no record of who works where and picks through GetNearestPoint. The other
 * remembers points given out until ClearEngagedPoint or Clear releases them. Both hand out bare
 * pointers to points that the strategy owns, and engaged points are compared by pointer.
 */
#include "data/objects/ActionPoints.h"
#include "foundation/Logger.h"
#include "foundation/MathUtils.h"

ActionPointData::ActionPointData(int x, int y, int boundX, int boundY, std::optional<IActionPointDataObject> attributes)
    : x(x), y(y), attributes(std::move(attributes)) {
    // The bounds are exclusive and apply to the far sides: with a bound of 3, x = 2 is fine and 3
    // throws. Negative values pass, as cells beside the object.
    if (x >= boundX || y >= boundY) {
        auto text = [](int value) { return std::to_string(value); };
        DataError error("Action point position (x=" + text(x) + ", y=" + text(y) + ") would be out of object bounds [" +
                        text(boundX) + ", " + text(boundY) + "]");
        Logger::LogError(std::string("UNLOCK ERROR ") + error.what());
        throw error;
    }
    // The parameter of the same name has been moved from, so the member must be read through this.
    // Without a record the defaults stay: no flip, not required.
    if (!this->attributes) return;
    flip = this->attributes->flip == 1;
    animation = this->attributes->animation;
    required = this->attributes->required == 1;
}

Ref<ActionPointData> ActionPointData::Clone(const ActionPointData& point, bool flip) {
    // Swapped coordinates may lie outside the unmirrored footprint, so the bounds are lifted. In
    // an object of 4 by 1, (3, 0) becomes (0, 3), which a height of 1 would refuse.
    constexpr int unbound = std::numeric_limits<int>::max();
    return New<ActionPointData>(flip ? point.y : point.x, flip ? point.x : point.y, unbound, unbound, point.attributes);
}

// One point on each of the two far sides. For 4 by 3 these are (1, 2) and (3, 1).
ActionPoints DefaultActionPoints::CreateLeftRightPoints(int width, int height) {
    return {New<ActionPointData>(GetBoundaryMinPoint(width), height - 1, width, height),
            New<ActionPointData>(width - 1, GetBoundaryMinPoint(height), width, height)};
}

// For 4 by 3 this gives (1, 2), (2, 2) and (3, 1); for 2 by 2, (0, 1) and (1, 0).
ActionPoints DefaultActionPoints::CreatePointsAroundObject(int width, int height) {
    ActionPoints points;
    for (int i = GetBoundaryMinPoint(width); i <= GetBoundaryMaxPoint(width); ++i)
        points.push_back(New<ActionPointData>(i, height - 1, width, height));
    for (int i = GetBoundaryMinPoint(height); i <= GetBoundaryMaxPoint(height); ++i)
        points.push_back(New<ActionPointData>(width - 1, i, width, height));
    return points;
}

// The count reads the member, as the parameter is already moved from. It relies on points being
// declared before requiredPointsAmount.
ActionPointStrategy::ActionPointStrategy(ActionPoints points)
    : points(std::move(points)),
      requiredPointsAmount(
          static_cast<int>(std::ranges::count_if(this->points, [](auto& point) { return point->required; }))) {}

const ActionPoints& ActionPointStrategy::GetRevertedActionPoints() {
    // Cloned once and kept: new clones at each call would have new addresses, and engaged points
    // would no longer be recognised.
    if (_revertedPoints.empty())
        for (auto& point : points) _revertedPoints.push_back(ActionPointData::Clone(*point, true));
    return _revertedPoints;
}

ActionPointData* ActionPointStrategy::GetPoint(float targetX, float targetY, bool flipped, float startX, float startY,
                                               bool) {
    return MathUtils::GetNearestPoint(GetPoints(flipped), targetX, targetY, startX, startY, hasRequiredPoints).get();
}

ActionPointData* ActionPointWithoutRepeatsStrategy::GetPoint(float targetX, float targetY, bool flipped, float startX,
                                                             float startY, bool engagePointRequired) {
    const ActionPoints& all = GetPoints(flipped);
    ActionPointData* point =
        ActionPointStrategy::GetPoint(targetX, targetY, flipped, startX, startY, engagePointRequired);
    // When everything is taken, workers share: the nearest point is returned but not engaged
    // again.
    if (_engagedPoints.size() == all.size()) return point;
    // The first worker gets the nearest point. With two required points, the second worker gets
    // the other required one, and from the third on a free point is drawn at random.
    if (!_engagedPoints.empty())
        point = hasRequiredPoints && static_cast<int>(_engagedPoints.size()) < requiredPointsAmount
                    ? GetRequiredPoint(all)
                    : GetRandomPoint(GetFreePoints(all));
    if (engagePointRequired) _engagedPoints.push_back(point);
    return point;
}

void ActionPointWithoutRepeatsStrategy::ClearEngagedPoint(ActionPointData* point) {
    // A point that isn't engaged is ignored.
    auto found = std::ranges::find(_engagedPoints, point);
    if (found != _engagedPoints.end()) _engagedPoints.erase(found);
}

ActionPointData* ActionPointWithoutRepeatsStrategy::GetRequiredPoint(const ActionPoints& points) const {
    // Takes the first in list order, whatever its distance.
    for (auto& point : points)
        if (point->required && !IsPointEngaged(point)) return point;
    return nullptr;
}

ActionPoints ActionPointWithoutRepeatsStrategy::GetFreePoints(const ActionPoints& points) const {
    ActionPoints free;
    for (auto& point : points)
        if (!IsPointEngaged(point)) free.push_back(point);
    return free;
}

ActionPointData* ActionPointWithoutRepeatsStrategy::GetRandomPoint(const ActionPoints& points) {
    // Must come first, since size() - 1 on an empty list would wrap around to a huge number.
    if (points.empty()) return nullptr;
    return points[static_cast<size_t>(
        MathUtils::CorrectMathRandom(0, static_cast<float>(points.size() - 1), false, true))];
}
