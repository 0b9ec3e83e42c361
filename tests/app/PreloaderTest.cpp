/*
 * Drives the loading screen from its model and reads the result off the view. A fixture starts the
 * engine, builds a canvas, and joins model, controller and view; the tests then change the model's
 * phase, let time pass and look at text, bar and buttons. Taps go through the input system at the
 * place where a button is drawn, so layout and hit testing are covered too. The last test draws
 * into memory at several sizes and saves pictures.
 */
#include <gtest/gtest.h>
#include "app/base/PreloaderModel.h"
#include "app/shell/PreloaderView.h"
#include "engine/Engine.h"
#include "engine/platform/Device.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Input.h"
#include "foundation/Ticker.h"
#include "services/support/WebGLSupportService.h"
#include "ui/DefaultLayout.h"
#include "ui/buttons/Buttons.h"

namespace {
// Open() is called by each test and not by SetUp, since the screen size differs. Everything else
// relies on it having run.
class LoadingScreen : public testing::Test {
protected:
    void Open(int width = 0, int height = 0) {
        // Without a size there is no screen to draw to, which is enough for tests that only read
        // the scene.
        Engine::Start(width ? Screen::InMemory(width, height) : nullptr);
        InstallDefaultLayout();
        Ticker::Init();
        canvas = SceneObject::Make("canvas");
        canvas->Add<Canvas>()->overlay = true;
        canvas->Add<CanvasFit>()->Apply();
        LocalSetting::Init();
        // Keeps the address instead of opening it. The hook holds this, so TearDown has to replace
        // it before the fixture goes.
        Device::urlOpener = [this](const std::string& url) {
            opened = url;
            return true;
        };
        support = New<WebGLSupportService>();
        model = New<PreloaderModel>("en", support);
        controller = New<PreloaderViewController>(canvas, model);
        view = controller->preloader;
        model->Show();
    }
    // Lets go of controller, model and view while the engine still runs, and stops it last.
    // FitsEveryScreen calls this itself and the framework calls it once more, so it has to bear a
    // second run with nothing left to release.
    void TearDown() override {
        controller = nullptr;
        model = nullptr;
        support = nullptr;
        view = nullptr;
        Device::urlOpener = [](const std::string&) { return false; };
        Engine::Stop();
    }
    void Pass(float seconds) {
        // Goes in whole frames; a remainder shorter than a frame still takes a full one, so
        // slightly more time than asked may pass.
        for (float left = seconds; left > 0; left -= 1 / 60.f) Engine::Step(1 / 60.f);
    }
    std::string shown() const { return view->textFieldLabel->text() + view->textFieldDots->text(); }
    // The visible share of the bar, from 0 for empty to 1 for full.
    float filled() const { return view->progressFillMask->size().x / view->progressFill->size().x; }
    void Tap(SceneObject* what) {
        // The place is measured once, before the wait, so the button must already be where it will
        // stay.
        const Vec2 at = what->worldRect().center();
        while (!Input::HasBeenSeen(at)) Pass(0.1f);
        // Press and release are kept apart by some frames, so that the input system sees them as
        // two events.
        Input::Press(at);
        Pass(0.1f);
        Input::Release(at);
        Pass(0.1f);
    }

    SceneObject* canvas = nullptr;
    Ref<WebGLSupportService> support;
    std::string opened;
    Ref<PreloaderModel> model;
    Ref<PreloaderViewController> controller;
    Ref<PreloaderView> view;
};
}  // namespace

TEST_F(LoadingScreen, FollowsTheStart) {
    Open();
    model->MoveToNextState(PreloaderPhases::PRELOADER_CONNECTING);
    // The three readings come at about 0.45, 1.65 and 2.15 seconds. They fit one more dot every
    // half second and a fresh start after the third, and each lies well away from a change.
    Pass(0.45f);
    EXPECT_EQ(shown(), "Connecting");
    EXPECT_NEAR(filled(), 0.15f, 0.01f);
    Pass(1.2f);
    EXPECT_EQ(shown(), "Connecting...");
    Pass(0.5f);
    EXPECT_EQ(shown(), "Connecting");

    Pass(30);
    EXPECT_NEAR(filled(), 0.45f, 0.01f) << "it goes on by itself, but only twice";
    // The extra text is put after the phase's own message, and the bar goes back to exactly 0.
    model->SetState(&PreloaderPhases::PRELOADER_LIBRARY_ERROR, ". Broken", true);
    Pass(2);
    EXPECT_EQ(shown(), "The game data could not be loaded . Broken") << "an error has no dots";
    EXPECT_EQ(filled(), 0);

    model->HidePreloader();
    EXPECT_FALSE(view->visible());
}

TEST_F(LoadingScreen, WaitsForThePlayer) {
    Open();
    Task<bool> started = model->RequestStartInput();
    // The task stays open until the play button is tapped; meanwhile the bar fades out to make
    // room for the buttons.
    Pass(1.5f);
    EXPECT_EQ(view->progressContainer->alpha(), 0);
    EXPECT_FALSE(started.done());
    Tap(view->_playButton->node);
    EXPECT_TRUE(started.done());
    Tap(view->supportButton->node);
    EXPECT_EQ(opened, LocalSetting::support_url());
    model->ShowUserId("4711");
    Pass(0.1f);
    Tap(view->buttonCopyUserId->node);
    EXPECT_EQ(Device::clipboard(), "4711");
    // Hiding and showing again must undo the request for a tap: the bar is back and the buttons
    // are gone.
    model->HidePreloader();
    model->Show();
    Pass(0.1f);
    EXPECT_EQ(view->progressContainer->alpha(), 1);
    EXPECT_FALSE(view->_buttonsContainer->activeSelf());
}

TEST_F(LoadingScreen, ADownloadFillsOnlyItsPartOfTheBar) {
    Open();
    struct Case {
        const PreloaderPhase& phase;
        int percentage, progress;
    };
    // The percentage is scaled into the phase's own stretch of the bar. Common assets run from 75
    // to 90, so 60 percent gives 75 + 15 * 0.6 = 84. For a change of location the download has the
    // whole bar, and 50 stays 50.
    for (auto& [phase, percentage, progress] : {Case{PreloaderPhases::PRELOADER_COMMON_ASSETS, 0, 75},
                                                {PreloaderPhases::PRELOADER_COMMON_ASSETS, 60, 84},
                                                {PreloaderPhases::PRELOADER_COMMON_ASSETS, 100, 90},
                                                {PreloaderPhases::PRELOADER_ENTRY_LOCATION_ASSETS, 50, 95},
                                                {PreloaderPhases::PRELOADER_CHANGE_LOCATION_ASSETS, 50, 50}}) {
        model->SetState(&phase);
        model->ShowDownload(percentage);
        EXPECT_EQ(model->GetProgress(), static_cast<float>(progress)) << phase.alias << " " << percentage;
    }
}

// How it looks: open build/loading-*.png after a change to it.
TEST_F(LoadingScreen, FitsEveryScreen) {
    for (auto [width, height] : {std::pair{1280, 720}, {2340, 1080}, {1024, 768}}) {
        Open(width, height);
        model->ShowUserId("1048576");
        // Walks through the early phases in order and stops at 60 percent, so the pictures show a
        // bar that is partly filled.
        for (auto* phase : PreloaderPhases::PRELOADER_ACTIVE_PHASES)
            if (phase->percentage <= 60) model->MoveToNextState(*phase);
        for (int i = 0; i < 12; ++i) Engine::Step(0.1f);
        const Rect screen{0, 0, static_cast<float>(width), static_cast<float>(height)};
        for (SceneObject* part : {view->supportButton->node, view->containerUserId->node, view->textFieldLabel->node,
                                  view->textFieldVersion->node}) {
            // Both corners have to lie on the screen, so a part that is cut off at one edge fails
            // as well.
            const Rect place = part->worldRect();
            EXPECT_TRUE(screen.Contains(place.low()) && screen.Contains(place.high())) << part->name << " at " << width;
        }
        ASSERT_TRUE(Engine::screen()->SavePng("build/loading-" + std::to_string(width) + ".png"));
        if (width == 1280) {
            // Nobody taps here, so the task is let go; 1.5 seconds later the buttons have taken
            // the place of the bar.
            model->RequestStartInput().Forget();
            for (int i = 0; i < 15; ++i) Engine::Step(0.1f);
            ASSERT_TRUE(Engine::screen()->SavePng("build/loading-play.png"));
        }
        // Each size needs an engine of its own, so this one is stopped before the next Open().
        TearDown();
    }
}
