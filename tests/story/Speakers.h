#pragma once
#include <vector>
#include "app/shell/Script.h"
#include "engine/scene/Scene.h"
#include "ui/About.h"

struct Speaker {
    const Component* view;
    About about;
};

// Whatever of the screen is about something: windows, hints, menus and cards.
std::vector<Speaker> Speakers(const std::vector<Script::Seen>& seen);
