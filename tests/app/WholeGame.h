#pragma once
#include <gtest/gtest.h>
#include <filesystem>
#include "app/ApplicationBase.h"
#include "app/LocalSetting.h"
#include "app/Script.h"
#include "data/Library.h"
#include "engine/Device.h"
#include "engine/Engine.h"
#include "engine/Preferences.h"
#include "engine/Scene.h"
#include "engine/graphics/Graphics.h"
#include "server/LocalServer.h"
#include "ui/DefaultLayout.h"

// The whole game as a player meets it, on a line to the local server.
class WholeGame : public testing::Test {
protected:
    static const World& SampleWorld() {
        static const World world = LoadWorld("content/world");
        return world;
    }

    void SetUp() override {
        LocalServer::Settings settings;
        settings.files = [this](const World& world) {
            static const std::vector<StaticFile> painted = MakeStaticFiles(world);
            std::vector<StaticFile> files = painted;
            if (change) change(files);
            return files;
        };
        server = std::make_unique<LocalServer>(SampleWorld(), settings);
        server->Start();
        LocalSetting::server = server->address();
        LocalSetting::ApplyEnvironment(LocalSetting::GetDefaultEnvironment());
        logHook = [this](LogKind kind, const std::string& text) { log += text + "\n", exceptions += kind == LogKind::Exception; };
        Engine::Start(Screen::InMemory(1280, 720));
        InstallDefaultLayout();
        Preferences::SetInt("privacy_consent_recieved", 1);
    }
    void TearDown() override {
        Device::reachabilitySource = nullptr;
        Device::freeDiskSource = nullptr;
        Engine::Stop();
        Library::Forget();
        server->Stop();
        logHook = nullptr;
        EXPECT_EQ(exceptions, 0) << log;
        EXPECT_EQ(Object::ReportAlive(), 0);
    }

    void Open() { Engine::SetScene(ApplicationBase::BuildScene); }
    void Restart() {  // the server, with what it has now
        const int port = server->port();
        server->Stop();
        server->Start(port);
    }
    void Do(const std::string& step) {
        std::string fault;
        EXPECT_TRUE(Script::Run(step, fault)) << step << ": " << fault;
    }
    void Keep(const std::string& name) {  // START_PICTURES=1: what the player sees, in build/start/
        if (!std::getenv("START_PICTURES")) return;
        Do("wait 0.6");
        std::filesystem::create_directories("build/start");
        Engine::screen()->SavePng("build/start/" + name + ".png");
    }

    std::function<void(std::vector<StaticFile>&)> change;
    std::unique_ptr<LocalServer> server;
    std::string log;
    int exceptions = 0;
};
