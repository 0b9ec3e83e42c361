/*
 * Sets the main camera's zoom, making a camera if there is none, and then signals it.
 */
#include "world/view/CameraController.h"
#include "engine/platform/Device.h"

Signal<> CameraController::zoomChangeSignal;

Camera* CameraController::camera() {
    Camera* camera = Camera::main();
    return camera ? camera : SceneObject::Make("camera")->Add<Camera>();
}

void CameraController::SetOrthographicSize(float value) {
    camera()->SetSize(value);
    zoomChangeSignal.Invoke();
}

// World units per screen pixel: size 300 on a height of 600 gives 1.
float CameraController::GetInversedOrthographicScale() { return 2 * orthographicSize() / Device::screenSize.y; }
