#pragma once
#include <string>
#include <vector>
#include "tests/story/StoryGame.h"

// A script with what its first lines ask for, played in a new game and held to the StoryRules.
class Story {
public:
    void Read(const std::string& path);                       // throws DataError
    void TakeOptions(const std::vector<std::string>& words);  // throws DataError
    std::string Play();                                       // "FILE:LINE: STEP: why" when it fails

private:
    struct Step {
        std::string place, text;
    };

    void TakeHeader(const std::string& path, const std::string& line);

    std::vector<Step> _steps;
    std::string _world = "content/world";
    Value _changes;
    bool _developer = false;
    bool _newcomer = false;  // meets the world as at home: see LoadGentleWorld
    std::string _language;
    StoryGame::Setting _setting;
};
