/*
 * Builds drawable states out of raw records and the layers that GraphicLayerHelper has filed by
 * state id, so that helper must be filled first. GraphicStateHelper makes a state of each record
 * and gathers the atlas ids and sound flags of them all. A state shares its layers with the helper
 * instead of copying them, so a layer cleared or changed through a state changes for its other
 * holders too.
 */
#include "data/graphics/GraphicStates.h"
#include <charconv>
#include "data/graphics/SatelliteCharacters.h"
#include "data/raw/Layers.h"
#include "foundation/Logger.h"

// Takes the text only if all of it is a number that fits an int: "12" gives 12, but "12a" gives 0.
static int WholeNumber(const std::string& text) {
    int value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size() ? value : 0;
}

static void AddNew(std::vector<int>& ids, int id) {
    if (!std::ranges::count(ids, id)) ids.push_back(id);
}

GraphicStateData::GraphicStateData(const RawState& raw, const GraphicLayerHelper& helper)
    : id(raw.id), flat(WholeNumber(raw.flat)) {
    auto* stateLayers = helper.GetStateLayers(id);
    // There is no entry when no usable layer named this state. CreateGraphicState catches the
    // error.
    if (!stateLayers) throw DataError("Layers must be not null id: " + std::to_string(id));
    InitStateLayers(*stateLayers);
    for (auto& character : raw.characters) characters.push_back(New<StateCharacterParams>(character));
    if (raw.sounds) sound.emplace(*raw.sounds);
    for (auto& point : raw.hit_polygon)
        hitPolygon.push_back({static_cast<float>(point.x), static_cast<float>(point.y)});
}

GraphicStateData::GraphicStateData(const std::vector<Ref<AbstractLayerData>>& layers) : id(0) {
    InitStateLayers(layers);
}

void GraphicStateData::InitStateLayers(const std::vector<Ref<AbstractLayerData>>& stateLayers) {
    layers = stateLayers;
    for (auto& layer : layers) {
        // One layer with sound is enough for the state, while one that can't be flattened or
        // filtered rules that out for the whole state.
        hasLayerSounds |= layer->hasSound;
        canBeFlatten &= layer->canBeFlatten;
        canUseFilter &= layer->canUseFilter;
        // A dynamic layer gets its atlas only for the drawing. A layer without atlas params adds
        // 0.
        if (!layer->isDynamic()) AddNew(atlasIds, layer->atlasId());
    }
    // Stable, so layers of equal depth keep their order from the table.
    std::ranges::stable_sort(layers, {}, [](auto& layer) { return layer->depth; });
}

void GraphicStateData::Clear() {
    for (auto& layer : layers) layer->Clear();
}

void GraphicStateData::InitHiddenLayers(const std::vector<int>& layerIds) {
    auto hidden =
        std::ranges::stable_partition(layers, [&](auto& layer) { return !std::ranges::count(layerIds, layer->id); });
    // Must come before the erase, which invalidates the range. Layers 1, 2, 3 with ids {2} leave
    // 1, 3, and 2 is appended here.
    hiddenLayers.insert(hiddenLayers.end(), hidden.begin(), hidden.end());
    layers.erase(hidden.begin(), hidden.end());
}

GraphicStateHelper::GraphicStateHelper(const std::vector<RawState>& raw, GraphicLayerHelper* graphicLayerHelper)
    : graphicLayerHelper(graphicLayerHelper) {
    if (raw.empty()) throw DataError("States data must be not null");
    for (const RawState& record : raw) {
        auto state = CreateGraphicState(record, *graphicLayerHelper);
        hasStateSounds |= state->sound.has_value();
        hasLayerSounds |= state->hasLayerSounds;
        for (int atlas : state->atlasIds) AddNew(atlasesIds, atlas);
        states.push_back(state);
    }
}

Ref<GraphicStateData> GraphicStateHelper::GetGraphicState(std::optional<int> id) const {
    if (id)
        for (auto& state : states)
            if (state->id == *id) return state;
    return New<EmptyGraphicStateData>();
}

Ref<GraphicStateData> GraphicStateHelper::CreateGraphicState(const RawState& raw, const GraphicLayerHelper& helper) {
    try {
        return New<GraphicStateData>(raw, helper);
    } catch (const std::exception& error) {
        Logger::LogError("[library] create graphic state " + std::to_string(raw.id) + " error. " + error.what());
        return New<EmptyGraphicStateData>();
    }
}
