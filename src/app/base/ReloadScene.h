#pragma once
#include "engine/Engine.h"

// Starts the game again, from its loading screen.
class ReloadScene {
public:
    static void DestroyAllDontDestroyOnLoadObjects() { Engine::Reload(); }
};
