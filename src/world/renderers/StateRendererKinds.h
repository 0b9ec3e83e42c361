#pragma once
#include "engine/core/Dictionary.h"
#include "world/renderers/StateRenderer.h"

class IOrderSlots;
class OrderLayerView;
struct WorkPlaceLayerParams;

class GeneratorStateRenderer : public ObjectStateRenderer {};
class UserGroupDecorationStateRenderer : public ObjectStateRenderer {};

// Draws layers that turn about their foot.
class FootedStateRenderer : public ObjectStateRenderer {
protected:
    SceneObject* GetFootedGraphic(AbstractLayerData* layer, TextureAtlas* atlas) {
        return ObjectStateRenderer::GetGraphic(layer, atlas, {0.5f, 1});
    }
    static Vec2 GetFootPosition(const AbstractLayerData* layer, const Sprite* sprite);
    static void Sway(SceneObject* graphic, float reach);  // to and fro, from a random tilt
};

// A stock wobbles when something is taken from it.
class StockStateRenderer : public FootedStateRenderer {
public:
    void SetUseExtractAnimationAttribute(bool value) { _useExtractAnimation = value; }
    void AnimateOnExtract();

protected:
    using FootedStateRenderer::GetGraphic;
    SceneObject* GetGraphic(AbstractLayerData* layer, TextureAtlas* atlas) override;
    Vec2 GetLayerPosition(AbstractLayerData* layer, Sprite* sprite) override;

private:
    bool Wobbles(AbstractLayerData* layer) const;  // a blast over it doesn't
    bool _useExtractAnimation = false;
};

// Crops spring up when they are drawn and sway in the wind.
class CropStateRenderer : public FootedStateRenderer {
public:
    void SetCropState(GraphicStateData* state);  // drawn with its plot
    void RenderCrop() { RenderNow(); }
    void AnimateOnRollOver() override;

protected:
    using FootedStateRenderer::GetGraphic;
    SceneObject* GetGraphic(AbstractLayerData* layer, TextureAtlas* atlas) override {
        return GetFootedGraphic(layer, atlas);
    }
    Vec2 GetLayerPosition(AbstractLayerData* layer, Sprite* sprite) override;
    SpriteView* GetSpriteRenderer(SceneObject* graphic) override { return graphic->GetBelow<SpriteView>(); }
    void AnimateLayer(AbstractLayerData* layer, int count, SceneObject* graphic) override;
    void RandomizePosition(AbstractLayerData* layer, int count, SceneObject* graphic) override;

private:
    static void Animate(SceneObject* graphic, size_t count);
};

// A plot draws its crop over itself.
class PlotStateRenderer : public ObjectStateRenderer {
public:
    void Render(GraphicStateData* state, bool forceRender, bool hideLayers) override;
    void SetCropRenderer(CropStateRenderer* value) { cropRenderer = value; }
    void ClearCropRenderer();
    void AnimateOnRollOver() override;

protected:
    SpriteView* GetSpriteRenderer(SceneObject* graphic) override { return graphic->GetBelow<SpriteView>(); }

private:
    Ref<CropStateRenderer> cropRenderer;
};

// An order board shows each of its orders in a slot.
class OrderboardStateRenderer : public ObjectStateRenderer {
public:
    void SetOrderController(IOrderSlots* value);
    void UpdateOrderboardLayers();

protected:
    void AddSystemLayer(AbstractLayerData* layer, SceneObject* graphic) override;

private:
    Weak<IOrderSlots> orderController;
    Dictionary<int, Weak<OrderLayerView>> orderLayers;  // by the order's index
};

// Objects at which characters work: their work places show, and the characters stay through a change of the picture.
class WorkObjectStateRenderer : public ObjectStateRenderer {
public:
    void SetWorkPlaceLayerParams(int amount, const WorkPlaceLayerParams& params);
    void UpdateWorkPlaceLayer();  // somebody has arrived
    SceneObject* GetCharacterWorkplace() override;
    void ClearWorkerCharacters() { charactersBetweenChangeState.clear(); }
    void RemoveLayers() override;
    void Clear() override;

protected:
    void AddSystemLayer(AbstractLayerData* layer, SceneObject* graphic) override;
    void OnRenderLayersComplete() override;

private:
    std::vector<Ref<SceneObject>> workPlaceLayers, characterPlaceLayers;
    std::vector<Weak<SceneObject>> charactersBetweenChangeState;
    int workPlaceLayerAmount = 0;
    bool visibility = false, onInteractionVisible = false;
};
