/*
 * Runs bursts of particles on a clock of its own and draws each on a curve from the middle of the
 * rectangle to the target. OnFrame turns waiting bursts into particles, counts arrivals and raises
 * the signals; Draw just reads that state. Bursts may be added before or after Play, since neither
 * Play nor Stop removes them and the next playing frame takes them.
 */
#include "ui/images/ParticleImage.h"
#include "engine/core/Time.h"
#include "engine/scene/Ease.h"
#include "engine/scene/Parts.h"
#include "foundation/MathUtils.h"

PARTS(ParticleImage, Graphic, sprite, texture, lifetime, stagger, spread, size)

void ParticleImage::Play() {
    Stop();
    _playing = true;
}

void ParticleImage::Stop() {
    particles.clear();
    _time = 0;
    _playing = false;
}

void ParticleImage::OnFrame() {
    if (!_playing) return;
    // The exchange empties the list as it reads it, so a burst is spawned once.
    for (auto& [time, count] : std::exchange(bursts, {}))
        for (int i = 0; i < count; ++i) {
            const float angle = MathUtils::CorrectMathRandom(0, 6.2831853f);
            // A stagger of 0.5 and three particles give delays of 0, 0.25 and 0.5; the max keeps a
            // single one from dividing by 0.
            particles.push_back(
                {time + _time + stagger * static_cast<float>(i) / static_cast<float>(std::max(1, count - 1)),
                 Vec2{std::cos(angle), std::sin(angle)} * MathUtils::CorrectMathRandom(0.3f, 1), false});
        }
    // all_of holds for an empty list, so without this check a Play with no burst yet would finish
    // at once.
    const bool any = !particles.empty();
    _time += Time::frameTime;
    node->MarkChanged();
    const bool first = std::ranges::none_of(particles, &Particle::arrived);
    int arrived = 0;
    for (Particle& particle : particles)
        arrived += !particle.arrived && _time >= particle.start + lifetime && (particle.arrived = true);
    const bool last = any && std::ranges::all_of(particles, &Particle::arrived);
    // Reset before the signals go out, or a handler that calls Play would have its new run
    // stopped.
    if (last) {
        _playing = false;
        particles.clear();
    }
    if (first && arrived > 0) onFirstParticleFinish.Invoke();
    for (int i = 0; i < arrived; ++i) onAnyParticleFinish.Invoke();
    if (last) onLastParticleFinish.Invoke();
}

// They burst apart, then bend towards the target.
void ParticleImage::Draw(Painter& painter, const Rect& rect) {
    Ref<Sprite> picture = sprite ? sprite : texture ? New<Sprite>(texture.get()) : nullptr;
    if (!picture || particles.empty()) return;
    const Vec2 from = rect.center(), to = attractorTarget ? node->ToLocal(attractorTarget->worldRect().center()) : from,
               natural = picture->size();
    const float scale = size / std::max({natural.x, natural.y, 1.f});
    for (const Particle& particle : particles) {
        const float age = (_time - particle.start) / lifetime;
        if (age < 0 || particle.arrived) continue;
        const float share = Eased(Ease::InOutQuad, age), out = 1 - share;
        // A quadratic curve with bend as its control point: halfway the weights are 0.25, 0.5 and
        // 0.25, so the doubled spread moves a particle out by spread times its way.
        const Vec2 bend = from + particle.way * (2 * spread),
                   at = from * (out * out) + bend * (2 * out * share) + to * (share * share);
        // Grows from 0.4 to full size by an age of 0.15, while the other factor shrinks it to 0.65
        // at the target.
        const Vec2 half = natural * (scale * std::min(1.f, 0.4f + 4 * age) * (1 - 0.35f * share) / 2);
        painter.DrawSprite(picture.get(), Rect{at.x - half.x, at.y - half.y, 2 * half.x, 2 * half.y}, color());
    }
}
