#pragma once
#include <functional>
#include <optional>
#include <vector>
#include "data/assets/AtlasParams.h"
#include "engine/core/Signal.h"
#include "engine/core/Task.h"
#include "engine/scene/World.h"
#include "world/Forward.h"

class AbstractLayerData;
class GraphicStateData;
class TextureAtlas;

// Draws an entity's graphic state: a scene object for each layer, below the entity's view. The model owns it.
class StateRenderer : public Object {
public:
    using Layers = std::vector<Ref<AbstractLayerData>>;
    StateRenderer();
    ~StateRenderer() override;

    bool isReadyToRender() const { return target && stateData; }
    void SetTarget(IsoObjectView* value);
    IsoObjectView* GetTarget() const { return target; }

    // `hideLayers` shows only the ground below the object. The layers appear once their atlases are loaded.
    virtual void Render(GraphicStateData* state, bool forceRender, bool hideLayers);
    void RenderNow();
    virtual void RemoveLayers();
    virtual void Clear();

    // what the state's dynamic layers show, in their order
    void SetDynamicLayerParams(std::vector<std::optional<AtlasParams>> params);
    void ClearDynamicLayerParams() { dynamicLayersParams.reset(); }
    void InjectLayers(const Layers& layers);  // over the state's own, also over the next state's
    void ClearInjectedLayers(bool redraw);
    void SetHiddenLayerCount(int count);
    void SetVolume(float value);
    void SetAlpha(float value);
    void SetVisible(bool value);
    void FlipHorizontal();
    // plays them once, then calls back
    Task<> AddTriggerLayer(Layers triggerLayers, std::function<void()> triggerCallback);
    std::string GetDebugInfo() const;

    virtual void AnimateOnRollOver() {}

    Signal<> renderCompleteSignal;
    bool isRendered = false;
    std::vector<Ref<SceneObject>> layers;  // what it has drawn, in order
    Ref<GraphicStateData> stateData;       // drawn, or being drawn
    Vec2 size;                             // the largest sprite so far
    float width = 0, height = 0;           // of the layers drawn last

protected:
    virtual Task<> RenderLayers(Layers own, Layers injected, Layers hidden);
    virtual SceneObject* GetGraphic(AbstractLayerData* layer, TextureAtlas* atlas);
    SceneObject* GetGraphic(AbstractLayerData* layer, TextureAtlas* atlas, Vec2 pivot);
    virtual Vec2 GetLayerPosition(AbstractLayerData* layer, Sprite* sprite);
    virtual Vec2 GetLayerScale(AbstractLayerData* layer);
    virtual SpriteView* GetSpriteRenderer(SceneObject* graphic);
    virtual void AnimateLayer(AbstractLayerData*, int /*count*/, SceneObject*) {}
    virtual void RandomizePosition(AbstractLayerData*, int /*count*/, SceneObject*) {}
    virtual void AddSystemLayer(AbstractLayerData*, SceneObject*) {}
    virtual void OnRenderLayersComplete() {}

private:
    void SetDynamicParams(const Layers& own);
    void DrawLayers(const Layers& batch, const Ref<TextureAtlas>* atlases);
    void ShowHidden();

    Weak<IsoObjectView> target;
    Layers injectedLayers;
    std::optional<std::vector<std::optional<AtlasParams>>> dynamicLayersParams;
    int hiddenLayerMaxCount = 0;
    float volume = 0, alpha = 1;
    int drawing = 0;  // counts up; an older one, whose atlases come late, draws nothing
};

class ObjectStateRenderer : public StateRenderer {
public:
    void OnCharacterInteraction();  // it wobbles
    virtual SceneObject* GetCharacterWorkplace() { return nullptr; }
};
