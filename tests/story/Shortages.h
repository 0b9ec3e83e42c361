#pragma once
#include <set>
#include <span>
#include <string>
#include "tests/story/StoryGame.h"
#include "tests/story/StoryRules.h"

// Before a story's step that costs goods, the player has none of them and buys what he is offered, also when there is
// nobody else to help. Then the step must lead on: nothing is sold for what can't begin. The process divides for it.
class Shortages {
public:
    Shortages(StoryGame& game, StoryRules& rules) : _game(game), _rules(rules) {}
    std::string Before(const std::string& step);  // what breaks

private:
    std::string StepsToRunOut(const std::string& step);  // and the command first; none: it costs no goods
    std::string Buy(const std::string& step, const std::string& command);
    std::span<const std::string> Play(const std::string& step);

    StoryGame& _game;
    StoryRules& _rules;
    std::set<std::string> _tried;
};
