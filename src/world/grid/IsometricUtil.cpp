#include "world/grid/IsometricUtil.h"
#include "foundation/MathUtils.h"
#include "world/view/CameraController.h"

Point IsometricUtil::GetScreenCenterIso() { return ScreenToIsoVector(CameraController::position()); }

int PositionComparer::CompareByDistance(const IPositioned* object1, const IPositioned* object2, Vec2 target) {
    const float distance1 = (object1->GetPosition() - target).length(),
                distance2 = (object2->GetPosition() - target).length();
    return static_cast<int>(std::nearbyint(distance2 - distance1));
}

Point IsoGridHelper::GetRandomBottomInnerBorderPoint() const {
    const int along = static_cast<int>(std::ceil(bounds.width)), down = static_cast<int>(std::ceil(bounds.height));
    const int index = MathUtils::Random.Next(along + down);
    if (index < along) return {bounds.x + static_cast<float>(index), bounds.top() - 1};
    return {bounds.right() - 1, bounds.y + static_cast<float>(index - along)};
}
