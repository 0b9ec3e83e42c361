/*
 * Lays a glow over a card, which the header's two Draw methods switch on and off. OnCreate paints
 * one only if innerGlow brought no sprite, and the painted sprite is cached for later views.
 */
#include "ui/controls/SelectedItemView.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ButtonFace.h"

PARTS(SelectedItemView, UIContainer, ASIDE, innerGlow)

// A light along the inside of a card's rim, to be stretched by its middle.
static Sprite* InnerGlowSprite() {
    static auto& glow = *new Ref<Sprite>;
    if (glow) return glow;
    const KeptForGood kept;
    constexpr float side = 80, corner = 24, depth = 22;
    auto texture = PaintTexture({side, side}, 1, [](Painter& painter) {
        for (float y = 0; y < side; ++y)
            for (float x = 0; x < side; ++x) {
                auto beyond = [](float at) {
                    return std::max(0.f, std::abs(at + 0.5f - side / 2) - side / 2 + corner);
                };
                // This is the depth inside the rounded rim: halfway up the left side, x = 0 gives
                // 24 - 23.5 = 0.5, nearly full light, and x = 22 gives 22.5, none. Pixels outside
                // the rounding come out negative and stay unpainted.
                const float inside = corner - Vec2{beyond(x), beyond(y)}.length();
                const float light = std::clamp(1 - inside / depth, 0.f, 1.f);
                if (inside > 0) painter.DrawRect({x, y, 1, 1}, Color::Hex(0xffc53d, light * light));
            }
    });
    glow = New<Sprite>(texture.get(), Rect{0, 0, side, side}, Vec2{0.5f, 0.5f}, 1.f);
    glow->border = {corner, corner, corner, corner};
    return glow;
}

void SelectedItemView::OnCreate() {
    UIContainer::OnCreate();
    node->Need<SizeHint>()->ignore = true;
    FillUnplaced(this);
    FillUnplaced(innerGlow);
    innerGlow->hitTarget = false;
    if (innerGlow->sprite()) return;
    innerGlow->SetSprite(InnerGlowSprite());
    innerGlow->mode = PictureMode::Sliced;
}
