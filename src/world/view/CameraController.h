#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/World.h"

// The camera that looks at the location. Pixels count from the lower left corner of the screen.
class CameraController {
public:
    static Camera* camera();  // made when the scene has none
    static SceneObject* cameraTransform() { return camera()->node; }
    static Vec2 position() { return cameraTransform()->position(); }
    static Vec2 ScreenToWorldPoint(Vec2 pixel) { return camera()->screenToWorld(pixel); }
    static Vec2 WorldToScreenPoint(Vec2 point) { return camera()->worldToScreen(point); }
    static float orthographicSize() { return camera()->size(); }  // half the height of the view, in units
    static void SetOrthographicSize(float value);
    static float GetInversedOrthographicScale();  // units in a pixel

    static Signal<> zoomChangeSignal;
};
