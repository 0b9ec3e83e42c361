#pragma once
#include <map>
#include <vector>
#include "engine/core/Geometry.h"
#include "foundation/Singleton.h"

class GlowEffect;

enum class GlowEffectGroup : uint8_t { Default, Episode, SpecialOffer, DailyBonus };

// The lights of each group, from time to time put in order: those towards the centre point come first.
class GlowEffectController : public Singleton<GlowEffectController> {
public:
    using Effects = std::vector<Weak<GlowEffect>>;
    void AddEffect(GlowEffectGroup group, GlowEffect* effect);
    void RemoveEffect(GlowEffectGroup group, GlowEffect* effect);

    Vec2 EffectCenterPoint;
    std::map<GlowEffectGroup, Effects> effects;

private:
    Task<> KeepInOrder(GlowEffectGroup group, float period);
    float DistanceOf(const GlowEffect& effect) const;

    std::map<GlowEffectGroup, Routine> running;
    VIEW(GlowEffectController)
};
