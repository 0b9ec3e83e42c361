#pragma once
#include <string>

// The one way into the game's sounds. So far: those of the interface.
class SoundManager {
public:
    static void PlayClickSound();
    static void PlayInterfaceSound(int soundId);  // a file of the library
};
