/*
 * Runs the LocalServer as a process of its own. It reads options in pairs, logs what CheckWorld
 * finds, starts the server and prints the port to stdout, while messages go to stderr. Then the
 * main thread waits for SIGINT or SIGTERM, sees the players off and lets the server stop as it
 * goes out of scope.
 */
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include "engine/core/Failure.h"
#include "server/CheckWorld.h"
#include "server/LocalServer.h"
#include "server/WallClock.h"

// Whoever still plays is told, and has a moment to leave. A second signal ends it at once.
static void SeePlayersOff(LocalServer& server, const sigset_t& ending) {
    // 20 looks a second are 50 ms apart, so 100 looks fill the 5 seconds that the players are
    // told.
    constexpr int seconds = 5, looksPerSecond = 20;
    constexpr timespec pause{0, 1'000'000'000 / looksPerSecond};
    server.AnnounceRestart(seconds);
    for (int look = 0; look < seconds * looksPerSecond && server.HasPlayers(); ++look)
        if (sigtimedwait(&ending, nullptr, &pause) > 0) return;
}

// The server by itself, for games that are started with LARKFIELD_SERVER=127.0.0.1:PORT.
int main(int count, char** words) {
    std::string folder = "content/world";
    int port = 0;
    LocalServer::Settings settings;
    settings.paintAtOnce = true;
    settings.scripted = false;
    settings.log = settings.tell = [](const std::string& text) { std::fprintf(stderr, "server: %s\n", text.c_str()); };
    for (int i = 1; i < count; i += 2) {
        // A name without a value gets an empty one, and so ends in the usage text.
        const std::string name = words[i], value = i + 1 < count ? words[i + 1] : "";
        if (name == "--port" && !value.empty()) {
            port = std::atoi(value.c_str());
        } else if (name == "--save" && !value.empty()) {
            settings.save = value;
        } else if (name == "--world" && !value.empty()) {
            folder = value;
        } else {
            std::fputs("larkfield-server [--port N] [--save FILE] [--world FOLDER]\nPrints its port.\n", stderr);
            return 2;
        }
    }

    sigset_t ending;  // before the first thread, so that none of them takes the signal
    sigemptyset(&ending);
    sigaddset(&ending, SIGINT);
    sigaddset(&ending, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ending, nullptr);
    try {
        for (auto& problem : CheckWorld(folder)) settings.log(problem);
        LocalServer server(LoadGentleWorld(folder, static_cast<int64_t>(WallClock::Now()), {}), settings);
        server.Start(port);
        std::printf("%d\n", server.port());
        // Through a pipe stdout is buffered, and whoever reads the port would wait for it.
        std::fflush(stdout);
        int signal = 0;
        sigwait(&ending, &signal);
        SeePlayersOff(server, ending);
    } catch (const std::exception& error) {
        settings.tell(error.what());
        return 1;
    }
}
