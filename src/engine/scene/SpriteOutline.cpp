#include "engine/scene/SpriteOutline.h"
#include "engine/scene/Parts.h"

PARTS(SpriteOutline, WorldGraphic, color, outlineSize)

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
    Sprite* shape = view && view->sprite() ? ShapeOf(view->sprite()) : nullptr;
    if (!shape) return;
    const Matrix straight = painter.matrix;
    for (float eighth = 0; eighth < 8; ++eighth) {
        const Vec2 way{std::cos(eighth * 0.785398f), std::sin(eighth * 0.785398f)};
        painter.matrix = straight * Matrix{{1, 0}, {0, 1}, way * static_cast<float>(outlineSize)};
        painter.DrawSprite(shape, color.WithAlpha(color.a * view->alpha()));
    }
    painter.matrix = straight;
}
