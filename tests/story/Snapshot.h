#pragma once
#include <map>
#include <set>
#include <string>

class Game;

// What a player would find if he looked at everything: his resources, objects, characters and quests, and what the
// display says. It is to be the same after a new start.
class Snapshot {
public:
    static Snapshot Take(const Game& server);  // of the settlement at rest

    std::string DifferenceTo(const Snapshot& later) const;  // the first one; empty when there is none

private:
    void TakeModels(const Game& server);
    void TakeDisplay();

    std::map<std::string, std::string> _facts;  // an empty one may have changed by itself
    std::set<std::string> _panels, _display;    // what each panel shows
};
