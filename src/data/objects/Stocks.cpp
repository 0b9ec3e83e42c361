/*
 * Fills the attributes of stocks and of the objects that destroy them, and answers what a stock
 * shows and yields. Apply copies the record, puts defaults where values are missing and resolves
 * state ids into graphic states. The look of a stock then follows from its amount, through a list
 * that Apply has sorted.
 */
#include "data/objects/Stocks.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "data/raw/MapObjectAttributes.h"
#include "net/UserObjectData.h"

void StockAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawStockAttributes&>(raw);
    ResourceId = record.resource_id.value_or(0);
    Delta = record.delta.value_or(1);
    NeedHint = record.need_hint.value_or(0) > 0;
    AnimationStateAlias = record.animation;
    VisualEffectId = record.visual_effect_id;
    UseExtractAnimation = record.use_extract_animation.value_or(0) != 0;
    ExtractCosts = CostData::CreateCosts(record.costs);
    // Only exactly 1 makes a gift, whereas the extract animation above is turned on by any value
    // but 0.
    IsObjectGift = record.is_object_gift == 1;
    for (auto& state : record.stock_visual_states)
        stockStates.push_back({state.amount, state.state_id, GetState(state.state_id)});
    // GetVisualStateForAmount takes the last entry that fits, so the amounts must rise. The stable
    // sort lets the later of two equal entries win.
    std::ranges::stable_sort(stockStates, {}, &StockStateData::amount);
    State = GetState(record.state_id);
}

// The bound is strict. With entries at 0, 5 and 10, an amount of 7 shows the entry at 5, but an
// amount of 5 still shows the one at 0. If no entry lies below the amount, the plain State is
// shown.
GraphicStateData* StockAttributes::GetVisualStateForAmount(int amount) const {
    GraphicStateData* shown = State;
    for (auto& state : stockStates)
        if (state.amount < amount) shown = state.state;
    return shown;
}

std::unique_ptr<RawUserObjectData> StockObjectData::GetDefaultUserObjectData(bool flipped) const {
    return CreateUserObjectData(&RawStockUserObjectData::stock, flipped);
}
GraphicStateData* StockObjectData::GetDefaultConstructedState() const { return AttributesAs<StockAttributes>().State; }

std::vector<AbstractResourceData*> StockObjectData::GetProdResources() const {
    const int resourceId = AttributesAs<StockAttributes>().ResourceId;
    // A missing resource id was read as 0, so such a stock yields an empty list and the library is
    // not asked.
    return resourceId > 0 ? std::vector{Library::Instance().GetResourceData(resourceId)}
                          : std::vector<AbstractResourceData*>();
}

void StockDestroyerAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawStockDestroyerAttributes&>(raw);
    idleState = GetState(record.idle_state_id);
    activeState = GetState(record.active_state_id);
    if (record.trigger_layer) triggerLayer = New<LayerDecoratorData>(*record.trigger_layer, *dependencies.statesHelper);
    size = record.size.value_or(0);
    time = record.time.value_or(0);
    startCosts = CostData::CreateCosts(record.start_costs);
    // An empty name in the record keeps the default from the header; the same goes for the effect
    // quality.
    if (!record.animation.empty()) animationStateAlias = record.animation;
    if (!record.effect_quality.empty()) cameraEffectQuality = record.effect_quality;
    count = record.count.value_or(0);
}

GraphicStateData* StockDestroyerObjectData::GetDefaultConstructedState() const {
    return AttributesAs<StockDestroyerAttributes>().idleState;
}
