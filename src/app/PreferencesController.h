#pragma once
#include "app/PlayerPreferences.h"

// Owns the player's settings. So far it only keeps them for this run.
class PreferencesController : public Object {
public:
    void SaveViewedTutorial(const std::string& windowType) { preferences->SaveViewedTutorial(windowType); }

    Ref<PlayerPreferences> preferences = New<PlayerPreferences>();
};
