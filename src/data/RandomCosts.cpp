/*
 * Turns raw random costs into data objects tied to their resource, and works out amounts and
 * chances for the models made from them. The data objects hold the fixed values. The models read
 * them through staticModel and apply a multiplied probability.
 */
#include "data/RandomCosts.h"
#include <cstdio>
#include "data/Resources.h"
#include "data/raw/Characters.h"

static Ref<AbstractResourceData> FindResource(int id, const ResourceDataHelper* resources) {
    // Without a helper the cost has no resource, which is allowed, but GetName and resourceId then
    // mustn't be called. With a helper, an unknown id throws.
    if (!resources) return nullptr;
    if (auto* resource = resources->GetResourceData(id)) return resource;
    throw DataError("RandomCostData. Resource data not found. Resource id = " + std::to_string(id));
}

RandomCostData::RandomCostData(const RawRandomCostData& raw, const ResourceDataHelper* resources)
    : resourceData(FindResource(raw.resource_id, resources)), _delta(raw.delta), _probability(raw.probability) {}

Ref<RandomCostModel> RandomCostData::CreateModel() { return New<RandomCostModel>(this); }
// The flag makes no difference here or in GetDelta: this class has one probability and one delta.
float RandomCostData::GetProbability(bool) const { return _probability; }
int RandomCostData::GetDelta(bool) const { return _delta; }
std::string RandomCostData::GetName() const { return resourceData->name; }

// The values stand for resource id, delta and probability: resource 0, the level's step as the
// amount, and a chance of 1.
RawRandomCostData PetCoinCostData::GetData(const RawPetLevel& raw) { return {0, raw.petcoin_step, 1}; }

TargetExploringCostData::TargetExploringCostData(const RawExploringRandomCost& raw, const ResourceDataHelper* resources)
    : RandomCostData(raw, resources), target_delta(raw.target_delta), targetable(raw.targetable), _targetProbability(raw.target_probability) {}

std::vector<Ref<TargetExploringCostData>> TargetExploringCostData::CreateTargetExploringRewards(const std::vector<RawExploringRandomCost>& data, const ResourceDataHelper* resources) {
    std::vector<Ref<TargetExploringCostData>> rewards;
    // Records with a delta of zero or less are left out, so the result can be shorter than the
    // data.
    for (const RawExploringRandomCost& raw : data)
        if (raw.delta > 0) rewards.push_back(New<TargetExploringCostData>(raw, resources));
    return rewards;
}

Ref<RandomCostModel> TargetExploringCostData::CreateModel() { return New<TargetRandomCostModel>(this); }

float RandomCostModel::GetProbabilityFraction() const {
    // The part beyond the whole times: 2.25 gives 0.25, and 2 gives 0.
    const float times = GetMultipliedProbability();
    return times - std::floor(times);
}

int RandomCostModel::GetMultipliedDelta() const {
    // Seven digits, so that 2.9999998 counts as 3.
    char text[32];
    std::snprintf(text, sizeof text, "%.7g", GetMultipliedProbability());
    // The delta counts once for each whole time, but at least once. With a delta of 5, a
    // probability of 2.5 gives 2 * 5 = 10, and 0.4 is rounded down to 0, raised to 1 and gives 5.
    return std::max(1, static_cast<int>(std::floor(std::atof(text)))) * GetDelta();
}

int RandomCostModel::resourceId() const { return staticModel->resourceData->id; }
