#pragma once
#include "engine/scene/World.h"

Sprite* ShapeOf(Sprite* sprite);  // its white silhouette; none if its pixels can't be read

// A line around the sprite of its node, while it is enabled.
class SpriteOutline : public WorldGraphic {
public:
    Rect localBounds() const override;
    void Draw(Painter& painter, const Rect& rect) override;
    void OnEnable() override { StayBehindSprite(); }
    void OnFrame() override { StayBehindSprite(); }

    Color color;
    int outlineSize = 1;  // in units

private:
    void StayBehindSprite();
    VIEW(SpriteOutline)
};
