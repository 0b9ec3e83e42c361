/*
 * Fills the attributes of objects that lock or unlock areas from their raw records, and finds the
 * graphic state to show for a stage or phase. Apply has to run before the getters, which read what
 * it stored.
 */
#include "data/objects/AreaUnlocks.h"
#include "data/graphics/GraphicStates.h"
#include "data/raw/MapObjectAttributes.h"

void AreaUnlockAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    // A record of another kind throws std::bad_cast here, after the base part has been applied.
    auto& record = dynamic_cast<const RawAreaUnlockObjectAttributes&>(raw);
    descriptionAlias = record.description_alias;
    state = GetState(record.state_id);
    areaId = record.area_id.value_or(0);
    costs = CostData::CreateCosts(record.costs);
    level = record.level;
    requiredQuestIds = record.required_quest_ids;
    // A blank text in the record keeps the description that is already set.
    if (!record.build_button_description.empty()) buildDescription = record.build_button_description;
    if (!record.unlock_button_description.empty()) unlockDescription = record.unlock_button_description;
}

GraphicStateData* AreaUnlockObjectData::GetDefaultConstructedState() const {
    return AttributesAs<AreaUnlockAttributes>().state;
}

void AreaLockAttributes::Apply(const RawObjectAttributes& raw) {
    auto& record = dynamic_cast<const RawAreaLockAttributes&>(raw);
    state = GetState(record.state_id);
    // Thrown after state is set, so where the exception is caught and logged, state remains and
    // buildupStates is empty.
    if (!record.area_buildup_states) throw DataError("Buildup states must be not null");
    for (auto& [stage, stateId] : *record.area_buildup_states) buildupStates[ToInt(stage)] = GetState(stateId);
}

GraphicStateData* AreaLockObjectData::GetAreaBuildUpState(int stage) const {
    // A stage without a state of its own gives null, not the nearest one.
    auto* state = AttributesAs<AreaLockAttributes>().buildupStates.Find(stage);
    return state ? state->get() : nullptr;
}

GraphicStateData* AreaLockObjectData::firstGraphicState() const {
    auto& states = AttributesAs<AreaLockAttributes>().buildupStates;
    return states.empty() ? nullptr : states.begin()->second.get();
}

void PhaseAreaUnlockObjectAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    auto* record = dynamic_cast<const RawPhaseAreaUnlockObjectAttributes*>(&raw);
    // A record of another kind is passed over silently here, with the base part applied.
    if (!record) return;
    AreaId = record->area_id;
    AnimationStateAlias = record->animation_state_alias;
    RequiredQuestIds = record->required_quest_ids;
    for (auto& phase : record->phases) {
        phases.push_back({phase.state_id, CostData(phase.usage_cost), {}});
        if (phase.reward_cost) phases.back().RewardCost = CostData(*phase.reward_cost);
        // Empty states are left out, so graphicStates can be shorter than phases.
        if (auto shown = GetState(phase.state_id); !As<EmptyGraphicStateData>(shown)) graphicStates.push_back(shown);
    }
}

GraphicStateData* PhaseAreaUnlockObjectAttributes::GetGraphicStateByPhase(int phase) const {
    if (graphicStates.empty()) return nullptr;
    // Phases past the end show the last state: with 3 states, phase 5 gives index 2. The check for
    // an empty list must come first, or size() - 1 would wrap around.
    return graphicStates[std::min(static_cast<size_t>(phase), graphicStates.size() - 1)];
}
