/*
 * Turns raw exploring records into attributes, and supplies the default user records and action
 * points of the matching object data. Apply works from the base class down, and each level casts
 * the same record to its own raw type, so a record of another type throws std::bad_cast. The base
 * step creates the rewards through a virtual method, which lets the target kind use its own reward
 * class without repeating the rest.
 */
#include "data/objects/Explorings.h"
#include "data/economy/RandomCosts.h"
#include "data/economy/Resources.h"
#include "net/UserObjectData.h"

void ExploringAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawExploringAttributes&>(raw);
    idleState = GetState(record.state_idle_id);
    busyState = GetState(record.state_busy_id);
    fullState = GetState(record.state_full_id);
    startCosts = CostData::CreateCosts(record.start_costs);
    useCosts = CostData::CreateCosts(record.usage_costs);
    // A virtual call: for TargetExploringAttributes it lands in the override below, although this
    // is the base Apply.
    rewards = CreateRandomCosts(record.rewards);
    cycleTime = record.cycle.value_or(0);
    workerCapacity = record.capacity.value_or(0);
    contextImageFileId = record.file_id.value_or(0);
    closeStateImageFileId = record.close_state_file_id.value_or(0);
    openStateImageFileId = record.open_state_file_id.value_or(0);
    animationStateAlias = record.animation;
    actionAlias = record.action;
    // A record without a workers config still gets one, built from a default raw value, so the
    // optional holds a value after Apply.
    workersConfigData.emplace(record.workers_config.value_or(RawWorkersConfigData()));
}

std::vector<Ref<RandomCostData>> ExploringAttributes::CreateRandomCosts(
    const std::vector<RawExploringRandomCost>& raw) const {
    return RandomCostData::CreateRewards(raw, dependencies.resourceDataHelper);
}

// Gives one entry per reward in the same order and drops no repeats: two rewards of one resource
// list it twice.
std::vector<AbstractResourceData*> ExploringAttributes::rewardResources() const {
    std::vector<AbstractResourceData*> resources;
    for (auto& reward : rewards) resources.push_back(reward->resourceData);
    return resources;
}

void IteratedExploringAttributes::Apply(const RawObjectAttributes& raw) {
    ExploringAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawIteratedExploringAttributes&>(raw);
    // The sign of the delta is dropped, so a raw -5 and a raw 5 both give a price of 5.
    changeCostsPrice = std::abs(record.change_costs_price.delta);
    changeRepairCostsPrice = std::abs(record.change_repair_costs_price.delta);
    // Despite the field's name, this is the state that the record calls broken.
    rechargeState = GetState(record.state_broken_id);
    brokenUnderConstructionState = GetState(record.state_broken_under_construction_id);
    iterationCount = record.iteration_count.value_or(0);
    counterData = record.counter_data;
    repairWorkerCount = record.repair_worker_count.value_or(0);
    repairTime = record.repair_time.value_or(0);
    repairAlias = record.repair_alias;
    previewBusyTitleAlias = record.preview_busy_title_alias;
    previewTitleAlias = record.preview_title_alias;
    previewBusyDescriptionAlias = record.preview_busy_description_alias;
    previewDescriptionAlias = record.preview_description_alias;
    changeCostDisabled = record.change_costs_disabled == 1;
    brokenStateWorkersConfigState.emplace(record.broken_state_workers_config.value_or(RawWorkersConfigData()));
    // Kept in raw form; brokenActionPoints() converts them when they are first asked for.
    brokenStateActionPoints = record.broken_state_action_points;
}

void TargetExploringAttributes::Apply(const RawObjectAttributes& raw) {
    ExploringAttributes::Apply(raw);
    changeCostsPrice = std::abs(dynamic_cast<const RawTargetExploringAttributes&>(raw).change_costs_price.delta);
}

std::vector<Ref<RandomCostData>> TargetExploringAttributes::CreateRandomCosts(
    const std::vector<RawExploringRandomCost>& raw) const {
    // A vector of refs to the derived class does not convert to one of refs to the base, so the
    // result is rebuilt element by element from the iterator range.
    auto rewards = TargetExploringCostData::CreateTargetExploringRewards(raw, dependencies.resourceDataHelper);
    return {rewards.begin(), rewards.end()};
}

// The member pointer picks the field of the user record. IteratedExploringObjectData has no
// override and so uses this one too.
std::unique_ptr<RawUserObjectData> ExploringObjectData::GetDefaultUserObjectData(bool flipped) const {
    return CreateUserObjectData(&RawExploringUserObjectData::exploring, flipped);
}
std::unique_ptr<RawUserObjectData> TargetExploringObjectData::GetDefaultUserObjectData(bool flipped) const {
    return CreateUserObjectData(&RawExploringUserObjectData::target_exploring, flipped);
}
std::unique_ptr<RawUserObjectData> PetExploringObjectData::GetDefaultUserObjectData(bool flipped) const {
    return CreateUserObjectData(&RawPetExploringUserObjectData::pet_exploring, flipped);
}

ActionPoints ExploringObjectData::CreateDefaultActionPoints(bool) const {
    return DefaultActionPoints::CreatePointsAroundObject(isometricWidth, isometricHeight);
}

const ActionPoints& IteratedExploringObjectData::brokenActionPoints() {
    auto& points = AttributesAs<IteratedExploringAttributes>().brokenStateActionPoints;
    // Emptiness marks the points as not built yet. Once filled, they are returned as they are,
    // without looking at the attributes' list again.
    if (_brokenActionPoints.empty())
        _brokenActionPoints = points.empty()
                                  ? DefaultActionPoints::CreateLeftRightPoints(isometricWidth, isometricHeight)
                                  : CreateActionPoints(points, false);
    return _brokenActionPoints;
}
