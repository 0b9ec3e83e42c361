/*
 * Describes decorations whose look is a chosen state with optional layers on top.
 * GraphicDecoratorData carries what both choices have in common, such as costs, level and icon,
 * and its two subclasses add the graphics. The attributes own the decorators, and
 * CustomDecorationObjectData gives access to them by index or as whole lists. The choice itself is
 * not kept here but in the user data of each object.
 */
#pragma once
#include "data/objects/AbstractObjectData.h"
#include "data/objects/ObjectAttributes.h"

class AbstractLayerData;
struct RawLayerDecoratorData;
struct RawStateDecoratorData;

// A look that the player may unlock and choose.
class GraphicDecoratorData : public Object {
public:
    explicit GraphicDecoratorData(const RawStateDecoratorData& raw);

    // The value to store and look up by. It is independent of sortIndex, which only sets the order
    // of the lists.
    const int index;  // its name for the server
    const std::string alias;
    const std::vector<CostData> unlockCosts;
    const int level, previewImageFileId, sortIndex;
    const std::string iconUrl;
};

class StateDecoratorData : public GraphicDecoratorData {
public:
    StateDecoratorData(const RawStateDecoratorData& raw, const GraphicStateHelper& states);

    const int stateId;
    // Can be null if the helper knows no state of this id, so check it before drawing.
    const Ref<GraphicStateData> stateData;
};

// More layers over the state.
class LayerDecoratorData : public GraphicDecoratorData {
public:
    LayerDecoratorData(const RawLayerDecoratorData& raw, const GraphicStateHelper& states);

    const std::vector<int> layerIds;
    // Holds only the layers that were found, unlike layerIds, which keeps all ids of the record.
    std::vector<Ref<AbstractLayerData>> layers;
};

class CustomDecorationAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;
    // Takes the decorator's index, not a position in customStates, and returns null if there is
    // none. The same goes for layers.
    StateDecoratorData* GetCustomStateDecorator(int index) const;
    LayerDecoratorData* GetCustomLayerDecorator(int index) const;

    int defaultStateIndex = 0, defaultLayerIndex = 0;
    std::vector<Ref<StateDecoratorData>> customStates;  // both in the order of their sortIndex
    // Empty when the record has no layers; otherwise it has at least two entries.
    std::vector<Ref<LayerDecoratorData>> customLayers;
    std::string hintAlias;
};

// A decoration whose look the player chooses.
class CustomDecorationObjectData : public AbstractObjectData {
public:
    CustomDecorationObjectData() : AbstractObjectData(ObjectType::TYPE_CUSTOM_DECORATION) {}
    std::string wareItemType() const override { return "CustomDecorationWareItem"; }
    // Returned by reference from the attributes, in display order. To find the look a player has
    // chosen, use GetCustomState, since positions here don't follow the index.
    const std::vector<Ref<StateDecoratorData>>& GetCustomStates() const {
        return AttributesAs<CustomDecorationAttributes>().customStates;
    }
    const std::vector<Ref<LayerDecoratorData>>& GetCustomLayers() const {
        return AttributesAs<CustomDecorationAttributes>().customLayers;
    }
    GraphicStateData* GetCustomState(int index) const;
    // Returns by value because an unknown index has no stored list to refer to.
    std::vector<Ref<AbstractLayerData>> GetCustomLayersData(int index) const;
    const std::string& hintAlias() const { return AttributesAs<CustomDecorationAttributes>().hintAlias; }
    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped) const override;
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<CustomDecorationAttributes>(); }
};
