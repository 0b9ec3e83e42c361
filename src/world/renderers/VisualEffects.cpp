/*
 * Shows short effects as drifting, fading sprites or as copies of particle emitters.
 * CreateVisualEffect picks the parent layer and hands the effect to the factory, which adds
 * sprites to the renderer's list but leaves emitters to end by themselves. UpdateViews moves each
 * listed sprite on and gives the faded ones back to the factory's pool, from which later effects
 * are served first. Init must come before CreateVisualEffect and Dispose, as it makes the factory.
 */
#include "world/renderers/VisualEffects.h"
#include <stdexcept>
#include "data/assets/AssetsBase.h"
#include "data/graphics/VisualEffects.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/scene/Particles.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/Logger.h"
#include "world/renderers/Particles.h"
#include "world/view/WorldView.h"

PARTS(VisualEffectView, SpriteView)
PARTS(VisualEffectRenderer, Component)

static constexpr size_t largestPool = 30;
static constexpr int effectOrder = 10000;  // before all else of its layer

void VisualEffectView::Init(const VisualEffectData* data, Vec2 position) {
    Sprite* sprite = AssetsBase::GetVisualEffectSprites().GetSprite(data->textureName);
    if (!sprite) Logger::LogWarn("[visual effect] texture '" + data->textureName + "' no supported");
    SetSprite(sprite ? sprite : AssetsBase::GetUnknownTexture());
    node->name = "effect " + data->textureName;
    _speedX = data->startSpeedX() * speedMultiplier;
    _speedY = data->startSpeedY() * speedMultiplier;
    _spin = data->startSpin();
    rotation = data->startRotation();
    _scale = data->startScale();
    scaleVelocity = data->scaleVelocity;
    alphaVelocity = data->alphaVelocity;
    spinVelocity = data->spinVelocity;
    speedXVelocity = data->speedXVelocity();
    speedYVelocity = data->speedYVelocity();
    SetColor({1, 1, 1, data->startAlpha()});
    node->SetPosition(position);
    node->SetScale(_scale);
    node->SetRotation(rotation);
    // Release switched a pooled view off.
    node->SetActive(true);
}

// Size, fading and spin change by the frame, places and speeds by the time.
bool VisualEffectView::UpdateView(float deltaTime) {
    node->SetScale(_scale += scaleVelocity);
    SetAlpha(alpha() - alphaVelocity);
    // A positive X speed moves the picture left. The move uses the speed from before this call's
    // damping: 100 with a velocity of 2 and a deltaTime of 0.1 moves 10, then drops to 80.
    node->SetPosition(node->position() + Vec2{-_speedX, _speedY} * deltaTime);
    _speedX -= _speedX * speedXVelocity * deltaTime;
    _speedY -= _speedY * speedYVelocity * deltaTime;
    node->SetRotation(rotation += _spin * 0.017453292f);
    _spin *= spinVelocity;
    // Starting at alpha 1 with an alphaVelocity of 0.25, the fourth call returns false. With a
    // velocity of 0 the picture stays until Dispose.
    return alpha() > 0.1f;
}

// Must follow the same flag as the choice of parent in CreateVisualEffect.
static void PutInLayer(WorldGraphic* graphic, const VisualEffectData* effect) {
    graphic->layer = effect->placeAboveTarget ? DrawLayer::AboveObjects : DrawLayer::Below;
    graphic->order = effectOrder;
}

// The factory

void VisualEffectViewFactory::Create(const VisualEffectData* effect, Vec2 position, const Rect& bounds, Views& list,
                                     SceneObject* layer) {
    if (effect->isParticle()) CreateParticleEffect(effect, position, layer);
    else CreateCustomVisualEffectView(effect, position, bounds, list, layer);
}

void VisualEffectViewFactory::CreateParticleEffect(const VisualEffectData* effect, Vec2 position, SceneObject* layer) {
    SceneObject* original = ParticleController::Instance()->GetAsset(effect->emitterName);
    if (!original) return;
    auto* view = Templates::Copy(original, layer);
    view->name = "effect " + effect->emitterName;
    view->SetPosition(position);
    PutInLayer(view->Need<DrawGroup>(), effect);
    auto* emitter = view->GetBelow<ParticleEmitter>();
    // The copy is in no list, so neither UpdateViews nor Dispose reaches it; this timed Destroy is
    // what ends it. The minimum also serves a copy without an emitter.
    view->Destroy(emitter ? std::max(emitter->duration, 0.01f) : 0.01f);
}

void VisualEffectViewFactory::CreateCustomVisualEffectView(const VisualEffectData* effect, Vec2 position,
                                                           const Rect& bounds, Views& list, SceneObject* layer) {
    const Vec2 reach = bounds.size() * static_cast<float>(tileSize) * 0.5f;
    // Shared by all effects and seeded with a fixed number, so the scatter follows the same series
    // in each run.
    static Random scatter(2);
    auto either = [](float most) { return (scatter.NextFloat() * 2 - 1) * most; };
    // The count rounds up: 3 by 3 cells with an area of 0.5 give 4.5, so five pictures. An area of
    // 0 gives none.
    for (float i = 0; i < bounds.width * bounds.height * effect->area; ++i) {
        Ref<VisualEffectView> view = Take(layer);
        PutInLayer(view, effect);
        Vec2 at = position;
        // With a reach of {50, 50}, X lies within 50 either side of the position and Y from 100
        // below it up to the position itself.
        if (effect->randomizePosition) at = position + Vec2{either(reach.x), either(reach.y) - reach.y};
        view->Init(effect, at);
        list.push_back(view);
    }
}

Ref<VisualEffectView> VisualEffectViewFactory::Take(SceneObject* layer) {
    if (viewPool.empty()) return SceneObject::Make("effect", layer)->Add<VisualEffectView>();
    Ref<VisualEffectView> view = std::move(viewPool.back());
    viewPool.pop_back();
    // The view may last have been in the other layer. It stays switched off until Init.
    view->node->SetParent(layer);
    return view;
}

void VisualEffectViewFactory::Release(VisualEffectView* view) {
    view->node->SetActive(false);
    // Tested before adding, so the pool never holds more than largestPool views.
    if (viewPool.size() < largestPool) viewPool.emplace_back(view);
    else view->node->Destroy();
}

void VisualEffectViewFactory::Clear() {
    for (auto& view : std::exchange(viewPool, {})) view->node->Destroy();
}

// The effects that are seen

void VisualEffectRenderer::Init(SceneObject* below, SceneObject* above) {
    belowLayer = below;
    aboveLayer = above;
    _viewFactory.emplace(WorldViewConfig::TILE_SIZE);
}

void VisualEffectRenderer::CreateVisualEffect(VisualEffectData* effect, Vec2 position, const Rect& bounds) {
    if (!effect) throw std::invalid_argument("Effect data must be not null");
    SceneObject* layer = effect->placeAboveTarget ? aboveLayer : belowLayer;
    _viewFactory->Create(effect, position, bounds, _visualEffects, layer);
}

void VisualEffectRenderer::UpdateViews() {
    std::erase_if(_visualEffects, [this](auto& view) {
        if (view->UpdateView(Time::frameTime)) return false;
        // The pool takes its own reference here, before the list drops its one.
        _viewFactory->Release(view);
        return true;
    });
}

void VisualEffectRenderer::Dispose() {
    // These are destroyed directly, since the pool is emptied next anyway.
    for (auto& view : std::exchange(_visualEffects, {})) view->node->Destroy();
    _viewFactory->Clear();
}
