/*
 * Moves the camera by drag, glide, tween or single steps, and zooms it, with
 * CalcCameraPositionInRect keeping the view inside worldRect. A drag goes from
 * StartMoveCameraByInput through MoveCameraByInput to InertiaMoveCamera, which works from the last
 * step and its time. Moves share the camera's transform as their tween target, so a new one ends
 * the one before, while the smooth zoom runs on its own. Listeners learn of changes through
 * onCameraMove and onCameraZoom.
 */
#include "world/view/LocationCameraController.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/objects/Stocks.h"
#include "data/raw/Locations.h"
#include "engine/core/Time.h"
#include "engine/platform/Device.h"
#include "world/entities/IsoObjectModel.h"

// Takes the limit from the game data, or the usual value as long as no config is loaded.
static float Zoom(int GameConfig::* limit, int usual) {
    auto& config = Library::Instance().config;
    return static_cast<float>(config ? (*config).*limit : usual);
}

float CameraEffectParams::GetExplosionBrightness(const std::string& quality) {
    return quality == CameraEffectQuality::HIGH ? 2 : 1;
}

float CameraEffectParams::GetExplosionGamma(const std::string& quality) {
    return quality == CameraEffectQuality::HIGH ? 1.5f : 1;
}

// The one value that tells MEDIUM from the rest; an unknown quality counts as the least.
float CameraEffectParams::GetExplosionDistance(const std::string& quality) {
    if (quality == CameraEffectQuality::HIGH) return 2;
    return quality == CameraEffectQuality::MEDIUM ? 1.5f : 1;
}

LocationCameraController::LocationCameraController() { ReadZoomConfig(); }
LocationCameraController::~LocationCameraController() = default;

void LocationCameraController::ReadZoomConfig() {
    zoomOutMin = Zoom(&GameConfig::mobileZoomMin, GameConfig::DEFAULT_MOBILE_ZOOM_MIN);
    // The upper limit never falls below the lower one, as std::clamp in the zoom methods requires.
    zoomOutMax = std::max(Zoom(&GameConfig::mobileZoomMax, GameConfig::DEFAULT_MOBILE_ZOOM_MAX), zoomOutMin);
    _orthoRestoringZoom = Zoom(&GameConfig::mobileZoomDefault, GameConfig::DEFAULT_MOBILE_ZOOM_DEFAULT);
    CameraController::SetOrthographicSize(_orthoRestoringZoom);
}

// Without a config the default rectangle applies. The camera itself is not moved here; the new
// bounds count from the next move or zoom on.
void LocationCameraController::SetLocationConfig(const LocationCameraConfig* config) {
    worldRect = DefaultWorldRect;
    if (config)
        worldRect = {static_cast<float>(config->x), static_cast<float>(config->y), static_cast<float>(config->width),
                     static_cast<float>(config->height)};
}

Rect LocationCameraController::GetCameraWorldOrthographicRect(Vec2 position) const {
    // The size is half the height, so the width follows from the screen's shape: a size of 540 on
    // 1920 by 1080 pixels gives half = 960 and a view of 1920 by 1080 units.
    const float size = CameraController::orthographicSize(), half = size * Device::screenSize.x / Device::screenSize.y;
    return {position.x - half, position.y - size, 2 * half, 2 * size};
}

Vec2 LocationCameraController::CalcCameraPositionInRect(const Rect& rect, Vec2 position) const {
    const Rect view = GetCameraWorldOrthographicRect(position);
    // In a rectangle from -3072 to 3072, a view 1920 wide around x = 3000 would start at 2040; it
    // is held at 1152, which puts the centre at 2112. The lower bound is applied last, so a view
    // larger than the rectangle lines up with its left or bottom edge.
    return Vec2{std::max(std::min(view.x, rect.right() - view.width), rect.x),
                std::max(std::min(view.y, rect.top() - view.height), rect.y)} +
           view.size() / 2;
}

// The camera's own changes; views that float over the map move along.
void LocationCameraController::MoveTo(Vec2 position, float viewWidth) {
    // Sent before the position is set, because it needs the old one. The sign is that of the
    // content, which moves against the camera.
    onCameraMove.Invoke((cameraPosition() - position) / viewWidth);
    CameraController::cameraTransform()->SetPosition(position);
}

void LocationCameraController::StartMoveCameraByInput(Vec2 position) {
    StopCameraMoveAnimation();
    _cameraStartDragPosition = position;
}

Vec2 LocationCameraController::MoveCameraByInput(Vec2 position) {
    StopCameraMoveAnimation();
    if (_cameraStartDragPosition.length() < 1e-5f) _cameraStartDragPosition = position;
    // The grabbed point returns under the finger: grabbed at x = 100 and now at 130, the camera
    // goes 30 to the left and the result is 30 to the right.
    const Vec2 before = cameraPosition(), target = before + _cameraStartDragPosition - position,
               now = CalcCameraPositionInRect(worldRect, target);
    CameraController::cameraTransform()->SetPosition(now);
    // Kept as the finger asked for it, even where the rectangle stopped the camera;
    // InertiaMoveCamera takes its direction and speed from it.
    dragVector = target - before;
    dragTime = Time::realTime;
    return before - now;
}

void LocationCameraController::MoveCameraByInputAndDispatch(Vec2 position, bool scaleToOrthographicRect) {
    const Vec2 step = MoveCameraByInput(position);
    onCameraMove.Invoke(scaleToOrthographicRect ? step / GetCameraWorldOrthographicRect().width : step);
}

void LocationCameraController::InertiaMoveCamera() {
    StopCameraMoveAnimation();
    const float way = dragVector.length();
    if (way == 0 || Time::unscaledFrameTime <= 0) return;
    // Braking evenly from speed v takes v / deceleration seconds and half of v times that as
    // distance: 50 units in a frame of 1/60 second are 3000 a second, which gives 0.12 seconds and
    // 180 units.
    const float speed = way / Time::unscaledFrameTime, seconds = speed / deceleration, distance = speed * seconds / 2;
    // The longer the rest, the longer the glide has to be: one of 180 units still starts up to
    // 0.18 seconds after the last step.
    if (distance < inertiaMoveMinSpeed * static_cast<float>(Time::realTime - dragTime))
        return;  // the finger rested first
    inertiaTweenVector3 = cameraPosition();
    const float viewWidth = GetCameraWorldOrthographicRect().width;
    Tween::To([this] { return inertiaTweenVector3; },
              [this, viewWidth](Vec2 reached) {
                  inertiaTweenVector3 = reached;
                  const Vec2 inside = CalcCameraPositionInRect(worldRect, reached);
                  // The tween runs on its own point, which may leave the rectangle. Once the held
                  // position no longer changes, the edge is reached and the glide ends; along an
                  // edge it can still slide.
                  if ((inside - cameraPosition()).length() < 1e-5f) StopCameraMoveAnimation();
                  else MoveTo(inside, viewWidth);
              },
              inertiaTweenVector3 + dragVector / way * distance, seconds)
        ->SetTarget(CameraController::cameraTransform());
}

// The smooth zoom has this controller as its target and so goes on.
void LocationCameraController::StopCameraMoveAnimation() { Tween::KillAll(CameraController::cameraTransform()); }

void LocationCameraController::SetZoom(float delta) {
    const float size =
        std::clamp(CameraController::orthographicSize() + _orthoZoomSpeed * delta, zoomOutMin, zoomOutMax);
    // At a limit nothing changes, and listeners hear nothing.
    if (size != CameraController::orthographicSize()) RecalculateZoom(size);
}

void LocationCameraController::RecalculateZoom(float newSize) {
    CameraController::SetOrthographicSize(newSize);
    // After the size is set, since the view's rectangle depends on it: a wider view near an edge
    // would reach past it.
    CameraController::cameraTransform()->SetPosition(CalcCameraPositionInRect(worldRect));
    onCameraZoom.Invoke(newSize);
}

void LocationCameraController::SetZoomSmooth(float size, float duration) {
    // Remembers the size for RestoreZoom, which passes this very field; size is a copy, so
    // overwriting the field does no harm.
    _orthoRestoringZoom = CameraController::orthographicSize();
    size = std::clamp(size, zoomOutMin, zoomOutMax);
    if (size == _orthoRestoringZoom) return;
    if (zoomTween) zoomTween->Kill();
    zoomTween = Tween::To([] { return CameraController::orthographicSize(); },
                          [this](float value) { RecalculateZoom(value); }, size, duration)
                    ->SetTarget(this);
}

void LocationCameraController::SetPosition(Vec2 position, Ref<IAction> onCompleteAction, bool fixedSpeed) {
    StopCameraMoveAnimation();
    const Vec2 target = CalcCameraPositionInRect(worldRect, position);
    const float viewWidth = GetCameraWorldOrthographicRect().width;
    Tween::To([this] { return cameraPosition(); }, [this, viewWidth](Vec2 at) { MoveTo(at, viewWidth); }, target,
              fixedSpeed ? 0.5f : (target - cameraPosition()).length() / ScaleToZoom(CameraMoveSpeed))
        ->SetTarget(CameraController::cameraTransform())
        ->OnComplete([action = std::move(onCompleteAction)] {
            if (action) action->Execute();
        });
}

void LocationCameraController::MoveCameraToTarget(const IsoObjectModel* entity, Vec2 offset,
                                                  Ref<IAction> onCompleteAction) {
    SetPosition(entity->screenPosition + offset, std::move(onCompleteAction), true);
}

Rect LocationCameraController::GetCameraCenterRect() const {
    // The margins shrink with the view and keep their share of the screen: 100 units at the widest
    // size are 50 at half of it.
    const float scale = ScaleToZoom(1);
    const Rect view = GetCameraWorldOrthographicRect();
    const auto& edge = cameraRectMargins;
    return {view.x + edge.left * scale, view.y + edge.bottom * scale, view.width - (edge.left + edge.right) * scale,
            view.height - (edge.bottom + edge.top) * scale};
}

// Asked anew on every frame, where a tween would never get to its first step.
void LocationCameraController::HoldPositionInsideCenterRect(Vec2 position) {
    StopCameraMoveAnimation();
    if (GetCameraCenterRect().Contains(position)) return;
    const Vec2 way = CalcCameraPositionInRect(worldRect, position) - cameraPosition();
    // The camera is as close as the rectangle allows; this also keeps the division below from a
    // length of 0.
    if (way.length() < 1e-5f) return;
    const float speed = 2 * ScaleToZoom(CameraMoveSpeed);  // that with which an eased move sets out
    // At most the whole way, so a long frame does not overshoot. At the widest view, 1/60 second
    // allows 600 / 60 = 10 units, a quarter of a way of 40.
    const float share = std::min(speed * Time::frameTime / way.length(), 1.f);
    MoveTo(cameraPosition() + way * share, GetCameraWorldOrthographicRect().width);
}
