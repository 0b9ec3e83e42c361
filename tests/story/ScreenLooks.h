#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>
#include "app/shell/Script.h"

// Watches whether the interface can be read and pressed: texts that are cut, too small, printed over each other or
// covered, broken words, blown-up pictures, buttons that all but touch, and windows that leave the screen. What still
// moves is not judged.
class ScreenLooks {
public:
    std::vector<std::string> Judge(const std::vector<Script::Seen>& seen);
    std::string FreshWindow();  // the class of a window or hint that has just come to rest with other words

private:
    struct Print {
        const Script::Seen* seen;
        const SceneObject* window;
        Rect ink;  // in pixels
        size_t index;
        Rect tails;   // of letters such as p, below its line; empty without them
        bool isLine;  // and not several
    };

    bool Rests(const SceneObject* object, const Rect& place) const;
    void JudgeFrame(const Script::Seen& one, const Rect& whole);
    void JudgeText(const Script::Seen& one, size_t index);
    void JudgeButton(const Script::Seen& one, const Rect& whole);
    void JudgeNeighbours(const std::vector<Script::Seen>& seen, size_t print);

    std::vector<std::string> _faults;
    std::vector<Print> _prints, _buttons;
    std::map<const SceneObject*, Rect> _frames;  // of the windows in view
    std::vector<size_t> _covers;                 // what can hide a text, by its place among the seen
    std::map<const SceneObject*, Rect> _before;
    std::map<std::string, int> _counts;
    std::map<std::string, std::string> _words;  // of each window
    std::set<std::string> _known;
};
