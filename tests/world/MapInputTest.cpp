/*
 * Feeds raw presses, moves and wheel turns to the engine and checks which gestures the location
 * input controller makes of them. The fixture writes each signal as a word into one string, which
 * Heard returns and empties. Time passes only through Frames, in steps of 1/60 second, so a test
 * sets the length of a press by counting frames.
 */
#include <gtest/gtest.h>
#include "engine/Engine.h"
#include "engine/platform/Device.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Input.h"
#include "engine/scene/World.h"
#include "world/input/LocationInputController.h"

namespace {
// Writes down what the raw pointer has become.
struct MapInputTest : testing::Test, Object {
    LocationInputController* controller = nullptr;
    std::string heard;
    float zoom = 0;

    void SetUp() override {
        Device::screenSize = {1280, 720};
        Engine::Start(nullptr);
        SceneObject::Make("camera")->Add<Camera>();
        auto* canvas = SceneObject::Make("canvas");
        canvas->Add<Canvas>()->overlay = true;
        canvas->Add<CanvasFit>()->Apply();
        // Sits in the middle of the canvas, so a press at 640, 360 hits it and one at 200, 200
        // doesn't.
        auto* button = SceneObject::Make("button", canvas);
        button->SetSizeDelta({300, 300});
        button->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
        button->Add<PlateView>();
        controller = SceneObject::Make("input")->Add<LocationInputController>();
        controller->SetEnabled(true);
        controller->OnPressStart.Add(this, [this](Vec2) { heard += "start "; });
        controller->OnPress.Add(this, [this](Vec2) { heard += "tap "; });
        controller->OnLongPress.Add(this, [this](Vec2) { heard += "long "; });
        controller->OnPressEnd.Add(this, [this](Vec2) { heard += "end "; });
        controller->OnMove.Add(this, [this](Vec2, bool isDrag) {
            // Moves without a drag are left out, and repeated ones make one word, so the number of
            // frames doesn't change the result.
            if (isDrag && !heard.ends_with("drag ")) heard += "drag ";
        });
        controller->OnZoom.Add(this, [this](float delta) {
            zoom += delta;
            if (!heard.ends_with("zoom ")) heard += "zoom ";
        });
        Frames(2);
    }
    void TearDown() override {
        Engine::Stop();
        Object::Sweep();
    }
    static void Frames(int count) {
        for (int i = 0; i < count; ++i) Engine::Step(1 / 60.f);
    }
    std::string Heard() { return std::exchange(heard, ""); }
};
}  // namespace

TEST_F(MapInputTest, KnowsTapsDragsAndLongPresses) {
    // A shift of 20, 10 is still a tap, one of 60 a drag. 10 frames are about 0.17 seconds and 50
    // about 0.83, long enough for a long press unless a drag came first. A press on the button
    // gives no start, but its end is still heard.
    struct {
        const char* what;
        Vec2 from, to;
        int frames;
        const char* heard;
    } cases[] = {
        {"a tap with a shaking finger", {200, 200}, {220, 210}, 10, "start tap end "},
        {"a drag", {200, 200}, {260, 200}, 10, "start drag end "},
        {"a long press", {200, 200}, {200, 200}, 50, "start long end "},
        {"a long press that moved first", {200, 200}, {260, 200}, 50, "start drag end "},
        {"a press on a button", {640, 360}, {640, 360}, 50, "end "},
        {"a drag from a button", {640, 360}, {200, 360}, 10, "drag end "},
    };
    for (bool finger : {false, true})
        for (auto& one : cases) {
            Input::Press(one.from, 0, finger);
            Frames(1);
            Input::Move(one.to);
            Frames(one.frames);
            Input::Release(one.to);
            Frames(2);
            EXPECT_EQ(Heard(), one.heard) << one.what << (finger ? ", by finger" : "");
        }
}

TEST_F(MapInputTest, TwoFingersZoomAndNeverTap) {
    Input::Press({400, 300}, 0, true);
    Frames(1);
    Input::Press({600, 300}, 1, true);
    Frames(2);
    Input::Move({700, 300}, 1);
    Frames(1);
    // The fingers go from 200 to 300 apart, and the zoom is the old distance minus the new one.
    EXPECT_FLOAT_EQ(zoom, -100);  // apart: closer
    Input::Release({700, 300}, 1);
    Input::Release({400, 300}, 0);
    Frames(3);
    EXPECT_EQ(Heard(), "start zoom end ");
}

TEST_F(MapInputTest, TheWheelWaitsForTheButton) {
    Input::Wheel(1);
    Frames(1);
    EXPECT_GT(zoom, 0);
    Input::Press({200, 200});
    Frames(1);
    // Cleared while the button is down, so that it shows only what the second turn of the wheel
    // does.
    zoom = 0;
    Input::Wheel(1);
    Frames(1);
    EXPECT_EQ(zoom, 0);
    Input::Release({200, 200});
    controller->SetEnabled(false);
    // Throws away what was heard so far; only the press on the disabled controller counts.
    Heard();
    Input::Press({200, 200});
    Frames(50);
    EXPECT_EQ(Heard(), "");
}
