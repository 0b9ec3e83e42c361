#pragma once
#include <string>

class ISoundActionData;

// The one way into the game's sounds. So far: those of the interface.
class SoundManager {
public:
    static void PlayClickSound();
    static void PlayInterfaceSound(int soundId);  // a file of the library
    static void PlayActionDataSound(const ISoundActionData* data);  // or none
    static void WindowSoundVolumeChange(bool open);                 // the location is quieter behind a window

    static float windowMultiplier;  // of the location's sounds
};
