/*
 * Keeps the cells, the screen position and the depth of an object in step. Move is the centre of
 * it: it derives everything else from the new world position and tells the listeners last, so they
 * see a finished state.
 */
#include "world/entities/IsoObjectModel.h"
#include "foundation/MathUtils.h"
#include "world/view/CameraController.h"

const Vec2 IsoObjectModel::neighboursOffset[8] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}, {1, 1}, {-1, 1}, {-1, -1}, {1, -1}};

IsoObjectModel::IsoObjectModel(float x, float y, int width, int height)
    : bounds{x, y, static_cast<float>(width), static_cast<float>(height)},
      depthError(static_cast<float>(MathUtils::Random.NextDouble()) * 0.01f),
      isoGridHelper{bounds} {
    Move(x, y);
}

void IsoObjectModel::Move(float isoX, float isoY) {
    if (isoX == worldPosition.x && isoY == worldPosition.y) return;
    worldPosition = {isoX, isoY};
    screenPosition = IsometricUtil::WorldToScreen(worldPosition);
    bounds.x = isoX;
    bounds.y = isoY;
    // The helper has its own copy of the bounds, which would go stale without this.
    isoGridHelper.bounds = bounds;
    UpdateDepthCoef();
    changePositionSignal.Invoke();
}

void IsoObjectModel::SetBounds(int width, int height) {
    bounds.width = static_cast<float>(width);
    bounds.height = static_cast<float>(height);
    isoGridHelper.bounds = bounds;
}

void IsoObjectModel::UpdateDepthCoef() {
    // Only oblong objects get this share, from the coordinate along their shorter side: 2 by 5
    // cells at x 30 gives 0.03.
    if (bounds.width != bounds.height) depthKoef = 0.001f * (bounds.width < bounds.height ? bounds.x : bounds.y);
}

float IsoObjectModel::GetDepth() const {
    // For 2 by 3 cells the first term is 5 * 8 * 0.5 = 20; at screen y -100 the depth is 120 plus
    // the small terms.
    return std::abs((bounds.width + bounds.height) * 8 * 0.5f - screenPosition.y + depthKoef + depthError +
                    depthOffset);
}

Vec2 IsoObjectModel::GetWorldToScreenPoint(float stepX, float stepY) const {
    return CameraController::WorldToScreenPoint(screenPosition + Vec2{stepX, stepY});
}

void IsoObjectModel::SwitchInternalHiddenState(bool state) {
    internalHiddenStateEnabled = state;
    SwitchHiddenState();
}
