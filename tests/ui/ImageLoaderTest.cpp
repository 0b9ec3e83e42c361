/*
 * Loads pictures and animations from a local server into the controls that show them. SetUp starts
 * the server and points the settings at it. The tests then start a load without waiting for its
 * result, and Until steps the engine until a signal or a texture tells that it has arrived. The
 * served pictures differ in size, so the size shown tells which one it is.
 */
#include <filesystem>
#include <gtest/gtest.h>
#include <thread>
#include "app/base/LocalSetting.h"
#include "data/assets/UIAssets.h"
#include "data/library/Library.h"
#include "engine/Engine.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/hud/HudRoundButton.h"
#include "server/LocalServer.h"
#include "tests/data/SmallLibrary.h"
#include "ui/controls/ProgressBars.h"
#include "ui/images/AnimatedImageLoader.h"
#include "ui/images/Icon.h"

namespace {
// Pictures in one colour each, from the local server.
struct ImageLoaderTest : testing::Test {
    void SetUp() override {
        Device::screenSize = {1280, 720};
        Engine::Start(nullptr);
        canvas = SceneObject::Make("canvas");
        canvas->Add<Canvas>()->overlay = true;
        LocalServer::Settings settings;
        settings.files = [](const World&) {
            return std::vector<StaticFile>{{"a/wheat.png", Png(20, 10)},
                                           {"b/bread.png", Png(30, 30)},
                                           {"c/broken.png", "no picture"},
                                           {"d/hen.json", hen}};
        };
        // The server must be running before its address is read, and the environment is applied
        // after that, so that requests go there.
        server = std::make_unique<LocalServer>(LoadWorld("tests/server/world"), settings);
        server->Start();
        LocalSetting::server = server->address();
        LocalSetting::ApplyEnvironment(LocalSetting::GetDefaultEnvironment());
    }
    void TearDown() override {
        server.reset();
        UIAssets::Forget();  // the next test's pictures take their time
        Engine::Stop();
    }
    static std::string Png(int width, int height) {
        // The process id keeps test programs that run side by side from reading each other's
        // picture.
        const std::string path = testing::TempDir() + "/larkfield-picture-" + std::to_string(getpid()) + ".png";
        auto screen = Screen::InMemory(width, height);
        screen->BeginFrame(Color::Hex(0x64ae38));
        screen->EndFrame();
        screen->SavePng(path);
        std::string bytes = Files::Read(path);
        std::filesystem::remove(path);
        return bytes;
    }
    template<class T>
    T* Make() {
        // For an ImageLoader this gives {"class":"ImageLoader","size":[100,100]}, the smallest
        // description that a template can be built from.
        auto description = FromJson<Value>(std::string(R"({"class":")") + std::string(ShortTypeName(TypeName<T>())) +
                                           R"(","size":[100,100]})");
        return Templates::Copy(Templates::Build(description).get(), canvas)->template Get<T>();
    }
    template<class F>
    bool Until(F done) {
        // Loading takes real time, so each step also sleeps for a millisecond. After 5000 steps,
        // at least five seconds, it gives up and returns false instead of hanging.
        for (int i = 0; i < 5000 && !done(); ++i) {
            Engine::Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return done();
    }
    // A frame lists x, y, width, height, the index into images and an offset. The second one is 10
    // x 5, cut at (10, 2) from the first image, and its offset of -5, -8 puts it at (5, -8) on the
    // canvas, where y grows upwards.
    static constexpr const char* hen =
        R"({"images":[1,2],"framerate":10,"frames":[[0,0,10,10,0,0,0],[10,2,10,5,0,-5,-8],[0,0,30,30,1,0,0]],"animations":{"walk":{"frames":[0,1,2,1]},"sit":{"frames":[0]}}})";
    SceneObject* canvas = nullptr;
    std::unique_ptr<LocalServer> server;
};
}  // namespace

TEST_F(ImageLoaderTest, ShowsTheLastAddressThatItWasGiven) {
    auto* loader = Make<ImageLoader>();
    int shown = 0, failed = 0;
    loader->onLoadComplete.Add(loader, [&] { ++shown; });
    loader->onLoadErrorCallback.Add(loader, [&] { ++failed; });
    // Three requests in a row, of which only the last may ever be shown: the empty one loads
    // nothing and the wheat is overtaken.
    loader->LoadImage("").Forget();
    loader->LoadImage("a/wheat.png").Forget();
    loader->LoadImage("b/bread.png").Forget();
    ASSERT_TRUE(Until([&] { return shown > 0; }));
    EXPECT_EQ(loader->texture()->width, 30);

    loader->LoadImage("c/broken.png").Forget();
    ASSERT_TRUE(Until([&] { return failed == 1; }));
    EXPECT_EQ(shown, 1);                      // and not the wheat
    EXPECT_EQ(loader->texture()->width, 30);  // the last good one stays
    loader->LoadImage("").Forget();           // its next model has no picture
    EXPECT_FALSE(loader->texture());
    // No waiting here: 20 x 10 becomes 100 x 50 in the square of 100 straight away.
    loader->LoadImage("a/wheat.png").Forget();  // it came before, so it is there at once
    EXPECT_EQ(loader->GetImageSize(), (Vec2{100, 50}));

    ImageLoader* copy = loader->Clone(canvas);
    EXPECT_EQ(copy->texture(), loader->texture());
    EXPECT_EQ(copy->node->worldRect(), loader->node->worldRect());
    loader->Stop();
    // Loading and stopping the original must not touch the copy, which keeps its own address.
    loader->LoadImage("b/bread.png").Forget();
    loader->Stop();
    EXPECT_EQ(copy->imageURL(), "a/wheat.png");
}

TEST_F(ImageLoaderTest, PicturesThatMoveAreCutFromTheirSheets) {
    // The animation names its images by number, and the library turns 1 and 2 into the paths of
    // the two sheets.
    LoadSmallLibrary(
        R"({"files":[{"id":100,"path":"x"},{"id":1,"path":"a/wheat.png"},{"id":2,"path":"b/bread.png"}]})");
    auto* loader = Make<AnimatedImageLoader>();
    int ends = 0;
    loader->onAnimationComplete.Add(loader, [&] { ++ends; });
    loader->LoadConfig("d/hen.json", true).Forget();
    ASSERT_TRUE(Until([&] { return loader->baseWidth() > 0; }));
    EXPECT_EQ(loader->baseHeight(), 30);
    auto* picture = loader->node->GetBelow<Picture>();
    auto* player = loader->node->Get<UISpriteAnimation>();
    std::vector<float> widths;
    for (int i = 0; i < 8; ++i) {
        // The heights 10, 5 and 30 tell the three frames apart; the first two are equally wide.
        widths.push_back(picture->sprite()->rect.height);
        if (player->currentIndex == 1) EXPECT_EQ(picture->node->anchoredPosition(), (Vec2{5, -8}));
        // At 10 frames per second a step of slightly more than 0.1 s surely reaches the next frame
        // despite rounding. Eight steps play the four frames of the walk twice, hence two ends.
        Engine::Step(0.1001f);
    }
    EXPECT_EQ(widths, (std::vector<float>{10, 5, 30, 5, 10, 5, 30, 5}));
    EXPECT_EQ(ends, 2);
    loader->Stop();
    EXPECT_FALSE(picture->enabled());
}

TEST_F(ImageLoaderTest, AShortcutPlaysItsAnimationAndGetsItsLookBack) {
    LoadSmallLibrary(
        R"({"files":[{"id":100,"path":"x"},{"id":1,"path":"a/wheat.png"},{"id":2,"path":"b/bread.png"}]})");
    auto state = New<HudButtonModel>();
    HudRoundButton* button = Make<HudRoundButton>()->Dress("🐷", "");
    button->Bind(state);
    state->Show({.iconUrl = "a/wheat.png"});
    ASSERT_TRUE(Until([&] { return button->picture->texture(); }));
    // The picture hides while the animation plays and returns afterwards. The second round shows
    // that this works again once the animation has been loaded before.
    for (int i = 0; i < 2; ++i) {
        button->PlayOnce("d/hen.json").Forget();
        ASSERT_TRUE(Until([&] { return !button->picture->visible(); }));
        ASSERT_TRUE(Until([&] { return button->picture->visible(); }));
    }
    // A state without an icon address takes the picture away, and the button still has the symbol
    // it was dressed with.
    state->Show();
    EXPECT_FALSE(button->picture->texture());
    EXPECT_EQ(button->symbol, "🐷");
}

TEST_F(ImageLoaderTest, ABarDrawsTheFillingThatItHasLoaded) {
    auto* bar = Make<BaseProgressBar>();
    bar->LoadProgressBar("a/wheat.png").Forget();
    // A still picture goes into the mask of the fill, and no animated filling is created for it.
    ASSERT_TRUE(Until([&] { return bar->barFill->fillMask->sprite(); }));
    EXPECT_FALSE(bar->barFill->animatedFill);
}
