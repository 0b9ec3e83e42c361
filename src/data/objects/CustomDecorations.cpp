/*
 * Builds the looks a custom decoration can take, states and layers, and finds them again by index.
 * Apply checks the record, makes one decorator for each entry and sorts both lists for display.
 * Because of the sorting, a decorator's index is not its position, so lookups compare the index
 * field. The object data passes the decorator's state or layers on, and writes the default choice
 * into the data of a new object.
 */
#include "data/objects/CustomDecorations.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "data/raw/MapObjectAttributes.h"
#include "net/UserObjectData.h"

// Both kinds of decorator pass their raw record through here, so a layer record has to be usable
// as a state record. The icon address is resolved once, now, and doesn't change later.
GraphicDecoratorData::GraphicDecoratorData(const RawStateDecoratorData& raw)
    : index(raw.index),
      alias(raw.alias),
      unlockCosts(CostData::CreateCosts(raw.unlock_costs)),
      level(raw.level),
      previewImageFileId(raw.preview_image_file_id),
      sortIndex(raw.sort_index),
      iconUrl(Library::Instance().GetFileUrl(raw.preview_image_file_id)) {}

StateDecoratorData::StateDecoratorData(const RawStateDecoratorData& raw, const GraphicStateHelper& states)
    : GraphicDecoratorData(raw), stateId(raw.state_id), stateData(states.GetGraphicState(raw.state_id)) {}

LayerDecoratorData::LayerDecoratorData(const RawLayerDecoratorData& raw, const GraphicStateHelper& states)
    : GraphicDecoratorData(raw), layerIds(raw.layer_ids) {
    // Ids without a layer are skipped, so layers can be shorter than layerIds and the two must not
    // be matched by position.
    for (int id : layerIds)
        if (AbstractLayerData* layer = states.GetCustomGraphicLayer(id)) layers.push_back(layer);
}

void CustomDecorationAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawCustomDecorationAttributes&>(raw);
    // At least one state is required, as the state is the base of the look. Layers may be missing
    // altogether, but a list of them must offer a choice of two or more.
    if (record.states.empty()) throw DataError("Custom states data must be not null");
    for (auto& state : record.states)
        customStates.push_back(New<StateDecoratorData>(state, *dependencies.statesHelper));
    // A stable sort keeps the record's order among equal values: sortIndex 2, 1, 1 puts the second
    // entry first, then the third, then the first.
    std::ranges::stable_sort(customStates, {}, [](auto& state) { return state->sortIndex; });
    if (record.layers) {
        if (record.layers->size() < 2) throw DataError("At least two custom layers must be added");
        for (auto& layer : *record.layers)
            customLayers.push_back(New<LayerDecoratorData>(layer, *dependencies.statesHelper));
        std::ranges::stable_sort(customLayers, {}, [](auto& layer) { return layer->sortIndex; });
    }
    // These are index values to be looked up, not positions in the sorted lists. A missing one
    // becomes 0.
    defaultStateIndex = record.default_state_index.value_or(0);
    defaultLayerIndex = record.default_layer_index.value_or(0);
    hintAlias = record.hint_alias;
}

// If two decorators share an index, the one sorted first is found. Null means that no decorator
// has it.
template<class T>
static T* WithIndex(const std::vector<Ref<T>>& decorators, int index) {
    for (auto& decorator : decorators)
        if (decorator->index == index) return decorator;
    return nullptr;
}

StateDecoratorData* CustomDecorationAttributes::GetCustomStateDecorator(int index) const {
    return WithIndex(customStates, index);
}
LayerDecoratorData* CustomDecorationAttributes::GetCustomLayerDecorator(int index) const {
    return WithIndex(customLayers, index);
}

GraphicStateData* CustomDecorationObjectData::GetCustomState(int index) const {
    auto* decorator = AttributesAs<CustomDecorationAttributes>().GetCustomStateDecorator(index);
    // Null for an unknown index, and also when the decorator was made for a state id that gave no
    // state.
    return decorator ? decorator->stateData.get() : nullptr;
}

std::vector<Ref<AbstractLayerData>> CustomDecorationObjectData::GetCustomLayersData(int index) const {
    auto* decorator = AttributesAs<CustomDecorationAttributes>().GetCustomLayerDecorator(index);
    // An unknown index gives an empty list, so a decoration without custom layers needs no special
    // case in the caller. The list is a copy, but the Refs in it point to the same layers.
    return decorator ? decorator->layers : std::vector<Ref<AbstractLayerData>>();
}

std::unique_ptr<RawUserObjectData> CustomDecorationObjectData::GetDefaultUserObjectData(bool flipped) const {
    auto data = std::make_unique<RawCustomDecorationData>();
    SetCommonRawUserObjectParams(*data, flipped);
    auto& attributes = AttributesAs<CustomDecorationAttributes>();
    // Order matters: the state index goes first, then the layer index. The layer index is written
    // even when the decoration has no layers.
    data->custom_decoration = {attributes.defaultStateIndex, attributes.defaultLayerIndex};
    return data;
}
