/*
 * Maps a share of time to a share of the way for the easing curves. Eased splits the enum value
 * into a curve family and a direction; the other two directions are computed from the family's In
 * curve.
 */
#include "engine/scene/Ease.h"

static const float pi = 3.14159265f;

static float Bounce(float t) {
    const float steepness = 7.5625f;
    if (t < 1 / 2.75f) return steepness * t * t;
    const struct {
        float end, middle, height;
    } hops[] = {{2 / 2.75f, 1.5f / 2.75f, 0.75f},
                {2.5f / 2.75f, 2.25f / 2.75f, 0.9375f},
                {INFINITY, 2.625f / 2.75f, 0.984375f}};
    // The last hop ends at infinity, so the search stops inside the table.
    int hop = 0;
    while (t >= hops[hop].end) ++hop;
    t -= hops[hop].middle;
    return steepness * t * t + hops[hop].height;
}

static float In(int family, float t, bool both) {
    switch (family) {
        case 0: return 1 - std::cos(t * pi / 2);
        case 1: return t * t;
        case 2: return t * t * t;
        case 3: return t * t * t * t;
        case 4: return 1 - std::sqrt(std::max(0.f, 1 - t * t));
        case 5: {
            const float s = both ? 1.70158f * 1.525f : 1.70158f;
            return t * t * ((s + 1) * t - s);
        }
        case 6: {
            const float p = both ? 0.45f : 0.3f;
            return t <= 0 ? 0 : t >= 1 ? 1 : -std::exp2(10 * (t - 1)) * std::sin((t - 1 - p / 4) * 2 * pi / p);
        }
        default: return 1 - Bounce(1 - t);
    }
}

float Eased(Ease ease, float t) {
    // Needs the enum in threes, In, Out, InOut: OutQuad is 5, so index 4 gives family 1 and 4 % 3
    // = 1, the Out form.
    const int index = static_cast<int>(ease) - 1, family = index / 3;
    if (index < 0) return t;
    switch (index % 3) {
        case 0: return In(family, t, false);
        case 1: return 1 - In(family, 1 - t, false);
        // InOutQuad at 0.25 gives In(0.5) / 2 = 0.125.
        default: return t < 0.5f ? In(family, 2 * t, true) / 2 : 1 - In(family, 2 - 2 * t, true) / 2;
    }
}
