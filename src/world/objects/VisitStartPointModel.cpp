/*
 * Picks a visitor's start point at random on the first call and keeps it for later ones.
 */
#include "world/objects/VisitStartPointModel.h"
#include "data/objects/AbstractObjectData.h"
#include "foundation/MathUtils.h"

Point VisitStartPointModel::GetCharacterStartPoint() {
    if (characterStartPoint) return *characterStartPoint;
    auto& points = staticModel->actionPoints;
    if (points.empty()) characterStartPoint = GetRandomBottomInnerBorderPoint();
    else {
        auto& offset = *points[static_cast<size_t>(MathUtils::Random.Next(static_cast<int>(points.size())))];
        // An action point is an offset, so the object's own grid position is added to it.
        characterStartPoint = Point(isoX() + static_cast<float>(offset.x), isoY() + static_cast<float>(offset.y));
    }
    return *characterStartPoint;
}
