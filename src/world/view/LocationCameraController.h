#pragma once
#include "engine/scene/Tween.h"
#include "foundation/Action.h"
#include "world/Forward.h"
#include "world/view/CameraController.h"

struct LocationCameraConfig;

struct CameraEffectType {
    static constexpr auto EXPLOSION = "explosion";
};

// How much stronger than the least an explosion of this quality is.
struct CameraEffectParams {
    static float GetExplosionBrightness(const std::string& quality);
    static float GetExplosionGamma(const std::string& quality);
    static float GetExplosionDistance(const std::string& quality);
};

// Moves and zooms the view of a location and keeps it inside the location's rectangle. All positions are points of the
// drawing plane; a dragged one stays under the finger.
class LocationCameraController : public Object {
public:
    LocationCameraController();
    ~LocationCameraController() override;
    void ReadZoomConfig();  // the limits and the first size; the game data may come later than the camera
    void SetLocationConfig(const LocationCameraConfig* config);

    Vec2 cameraPosition() const { return CameraController::position(); }
    Vec2 cameraStartDragPosition() const { return _cameraStartDragPosition; }
    void StartMoveCameraByInput(Vec2 position);
    Vec2 MoveCameraByInput(Vec2 position);  // how far the view's content moved
    void MoveCameraByInputAndDispatch(Vec2 position, bool scaleToOrthographicRect);
    void ResetCameraStartDragPosition() { _cameraStartDragPosition = {}; }
    void InertiaMoveCamera();  // glides on after a quick drag
    void StopCameraMoveAnimation();

    void SetZoom(float delta);  // above 0 widens the view
    void RecalculateZoom(float newSize);
    void SetZoomSmooth(float size, float duration);
    void RestoreZoom(float duration) { SetZoomSmooth(_orthoRestoringZoom, duration); }
    float ScaleToZoom(float value) const { return CameraController::orthographicSize() * value / zoomOutMax; }

    void SetPosition(Vec2 position, Ref<IAction> onCompleteAction, bool fixedSpeed);
    void MoveCameraToTarget(const IsoObjectModel* entity, Vec2 offset, Ref<IAction> onCompleteAction);
    void MoveCameraToPosition(Vec2 worldPoint, Ref<IAction> onCompleteAction) {
        SetPosition(worldPoint, std::move(onCompleteAction), true);
    }

    Rect GetCameraWorldOrthographicRect() const { return GetCameraWorldOrthographicRect(cameraPosition()); }
    Rect GetCameraWorldOrthographicRect(Vec2 position) const;
    Vec2 CalcCameraPositionInRect(const Rect& targetRect) const {
        return CalcCameraPositionInRect(targetRect, cameraPosition());
    }
    Vec2 CalcCameraPositionInRect(const Rect& targetRect, Vec2 targetPosition) const;
    Rect GetCameraCenterRect() const;
    void HoldPositionInsideCenterRect(Vec2 position);  // one frame's step after what is held at the edge

    static constexpr float CameraMoveSpeed = 300, deceleration = 25000, inertiaMoveMinSpeed = 1000;
    static constexpr float WORLD_WIDTH = 6144, WORLD_HEIGHT = 4096, BACKGROUND_Y_OFFSET = -368;
    static constexpr Rect DefaultWorldRect{-WORLD_WIDTH / 2, -WORLD_HEIGHT - BACKGROUND_Y_OFFSET, WORLD_WIDTH,
                                           WORLD_HEIGHT};

    Signal<Vec2> onCameraMove;   // in widths of the view
    Signal<float> onCameraZoom;  // the new size
    // in units of the widest view
    struct {
        float left = 100, bottom = 100, right = 100, top = 100;
    } cameraRectMargins;

private:
    void MoveTo(Vec2 position, float viewWidth);

    static constexpr float _orthoZoomSpeed = 0.5f;
    float zoomOutMin = 0, zoomOutMax = 0;
    Rect worldRect = DefaultWorldRect;
    Vec2 dragVector;  // the last step, before it was held inside the rectangle
    double dragTime = 0;
    Vec2 _cameraStartDragPosition;  // 0: nothing is dragged
    Vec2 inertiaTweenVector3;
    float _orthoRestoringZoom = 0;
    Ref<Tween> zoomTween;
};
