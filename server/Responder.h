#pragma once
#include <string>
#include <vector>
#include "server/Api.h"
#include "server/Game.h"
#include "server/LocalServer.h"

// What the server answers, whichever way the question has come.
class Responder {
public:
    struct Reply {
        int status = 200;
        std::string body;
    };

    Responder(World& world, const LocalServer::Settings& settings, const LocalServer::Conduct& conduct);

    Reply Call(const std::string& target, const std::string* postedForm);  // anything but a static file
    Value Hear(bool& known, std::string frame);                            // known: the line has logged in

    static bool IsFile(const std::string& target);
    void Stock(std::vector<StaticFile> files);
    const std::string* Fetch(std::string_view method, const std::string& target);  // none: there is no such file

    Game game;
    std::vector<std::string> heard, fetched;

private:
    void SetClock();

    World& _world;
    const LocalServer::Settings& _settings;
    const LocalServer::Conduct& _conduct;
    ServerApi _api;
    Dictionary<std::string, std::string> _files;
};
