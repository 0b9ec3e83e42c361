#pragma once
#include "engine/scene/World.h"

// Slants the sprite of its node about a point.
class SpriteSkew : public Component {
public:
    void OnEnable() override;
    void OnFrame() override { UpdateParams(); }
    void OnDisable() override { UpdateParams(); }

    float skewX = 0, skewY = 0;
    Vec2 offset;

protected:
    void UpdateParams();

private:
    VIEW(SpriteSkew)
};
