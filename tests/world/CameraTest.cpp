/*
 * Drives a LocationCameraController on a running engine with a 1600 by 900 screen, by finger, zoom
 * and target. The fixture gives each test a fresh camera, and time passes only when a test steps
 * the engine. Drag turns a pixel into a world point through the camera as it stands at that
 * moment, so equal pixels mean other world points once the camera has moved.
 */
#include <gtest/gtest.h>
#include "engine/Engine.h"
#include "engine/platform/Device.h"
#include "world/view/LocationCameraController.h"

namespace {
struct CameraTest : testing::Test {
    void SetUp() override {
        Device::screenSize = {1600, 900};
        Engine::Start(nullptr);
        camera = New<LocationCameraController>();
    }
    void TearDown() override {
        camera = nullptr;
        Engine::Stop();
    }
    // The finger at this pixel, as the map input passes it on.
    void Drag(Vec2 pixel) { camera->MoveCameraByInput(CameraController::ScreenToWorldPoint(pixel)); }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) Engine::Step(1 / 60.f);
    }
    Ref<LocationCameraController> camera;
};
}  // namespace

TEST_F(CameraTest, TheTouchedPointStaysUnderTheFinger) {
    CameraController::cameraTransform()->SetPosition({0, -1000});
    const Vec2 touched = CameraController::ScreenToWorldPoint({400, 400});
    Drag({400, 400});
    EXPECT_EQ(camera->cameraPosition(), Vec2(0, -1000));
    Drag({500, 430});
    EXPECT_LT((CameraController::ScreenToWorldPoint({500, 430}) - touched).length(), 0.01f);
    for (int i = 0; i < 100; ++i) {
        Drag({500, 430});
        // Without this the next touch would count as more of the same drag. A round pulls back
        // 1000 pixels, then drags 1500 from a new start, so the view drifts left until its edge
        // stops at -3072.
        camera->ResetCameraStartDragPosition();
        Drag({0, 430});
        Drag({1500, 430});
    }
    EXPECT_NEAR(camera->GetCameraWorldOrthographicRect().x, -3072, 0.01f);
}

TEST_F(CameraTest, GlidesAfterAQuickDragOnly) {
    for (double rest : {0.1, 0.2}) {
        CameraController::cameraTransform()->SetPosition({0, -1000});
        Frames(1);
        camera->ResetCameraStartDragPosition();
        camera->MoveCameraByInput({50, -1000});
        camera->MoveCameraByInput({0, -1000});  // 50 units in a frame of 1/60 s
        EXPECT_EQ(camera->cameraPosition(), Vec2(50, -1000));
        // The rest between the last move and letting go decides: after 0.1 s the camera glides 180
        // units beyond the dragged 50, after 0.2 s it stays at 50.
        Engine::Step(static_cast<float>(rest));
        Engine::Step(1 / 60.f);
        camera->InertiaMoveCamera();
        Frames(30);
        EXPECT_NEAR(camera->cameraPosition().x, rest < 0.15 ? 230 : 50, 0.5f);
    }
}

TEST_F(CameraTest, ZoomsWithinItsLimits) {
    int zooms = 0;
    camera->onCameraZoom.Add(camera, [&](float) { ++zooms; });
    camera->SetZoom(-10);
    EXPECT_EQ(zooms, 0);
    camera->SetZoom(10000);
    EXPECT_EQ(CameraController::orthographicSize(), 500);
    camera->SetZoomSmooth(300, 0.1f);
    Frames(10);
    EXPECT_EQ(CameraController::orthographicSize(), 300);
    // Restoring swaps the present size with the one before the last change: 300 goes back to 500,
    // and a second call returns to 300.
    camera->RestoreZoom(0.1f);
    Frames(10);
    EXPECT_EQ(CameraController::orthographicSize(), 500);
    camera->RestoreZoom(0.1f);
    Frames(10);
    EXPECT_EQ(CameraController::orthographicSize(), 300);
}

TEST_F(CameraTest, GoesToATargetAndTellsWhenItIsThere) {
    bool there = false;
    Vec2 moved;
    camera->onCameraMove.Add(camera, [&](Vec2 step) { moved += step; });
    CameraController::cameraTransform()->SetPosition({0, -1000});
    camera->MoveCameraToPosition({100, -1200}, New<CustomAction>([&] { there = true; }));
    Frames(20);
    EXPECT_FALSE(there);
    Frames(15);
    EXPECT_TRUE(there);
    EXPECT_EQ(camera->cameraPosition(), Vec2(100, -1200));
    // The signal reports steps as shares of the view's width, against the camera's direction: 100
    // units to the right in a view 1066.7 wide add up to about -0.094.
    EXPECT_NEAR(moved.x, -100 / (600 * 16 / 9.f), 1e-4f);
    camera->HoldPositionInsideCenterRect({100, -1200});
    Frames(5);
    EXPECT_EQ(camera->cameraPosition(), Vec2(100, -1200));
    for (int i = 0; i < 30; ++i) {
        // The target is set anew 500 units ahead of the camera, so it is never reached; 30 frames
        // bring 180 units.
        camera->HoldPositionInsideCenterRect(camera->cameraPosition() + Vec2{500, 0});
        Frames(1);
    }
    EXPECT_NEAR(camera->cameraPosition().x, 280, 1);
    Frames(30);  // let go, it stands
    EXPECT_NEAR(camera->cameraPosition().x, 280, 1);
}
