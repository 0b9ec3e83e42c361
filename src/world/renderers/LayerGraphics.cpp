/*
 * Builds the scene object for one layer of a picture. CreateLayerGraphic picks the builder by the
 * layer's type, and most of them go through MakeSprite, which sets the layer's depth as the
 * drawing order. Animated layers get a SpriteAnimator on top, trigger effects also a wrapper, and
 * results may get a glow. Where an atlas or its frames are lacking, sprites and animations fall
 * back to the placeholder.
 */
#include "world/renderers/LayerGraphics.h"
#include "app/base/SoundManager.h"
#include "data/assets/AssetsBase.h"
#include "data/graphics/Layers.h"
#include "engine/core/Random.h"
#include "foundation/SpriteAnimator.h"
#include "world/renderers/Particles.h"
#include "world/view/OrderLayerView.h"

static SceneObject* MakeSprite(Sprite* sprite, int depth, SceneObject* parent) {
    auto* object = SceneObject::Make("layer", parent);
    auto* view = object->Add<SpriteView>();
    view->order = depth;
    view->SetSprite(sprite);
    return object;
}

static std::vector<FrameAnimation> Frames(const MovieClipLayer& layer, TextureAtlas* atlas) {
    std::vector<FrameAnimation> frames;
    if (atlas)
        for (auto& sprite : atlas->GetSprites(layer.texture()))
            frames.push_back({sprite, layer.GetFrameTime(static_cast<int>(frames.size()))});
    // There is at least one frame from here on, which MakeAnimation relies on when it takes the
    // first.
    if (frames.empty()) frames.push_back({AssetsBase::GetUnknownTexture(), 1});
    return frames;
}

static SceneObject* MakeAnimation(const MovieClipLayer& layer, TextureAtlas* atlas, SceneObject* parent) {
    auto frames = Frames(layer, atlas);
    const int count = static_cast<int>(frames.size());
    auto* object = MakeSprite(frames[0].sprite, layer.depth, parent);
    // A single silent frame that loops is a still picture and needs no animator.
    if (count == 1 && layer.loop && !layer.hasSound) return object;
    auto* animator = object->Add<SpriteAnimator>();
    animator->Init(object->Get<SpriteView>(), std::move(frames));
    animator->loop = layer.loop;
    if (layer.hasSound)
        animator->onFrameChange.Add(animator, [sounds = layer.soundList](int frame) {
            if (auto* sound = sounds.Find(std::to_string(frame))) SoundManager::PlaySound(*sound);
        });
    static Random looks(1);  // takes nothing from the game's chances
    // The bound is kept at 1 or more, so a single frame is a valid case too.
    animator->StartAnimation(layer.randomStartFrame ? looks.Next(std::max(count - 1, 1)) : 0);
    return object;
}

// Its frames hang from their upper left corner; the wrapper stands at their middle.
static SceneObject* MakeTriggerEffect(const TriggerMovieClipLayer& layer, TextureAtlas* atlas, SceneObject* parent) {
    auto* wrapper = SceneObject::Make("layer wrapper", parent);
    auto* graphic = MakeAnimation(layer, atlas, wrapper);
    auto* animator = graphic->Get<SpriteAnimator>();
    const float pixelsPerUnit = graphic->Get<SpriteView>()->sprite()->pixelsPerUnit;
    // Moves the picture left and up by half its largest size, turned from pixels into units: 200
    // by 100 pixels at 100 per unit gives -1 and 0.5.
    graphic->SetPosition(Vec2{-animator->maxWidth(), animator->maxHeight()} * (0.5f / pixelsPerUnit));
    return wrapper;
}

// What an object has made may shine.
static void AddGlow(const LayerAttributes& attributes, SceneObject* graphic) {
    auto* result = graphic->Get<SpriteView>();
    if (!result->sprite() || attributes.useGlow != 1) return;
    Sprite* glow = AssetsBase::GetVisualEffectSprites().GetSprite("glow");
    const Vec2 size = result->sprite()->size();
    // Made after the layer below the result, it is drawn after it at the same order.
    auto* object = MakeSprite(glow, result->order - 1, graphic);
    object->name = "GlobalResultGlow";
    // The glow becomes twice as wide as the result's longer side: for a result of 60 by 40 and a
    // glow 30 wide the scale is 4, which makes 120.
    object->SetScale(2 * std::max(size.x, size.y) / glow->size().x);
    const auto offsetX = static_cast<float>(attributes.glowOffsetX.value_or(0));
    const auto offsetY = static_cast<float>(attributes.glowOffsetY.value_or(0));
    // A quarter of the size to the right and down, before the layer's own offsets: 15 and -10 for
    // 60 by 40.
    object->SetPosition({size.x * 0.25f + offsetX, offsetY - size.y * 0.25f});
}

SceneObject* CreateLayerGraphic(AbstractLayerData* layer, TextureAtlas* atlas, std::optional<Vec2> pivot,
                                SceneObject* parent) {
    // A trigger layer is a MovieClipLayer as well, so it must be asked for first, or it would come
    // without its wrapper.
    if (auto* effect = As<TriggerMovieClipLayer>(layer)) return MakeTriggerEffect(*effect, atlas, parent);
    if (auto* animation = As<MovieClipLayer>(layer)) return MakeAnimation(*animation, atlas, parent);
    if (As<TextureLayer>(layer)) {
        auto* graphic = MakeSprite(atlas ? atlas->GetSprite(layer->texture(), pivot) : AssetsBase::GetUnknownTexture(),
                                   layer->depth, parent);
        if (As<ResultTextureLayer>(layer) && layer->attributes()) AddGlow(*layer->attributes(), graphic);
        return graphic;
    }
    if (As<OrderLayer>(layer)) {
        // Unlike the sprites above, this kind has no placeholder to fall back on.
        if (!atlas) throw std::runtime_error("an order layer without its atlas");
        return OrderLayerView::Create(atlas->GetSprites(layer->texture()), layer->depth, parent)->node;
    }
    if (auto* particle = As<ParticleLayer>(layer)) {
        MapObjectParticle view(particle->particleData, parent);
        view.SetSortingOrder(layer->depth);
        return view.view.get();
    }
    if (As<CharacterPlaceLayer>(layer)) return SceneObject::Make("characters", parent);
    if (As<EmptyLayerData>(layer)) return MakeSprite(AssetsBase::GetUnknownTexture(), 0, parent);
    return nullptr;
}
