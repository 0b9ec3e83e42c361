/*
 * Bears, moves and draws the particles of an emitter. Play starts a round with a burst; OnFrame
 * then ages and moves what flies, removes what is too old and bears more while playing. Draw works
 * out size and colour from age alone.
 */
#include "engine/scene/Particles.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/scene/Parts.h"

// A template can set only what is listed here, under these very names.
PARTS(ParticleEmitter, WorldGraphic, sprite, duration, loop, rate, burst, life, area, speed, spread, pull, spin,
      startScale, endScale, startColor, endColor)

static float Either(float reach) {
    static Random random(1);  // of their own: what only flies about takes nothing from the game's chances
    return static_cast<float>(random.NextDouble() * 2 - 1) * reach;
}

void ParticleEmitter::Play() {
    _playing = true;
    _time = _due = 0;
    for (int i = 0; i < std::min(burst, 500); ++i) Bear();
}

void ParticleEmitter::Bear() {
    // The lower limit keeps life above 0, as Draw divides by it.
    const float own = std::max(life, 0.01f) * (1 + Either(0.33f));
    _particles.push_back({{Either(area.x / 2), Either(area.y / 2)},
                          speed + Vec2{Either(spread.x), Either(spread.y)},
                          0,
                          own,
                          0,
                          Either(spin)});
}

void ParticleEmitter::OnFrame() {
    const float seconds = Time::frameTime;
    for (auto& particle : _particles) {
        particle.age += seconds;
        particle.speed += pull * seconds;
        particle.at += particle.speed * seconds;
        particle.rotation += particle.spin * seconds;
    }
    // Comes before the check of _playing, so that a stopped emitter still runs empty.
    std::erase_if(_particles, [](auto& particle) { return particle.age >= particle.life; });
    if (!_playing) return;
    // Fractions carry over: rate 5 at 0.1 seconds a frame bears one every second frame. Births
    // beyond the limit are dropped, not saved up.
    for (_due += std::min(rate, 1000.f) * seconds; _due >= 1; --_due)
        if (_particles.size() < 500) Bear();
    _time += seconds;
    if (_time < duration) return;
    if (loop) _time = 0;
    else _playing = false;
}

Rect ParticleEmitter::localBounds() const {
    // 1.4 covers the longest life, 1.33 times `life`. Speed 20, spread 5 and life 1 without pull
    // give 35.
    const Vec2 way{(std::abs(speed.x) + spread.x + std::abs(pull.x) * life) * life * 1.4f,
                   (std::abs(speed.y) + spread.y + std::abs(pull.y) * life) * life * 1.4f};
    const Vec2 reach = area / 2 + way + (sprite ? sprite->size() * std::max(startScale, endScale) : Vec2());
    return {-reach.x, -reach.y, 2 * reach.x, 2 * reach.y};
}

void ParticleEmitter::Draw(Painter& painter, const Rect&) {
    if (!sprite) return;
    const Matrix base = painter.matrix;
    for (auto& particle : _particles) {
        const float share = particle.age / particle.life, scale = startScale + (endScale - startScale) * share;
        painter.matrix = base * Matrix::Of(particle.at, particle.rotation, {scale, scale});
        painter.DrawSprite(sprite, Mix(startColor, endColor, share));
    }
    // What is drawn next must not inherit the last particle's matrix.
    painter.matrix = base;
}
