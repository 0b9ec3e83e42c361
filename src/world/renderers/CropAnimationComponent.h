#pragma once
#include "engine/scene/SpriteSkew.h"

class Tween;

// Lets a crop spring up from a slant.
class CropAnimationComponent : public SpriteSkew {
public:
    void Animate(SceneObject* graphic);  // the crop's own node, or the one around it
    void StartUpdate() { update = true; }
    void StopUpdate() { update = false; }
    void OnFrame() override;

private:
    bool update = false;
    Ref<Tween> tween;
    float startSkew = 0;
    Vec2 startScale;
    VIEW(CropAnimationComponent)
};
