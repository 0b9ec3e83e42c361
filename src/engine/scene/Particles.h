#pragma once
#include "engine/scene/World.h"

// A source of small pictures that fly and fade: smoke, sparks, fireflies. Its settings stand in templates.
class ParticleEmitter : public WorldGraphic {
public:
    void Play();
    void Stop() { _playing = false; }  // those that fly finish their way
    void Clear() { _particles.clear(); }
    bool alive() const { return _playing || !_particles.empty(); }

    Ref<Sprite> sprite;
    float duration = 1;  // of one round, in seconds
    bool loop = true;
    float rate = 5;                          // born each second
    int burst = 0;                           // born at the beginning of a round
    float life = 1;                          // in seconds; each lives up to a third longer or shorter
    Vec2 area;                               // where they are born, about the emitter
    Vec2 speed{0, 20}, spread{10, 5}, pull;  // in units a second; how much it differs; its change a second
    float spin = 0;                          // degrees a second, either way
    float startScale = 1, endScale = 1;
    Color startColor, endColor{1, 1, 1, 0};

    Rect localBounds() const override;
    void Draw(Painter& painter, const Rect& rect) override;
    void OnEnable() override { Play(); }
    void OnFrame() override;

private:
    struct Particle {
        Vec2 at, speed;
        float age, life, rotation, spin;
    };
    void Bear();
    std::vector<Particle> _particles;
    float _time = 0, _due = 0;
    bool _playing = false;
    VIEW(ParticleEmitter)
};
