#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>
#include "server/WallClock.h"
#include "server/World.h"
#include "server/paint/StaticFiles.h"

// The game's other half on the loopback address: HTTP API, commands over a WebSocket, and static files on one port.
class LocalServer {
public:
    struct Settings {
        std::string save;              // the player's file; none: all is forgotten in the end
        std::optional<unsigned> luck;  // the same number brings the same luck again
        std::function<double()> clock = WallClock::Now;
        bool scripted = true;  // any account may send a developer's commands
        std::function<void(const std::string&)> tell = [](const std::string&) {};  // what the player must know
        bool paintAtOnce = false;  // otherwise with the first request for a static file
        std::function<std::vector<StaticFile>(const World&)> files = MakeStaticFiles;
        std::function<void(const std::string&)> log = [](const std::string&) {};  // called on the server's threads
    };

    // How it treats its callers; for tests.
    struct Conduct {
        std::string refuseLogin;       // the reason; none: everybody may come in
        Value login;                   // what the answer to a login says otherwise: {"banned": true}
        int status = 0;                // an HTTP status for every API call in place of an answer
        bool dropConnections = false;  // as soon as they come
        bool neverAnswer = false;
        double delay = 0;       // seconds before every answer
        double clockAhead = 0;  // seconds
    };

    explicit LocalServer(World world);
    LocalServer(World world, Settings settings);
    ~LocalServer();

    void Start(int port = 0);  // 0: any free one. Throws when the port is taken, or the farm can't be had.
    void Stop();
    int port() const { return _port; }
    std::string address() const { return "127.0.0.1:" + std::to_string(_port); }

    void Behave(std::function<void(Conduct&)> change);
    void Push(const Value& message);    // to every player who is in the game
    void AnnounceRestart(int seconds);  // their games count down, and leave
    bool HasPlayers();
    void CutConnections();
    std::vector<std::string> Heard();    // the names of all commands that came
    std::vector<std::string> Fetched();  // "GET icons/coin.png", and so on

private:
    struct Core;
    void OnThread(const std::function<void()>& action);

    World _world;
    Settings _settings;
    Conduct _conduct;
    std::unique_ptr<Core> _core;
    int _port = 0;
};
