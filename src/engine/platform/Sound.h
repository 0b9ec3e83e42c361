#pragma once
#include <string>
#include "engine/scene/Scene.h"

// A sound in memory, ready to play.
class SoundClip : public Object {
public:
    static Ref<SoundClip> Decode(const std::string& bytes);  // MP3, OGG or WAV; none if it can't be read
    static Task<Ref<SoundClip>> Load(std::string bytes);     // the same without holding up the frames
    float length() const;                                    // in seconds

    explicit SoundClip(void* samples) : _samples(samples) {}

protected:
    ~SoundClip() override;

private:
    friend class SoundSource;
    void* _samples;
};

// Plays clips at its node's place. Without a sound device everything goes on in silence.
class SoundSource : public Component {
public:
    Ref<SoundClip> clip;
    bool loop = false;
    float volume = 1;       // 0 to 1; changes are heard at the end of the frame
    float maxDistance = 0;  // from the camera; 0: heard everywhere alike

    void Play();                      // the clip, from its start
    void PlayIn(float seconds);       // of game time
    void PlayOnce(SoundClip* sound);  // beside whatever plays
    void Stop();                      // all of them
    bool playing() const;
    float level() const;  // how loud it arrives, 0 to 1

    void OnLateFrame() override;
    void OnDisable() override { Stop(); }

private:
    struct Voice {
        int channel;
        int ticket;
        Ref<SoundClip> clip;
    };
    void Begin(SoundClip* sound, bool loops);
    void Cut(Voice& voice);
    void Tune(const Voice& voice) const;
    std::vector<Voice> _voices;  // the clip's own first
    int _own = 0;                // its ticket
    double _due = -1;            // when it is to begin, in game time
    VIEW(SoundSource)
};
