/*
 * Draws a graphic state as a set of layer nodes under a target view. Render drops the old layers
 * and starts RenderLayers, which waits for the atlases, has DrawLayers build the nodes and then
 * signals completion. The setters for dynamic, injected and hidden layers store their value and
 * redraw through RenderNow. As loading takes time, the member drawing counts the removals, and a
 * load that returns to another count or another state draws nothing. SetTarget must come before
 * Render.
 */
#include "world/renderers/StateRenderer.h"
#include <fmt/format.h>
#include "data/assets/AssetsBase.h"
#include "data/graphics/GraphicStates.h"
#include "engine/scene/NodeTweens.h"
#include "foundation/Logger.h"
#include "foundation/SpriteAnimator.h"
#include "world/renderers/IsoObjectView.h"
#include "world/renderers/LayerGraphics.h"

StateRenderer::StateRenderer() = default;
StateRenderer::~StateRenderer() = default;

// Of a sprite, in units; pictures of atlases hang down from their place, which a negative height says.
static Vec2 SizeOf(const Sprite* sprite) { return sprite->rect.size() / sprite->pixelsPerUnit; }

void StateRenderer::SetTarget(IsoObjectView* value) { target = value; }

void StateRenderer::Render(GraphicStateData* state, bool forceRender, bool hideLayers) {
    IsoObjectView* view = target;
    if (!view) throw std::logic_error("StateRenderer. Set render target before render call");
    if (!state) return Logger::LogError("[state renderer] state data is null");
    // Compares the pointer, not the contents: a state that was changed in place needs forceRender.
    if (stateData == state && !forceRender) return;
    stateData = state;
    view->canUseFilter = state->canUseFilter;
    // Must come before RenderLayers, which notes the count that this raises. The object stays
    // without layers until the atlases are there.
    RemoveLayers();
    if (hideLayers) {
        // The hidden form has no outline, so an ObjectView switches its collider off.
        view->SetHitPolygon({});
        return ShowHidden();
    }
    view->SetHitPolygon(state->hitPolygon);
    auto& hidden = state->hiddenLayers;
    // Limits the count to what exists: of five hidden layers, a maximum of 2 shows the first two,
    // 9 shows five and -1 none.
    const size_t shown = std::min(hidden.size(), static_cast<size_t>(std::max(hiddenLayerMaxCount, 0)));
    // Not waited for. The lists go by value, so they outlast this call while the atlases load.
    RenderLayers(state->layers, injectedLayers, {hidden.begin(), hidden.begin() + static_cast<ptrdiff_t>(shown)})
        .Forget();
}

void StateRenderer::RenderNow() {
    // The extra reference holds the state while Render works on the member it came from.
    if (isReadyToRender()) Render(Ref(stateData), true, false);
}

// The cells under the object.
void StateRenderer::ShowHidden() {
    auto* ground = SceneObject::Make("HideableObjectBase", target->node);
    // One tile for each cell: a footprint of 2 by 3 gets six.
    for (float x = 0; x < target->isoWidth(); ++x)
        for (float y = 0; y < target->isoHeight(); ++y) {
            auto* cell = SceneObject::Make("cell", ground)->Add<SpriteView>();
            cell->SetSprite(AssetsBase::GetIsoTileWhiteTexture());
            cell->SetColor(Color::Hex(0xFFF6DC, 0.45f));
            cell->node->SetPosition(IsometricUtil::WorldToScreen(x, y) + Vec2{-2, -4});
        }
    // The tiles hang under one node, so a single entry is enough for RemoveLayers to take them all
    // away. isRendered stays false and no completion is signalled for this form.
    layers.emplace_back(ground);
}

void StateRenderer::RemoveLayers() {
    // Makes a load that is still under way stale, so it can't add its layers after this removal.
    ++drawing;
    for (auto& layer : std::exchange(layers, {})) layer.get()->Destroy();
    isRendered = false;
}

void StateRenderer::Clear() {
    RemoveLayers();
    // The member is emptied before the state is cleared, so a pending load sees that its state is
    // no longer the current one.
    if (auto state = std::exchange(stateData, nullptr)) state->Clear();
}

void StateRenderer::SetDynamicLayerParams(std::vector<std::optional<AtlasParams>> params) {
    dynamicLayersParams = std::move(params);
    RenderNow();
}

void StateRenderer::InjectLayers(const Layers& more) {
    if (more.empty()) return;
    // Adds to the layers injected before; call ClearInjectedLayers first to replace them.
    injectedLayers.insert(injectedLayers.end(), more.begin(), more.end());
    RenderNow();
}

void StateRenderer::ClearInjectedLayers(bool redraw) {
    injectedLayers.clear();
    // Without a redraw, the nodes already on the map stay until the next drawing.
    if (redraw) RenderNow();
}

void StateRenderer::SetHiddenLayerCount(int count) {
    if (count == hiddenLayerMaxCount) return;
    hiddenLayerMaxCount = count;
    RenderNow();
}

void StateRenderer::SetVolume(float value) {
    // Stored for layers still to be drawn, which take it in DrawLayers; the loop below reaches
    // those of the present state.
    volume = value;
    if (!stateData) return;
    for (auto& layer : stateData->layers)
        if (layer->hasSound) layer->volume = value;
}

void StateRenderer::SetAlpha(float value) {
    // Stored before the test, so layers that arrive later are drawn with it.
    alpha = value;
    if (!isReadyToRender()) return;
    for (auto& child : target->node->children())
        if (auto* sprite = GetSpriteRenderer(child)) sprite->SetAlpha(value);
}

void StateRenderer::SetVisible(bool value) { target->node->SetActive(value); }
void StateRenderer::FlipHorizontal() { target->FlipHorizontal(); }
std::string StateRenderer::GetDebugInfo() const { return isReadyToRender() ? stateData->GetDebugInfo() : ""; }

void StateRenderer::SetDynamicParams(const Layers& own) {
    // Counts dynamic layers alone. With the layers static, A, B and the params p, q, A gets p and
    // B gets q; with p alone, B is cleared.
    size_t next = 0;
    for (auto& layer : own) {
        if (!layer->isDynamic()) continue;
        if (!dynamicLayersParams)
            Logger::LogError(fmt::format("StateRenderer. object layer ${} params must be not null", layer->id));
        else if (next >= dynamicLayersParams->size()) layer->Clear();
        else if (auto& params = (*dynamicLayersParams)[next]) {
            layer->SetAtlasParams(*params);
            ++next;
        } else Logger::LogError("StateRenderer. object layer params must be not null");
    }
}

Task<> StateRenderer::RenderLayers(Layers own, Layers injected, Layers hidden) {
    // The count and the state at the start, compared after the wait to tell whether this drawing
    // is still wanted.
    const int begun = drawing;
    const Ref<GraphicStateData> state = stateData;
    SetDynamicParams(own);
    std::vector<int> ids;
    std::vector<std::optional<AtlasParams>> params;
    // Copied before the wait, as another object may set its own params on the shared layers
    // meanwhile; they are put back before drawing.
    for (auto& layer : own) params.push_back(layer->atlasParams());
    // The order of the ids must match the order of drawing below, where atlases are found by
    // position. With 3 own, 1 injected and 2 hidden layers, the batches start at 0, 3 and 4.
    for (auto* batch : {&own, &injected, &hidden})
        for (auto& layer : *batch) ids.push_back(layer->atlasId());
    std::vector<Ref<TextureAtlas>> atlases = co_await AssetsBase::LoadAtlases(std::move(ids));
    if (stateData != state) {
        Logger::LogInfo("[state renderer] state has been changed before atlases load complete");
        co_return;
    }
    if (begun != drawing || !target) co_return;  // the same state was drawn again meanwhile
    // Gives each layer an entry, empty if need be, so the walk below stays within the list.
    atlases.resize(own.size() + injected.size() + hidden.size());
    for (size_t i = 0; i < own.size(); ++i)
        own[i]->behavior->atlasParams = params[i];  // other objects of the kind share the layers
    auto* from = atlases.data();
    for (auto* batch : {&own, &injected, &hidden}) {
        DrawLayers(*batch, from);
        from += batch->size();
    }
    // Set before the hook and the signal, so their code already sees a finished drawing.
    isRendered = true;
    OnRenderLayersComplete();
    renderCompleteSignal.Invoke();
}

void StateRenderer::DrawLayers(const Layers& batch, const Ref<TextureAtlas>* atlases) {
    if (batch.empty()) return;
    const int count = static_cast<int>(batch.size());
    float left = 0, right = 0, top = 0;
    for (size_t i = 0; i < batch.size(); ++i) {
        AbstractLayerData* layer = batch[i];
        if (!layer->isAtlasValid()) {
            // A dynamic layer without an atlas is merely unused, so it isn't logged.
            if (!layer->isDynamic())
                Logger::LogErrorOnce(fmt::format("[state renderer] atlas not found for layer {}", layer->id));
            continue;
        }
        SceneObject* graphic = nullptr;
        // An error costs this one layer, and the others are still drawn.
        try {
            graphic = GetGraphic(layer, atlases[i]);
        } catch (const std::exception& error) {
            Logger::LogErrorOnce(
                fmt::format("[state renderer] unable to get graphic for layer {}. Error: {}", layer->id, error.what()));
        }
        if (!graphic) continue;
        // Listed as soon as it exists, so that RemoveLayers can destroy it.
        layers.emplace_back(graphic);
        layer->volume = volume;
        SpriteView* view = GetSpriteRenderer(graphic);
        Sprite* sprite = view ? view->sprite() : nullptr;
        if (view && !sprite)
            Logger::LogErrorOnce(fmt::format("[state renderer] no picture {} in the atlas {} for layer {}",
                                             layer->texture(), layer->atlasId(), layer->id));
        Vec2 position = GetLayerPosition(layer, sprite), scale = GetLayerScale(layer);
        if (layer->isFlipped()) {
            // A negative scale mirrors the picture about its place, so that place moves to the far
            // side. With offsetX 10, a width of 40 and a scale of 1, it goes to 50 and the picture
            // still covers 10 to 50.
            if (sprite) position.x = SizeOf(sprite).x + static_cast<float>(layer->offsetX);
            scale.x = -scale.x;
        }
        graphic->SetPosition(position);
        graphic->SetScale(scale);
        if (view && alpha != 1) view->SetAlpha(alpha);
        AnimateLayer(layer, count, graphic);
        RandomizePosition(layer, count, graphic);
        AddSystemLayer(layer, graphic);
        // Graphics without a sprite are shown but don't count towards the measures.
        if (!sprite) continue;
        const Vec2 extent = sprite->size() * Vec2{std::abs(scale.x), std::abs(scale.y)};
        size = {std::max(size.x, extent.x), std::max(size.y, extent.y)};
        right = std::max(right, static_cast<float>(layer->offsetX) + extent.x);
        left = std::min(left, static_cast<float>(layer->offsetX));
        top = std::min(top, static_cast<float>(layer->offsetY));
    }
    // Offsets above the origin are negative: a topmost offsetY of -80 gives a height of 80. For
    // the width, layers from -20 to 30 and from 10 to 70 give 70 + 20 = 90.
    height = std::abs(top);
    width = right + std::abs(left);
}

SceneObject* StateRenderer::GetGraphic(AbstractLayerData* layer, TextureAtlas* atlas) {
    return CreateLayerGraphic(layer, atlas, {}, target->node);
}
SceneObject* StateRenderer::GetGraphic(AbstractLayerData* layer, TextureAtlas* atlas, Vec2 pivot) {
    return CreateLayerGraphic(layer, atlas, pivot, target->node);
}

// offsetY counts downwards, so its sign turns. A dynamic layer is centred on its offset: with
// offsets 10 and -5 and a sprite size of {40, -20}, {10, 5} becomes {-10, 15}.
Vec2 StateRenderer::GetLayerPosition(AbstractLayerData* layer, Sprite* sprite) {
    const Vec2 offset{static_cast<float>(layer->offsetX), -static_cast<float>(layer->offsetY)};
    if (!layer->isDynamic()) return offset;
    if (sprite) return offset - GetLayerScale(layer) * SizeOf(sprite) * 0.5f;  // its middle
    Logger::LogErrorOnce(fmt::format("Missed sprite. Layer data id: {}", layer->id));
    return offset;
}

Vec2 StateRenderer::GetLayerScale(AbstractLayerData* layer) {
    auto& attributes = layer->attributes();
    if (!attributes) return {1, 1};
    // A scale of 0 would make the layer vanish, so it becomes 1; negative values pass and mirror.
    auto scale = [](float value) { return std::abs(value) < 1e-6f ? 1 : value; };
    return {scale(attributes->scaleX), scale(attributes->scaleY)};
}

SpriteView* StateRenderer::GetSpriteRenderer(SceneObject* graphic) { return graphic->Get<SpriteView>(); }

// Draws extra layers beside those present, and runs the callback once the animations that don't
// loop have ended.
Task<> StateRenderer::AddTriggerLayer(Layers triggerLayers, std::function<void()> triggerCallback) {
    std::vector<int> ids;
    for (auto& layer : triggerLayers) ids.push_back(layer->atlasId());
    std::vector<Ref<TextureAtlas>> atlases = co_await AssetsBase::LoadAtlases(std::move(ids));
    // The view may have gone during the wait; the callback is then not called.
    if (!target) co_return;
    atlases.resize(triggerLayers.size());
    DrawLayers(triggerLayers, atlases.data());
    // Starts at 1 for this function itself, so an animation that ends during the loop can't set
    // off the callback early. Two animations raise it to 3; the last line takes it to 2 and their
    // ends to 0. With none, the callback runs at once.
    auto left = std::make_shared<int>(1);
    auto finish = [left, triggerCallback = std::move(triggerCallback)] {
        if (--*left == 0 && triggerCallback) triggerCallback();
    };
    // Goes over a copy, because a completed animation erases its entry from layers.
    for (auto& layer : std::vector(layers)) {
        auto* animator = layer->GetBelow<SpriteAnimator>();
        if (!animator || animator->loop) continue;
        ++*left;
        animator->onCompleteSignal.Add(
            this,
            [this, graphic = Weak(layer), finish] {
                SceneObject* done = graphic;
                // Taken off the list before it is destroyed, so RemoveLayers doesn't meet it
                // again. If the node is already gone, finish still runs and the count comes out
                // right.
                std::erase_if(layers, [=](auto& other) { return other.get() == done; });
                if (done) done->Destroy();
                finish();
            },
            0, true);
    }
    finish();
}

// A small wobble.
void ObjectStateRenderer::OnCharacterInteraction() {
    if (!isReadyToRender()) return;
    auto* node = GetTarget()->node;
    // The turn back starts when the first has ended, so the node comes to rest at 0.
    Animate::Rotate(node, 2.864789f, 0.5f)->SetEase(Ease::OutElastic)->OnComplete([node] {
        Animate::Rotate(node, 0, 0.5f)->SetEase(Ease::OutElastic);
    });
}
