#pragma once
#include <string>
#include <vector>
#include "tests/story/StoryGame.h"

class StoryLanguage;
class StoryRules;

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
    std::string PlaySteps(StoryGame& game, StoryRules& rules, const StoryLanguage& language) const;
    std::string PlayCarelessly(StoryGame& game, StoryRules& rules) const;
    std::string Shorten(StoryRules& rules) const;
    std::string Header() const;

    std::string _name;
    std::vector<Step> _steps;
    std::string _files;  // the lines of its header that name some
    std::string _world = "content/world";
    Value _changes;
    bool _developer = false;
    bool _newcomer = false;  // meets the world as at home: see LoadGentleWorld
    std::string _language;
    bool _hurried = false;     // every tap is doubled, and the server is slow
    bool _late = false;        // what costs something is tried twice before the server answers
    bool _isShort = false;     // what costs goods is tried without them
    int _breakOff = 0;         // in percent: after so much of the story the game starts again, and that's all
    bool _tryEndings = false;  // whatever the screen speaks of goes, in copies of the game
    bool _tapButtons = false;  // every button, in copies of the game
    bool _endsAgain = false;   // after a new start, which must find everything as it was
    int _carelessSeed = 0;     // none: nobody plays on after the last step
    int _carelessSteps = 200;
    std::string _record;        // the file for what was played, or a folder for what has failed
    bool _isShortened = false;  // to what shows its fault
    StoryGame::Setting _setting;
};
