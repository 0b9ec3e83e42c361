#pragma once
#include <map>
#include "engine/core/Signal.h"
#include "engine/platform/Sound.h"
#include "foundation/Singleton.h"

class PlayerPreferences;

// Every sound that was asked for, over all reloads.
class SoundCache : public Singleton<SoundCache> {
public:
    SoundCache() { dontDestroy = true; }
    Task<Ref<SoundClip>> Load(int soundId);

private:
    std::map<int, Task<Ref<SoundClip>>> cache;
    VIEW(SoundCache)
};

// The location's music, while the player wants any.
class BackgroundSound : public Component {
public:
    void Init(PlayerPreferences* preferences);
    void UpdateState();
    void SoundStop();

    int soundId = 0;
    bool isPlaying = false;  // from its request on, so that a second one changes nothing

private:
    Task<> SoundPlay();
    void ChangeUserProperty();
    int _plays = 0;  // so that a track that comes late is not played
    Ref<SoundSource> _sound;
    Ref<PlayerPreferences> preferences;
    VIEW(BackgroundSound)
};

// Short sounds of controls, windows and what the player does; they may overlap.
class InterfaceSound : public Component {
public:
    void Init(PlayerPreferences* preferences);
    void PlaySound(SoundClip* clip);

private:
    void ChangeUserProperty();
    Ref<SoundSource> _sound;
    Ref<PlayerPreferences> preferences;
    VIEW(InterfaceSound)
};
