#pragma once
#include <deque>
#include <map>
#include <string>
#include "app/shell/Script.h"
#include "engine/core/Random.h"
#include "tests/story/StoryGame.h"

// Somebody who doesn't wait and doesn't look: taps, holds and drags what can be seen, while windows open and close,
// loses the line, travels and turns the device. The same seed does the same in the same game.
class CarelessPlayer {
public:
    CarelessPlayer(StoryGame& game, unsigned seed) : _game(game), _random(seed) {}

    std::string NextStep();  // a script's, by places alone, so that it can be played again
    std::string RestStep();  // the next one on the way back to a settlement at rest; empty when it is reached

private:
    struct Target {
        Vec2 place;
        std::string name;
    };

    bool Chance(int percent) { return _random.Next(100) < percent; }
    void Plan();
    void PlanGesture();
    void PlanFingers();
    void PlanTrouble();
    Target AnyPlace();
    Target AnyView(bool canBeDragged);
    Target AnyEntity();
    Target AnyTarget();
    void Add(const std::string& step) { _steps.push_back(step); }
    std::string Say(const Target& target);
    Target Choose(const std::vector<Target>& targets);

    StoryGame& _game;
    Random _random;
    std::deque<std::string> _steps;
    std::map<std::string, int> _counts;  // how often each thing was met
    Target _entity;                      // the last one that was tapped
    int _unready = 0;                    // steps in a row
    int _withheld = 0;                   // steps until it is released
};
