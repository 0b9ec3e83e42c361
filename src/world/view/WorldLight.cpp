/*
 * Lays a warm glow in one corner and dark edges over all that the camera sees. The picture is
 * painted once, at the first Draw, and then stretched over the view.
 */
#include "world/view/WorldLight.h"
#include "engine/scene/Parts.h"

PARTS(WorldLight, WorldGraphic)

static Ref<Sprite> Paint() {
    constexpr int width = 128, height = 72;
    std::vector<uint8_t> rgba;
    for (int row = 0; row < height; ++row)
        for (int column = 0; column < width; ++column) {
            const float x = (static_cast<float>(column) + 0.5f) / width, y = (static_cast<float>(row) + 0.5f) / height;
            const Color warm = Color::Hex(0xFFECAA), dark = Color::Hex(0x143228);
            // Strongest at the corner 0, 0 with 0.1, and gone at a distance of 0.9.
            const float sun = 0.1f * std::max(0.f, 1 - std::hypot(x, y) / 0.9f);
            const float edge = std::clamp((std::hypot((x - 0.5f) * 2, (y - 0.5f) * 2) - 0.8f) / 0.614f, 0.f, 1.f),
                        shade = 0.3f * edge * edge;
            // The sun lies over the shade: in that corner 0.1 + 0.3 * 0.9 = 0.37.
            const float alpha = sun + shade * (1 - sun);
            const Color mixed = alpha > 0 ? Mix(dark, warm, sun / alpha) : warm;
            for (float part : {mixed.r, mixed.g, mixed.b, alpha})
                rgba.push_back(static_cast<uint8_t>(part * 255 + 0.5f));
        }
    return New<Sprite>(New<Texture>(width, height, std::move(rgba)).get());
}

Rect WorldLight::localBounds() const {
    const Camera* camera = Camera::main();
    // Taken relative to the node, so the light stays on the screen wherever the camera goes.
    return camera ? camera->visibleRect().Moved(-node->worldPosition().x, -node->worldPosition().y) : Rect();
}

void WorldLight::Draw(Painter& painter, const Rect&) {
    if (!light) light = Paint();
    painter.DrawSprite(light, localBounds());
}
