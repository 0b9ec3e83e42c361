/*
 * Runs tests of controls in an engine that has no screen: each test gets a fresh canvas, makes
 * views on it from templates and touches them through Input while the engine steps by 0.02
 * seconds. Places are given in canvas units from the lower left corner, and the touch helpers turn
 * them into pixels. The count of living objects must be the same before the start and after the
 * stop, so a test may keep none.
 */
#pragma once
#include <gtest/gtest.h>
#include "engine/Engine.h"
#include "engine/platform/Device.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Input.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "tests/data/SmallLibrary.h"

// With a finger whose owner has seen what lies there.
inline void PressCalmly(Vec2 pixels, int pointer = 0, bool finger = false) {
    do Engine::Step(0.02f);
    while (!Input::HasBeenSeen(pixels));
    Input::Press(pixels, pointer, finger);
}

// A canvas of 1920 x 1080 units on a screen of two thirds of that, and views as templates make them.
struct ControlsTest : testing::Test {
    static void SetUpTestSuite() { LoadSmallLibrary(); }
    void SetUp() override {
        Device::screenSize = {1280, 720};
        alive = Object::ReportAlive();
        Engine::Start(nullptr);
        canvas = SceneObject::Make("canvas");
        canvas->Add<Canvas>()->overlay = true;
        canvas->Add<CanvasFit>()->Apply();
    }
    void TearDown() override {
        Engine::Stop();
        EXPECT_EQ(Object::ReportAlive(), alive);
    }
    template<class T>
    T* Make(const char* name, Vec2 at, Vec2 size, SceneObject* parent = nullptr) {
        Value description;
        description["class"] = std::string(ShortTypeName(TypeName<T>()));
        description["name"] = name;
        Ref<SceneObject> made = Templates::Build(description);
        made->SetAnchors({0, 0}, {0, 0});
        made->SetPivot({0, 0});
        made->SetAnchoredPosition(at);
        made->SetSizeDelta(size);
        return Templates::Copy(made.get(), parent ? parent : canvas)->template Get<T>();
    }
    void Frames(float seconds) {
        // The rest is compared with 0.001 and not with 0, as taking 0.02 away again and again
        // leaves rounding errors; 0.1 gives five frames.
        for (; seconds > 0.001f; seconds -= 0.02f) Engine::Step(0.02f);
    }
    void Tap(Vec2 units) {
        PressCalmly(units * (2 / 3.f));
        Engine::Step(0.02f);
        Input::Release(units * (2 / 3.f));
        Engine::Step(0.02f);
    }
    void Drag(Vec2 from, Vec2 to, int steps = 6, bool release = true) {
        PressCalmly(from * (2 / 3.f));
        for (int i = 1; i <= steps; ++i) {
            Engine::Step(0.02f);
            Input::Move((from + (to - from) * (static_cast<float>(i) / static_cast<float>(steps))) * (2 / 3.f));
        }
        Engine::Step(0.02f);
        if (release) Input::Release(to * (2 / 3.f));
        Engine::Step(0.02f);
    }
    // The other way round from Tap: 1.5 undoes the two thirds, so a middle at pixel (640, 360)
    // becomes (960, 540).
    static Vec2 MiddleOf(const SceneObject* view) { return view->worldRect().center() * 1.5f; }
    SceneObject* canvas = nullptr;
    int alive = 0;
};
