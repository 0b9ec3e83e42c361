/*
 * Tests the particles and the short visual effects in a bare engine, without the whole game. The
 * first test serves a bundle from a local server, loads it through the controller and follows the
 * emitters through changes of quality and their end. The second feeds the effect renderer directly
 * and counts its views. Time passes only when Frames steps the engine.
 */
#include <filesystem>
#include <gtest/gtest.h>
#include <thread>
#include "app/base/LocalSetting.h"
#include "app/base/PlayerPreferences.h"
#include "data/assets/LoadManager.h"
#include "data/graphics/VisualEffects.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/raw/VisualEffects.h"
#include "engine/Engine.h"
#include "engine/platform/Bundle.h"
#include "engine/platform/Device.h"
#include "engine/scene/Particles.h"
#include "server/LocalServer.h"
#include "tests/data/SmallLibrary.h"
#include "world/renderers/Particles.h"
#include "world/renderers/VisualEffects.h"

namespace {
struct ParticlesTest : testing::Test {
    void SetUp() override {
        Engine::Start(nullptr);
        // The process id keeps runs that go on side by side from sharing a folder.
        Device::SetPersistentFolder(testing::TempDir() + "/larkfield-particles-" + std::to_string(getpid()));
    }
    void TearDown() override {
        // The engine stops first, so that nothing is using the folder when it is removed.
        Engine::Stop();
        std::filesystem::remove_all(Device::persistentFolder());
    }
    static void Frames(int count) {
        for (int i = 0; i < count; ++i) Engine::Step(1 / 60.f);
    }
};
}  // namespace

TEST_F(ParticlesTest, EmittersComeInABundleAndPlayOnGoodMachines) {
    const std::string emitter = R"({"class": "ParticleEmitter", "rate": 60, "life": 0.2})";
    // Two entries are good emitters and the third is cut off after its opening brace, so it cannot
    // be parsed.
    const std::string bundle = WriteBundle(
        "particles",
        {{"fire-default", BundleData, emitter}, {"smoke", BundleData, emitter}, {"broken", BundleData, "{"}});
    LocalServer::Settings settings;
    settings.files = [=](const World&) {
        return std::vector<StaticFile>{
            {"particles_android", bundle},
            {"particles_android.manifest",
             "bundle: x\nformat: 1\nsize: 1\nassets: 1\nhash-kind: md5\nhash: " + std::string(32, 'a') + "\n"}};
    };
    LocalServer server(LoadWorld("tests/server/world"), settings);
    server.Start();
    LocalSetting::server = server.address();
    LocalSetting::ApplyEnvironment(LocalSetting::GetDefaultEnvironment());
    LoadSmallLibrary(
        R"({"files": [{"id": 5, "path": "particles_android"}], "particles": [{"id": 1, "emitter_name": "smoke"}, {"id": 2, "emitter_name": "unheard of"}]})");
    Library::Instance().config->particlesConfig = MobileParticlesConfig{.android_bundle_file_id = 5};

    auto* controller = ParticleController::Instance();
    auto loading = controller->LoadBundle();
    // Loading needs real time as well as frames, hence the short sleep. The bound of 3000 rounds
    // ends the test if the bundle never comes.
    for (int i = 0; i < 3000 && !loading.done(); ++i) {
        Frames(1);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_TRUE(loading.done());
    loading.await_resume();
    EXPECT_TRUE(controller->GetAsset("smoke"));
    // An emitter that cannot be read is replaced by the default one.
    EXPECT_EQ(controller->GetAsset("broken"), controller->GetAsset("fire-default"));

    auto preferences = New<PlayerPreferences>();
    controller->SetPlayerPreferences(preferences);
    // The second particle names an emitter that the bundle lacks, and it must get a view all the
    // same.
    MapObjectParticle smoke(New<ParticleData>(1), Scene::root()), other(New<ParticleData>(2), Scene::root());
    ASSERT_TRUE(smoke.view && other.view);
    preferences->SetGraphicQuality(GraphicQuality::LOW);
    EXPECT_FALSE(smoke.view->activeSelf() || other.view->activeSelf());
    preferences->SetGraphicQuality(GraphicQuality::HIGH);
    EXPECT_TRUE(smoke.view->activeSelf());

    auto* flying = smoke.view->Get<ParticleEmitter>();
    Frames(10);
    // Particles live 0.2 seconds, or 12 frames. After the stop some are still in the air, so the
    // emitter is alive; 30 frames later they have all run out.
    flying->Stop();
    EXPECT_TRUE(flying->alive());
    Frames(30);
    EXPECT_FALSE(flying->alive());
}

TEST_F(ParticlesTest, ShortEffectsFadeAndAreUsedAgain) {
    auto* below = SceneObject::Make("below");
    auto* renderer = below->Add<VisualEffectRenderer>();
    renderer->Init(below, SceneObject::Make("above"));
    RawVisualEffectData raw;
    auto& look = raw.attributes.emplace();
    look.texture = "star";
    // The number of views is the rectangle's area times this: 3 x 2 x 0.5 = 3, and 30 x 20 x 0.5 =
    // 300 further down.
    look.area = 0.5f;
    look.start_alpha = 1;
    look.start_speed_x = 10;
    // Taken off at each update, so an alpha of 1 is used up within the twelve rounds below.
    look.alpha_velocity = 0.1f;
    look.place_above_target = 0;
    look.randomize_position = 1;
    auto effect = New<VisualEffectData>(raw);
    // The count stays at 3 in the second round, which shows that the faded views are used again
    // instead of new ones being added.
    for (int round = 0; round < 2; ++round) {
        renderer->CreateVisualEffect(effect, {100, 100}, {0, 0, 3, 2});
        EXPECT_EQ(below->childCount(), 3);
        EXPECT_TRUE(below->child(0)->activeSelf());
        for (int i = 0; i < 12; ++i) {
            Frames(1);
            renderer->UpdateViews();
        }
        EXPECT_FALSE(below->child(0)->activeSelf());
    }
    renderer->CreateVisualEffect(effect, {}, {0, 0, 30, 20});
    EXPECT_EQ(below->childCount(), 300);
    // With place_above_target at 0 the views go below, and so does their drawing layer.
    EXPECT_EQ(below->child(0)->Get<SpriteView>()->layer, DrawLayer::Below);
    EXPECT_THROW(renderer->CreateVisualEffect(nullptr, {}, {}), std::invalid_argument);
}
