/*
 * Draws a disc of light that fades towards its rim, then the picture over its middle. Without a
 * sprite or a positive period the light is left out.
 */
#include "ui/images/GlowEffect.h"
#include <cmath>
#include "engine/core/Time.h"
#include "engine/scene/Parts.h"

PARTS(GlowEffect, Picture, glowColor, reach, period)

GlowEffect::GlowEffect() {
    hitTarget = false;
    keepAspect = true;
}

void GlowEffect::Draw(Painter& painter, const Rect& rect) {
    if (sprite() && period > 0) {
        constexpr int slices = 16;
        constexpr float circle = 6.2832f;
        const auto phase = static_cast<float>(std::fmod(Time::gameTime, period)) / period;
        // The strength is 0.5 at the start of a period, 1 halfway and 0.5 again at the end.
        const Color light = glowColor.WithAlpha(0.75f - 0.25f * std::cos(phase * circle));
        auto rim = [&](int slice) {
            const float turn = circle * static_cast<float>(slice) / slices;
            const Vec2 way{std::cos(turn), std::sin(turn)};
            // For a width of 100 and a reach of 0.9 the rim is 90 from the centre.
            return Vertex{rect.center() + way * (rect.width * reach), {}, light.WithAlpha(0)};
        };
        for (int i = 0; i < slices; ++i) {
            const Vertex slice[3] = {{rect.center(), {}, light}, rim(i), rim(i + 1)};
            painter.DrawTriangles(nullptr, slice, 3);
        }
    }
    Picture::Draw(painter, rect);
}
