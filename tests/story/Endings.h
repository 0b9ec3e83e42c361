#pragma once
#include <set>
#include <string>
#include <vector>

class StoryGame;
class StoryRules;

// What the screen speaks of ends, each time in a copy of the process: then nothing may break, and nothing on the screen
// may speak of it any more.
class Endings {
public:
    Endings(StoryGame& game, StoryRules& rules) : _game(game), _rules(rules) {}
    std::string After(const std::string& step);  // the first fault

private:
    struct Subject {
        std::string block;
        int id = 0;
        std::string kind;
    };

    std::vector<Subject> Subjects(std::string& screen) const;
    std::string End(const Subject& subject);

    StoryGame& _game;
    StoryRules& _rules;
    std::set<std::string> _tried;  // each kind of thing once for the same windows
    int _tapped = 0;               // the map's last object
};
