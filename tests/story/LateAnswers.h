#pragma once
#include <string>
#include "tests/story/StoryGame.h"
#include "tests/story/StoryRules.h"

// Plays a story's step twice before the server answers, with goods for once, and goes on as if nothing had been: the
// process divides for it.
class LateAnswers {
public:
    LateAnswers(StoryGame& game, StoryRules& rules) : _game(game), _rules(rules) {}
    std::string Try(const std::string& step);  // what breaks

private:
    std::string GoodsForOnce(const std::string& step);  // the steps that leave the player no more; none: it is free

    StoryGame& _game;
    StoryRules& _rules;
};
