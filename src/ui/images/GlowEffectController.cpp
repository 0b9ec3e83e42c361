/*
 * Keeps weak lists of lights by group and, for the groups in the table, sorts them once per period
 * in a coroutine. Adding a light starts that coroutine if it is not running.
 */
#include "ui/images/GlowEffectController.h"
#include "engine/scene/Parts.h"
#include "ui/images/GlowEffect.h"

PARTS(GlowEffectController, Component)

static constexpr std::pair<GlowEffectGroup, float> periods[] = {{GlowEffectGroup::Episode, 10.f},
                                                                {GlowEffectGroup::DailyBonus, 3.f}};

void GlowEffectController::AddEffect(GlowEffectGroup group, GlowEffect* effect) {
    effects[group].emplace_back(effect);
    for (auto& [timed, period] : periods) {
        if (timed == group && !running[group].running())
            running[group] = Start(&GlowEffectController::KeepInOrder, group, period);
    }
}

void GlowEffectController::RemoveEffect(GlowEffectGroup group, GlowEffect* effect) {
    std::erase_if(effects[group], [effect](GlowEffect* one) { return !one || one == effect; });
}

Task<> GlowEffectController::KeepInOrder(GlowEffectGroup group, float period) {
    co_await Seconds(period);
    while (true) {
        Effects& lights = effects[group];
        std::erase_if(lights, [](GlowEffect* one) { return !one; });
        // An empty group ends the routine; the next AddEffect starts it again.
        if (lights.empty()) co_return;
        std::ranges::stable_sort(lights, {}, [this](const Weak<GlowEffect>& one) { return DistanceOf(*one); });
        co_await Seconds(period);
    }
}

float GlowEffectController::DistanceOf(const GlowEffect& effect) const {
    const Vec2 place = effect.node->worldPosition();
    const float length = place.length();
    // Only the direction from the world origin counts: with a centre point of (1, 0), a light at
    // (300, 0) scores 0 and one at (0, 50) about 1.41. A light at the origin has no direction and
    // keeps a zero vector.
    const Vec2 way = length > 1e-5f ? place * (1 / length) : Vec2();
    return (way - EffectCenterPoint).length();
}
