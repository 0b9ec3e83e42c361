#pragma once
#include <map>
#include <set>
#include <string>
#include "engine/core/Matrix.h"

class SceneObject;
class StoryGame;
class StoryRules;

// Each button that can be seen is tapped, each time in a copy of the process: nothing may break, and a second tap must
// not pay for what has come in the button's place meanwhile.
class Buttons {
public:
    Buttons(StoryGame& game, StoryRules& rules) : _game(game), _rules(rules) {}
    std::string AfterStep();  // the first fault

private:
    std::string TryOnceSeen(const SceneObject* button);
    std::string Tap(Vec2 point);
    std::string SuccessorsOf(Vec2 point, const Rect& room);  // the places of buttons that then stand in this one's room
    std::string TapTwice(const SceneObject* button, Vec2 point);
    std::string TapAgain(Vec2 point, const std::string& first, const std::map<int, int>& before);

    StoryGame& _game;
    StoryRules& _rules;
    std::set<std::string> _tried;
};
