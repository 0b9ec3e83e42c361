#include <csignal>
#include <cstdio>
#include <cstring>
#include "engine/core/Failure.h"
#include "server/CheckWorld.h"
#include "server/LocalServer.h"
#include "server/WallClock.h"

static int Usage() {
    std::fprintf(stderr,
                 "larkfield-server [--port N] [--save FILE] [--world FOLDER] [--luck NUMBER] [--developer 1]\n"
                 "    [--scripted 1] [--log FILE] [--closed maintenance|banned]\n"
                 "Prints the port on which it listens; 0, as without --port, takes a free one.\n");
    return 2;
}

// Whoever still plays is told, and has a moment to leave. A second signal ends it at once.
static void SeePlayersOff(LocalServer& server, const sigset_t& ending) {
    constexpr int seconds = 5, looksPerSecond = 20;
    constexpr timespec pause{0, 1'000'000'000 / looksPerSecond};
    server.AnnounceRestart(seconds);
    for (int look = 0; look < seconds * looksPerSecond && server.HasPlayers(); ++look)
        if (sigtimedwait(&ending, nullptr, &pause) > 0) return;
}

int main(int count, char** words) {
    std::string folder = "content/world";
    int port = 0;
    bool developer = false;
    std::string closed;  // why logins are turned away
    LocalServer::Settings settings;
    settings.paintAtOnce = true;
    settings.scripted = false;
    FILE* log = stderr;
    settings.log = [&](const std::string& text) {
        std::fprintf(log, "server: %s\n", text.c_str());
        std::fflush(log);
    };
    settings.tell = [](const std::string& text) { std::fprintf(stderr, "%s\n", text.c_str()); };
    for (int i = 1; i < count; i += 2) {
        const std::string name = words[i];
        if (i + 1 == count) return Usage();
        if (name == "--port") port = std::atoi(words[i + 1]);
        else if (name == "--save") settings.save = words[i + 1];
        else if (name == "--world") folder = words[i + 1];
        else if (name == "--luck") settings.luck = static_cast<unsigned>(std::atoi(words[i + 1]));
        else if (name == "--developer") developer = std::atoi(words[i + 1]) == 1;
        else if (name == "--scripted") settings.scripted = std::atoi(words[i + 1]) == 1;
        else if (name == "--log") log = std::fopen(words[i + 1], "w");
        else if (name == "--closed") closed = words[i + 1];
        else return Usage();
    }
    if (!closed.empty() && closed != "maintenance" && closed != "banned") return Usage();
    if (port < 0 || port > 65535 || !log) return Usage();

    sigset_t ending;  // before the first thread, so that none of them takes the signal
    sigemptyset(&ending);
    sigaddset(&ending, SIGINT);
    sigaddset(&ending, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ending, nullptr);
    try {
        for (auto& problem : CheckWorld(folder)) settings.log(problem);
        LocalServer server(LoadGentleWorld(folder, static_cast<int64_t>(WallClock::Now()), {}), settings);
        server.Start(port);
        if (developer) server.Behave([](LocalServer::Conduct& conduct) { conduct.login["developerMode"] = 1; });
        if (!closed.empty()) server.Behave([closed](LocalServer::Conduct& conduct) { conduct.login[closed] = true; });
        std::printf("%d\n", server.port());
        std::fflush(stdout);
        int signal = 0;
        sigwait(&ending, &signal);
        SeePlayersOff(server, ending);
    } catch (const std::exception& error) {
        settings.tell(error.what());
        return 1;
    }
}
