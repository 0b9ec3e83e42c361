/*
 * Gives certain map objects what plain drawing lacks: layers that tilt about their foot, a crop
 * over its plot, order slots, and places for workers. The overrides choose pivot and position or
 * record special layers as they are drawn. Those records serve later calls, which refresh the
 * orders in their slots or switch work places on or off. Characters are parked in RemoveLayers and
 * wait there until OnRenderLayersComplete has a new place for them.
 */
#include "world/renderers/StateRendererKinds.h"
#include "data/graphics/GraphicStates.h"
#include "engine/scene/NodeTweens.h"
#include "foundation/MathUtils.h"
#include "world/characters/CharacterModel.h"
#include "world/renderers/CropAnimationComponent.h"
#include "world/renderers/LocationEntityView.h"
#include "world/view/OrderLayerView.h"

static float Either(float reach) { return static_cast<float>(MathUtils::Random.NextDouble() * 2 - 1) * reach; }

// Finds the middle of the sprite's lower edge, to match the pivot {0.5, 1} of GetFootedGraphic. A
// size of {100, -80} with offsets 10 and 20 gives {60, -100}.
Vec2 FootedStateRenderer::GetFootPosition(const AbstractLayerData* layer, const Sprite* sprite) {
    const Vec2 size = sprite->rect.size() / sprite->pixelsPerUnit;  // the height is below 0
    return {static_cast<float>(layer->offsetX) + size.x / 2, size.y - static_cast<float>(layer->offsetY)};
}

void FootedStateRenderer::Sway(SceneObject* graphic, float reach) {
    // A swing still running would go on changing the rotation against the new one.
    Tween::KillAll(graphic);
    // The 0.15 makes the tilt lean to one side: a reach of 0.2 gives -0.05 to 0.35, about -3 to 20
    // after the factor. It adds to the present rotation, and the tween brings that back to 0.
    graphic->SetRotation(graphic->rotation() + (Either(reach) + 0.15f) * 57.29578f);
    Animate::Rotate(graphic, 0, 1)->SetEase(Ease::OutElastic);
}

// Pivot and position both depend on this answer. If GetGraphic and GetLayerPosition disagreed, the
// layer would be drawn away from its place.
bool StockStateRenderer::Wobbles(AbstractLayerData* layer) const {
    return _useExtractAnimation && !As<TriggerMovieClipLayer>(layer);
}

SceneObject* StockStateRenderer::GetGraphic(AbstractLayerData* layer, TextureAtlas* atlas) {
    return Wobbles(layer) ? GetFootedGraphic(layer, atlas) : FootedStateRenderer::GetGraphic(layer, atlas);
}

Vec2 StockStateRenderer::GetLayerPosition(AbstractLayerData* layer, Sprite* sprite) {
    return Wobbles(layer) && sprite ? GetFootPosition(layer, sprite)
                                    : FootedStateRenderer::GetLayerPosition(layer, sprite);
}

void StockStateRenderer::AnimateOnExtract() {
    if (!_useExtractAnimation) return;
    for (auto& graphic : layers) Sway(graphic, 0.2f);
}

// Only stores the state; RenderCrop or the plot's Render draws it.
void CropStateRenderer::SetCropState(GraphicStateData* state) { stateData = state; }

Vec2 CropStateRenderer::GetLayerPosition(AbstractLayerData* layer, Sprite* sprite) {
    return sprite ? GetFootPosition(layer, sprite) : FootedStateRenderer::GetLayerPosition(layer, sprite);
}

void CropStateRenderer::AnimateLayer(AbstractLayerData* layer, int count, SceneObject* graphic) {
    if (layer->canBeFlatten) Animate(graphic, static_cast<size_t>(count));
}

void CropStateRenderer::RandomizePosition(AbstractLayerData* layer, int count, SceneObject* graphic) {
    // With exactly three layers a crop sways but keeps its places; from four on the layers are
    // shifted too.
    if (count > 3 && layer->canBeFlatten)
        graphic->SetPosition(graphic->position() + Vec2{static_cast<float>(MathUtils::Random.Next(-3, 3)),
                                                        static_cast<float>(MathUtils::Random.Next(-3, 3))});
}

void CropStateRenderer::AnimateOnRollOver() {
    if (!stateData || !stateData->canBeFlatten) return;
    for (auto& graphic : layers) Animate(graphic, layers.size());
}

void CropStateRenderer::Animate(SceneObject* graphic, size_t count) {
    if (count >= 3) return Sway(graphic, 0.5f);
    if (auto* view = graphic->GetBelow<SpriteView>()) view->node->Need<CropAnimationComponent>()->Animate(graphic);
}

void PlotStateRenderer::Render(GraphicStateData* state, bool forceRender, bool hideLayers) {
    ObjectStateRenderer::Render(state, forceRender, hideLayers);
    if (!cropRenderer) return;
    // Passed on at each drawing, since the plot's target may have changed. The two flags reach
    // only the plot's own layers.
    cropRenderer->SetTarget(GetTarget());
    cropRenderer->RenderNow();
}

void PlotStateRenderer::ClearCropRenderer() {
    if (cropRenderer) cropRenderer->Clear();
    cropRenderer = nullptr;
}

void PlotStateRenderer::AnimateOnRollOver() {
    if (cropRenderer) cropRenderer->AnimateOnRollOver();
}

// Searches by the order's own index, not its place in the list. Null means no controller or no
// such order, and the callers hand it to the slot as it is.
static IOrderSlot* FindOrder(IOrderSlots* orders, int index) {
    if (orders)
        for (IOrderSlot* order : orders->GetOrderSlots())
            if (order->index() == index) return order;
    return nullptr;
}

void OrderboardStateRenderer::SetOrderController(IOrderSlots* value) { orderController = value; }

void OrderboardStateRenderer::AddSystemLayer(AbstractLayerData* layer, SceneObject* graphic) {
    auto* view = graphic->Get<OrderLayerView>();
    if (!view || !layer->attributes()) return;
    // A layer without an index counts as 0. Of two layers with the same index, the later one stays
    // in the map and gets the updates.
    const int index = layer->attributes()->orderIndex.value_or(0);
    orderLayers[index] = view;
    view->SetOrderModel(FindOrder(orderController, index));
}

void OrderboardStateRenderer::UpdateOrderboardLayers() {
    for (auto& [index, layer] : orderLayers)
        if (OrderLayerView* view = layer) view->SetOrderModel(FindOrder(orderController, index));
}

void WorkObjectStateRenderer::SetWorkPlaceLayerParams(int amount, const WorkPlaceLayerParams& params) {
    // An unchanged amount ends the call before the flags are read, so new flags need a new amount.
    if (amount == workPlaceLayerAmount) return;
    workPlaceLayerAmount = amount;
    visibility = params.visibility;
    onInteractionVisible = params.onInteractionVisible;
    RenderNow();
}

void WorkObjectStateRenderer::AddSystemLayer(AbstractLayerData* layer, SceneObject* graphic) {
    const std::string kind = layer->specifiedType();
    if (kind == LayerType::SPECIFIED_TYPE_WORK_PLACE) {
        // With an amount of 2, the first two work places are recorded and the third is switched
        // off for good. RemoveLayers empties the list, so a redraw counts from 0 again.
        const bool used = static_cast<int>(workPlaceLayers.size()) < workPlaceLayerAmount;
        graphic->SetActive(used && visibility);
        if (used) workPlaceLayers.emplace_back(graphic);
    } else if (kind == LayerType::SPECIFIED_TYPE_CHARACTER_PLACE) {
        characterPlaceLayers.emplace_back(graphic);
    }
}

void WorkObjectStateRenderer::UpdateWorkPlaceLayer() {
    // Each call switches one place, the first that still differs. When all agree, nothing happens.
    auto next = std::ranges::find_if(workPlaceLayers,
                                     [this](auto& place) { return place->activeSelf() != onInteractionVisible; });
    if (next != workPlaceLayers.end()) (*next)->SetActive(onInteractionVisible);
}

SceneObject* WorkObjectStateRenderer::GetCharacterWorkplace() {
    return characterPlaceLayers.empty() ? nullptr : characterPlaceLayers[0].get();
}

void WorkObjectStateRenderer::RemoveLayers() {
    workPlaceLayers.clear();
    for (auto& place : std::exchange(characterPlaceLayers, {}))
        for (auto& character : std::vector(place->children())) {
            charactersBetweenChangeState.emplace_back(character);
            character->SetParent(nullptr, true);
        }
    ObjectStateRenderer::RemoveLayers();
}

void WorkObjectStateRenderer::OnRenderLayersComplete() {
    SceneObject* place = GetCharacterWorkplace();
    // Without a place they stay parked for a later drawing.
    if (!place) return;
    for (auto& parked : std::exchange(charactersBetweenChangeState, {}))
        if (SceneObject* character = parked) character->SetParent(place, true);
}

// Who works here outlives the object, and stands on the map again.
void WorkObjectStateRenderer::Clear() {
    ObjectStateRenderer::Clear();
    for (auto& parked : std::exchange(charactersBetweenChangeState, {}))
        if (SceneObject* node = parked)
            if (auto* view = node->Get<LocationEntityView>())
                if (auto* character = As<CharacterModel>(view->model))
                    character->requireChangeContainerSignal.Invoke(nullptr);
}
