#pragma once
#include <string>
#include <vector>
#include "data/economy/Cost.h"

// A price, an ingredient or a reward of a definition.
struct CostData {
    CostData() = default;
    CostData(int resourceId, int delta) : resourceId(resourceId), delta(delta) {}
    explicit CostData(const Cost& cost) : CostData(cost.resource_id, cost.delta) {}
    static std::vector<CostData> CreateCosts(const std::vector<Cost>& costs);  // what is spent
    // a price that windows show as gems, of this: the log says when it is none
    static std::vector<CostData> CreatePremiumCosts(const std::vector<Cost>& costs, const std::string& what);
    static std::vector<CostData> CreateRewards(const std::vector<Cost>& costs);  // what is gained

    int GetAbsoluteDelta() const { return delta < 0 ? -delta : delta; }
    bool isFree() const { return delta == 0; }
    bool IsPremiumCost() const;
    bool IsBasicCost() const;
    bool IsEnergyCost() const;
    bool IsWaterCost() const;
    bool operator==(const CostData&) const = default;

    int resourceId = 0;
    int delta = 0;
};
