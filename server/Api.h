#pragma once
#include <string>
#include <vector>
#include "engine/core/Dictionary.h"
#include "server/Game.h"
#include "server/LocalServer.h"

using Form = Dictionary<std::string, std::string>;
std::string Unescape(std::string_view text);  // as in an address or a form
Form ReadForm(std::string_view text);

// The calls beside the commands: login, and what keeps a session alive.
class ServerApi {
public:
    ServerApi(const World& world, Game& game, const LocalServer::Conduct& conduct)
        : _world(world), _game(game), _conduct(conduct) {}
    std::string Answer(const std::string& path, const Form& form);
    bool Knows(const std::string& token) const;
    std::function<std::string(const std::string& name)> pictureAt;  // where a static file lies now
    std::string saveFile;

private:
    Value Call(const std::string& path, const Form& form);
    Value Login(const Form& form);
    Value AccountCall(const std::string& path, const Form& form);
    Value News(const std::string& language) const;
    void MarkAsRead(const std::string& post);
    void TakeGift(const std::string& post);
    const World& _world;
    Game& _game;
    const LocalServer::Conduct& _conduct;
    std::vector<std::string> _tokens;
};
