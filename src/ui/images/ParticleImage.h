#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/Canvas.h"

// Small pictures of the interface that fly to a target: coins to their purse. Each one arrives, also when the target
// can't be seen.
class ParticleImage : public Graphic {
public:
    ParticleImage() { hitTarget = false; }
    void AddBurst(float time, int count) { bursts.push_back({time, count}); }
    void RemoveBursts() { bursts.clear(); }
    void Play();  // from the beginning
    void Stop();  // what flies is gone, without a signal
    bool playing() const { return _playing; }

    void OnFrame() override;
    void OnDisable() override { Stop(); }
    void Draw(Painter& painter, const Rect& rect) override;

    Signal<> onFirstParticleFinish, onAnyParticleFinish, onLastParticleFinish;
    Ref<Sprite> sprite;
    Ref<Texture> texture;
    Weak<SceneObject> attractorTarget;
    float lifetime = 0.7f;  // of each, in seconds
    float stagger = 0.5f;   // of a burst: between its first and its last one
    float spread = 130;     // how far they fly apart, in units
    float size = 62;

private:
    struct Burst {
        float time;
        int count;
    };
    struct Particle {
        float start;
        Vec2 way;
        bool arrived;
    };
    std::vector<Burst> bursts;
    std::vector<Particle> particles;
    float _time = 0;
    bool _playing = false;
    VIEW(ParticleImage)
};
