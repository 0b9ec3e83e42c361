#pragma once
#include <map>
#include <string>
#include <vector>
#include "app/Script.h"

// Watches whether the interface can be read: texts that are cut, too small, printed over each other or covered,
// and windows that leave the screen. What still moves is not judged.
class ScreenLooks {
public:
    std::vector<std::string> Judge(const std::vector<Script::Seen>& seen);

private:
    std::map<const SceneObject*, Rect> _before;
};
