#pragma once
#include "engine/scene/World.h"

// A line around a sprite, to be drawn before it.
void DrawOutline(Painter& painter, Sprite* sprite, float width, const Color& color);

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
