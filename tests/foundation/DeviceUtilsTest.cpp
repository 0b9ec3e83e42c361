/*
 * Exercises the helpers around the device and the screen: safe areas, long presses, vibration,
 * languages, slow-step reports, templates and ready-made animations. The tests replace the global
 * Device values and the log hook with their own, then move time by hand with Frames, so that each
 * result follows from a known number of steps. TearDown puts these globals back and checks that no
 * engine object is left, so a test that leaks fails by itself.
 */
#include <gtest/gtest.h>
#include "engine/Engine.h"
#include "engine/platform/Preferences.h"
#include "engine/scene/Parts.h"
#include "foundation/AnimationUtil.h"
#include "foundation/DeviceUtils.h"
#include "foundation/LanguageUtil.h"
#include "foundation/PerformanceReporter.h"
#include "foundation/PrefabUtil.h"
#include "foundation/VibrationController.h"

namespace {
// An empty component that serves as the owner of a press counter and, through TEMPLATE, as the
// template found under the path Prefabs/Test/Host.
class TestHost : public Component {
    VIEW(TestHost)
};
PARTS(TestHost, Component)
TEMPLATE(TestHost, "Prefabs/Test/Host")

struct DeviceUtilsTest : testing::Test {
    void Frames(int count, float seconds) {
        while (count--) Engine::Step(seconds);
    }
    // Device and logHook are global, and the hooks capture locals of a test that are gone by now,
    // so they are cleared here. The engine has to stop before the count, as its scene still holds
    // objects.
    void TearDown() override {
        Engine::Stop();
        Device::safeArea = {0, 0, 1280, 720};
        Device::screenSize = {1280, 720};
        Device::vibrator = nullptr;
        logHook = nullptr;
        EXPECT_EQ(Object::ReportAlive(), 0);
    }
};
}  // namespace

TEST_F(DeviceUtilsTest, PanelsStayInsideTheSafeArea) {
    Device::screenSize = {1080, 2340};
    Device::safeArea = {0, 0, 1080, 2340};
    SceneObject* panel = SceneObject::Make("panel");
    panel->Add<SafeArea>();
    SceneObject::Make("watch")->Add<SafeAreaDetection>();
    int changes = 0;
    SafeAreaDetection::onSafeAreaChanged.Add(panel, [&](Rect) { ++changes; });
    // The first frame settles the starting area, so that the new height below is seen as one
    // change, however many frames follow.
    Frames(1, 0.1f);
    Device::safeArea.height = 2250;
    Frames(3, 0.1f);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(panel->anchorLow(), Vec2());
    // Anchors are shares of the screen: 2250 of 2340 pixels leave the top 90 free, while the width
    // stays at 1.
    EXPECT_EQ(panel->anchorHigh(), (Vec2{1, 2250.f / 2340}));
}

TEST_F(DeviceUtilsTest, ALongPressTicks) {
    auto counter = New<PressLongCounter>(SceneObject::Make("button")->Add<TestHost>());
    int ticks = 0;
    counter->counterSignal.Add(counter.get(), [&] { ++ticks; });
    // Counts the ticks of one press. The 30 frames after the release are part of the check: a
    // counter that ran on would add its ticks to the result.
    auto hold = [&](int frames) {
        ticks = 0;
        counter->StartCounter();
        Frames(frames, 1 / 60.f);
        counter->StopCounter();
        Frames(30, 1 / 60.f);
        return ticks;
    };
    // At 60 frames a second, 29 frames are just under half a second and too short for a tick. From
    // 41 to 60 frames the count goes from 1 to 20, one tick a frame.
    EXPECT_EQ(hold(29), 0);
    EXPECT_EQ(hold(41), 1);
    EXPECT_EQ(hold(60), 20);
}

TEST_F(DeviceUtilsTest, VibrationsPlayInOrderWhileSwitchedOn) {
    std::string played;
    bool on = false;
    auto* controller = VibrationController::Instance();
    // The switch is passed as a function and asked again later, so turning it on after Init takes
    // effect.
    controller->Init([&] { return on; });
    // Asks for another vibration while one is playing. The dash is written before the 3 of that
    // inner request, which shows that it waits for the current one to finish and doesn't play
    // inside it. The Peek asked for while switched off leaves no trace.
    Device::vibrator = [&](Vibration pattern) {
        played += std::to_string(int(pattern));
        if (pattern == Vibration::Pop) {
            controller->VibrateNope();
            played += "-";
        }
    };
    controller->VibratePeek();
    on = true;
    controller->VibratePop();
    controller->VibratePeek();
    controller->Vibrate();
    EXPECT_EQ(played, "1-320");
}

TEST_F(DeviceUtilsTest, Languages) {
    // The region is dropped from de-AT, but zh is accepted without a region only. Some codes are
    // changed to others, such as he to iw and id to in, and what isn't supported or is too short
    // gives en.
    for (auto [system, code] : {std::pair{"de-AT", "de"},
                                {"zh", "zh"},
                                {"zh-CN", "en"},
                                {"zh-TW", "en"},
                                {"he-IL", "iw"},
                                {"be", "by"},
                                {"id", "in"},
                                {"hr", "sh"},
                                {"hi-IN", "en"},
                                {"", "en"},
                                {"x", "en"},
                                {"en-GB", "en"}})
        EXPECT_EQ(LanguageUtil::GetISOCode(system), code) << system;
    LanguageUtil::StoreSelectedLanguage("fr");
    EXPECT_EQ(LanguageUtil::GetDefaultLanguage(), "fr");
    LanguageUtil::StoreSelectedLanguage("");
    EXPECT_EQ(LanguageUtil::GetDefaultLanguage(), "");
    // Stored preferences would otherwise carry the chosen language into later tests.
    Preferences::DeleteAll();

    EXPECT_EQ(PreloaderTranslator::Translate("ui_btn_play"), "[ui_btn_play]");
    std::string logged;
    logHook = [&](LogKind, const std::string& text) { logged += text; };
    PreloaderTranslator::Init("../world");
    // The failed load is logged, and yet the button's text is found afterwards: a bad path doesn't
    // leave the preloader without words.
    EXPECT_NE(logged.find("[preloader] unable to load `../world` translations"), logged.npos);
    EXPECT_EQ(PreloaderTranslator::Translate("ui_btn_play"), "Play");
    EXPECT_EQ(PreloaderTranslator::Translate("ui_x"), "[ui_x] is not translated");
}

TEST_F(DeviceUtilsTest, SlowStepsAreReported) {
    struct Sender : IPerformanceReportSender {
        std::string sent;
        void Send(const std::string& message, const PerformanceReport::Data& payload) override {
            sent += message + std::to_string(payload.size()) + "|";
        }
    } sender;
    PerformanceReporter reporter(sender);
    PerformanceReportFactory factory;
    // Start times below 15000 milliseconds, the negative one included, produce no report; 15000
    // itself does.
    for (int milliseconds : {-1, 14999, 15000, 16500}) reporter.Send(factory.CreateLibraryInitReport(milliseconds));
    reporter.Send(factory.CreateSlowResponseReport("2.5", {{"seconds", "2.5"}}));
    // The digit after each "s" is the payload's size, added by the Sender above: 0 for the two
    // library reports, 1 for the slow response.
    EXPECT_EQ(sender.sent,
              "[library] init. Time: 15s0|[library] init. Time: 16.5s0|[socket] slow response. Time: 2.5s1|");
}

TEST_F(DeviceUtilsTest, VersionAndSizes) {
    EXPECT_TRUE(VersionInfo::Load().Text().starts_with("v1."));
    for (auto [bytes, megabytes] : {std::pair{1048576, 1.}, {0, 0.}, {-5, 0.}, {1572864, 1.5}})
        EXPECT_EQ(DiskUtil::ConvertBytesToMegabytes(bytes), megabytes);
}

TEST_F(DeviceUtilsTest, TemplatesByPath) {
    TestHost* original = PrefabUtil::GetPrefab<TestHost>("Prefabs/Test/Host");
    ASSERT_TRUE(original);
    // GetPrefab hands out the same shared original each time, while GetPrefabInstance makes a new
    // copy. A part the template lacks gives null, but an instance from an unknown path throws.
    EXPECT_EQ(PrefabUtil::GetPrefab<TestHost>("Prefabs/Test/Host"), original);
    TestHost* one = PrefabUtil::GetPrefabInstance<TestHost>("Prefabs/Test/Host");
    EXPECT_NE(one, original);
    EXPECT_EQ(PrefabUtil::GetPrefabInstance<SceneObject>("Prefabs/Test/Host", one->node)->parent(), one->node);
    EXPECT_EQ(PrefabUtil::GetPrefab<SafeArea>("Prefabs/Test/Host"), nullptr);
    EXPECT_THROW(PrefabUtil::GetPrefabInstance<TestHost>("Prefabs/Test/None"), std::invalid_argument);
}

TEST_F(DeviceUtilsTest, ReadyMadeAnimations) {
    SceneObject* node = SceneObject::Make("node");
    node->SetScale(2);
    AnimationUtil::AnimationIncrease(node);
    // The animation sets its own starting scale at once and ends at 1, whatever the node had
    // before, here 2.
    EXPECT_EQ(node->scale().x, 1.3f);
    Frames(4, 0.1f);
    EXPECT_EQ(node->scale().x, 1);
    // Two pulses, each 0.25 seconds out and 0.25 back, last 1 second; no pulses last no time.
    EXPECT_EQ(AnimationUtil::Pulse(node, 2, 0.25f, 2)->duration(), 1);
    EXPECT_EQ(AnimationUtil::Pulse(node, 2, 0.25f, 0)->duration(), 0);
    Frames(5, 0.25f);
    EXPECT_EQ(node->scale().x, 1);

    node->SetRotation(10);
    auto* shake = AnimationUtil::AnimationShake(node);
    EXPECT_NEAR(shake->duration(), 4.42f, 1e-4f);
    Frames(1, 0.18f);
    // The shake is relative to the node's own angle, 10 + 3 = 13 after the first swing, and must
    // end on exactly 10 again.
    EXPECT_NEAR(node->rotation(), 13, 0.01f);
    Frames(30, 0.18f);
    EXPECT_EQ(node->rotation(), 10);

    node->SetPosition({5, 7});
    AnimationUtil::DoLocalJumpX(node, {5, 9}, 70, 0, 1);
    Frames(2, 0.25f);
    // Half way through the one second, x is the full 70 away from its start at 5, and y is midway
    // between 7 and 9.
    EXPECT_NEAR(node->position().x, 75, 0.01f);
    EXPECT_EQ(node->position().y, 8);
    Frames(2, 0.25f);
    EXPECT_EQ(node->position(), (Vec2{5, 9}));
}
