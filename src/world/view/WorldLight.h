#pragma once
#include "engine/scene/World.h"

// The light over the world: warm from the upper left, dark in the corners of the view.
class WorldLight : public WorldGraphic {
public:
    WorldLight() { layer = DrawLayer::Light; }
    Rect localBounds() const override;
    void Draw(Painter& painter, const Rect& rect) override;

private:
    Ref<Sprite> light;
    VIEW(WorldLight)
};
