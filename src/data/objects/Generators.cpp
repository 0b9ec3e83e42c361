/*
 * Reads generator records, including the optional recharge part, and answers what a generator
 * yields, which state it starts in and what fertilizing it costs. GeneratorAttributes::Apply fills
 * the values once, and GeneratorObjectData reads them through its getters. The recharge config and
 * the fertilizer group may both be null, and the methods here test for that before using them.
 */
#include "data/objects/Generators.h"
#include "data/economy/FertilizerGroups.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/raw/ProductionAttributes.h"
#include "net/UserObjectData.h"

// The graphic states are looked up during construction, and the helper itself is not kept.
RechargeConfig::RechargeConfig(const RawRechargeConfig& raw, const GraphicStateHelper& states)
    : actionAlias(raw.action_alias),
      workerCount(raw.worker_count),
      rechargeTime(raw.recharge_time),
      stateReadyToRecharge(states.GetGraphicState(raw.state_ready_to_recharge)),
      stateRechargeBusy(states.GetGraphicState(raw.state_cycle_recharge_busy)),
      actionPoints(raw.action_points),
      fullAfterUnlock(raw.full_after_unlock == 1),
      backgroundImageFileId(raw.background_image_file_id.value_or(0)) {}

void GeneratorAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawGeneratorAttributes&>(raw);
    capacity = record.capacity.value_or(0);
    cycleTime = record.cycle_time.value_or(0);
    cycleCount = record.cycle_count.value_or(0);
    // The costs here and the rewards on the next line are made from the same raw rows, so a change
    // to record.costs can affect both.
    useCosts = CostData::CreateCosts(record.costs);
    useRewards = CostData::CreateRewards(record.costs);
    // A record without a resource or amount leaves 0 in its place.
    collectReward = {record.resource_id.value_or(0), record.delta.value_or(0)};
    startCosts = CostData::CreateCosts(record.start_costs);
    startCycleStateAlias = record.start_cycle_state_alias;
    animationStateAlias = record.animation;
    emptyState = GetState(record.empty_state_id);
    fullState = GetState(record.full_state_id);
    intermediateState = GetState(record.intermediate_state_id);
    // An intermediate state that is an EmptyGraphicStateData is swapped for the empty state. This
    // has to come after emptyState has been read.
    if (As<EmptyGraphicStateData>(intermediateState)) intermediateState = emptyState;
    stateReadyToStartCycle = GetState(record.state_ready_to_start_cycle);
    fertilizerGroup = GetFertilizerGroup(record.fertilizer_group_id);
    socialBonusChance = record.social_bonus_chance.value_or(0);
    if (record.recharge_config)
        rechargeConfig = New<RechargeConfig>(*record.recharge_config, *dependencies.statesHelper);
    fullAfterLastBuildup = record.full_after_last_buildup == 1;
    needShowBubble = record.need_show_bubble == 1;
    showBubbleMaxIcon = record.show_bubble_max_icon == 1;
}

// Gives an empty string both without a recharge config and with an image id of 0.
std::string GeneratorAttributes::backgroundImageUrl() const {
    return rechargeConfig && rechargeConfig->backgroundImageFileId
               ? Library::Instance().GetFileUrl(rechargeConfig->backgroundImageFileId)
               : "";
}

// Full without a recharge config, or when the config has fullAfterUnlock; otherwise the state that
// waits for a recharge. The null test must stay on the left, because it keeps the right side from
// reading a missing config.
GraphicStateData* GeneratorObjectData::GetDefaultConstructedState() const {
    return !rechargeConfig() || rechargeConfig()->fullAfterUnlock ? fullState() : stateReadyToRecharge();
}

// The list has exactly one entry, looked up from the id in collectReward.
std::vector<AbstractResourceData*> GeneratorObjectData::GetProdResources() const {
    return {Library::Instance().GetResourceData(collectReward().resourceId)};
}

std::vector<int> GeneratorObjectData::fertilizeResourceIds() const {
    return fertilizable() ? Generator().fertilizerGroup->resourceIds : std::vector<int>();
}

// The group is read only after fertilizable() has shown that it exists. CanUseFertilizer takes a
// null result as a no.
const CostData* GeneratorObjectData::GetFertilizeCost(int resourceId) const {
    return fertilizable() ? Generator().fertilizerGroup->GetFertilizeCost(resourceId) : nullptr;
}

// Returns the first use reward whose resource is experience, or null if there is none. The pointer
// leads into the attributes' own vector, so it must not outlive that.
const CostData* GeneratorObjectData::GetExperienceReward() const {
    const int experience = Library::Instance().config->experienceResourceId;
    auto found = std::ranges::find(useRewards(), experience, &CostData::resourceId);
    return found == useRewards().end() ? nullptr : &*found;
}

// Keeps the converted points after the first call that yields some; while the result is empty,
// each call converts again. Without a recharge config the raw list is empty.
const ActionPoints& GeneratorObjectData::rechargeActionPoints() {
    if (_rechargeActionPoints.empty())
        _rechargeActionPoints = CreateActionPoints(Generator().rechargeActionPoints(), false);
    return _rechargeActionPoints;
}

std::unique_ptr<RawUserObjectData> GeneratorObjectData::GetDefaultUserObjectData(bool flipped) const {
    return CreateUserObjectData(&RawGeneratorUserObjectData::generator, flipped);
}

std::unique_ptr<RawUserObjectData> CropObjectData::GetDefaultUserObjectData(bool flipped) const {
    return CreateUserObjectData(&RawCropUserObjectData::crop, flipped);
}
