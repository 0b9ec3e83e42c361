/*
 * Creates random rewards from raw data and works out what a model shows for them. A reward's
 * CreateModel wraps it in the fitting model, which multiplies the chance by its multiplier and
 * splits the product: the whole part scales the certain amount, and the fraction is the chance of
 * one more drop. Raw lists are filtered with IsKnown first, because the constructors throw for an
 * unknown resource.
 */
#include "data/economy/RandomCosts.h"
#include <cstdio>
#include "data/economy/Resources.h"
#include "data/raw/Characters.h"
#include "foundation/Logger.h"

// Without a helper no lookup is made and the result is null, which is how pet coins get by without
// a resource.
static Ref<AbstractResourceData> FindResource(int id, const ResourceDataHelper* resources) {
    if (!resources) return nullptr;
    if (auto* resource = resources->GetResourceData(id)) return resource;
    throw DataError("RandomCostData. Resource data not found. Resource id = " + std::to_string(id));
}

RandomCostData::RandomCostData(const RawRandomCostData& raw, const ResourceDataHelper* resources)
    : resourceData(FindResource(raw.resource_id, resources)), _delta(raw.delta), _probability(raw.probability) {}

// Runs the same lookup as the constructor but logs instead of throwing, so one bad entry doesn't
// stop a whole list from loading.
bool RandomCostData::IsKnown(const RawRandomCostData& raw, const ResourceDataHelper* resources) {
    if (!resources || resources->GetResourceData(raw.resource_id)) return true;
    Logger::LogErrorOnce("[random rewards] there is no resource " + std::to_string(raw.resource_id));
    return false;
}

Ref<RandomCostModel> RandomCostData::CreateModel(UserInterfaceModel* uiModel) {
    return New<RandomCostModel>(this, uiModel);
}
float RandomCostData::GetProbability(bool) const { return _probability; }
int RandomCostData::GetDelta(bool) const { return _delta; }
std::string RandomCostData::GetName() const { return resourceData->name; }

// Resource 0 is a placeholder that is not looked up, and a probability of 1 makes the gain
// certain.
RawRandomCostData PetCoinCostData::GetData(const RawPetLevel& raw) { return {0, raw.petcoin_step, 1}; }

TargetExploringCostData::TargetExploringCostData(const RawExploringRandomCost& raw, const ResourceDataHelper* resources)
    : RandomCostData(raw, resources),
      target_delta(raw.target_delta),
      targetable(raw.targetable),
      _targetProbability(raw.target_probability) {}

std::vector<Ref<TargetExploringCostData>> TargetExploringCostData::CreateTargetExploringRewards(
    const std::vector<RawExploringRandomCost>& data, const ResourceDataHelper* resources) {
    std::vector<Ref<TargetExploringCostData>> rewards;
    for (const RawExploringRandomCost& raw : data)
        if (raw.delta > 0 && IsKnown(raw, resources)) rewards.push_back(New<TargetExploringCostData>(raw, resources));
    return rewards;
}

// The target model is needed for the chance and amount to follow the player's choice of target.
Ref<RandomCostModel> TargetExploringCostData::CreateModel(UserInterfaceModel* uiModel) {
    return New<TargetRandomCostModel>(this, uiModel);
}

BaseRenderableItem* RandomCostModel::ReRender(const std::string&, BaseRenderableItem*) {
    throw std::logic_error("A random reward is not drawn again");
}
std::string RandomCostModel::GetViewType(const std::string&) {
    throw std::logic_error("A random reward names no view");
}

// A chance of 0.4 with a multiplier of 6 makes 2.4, which leaves 0.4; a whole product leaves 0.
float RandomCostModel::GetProbabilityFraction() const {
    const float times = GetMultipliedProbability();
    return times - std::floor(times);
}

int RandomCostModel::GetMultipliedDelta() const {
    // Seven digits, so that 2.9999998 counts as 3.
    char text[32];
    // Float products can land just under a whole number, and floor alone would then lose a full
    // portion.
    std::snprintf(text, sizeof text, "%.7g", GetMultipliedProbability());
    // At 2.4 and a delta of 5 this gives 10. Below 1 it still gives one portion, so ask
    // hasGuaranteedReward whether that portion is certain.
    return std::max(1, static_cast<int>(std::floor(std::atof(text)))) * GetDelta();
}

int RandomCostModel::resourceId() const { return staticModel->resourceData->id; }
