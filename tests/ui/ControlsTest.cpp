#include <gtest/gtest.h>
#include "engine/Controls.h"
#include "engine/Device.h"
#include "engine/Engine.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "ui/BaseRenderableItem.h"
#include "ui/Buttons.h"
#include "ui/Icon.h"
#include "ui/ImageLoader.h"
#include "ui/NotificationCircle.h"
#include "ui/ProgressBars.h"

namespace {
// A canvas of 1920 x 1080 units on a screen of two thirds of that, and views as templates make them.
struct ControlsTest : testing::Test {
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
    template<class T> T* Make(const char* name, Vec2 at, Vec2 size, SceneObject* parent = nullptr) {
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
        for (; seconds > 0.001f; seconds -= 0.02f) Engine::Step(0.02f);
    }
    void Tap(Vec2 units) {
        Input::Press(units * (2 / 3.f));
        Engine::Step(0.02f);
        Input::Release(units * (2 / 3.f));
        Engine::Step(0.02f);
    }
    SceneObject* canvas = nullptr;
    int alive = 0;
};
}

TEST_F(ControlsTest, SimpleButtonsAnswerAThumb) {
    auto* button = Make<ButtonSimpleWithLabel>("sell", {100, 100}, {280, 60});
    int clicks = 0;
    button->onButtonClick.Add(button, [&] { ++clicks; });
    Tap({200, 130});
    Tap({200, 79});  // small plates take presses of 108 units
    EXPECT_EQ(clicks, 2);
    Tap({200, 70});
    EXPECT_EQ(clicks, 2);
}
