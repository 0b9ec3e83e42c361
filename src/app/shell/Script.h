#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>
#include "engine/core/Geometry.h"
#include "engine/core/Matrix.h"
#include "engine/records/Value.h"

class SceneObject;

// Plays the game from a text file, without hands or a screen: docs/stories.md lists the steps.
class Script {
public:
    using Answered = std::function<void(std::string refusal)>;  // empty when the server has done it

    // Ends with the program's status: 1 at the first line that fails, which it names.
    static int Play(const std::string& path);
    static bool Run(const std::string& line, std::string& fault);  // one step; false and why

    // The topmost view with this text or name, in pixels; else one whose text has it inside.
    static std::optional<Rect> Find(const std::string& wanted);

    struct Seen {
        SceneObject* object;
        Rect place;        // in pixels, and no more than can be seen of it
        std::string text;  // without its tags
        Matrix matrix;     // from the object's units to pixels
        Rect clip;
        bool onMap = false;
    };
    static std::vector<Seen> Look();  // everything of the interface that can be seen, back to front
    static std::function<void()> afterFrame;

    // Given by the game.
    static void ConnectToGame();
    static std::function<bool()> isReady;  // the first location is drawn
    // a map object's place on the screen, by its id; none while it can't be used
    static std::function<std::optional<Vec2>(int)> placeOfObject;
    static std::function<std::optional<Vec2>(int)> placeOfCharacter;
    static std::function<std::optional<Vec2>(Vec2)> placeOfCell;  // the middle of a cell of the map
    // to another of the player's locations; false when there is none
    static std::function<bool(int)> travel;
    static std::function<bool(int)> showObject;  // the camera goes there; false when there is none
    static std::function<bool()> closeWindow;    // the one on top; false when there is none
    static std::function<int()> level;
    static std::function<void(const std::string& command, const Value& params, bool apply, Answered)> send;
};
