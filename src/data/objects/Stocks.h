/*
 * Describes stocks, which hold a resource to be taken away, and the destroyers that act on them.
 * Each object data class creates its own attributes, and its getters read from these after Apply
 * has run. A stock can change its look with the amount left, while a destroyer has an idle and an
 * active state.
 */
#pragma once
#include "data/objects/AbstractObjectData.h"
#include "data/objects/CustomDecorations.h"
#include "data/objects/ObjectAttributes.h"

// What a stock looks like with more than `amount` left.
struct StockStateData {
    int amount, stateId;
    Ref<GraphicStateData> state;
};

class StockAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;
    // When false, GetVisualStateForAmount gives the plain State for every amount.
    bool HasVisualStates() const { return !stockStates.empty(); }
    GraphicStateData* GetVisualStateForAmount(int amount) const;

    bool IsObjectGift = false;
    // One unit is the default for Delta, both here and when a record leaves it out.
    int ResourceId = 0, Delta = 1;
    bool NeedHint = false, UseExtractAnimation = false;
    std::string VisualEffectId, AnimationStateAlias;
    std::vector<StockStateData> stockStates;  // by amount
    std::vector<CostData> ExtractCosts;
    // The look of a new stock, and the fallback when no visual state fits the amount.
    Ref<GraphicStateData> State;
};

// A pile of one resource, taken away piece by piece.
class StockObjectData : public AbstractObjectData {
public:
    StockObjectData() : AbstractObjectData(ObjectType::TYPE_STOCK) {}
    bool UseExtractAnimation() const { return AttributesAs<StockAttributes>().UseExtractAnimation; }
    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped) const override;
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<StockAttributes>(); }
    GraphicStateData* GetDefaultConstructedState() const override;
    // Gives at most one resource, the one named by ResourceId.
    std::vector<AbstractResourceData*> GetProdResources() const override;
    bool needMoveAwayCharacterAfterWork() const override { return false; }
};

struct CameraEffectQuality {
    static constexpr auto LOW = "low", MEDIUM = "medium", HIGH = "high";
};

class StockDestroyerAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    Ref<GraphicStateData> idleState, activeState;
    Ref<LayerDecoratorData> triggerLayer;  // the blast
    int size = 0, time = 0, count = 0;
    std::vector<CostData> startCosts;
    // These defaults survive an empty value in the record, so neither string is blank after Apply.
    std::string animationStateAlias = "use", cameraEffectQuality = CameraEffectQuality::LOW;
};

// Destroys the stocks around it.
class StockDestroyerObjectData : public AbstractObjectData {
public:
    StockDestroyerObjectData() : AbstractObjectData(ObjectType::TYPE_STOCK_DESTROYER) {}
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<StockDestroyerAttributes>(); }
    GraphicStateData* GetDefaultConstructedState() const override;
};
