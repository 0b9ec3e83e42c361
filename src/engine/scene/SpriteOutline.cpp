/*
 * Draws an outline as eight shifted copies of a sprite's white shape, tinted with the colour.
 * ShapeOf makes that shape from the texture's alpha and keeps it in a list shared by all outlines.
 * SpriteOutline takes its bounds, sprite and alpha from the SpriteView of its node and stays one
 * order behind it; without that view it draws nothing.
 */
#include "engine/scene/SpriteOutline.h"
#include "engine/scene/Parts.h"

PARTS(SpriteOutline, WorldGraphic, color, outlineSize)

// A sprite's shape in white. A few are kept.
static Sprite* ShapeOf(Sprite* sprite) {
    static auto& shapes = *new std::vector<std::pair<Weak<Sprite>, Ref<Sprite>>>;
    std::erase_if(shapes, [](auto& known) { return !known.first; });
    for (auto& [original, shape] : shapes)
        if (static_cast<Sprite*>(original) == sprite) return shape;
    const Rect& r = sprite->rect;
    // The rect counts from the lower edge, the rows of pixels from the upper: in a texture 100
    // high, y 20 with height 30 begins at row 50. A negative height has its upper edge in y, hence
    // the larger of both.
    const int left = static_cast<int>(r.x), top = sprite->texture->height - static_cast<int>(std::max(r.y, r.top()));
    const int width = static_cast<int>(r.width), height = static_cast<int>(std::abs(r.height));
    if (width <= 0 || height <= 0 || left < 0 || top < 0 || left + width > sprite->texture->width ||
        top + height > sprite->texture->height)
        return nullptr;
    std::vector<uint8_t> rgba(static_cast<size_t>(width) * height * 4, 255);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            // Half transparent pixels drop out and the rest is stretched: 127 gives 0, 128 gives
            // 1, 255 stays 255.
            const int alpha =
                sprite->texture->pixels()[(static_cast<size_t>(top + y) * sprite->texture->width + left + x) * 4 + 3];
            // without its shadow
            rgba[(static_cast<size_t>(y) * width + x) * 4 + 3] = static_cast<uint8_t>(std::max(0, alpha * 2 - 255));
        }
    // A negative height stays negative, so the shape is flipped just as the sprite is.
    const Rect all{0, r.height < 0 ? static_cast<float>(height) : 0, r.width, r.height};
    if (shapes.size() >= 32) shapes.erase(shapes.begin());
    const KeptForGood kept;
    shapes.emplace_back(
        sprite, New<Sprite>(New<Texture>(width, height, std::move(rgba)), all, sprite->pivot, sprite->pixelsPerUnit));
    return shapes.back().second;
}

void DrawOutline(Painter& painter, Sprite* sprite, float width, const Color& color) {
    Sprite* shape = sprite ? ShapeOf(sprite) : nullptr;
    if (!shape) return;
    const Matrix straight = painter.matrix;
    for (float eighth = 0; eighth < 8; ++eighth) {
        const Vec2 way{std::cos(eighth * 0.785398f), std::sin(eighth * 0.785398f)};
        // Each step starts from the saved matrix, so the shifts don't add up; 0.785398 is an
        // eighth of a turn.
        painter.matrix = straight * Matrix{{1, 0}, {0, 1}, way * width};
        painter.DrawSprite(shape, color);
    }
    painter.matrix = straight;
}

void SpriteOutline::StayBehindSprite() {
    auto* view = node->Get<SpriteView>();
    if (!view) return;
    layer = view->layer;
    order = view->order - 1;
}

Rect SpriteOutline::localBounds() const {
    auto* view = node->Get<SpriteView>();
    return view ? view->localBounds().Grown(static_cast<float>(outlineSize)) : Rect();
}

void SpriteOutline::Draw(Painter& painter, const Rect&) {
    auto* view = node->Get<SpriteView>();
    if (view)
        DrawOutline(painter, view->sprite(), static_cast<float>(outlineSize), color.WithAlpha(color.a * view->alpha()));
}
