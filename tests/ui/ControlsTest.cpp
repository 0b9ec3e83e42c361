#include <gtest/gtest.h>
#include "engine/Controls.h"
#include "engine/Device.h"
#include "engine/Engine.h"
#include "engine/Parts.h"
#include "engine/ScrollArea.h"
#include "engine/Templates.h"
#include "ui/BaseRenderableItem.h"
#include "ui/Buttons.h"
#include "ui/Hints.h"
#include "ui/Icon.h"
#include "ui/ImageLoader.h"
#include "ui/NotificationCircle.h"
#include "ui/ProgressBars.h"

namespace {
class Jar : public InteractiveUIComponent {
    void OnMouseClickHandler() override { ShowHint(); }
    IHintView* CreateHint() override { return Templates::Create<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView"); }
    void InitHint() override { As<HintBaseView>(hint)->Init("Honey", "From the hives behind the mill; the bees like clover best."); }
    VIEW(Jar)
};
PARTS(Jar, InteractiveUIComponent)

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

TEST_F(ControlsTest, ListsScrollUnderTheirButtons) {
    // Ten buttons, 120 units from one to the next, in a view of 400
    auto* list = SceneObject::Make("list", canvas);
    list->SetAnchors({0, 0}, {0, 0});
    list->SetOffsets({100, 100}, {400, 500});
    auto* content = SceneObject::Make("content", list);
    content->SetAnchors({0, 1}, {1, 1});
    content->SetPivot({0.5f, 1});
    content->SetSizeDelta({0, 1200});
    auto* area = list->Add<ScrollArea>();
    area->content = content;
    list->Add<ClipMask>();
    std::string clicked;
    for (int i = 0; i < 10; ++i) {
        auto* button = Make<BaseButtonSimple>("row", {10, 1200 - (i + 1) * 120.f}, {280, 100}, content);
        button->OnButtonClickSignal.Add(button, [&clicked, i] { clicked += std::to_string(i); });
    }
    Frames(0.1f);
    const Vec2 start = content->anchoredPosition();
    Tap({250, 440});
    EXPECT_EQ(clicked, "0");

    auto drag = [&](Vec2 from, Vec2 to, int steps) {
        Input::Press(from * (2 / 3.f));
        for (int i = 1; i <= steps; ++i) {
            Engine::Step(0.02f);
            Input::Move((from + (to - from) * (static_cast<float>(i) / static_cast<float>(steps))) * (2 / 3.f));
        }
        Engine::Step(0.02f);
        Input::Release(to * (2 / 3.f));
        Engine::Step(0.02f);
    };
    drag({250, 200}, {250, 320}, 6);
    EXPECT_NEAR(content->anchoredPosition().y, start.y + 130, 11);
    Frames(0.2f);
    EXPECT_GT(content->anchoredPosition().y, start.y + 150);  // it goes on by itself
    EXPECT_EQ(clicked, "0");

    drag({250, 200}, {250, 490}, 1);  // and never stays beyond its end
    for (int i = 0; i < 4; ++i) drag({250, 200}, {250, 490}, 3);
    Frames(2);
    EXPECT_NEAR(area->normalizedPosition().y, 0, 0.001f);
    Tap({250, 150});
    EXPECT_EQ(clicked, "09");

    area->SetNormalizedPosition({0, 1});
    EXPECT_NEAR(content->anchoredPosition().y, start.y, 0.01f);
    EXPECT_NEAR(area->room().y, 800, 0.01f);
}

TEST_F(ControlsTest, HintsShowBesideTheirControls) {
    struct { Vec2 place, pivot; } cases[] = {{{900, 500}, {0.5f, 0}}, {{900, 960}, {0.5f, 1}}, {{20, 500}, {0, 0.5f}}, {{1800, 500}, {1, 0.5f}}};
    for (auto& [place, pivot] : cases) {
        auto* jar = Make<Jar>("jar", place, {100, 100});
        jar->node->Add<Graphic>();
        const Vec2 middle = place + Vec2{50, 50};
        Tap(middle);
        Frames(0.5f);
        auto* shown = HintController::Instance()->node->GetBelow<HintBaseView>();
        ASSERT_TRUE(shown);
        EXPECT_EQ(shown->node->pivot(), pivot) << shown->width() << " x " << shown->height();
        EXPECT_EQ(shown->alpha(), 1);
        EXPECT_TRUE((Rect{0, 0, 1280, 720}).Contains(shown->node->worldRect().low()));
        EXPECT_TRUE((Rect{0, 0, 1280, 720}).Contains(shown->node->worldRect().high()));
        EXPECT_FALSE(shown->node->worldRect().Contains(middle * (2 / 3.f)));
        auto isShown = [&] { return HintController::Instance()->node->childCount() > 0; };
        Tap(shown->node->worldRect().center() * 1.5f);
        EXPECT_TRUE(isShown());
        Tap(middle);  // the second tap closes it, the third shows it again
        Frames(0.1f);
        EXPECT_FALSE(isShown());
        Tap(middle);
        Frames(0.1f);
        EXPECT_TRUE(isShown());
        Tap({700, 300});
        EXPECT_FALSE(isShown());
        jar->node->DestroyNow();
    }
}
