/*
 * Finds the cell under the camera and compares two objects by their distance to a point.
 */
#include "world/grid/IsometricUtil.h"
#include "world/view/CameraController.h"

Point IsometricUtil::GetScreenCenterIso() { return ScreenToIsoVector(CameraController::position()); }

int PositionComparer::CompareByDistance(const IPositioned* object1, const IPositioned* object2, Vec2 target) {
    const float distance1 = (object1->GetPosition() - target).length(),
                distance2 = (object2->GetPosition() - target).length();
    // With distances 3 and 4.6 the result is 2, and -2 the other way round. Because of the
    // rounding, 0 doesn't carry over: 0 and 0.4 tie, 0.4 and 0.8 tie, yet 0 and 0.8 give 1.
    return static_cast<int>(std::nearbyint(distance2 - distance1));
}
