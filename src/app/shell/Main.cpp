/*
 * Starts the program: reads the command line, brings up a server and a screen, runs the game and
 * takes it all down again. Unless LARKFIELD_SERVER is set, OwnServer starts a local server and
 * puts its address into LocalSetting before the scene is built. The engine then runs in a window,
 * or a script is played on a screen in memory and gives the exit status.
 */
#include <SDL.h>
#include <cstdio>
#include <unistd.h>
#include "app/base/LocalSetting.h"
#include "app/shell/ApplicationBase.h"
#include "app/shell/Script.h"
#include "data/library/Library.h"
#include "engine/Engine.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/Theme.h"
#include "engine/platform/Files.h"
#include "foundation/Logger.h"
#include "server/LocalServer.h"
#include "ui/DefaultLayout.h"

static const char* const usage =
    "Larkfield. It plays with a server of its own, unless LARKFIELD_SERVER=host:port names another.\n"
    "  --save FILE         where your farm is kept\n"
    "  --size WxH          the window's size\n"
    "  --developer         as a developer's account, with its window of tools and the whole log on the terminal\n"
    "  --closed WHY        its server turns the login away: maintenance, or banned\n"
    "  --real-line FILE    plays a script without a screen, by the real clock\n";

namespace {
struct Options {
    std::string save, closed, script;
    int width = 1280, height = 720;
    bool developer = false;

    // Takes the options from the words after the program's name. False means the line can't be
    // used; fields read before the fault keep their new values.
    bool Read(int count, char** words) {
        for (int i = 1; i < count; ++i) {
            const std::string name = words[i];
            const std::string value = i + 1 < count ? words[i + 1] : "";
            if (name == "--developer") {
                developer = true;
                continue;
            }
            // A --closed with another reason matches no branch before the last, and is refused
            // there because its name isn't --size. "--size 800x600" gives two numbers and passes;
            // "--size 800" gives one and is refused.
            if (name == "--save") save = value;
            else if (name == "--closed" && (value == "maintenance" || value == "banned")) closed = value;
            else if (name == "--real-line") script = value;
            else if (name != "--size" || std::sscanf(value.c_str(), "%dx%d", &width, &height) != 2) return false;
            // Refuses an option that ends the line without its value, and a size such as 0x600.
            // The default size is positive, so the other options pass this check.
            if (value.empty() || width <= 0 || height <= 0) return false;
            // Steps over the value, which has been used.
            ++i;
        }
        return true;
    }
};

// Who started the game without a terminal sees a window.
void Tell(const std::string& text) {
    std::fprintf(stderr, "%s\n", text.c_str());
    if (!isatty(STDERR_FILENO)) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_WARNING, "Larkfield", text.c_str(), nullptr);
}

// The game's own server, on a thread of its own.
class OwnServer {
public:
    explicit OwnServer(const Options& options) : _server(LoadWorld(), SettingsOf(options)) {
        _server.Start();
        _server.Behave([&](LocalServer::Conduct& conduct) {
            if (options.developer) conduct.login["developerMode"] = 1;
            if (!options.closed.empty()) conduct.login[options.closed] = true;
        });
        LocalSetting::server = _server.address();
    }
    // What the game has sent last is done and kept.
    ~OwnServer() {
        // Looks up to 100 times, 20 ms apart: about two seconds at most, and then the server goes
        // down even if a player is still connected.
        for (int look = 0; look < 100 && _server.HasPlayers(); ++look) SDL_Delay(20);
    }

private:
    static World LoadWorld() {
        return LoadGentleWorld(Files::ContentFolder() + "/world", static_cast<int64_t>(WallClock::Now()), {});
    }
    static LocalServer::Settings SettingsOf(const Options& options) {
        LocalServer::Settings settings;
        settings.save = options.save.empty() ? Device::persistentFolder() + "/player.json" : options.save;
        settings.scripted = !options.script.empty();
        if (settings.scripted) settings.luck = 1;
        settings.tell = Tell;
        settings.paintAtOnce = true;
        if (options.developer)
            settings.log = [](const std::string& text) { std::fprintf(stderr, "server: %s\n", text.c_str()); };
        return settings;
    }

    LocalServer _server;
};
}  // namespace

int main(int count, char** words) {
    Options options;
    if (!options.Read(count, words)) {
        // Read refuses the help options like any unknown word. They count as a question only when
        // they stand alone, and then the usage goes to stdout with status 0 instead of stderr with
        // 2.
        const bool asked = count == 2 && (words[1] == std::string("--help") || words[1] == std::string("-h"));
        std::fputs(usage, asked ? stdout : stderr);
        return asked ? 0 : 2;
    }
    const bool scripted = !options.script.empty();
    Logger::enabled = options.developer || scripted;  // who only plays hears of errors
    // Declared outside the try block so that it lives until main returns: the server is still
    // there while the engine stops, and its destructor does the waiting. Options stands before it
    // and so outlives it.
    std::optional<OwnServer> server;
    Ref<Screen> screen;
    try {
        // The variable only has to exist; even an empty value keeps the own server from starting.
        if (!std::getenv("LARKFIELD_SERVER")) server.emplace(options);
        screen = scripted ? Screen::InMemory(options.width, options.height)
                          : Screen::OpenWindow("Larkfield", options.width, options.height);
    } catch (const std::exception& fault) {
        Tell(fault.what());
        return 1;
    }
    screen->SetIcon(EmojiSprite("🌻"));
    Engine::Start(std::move(screen));
    InstallDefaultLayout();
    Engine::SetScene(ApplicationBase::BuildScene);
    int status = 0;
    if (scripted) status = Script::Play(options.script);
    else Engine::Run();
    Engine::Stop();
    Library::Forget();
    // Comes after the engine has stopped and the library has been dropped, so that what they
    // release is gone by then.
    Object::ReportAlive();
    return status;
}
