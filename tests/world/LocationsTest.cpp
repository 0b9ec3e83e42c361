#include <gtest/gtest.h>
#include "data/AssetsBase.h"
#include "engine/Device.h"
#include "engine/graphics/Graphics.h"
#include "tests/world/PlayerHub.h"
#include "tests/world/Settlement.h"
#include "world/ObjectModel.h"
#include "world/StateRenderer.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharactersHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/UserLocationModel.h"
#include "world/objects/ObjectsHandler.h"

namespace {
// The sample world's player, from the server's reply to the picture.
struct LocationsTest : testing::Test {
    std::string errors;
    Ref<Settlement> stage;
    Ref<PlayerHub> hub;

    void Start(Ref<Screen> screen = nullptr) {
        Device::screenSize = {1280, 720};
        stage = New<Settlement>(std::move(screen));
        logHook = [this](LogKind, const std::string& text) { if (text.find("#70D1FF") == std::string::npos) errors += text + "\n"; };
        hub = New<PlayerHub>(stage->server->port());
        hub->locations->locationChangedSignal.Add(hub, [this] { stage->controller->OnLocationChanged(hub->locations->GetActiveLocationModel()); });
    }
    void Enter() {
        bool ready = false;
        hub->locations->Init(hub->state);
        hub->locations->SetLocation(hub->locations->GetEntryLocation(hub->state.user->location_id.value_or(0)), [&] { ready = true; }, false);
        WaitFor(ready);
    }
    void WaitFor(const bool& ready) {
        for (int i = 0; i < 20000 && !ready; ++i) Settlement::Frames(1), usleep(1000);
        ASSERT_TRUE(ready) << errors;
        Settlement::Frames(12, 0.2f);
    }
    void TearDown() override {
        hub->locations->ClearActiveLocation();
        logHook = nullptr;
        hub = nullptr;
        stage = nullptr;
        Object::Sweep();
    }
    ObjectModel& object(int id) { return *Ref(hub->locations->GetObjectInstance(id)); }
};
}

// `SETTLEMENT_PNG=a.png build/game_tests --gtest_filter=LocationsTest.*` keeps the picture.
TEST_F(LocationsTest, ThePlayersStateBecomesTheSettlement) {
    auto screen = Screen::InMemory(1280, 720);
    Start(screen);
    Enter();
    CameraController::cameraTransform()->SetPosition(IsometricUtil::WorldToScreen(45, 50));
    Settlement::Frames(30);
    if (const char* file = std::getenv("SETTLEMENT_PNG")) screen->SavePng(file);
    EXPECT_EQ(errors, "");
}
