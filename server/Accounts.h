#pragma once
#include "server/Api.h"

// The server knows one person who can sign in, and that person has left a farm here some days ago.
// Until the player has chosen between the two farms, the service belongs to that one.
class Accounts {
public:
    Accounts(const World& world, Game& game) : _world(world), _game(game) {}

    static bool IsSignedIn(const Form& form);
    void AddToLogin(Value& data, const Form& form) const;
    Value AlternativeWorld() const;  // none when the farm in play is the linked one
    // None when there is no such farm. The farm that is left is kept in a file beside the saved game.
    Value SwitchWorld(const std::string& id, const std::string& saveFile);
    Value RequestDeletion();
    void PlayAs(int id, const std::string& saveFile);  // another player, whose farm is as it was left here, or new

private:
    bool isLinked() const;
    Value Account(const Value& state) const;
    Value SavedFarm() const;
    bool KeepFarm(const std::string& saveFile) const;

    const World& _world;
    Game& _game;
};
