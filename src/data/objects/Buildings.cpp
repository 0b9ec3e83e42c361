/*
 * Fills the attributes of dwellings, group halls, pet houses and research centers from their raw
 * records. Each Apply first runs the base version, then casts the record to its own type, copies
 * the values and resolves state ids with GetState. The research center also supplies the user data
 * that a new object of its type starts with.
 */
#include "data/objects/Buildings.h"
#include "data/raw/MapObjectAttributes.h"
#include "data/raw/ProductionAttributes.h"
#include "net/UserObjectData.h"

void DwellingAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawDwellingObjectAttributes&>(raw);
    // Both numbers are optional in the record, and a missing one counts as 0.
    bonus = record.bonus.value_or(0);
    capacity = record.capacity.value_or(0);
    stateInhabited = GetState(record.state_inhabited_id);
    stateUninhabited = GetState(record.state_uninhabited_id);
}

void GroupHallAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    // The pointer cast gives null for a record of another type, so such a hall just keeps an empty
    // idleState. The other buildings here cast to a reference, which throws std::bad_cast instead.
    if (auto* record = dynamic_cast<const RawGroupHallAttributes*>(&raw)) idleState = GetState(record->state_id);
}

void PetHouseObjectAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawPetHouseObjectAttributes&>(raw);
    idleState = GetState(record.state_idle_id);
    hungryState = GetState(record.state_hungry_id);
    characterId = record.character_id;
    descriptionAlias = record.description_alias;
}

void ResearchCenterObjectAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawResearchCenterObjectAttributes&>(raw);
    fullStageState = GetState(record.state_full_stage_id);
    fullCompleteState = GetState(record.state_full_complete_id);
    busyState = GetState(record.state_busy_id);
    idleState = GetState(record.state_idle_id);
    actionAlias = record.action_alias;
    useStateAlias = record.use_state_alias;
    commentators = record.commentators;
    // A record without workers gets a config built from a default record, so the optional has a
    // value once Apply is through.
    workersConfigData.emplace(record.workers_config.value_or(RawWorkersConfigData()));
}

std::unique_ptr<RawUserObjectData> ResearchCenterObjectData::GetDefaultUserObjectData(bool flipped) const {
    // The pointer to member names both the user data type and the part of it that belongs to a
    // research center.
    return CreateUserObjectData(&RawResearchUserObjectData::research_center, flipped);
}
