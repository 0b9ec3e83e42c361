#pragma once
#include <string>
#include <vector>
#include "data/economy/Cost.h"
#include "engine/core/Object.h"
#include "net/Forward.h"

// A touched resource's capacity and time left, as a reply gives them.
struct CommonResourceParam : Cost {
    std::optional<int> capacity, time_left;
};

// What a reply spent and gained, by reason. Features take out the reasons that they present themselves.
class AppliedCostData : public Object {
public:
    using Costs = Dictionary<std::string, std::vector<Cost>>;
    AppliedCostData(const Costs& appliedCosts, const Records<RawResourceParam>& resources);

    void UpdateCommonParams(const Records<RawResourceParam>& resources);
    void UpdateResourceCosts(const Costs& appliedCosts);
    std::vector<Cost> SplitPositiveCosts(const std::string& reason);  // empty when there are none
    std::vector<Cost> MergePositiveCosts() const;                     // one cost for each resource
    static void ResourceMerge(std::vector<Cost>& costs, const Cost& mergedCost);

    AppliedCostData* Add(AppliedCostData* appliedCosts);
    void AddPositiveCosts(const Costs& costs) { AddCosts(positiveCosts, costs); }
    void AddNegativeCosts(const Costs& costs) { AddCosts(negativeCosts, costs); }
    void AddCommonParams(const std::vector<CommonResourceParam>& params);
    const CommonResourceParam* GetResourceCommonParams(int id) const;

    Costs negativeCosts;  // below 0
    Costs positiveCosts;  // the others
    std::vector<CommonResourceParam> commonParams;

private:
    static void AddCosts(Costs& to, const Costs& from);
};
