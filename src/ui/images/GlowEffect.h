#pragma once
#include "engine/scene/Canvas.h"

// A picture with a light around it that swells once in each period.
class GlowEffect : public Picture {
public:
    GlowEffect();
    void Draw(Painter& painter, const Rect& rect) override;

    Color glowColor = Color::Hex(0xfff3b0);
    float reach = 0.9f;  // in widths of the picture
    float period = 3;    // 0: no light

private:
    VIEW(GlowEffect)
};
