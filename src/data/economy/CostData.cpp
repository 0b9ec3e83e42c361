/*
 * Turns raw costs into CostData lists, split by the sign of the delta, and tells which configured
 * resource a cost uses. Signs are kept and a delta of 0 lands in neither list: from -5, 0 and 3,
 * CreateCosts takes -5 and CreateRewards takes 3.
 */
#include "data/economy/CostData.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "foundation/Logger.h"

std::vector<CostData> CostData::CreateCosts(const std::vector<Cost>& costs) {
    std::vector<CostData> spent;
    for (const Cost& cost : costs)
        if (cost.delta < 0) spent.emplace_back(cost);
    return spent;
}

// A cost in another resource is logged but stays in the result, so callers still get the full
// price.
std::vector<CostData> CostData::CreatePremiumCosts(const std::vector<Cost>& costs, const std::string& what) {
    auto spent = CreateCosts(costs);
    for (const CostData& cost : spent)
        if (!cost.IsPremiumCost())
            Logger::LogErrorOnce("[library] " + what + " must cost gems, not resource " +
                                 std::to_string(cost.resourceId));
    return spent;
}

std::vector<CostData> CostData::CreateRewards(const std::vector<Cost>& costs) {
    std::vector<CostData> gained;
    for (const Cost& cost : costs)
        if (cost.delta > 0) gained.emplace_back(cost);
    return gained;
}

// Reads the library's config, which must be loaded first.
bool CostData::IsPremiumCost() const { return resourceId == Library::Instance().config->premiumResourceId; }
bool CostData::IsBasicCost() const { return resourceId == Library::Instance().config->basicResourceId; }
bool CostData::IsEnergyCost() const { return resourceId == Library::Instance().config->energyResourceId; }
bool CostData::IsWaterCost() const { return resourceId == Library::Instance().config->waterResourceId; }
