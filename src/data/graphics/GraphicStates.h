#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/assets/SoundData.h"
#include "data/graphics/Layers.h"
#include "engine/core/Geometry.h"

class StateCharacterParams;
struct RawState;

// One look of an object or a character: its layers, the lowest first.
class GraphicStateData : public Object {
public:
    GraphicStateData(const RawState& raw, const GraphicLayerHelper& helper);

    int layerCount() const { return static_cast<int>(layers.size()); }
    bool hasCharacters() const { return !characters.empty(); }
    void Clear();
    void InitHiddenLayers(const std::vector<int>& layerIds);  // moves them from layers to hiddenLayers
    std::string GetDebugInfo() const { return std::to_string(id); }

    const int id;
    int flat = 0;
    std::vector<Ref<AbstractLayerData>> layers, hiddenLayers;
    std::vector<int> atlasIds;
    bool canBeFlatten = true, canUseFilter = true, hasLayerSounds = false;
    std::vector<Ref<StateCharacterParams>> characters;
    std::optional<UniqueSoundActionData> sound;
    std::vector<Vec2> hitPolygon;
    bool animateTarget = false;

protected:
    explicit GraphicStateData(const std::vector<Ref<AbstractLayerData>>& layers);

private:
    void InitStateLayers(const std::vector<Ref<AbstractLayerData>>& stateLayers);
};

// Stands for a missing state.
class EmptyGraphicStateData : public GraphicStateData {
public:
    EmptyGraphicStateData() : GraphicStateData({New<EmptyLayerData>()}) {}
};

// The states of one object or skin, while its definition is built.
class GraphicStateHelper : public Object {
public:
    GraphicStateHelper(const std::vector<RawState>& raw, GraphicLayerHelper* graphicLayerHelper);
    Ref<GraphicStateData> GetGraphicState(std::optional<int> id) const;  // an empty one when there is none
    AbstractLayerData* GetCustomGraphicLayer(int layerId) const { return graphicLayerHelper->GetCustomLayer(layerId); }
    void Clear() { states.clear(); }
    static Ref<GraphicStateData> CreateGraphicState(const RawState& raw, const GraphicLayerHelper& helper);

    std::vector<Ref<GraphicStateData>> states;
    const Ref<GraphicLayerHelper> graphicLayerHelper;
    bool hasStateSounds = false, hasLayerSounds = false;
    std::vector<int> atlasesIds;
};

// How an object shows the places of its workers.
struct WorkPlaceLayerParams {
    WorkPlaceLayerParams(bool visibility, const std::string& behavior)
        : visibility(visibility), onInteractionVisible(behavior == SHOW) {}
    static constexpr auto SHOW = "show", HIDE = "hide";

    bool visibility, onInteractionVisible;
};
