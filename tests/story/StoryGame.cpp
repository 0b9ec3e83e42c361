/*
 * Runs a local server and the engine with a screen in memory, both by a manual clock. Clock,
 * random numbers, engine and Script::afterFrame are shared by the whole process, so the destructor
 * has to put them back before another game can start. Run keeps the steps meant for the server and
 * passes the others to Script.
 */
#include "tests/story/StoryGame.h"
#include <iomanip>
#include <sstream>
#include "app/base/LocalSetting.h"
#include "app/shell/ApplicationBase.h"
#include "app/shell/Script.h"
#include "data/library/Library.h"
#include "engine/Engine.h"
#include "engine/core/MainThreadExecutor.h"
#include "engine/core/ManualClock.h"
#include "engine/graphics/Graphics.h"
#include "engine/records/Record.h"
#include "foundation/MathUtils.h"
#include "net/ExternalLogger.h"
#include "ui/DefaultLayout.h"

static LocalServer::Settings WithLuck(LocalServer::Settings settings, unsigned luck) {
    settings.luck = luck;
    return settings;
}

StoryGame::StoryGame(const World& world, const Setting& setting)
    : server(world, WithLuck(setting.server, setting.luck)) {
    // The clock counts in milliseconds, the setting in seconds. Clock and random numbers are set
    // before the server starts, so that the same start and luck give the same course.
    ManualClock::Start(setting.start * 1000, setting.luck);
    MathUtils::Random = Random(setting.luck);
    server.Start();
    LocalSetting::server = server.address();
    LocalSetting::ApplyEnvironment(LocalSetting::GetDefaultEnvironment());
    Engine::Start(Screen::InMemory(setting.width, setting.height));
    Engine::DrawOnlyWhenAsked();
    InstallDefaultLayout();
    const char* given = std::getenv("LARKFIELD_DRAW");
    // Without the variable the period is 0 and this draws nothing; with 10 it asks for a picture
    // at frames 10, 20 and so on. The server sends before the watcher looks.
    Script::afterFrame = [this, period = given ? std::atoi(given) : 0] {
        if (period > 0 && Engine::frame() % period == 0) Engine::DrawNextFrame();
        server.SendWhatIsDue();
        if (afterFrame) afterFrame();
    };
}

StoryGame::~StoryGame() {
    // Goes first, because the function holds a pointer to this game and would still be called by
    // later frames.
    Script::afterFrame = nullptr;
    Engine::Stop();
    Library::Forget();
    ExternalLogger::Forget();
    server.Stop();
    MainThreadExecutor::RunFrame();  // nobody waits for it, and it must not reach the next game
    ManualClock::Stop();
}

void StoryGame::Open() { Engine::SetScene(ApplicationBase::BuildScene); }

// Splits a step into word, name and rest: push "a b" {"x":1} has the name a b and the rest
// {"x":1}. On false, fault says why.
bool StoryGame::Run(const std::string& text, std::string& fault) {
    std::istringstream line(text);
    std::string step, name, rest;
    line >> step >> std::quoted(name) >> std::ws;
    std::getline(line, rest);
    if (step == "withhold") {
        server.Withhold(name);
        return true;
    }
    if (step == "refuse") {
        server.Refuse(name, rest.empty() ? "refused" : rest);
        return true;
    }
    if (step == "delay") {
        server.Behave([&](auto& conduct) { conduct.delay = std::atof(name.c_str()); });
        return true;
    }
    if (step == "release") {
        if (!server.Release()) {
            fault = "nothing was held back";
            return false;
        }
    } else if (step == "cut") {
        server.CutConnections();
    } else if (step == "push") {
        Value message;
        message["command"] = name;
        try {
            message["data"] = FromJson<Value>(rest.empty() ? "{}" : rest);
        } catch (const DataError& error) {
            fault = error.what();
            return false;
        }
        server.Push(message);
    } else {
        return Script::Run(text, fault);
    }
    // After release, cut and push the game gets a moment to take in what the server did. The steps
    // that only set up the server's conduct return before this, and no time passes.
    return Script::Run("wait 0.05", fault);
}
