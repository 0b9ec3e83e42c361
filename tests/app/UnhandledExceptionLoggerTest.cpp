/*
 * Checks the panel that shows uncaught exceptions, from the thrown error through the exception
 * hook to the visible report, the clipboard and the close button. A second test checks that a
 * failed assertion reaches the same hook before the process dies.
 */
#include <gtest/gtest.h>
#include "app/base/LocalSetting.h"
#include "app/shell/UnhandledExceptionLogger.h"
#include "engine/Engine.h"
#include "engine/core/ExceptionHook.h"
#include "engine/platform/Device.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Templates.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"

TEST(UnhandledExceptionLogger, ShowsTheFirstReportUntilItIsClosed) {
    Ref<Screen> screen = Screen::InMemory(1280, 720);
    LocalSetting::Init();
    logHook = [](LogKind, const std::string&) {};
    Engine::Start(screen);
    auto* canvas = SceneObject::Make("canvas");
    canvas->Add<Canvas>()->overlay = true;
    canvas->Add<CanvasFit>()->Apply();
    auto* panel = Templates::Create<UnhandledExceptionLogger>("Prefabs/View/UnhandledExceptionLogger", canvas);
    ASSERT_TRUE(panel);
    EXPECT_FALSE(panel->bg->visible());
    // A logged error is not an exception and must leave the panel hidden.
    Log(LogKind::Error, "an error is none");
    EXPECT_FALSE(panel->bg->visible());
    Guarded([] { throw std::runtime_error("the barn is empty, and nobody has looked into it for a long time"); });
    // Thrown while the panel is open, so the first report has to stay.
    Guarded([] { throw std::runtime_error("second"); });
    EXPECT_TRUE(panel->bg->visible());
    const std::string report =
        "OUTPUT:\nthe barn is empty, and nobody has looked into it for a long time\nSTACK:\n" + panel->stack;
    EXPECT_NE(panel->stack.find("[0x"), std::string::npos);
    EXPECT_EQ(panel->label->text(), report);
    for (int i = 0; i < 5; ++i) Engine::Step(0.1f);
    screen->SavePng("build/exception-panel.png");
    panel->copyReportButton->onButtonClick.Invoke();
    EXPECT_EQ(Device::clipboard(), report);
    panel->closeButton->onButtonClick.Invoke();
    EXPECT_FALSE(panel->bg->visible());
    // Closing makes room for a new report, so this one is taken.
    Guarded([] { throw std::runtime_error("third"); });
    EXPECT_EQ(panel->output, "third");
    Engine::Stop();
    // Stopping the engine ends the panel, which must not leave its hook behind.
    EXPECT_FALSE(exceptionHook);
    logHook = nullptr;
}

TEST(UnhandledExceptionLogger, HearsOfAFailedAssertion) {
    // This style runs the test program anew for the dying part instead of going on from a bare
    // fork, which matters when threads may exist.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    auto breakDown = [] {
        exceptionHook = [](const std::string& text, const std::string&) {
            std::fprintf(stderr, "reported %s\n", text.c_str());
        };
        // The hook was set just above, so the condition is false and the assertion fails.
        ASSERT(exceptionHook == nullptr);
    };
    EXPECT_DEATH(breakDown(), "reported .*broken: exceptionHook");
}
