#pragma once
#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>
#include "engine/core/Failure.h"
#include "tests/story/ScreenLooks.h"

class Component;
class ISubject;
class StoryGame;

// What must not happen on a story's way, nor be left at its end. Each check gives the first fault, or nothing.
class StoryRules {
public:
    StoryRules();  // listens to the log, which goes on to where it went
    ~StoryRules();

    void Watch(StoryGame& game);
    void HearServer(const std::string& text);  // besides the game's own reports, it logs only what is wrong

    void Record(const std::string& path, const std::string& header);  // what is played, up to a crash

    std::string Play(const std::string& line);  // one step
    std::string Try(const std::string& line);   // one that may miss: only what breaks on the way counts
    int missCount() const { return _missCount; }
    std::string End();       // while the game still runs
    std::string EndAgain();  // after a new start, which must find everything as it was
    std::string AfterTheGame();

    static bool WantsAnAnswer();  // a window can't be closed: one of two farms is to be chosen
    // Not what ends the game, nor a developer's tools, which do as they are told.
    static bool IsForPlayers(const SceneObject* view);

    bool playedAsWritten = true;  // else what the story announces needn't come, and answers may be late

private:
    struct Announced {
        std::string text;
        bool came = false;
    };

    std::string Do(const std::string& line);  // why it misses
    void HearLog(LogKind kind, const std::string& text);
    void HearCosts(const std::string& text);
    void Note(const std::string& fault);
    void WriteDown(const std::string& line);
    void ReadScreen(bool judgeLooks);
    void FindStale(const std::vector<Script::Seen>& seen);
    std::string CompareWithServer();

    StoryGame* _game = nullptr;
    std::function<void(LogKind, const std::string&)> _outerLog;
    std::vector<Announced> _announced;
    std::set<std::string> _ownCommands;  // that no button has sent
    std::string _fault;
    int _missCount = 0;
    int _record = -1;  // a file
    int64_t _recordLength = 0;
    using Speech = std::pair<const Component*, const ISubject*>;
    std::map<Speech, int> _looksSinceEnd;
    ScreenLooks _looks;
    std::string _looksFile = std::getenv("LARKFIELD_LOOKS") ? std::getenv("LARKFIELD_LOOKS") : "";
    std::string _pictures = std::getenv("LARKFIELD_PICTURES") ? std::getenv("LARKFIELD_PICTURES") : "";
    std::string _nextPicture;
    std::map<std::string, int> _pictureCounts;
};
