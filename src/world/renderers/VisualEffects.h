#pragma once
#include <optional>
#include <vector>
#include "data/Forward.h"
#include "engine/scene/World.h"

// One picture of a short effect: it drifts, spins, grows and fades.
class VisualEffectView : public SpriteView {
public:
    void Init(const VisualEffectData* data, Vec2 position);
    bool UpdateView(float deltaTime);  // false once it has faded

private:
    static constexpr float speedMultiplier = 1;
    float _speedX = 0, _speedY = 0, _spin = 0, rotation = 0, _scale = 1;
    float scaleVelocity = 0, alphaVelocity = 0, speedXVelocity = 0, speedYVelocity = 0, spinVelocity = 0;
    VIEW(VisualEffectView)
};

// Makes the effects. The pictures of those that have faded are used again.
class VisualEffectViewFactory {
public:
    using Views = std::vector<Ref<VisualEffectView>>;
    explicit VisualEffectViewFactory(int tileSize) : tileSize(tileSize) {}

    // An emitter goes by itself after its time; pictures are added to the list. Bounds: of the target, in cells.
    void Create(const VisualEffectData* effect, Vec2 position, const Rect& bounds, Views& list, SceneObject* layer);
    void Release(VisualEffectView* view);
    void Clear();

private:
    static void CreateParticleEffect(const VisualEffectData* effect, Vec2 position, SceneObject* layer);
    void CreateCustomVisualEffectView(const VisualEffectData* effect, Vec2 position, const Rect& bounds, Views& list,
                                      SceneObject* layer);
    Ref<VisualEffectView> Take(SceneObject* layer);

    const int tileSize;
    Views viewPool;
};

// The short effects on a location, below or above its objects.
class VisualEffectRenderer : public Component {
public:
    void Init(SceneObject* below, SceneObject* above);
    // bounds: of its target, in cells
    void CreateVisualEffect(VisualEffectData* effect, Vec2 position, const Rect& bounds);
    void UpdateViews();  // each frame
    void Dispose();

private:
    Ref<SceneObject> belowLayer, aboveLayer;
    VisualEffectViewFactory::Views _visualEffects;
    std::optional<VisualEffectViewFactory> _viewFactory;
    VIEW(VisualEffectRenderer)
};
