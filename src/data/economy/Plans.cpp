/*
 * Builds a recipe from its raw record and resolves its reward to a resource, which then supplies
 * the icon, title and description. The level of a plan is derived here from the resources on both
 * sides of the recipe. Resources must therefore be loaded before plans.
 */
#include "data/economy/Plans.h"
#include "app/base/Translator.h"
#include "data/economy/Resources.h"
#include "data/raw/Plans.h"
#include "engine/core/Failure.h"

// Throws instead of returning null, because the constructor and the getters below read through the
// result without a check.
static AbstractResourceData* RewardResource(const RawPlanData& raw, const ResourceDataHelper& resources) {
    auto* resource = resources.GetResourceData(raw.reward.resource_id);
    if (!resource)
        throw DataError("Plan " + std::to_string(raw.id) + ": no resource " + std::to_string(raw.reward.resource_id));
    return resource;
}

// Members are initialised in the order the class declares them. The level reads rewardResource and
// ingredients, so it must stay declared after both. With a reward of level 4 and ingredients of
// levels 2 and 7, it becomes 7. Optional ids that are missing become 0.
PlanData::PlanData(const RawPlanData& raw, const ResourceDataHelper& resources)
    : id(raw.id),
      objectId(raw.object_id),
      cycleTime(raw.cycle),
      index(raw.index),
      ingredients(CostData::CreateCosts(raw.ingredients)),
      reward(raw.reward),
      additionalRewards(CostData::CreateRewards(raw.additional_rewards)),
      rewardResource(RewardResource(raw, resources)),
      eventId(raw.event_id.value_or(0)),
      episodeId(raw.episode_id.value_or(0)),
      seasonId(raw.season_id.value_or(0)),
      seasonStageIndex(raw.season_stage_index.value_or(0)),
      level(std::max(rewardResource->level, CalculateIngredientMaxLevel(resources))),
      requiredResearchId(raw.research_id.value_or(0)),
      isActionPlan(raw.quest_action == 1) {}

// Skips ingredients whose resource is unknown, and gives 0 when there are none, so the reward's
// level then decides.
int PlanData::CalculateIngredientMaxLevel(const ResourceDataHelper& resources) const {
    int highest = 0;
    for (auto& ingredient : ingredients)
        if (auto* resource = resources.GetResourceData(ingredient.resourceId))
            highest = std::max(highest, resource->level);
    return highest;
}

const std::string& PlanData::iconUrl() const { return rewardResource->iconUrl; }
const std::string& PlanData::title() const { return rewardResource->name; }
// Translated anew on each call, hence a string by value where the title is a reference.
std::string PlanData::GetDescription() const { return Translate(rewardResource->descriptionAlias); }
const std::vector<AbstractResourceData*>& PlanData::GetRewardProductionResources() const {
    return rewardResource->derivativeResources();
}

ProlongPlanData::ProlongPlanData(const RawProlongPlanData& raw)
    : _time(raw.time), _costs(CostData::CreateCosts(raw.costs)) {}
