#pragma once
#include <vector>
#include "data/Forward.h"
#include "engine/World.h"

// One picture of a short effect: it drifts, spins, grows and fades.
class VisualEffectView : public SpriteView {
public:
    void Init(const VisualEffectData* data, Vec2 position);
    bool UpdateView(float deltaTime);  // false once it has faded

private:
    float _speedX = 0, _speedY = 0, _spin = 0, rotation = 0, _scale = 1;
    float scaleVelocity = 0, alphaVelocity = 0, speedXVelocity = 0, speedYVelocity = 0, spinVelocity = 0;
    VIEW(VisualEffectView)
};

// The short effects on a location, below or above its objects.
class VisualEffectRenderer : public Component {
public:
    void Init(SceneObject* below, SceneObject* above, int size) { belowLayer = below, aboveLayer = above, tileSize = size; }
    void CreateVisualEffect(VisualEffectData* effect, Vec2 position, const Rect& bounds);  // bounds: of its target, in cells
    void UpdateViews();  // each frame
    void Dispose();

private:
    void CreateParticleEffect(const VisualEffectData* effect, Vec2 position, SceneObject* layer);
    Ref<SceneObject> belowLayer, aboveLayer;
    int tileSize = 0;
    std::vector<Ref<VisualEffectView>> _visualEffects, viewPool;
    VIEW(VisualEffectRenderer)
};
