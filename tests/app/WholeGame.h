/*
 * Base for tests that play the complete game against its local server. SetUp builds the game from
 * the sample world, or from a changed one, but leaves opening it to the test, which can first
 * prepare files, settings or the server. Steps then go through the story game, and TearDown closes
 * it and demands that no exception was logged and no object is left alive.
 */
#pragma once
#include <filesystem>
#include <gtest/gtest.h>
#include "app/base/LocalSetting.h"
#include "app/shell/ApplicationBase.h"
#include "app/shell/Script.h"
#include "data/library/Library.h"
#include "engine/Engine.h"
#include "engine/graphics/Graphics.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/records/Record.h"
#include "engine/scene/Scene.h"
#include "tests/story/StoryGame.h"

// The whole game as a player meets it, with the local server, by the manual clock.
class WholeGame : public testing::Test {
public:
    static const World& SampleWorld() {
        // Loaded at the first call and shared by the tests of the process, so it is const.
        static const World world = LoadWorld("content/world", StoryGame::firstMorning, {});
        return world;
    }

protected:
    virtual std::string WorldChanges() const { return ""; }  // JSON to lay over the sample world: see LoadWorld

    void SetUp() override {
        const std::string changes = WorldChanges();
        if (changes.empty()) return Serve(SampleWorld());
        // Kept in a member, because the game is served a reference that must stay valid until it
        // closes.
        changedWorld = LoadWorld("content/world", StoryGame::firstMorning, FromJson<Value>(changes));
        Serve(*changedWorld);
    }
    void Serve(const World& served) {  // before Open; the world must last as long as the test
        game.reset();
        StoryGame::Setting setting;
        setting.server.files = [this](const World& painted) {
            std::vector<StaticFile> files = MakeStaticFiles(painted);
            // Looked up when the server asks for its files, so a test may still set it after
            // SetUp.
            if (change) change(files);
            return files;
        };
        // In place before the game is built, so exceptions during construction count too.
        logHook = [this](LogKind kind, const std::string& text) {
            log += text + "\n";
            if (kind != LogKind::Exception) return;
            ++exceptions;
            caught += text + "\n";
        };
        game.emplace(served, setting);
        // Points into the game, so it has to be taken anew whenever the game is replaced.
        server = &game->server;
        // Settings are deleted after each test, so the consent is given here again.
        Preferences::SetInt("privacy_consent_recieved", 1);
    }
    void TearDown() override {
        Device::reachabilitySource = nullptr;
        Device::freeDiskSource = nullptr;
        // Closed before the checks, so that exceptions on closing are counted and what is still
        // alive afterwards was really left behind.
        game.reset();
        logHook = nullptr;
        EXPECT_EQ(exceptions, 0) << caught;
        EXPECT_EQ(Object::ReportAlive(), 0);
    }

    static UserData& hub() { return *ApplicationBase::GetUserData(); }
    void Open() { game->Open(); }
    void Restart() { server->Start(); }  // the server, with what it has now
    void Do(const std::string& step) {
        std::string fault;
        EXPECT_TRUE(game->Run(step, fault)) << step << ": " << fault;
    }
    bool Soon(const std::function<bool()>& happened) {
        // Gives up after 300 steps of 0.05, or 15 seconds of game time, and asks before each wait,
        // so nothing is waited for that has already happened.
        for (int i = 0; i < 300 && !happened(); ++i) Do("wait 0.05");
        return happened();
    }
    void Keep(const std::string& name) {  // START_PICTURES=1: what the player sees, in build/start/
        if (!std::getenv("START_PICTURES")) return;
        Do("wait 0.6");
        std::filesystem::create_directories("build/start");
        Do("picture build/start/" + name + ".png");
    }

    std::function<void(std::vector<StaticFile>&)> change;
    std::optional<World> changedWorld;
    std::optional<StoryGame> game;
    DirectServer* server = nullptr;
    std::string log, caught;
    int exceptions = 0;
};
